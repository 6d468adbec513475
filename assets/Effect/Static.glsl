// A broken television: torn lines, colours apart, and snow.
uniform float _Static;

float Hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

vec4 Shade(vec2 uv, vec4 tint) {
  float band = step(0.6, Hash(vec2(floor(uv.y * 9.0), floor(time * 10.0))));
  float tear = (Hash(vec2(floor(uv.y * 90.0), floor(time * 20.0))) - 0.5) * 0.16 * band * _Static;
  vec2 at = vec2(clamp(uv.x + tear, 0.0, 1.0), uv.y);
  vec2 apart = vec2(0.008 * _Static, 0.0);
  vec4 color = texture(image, at);
  color.r = texture(image, at + apart).r;
  color.b = texture(image, at - apart).b;
  float snow = Hash(floor(uv * resolution / 3.0) + floor(time * 20.0));
  color.rgb = mix(color.rgb, vec3(snow * 0.8 * color.a), 0.4 * _Static);
  color.rgb *= 1.0 - 0.2 * _Static * step(0.5, fract(uv.y * resolution.y / 8.0));
  return color * tint;
}

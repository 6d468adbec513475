uniform float _Amount;
uniform vec4 _Color;

vec4 Shade(vec2 uv, vec4 tint) {
  vec4 color = texture(image, uv) * tint;
  return vec4(mix(color.rgb, (color.a - color.rgb) * _Color.rgb, _Amount), color.a);
}

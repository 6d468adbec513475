// Who misses a note loses their colours for a moment.
uniform vec4 _Color;

vec4 Shade(vec2 uv, vec4 tint) {
  vec4 color = texture(image, uv) * tint;
  float light = dot(color.rgb, vec3(0.3, 0.59, 0.11));
  return vec4(mix(color.rgb, _Color.rgb * (0.25 * color.a + 1.1 * light), 0.7), color.a);
}

// By moonlight: only how light something is counts, and what shines in the eyes is the brightest.
vec4 Shade(vec2 uv, vec4 tint) {
  vec4 seen = texture(image, uv);
  float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11)) / max(seen.a, 0.001);
  vec3 color = mix(vec3(0.024, 0.039, 0.110), vec3(0.110, 0.129, 0.329), clamp(light / 0.35, 0.0, 1.0));
  color = mix(color, vec3(0.290, 0.247, 0.604), clamp((light - 0.35) / 0.27, 0.0, 1.0));
  color = mix(color, vec3(0.498, 0.525, 0.867), clamp((light - 0.62) / 0.22, 0.0, 1.0));
  color = mix(color, vec3(1.000, 0.914, 0.627), clamp((light - 0.84) / 0.16, 0.0, 1.0));
  return vec4(color * seen.a, seen.a) * tint;
}

// Gives the coloured parts of a picture the tint's colour; white and black stay. A white tint changes nothing, and
// a grey one only darkens.
float Lowest(vec3 c) { return min(c.r, min(c.g, c.b)); }
float Highest(vec3 c) { return max(c.r, max(c.g, c.b)); }

vec4 Shade(vec2 uv, vec4 tint) {
  vec4 color = texture(image, uv);
  vec3 dye = tint.rgb / max(tint.a, 0.001);
  float highest = max(Highest(dye), 0.001);
  float strength = (highest - Lowest(dye)) / highest;
  float most = Highest(color.rgb), white = Lowest(color.rgb);
  white *= white / max(most, 0.001);  // pale colours stay pale, full ones become full ones
  vec3 dyed = white + (most - white) * dye;
  return vec4(mix(color.rgb * dye, dyed, strength), color.a) * tint.a;
}

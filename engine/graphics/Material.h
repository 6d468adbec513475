#pragma once
// How something is drawn: a shader with values for its properties. Without a shader it is the plain look.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

// GLSL ES 3.00 text from a .glsl file, without a version line. It has a function
//   vec4 Shade(vec2 uv, vec4 tint)
// that gives the colour of a point; the plain look is `return texture(image, uv) * tint;`. All colours are
// premultiplied by their alpha. There are also `time`, in seconds, and `resolution`, of the target in pixels.
// What the text declares as `uniform float` or `uniform vec4` is a property of materials.
class Shader : public Asset {
 public:
  void SetText(std::string text);
  const std::string& Text() const { return text_; }
  // Names of its properties.
  const std::vector<std::string>& Floats() const { return floats_; }
  const std::vector<std::string>& Colors() const { return colors_; }

 private:
  std::string text_;
  std::vector<std::string> floats_, colors_;
};

NAMED_ENUM(Blend, Normal, Additive)

class Material : public Asset {
 public:
  Ref<Shader> shader;
  Blend blend = Blend::Normal;
  std::map<std::string, float> floats;
  std::map<std::string, Color> colors;

  // A new one with the same shader and values, to be changed without changing this.
  Material* Copy() const;
  static Material* Make(Ref<Shader> shader);

  // Does it have a value of this name, or its shader such a property?
  bool Has(std::string_view property) const;
  float GetFloat(const std::string& property) const;  // 0 when never set
  void SetFloat(const std::string& property, float value) { floats[property] = value; }
  Color GetColor(const std::string& property) const;  // white when never set
  void SetColor(const std::string& property, Color value) { colors[property] = value; }

  FIELDS(shader, blend, floats, colors)
};

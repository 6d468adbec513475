/*
 * Loads shaders from glsl files and keeps the values that materials give to their properties.
 * SetText finds the property names in the text, and Has looks among them as well as among the
 * values set.
 */
#include "engine/graphics/Material.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/ShaderText.h"

namespace {

Asset* LoadShader(const std::string&, std::string_view, std::string bytes) {
  auto* shader = new Shader;
  shader->SetText(std::move(bytes));
  return shader;
}

AssetLoader shaders(ClassOf<Shader>(), {"glsl"}, &LoadShader);
REGISTER_FOR_PACKS(Material);

}  // namespace

void Shader::SetText(std::string text) {
  // Must come before the move below, which empties `text`.
  ShaderText read(text);
  text_ = std::move(text);
  floats_ = std::move(read.floats);
  colors_ = std::move(read.colors);
}

Material* Material::Make(Ref<Shader> shader) {
  auto* material = new Material;
  material->shader = shader;
  return material;
}

// The maps are copied but the shader is shared, so a later SetText on it shows in both.
Material* Material::Copy() const {
  Material* copy = Make(shader);
  copy->name = name;
  copy->blend = blend;
  copy->floats = floats;
  copy->colors = colors;
  return copy;
}

// True also for a property that the shader declares but nobody has set, for which GetFloat gives
// 0.
bool Material::Has(std::string_view property) const {
  const std::string key(property);
  if (floats.contains(key) || colors.contains(key)) return true;
  if (!shader) return false;
  const auto& numbers = shader->Floats();
  const auto& tints = shader->Colors();
  return std::count(numbers.begin(), numbers.end(), key) + std::count(tints.begin(), tints.end(), key) > 0;
}

float Material::GetFloat(const std::string& property) const {
  const auto found = floats.find(property);
  return found == floats.end() ? 0 : found->second;
}

Color Material::GetColor(const std::string& property) const {
  const auto found = colors.find(property);
  return found == colors.end() ? Color{} : found->second;
}

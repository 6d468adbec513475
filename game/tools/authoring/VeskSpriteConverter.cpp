/*
 * Cuts a texture into sprites from an XML sheet and shows them in turn on a renderer. PlaySprites
 * hands both to Convert, which reads every SubTexture, skips repeated places and gives up on the
 * whole sheet at the first bad number it meets in a new piece. PlaySprites logs the error and
 * plays what it got.
 */
#include "game/tools/authoring/VeskSpriteConverter.h"

#include <pugixml.hpp>
#include <set>

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/graphics/SpriteRenderer.h"

REGISTER(VeskSpriteConverter);

namespace {

bool HasAttribute(const pugi::xml_node& node, const char* name) { return node.attribute(name); }

std::string GetAttribute(const pugi::xml_node& node, const char* name, const char* fallback) {
  return HasAttribute(node, name) ? node.attribute(name).value() : fallback;
}

// What is no number goes to `error`.
float GetFloatAttribute(const pugi::xml_node& node, const char* name, float fallback, std::string& error) {
  // A missing attribute quietly gives the fallback; one that is there but can't be read gives it
  // too, and sets the error.
  if (!HasAttribute(node, name)) return fallback;
  const std::string text = GetAttribute(node, name, "");
  const auto number = ParseFloat(text);
  if (!number) error = std::string(name) + " is no number: \"" + text + "\"";
  return number.value_or(fallback);
}

}  // namespace

std::vector<std::unique_ptr<Sprite>> VeskSpriteConverter::Convert(Texture& texture, const std::string& xml,
                                                                  std::string& error) {
  error.clear();
  pugi::xml_document sheet;
  const pugi::xml_parse_result read = sheet.load_string(xml.c_str());
  if (!read) {
    error = read.description();
    return {};
  }
  std::vector<std::unique_ptr<Sprite>> sprites;
  std::set<std::pair<int, int>> seen;  // some sheets list a piece once for each frame that shows it
  for (const pugi::xpath_node& found : sheet.select_nodes("//SubTexture")) {
    const pugi::xml_node node = found.node();
    const auto number = [&](const char* name) { return GetFloatAttribute(node, name, 0, error); };
    const std::string name = GetAttribute(node, "name", "");
    Log::Info(name);
    const float x = number("x"), y = number("y");
    // The corner alone decides, in whole pixels: of two pieces that start at the same place the
    // first one stays, whatever their sizes and names.
    if (!seen.insert({TruncToInt(x), TruncToInt(y)}).second) continue;
    const float width = number("width"), height = number("height");
    if (!error.empty()) return {};
    // Sheets count y from the top, sprites from the bottom. In a texture 512 high, a piece at y 0
    // with height 120 starts at 512 - 0 - 120 = 392.
    const Rect place{x, float(texture.Height()) - y - height, width, height};
    sprites.emplace_back(Sprite::Make(&texture, place, {0.5f, 0}))->name = name;
  }
  return sprites;
}

Routine<> VeskSpriteConverter::PlaySprites() {
  if (!texture || !textAsset) co_return;
  std::string error;
  // Kept in the member, since the renderer is given bare pointers and the sprites must outlive
  // this routine.
  sprites_ = Convert(*texture, textAsset->text, error);
  if (!error.empty()) Log::Error("Sheet \"" + textAsset->name + "\": " + error);
  for (const auto& sprite : sprites_) {
    spriteRenderer->sprite = sprite.get();
    co_await Seconds(animTime);
  }
}

#include "engine/graphics/SvgSprite.h"

#include <cmath>
#include <pugixml.hpp>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace {

// The picture that was drawn for one scale serves others nearby: small zooms don't draw it again.
constexpr float kStretch = 1.1f, kMostShrunk = 0.6f;
constexpr int kFramesKept = 300;

std::vector<float> Numbers(pugi::xml_attribute attribute) {
  std::istringstream text(attribute.value());
  std::vector<float> numbers;
  for (float number; text >> number;) numbers.push_back(number);
  return numbers;
}

Asset* LoadSvg(const std::string& path, std::string_view, std::string bytes) {
  SvgSprite* sprite = SvgSprite::Make(std::move(bytes));
  if (!sprite) Log::Error(path + ".svg: no drawing with a size");
  return sprite;
}

AssetLoader loader(ClassOf<Sprite>(), {"svg"}, &LoadSvg);

}  // namespace

SvgSprite* SvgSprite::Make(std::string svg) {
  const ImageSize size = ReadSvgSize(svg);
  if (size.width < 1 || size.height < 1) return nullptr;
  auto* sprite = new SvgSprite;
  sprite->size_ = {float(size.width), float(size.height)};

  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  const pugi::xml_node root = document.child("svg");
  if (const auto pivot = Numbers(root.attribute("data-pivot")); pivot.size() == 2)
    sprite->pivot = {pivot[0], pivot[1]};
  if (const auto border = Numbers(root.attribute("data-border")); border.size() == 4)
    sprite->border = {border[0], border[1], border[2], border[3]};
  sprite->pixelsPerUnit = std::max(1.f, root.attribute("data-pixels-per-unit").as_float(100));
  sprite->stretch_ = std::max(kStretch, root.attribute("data-stretch").as_float());
  sprite->svg_ = std::move(svg);
  return sprite;
}

Sprite::Picture SvgSprite::At(float scale) const {
  const float largest = kMaxImageSide / std::max(size_.x, size_.y);
  scale = std::clamp(scale, 1 / std::min(size_.x, size_.y), largest);
  const Version* best = nullptr;
  for (Version& version : versions_) {
    const float stretch = scale / version.scale;
    if (stretch > stretch_ || stretch < std::min(kMostShrunk, 1 / stretch_)) continue;
    if (best && std::abs(best->scale - scale) < std::abs(version.scale - scale)) continue;
    version.lastUse = Time::frame;
    best = &version;
  }
  if (!best) {
    std::erase_if(versions_, [](const Version& old) { return old.lastUse < Time::frame - kFramesKept; });
    const int width = int(std::lround(size_.x * scale)), height = int(std::lround(size_.y * scale));
    // The text stands in the sprite, whose textures don't outlive it.
    Texture* texture = Texture::Make(width, height, [this, width, height] {
      std::string error;
      std::optional<Bitmap> image = DrawSvg(svg_, width, height, error);
      if (!image) Log::Error(path + ".svg: " + error);
      return std::move(image).value_or(Bitmap{});
    });
    best = &versions_.emplace_back(scale, Time::frame, std::unique_ptr<Texture>(texture));
  }
  return {best->texture.get(), {0, 0, 1, 1}};
}

#include "engine/graphics/SvgSprite.h"

#include <algorithm>
#include <cmath>
#include <pugixml.hpp>
#include <sstream>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/GuestDrawing.h"
#include "engine/platform/Window.h"

namespace {

// The picture that was drawn for one scale serves others nearby: small zooms don't draw it again.
constexpr float kStretch = 1.1f, kMostShrunk = 0.6f;
constexpr float kLastingStretch = 1.25f;  // whatever is enlarged further for a second is drawn anew
constexpr float kBriefStretch = 3;        // until the better picture is there, for which no frame waits
constexpr int kFramesKept = 300;
constexpr float kMostPixels = 1 << 25;  // of one picture: 128 MB
constexpr float kMostScreens = 8;  // of one from a pack, which may be a plain colour that fills the screen
// Nothing smaller is drawn ahead. A menu counts in pixels: the stage that it loads would be a dot there.
constexpr float kLeastPlanned = 0.03f;

Sprite::Picture Nothing() {
  static const Ref<Texture> texture = Texture::Make(1, 1);
  return {texture.Get(), {0, 0, 1, 1}};
}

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
  sprite->svg_ = std::make_shared<const std::string>(std::move(svg));
  return sprite;
}

ImageSize SvgSprite::PixelsAt(float scale) const {
  const auto side = [scale](float size) {
    return int(std::clamp(std::round(size * scale), 1.f, float(kMaxImageSide)));
  };
  return {side(size_.x), side(size_.y)};
}

std::function<Bitmap()> SvgSprite::DrawerFor(float scale) const {
  const auto [width, height] = PixelsAt(scale);
  return [draw = isGuest ? &DrawGuestSvg : &DrawSvg, svg = svg_, file = path + ".svg", width = width,
          height = height] {
    std::string error;
    std::optional<Bitmap> bitmap = draw(*svg, width, height, error);
    if (bitmap) return *std::move(bitmap);
    Log::Error(file + ": " + error);
    return Bitmap{width, height, std::vector<uint8_t>(size_t(width) * height * 4)};  // or it'd be drawn again
  };
}

// The oldest that fits, since what is seen must not change when another size is added. Singers breathe and cameras
// pulse, so what is in view may be stretched further than usual, but not for long: who was smaller at first, or in
// another menu, would stay soft.
SvgSprite::Version* SvgSprite::Fitting(float scale) const {
  const auto fitting = std::ranges::find_if(versions_, [&](const Version& version) {
    const float stretch = scale / version.scale, most = version.stretchedFor >= 1 ? kStretch : stretch_;
    const bool isInView = version.lastUse >= Time::frame - 1;
    return stretch <= (isInView ? most : std::min(most, kLastingStretch)) &&
           stretch >= std::min(kMostShrunk, 1 / most);
  });
  return fitting == versions_.end() ? nullptr : &*fitting;
}

SvgSprite::Version* SvgSprite::Add(float scale, Bitmap bitmap) const {
  std::erase_if(versions_, [](const Version& old) { return old.lastUse < Time::frame - kFramesKept; });
  const auto [width, height] = PixelsAt(scale);
  Texture* texture = Texture::Make(width, height, DrawerFor(scale), std::move(bitmap));
  return &versions_.emplace_back(scale, Time::frame, std::unique_ptr<Texture>(texture));
}

void SvgSprite::DrawBeside(float scale) const {
  if (coming_) return;
  coming_ = std::make_shared<Coming>();
  coming_->scale = scale;
  const auto draw = [coming = coming_, drawer = DrawerFor(scale)] { coming->bitmap = drawer(); };
  Background::RunAside(draw, [coming = coming_] { coming->isDone = true; });
}

void SvgSprite::TakeDrawn() const {
  if (!coming_ || !coming_->isDone) return;
  if (isGuest) std::erase_if(versions_, [](const Version& other) { return other.texture->WaitsForSource(); });
  Add(coming_->scale, std::move(coming_->bitmap));
  coming_ = nullptr;
}

Sprite::Picture SvgSprite::At(float scale) const {
  if (isPlanning && scale < kLeastPlanned) return Nothing();
  const Vec2 window = Screen::Size();
  const float most = isGuest ? std::min(kMostPixels, kMostScreens * window.x * window.y) : kMostPixels;
  const float largest =
      std::min(kMaxImageSide / std::max(size_.x, size_.y), std::sqrt(most / (size_.x * size_.y)));
  scale = std::max(std::min(scale, largest), 1 / std::min(size_.x, size_.y));
  TakeDrawn();

  if (isPlanning)
    for (Version& old : versions_)
      if (scale > kLastingStretch * old.scale) old.stretchedFor = 1;  // it would stay soft
  Version* version = Fitting(scale);
  const bool isBeside = !Engine::IsHeadless() && !isPlanning;
  const bool isNear =
      !versions_.empty() && (isGuest || scale < std::max(kBriefStretch, stretch_) * versions_.back().scale);
  if (!version && isNear && isBeside) {
    version = &versions_.back();  // a zoom doesn't wait for the better picture
    DrawBeside(scale);
  }
  if (isGuest && isBeside && (!version || version->texture->WaitsForSource())) {
    DrawBeside(scale);
    return Nothing();
  }
  if (!version) version = Add(scale, {});
  version->lastUse = Time::frame;
  if (scale > kLastingStretch * version->scale && version->lastStretched < Time::frame) {
    const bool goesOn = version->lastStretched == Time::frame - 1;
    version->stretchedFor = goesOn ? version->stretchedFor + Time::realDelta : 0;
    if (coming_) version->stretchedFor = 1;  // the better picture takes over as soon as it is there
    version->lastStretched = Time::frame;
  }
  return {version->texture.get(), {0, 0, 1, 1}};
}

/*
 * Lets a finger change a private copy of a sprite's picture, texel by texel. Start makes the copy
 * and a TexelGrid over it; Frame follows one finger and hands its way to Stroke, which dabs along
 * it through Rub. Rub asks the grid which texels are new, has the subclass change their bytes and
 * uploads the rows. All these pictures draw on one pixel budget, charged in Start and given back
 * in Destroy.
 */
#include "game/modes/frost/RubbedTexture.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Pointer.h"
#include "game/stage/triggers/LogicTrigger.h"

REGISTER_FOR_PACKS(EraseTexture);
REGISTER_FOR_PACKS(FillTexture);

namespace {

// Each reads a whole picture and copies its part. A pack may bring any number of them.
constexpr int64_t kMostPixels = 1 << 24;  // of the pictures of all that are there
int64_t pixelsInUse = 0;

// The pixels that a sprite shows. It may name more than there are.
Bitmap PixelsOf(const Sprite::Picture& picture) {
  const auto& [texture, uv] = picture;
  const std::vector<uint8_t> all = texture->Pixels();
  const Rect seen = Rect{0, 0, 1, 1}.Intersection(uv);
  const int left = int(std::lround(seen.x * texture->Width()));
  const int bottom = int(std::lround(seen.y * texture->Height()));
  Bitmap part{int(std::lround(seen.Right() * texture->Width())) - left,
              int(std::lround(seen.Top() * texture->Height())) - bottom};
  for (int row = bottom; row < bottom + part.height; ++row) {
    // Four bytes a texel: in a texture 256 wide, row 2 from column 10 on starts at byte (512 + 10)
    // * 4 = 2088.
    const auto from = all.begin() + (ptrdiff_t(row) * texture->Width() + left) * 4;
    part.rgba.insert(part.rgba.end(), from, from + part.width * 4);
  }
  return part;
}

}  // namespace

void RubbedTexture::Start() {
  auto* renderer = Get<SpriteRenderer>();
  if (!renderer || !renderer->sprite) return;
  const Sprite& original = *renderer->sprite;
  const Sprite::Picture seen = original.At(1);
  if (!seen.texture) return;
  const int64_t pixels = int64_t(seen.texture->Width()) * seen.texture->Height();
  if (pixelsInUse + pixels > kMostPixels)
    return Log::Error(Object()->Path() + ": the pictures to rub are too large together");
  pixelsInUse += pixels_ = pixels;
  picture_ = PixelsOf(seen);
  if (picture_.rgba.empty()) return;
  grid_.emplace(picture_.rgba, picture_.width);

  // Must follow the making of the grid, which counts visible texels by their alpha. FillTexture
  // sets that to 0 here, and a later grid would find nothing to rub.
  Prepare(picture_.rgba);
  std::unique_ptr<Texture> texture(Texture::Make(picture_.width, picture_.height, picture_.rgba.data()));
  texture_ = texture.get();
  copy_ = std::make_unique<TextureSprite>();
  copy_->pivot = original.pivot;
  // Keeps the size in the world: an original 200 wide at 100 a unit, copied as 100 texels, gets 50
  // a unit, and both span 2 units.
  copy_->pixelsPerUnit = original.pixelsPerUnit * picture_.width / original.Size().x;
  copy_->Own(std::move(texture));
  renderer->sprite = copy_.get();
}

// pixels_ is still 0 if Start returned before the charge, so nothing is given back that was not
// taken.
void RubbedTexture::Destroy() { pixelsInUse -= pixels_; }

const Camera* RubbedTexture::View() const {
  const SceneObject* map = Object()->Layer() == Layers::Index("Map") ? Scenes::Find("MapCamera") : nullptr;
  const Camera* camera = map ? map->Get<Camera>() : nullptr;
  return camera ? camera : Camera::Main();
}

void RubbedTexture::Frame() {
  const Camera* camera = View();
  const Touch* touch = Input::Touches().empty() ? nullptr : &Input::Touches().front();
  // grid_ is empty if Start gave up, and then copy_ is missing too, so Stroke must not be reached.
  if (!grid_ || !camera || !touch || touch->IsOver() || UiPointer::IsOnUi(touch->finger)) {
    finger_ = -1;
    return;
  }
  const Vec2 world = camera->ScreenToWorld(touch->position);
  if (circleTransform) circleTransform->SetPosition({world.x, world.y, circleTransform->Position().z});
  const Vec2 to = world + offsetTouch;
  // The same finger as in the last frame goes on from last_. Another one begins at its own place,
  // so no line is rubbed between two separate touches.
  Stroke(touch->finger == std::exchange(finger_, touch->finger) ? last_ : to, to);
  last_ = to;
}

// Also where a quick finger was between two frames.
void RubbedTexture::Stroke(Vec2 from, Vec2 to) {
  const float texel = copy_->LocalRect().width / float(picture_.width) * Object()->WorldScale().x;
  // Dabs lie half a brush radius apart: with radius 10 and texels 0.01 wide that is 0.05, so a way
  // of 0.32 takes 7 steps. The cap comes before the cast, as a huge or infinite quotient would not
  // fit an int.
  const float wanted = std::ceil((to - from).Length() / (0.5f * float(std::max(1, brushRadius)) * texel));
  const int steps = wanted > 1 ? int(std::min(wanted, 10'000.f)) : 1;
  bool hasChanged = false;
  for (int step = 1; step <= steps; ++step) {
    const Vec2 at = from + (to - from) * (float(step) / float(steps));
    const BoxCollider* hit = BoxCollider::TopAt(at);
    // Whatever collider lies on top at this point takes the dab, so an object in front shields the
    // picture.
    if (hit && hit->Object() == Object()) hasChanged |= Rub(at);
  }
  if (hasChanged && grid_->Share() > Threshold() && onComplete) onComplete->Trigger();
}

bool RubbedTexture::Rub(Vec2 world) {
  const Rect area = copy_->LocalRect();
  const Vec2 at = Object()->ToLocal(world);
  const Vec2 share{(at.x - area.x) / area.width, (at.y - area.y) / area.height};
  // On the picture both shares run from 0 to 1. One picture's size more on each side is let
  // through, as a brush centred outside may still reach in, while the casts below stay within
  // range.
  if (!Rect{-1, -1, 3, 3}.Contains(share)) return false;  // the collider may be far larger
  const int x = int(std::nearbyint(share.x * picture_.width));
  const int y = int(std::nearbyint(share.y * picture_.height));
  // The indices come in rising order, so the first and last bound the rows to upload: at width
  // 100, 250 and 470 mean rows 2 to 4.
  const std::vector<int> texels = grid_->Rub(x, y, brushRadius);
  if (texels.empty()) return false;
  for (int texel : texels) Change(picture_.rgba, texel);
  // Only the rows that changed go to the screen anew.
  for (int row = texels.front() / picture_.width; row <= texels.back() / picture_.width; ++row)
    texture_->SetPixels(0, row, picture_.width, 1, &picture_.rgba[size_t(row) * picture_.width * 4]);
  return true;
}

void EraseTexture::Change(std::vector<uint8_t>& rgba, int texel) { std::fill_n(&rgba[texel * 4], 4, 0); }

void FillTexture::Prepare(std::vector<uint8_t>& rgba) {
  // One alpha is kept for each texel in picture order, so Change can look it up by the texel's
  // index.
  for (size_t i = 3; i < rgba.size(); i += 4) alpha_.push_back(std::exchange(rgba[i], 0));
}

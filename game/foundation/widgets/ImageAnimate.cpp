/*
 * Steps through a list of sprites as time passes. Every way of playing ends in PlayFrames, which
 * copies the list, starts over and shows the first sprite at once. Frame then counts the time, and
 * UpdateSprite hands the sprite to the components that can show it.
 */
#include "game/foundation/widgets/ImageAnimate.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Image.h"

REGISTER_FOR_PACKS(ImageAnimate);

void ImageAnimate::Start() {
  if (autoPlay) Play();
}

void ImageAnimate::Play() { PlayFrames(spriteList); }

void ImageAnimate::Play(const std::string& name) {
  for (const ImageAnimateData& data : dataList)
    if (data.name == name) return PlayFrames(data.spriteList);
  Play();
}

void ImageAnimate::UpdateSpriteList(const std::vector<Ref<Sprite>>& sprites) {
  spriteList = sprites;
  Play();
}

void ImageAnimate::PlayFrames(const std::vector<Ref<Sprite>>& frames) {
  frames_ = frames;
  isPlaying = true;
  elapsed_ = 0;
  frameIndex = 0;
  UpdateSprite(0);
}

void ImageAnimate::Stop() {
  isPlaying = false;
  // Without frames this is -1, which UpdateSprite ignores.
  frameIndex = int(frames_.size()) - 1;
  UpdateSprite(frameIndex);
}

void ImageAnimate::UpdateSprite(int index) {
  if (frames_.empty() || index < 0) return;
  // A loop never sets frameIndex back, so the remainder does it here: of 4 frames, index 9 shows
  // the second.
  const Ref<Sprite> sprite = frames_[index % frames_.size()];
  if (auto* image = Get<Image>()) image->sprite = sprite;
  if (auto* renderer = Get<SpriteRenderer>()) renderer->sprite = sprite;
}

void ImageAnimate::Frame() {
  if (!isPlaying || frames_.empty() || timeChange <= 0) return;
  elapsed_ += Time::delta;
  if (elapsed_ <= timeChange) return;
  // What is left over counts for the next sprite: 0.12 seconds at 0.1 a sprite leave 0.02.
  elapsed_ -= timeChange;
  UpdateSprite(frameIndex++);
  if (!isLoop && frameIndex >= int(frames_.size())) isPlaying = false;
}

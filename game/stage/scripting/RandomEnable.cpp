/*
 * Picks an entry of a list at random and shows it, at once or after that entry's own delay. In
 * both classes Draw gives an index, or -1 for an empty list, and the delayed action hands it to a
 * routine. RandomEnable switches objects on and off, while RandomEnableSprite changes the picture
 * of a single renderer.
 */
#include "game/stage/scripting/RandomEnable.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(RandomEnable);
REGISTER_FOR_PACKS(RandomEnableSprite);

namespace {

// The delays may be fewer than the entries: with two delays, index 2 waits 0 seconds.
float DelayOf(const std::vector<float>& delays, int index) {
  return index < int(delays.size()) ? delays[index] : 0;
}

}  // namespace

int RandomEnable::Draw() {
  if (objects.empty()) return -1;
  const int chosen = Random::Int(0, int(objects.size()));
  // The chosen object keeps its state here; switching it on is left to the callers.
  for (int i = 0; i < int(objects.size()); ++i)
    if (objects[i] && i != chosen) objects[i]->SetActive(false);
  return chosen;
}

void RandomEnable::RandomEnableObject() {
  const int chosen = Draw();
  if (chosen >= 0 && objects[chosen]) objects[chosen]->SetActive(true);
}

void RandomEnable::RandomEnableObjectDelay() {
  if (const int chosen = Draw(); chosen >= 0) StartRoutine(EnableAfterDelay(chosen));
}

Routine<> RandomEnable::EnableAfterDelay(int index) {
  co_await Seconds(DelayOf(timeDelays, index));
  // Tested after the wait, as the object may have gone in the meantime.
  if (objects[index]) objects[index]->SetActive(true);
}

int RandomEnableSprite::Draw() const {
  if (!sprites.empty()) return Random::Int(0, int(sprites.size()));
  Log::Warning("Danh sách sprites trống! Hãy thêm sprites vào trong Inspector.");
  return -1;
}

void RandomEnableSprite::RandomEnableSpriteInstant() {
  if (const int chosen = Draw(); chosen >= 0) spriteRenderer->sprite = sprites[chosen];
}

void RandomEnableSprite::RandomEnableSpriteWithDelay() {
  if (const int chosen = Draw(); chosen >= 0) StartRoutine(SetSpriteAfterDelay(chosen));
}

Routine<> RandomEnableSprite::SetSpriteAfterDelay(int index) {
  // Shows nothing during the wait, instead of the previous picture.
  spriteRenderer->sprite = nullptr;
  co_await Seconds(DelayOf(timeDelays, index));
  spriteRenderer->sprite = sprites[index];
}

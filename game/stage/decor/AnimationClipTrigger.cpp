// Sets off clips: all of them, or some by chance.
#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "game/foundation/scene/DoTrigger.h"

// Trigger chooses between the whole list in its set order and a random pick; both ways end in
// Play, which skips empty references.
class AnimationClipTrigger : public DoTrigger {
 public:
  std::vector<Ref<ClipPlayer>> animations;
  int numAnimationRandom = 0;  // below 1: all

  void Trigger() override { numAnimationRandom < 1 ? PlayAll() : PlayRandom(); }

  void PlayAll() { Play(animations, animations.size()); }
  void PlayRandom() {
    // The shuffle works on a copy, so `animations` keeps its order. Taking the first few of it
    // cannot pick an entry twice.
    auto shuffled = animations;
    Random::Shuffle(shuffled);
    // Play reads without checking bounds, so 5 asked of 3 clips becomes 3, and the field keeps
    // that number.
    numAnimationRandom = std::min(numAnimationRandom, int(shuffled.size()));
    Play(shuffled, size_t(numAnimationRandom));
  }

  FIELDS_OF(DoTrigger, animations, numAnimationRandom)

 private:
  static void Play(const std::vector<Ref<ClipPlayer>>& players, size_t count) {
    for (size_t i = 0; i < count; ++i)
      if (players[i]) players[i]->Play();
  }
};

REGISTER_FOR_PACKS(AnimationClipTrigger);

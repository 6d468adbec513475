#pragma once
// Out of health: shows slowly what it was that ended the song, before the song ends.

#include <functional>

#include "engine/scene/Component.h"

class BoxBase;

NAMED_ENUM(GameOverReason, NONE, MISS_NOTE, WRONG_NOTE, OP_DAMAGE, HURT_NOTE)

class PreGameOverController : public Component {
 public:
  static inline Ref<PreGameOverController> Instance;

  // ---- What hurt last: whoever deals damage writes it down ----
  GameOverReason gameOverReason = GameOverReason::NONE;
  Ref<BoxBase> missNoteTarget;
  Ref<BoxBase> touchNoteTarget;  // a note that should not have been touched
  int wrongTouchedLane = 0;

  std::function<void()> onFinishPreGameOver;

  void Wake() override { Instance = this; }

  void PreGameOver(std::function<void()> onFinish);

 private:
  Routine<> ShowCause();
};

#pragma once

#include "game/play/song/GameController.h"

// Plays a song whose notes rise. They come from below, behind the buttons, and are hit at a row near the top.
class DTUGameController : public GameController {
 public:
  DTUGameController() { isNoteDownToUp = true; }
  void Wake() override;

  // ---- The row above is the only one that notes run to ----
  Vec3 GetPerfectAreaPosition(bool) const override { return notes.second.tTapAreaPosition; }
  Ref<SceneObject> GetPerfectArea(bool) const override { return notes.second.tTapArea; }
  void SetPerfectAreaFromTapArea() override { notes.perfectArea = notes.second.tTapArea; }
  void ResetTapAreaLayer() override;

  bool IsPressLine(float, float) const override { return true; }  // on the buttons as well as on that row
  bool IsTouchEffectFlipped(const BoxBase& note) const override { return note.isNoteDownToUp; }
  Routine<> GoToHomeRoutine() override;
};

#pragma once
// A song whose notes are shot: while a finger is down, all that comes under the gun's sight is hit. There are
// no wrong taps.

#include "game/play/song/GameController.h"

class GunController;

class ShottingGameController : public GameController {
 public:
  Ref<SceneObject> gunContainerTrans;
  Ref<GunController> gun;  // none: nothing can be shot

  Routine<> LoadGameRoutine(SongPtr song) override;
  Routine<> LoadSelectedResourcesRoutine() override;  // a bare line in place of the arrows

  // The line stays where it is.
  bool IsHasNoteDownToUp() const override { return true; }
  float CalculateTapAreaPositionY() override;
  void UpdateTapAreaPosition(float duration) override;
  void OnScreenSizeChanged(float oldSize, float newSize) override;

  void Frame() override;
  void BindLaneKeys() override {}  // they aim, too
  void HandleTouch() override;
  void FireAtSight();
  void ReleaseAllHeldNotes();

  // ---- What shows of hits: shots ----
  void PlayTouchAnim(int lane, bool secondRow) override;
  void StartLoopTouchAnim(int lane, bool secondRow) override;
  void StopLoopTouchAnime(int lane, bool secondRow) override;
  Ref<TextScoreBonusEffect> TakeTextEffect(Ref<TextScoreBonusEffect> original) override;

  int GetDefaultCoinBonus(DifficultyMode difficulty) const override;

  FIELDS_OF(GameController, gunContainerTrans)

 private:
  void TakeUpGun();
  bool IsFiring();
  bool IsTriggerHeld() const;
  void FollowTheGame(int lane);

  int keyLane_ = -1;  // aimed at by its key
  bool isFiring_ = false;
};

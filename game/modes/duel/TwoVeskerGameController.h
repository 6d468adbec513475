#pragma once
// Two players at one screen that lies between them. The lower half is the first one's; the second one sits
// across, so the upper half is the same turned round. Each sings one part of the song, nobody loses health,
// and the higher score wins.

#include <array>
#include <memory>

#include "game/play/rules/TwoPlayerRound.h"
#include "game/play/song/GameController.h"

class TwoVeskerGameController : public GameController {
 public:
  // ---- The upper half ----
  std::vector<Ref<SceneObject>> defaulBoxPos2;  // where each of its lanes begins
  Ref<SceneObject> boxsContainer2;
  Ref<SceneObject> bottom2Transform;  // beyond it, notes are gone
  Ref<SceneObject> spriteMask;        // its notes show only there, and the others only outside

  std::shared_ptr<TwoPlayerRound> currentRound;  // since the song has loaded

  void Wake() override;
  PlayRecordPtr CreatePlayRecord(const Song& song) override;

  // ---- Loading ----
  Routine<> LoadGameRoutine(SongPtr song) override;
  void OnLoadDone() override { DisableTouchAndMissNoteEvents(); }
  Routine<> LoadCustomHealthBarRoutine(Ref<MapData> map) override;
  void SetupCustomTimeBar() override {}
  void LoadConfig() override;

  // ---- Rows, and how they fit the screen ----
  void LoadTapAreaPositionConfig() override;
  float CalculateTapAreaPositionY() override;
  void ResetTapAreaLayer() override;
  void FitCamerasToScreen() override;
  void OnScreenSizeChanged(float oldSize, float newSize) override;

  // ---- Touches: each player has a half of the screen, and four keys ----
  void BindLaneKeys() override;
  bool IsOnUpperSide(Vec3 point) const override { return point.y >= 0; }
  bool IsPressLine(float, float) const override { return true; }
  bool CanSlideToLane() const override { return false; }
  void HandlePressWithoutNote(Vec3 point, const std::vector<Ref<BoxBase>>& pressed, bool slide) override;

  // ---- Hits and misses ----
  void HandleTouchSuccessNote(BoxBase& note) override;
  void HandleMissNote(BoxBase& note) override;
  void MissPressButton(int lane, bool upward) override;
  void TruePressButton(bool isOpponent) override;
  void PlayBoxTouchedEffectTextByState(BoxBase& note, TouchGrade grade, bool upward, int combo);
  void UpdateRoundHealthBar();
  void updateScore(int) override {}  // what is stored of this play is the higher score of the two
  void CheckAndShowComboInTurn(BoxBase&) override {}  // it would stand in the second player's way
  bool IsTouchEffectFlipped(const BoxBase& note) const override;
  bool IsOpNoteSameWithPlayer() const override { return true; }
  void OnNoteReachPerfectLine(BoxBase& note) override;

  // ---- The course of the song ----
  void OnStartAnimationsDone() override;
  void ResumeGame() override;
  void PreGameOver() override {}  // whatever the stage does to them, they sing to the end
  void KeepWin() override;
  void ShowWinResult() override;
  void GoToResultScreen(GameResultType result) override;
  void WriteSongResult(GameResultType) override {}
  void OnReplayButtonClicked();

  FIELDS_OF(GameController, defaulBoxPos2, boxsContainer2, bottom2Transform, spriteMask)
  ACTIONS_OF(GameController, OnReplayButtonClicked)

 protected:
  void MoveArrows(int lane, bool upward, NoteSide::Move move) override;

 private:
  void BeginRound();
  PlayStatistics& PlayerOf(bool upward);  // who plays on that side
  void Miss(int lane, bool upward);
  int LaneAt(Vec3 point) const;

  std::array<Ref<TextScoreBonusEffect>, 2> shownGrades_;  // of each side
};

#pragma once
// Plays a song on a wide screen: the player's lanes beside the opponent's. There are four ways to press them
// (LevelController::tapAreaControlMode): 1 and 2 on the lanes themselves, which stand in other places in
// each, 3 on four quarters of the screen, 4 on a pad of buttons.

#include <array>

#include "game/play/song/GameController.h"

class LandscapeGameController : public GameController {
 public:
  std::vector<Ref<SceneObject>> defaultBoxPos2;  // the opponent's; `defaulBoxPos` are the player's
  // Where the lanes of both begin, for each way to press.
  std::vector<Ref<SceneObject>> defaultBoxPos1_control1, defaultBoxPos2_control1;
  std::vector<Ref<SceneObject>> defaultBoxPos1_control2, defaultBoxPos2_control2;
  std::vector<Ref<SceneObject>> defaultBoxPos1_control3, defaultBoxPos2_control3;
  std::vector<Ref<SceneObject>> defaultBoxPos1_control4, defaultBoxPos2_control4;
  Ref<SceneObject> tapAreaControl3;  // shows the quarters
  Ref<SceneObject> tapAreaControl4;  // the pad, and its buttons by lane
  Ref<SceneObject> buttonLeftControl4, buttonDownControl4, buttonUpControl4, buttonRightControl4;
  float controlButtonHalfWidth = 0.74f;  // all in units of the world
  std::array<float, 4> buttonX{};
  float halfViewWidth = 0;
  float laneHalfWidth = 0.79f;

  void Destroy() override;
  Routine<> LoadSelectedResourcesRoutine() override;

  // ---- Rows ----
  bool HasSecondTapArea() const override { return true; }
  const std::vector<Ref<SceneObject>>& GetDefaultBoxPos(bool, bool isOpponent) const override {
    return isOpponent ? defaultBoxPos2 : defaulBoxPos;
  }
  float CalculateTapAreaPositionY() override;
  void UpdateTapAreaPosition(float duration) override;
  float RowRatio() const override { return notes.tapAreaScaleRatio; }
  void ChangeTapArea(Ref<SceneObject> original) override;
  void SetTapAreaTransparent() override;

  // ---- Touches ----
  int GetLanePress(float x) const override;
  Vec3 GetLaneTouchPoint(int lane) const override;
  bool IsPressLine(float x, float y) const override;
  Vec3 ToJudgePoint(Vec3 point) const override;
  bool CanSlideToLane() const override { return false; }

  // ---- What shows of them: only the player's row answers ----
  void PlayTouchAnim(int lane, bool secondRow) override;
  void PlayTouchAnimMiss(int lane, bool secondRow) override;
  void StartLoopTouchAnim(int lane, bool secondRow) override;
  void StopLoopTouchAnime(int lane, bool secondRow) override;
  Ref<TextScoreBonusEffect> TakeTextEffect(Ref<TextScoreBonusEffect> original) override;

  // ---- Cameras ----
  void FitCamerasToScreen() override;
  void LayoutMap() override;
  void OnScreenSizeChanged(float oldSize, float newSize) override;
  Vec2 GetFocusPoint(const Ref<Character>& character) const override;
  void FocusCharacter(Ref<Character> character) override;
  Routine<> IntroZoomRoutine() override;

  // ---- The banner may stay only where it covers nothing ----
  bool IsBannerAllowed() const;
  void OnStartAnimationsDone() override;
  void ResumeGame() override;
  void Revival(bool half) override;
  void ShowGameOver() override;

  FIELDS_OF(GameController, defaultBoxPos1_control1, defaultBoxPos2_control1, defaultBoxPos1_control2,
            defaultBoxPos2_control2, defaultBoxPos1_control3, defaultBoxPos2_control3,
            defaultBoxPos1_control4, defaultBoxPos2_control4, tapAreaControl3, tapAreaControl4,
            buttonLeftControl4, buttonDownControl4, buttonUpControl4, buttonRightControl4)

 private:
  void RaiseWhatCanBeTapped();
  void ApplyTapAreaControlMode();
  void AlignRows();
  void ReadButtons();
  std::array<Ref<SceneObject>, 4> Buttons() const;
  void DipButton(int lane, float depth);
  void HideBannerUnlessAllowed();
};

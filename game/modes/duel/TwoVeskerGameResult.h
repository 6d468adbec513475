#pragma once

#include "engine/scene/Component.h"

class Button;
class Image;
class PlayStatistics;
class Text;
struct TwoPlayerRound;

// The panel after a song for two: who won, and how each of them played. One thing after the other comes into
// sight.
class TwoVeskerGameResult : public Component {
 public:
  Ref<SceneObject> firstPlayerContainer, secondPlayerContainer, buttonContainer;
  Ref<Text> firstPlayerGameInformation, secondPlayerGameInformation;
  Ref<Text> gameResult;
  Ref<Image> firstPlayerIcon, secondPlayerIcon;
  Ref<Button> btnReplay;
  Ref<Button> btnUnlockAndReplay;  // for an ad
  Ref<Text> txtFirstPlayerTag, txtSecondPlayerTag;
  float animTime = 0.5f;

  void Show(const TwoPlayerRound& round);
  void OnClickBtnReplay();
  void OnClickBtnUnlockAndReplay();

  FIELDS(firstPlayerContainer, secondPlayerContainer, buttonContainer, firstPlayerGameInformation,
         secondPlayerGameInformation, gameResult, firstPlayerIcon, secondPlayerIcon, btnReplay,
         btnUnlockAndReplay, txtFirstPlayerTag, txtSecondPlayerTag, animTime)
  ACTIONS(OnClickBtnReplay, OnClickBtnUnlockAndReplay)

 private:
  Routine<> RevealRoutine();
  Routine<> ReplayRoutine();

  RoutineHandle<> replay_;
};

#pragma once

#include <map>

#include "game/modes/voices/WaitingGameController.h"
#include "game/play/notes/NoteMappingData.h"

// Tries out the song's other singer: some of a real song, sung from their side, alone on a plain stage.
class CharacterTestSimulatorGameControllerV2 : public WaitingGameController {
 public:
  Ref<SceneObject> defaultMapObject;  // the plain stage
  bool focusLocked = true;
  bool swapped = false;
  std::map<std::string, int> savedSortingOrders;  // before they were raised, by object name
  float lastPlayerNoteEnd = 0;

  void Start() override;
  void Destroy() override;

  void OnMapLoaded(MapData& map) override;
  void PlayStartAnimations() override;
  void ApplySwapCharacter(const Song& song) override;
  void OnLoadDone() override;
  void SkipTime(float seconds) override;

  void HandleTouchSuccessNote(BoxBase& note) override;
  void MissNote(int, int, const std::string&) override { PauseTutorial(); }
  void TruePressButton(bool isOpponent) override;
  void MissPressButton(int lane, bool upward) override { PlayTouchAnim(lane, upward); }
  void ChangeTapArea(Ref<SceneObject>) override {}
  void FocusCharacter(Ref<Character> character) override;
  Ref<TextScoreBonusEffect> TakeTextEffect(Ref<TextScoreBonusEffect> original) override;

  FIELDS_OF(WaitingGameController, defaultMapObject)

 protected:
  bool ComesBefore(const BoxBase& a, const BoxBase& b) const override;
  float JumpMargin() const override;

 private:
  void IsolateCharacter();

  NoteMappingData plainNotes_;  // what the stage makes of its chart, without templates
};

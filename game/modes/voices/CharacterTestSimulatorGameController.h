#pragma once

#include "game/modes/voices/TestSinger.h"
#include "game/modes/voices/WaitingGameController.h"

// Tries out a character's voice: it sings a tune, note by note, as the player taps. There is no music; a tap
// beside the note's lane gives another note.
class CharacterTestSimulatorGameController : public WaitingGameController {
 public:
  Ref<SceneObject> stage;                   // a template
  Ref<SceneObject> defaultCharacterPrefab;  // for a character that has none
  CharacterData currentCharacter;

  CharacterTestSimulatorGameController() { waitLineOffset = -0.2f; }

  void Start() override;
  void Destroy() override;
  void PauseGame() override;
  void NextLevel() override;

  // Whatever music the player has chosen waits for the next real song.
  Routine<SongPtr> ReplaceMusicRoutine(SongPtr song) override { co_return song; }
  Routine<> LoadMyPlayer(Ref<MapData> source) override;
  Routine<> LoadGFPlayer(Ref<MapData>) override { return {}; }
  Routine<> LoadOPPlayer(Ref<MapData>) override { return {}; }
  void OnLoadDone() override;
  void AddTick(MapData& map) override;

  void OnTouchedBox(Ref<BoxBase> note) override;
  void PressNote(BoxBase& note, int finger, Vec3 point) override;
  void HandleTouchSuccessNote(BoxBase&) override {}
  void MissNote(int lane, int damage, const std::string& tag) override;
  void FocusCharacter(Ref<Character>) override {}

  FIELDS_OF(WaitingGameController, stage, defaultCharacterPrefab)

 protected:
  bool ComesBefore(const BoxBase& a, const BoxBase& b) const override;
  void Prepare(BoxBase& note, float x) override;
};

/*
 * Plays a song from the other singer's side on a plain stage. ApplySwapCharacter swaps the sides
 * once; OnLoadDone and each SkipTime then call IsolateCharacter, which moves the singer over,
 * switches the other stages off and clears the event handlers. During play, successful notes turn
 * the voice track up or down. The swap flag lives in LevelController, outside this object, so both
 * Start and Destroy reset it.
 */
#include "game/modes/otherside/CharacterTestSimulatorGameControllerV2.h"

#include "engine/core/Log.h"
#include "engine/graphics/Renderer.h"
#include "engine/services/Phone.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/EventHandler.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/MapData.h"

REGISTER(CharacterTestSimulatorGameControllerV2);

// ---- Loading -----------------------------------------------------------------------------------------

void CharacterTestSimulatorGameControllerV2::Start() {
  waitLineOffset = GameConfig::OFFSET_PAUSE_TUTORIAL_POS_Y;
  LevelController::ins->isSwapCharacter = false;
  WaitingGameController::Start();
}

void CharacterTestSimulatorGameControllerV2::Destroy() {
  WaitingGameController::Destroy();
  // The check allows for a LevelController that is already gone when the scene ends.
  if (LevelController::ins) LevelController::ins->isSwapCharacter = false;
}

// Its notes are those of the whole song, but all look alike.
void CharacterTestSimulatorGameControllerV2::OnMapLoaded(MapData& map) {
  map.isAllowChangeCharacter = false;
  map.isShowOpNote = false;
  if (!map.noteMappingData) return;
  // The templates are cleared in a copy, so the mapping data that the map came with keeps its own.
  // From here on the map points into this object, which must outlive that use.
  CopyMatchingFields(FieldsOf(*map.noteMappingData), FieldsOf(plainNotes_));
  plainNotes_.listNotePrefab.clear();
  map.noteMappingData = &plainNotes_;
}

void CharacterTestSimulatorGameControllerV2::PlayStartAnimations() { ClearStoryAnimations(); }

void CharacterTestSimulatorGameControllerV2::ApplySwapCharacter(const Song&) {
  // Later calls end here, so the characters are not swapped a second time.
  if (swapped) return;
  swapped = LevelController::ins->isSwapCharacter = true;
  mapData->SwapCharacter();
}

void CharacterTestSimulatorGameControllerV2::OnLoadDone() {
  musicController->musicPlayer->SetVolume(true, 0);  // until the player sings
  IsolateCharacter();
}

void CharacterTestSimulatorGameControllerV2::SkipTime(float seconds) {
  WaitingGameController::SkipTime(seconds);
  IsolateCharacter();
}

// The song goes on behind the scenes, and nothing that its stage would do is seen.
void CharacterTestSimulatorGameControllerV2::IsolateCharacter() {
  constexpr int kInFront = 50;
  std::vector<Ref<Character>> singers = mapData->myPlayers;
  singers.push_back(mapData->myPlayer);
  for (const Ref<Character>& singer : singers) {
    // The insert succeeds only for a name not saved yet, so an order of 3 becomes 53 once and
    // stays there, however often this runs. It also skips myPlayer if myPlayers holds it too.
    // Singers are told apart by object name, so their names must differ.
    if (!singer || !savedSortingOrders.try_emplace(singer->Object()->name, singer->GetSortingOrder()).second)
      continue;
    singer->SetSortingOrder(singer->GetSortingOrder() + kInFront);
  }
  if (const Ref<Character> singer = mapData->myPlayer) {
    singer->Object()->SetActive(true);
    singer->Object()->SetParent(defaultMapObject.Get());
    singer->SetPosition(defaultMapObject->Find("Spot")->Position());
    // The absolute value spares a mirrored singer, whose x scale is negative. Only one shrunk to
    // almost nothing gets a new scale.
    if (std::abs(singer->Object()->LocalScale().x) < 0.1f)
      singer->Object()->SetLocalScale(singer->characterSelectionScale * 0.5f);
  }
  // Comes after the singer has moved in, so that it gets the layer too.
  CommonUtil::SetLayerRecursively(defaultMapObject.Get(), "Map");
  SceneObject* music = musicController->musicPlayer->Object();
  // The player must leave the background before the loop below: switched off along with a stage,
  // it would fall silent. Its renderers are disabled instead, which leaves the sound alone.
  if (music->IsBelow(background.Get())) {  // a film of the stage, which is only heard here
    music->SetParent(Object());
    for (auto* picture : music->GetAllInChildren<Renderer>(true)) picture->SetEnabled(false);
  }
  for (SceneObject* stage : background->Children())  // a medley has one beside its own
    if (stage != defaultMapObject.Get()) stage->SetActive(false);
  LockFocusCharacter();
  Log::Info("Disable EventHandler");
  // Only the shared pointers are cleared; the handlers themselves are not destroyed here.
  EventHandler::ins = nullptr;
  DataEventHandler::ins = nullptr;
}

// ---- Notes -------------------------------------------------------------------------------------------

bool CharacterTestSimulatorGameControllerV2::ComesBefore(const BoxBase& a, const BoxBase& b) const {
  return a.boxID < b.boxID;
}

float CharacterTestSimulatorGameControllerV2::JumpMargin() const {
  return GameConfig::OFFSET_TIME_MUST_UPDATE_MUSIC_TIME;
}

// The voices on the track are the player's, and silent while others sing.
void CharacterTestSimulatorGameControllerV2::HandleTouchSuccessNote(BoxBase& note) {
  if (!note.isOpponent) {
    // The voice outlasts short gaps. If the limit were 0.5 and the player's note ended at 10, an
    // opponent's note at 10.3 would leave the voice on, and one at 10.6 would mute it.
    lastPlayerNoteEnd = note.noteStartTime + note.midiLengthNote;
    musicController->musicPlayer->SetVolume(true, 1);
  } else if (note.noteStartTime - lastPlayerNoteEnd > GameConfig::OFFSET_TIME_TURN_OFF_BF_VOICE) {
    musicController->musicPlayer->SetVolume(true, 0);
  }
}

void CharacterTestSimulatorGameControllerV2::TruePressButton(bool isOpponent) {
  if (!isOpponent) Phone::Vibrate(Pulse::Medium);
  camera.timeSinceFocusChange = 0;
}

void CharacterTestSimulatorGameControllerV2::FocusCharacter(Ref<Character> character) {
  if (!focusLocked) WaitingGameController::FocusCharacter(character);
}

Ref<TextScoreBonusEffect> CharacterTestSimulatorGameControllerV2::TakeTextEffect(
    Ref<TextScoreBonusEffect> original) {
  const Ref<TextScoreBonusEffect> text = WaitingGameController::TakeTextEffect(original);
  // The plain stage is the background's only child left active, so a text below one of the others
  // would not be seen.
  if (text) text->Object()->SetParent(defaultMapObject.Get());
  return text;
}

/*
 * Finds the character under test, puts its singer on the stage and sets up the piano with its
 * voice. Enter has to finish before PrepareVoice, which takes the singer from the stage. The voice
 * comes from the singer's sound font if there is one, otherwise from the clips in the character's
 * data.
 */
#include "game/modes/voices/TestSinger.h"

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/singers/PianoSoundController.h"
#include "game/stage/maps/MapData.h"

namespace {

// A template made for the test comes before the one that everybody knows.
Routine<Ref<SceneObject>> LoadTemplate(std::string id, Ref<SceneObject> fallback) {
  if (const Ref<SceneObject> own = Resources::Load<SceneObject>("chars_test_sim/" + id)) co_return own;
  const auto& manager = SelectedCharacterResource::Instance()->resourceManager;
  for (const Ref<CharacterResource>& resource :
       manager ? manager->allCharacters : std::vector<Ref<CharacterResource>>()) {
    // A catalogue entry that fails to load doesn't end the search; the error and the fallback come
    // only after the whole list.
    if (!resource || resource->id != id) continue;
    const Ref<SceneObject> known = co_await resource->Load();
    if (known) co_return known;
  }
  Log::Error("Khong ton tai character :: " + id + " trong folder Vesk/Resources/chars_test_sim/");
  co_return fallback;
}

}  // namespace

const CharacterData* TestSinger::Current() {
  const auto* config = Resources::Load<CharacterConfig>("CharacterConfig");
  if (!config || config->characterData.empty()) return nullptr;
  // A negative index becomes a huge size_t, so -1 fails the range check just as 5 does with 5
  // characters, and both give the first one.
  const size_t index = size_t(LevelController::ins->currentCharacterIndex);
  return &config->characterData[index < config->characterData.size() ? index : 0];
}

// The data is taken by value, since a coroutine can outlive the caller's object across its waits.
Routine<> TestSinger::Enter(CharacterData data, Ref<MapData> stage, Ref<SceneObject> fallback) {
  const Ref<SceneObject> original = co_await LoadTemplate(data.characterID, fallback);
  const Ref<Character> singer = original ? Instantiate(original, stage->Object())->Get<Character>() : nullptr;
  // Without a template, or if it has no Character, the stage keeps the player it had.
  if (!singer) co_return;
  co_await singer->LoadCharacterResource();
  stage->ChangeCharacterInfo(stage->myPlayer, singer, CharacterRole::Boyfriend);
  stage->myPlayer->Object()->SetActive(true);
}

void TestSinger::PrepareVoice(const CharacterData& data, const std::string& songId, Ref<Character> singer,
                              Ref<LevelData> chart) {
  PianoSoundController& piano = *PianoSoundController::Instance();
  piano.Init();
  // Cleared before the voice setting is checked, so the clips of the last character don't remain
  // when this one's voice is off. With nothing saved, the default of 1 means on.
  piano.customInstruments.clear();
  const bool isVoiceOn = Preferences::GetInt("CharacterVoice" + data.characterID, 1) > 0;
  if (!isVoiceOn) return;
  if (singer && singer->SoundFontClip) return singer->InitSoundFont(chart, true);
  for (const Ref<AudioClip>& voice : data.voices)
    piano.customInstruments.push_back(voice ? voice : piano.Instrument1);
  piano.SetInstOffsets(data.GetInstOffsets(songId));
}

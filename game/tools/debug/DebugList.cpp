/*
 * Registers testers' commands with DebugConsole and carries out those that need more than one call
 * elsewhere. Start first shows or hides the scene's test objects, then registers the commands if
 * this is the instance to keep. The commands act on state shared with the game, such as SaveStore,
 * PlayerStorage, GameClock and LevelController::ins, so the last of these must exist before a
 * command that uses it is run.
 */
#include "engine/app/DebugConsole.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "game/basis/Singleton.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/song/GameController.h"
#include "game/save/ChallengeStorage.h"
#include "game/save/GameClock.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

namespace {

// Zero counts as on: 0 or 1 switches it on, -1 switches it off.
void NotDie(int n) { GameController::notDie = n >= 0; }

// Goes by the number in week.week, not by the place in weeksInfo, so the list may be in any order.
// A `last` of 2 completes and unlocks weeks 0, 1 and 2; a negative one does nothing, and a number
// that no entry has is passed over.
void CompleteWeeks(GameMode mode, int last) {
  for (int number = 0; number <= last; ++number)
    for (const WeekInfo& week : LevelController::ins->weeksInfo) {
      if (week.week != number) continue;
      SaveStore::SetWeekComplete(mode, week.weekId, 1);
      SaveStore::SetWeekUnlocked(mode, week.weekId, 1);
      // Only the first entry with this number is marked, even if another one shares it.
      break;
    }
}
void UnlockStoryModeWeek(int week) {
  PlayerStorage::SetCurrentWeekUnlock(week);
  CompleteWeeks(GameMode::StoryMode, week);
}
void UnlockNoteUpModeWeek(int week) {
  PlayerStorage::SetCurrentNoteUpWeekUnlock(week);
  CompleteWeeks(GameMode::StoryModeNoteUp, week);
}

// The flag is flipped in any case; a song that is already running with a map is swapped as well,
// so that the change shows at once.
void SwapCharacter() {
  LevelController::ins->isSwapCharacter = !LevelController::ins->isSwapCharacter;
  const GameController* song = GameController::RunningSong();
  if (song && song->mapData) song->mapData->SwapCharacter();
}

void DebugChangeTime(const std::string& text) {
  // Day comes before month: 05/03/2024 10:00:00 is the fifth of March. Text that doesn't parse
  // leaves the clock as it was and logs an error.
  const auto time = DateTime::Parse(text, "dd/MM/yyyy HH:mm:ss");
  time ? GameClock::SetDebugTime(*time) : Log::Error("no such time: " + text);
}

// Reads the key once as each of three types, because the name alone doesn't tell which one it was
// stored as.
void DebugGetPlayerPrefInfo(const std::string& key) {
  Log::Info("(int)" + key + "=" + std::to_string(Preferences::GetInt(key)));
  Log::Info("(float)" + key + "=" + ToText(Preferences::GetFloat(key)));
  Log::Info("(string)" + key + "=" + Preferences::GetText(key));
}

void DebugLogVolumeInfo() { Log::Info("gameVolume = " + ToText(SettingController::CurrentVolume)); }

// ---- Everything of a kind ----------------------------------------------------------------------------

template <class List>
std::vector<std::string> IdsOf(const List& all) {
  // Works for any list of pointer-like entries with an id; empty entries are left out, so the
  // result may be shorter than the list.
  std::vector<std::string> ids;
  for (const auto& one : all)
    if (one) ids.push_back(one->id);
  return ids;
}
// A keeper without a collection yields no ids, so unlocking that family goes through an empty
// loop.
std::vector<std::string> SkinsOf(SelectedSkin* keeper) {
  const auto skins = keeper->Collection();
  return skins ? IdsOf(skins->collection) : std::vector<std::string>{};
}

// `kind` is the index of a row in families, from 0 to 10, so reordering the rows changes what a
// tester's number means. Kind 2 unlocks every opponent under "OP-". The lists of all families are
// gathered before `kind` is checked.
void DebugUnlockAllCharacter(int kind) {
  const auto& characters = *SelectedCharacterResource::Instance();
  const SongList& songs = LevelController::ins->songData->listSong;
  struct Family {
    const char *prefix, *name;
    std::vector<std::string> ids;
  };
  // Songs appear twice with the same ids, as maps and as songs; the prefix alone keeps the two
  // kinds of unlock apart.
  const Family families[] = {
      {"", "BF character", IdsOf(characters.boyfriends->characterResources)},
      {"GF-", "GF character", IdsOf(characters.girlfriends->characterResources)},
      {"OP-", "OP character", IdsOf(characters.opponents->characterResources)},
      {"NOTE-", "note theme", SkinsOf(SelectedNoteResource::Instance())},
      {"MAP-", "custom map", IdsOf(songs)},
      {"SONG-", "custom song", IdsOf(songs)},
      {"healthbar-", "health bar", SkinsOf(SelectedHealthBarResource::Instance())},
      {"toucheffect-", "touch effect", SkinsOf(SelectedTouchEffectResource::Instance())},
      {"combotext-", "combotext", SkinsOf(SelectedComboTextResource::Instance())},
      {"countdown-", "count down start game", SkinsOf(SelectedCountDownStartGameResource::Instance())},
      {"combotexteachturn-", "combo text each turn", SkinsOf(SelectedComboTextEachTurnResource::Instance())}};
  if (kind < 0 || kind >= int(std::size(families))) return;
  const Family& family = families[kind];
  for (const std::string& id : family.ids) SaveStore::SetCharacterUnlocked(family.prefix, id, 1);
  Log::Info(std::string("Unlock all ") + family.name);
}

}  // namespace

// Commands for testers, from the first hub on, and what in the hub only they may see.
class DebugList : public SingletonBehaviour<DebugList> {
 public:
  std::vector<Ref<SceneObject>> listTestObjects;

  void Start() override {
    // Comes before the check for a single instance, as an instance that is turned away still has
    // its own scene's objects to set.
    for (const auto& object : listTestObjects)
      if (object) object->SetActive(SaveStore::isDebugMode);
    if (!EnsureSingleInstance()) return;
    // Passes `this` along with each command, as the one it is registered for.
    const auto add = [this](const char* word, const char* description, auto command) {
      DebugConsole::Register(word, description, this, command);
    };
    add("kc", "Khong chet", &NotDie);
    add("uw", "Unlock Story Mode", &UnlockStoryModeWeek);
    add("un", "Unlock Note Up Mode", &UnlockNoteUpModeWeek);
    add("sc", "Swap Character", &SwapCharacter);
    add("uac", "Unlock all Challenge", &ChallengeStorage::UnlockAllChallenges);
    add("dct", "Debug Change Time", &DebugChangeTime);
    add("drt", "Debug Reset Time", &GameClock::ResetDebugTime);
    add("dsc", "Debug Set Player Coin", &SaveStore::SetCoins);
    add("dgpp", "Debug Get PlayerPref", &DebugGetPlayerPrefInfo);
    add("duac", "Debug Unlock All Character", &DebugUnlockAllCharacter);
    add("dgvi", "Debug Log Volume Info", &DebugLogVolumeInfo);
  }

  // The test objects are the scene's own: each of these looks after its own, and only then goes.
  void Wake() override {}

  FIELDS(listTestObjects)
};

REGISTER(DebugList);

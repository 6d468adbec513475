/*
 * Collects what a backup has to carry into one list of stored keys, each with the type of its
 * value. Some keys are built from the catalogue: unlocks, choices, colours and best scores. Others
 * are found by their beginning in the preferences, and PlayerStorage and SaveStore list their own.
 * GatherProgress() runs through these sources in turn, so a new kind of progress needs a place in
 * one of them to be backed up.
 */
#include "game/profile/PlayerProgress.h"

#include <set>

#include "engine/storage/Preferences.h"
#include "game/catalogue/characters/ResourceManager.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

namespace {

// The type has to fit the way the value was stored; whole numbers are the default.
void Add(BackupDataCollection& all, const std::string& key, BackupData::TypeCode type = BackupData::Int32) {
  all.Add({BackupData::FromStoredKey(key, type)});
}

// Which of a kind are unlocked, and which is in use.
template <class Things>
void AddKind(BackupDataCollection& all, const std::string& prefix, const Things& things) {
  // Each thing has a key of its own for the unlock, but the kind shares one for the choice: with
  // "GF-" that is "GF-InUseCharacter", a string.
  for (const auto& thing : things) Add(all, SaveStore::MakeCharacterUnlockKey(prefix, thing->id));
  Add(all, prefix + "InUseCharacter", BackupData::String);
}

// A note has 4 lanes with 4 colour slots each, so 16 names, and GetNoteColorKeys() gives the keys
// for each name.
void AddNoteColors(BackupDataCollection& all, const std::string& noteId) {
  constexpr int kLanes = 4, kSlots = 4;
  Add(all, "NOTE-Color-Slot-" + noteId);
  for (int lane = 0; lane < kLanes; ++lane)
    for (int slot = 0; slot < kSlots; ++slot) {
      // Slot 0 has no number in its name. For note "n" and lane 2 the names are "n_2", "n_2_1",
      // "n_2_2" and "n_2_3"; a "_0" would miss the stored colours.
      const std::string name = noteId + "_" + std::to_string(lane);
      for (const std::string& key :
           SaveStore::GetNoteColorKeys(slot ? name + "_" + std::to_string(slot) : name))
        Add(all, key, BackupData::Single);
    }
}

void AddBests(BackupDataCollection& all, const LevelController& level) {
  // A set, because songs of one week share its key. Songs "a" and "b" of week 3 give "a", "b",
  // "week-3" and "mode-story": four keys for each game mode.
  std::set<std::string> keys = {"mode-story"};
  for (const SongPtr& song : level.listAllSongs) keys.insert({song->id, "week-" + song->weekId});
  for (const auto& [mode, value] : NamesOf(GameMode{}).All())
    for (const std::string& key : keys)
      Add(all, "high_score_" + std::string(mode) + "_" + level.eventId + key);
}

// Whatever song, dare or goal these belong to.
void AddWon(BackupDataCollection& all) {
  constexpr std::pair<const char*, BackupData::TypeCode> kWon[] = {
      {"Rating_", BackupData::Int32},  // medals
      {"num_", BackupData::Int32},     // boosts
      {"gachaItem_", BackupData::Int32},
      {"UnlockWeapon", BackupData::Int32},
      {"InUseWeapon", BackupData::String},
      {"IsUnlockChar2", BackupData::Int32},  // a song's rival, to sing as
      {"unlock-note_up-", BackupData::Int32},
      {"FreePlayLandscape-unlock-note_up-", BackupData::Int32},
      {"AchievementStorage_Collected_", BackupData::Int32},
      {"AchievementCounterKey_", BackupData::Int32},
      {"NoMissedSongsInWeekKey_", BackupData::String},
      {"ChallengeStorage_", BackupData::Int32},
      {"UnlockAllChallengeKey", BackupData::Int32},
      // A device without them welcomes a new player.
      {"number_time_play_song", BackupData::Int32},
      {"last-level-", BackupData::String},
  };
  // These keys end in ids or numbers that aren't listed here, so the preferences are searched by
  // beginning. What was never stored adds nothing.
  for (const auto& [start, type] : kWon)
    for (const std::string& key : Preferences::KeysFrom(start)) Add(all, key, type);
}

}  // namespace

// LevelController::ins must be set, as it is used without a test. Collections that aren't there
// are skipped, and their keys are then not in the result.
BackupDataCollection GatherProgress(const std::string& backupDataId) {
  const LevelController& level = *LevelController::ins;
  BackupDataCollection all(backupDataId);
  all.Add(PlayerStorage::EnumerateBackupData(level.eventId));
  all.Add(SaveStore::EnumerateBackupData());
  AddBests(all, level);

  // The prefix keeps the kinds apart. Boyfriends have an empty one, so their choice is under plain
  // "InUseCharacter".
  const auto* characters = SelectedCharacterResource::Instance();
  for (const auto& [prefix, name] :
       {std::pair{"GF-", "girlfriends"}, {"", "boyfriends"}, {"OP-", "opponents"}})
    if (const auto collection = characters->GetCollection(name))
      AddKind(all, prefix, collection->characterResources);

  // Here the prefix comes from the kind of skin itself. A new kind of skin must be added to this
  // list, or its unlocks stay out of the backup.
  for (SelectedSkin* skins : std::initializer_list<SelectedSkin*>{
           SelectedNoteResource::Instance(), SelectedHealthBarResource::Instance(),
           SelectedTouchEffectResource::Instance(), SelectedComboTextResource::Instance(),
           SelectedComboTextEachTurnResource::Instance(), SelectedCountDownStartGameResource::Instance()})
    if (const auto collection = skins->Collection())
      AddKind(all, skins->Kind().prefix, collection->collection);
  // Notes take part twice: above for unlocks and choice, here for their colours.
  if (const auto notes = SelectedNoteResource::Instance()->Collection())
    for (const auto& note : notes->collection) AddNoteColors(all, note->id);

  // A song's stage and the song itself are unlocked separately, so the same list goes in under two
  // prefixes.
  for (const char* prefix : {"MAP-", "SONG-"}) AddKind(all, prefix, level.listAllSongs);
  AddWon(all);
  return all;
}

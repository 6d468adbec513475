/*
 * Takes the player from the start of the game into a song and back: Wake loads the catalogues and
 * prepares the lists, StartGame and ContinueGame turn a mode and a song id into the current song,
 * and LeaveSong and StartOver put things back. Much rests on listSong, which belongs to gameMode,
 * and on currentSongId, which is an index in it: the mode has to be set before a song is looked
 * up. One object lives through all scenes.
 */
#include "game/catalogue/songs/LevelController.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/scene/SceneController.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/online/RemoteConfig.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(LevelController);

namespace {

// The configuration may come from afar and name any number.
DifficultyMode UsualDifficulty() {
  // A number outside the enum has no name, which is how it is recognised; it becomes normal.
  const auto difficulty = DifficultyMode(GameConfig::DEFAULT_GAME_DIFFICULT_MODE);
  return NameOf(difficulty).empty() ? DifficultyMode::normal : difficulty;
}

}  // namespace

// ---- Start of the game --------------------------------------------------------------------------------

void LevelController::Wake() {
  if (ins) {  // what a later scene brings along only hands over its catalogues
    // Event songs give way to newer ones, while the other two only fill a gap, so a downloaded
    // catalogue isn't lost to one that a scene carries.
    if (eventSongData) ins->eventSongData = eventSongData;
    if (!ins->songData) ins->songData = songData;
    if (!ins->songDataAds) ins->songDataAds = songDataAds;
    return DestroyLater(Object());
  }
  ins = this;
  Scenes::KeepForever(Object());
  songDataCharacterTest = Resources::Load<SongData>("SongDataCharacterTest");
  songDataAds = Resources::Load<SongData>("SongDataAds");
  // Has to come before the lists are prepared. A whole download wins over the catalogue set in the
  // scene, and the shipped one is loaded only when neither is there.
  LoadCachedSongData();
  if (!songData) songData = Resources::Load<SongData>("SongData");
  PrepareListSong();
  BuildWeekRelationships();
  gameDifficultMode = UsualDifficulty();
  UnlockFirstWeek();
  ConvertHighScoreOldToNew();
  // The flag falls only after an update; in a scene that doesn't allow one it stays up for a later
  // scene.
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    if (!CanUpdateListSongInScene(scene)) return;
    UpdateListSong();
    needUpdateListSong = false;
  }));
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(Bind([this] { OnRemoteConfigLoaded(); }));
}

// Wake has already chosen the list and difficulty from the values known then, so both are made
// again once the configuration has arrived.
void LevelController::OnRemoteConfigLoaded() {
  PrepareListSong();
  gameDifficultMode = UsualDifficulty();
  SettingController::ApplySetting();
}

// What was downloaded counts only if it is whole; else the game goes on with what ships with it.
void LevelController::LoadCachedSongData() {
  if (const Ref<SongData> cached = SongData::LoadDownloaded(SongData::AbsoluteCachedSongDataAssetPath())) {
    songData = cached;
    songData->ClearExpiredSongAssets();
    DebugLog::Log("Load list song from cache");
  }
  // The list of pages is read from an earlier download on disk. If there is no address, no file or
  // no usable text in it, the list shipped with the game is taken instead.
  const std::string& pagesUrl = GameConfig::HTML5_GAME_URL;
  const auto pages =
      pagesUrl.empty() ? std::nullopt : Files::Read(FileDownloaderServiceClient::GetLocalPath(pagesUrl));
  if (pages && MakeListSongHtml5FromText(*pages)) return;
  if (const auto* builtIn = Resources::Load<TextAsset>("tunkletn_list"))
    MakeListSongHtml5FromText(builtIn->text);
}

// Works on files and assets; songData and the lists stay set afterwards. Either catalogue may be
// null, and a page may have been stored under its main or its backup address, so both are deleted.
void LevelController::ClearAllCachedSongAssets() {
  Files::Delete(SongData::AbsoluteCachedSongDataAssetPath());
  Files::Delete(SongData::AbsoluteCachedSongDataAdsAssetPath());
  for (const Ref<SongData>& catalogue : {songData, songDataAds})
    if (catalogue) catalogue->ClearAllSongAssets();
  FileDownloaderServiceClient::DeleteCachedFile(GameConfig::HTML5_GAME_URL);
  for (const SongPtr& song : listSongsHtml5) {
    song->ClearCachedAsset();
    FileDownloaderServiceClient::DeleteCachedFile(song->AssetUrl());
    FileDownloaderServiceClient::DeleteCachedFile(song->BackupAssetUrl());
  }
}

// ---- Into a song -------------------------------------------------------------------------------------

void LevelController::StartGame(GameMode mode, std::string levelId, bool isTryWeek) {
  constexpr std::string_view kCopy = "(Clone)";
  // Removes each occurrence, so "s1(Clone)(Clone)" becomes "s1". This has to precede the saving
  // and the search, which both need the plain id.
  for (size_t at; (at = levelId.find(kCopy)) != std::string::npos;) levelId.erase(at, kCopy.size());
  SaveStore::SetLastLevel(mode, levelId);
  justPlayed[ModeOfList(mode)] = levelId;
  ContinueGame(mode, levelId, isTryWeek);
  // ContinueGame leaves the running score alone, so a fresh start clears it here.
  currentScore = 0;
  ClearWeek();
}

void LevelController::ContinueGame(GameMode mode, std::string levelId, bool isTryWeek) {
  if (!keepSongIndex) currentSongId = 0;
  keepSongIndex = false;
  numRevival = 0;
  this->isTryWeek = isTryWeek;
  // Before the search below: a change of mode updates listSong, and an index found earlier could
  // then mean another song.
  SetGameMode(mode);
  if (IsStoryMode() || mode == GameMode::EventMode) {
    const SongList week = GetWeekSong(currentWeek);
    // In these modes an empty id stands for the start of the week, its first song.
    if (levelId.empty() && !week.empty()) levelId = week[0]->id;
  }
  // An event may have the same song in two of its weeks.
  const auto isIt = [&](const SongPtr& song) {
    // With currentWeek at 3, a song that is in weeks 1 and 3 is found as that of week 3. By id
    // alone, the first in the list would win.
    return song->id == levelId && (mode != GameMode::EventMode || song->week == currentWeek);
  };
  const auto found = std::find_if(listSong.begin(), listSong.end(), isIt);
  // An unknown id is logged and leads to place 0, so the index stays usable.
  currentSongId = found == listSong.end() ? 0 : int(found - listSong.begin());
  if (found == listSong.end()) Log::Error("Can not find level id " + levelId);
  // In free play the song decides which week is current; in other modes the week stays as it was.
  if (const SongPtr song = GetCurrentSong(); song && mode == GameMode::FreePlay) currentWeek = song->week;
}

void LevelController::GoToLevel(int index) {
  // A bad index leads to the first song. With an empty list that gives null below, and nothing
  // more happens than the sound.
  if (index < 0 || index >= int(listSong.size())) {
    DebugLog::LogError("Index out of range: " + std::to_string(index));
    index = 0;
  }
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  const SongPtr song = GetSongByIndex(index);
  if (auto* scene = Scenes::FindFirst<SceneController>(); song && scene)
    EnterGame(*scene, {.song = song, .mode = gameMode});
}
void LevelController::GoToLevel(const std::string& songId) {
  GoToLevel(SongLists::IndexOf(listSong, songId));
}

void LevelController::EnterEventMode() {
  // Set directly, since SetGameMode would skip the list update if this mode were already on,
  // though the event may be another one.
  gameMode = GameMode::EventMode;
  UpdateListSong();
  eventId = eventService.currentEvent ? eventService.currentEvent->eventId : "";
  currentWeek = GetCurrentWeekUnlock();
}

// Ends in story mode at week 0, whatever was on before the event.
void LevelController::QuitEventMode() {
  eventId = "";
  gameMode = GameMode::StoryMode;
  UpdateListSong();
  currentWeek = 0;
}

// ---- The stage of the week, ahead of time ------------------------------------------------------------

void LevelController::LoadMapData(std::function<void(bool)> onLoaded) {
  // onLoaded can be called before this returns: when the week has no songs or its map is already
  // here. Otherwise the previous load is stopped first, so that a week left behind can't fill
  // mapPreload later.
  const SongList week = GetWeekSong(currentWeek);
  if (week.empty()) return onLoaded(true);
  if (mapPreload && mapPreloadId == week[0]->id) return onLoaded(true);
  mapPreloadRoutine.Stop();
  mapPreload = nullptr;
  mapPreloadId = "";
  mapPreloadRoutine = StartRoutine(PreloadMap(week[0], std::move(onLoaded)));
}

Routine<> LevelController::PreloadMap(SongPtr song, std::function<void(bool)> onLoaded) {
  co_await Seconds(1);  // the player may only be passing by
  if (!song->isIncludeInBuild) {
    onLoaded(false);
    co_return;
  }
  const auto load = Resources::LoadInBackground("maps/" + song->id);
  while (!load->done) co_await NextFrame();
  // An asset that is not a SceneObject gives null here and is reported like a failed load.
  mapPreload = dynamic_cast<SceneObject*>(load->result.Get());
  // The id is noted only together with a map; after a failure LoadMapData therefore tries again
  // instead of reporting success.
  if (mapPreload) mapPreloadId = song->id;
  onLoaded(bool(mapPreload));
}

// ---- The current song --------------------------------------------------------------------------------

SongPtr LevelController::GetCurrentSong() const { return GetSongByIndex(currentSongId); }
// Wraps past the end: index 7 in a list of 5 gives song 2. Negative ones are caught first, as they
// would become huge unsigned numbers in the remainder.
SongPtr LevelController::GetSongByIndex(int index) const {
  return listSong.empty() || index < 0 ? nullptr : listSong[index % listSong.size()];
}
// The entry in the current list is preferred; the full list helps with songs that this mode
// doesn't show.
SongPtr LevelController::GetSong(const std::string& songId) const {
  const SongPtr song = SongLists::Find(listSong, songId);
  return song ? song : SongLists::Find(listAllSongs, songId);
}
// Matches anywhere in the id, so "ab" also finds "xaby", and an empty part finds the first song.
int LevelController::GetCurrentSongIndex(const std::string& part) const {
  for (size_t i = 0; i < listSong.size(); ++i)
    if (listSong[i]->id.find(part) != std::string::npos) return int(i);
  return -1;
}
std::string LevelController::GetLastLevel(GameMode mode) const {
  const std::string last = SaveStore::GetLastLevel(mode);
  return last.empty() && !listSong.empty() ? listSong[0]->id : last;
}
// Picks among songs of type Vesk only; null when the current list has none.
SongPtr LevelController::SetRandomSong() const {
  const auto hasNotes = [](const SongPtr& song) { return song->gameType == GameType::Vesk; };
  const SongList songs = SongLists::Where(listSong, hasNotes);
  return songs.empty() ? nullptr : Random::Pick(songs);
}

// ---- Modes -------------------------------------------------------------------------------------------

const GameModeInfo& LevelController::Mode() const { return InfoOf(gameMode); }
// In a challenge this gives the traits of the mode it is played in, where Mode() would give those
// of Challenge itself.
const GameModeInfo& LevelController::PlayedAs() const {
  return InfoOf(gameMode == GameMode::Challenge ? gameModeChallenge : gameMode);
}

std::string LevelController::GetDifficultyText(DifficultyMode difficulty) {
  return GetDifficultySuffix(difficulty == DifficultyMode::hell ? DifficultyMode::hard : difficulty);
}
bool LevelController::IsStoryMode() const { return Mode().Has(IsStory); }
bool LevelController::IsPCMode() const { return Mode().Has(IsWide); }
bool LevelController::IsPracticeMode() const { return gameMode == GameMode::PracticeFreePlay; }
bool LevelController::IsPlayedForReal() const { return !isBotPlay && !IsPracticeMode(); }
bool LevelController::CanCustomMusicSong() const { return !IsStoryMode() && gameMode != GameMode::Challenge; }
bool LevelController::CanShowListSongRecommend() const { return Mode().Has(HasSuggestions); }
bool LevelController::CanShowRecommendAdjustLatencyAudioDialog() const {
  return !IsPCMode() && gameMode != GameMode::Food;
}
bool LevelController::GameModeHasSongOption(GameMode mode) const { return InfoOf(mode).Has(HasSongOptions); }
bool LevelController::IsIgnnoreSubCharacterInMap() const { return gameMode == GameMode::Food; }
bool LevelController::IsIgnoreHealthChangeFromTool() const { return !PlayedAs().Has(HasStageDamage); }
bool LevelController::HasGhostTappingItem() const { return PlayedAs().Has(HasGhostTapping); }
bool LevelController::HasLuckyStarBoostItem() const {
  return RemoteConfig::GetRemoteInt(RemoteConfig::KeyText(RemoteKey::LUCKY_STAR_BOOST_ITEM), 1) >= 1 &&
         Mode().Has(HasLuckyStar);
}
bool LevelController::CanUnlockSong() const {
  return !isTryWeek && IsStoryMode() && GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE > 0;
}
bool LevelController::IsDefaultEventID() const { return eventId.empty() || eventId == "note-up"; }
// Two modes get keys of their own, so that one song can have separate entries; under the others
// the plain id is used.
std::string LevelController::GetSongIdKey(const std::string& id) const {
  switch (gameMode) {
    case GameMode::FreePlayShottingGame: return GameStatic::MakeKeyForShottingGameMode(id);
    case GameMode::TilesHopFreePlay: return GameStatic::MakeKeyForTilesHopMode(id);
    default: return id;
  }
}
// In the scenes named here the list is left alone, since currentSongId is an index in it.
bool LevelController::CanUpdateListSongInScene(const std::string& scene) const {
  return needUpdateListSong && scene != SceneController::SCENE_GAME &&
         scene != SceneController::SCENE_GAME_NOTE_UP && scene != SceneController::SCENE_GAME_RESULT() &&
         scene != SceneController::SCENE_GAME_CONTAINER;
}
void LevelController::SetGameMode(GameMode mode) {
  // Setting the same mode again does not update the list; who needs that calls UpdateListSong.
  if (gameMode == mode) return;
  gameMode = mode;
  UpdateListSong();
}

void LevelController::BorrowDifficulty(DifficultyMode difficulty) {
  // Only the first loan notes the player's own choice: with normal chosen, borrowing hard and then
  // hell still gives normal back.
  if (!difficultyOutside) difficultyOutside = gameDifficultMode;
  gameDifficultMode = difficulty;
}
// With nothing borrowed the value is set to itself, so a call without a loan does no harm. It has
// to be read before the reset forgets it.
void LevelController::ReturnDifficulty() {
  gameDifficultMode = OwnDifficulty();
  difficultyOutside.reset();
}

void LevelController::SetTarget(const std::string& weekOrMod, const std::string& screen) {
  screenId = weekOrMod;
  screenName = screen;
  const auto song = std::ranges::find_if(
      listAllSongs, [&](const SongPtr& one) { return one->modId == weekOrMod || one->weekId == weekOrMod; });
  // The first song that fits decides. Without one the week stays as it is, though the target is
  // noted all the same.
  if (song != listAllSongs.end()) currentWeek = (*song)->week;
}

void LevelController::LeaveSong() {
  ResetCustomSong();
  ReturnDifficulty();
  eventId = "";
}

void LevelController::StartOver() {
  CustomObjectCacheManager::Instance()->Clear();
  // Ends a loan before the usual difficulty is set below; in the other order the previous player's
  // choice would come back over it.
  LeaveSong();
  SetGameMode(GameMode::FreePlay);  // it has every week
  currentSongId = currentWeek = 0;
  gameDifficultMode = UsualDifficulty();
  DataTransaction::Instance()->songIdNewRatingFreePlay.clear();  // that medal was another's
  UnlockFirstWeek();
}

// ---- Scenes ------------------------------------------------------------------------------------------

std::string LevelController::GetSceneGameName() {
  if (!ins) return SceneController::SCENE_GAME;
  // Challenges are settled first, by the mode they are played in; the type of the song plays no
  // part there.
  if (ins->gameMode == GameMode::Challenge) return GetSceneGameChallengeName();
  const std::string scene = ins->Mode().scene;
  const SongPtr song = ins->GetCurrentSong();
  if (!song || song->gameType == GameType::Vesk) return scene;
  // It brings a play of its own.
  if (scene == SceneController::SCENE_GAME_LANDSCAPE) return SceneController::SCENE_GAME_CONTAINER_LANDSCAPE;
  if (scene != SceneController::SCENE_GAME) return scene;
  return song->gameType == GameType::Tunklet_HTML ? SceneController::SCENE_GAME_HTML5
                                                  : SceneController::SCENE_GAME_CONTAINER;
}

std::string LevelController::GetSceneGameChallengeName() {
  // Without a controller the answer is that of free play, so it can be asked early.
  return InfoOf(ins ? ins->gameModeChallenge : GameMode::FreePlay).challengeScene;
}

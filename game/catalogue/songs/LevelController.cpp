#include "game/catalogue/songs/LevelController.h"

#include <algorithm>
#include <initializer_list>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/scene/SceneController.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/online/RemoteConfig.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

REGISTER(LevelController);

namespace {

bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) {
  for (GameMode other : modes)
    if (mode == other) return true;
  return false;
}

// The configuration may come from afar and name any number.
DifficultyMode UsualDifficulty() {
  const auto difficulty = DifficultyMode(GameConfig::DEFAULT_GAME_DIFFICULT_MODE);
  return NameOf(difficulty).empty() ? DifficultyMode::normal : difficulty;
}

}  // namespace

// ---- Start of the game --------------------------------------------------------------------------------

void LevelController::Wake() {
  if (ins) {  // what a later scene brings along only hands over its catalogues
    if (eventSongData) ins->eventSongData = eventSongData;
    if (!ins->songData) ins->songData = songData;
    if (!ins->songDataAds) ins->songDataAds = songDataAds;
    return DestroyLater(Object());
  }
  ins = this;
  Scenes::KeepForever(Object());
  songDataCharacterTest = Resources::Load<SongData>("SongDataCharacterTest");
  songDataAds = Resources::Load<SongData>("SongDataAds");
  LoadCachedSongData();
  if (!songData) songData = Resources::Load<SongData>("SongData");
  PrepareListSong();
  BuildWeekRelationships();
  gameDifficultMode = UsualDifficulty();
  UnlockFirstWeek();
  ConvertHighScoreOldToNew();
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(Bind([this] { OnRemoteConfigLoaded(); }));
}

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
  const std::string& pagesUrl = GameConfig::HTML5_GAME_URL;
  const auto pages =
      pagesUrl.empty() ? std::nullopt : Files::Read(FileDownloaderServiceClient::GetLocalPath(pagesUrl));
  if (pages && MakeListSongHtml5FromText(*pages)) return;
  if (const auto* builtIn = Resources::Load<TextAsset>("tunkletn_list"))
    MakeListSongHtml5FromText(builtIn->text);
}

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
  for (size_t at; (at = levelId.find(kCopy)) != std::string::npos;) levelId.erase(at, kCopy.size());
  SaveStore::SetLastLevel(mode, levelId);
  ContinueGame(mode, levelId, isTryWeek);
  currentScore = weekScore = 0;
  lastScoredWeek = -1;
  isWeekPaid = false;
}

void LevelController::ContinueGame(GameMode mode, std::string levelId, bool isTryWeek) {
  if (!keepSongIndex) currentSongId = 0;
  keepSongIndex = false;
  numRevival = 0;
  this->isTryWeek = isTryWeek;
  SetGameMode(mode);
  if (IsOneOf(mode, {GameMode::StoryMode, GameMode::EventMode, GameMode::StoryModeNoteUp})) {
    const SongList week = GetWeekSong(currentWeek);
    if (levelId.empty() && !week.empty()) levelId = week[0]->id;
    isSwapCharacter = false;
  }
  // An event may have the same song in two of its weeks.
  const auto isIt = [&](const SongPtr& song) {
    return song->id == levelId && (mode != GameMode::EventMode || song->week == currentWeek);
  };
  const auto found = std::find_if(listSong.begin(), listSong.end(), isIt);
  currentSongId = found == listSong.end() ? 0 : int(found - listSong.begin());
  if (found == listSong.end()) Log::Error("Can not find level id " + levelId);
  if (const SongPtr song = GetCurrentSong(); song && mode == GameMode::FreePlay) currentWeek = song->week;
}

void LevelController::GoToLevel(int index) {
  if (index < 0 || index >= int(listSong.size())) {
    DebugLog::LogError("Index out of range: " + std::to_string(index));
    index = 0;
  }
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  const SongPtr song = GetSongByIndex(index);
  auto* scene = Scenes::FindFirst<SceneController>();
  if (song && scene) scene->StartRoutine(scene->EnterGameCor(song, gameMode, gameDifficultMode));
}
void LevelController::GoToLevel(const std::string& songId) {
  GoToLevel(SongLists::IndexOf(listSong, songId));
}

void LevelController::EnterEventMode() {
  gameMode = GameMode::EventMode;
  UpdateListSong();
  eventId = eventService.currentEvent ? eventService.currentEvent->eventId : "";
  currentWeek = GetCurrentWeekUnlock();
}

void LevelController::QuitEventMode() {
  eventId = "";
  gameMode = GameMode::StoryMode;
  UpdateListSong();
  currentWeek = 0;
}

// ---- The stage of the week, ahead of time ------------------------------------------------------------

void LevelController::LoadMapData(bool playMusic, std::function<void(bool)> onLoaded) {
  const SongList week = GetWeekSong(currentWeek);
  if (week.empty()) return onLoaded(true);
  if (mapPreload && mapPreloadId == week[0]->id) {
    if (playMusic) PlayMusicOfPreloadedMap();
    return onLoaded(true);
  }
  mapPreloadRoutine.Stop();
  mapPreload = nullptr;
  mapPreloadId = "";
  mapPreloadRoutine = StartRoutine(PreloadMap(week[0], playMusic, std::move(onLoaded)));
}

Routine<> LevelController::PreloadMap(SongPtr song, bool playMusic, std::function<void(bool)> onLoaded) {
  co_await Seconds(1);  // the player may only be passing by
  if (!song->isIncludeInBuild) {
    onLoaded(false);
    co_return;
  }
  const auto load = Resources::LoadInBackground("maps/" + song->id);
  while (!load->done) co_await NextFrame();
  mapPreload = dynamic_cast<SceneObject*>(load->result.Get());
  if (mapPreload) mapPreloadId = song->id;
  if (playMusic) PlayMusicOfPreloadedMap();
  onLoaded(bool(mapPreload));
}

void LevelController::PlayMusicOfPreloadedMap() {
  const MapData* map = mapPreload ? mapPreload->Get<MapData>() : nullptr;
  if (map && map->musicInst && WeekSelect::ins && WeekSelect::ins->IsActive())
    AudioManager2::Instance()->PlayBGMusicTemp(map->musicInst, true);
}

// ---- The current song --------------------------------------------------------------------------------

SongPtr LevelController::GetCurrentSong() const { return GetSongByIndex(currentSongId); }
SongPtr LevelController::GetSongByIndex(int index) const {
  return listSong.empty() || index < 0 ? nullptr : listSong[index % listSong.size()];
}
SongPtr LevelController::GetSong(const std::string& songId) const {
  return SongLists::Find(listSong, songId);
}
int LevelController::GetCurrentSongIndex(const std::string& part) const {
  for (size_t i = 0; i < listSong.size(); ++i)
    if (listSong[i]->id.find(part) != std::string::npos) return int(i);
  return -1;
}
std::string LevelController::GetLastLevel(GameMode mode) const {
  const std::string last = SaveStore::GetLastLevel(mode);
  return last.empty() && !listSong.empty() ? listSong[0]->id : last;
}
SongPtr LevelController::SetRandomSong() const {
  return GetSongByIndex(Random::Int(0, int(listSong.size())));
}

// ---- Modes -------------------------------------------------------------------------------------------

std::string LevelController::GetDifficultyText(DifficultyMode difficulty) {
  return GetDifficultySuffix(difficulty == DifficultyMode::hell ? DifficultyMode::hard : difficulty);
}
bool LevelController::IsStoryMode() const {
  return IsOneOf(gameMode, {GameMode::StoryMode, GameMode::StoryModeNoteUp});
}
bool LevelController::IsPCMode() const {
  return IsOneOf(gameMode, {GameMode::FreePlayLandscape, GameMode::FreePlayNoteUpLandscape});
}
bool LevelController::IsPracticeMode() const { return gameMode == GameMode::PracticeFreePlay; }
bool LevelController::CanCustomMusicSong() const { return !IsStoryMode() && gameMode != GameMode::Challenge; }
bool LevelController::CanShowListSongRecommend() const {
  return IsOneOf(gameMode, {GameMode::FreePlay, GameMode::FreePlayShottingGame, GameMode::FreePlayNoteUp,
                            GameMode::FreePlayLandscape});
}
bool LevelController::CanShowRecommendAdjustLatencyAudioDialog() const {
  return !IsPCMode() && gameMode != GameMode::Food;
}
bool LevelController::GameModeHasSongOption(GameMode mode) const {
  return IsOneOf(mode, {GameMode::FreePlay, GameMode::FreePlayNoteUp});
}
bool LevelController::IsIgnnoreSubCharacterInMap() const { return gameMode == GameMode::Food; }
bool LevelController::IsIgnoreHealthChangeFromTool() const {
  const auto ignores = [](GameMode mode) {
    return IsOneOf(mode, {GameMode::TilesHopFreePlay, GameMode::FreePlayShottingGame, GameMode::CharacterTest,
                          GameMode::TwoVesker, GameMode::Food});
  };
  return ignores(gameMode) || gameMode == GameMode::CharacterTestV2 ||
         (gameMode == GameMode::Challenge && ignores(gameModeChallenge));
}
bool LevelController::HasGhostTappingItem() const {
  const GameMode played = gameMode == GameMode::Challenge ? gameModeChallenge : gameMode;
  return !IsOneOf(played, {GameMode::TilesHopFreePlay, GameMode::FreePlayShottingGame});
}
bool LevelController::HasLuckyStarBoostItem() const {
  return RemoteConfig::GetRemoteInt(RemoteConfig::KeyText(RemoteKey::LUCKY_STAR_BOOST_ITEM), 1) >= 1 &&
         gameMode != GameMode::TilesHopFreePlay;
}
bool LevelController::CanUnlockSong() const {
  return !isTryWeek && IsStoryMode() && GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE > 0;
}
bool LevelController::IsDefaultEventID() const { return eventId.empty() || eventId == "note-up"; }
std::string LevelController::GetSongIdKey(const std::string& id) const {
  switch (gameMode) {
    case GameMode::FreePlayShottingGame: return GameStatic::MakeKeyForShottingGameMode(id);
    case GameMode::TilesHopFreePlay: return GameStatic::MakeKeyForTilesHopMode(id);
    default: return id;
  }
}
bool LevelController::CanUpdateListSongInScene(const std::string& scene) const {
  return needUpdateListSong && scene != SceneController::SCENE_GAME &&
         scene != SceneController::SCENE_GAME_NOTE_UP && scene != SceneController::SCENE_GAME_RESULT() &&
         scene != SceneController::SCENE_GAME_CONTAINER;
}
void LevelController::SetGameMode(GameMode mode) {
  if (gameMode == mode) return;
  gameMode = mode;
  UpdateListSong();
}
void LevelController::ResetCustomSong() {
  startTimeCustom = endTimeCustom = 0;
  isBotPlay = isCustomSong = false;
  customAudioClip = nullptr;
}

// ---- Scenes ------------------------------------------------------------------------------------------

std::string LevelController::GetSceneGameName() {
  if (!ins) return SceneController::SCENE_GAME;
  const SongPtr song = ins->GetCurrentSong();
  const GameType type = song ? song->gameType : GameType::Vesk;
  switch (ins->gameMode) {
    case GameMode::FreePlay:
    case GameMode::StoryMode:
    case GameMode::EventMode:
    case GameMode::PracticeFreePlay:
    case GameMode::FreePlayHtml5:
      return type == GameType::Vesk           ? SceneController::SCENE_GAME
             : type == GameType::Tunklet_HTML ? SceneController::SCENE_GAME_HTML5
                                              : SceneController::SCENE_GAME_CONTAINER;
    case GameMode::FreePlayLandscape:
      return type == GameType::Vesk ? SceneController::SCENE_GAME_LANDSCAPE
                                    : SceneController::SCENE_GAME_CONTAINER_LANDSCAPE;
    case GameMode::Challenge: return GetSceneGameChallengeName();
    case GameMode::TilesHopFreePlay: return SceneController::SCENE_GAME_TILES_HOP;
    case GameMode::FreePlayShottingGame: return SceneController::SCENE_GAME_SHOTTING_GAME;
    case GameMode::CharacterTest: return SceneController::SCENE_GAME_CHARACTER_TEST;
    case GameMode::CharacterTestV2: return SceneController::SCENE_GAME_CHARACTER_TEST_V2;
    case GameMode::FreePlayNoteUp:
    case GameMode::StoryModeNoteUp: return SceneController::SCENE_GAME_NOTE_UP;
    case GameMode::FreePlayNoteUpLandscape: return SceneController::SCENE_GAME_NOTE_UP_LANDSCAPE;
    case GameMode::TwoVesker: return SceneController::SCENE_GAME_TWO_VESKER;
    case GameMode::Food: return SceneController::SCENE_GAME_FOOD;
  }
  return SceneController::SCENE_GAME;
}

std::string LevelController::GetSceneGameChallengeName() {
  switch (ins ? ins->gameModeChallenge : GameMode::FreePlay) {
    case GameMode::TilesHopFreePlay: return SceneController::SCENE_GAME_CHALLENGE_TILES_HOP;
    case GameMode::FreePlayShottingGame: return SceneController::SCENE_GAME_CHALLENGE_SHOOTING_GAME;
    case GameMode::FreePlayNoteUp: return SceneController::SCENE_GAME_CHALLENGE_NOTE_UP;
    default: return SceneController::SCENE_GAME_CHALLENGE;
  }
}

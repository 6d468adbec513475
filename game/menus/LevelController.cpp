/*
 * Finds songs in the current list, tells what the current mode allows and names the scene that
 * plays it. Almost all answers are worked out afresh from gameMode, gameModeChallenge and
 * listSong, so they change as soon as those do. SetGameMode is the step that changes the mode and
 * brings the list up to date with it. The scene names can be asked for without an instance and
 * then fall back to a standard scene.
 */
#include "game/menus/LevelController.h"

#include <initializer_list>

#include "engine/core/Random.h"
#include "game/content/GameStatic.h"
#include "game/foundation/config/GameConfig.h"
#include "game/foundation/scene/SceneController.h"
#include "game/online/RemoteConfig.h"
#include "game/save/SaveStore.h"

REGISTER(LevelController);

namespace {

bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) {
  for (GameMode other : modes)
    if (mode == other) return true;
  return false;
}

}  // namespace

// ---- The current song ----

SongPtr LevelController::GetCurrentSong() const { return GetSongByIndex(currentSongId); }
// An index past the end wraps round: with 5 songs, 7 gives the song at 2. A negative index or an
// empty list gives null, so callers must check.
SongPtr LevelController::GetSongByIndex(int index) const {
  return listSong.empty() || index < 0 ? nullptr : listSong[index % listSong.size()];
}
SongPtr LevelController::GetSong(const std::string& songId) const {
  for (const SongPtr& song : listSong)
    if (song->id == songId) return song;
  return nullptr;
}
// Finds the first song whose id contains the part, not just an equal one: "song1" also matches
// "song12" if that comes first. An empty part matches the first song; no match gives -1.
int LevelController::GetCurrentSongIndex(const std::string& part) const {
  for (size_t i = 0; i < listSong.size(); ++i)
    if (listSong[i]->id.find(part) != std::string::npos) return int(i);
  return -1;
}
// Without a saved level the first song of the list stands in, whatever the mode asked for. The
// result is empty only if the list is empty too.
std::string LevelController::GetLastLevel(GameMode mode) const {
  const std::string last = SaveStore::GetLastLevel(mode);
  return last.empty() && !listSong.empty() ? listSong[0]->id : last;
}
SongPtr LevelController::SetRandomSong() const {
  // An empty list ends as null in GetSongByIndex, which also wraps an index equal to the size back
  // to the first song.
  return GetSongByIndex(Random::Int(0, int(listSong.size())));
}

// ---- Modes ----

std::string LevelController::GetDifficultyText(DifficultyMode difficulty) {
  // Hell has no text of its own here and takes that of hard.
  return GetDifficultySuffix(difficulty == DifficultyMode::hell ? DifficultyMode::hard : difficulty);
}
bool LevelController::IsStoryMode() const {
  return IsOneOf(gameMode, {GameMode::StoryMode, GameMode::StoryModeNoteUp});
}
bool LevelController::IsPCMode() const {
  return IsOneOf(gameMode, {GameMode::FreePlayLandscape, GameMode::FreePlayNoteUpLandscape});
}
bool LevelController::IsPracticeMode() const { return gameMode == GameMode::PracticeFreePlay; }
// Covers both story modes through IsStoryMode, so a new one added there is barred here as well.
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
// In a challenge the mode played inside it counts: Challenge with Food ignores the change,
// Challenge with FreePlay doesn't.
bool LevelController::IsIgnoreHealthChangeFromTool() const {
  const auto ignores = [](GameMode mode) {
    return IsOneOf(mode, {GameMode::TilesHopFreePlay, GameMode::FreePlayShottingGame, GameMode::CharacterTest,
                          GameMode::TwoVesker, GameMode::Food});
  };
  return ignores(gameMode) || gameMode == GameMode::CharacterTestV2 ||
         (gameMode == GameMode::Challenge && ignores(gameModeChallenge));
}
bool LevelController::HasGhostTappingItem() const {
  // A challenge is judged by the mode it wraps, so one with TilesHopFreePlay has no such item.
  const GameMode played = gameMode == GameMode::Challenge ? gameModeChallenge : gameMode;
  return !IsOneOf(played, {GameMode::TilesHopFreePlay, GameMode::FreePlayShottingGame});
}
bool LevelController::HasLuckyStarBoostItem() const {
  // The fallback is 1, so the item is there unless the remote value turns it off with 0 or less.
  return RemoteConfig::GetRemoteInt(RemoteConfig::KeyText(RemoteKey::LUCKY_STAR_BOOST_ITEM), 1) >= 1 &&
         gameMode != GameMode::TilesHopFreePlay;
}
// Needs all three: no trial week, one of the two story modes, and the setting above 0.
bool LevelController::CanUnlockSong() const {
  return !isTryWeek && IsStoryMode() && GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE > 0;
}
// No event at all and "note-up" both count as the default.
bool LevelController::IsDefaultEventID() const { return eventId.empty() || eventId == "note-up"; }
// The same song gets a key of its own in these two modes; the others share the plain id.
std::string LevelController::GetSongIdKey(const std::string& id) const {
  switch (gameMode) {
    case GameMode::FreePlayShottingGame: return GameStatic::MakeKeyForShottingGameMode(id);
    case GameMode::TilesHopFreePlay: return GameStatic::MakeKeyForTilesHopMode(id);
    default: return id;
  }
}
// Holds a pending update back in these four scenes, the result scene among them, so the list
// doesn't change under a song that is being played or rated.
bool LevelController::CanUpdateListSongInScene(const std::string& scene) const {
  return needUpdateListSong && scene != SceneController::SCENE_GAME &&
         scene != SceneController::SCENE_GAME_NOTE_UP && scene != SceneController::SCENE_GAME_RESULT() &&
         scene != SceneController::SCENE_GAME_CONTAINER;
}
void LevelController::SetGameMode(GameMode mode) {
  // Setting the same mode again leaves the list as it is. The new mode is stored before
  // UpdateListSong runs, so the update already sees it.
  if (gameMode == mode) return;
  gameMode = mode;
  UpdateListSong();
}
// Puts everything about a custom song back together: its time range, the bot, the flag and the
// clip.
void LevelController::ResetCustomSong() {
  startTimeCustom = endTimeCustom = 0;
  isBotPlay = isCustomSong = false;
  customAudioClip = nullptr;
}

// ---- Scenes ----

std::string LevelController::GetSceneGameName() {
  if (!ins) return SceneController::SCENE_GAME;
  const SongPtr song = ins->GetCurrentSong();
  // Without a current song the type counts as Vesk, so these modes still get a scene.
  const GameType type = song ? song->gameType : GameType::Vesk;
  switch (ins->gameMode) {
    case GameMode::FreePlay:
    case GameMode::StoryMode:
    case GameMode::EventMode:
    case GameMode::PracticeFreePlay:
    case GameMode::FreePlayHtml5:
      // In these modes the song's type decides: Vesk gives the plain scene, Tunklet_HTML the web
      // scene, and others such as Tunklet the container.
      return type == GameType::Vesk           ? SceneController::SCENE_GAME
             : type == GameType::Tunklet_HTML ? SceneController::SCENE_GAME_HTML5
                                              : SceneController::SCENE_GAME_CONTAINER;
    case GameMode::FreePlayLandscape:
      // Has no web scene: in landscape whatever isn't Vesk goes to the container.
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
  // Catches a mode without a case above.
  return SceneController::SCENE_GAME;
}

std::string LevelController::GetSceneGameChallengeName() {
  // Without an instance FreePlay is assumed, which has no case here and ends in the default
  // challenge scene.
  switch (ins ? ins->gameModeChallenge : GameMode::FreePlay) {
    case GameMode::TilesHopFreePlay: return SceneController::SCENE_GAME_CHALLENGE_TILES_HOP;
    case GameMode::FreePlayShottingGame: return SceneController::SCENE_GAME_CHALLENGE_SHOOTING_GAME;
    case GameMode::FreePlayNoteUp: return SceneController::SCENE_GAME_CHALLENGE_NOTE_UP;
    default: return SceneController::SCENE_GAME_CHALLENGE;
  }
}

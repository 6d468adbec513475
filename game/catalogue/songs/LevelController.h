#pragma once
// Keeps what is being played: mode, difficulty, song list, current song and week, running scores, and what
// the home, selection, game and result scenes hand to each other. There is one, from the first scene to the
// end.

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/EventService.h"
#include "game/catalogue/songs/Html5GameData.h"
#include "game/catalogue/songs/Song.h"
#include "game/catalogue/songs/SongData.h"
#include "game/catalogue/songs/SongOptions.h"

struct LoopGameActionTrackingDataWrapper;

class LevelController : public Component, public SongOptions {
 public:
  static inline Ref<LevelController> ins;

  // ---- Catalogues and lists ----
  Ref<SongData> songData;
  Ref<SongData> songDataCharacterTest;
  Ref<SongData> songDataAds;  // songs unlocked by ads
  Ref<SongData> eventSongData;
  SongList listSong;  // of the current mode; only what may be shown
  SongList listAllSongs;
  SongList listSongsHtml5;
  DateTime NewSongCreatedDate;  // songs from then on are new
  std::vector<WeekRelationship> listWeekRelationships;
  std::vector<WeekInfo> weeksInfo;
  bool needUpdateListSong = false;  // at the next menu scene

  // ---- What is being played ----
  int currentSongId = 0;  // index in listSong
  GameMode gameMode = GameMode::FreePlay;
  GameMode gameModeChallenge = GameMode::FreePlay;  // how the current challenge is played
  DifficultyMode gameDifficultMode = DifficultyMode::normal;
  std::optional<DifficultyMode> difficultyOutside;  // the player's own, while another one is borrowed
  int currentWeek = 0;
  std::string eventId;          // empty outside events
  bool isTryWeek = false;       // a locked week, to see what it is like
  bool isSelectPlayer1 = true;  // which side the first of two players took
  int tapAreaControlMode = 1;   // how touches steer in landscape
  int numRevival = 0;
  int currentCharacterIndex = 0;  // opened in the character screens
  float timeStartLoadGame = 0;
  bool keepSongIndex = false;  // for the next ContinueGame

  // ---- Running scores ----
  int currentScore = 0;     // since the last StartGame
  int weekScore = 0;        // of the current week
  int lastScoredWeek = 0;   // -1: none
  bool isWeekPaid = false;  // in this run through it

  // ---- From scene to scene ----
  std::string screenId;    // what a promotional link leads to …
  std::string screenName;  // … and on which screen
  void SetTarget(const std::string& weekOrMod, const std::string& screen);
  std::map<GameMode, std::string> justPlayed;  // songs that the lists of their modes are to show again
  EventService eventService;
  Html5GameData html5GameData;
  std::shared_ptr<LoopGameActionTrackingDataWrapper> previewRecordedData;
  Ref<SceneObject> mapPreload;
  std::string mapPreloadId;
  RoutineHandle<> mapPreloadRoutine;

  void Wake() override;
  void OnRemoteConfigLoaded();

  // ---- Into a song ----
  void StartGame(GameMode mode, std::string levelId, bool isTryWeek = false);
  void ContinueGame(GameMode mode, std::string levelId, bool isTryWeek = false);  // the scores run on
  void GoToLevel(int index);
  void GoToLevel(const std::string& songId);
  static std::string GetSceneGameName();
  static std::string GetSceneGameChallengeName();
  void SetGameMode(GameMode mode);
  // For what is as hard as it is, like a challenge. In the menu the player's own choice comes back.
  void BorrowDifficulty(DifficultyMode difficulty);
  void ReturnDifficulty();
  DifficultyMode OwnDifficulty() const { return difficultyOutside.value_or(gameDifficultMode); }
  static DifficultyMode CurrentDifficulty() { return ins ? ins->gameDifficultMode : DifficultyMode::normal; }
  void LeaveSong();  // back in the menu, nothing of it is left
  void EnterEventMode();
  void QuitEventMode();
  void ResetCustomSong() { static_cast<SongOptions&>(*this) = {}; }
  void StartOver();  // the player's progress is another one now
  void EndSong() {}
  void LoadMapData(std::function<void(bool)> onLoaded);  // of the week, so that it starts at once

  // ---- The current song; none when the list is empty ----
  SongPtr GetCurrentSong() const;
  SongPtr GetSongByIndex(int index) const;
  SongPtr GetSong(const std::string& songId) const;
  int GetCurrentSongIndex(const std::string& part) const;  // of the first whose id has it; -1: none
  std::string GetLastLevel(GameMode mode) const;
  SongPtr SetRandomSong() const;  // a random one; it does not become the current song

  // ---- Modes ----
  // How charts and maps of the current difficulty end: hell shares those of hard.
  std::string gameDifficultyText() const { return GetDifficultyText(gameDifficultMode); }
  static std::string GetDifficultyText(DifficultyMode difficulty);
  bool IsStoryMode() const;
  bool IsPCMode() const;
  bool IsPracticeMode() const;
  // By the player, and not for practice: else it earns nothing. Feats also take the whole song.
  bool IsPlayedForReal() const;
  bool CanCustomMusicSong() const;
  bool CanShowListSongRecommend() const;
  bool CanShowRecommendAdjustLatencyAudioDialog() const;
  bool GameModeHasSongOption(GameMode mode) const;
  bool IsIgnnoreSubCharacterInMap() const;
  bool IsIgnoreHealthChangeFromTool() const;
  bool HasGhostTappingItem() const;
  bool HasLuckyStarBoostItem() const;
  bool CanUnlockSong() const;
  bool IsDefaultEventID() const;
  std::string GetSongIdKey(const std::string& id) const;
  bool CanUpdateListSongInScene(const std::string& scene) const;

  // ---- Song lists ----
  void PrepareListSong();
  void PrepareListSong(Ref<SongData> data);
  void UpdateListSong();
  SongList GetListSongRecommend(SongPtr current) const;
  bool MakeListSongHtml5FromText(const std::string& text);  // false, and an empty list, for no such text
  void UpdateSongDataAds(Ref<SongData> data);
  void ChangeListSongWeek(const std::string& text);
  void ClearAllCachedSongAssets();

  // ---- Weeks: by number in the order shown, or by id ----
  void BuildWeekRelationships();
  std::vector<WeekInfo> GetWeekInfos() const;
  int GetFirstWeek() const;  // of the mode: rising notes may begin later
  int GetMaxWeekLocal() const;
  int GetMaxWeek() const;
  int GetWeekBannerIndex() const;
  std::vector<std::string> GetListWeekName() const;
  std::vector<WeekInfo> GetWeeks() const;  // that the mode has songs of
  SongList GetWeekSong(int week) const;
  SongList GetWeekSong(int week, GameMode mode) const;
  SongList GetWeekSong(const std::string& weekId) const;
  std::string GetWeekIdByWeek(int week) const;
  int GetWeekByWeekId(const std::string& weekId) const;
  bool IsWeekDownloaded(const std::string& weekId) const;
  bool IsWeekUnlocked(GameMode mode, int week) const;
  int GetMaxWeekUnlocked(GameMode mode) const;
  void UnlockWeek(int week, GameMode mode);
  void SetWeekUnlockStatus(GameMode mode, int week, int value);
  void UnlockFirstWeek();
  static void UnlockToWeek(int week);
  static void SetCurrentWeekUnlock(int week);
  static int GetCurrentWeekUnlock();
  bool IsWeekCompleted(GameMode mode, int week) const;
  void SetWeekCompleteStatus(GameMode mode, int week, int value);
  static std::vector<int> GetNextWeeks(int week);
  static int GetNextWeek(int week);  // -1: none
  static std::vector<int> GetNextWeeksCanUnlock(int week);
  static int GetNextWeekCanUnlock(int week);  // -1: none
  static std::vector<std::string> GetNextWeeksId(int week);
  static std::string GetNextWeekId(int week);
  static std::vector<std::string> GetNextWeeksIdCanUnlock(int week);
  static std::string GetNextWeekIdCanUnlock(int week);
  static void CheckAndUnlockNextWeek(int week);
  int GetCoinBonusWhenClearWeek() const;
  void ClearWeek();  // on to the next one

  // ---- Scores ----
  void AddScore(int score, bool isPartialPlay);
  int GetHighScore(int score, const std::string& songKey);
  void ConvertHighScoreOldToNew();
  // To the song's board, which story and free play share; it takes scores of players with a name. `key` is
  // what the best is stored under. What the board didn't take goes out the next time. `then` is called either
  // way.
  static void PostBest(const std::string& songId, const std::string& key, std::function<void()> then);

  // ---- From song to song ----
  SongPtr NextSong();
  SongPtr GetNextSong() const;
  SongPtr PreviousSong();
  SongPtr ReplaySong();
  bool IsClearWeek() const;
  static void ChangeLevel(int index);
  static void ChangeLevelId(const std::string& songId);
  static void ChangeWeek(int week);
  static void NextLevel();

  FIELDS(songData, songDataAds, eventSongData)

 private:
  const GameModeInfo& Mode() const;
  const GameModeInfo& PlayedAs() const;  // also a challenge
  void LoadCachedSongData();
  Routine<> PreloadMap(SongPtr song, std::function<void(bool)> onLoaded);
  std::vector<std::string> WeeksAfter(int week, std::vector<std::string> WeekRelationship::*next,
                                      int depth = 0) const;
  std::vector<int> NumbersOf(const std::vector<std::string>& weeks) const;
  const WeekInfo* FindWeek(int week) const;
  const WeekRelationship* FindRelationship(int week) const;
  GameMode SongScoreMode() const;
};

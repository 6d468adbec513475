#include "game/menus/LevelController.h"

void LevelController::Wake() {}
void LevelController::OnRemoteConfigLoaded() {}
void LevelController::StartGame(GameMode, std::string, bool) {}
void LevelController::ContinueGame(GameMode, std::string, bool) {}
void LevelController::GoToLevel(int) {}
void LevelController::GoToLevel(const std::string&) {}
std::string LevelController::GetSceneGameName() { return {}; }
std::string LevelController::GetSceneGameChallengeName() { return {}; }
void LevelController::SetGameMode(GameMode) {}
void LevelController::EnterEventMode() {}
void LevelController::QuitEventMode() {}
void LevelController::ResetCustomSong() {}
void LevelController::LoadMapData(bool, std::function<void(bool)>) {}
SongPtr LevelController::GetCurrentSong() { return {}; }
SongPtr LevelController::GetSongByIndex(int) const { return {}; }
SongPtr LevelController::GetSong(const std::string&) const { return {}; }
int LevelController::GetCurrentSongIndex(const std::string&) const { return 0; }
std::string LevelController::GetLastLevel(GameMode) const { return {}; }
SongPtr LevelController::SetRandomSong() { return {}; }
std::string LevelController::GetDifficultyText(DifficultyMode) { return {}; }
bool LevelController::IsStoryMode() const { return false; }
bool LevelController::IsPCMode() const { return false; }
bool LevelController::IsPracticeMode() const { return false; }
bool LevelController::CanCustomMusicSong() const { return false; }
bool LevelController::CanShowListSongRecommend() const { return false; }
bool LevelController::CanShowRecommendAdjustLatencyAudioDialog() const { return false; }
bool LevelController::GameModeHasSongOption(GameMode) const { return false; }
bool LevelController::IsIgnnoreSubCharacterInMap() const { return false; }
bool LevelController::IsIgnoreHealthChangeFromTool() const { return false; }
bool LevelController::HasGhostTappingItem() const { return false; }
bool LevelController::HasLuckyStarBoostItem() const { return false; }
bool LevelController::CanUnlockSong() const { return false; }
bool LevelController::IsDefaultEventID() const { return false; }
std::string LevelController::GetSongIdKey(const std::string&) const { return {}; }
bool LevelController::CanUpdateListSongInScene(const std::string&) const { return false; }
void LevelController::ClearAllCachedSongAssets() {}

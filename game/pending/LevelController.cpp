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
void LevelController::PrepareListSong() {}
void LevelController::PrepareListSong(Ref<SongData>) {}
void LevelController::UpdateListSong() {}
SongList LevelController::GetListSongRecommend(SongPtr) const { return {}; }
void LevelController::MakeListSongHtml5FromText(const std::string&) {}
void LevelController::UpdateSongDataAds(Ref<SongData>) {}
void LevelController::ChangeListSongWeek(const std::string&) {}
void LevelController::ClearAllCachedSongAssets() {}
void LevelController::BuildWeekRelationships() {}
std::vector<WeekInfo> LevelController::GetWeekInfos() const { return {}; }
int LevelController::GetMaxWeekLocal() const { return 0; }
int LevelController::GetMaxWeek() const { return 0; }
int LevelController::GetWeekBannerIndex() const { return 0; }
std::vector<std::string> LevelController::GetListWeekName() const { return {}; }
SongList LevelController::GetWeekSong(int) const { return {}; }
SongList LevelController::GetWeekSong(int, GameMode) const { return {}; }
SongList LevelController::GetWeekSong(const std::string&) const { return {}; }
std::string LevelController::GetWeekIdByWeek(int) const { return {}; }
int LevelController::GetWeekByWeekId(const std::string&) const { return 0; }
bool LevelController::IsWeekDownloaded(const std::string&) const { return false; }
bool LevelController::IsWeekUnlocked(GameMode, int) const { return false; }
int LevelController::GetMaxWeekUnlocked(GameMode) const { return 0; }
void LevelController::UnlockWeek(int, GameMode) {}
void LevelController::SetWeekUnlockStatus(GameMode, int, int) {}
void LevelController::UnlockFirstWeek() {}
void LevelController::UnlockToWeek(int) {}
void LevelController::SetCurrentWeekUnlock(int) {}
int LevelController::GetCurrentWeekUnlock() { return 0; }
bool LevelController::IsWeekCompleted(GameMode, int) const { return false; }
void LevelController::SetWeekCompleteStatus(GameMode, int, int) {}
std::vector<int> LevelController::GetNextWeeks(int) { return {}; }
int LevelController::GetNextWeek(int) { return 0; }
std::vector<int> LevelController::GetNextWeeksCanUnlock(int) { return {}; }
int LevelController::GetNextWeekCanUnlock(int) { return 0; }
std::vector<std::string> LevelController::GetNextWeeksId(int) { return {}; }
std::string LevelController::GetNextWeekId(int) { return {}; }
std::vector<std::string> LevelController::GetNextWeeksIdCanUnlock(int) { return {}; }
std::string LevelController::GetNextWeekIdCanUnlock(int) { return {}; }
void LevelController::CheckAndUnlockNextWeek(int) {}
int LevelController::GetCoinBonusWhenClearWeek() const { return 0; }
void LevelController::ClearWeek() {}
void LevelController::AddScore(int, bool) {}
int LevelController::GetHighScore(int, const std::string&) { return 0; }
void LevelController::ConvertHighScoreOldToNew() {}
SongPtr LevelController::NextSong() { return {}; }
SongPtr LevelController::GetNextSong() const { return {}; }
SongPtr LevelController::PreviousSong() { return {}; }
SongPtr LevelController::ReplaySong() { return {}; }
bool LevelController::IsClearWeek() const { return false; }
void LevelController::ChangeLevel(int) {}
void LevelController::ChangeLevelId(const std::string&) {}
void LevelController::ChangeWeek(int) {}
void LevelController::NextLevel() {}

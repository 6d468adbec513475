#include "game/content/Song.h"

std::string SongUrl::GetBundleName(const std::string&, DifficultyMode) { return {}; }
std::string SongUrl::GetLocalAssetPath(const std::string&, DifficultyMode) { return {}; }
std::string SongUrlCollection::GetAssetUrl(DifficultyMode) const { return {}; }
std::string SongUrlCollection::GetBackupAssetUrl(DifficultyMode) const { return {}; }
std::string SongUrlCollection::GetLocalAssetPath(const std::string&, DifficultyMode) const { return {}; }
std::string SongUrlCollection::GetBundleName(const std::string&, DifficultyMode) const { return {}; }
void SongUrlCollection::DeleteCachedFiles(const std::string&) const {}
std::vector<std::string> SongUrlCollection::AllUrls() const { return {}; }
float Song::GetSpeedMultiple(DifficultyMode) const { return 0; }
int Song::GetCoinBonus(DifficultyMode) const { return 0; }
int Song::GetCoinUnlockPrice() const { return 0; }
std::string Song::AssetUrl() const { return {}; }
std::string Song::BackupAssetUrl() const { return {}; }
bool Song::NeedToDownloadAsset() const { return false; }
bool Song::HasCachedAsset() const { return false; }
std::string Song::GetLocalAssetPath(DifficultyMode) const { return {}; }
std::string Song::GetBuiltInMapUrl(DifficultyMode) const { return {}; }
bool Song::IsAssetExpired() const { return false; }
void Song::ClearCachedAsset() const {}
std::string Song::GetIdWithDifficulty() const { return {}; }
std::string Song::MusicPreviewAssetUrl() const { return {}; }
std::string Song::ModOrWeekId() const { return {}; }
DateTime Song::CreatedDate() const { return {}; }
bool Song::IsNew() const { return false; }
bool Song::IsGameModeAvailable(GameMode) const { return false; }
bool Song::IsNoteUpUnlocked(GameMode) const { return false; }
void Song::SetNoteUpUnlocked(GameMode) const {}
bool Song::IsSwapCharacterUnlocked() const { return false; }
void Song::SetSwapCharacterUnlocked() const {}
std::string Song::BuildLabel() const { return {}; }
void Song::LogInfo() const {}

/*
 * Answers questions about songs, unlocks, names and purchases with false, zero or empty values.
 * The setters store nothing, so a value set here cannot be read back through the matching getter.
 */
#include "game/content/GameStatic.h"

int GameStatic::getTotalNumberSongUnlock() { return 0; }
void GameStatic::setTotalNumberSongUnlock(int) {}
// Neither counts songs nor updates the total, so getTotalNumberSongUnlock stays 0 afterwards.
void GameStatic::countTotalNumberSongUnlock() {}
std::vector<std::string> GameStatic::getListLastSongsUnlock() { return {}; }
void GameStatic::setListLastSongsUnlock(const std::string&) {}
void GameStatic::setLastSongsUnlock(const std::string&) {}
// Stays false whatever int was given to setRemoveAdsFlag, so callers take their path for ads still
// being on.
bool GameStatic::isRemoveAds() { return false; }
void GameStatic::setRemoveAdsFlag(int) {}
int GameStatic::getHighScoreStar(const std::string&) { return 0; }
void GameStatic::SetRecentAddNewSongsFlag(int) {}
void GameStatic::addSongExtra(const std::string&) {}
void GameStatic::setListSongsExtra(const std::string&) {}
std::vector<std::string> GameStatic::getListSongsExtra() { return {}; }
// An empty name is returned even after setSingerName for the same key, so callers that display it
// need their own fallback text.
std::string GameStatic::getSingerName(const std::string&) { return {}; }
void GameStatic::setSingerName(const std::string&, const std::string&) {}
std::string GameStatic::getSongName(const std::string&) { return {}; }
void GameStatic::setSongName(const std::string&, const std::string&) {}
Json GameStatic::getSongInfo(const std::string&) { return {}; }
void GameStatic::setSongInfo(const std::string&, const std::string&) {}
bool GameStatic::isSetupStatusListSong(int) { return false; }
void GameStatic::setupStatusListSong(int) {}
bool GameStatic::isClickAdsID(int) { return false; }
void GameStatic::setClickAdsID(int, int) {}
// Gives false without looking at the file system, so a file that is present on disk is not
// noticed.
bool GameStatic::HasSongAudioFile(const Song&) { return false; }
bool GameStatic::hasSongData(const std::string&) { return false; }
void GameStatic::openStore() {}
// Empty for any id, so the end of a list and an unknown id look alike to the caller. The pointer
// must be tested before use.
SongPtr GameStatic::getNextSong(const std::string&) { return {}; }
SongPtr GameStatic::getPreviousSong(const std::string&) { return {}; }
SongList GameStatic::getListSongUnLocked(GameMode) { return {}; }
SongList GameStatic::getListSongLocked(GameMode) { return {}; }
std::vector<std::string> GameStatic::getListSongIDToUnlock(GameMode, const std::string&, int) { return {}; }
// Returns 0 although getListSongLocked is empty, so using it as an index into that list would be
// out of range. Check the list's size first.
int GameStatic::getFirstSongLock(GameMode) { return 0; }

/*
 * Treats any intro as unseen, even after SetIntroSeen for the same string.
 */
#include "game/save/GameIntroStorage.h"

bool GameIntroStorage::IsIntroSeen(const std::string&) { return false; }
void GameIntroStorage::SetIntroSeen(const std::string&) {}

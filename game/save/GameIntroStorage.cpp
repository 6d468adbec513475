/*
 * Keeps a seen flag in the preferences for each video address.
 */
#include "game/save/GameIntroStorage.h"

#include "engine/storage/Preferences.h"

bool GameIntroStorage::IsIntroSeen(const std::string& url) {
  return Preferences::GetInt("gameintro-" + url) != 0;
}
void GameIntroStorage::SetIntroSeen(const std::string& url) { Preferences::SetInt("gameintro-" + url, 1); }

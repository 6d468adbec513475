/*
 * Adapts a song row to the character test, where ads watched, unlocks and high scores are kept for
 * each pair of song and character. SetInfo reads that state into the row, and CountWatchedAd moves
 * it on by one ad until the song opens. Both need currentCharacter to be set beforehand.
 */
#include "game/modes/voices/CharacterTestSongUI.h"

#include <algorithm>

#include "engine/services/Analytics.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/menus/songs/HighScore.h"
#include "game/rewards/ResultRules.h"
#include "game/save/SaveStore.h"

REGISTER(CharacterTestSongUI);
REGISTER(CharacterTestSongUIV2);

void CharacterTestSongUI::SetInfo(const std::string& label, SongPtr newSong, Ref<ListSongController> list) {
  gameMode = GameMode::CharacterTest;
  SongUI::SetInfo(label, std::move(newSong), list);
  const std::string& character = currentCharacter.characterID;
  const int watched = SaveStore::GetCharacterTestSongAdsWatched(song->id, character);
  updateSongStatus(song->IsFree() || SaveStore::IsCharacterTestSongUnlocked(song->id, character),
                   std::max(0, ResultRules::AdsToUnlock(*song) - watched));
  if (highScore) highScore->RefreshInfo(gameMode, character + "_" + song->id);
  favoriteStar->Object()->SetActive(false);
}

// Returns whether the song is now open. If it takes 2 ads, the first leaves 1 and returns false;
// the second leaves 0, saves the unlock and returns true.
bool CharacterTestSongUI::CountWatchedAd(const Song& wanted) {
  const std::string& character = currentCharacter.characterID;
  const int watched = SaveStore::GetCharacterTestSongAdsWatched(wanted.id, character) + 1;
  SaveStore::SetCharacterTestSongAdsWatched(wanted.id, character, watched);
  Analytics::Design("CharacterTest:WatchAds:" + character + ":" + wanted.id);
  const int remaining = ResultRules::AdsToUnlock(wanted) - watched;
  if (remaining <= 0) {
    SaveStore::SetCharacterTestSongUnlocked(wanted.id, character, 1);
    GameStatic::setLastSongsUnlock(wanted.id);
    GameStatic::countTotalNumberSongUnlock();
    ToastManager::Tell("Unlocked successfully");
  }
  // Comes after the saves, so that the row is refreshed from the new state.
  RefreshCellView();
  return remaining <= 0;
}

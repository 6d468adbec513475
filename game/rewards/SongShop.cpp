/*
 * Unlocks a song in one mode, either for coins at once or after enough watched ads. Both ways end
 * in Unlock, which saves the unlock, updates the song counters and tells the player. The number of
 * ads is saved per song and mode, so progress adds up from call to call.
 */
#include "game/rewards/SongShop.h"

#include "engine/services/Analytics.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/rewards/ResultRules.h"
#include "game/save/SaveStore.h"

static void Unlock(GameMode mode, const Song& song) {
  SaveStore::SetSongUnlocked(mode, song.id, 1);
  GameStatic::setLastSongsUnlock(song.id);
  GameStatic::countTotalNumberSongUnlock();
  ToastManager::Tell("Unlocked successfully");
}

bool SongShop::BuyWithCoins(GameMode mode, const Song& song) {
  // Comes before the price is looked at, so a second purchase neither costs coins nor counts as
  // another unlock.
  if (SaveStore::IsSongUnlocked(mode, song)) return true;
  const int price = song.GetCoinUnlockPrice();
  const bool isEnough = SaveStore::GetCoins() >= price;
  if (!isEnough) {
    ToastManager::Tell("Not enough coin!");
    return false;
  }
  SaveStore::SpendCoins(price);
  Unlock(mode, song);
  return true;
}

bool SongShop::PayWithAd(GameMode mode, const Song& song, const std::string& event) {
  // With 2 ads saved and 3 needed, this one makes 3 and unlocks the song.
  const int watched = SaveStore::GetSongAdsWatched(mode, song.id) + 1;
  SaveStore::SetSongAdsWatched(mode, song.id, watched);
  Analytics::Design(event + ":WatchAds:" + song.id);
  const bool isEnough = watched >= ResultRules::AdsToUnlock(song);
  if (isEnough) Unlock(mode, song);
  return isEnough;
}

/*
 * Chooses whose part is sung and keeps that choice tied to one song. Init sets the icons and the
 * lock for the song, and Select keeps the flag and both marks in step.
 */
#include "game/menus/songs/SwapCharacterSelect.h"

#include "engine/services/Analytics.h"
#include "engine/ui/Image.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/overlay/ToastManager.h"

REGISTER(SwapCharacterSelect);

void SwapCharacterSelect::Init(SongPtr chosen) {
  song_ = chosen;
  char1Image->sprite = song_->myCharacterIcon;
  char2Image->sprite = song_->opCharacterIcon;
  gLockChar2->SetActive(!song_->IsSwapCharacterUnlocked());
  // Each new song starts with the player's own character, even if the rival's is unlocked.
  Select(false);
}

void SwapCharacterSelect::Select(bool rival) {
  isSwapCharacter = rival;
  gSelect1->SetActive(!rival);
  gSelect2->SetActive(rival);
}

void SwapCharacterSelect::SelectChar2() {
  if (!song_) return;
  if (song_->IsSwapCharacterUnlocked()) return Select(true);
  const auto unlock = Bind([this, song = song_] {
    song->SetSwapCharacterUnlocked();
    Analytics::Design("SwapCharacter:Unlock:" + song->id);
    // If another song was chosen during the ad, the unlock still counts for the old one, but the
    // lock and marks on screen are left alone.
    if (song != song_) return;
    gLockChar2->SetActive(false);
    Select(true);
  });
  AdsManager::AskForReward(unlock, {}, [] { ToastManager::Tell("This ad is skipped"); });
}

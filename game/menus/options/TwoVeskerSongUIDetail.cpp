/*
 * Shows the singers of a song for two and settles which side the first player takes. The choice
 * lives in LevelController's isSelectPlayer1, which ShowSide reads back to mark that side and to
 * turn the other singer upside down. Show has to store the song before PlaySong can hand it to the
 * row, and while a random pick runs, both choosing and playing are refused.
 */
#include "game/menus/options/TwoVeskerSongUIDetail.h"

#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/menus/songs/SongUI.h"

REGISTER(TwoVeskerSongUIDetail);

void TwoVeskerSongUIDetail::Show(Ref<SongUI> item, SongPtr song) {
  currentSongUI = item;
  song_ = std::move(song);
  character1->sprite = song_->myCharacterIcon;
  character2->sprite = song_->opCharacterIcon;
  for (const Ref<Image>& image : {character1, character2})
    if (image->sprite) UiUtils::FitImageHeightToSprite(*image);
  container->SetActive(true);
  ShowSide();
}

void TwoVeskerSongUIDetail::Hide() { container->SetActive(false); }

// The second player sits across the table, and so does their singer.
void TwoVeskerSongUIDetail::ShowSide() {
  const bool isFirst = LevelController::ins->isSelectPlayer1;
  selectCharacter1->SetActive(isFirst);
  selectCharacter2->SetActive(!isFirst);
  character1->Object()->SetLocalAngles({0, 0, isFirst ? 0.f : 180.f});
  character2->Object()->SetLocalAngles({0, 0, isFirst ? 180.f : 0.f});
}

void TwoVeskerSongUIDetail::Choose(bool player) {
  if (isPicking) return;
  LevelController::ins->isSelectPlayer1 = player;
  ShowSide();
}

void TwoVeskerSongUIDetail::SelectRandomCharacter() {
  if (!isPicking) StartRoutine(Pick());
}

Routine<> TwoVeskerSongUIDetail::Pick() {
  // The parity of the last turn decides: 16 turns end with i = 15, which is odd, so the second
  // side wins.
  const int turns = Random::Int(15, 31);
  for (int i = 0; i < turns; ++i) {
    // Choose does nothing while isPicking is set, so the flag is lifted for this one call and is
    // back before the wait, when buttons could be pressed.
    isPicking = false;
    Choose(i % 2 == 0);
    isPicking = true;
    co_await Seconds(GameConfig::ANIM_TIME);
  }
  co_await Seconds(GameConfig::ANIM_TIME);
  isPicking = false;
}

void TwoVeskerSongUIDetail::PlaySong() {
  if (!isPicking && currentSongUI) currentSongUI->StartPlaySong(song_);
}

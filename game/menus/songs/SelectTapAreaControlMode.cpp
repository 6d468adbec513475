/*
 * Keeps the chosen lane layout, numbered 1 to 4, in LevelController and starts the waiting song
 * with it. Show remembers the row and the song separately, and OnPlaySong hands that song back to
 * the row's StartPlaySong. Select writes the number and then redraws the pictures and buttons from
 * it.
 */
#include "game/menus/songs/SelectTapAreaControlMode.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/menus/songs/SongUI.h"

REGISTER(SelectTapAreaControlMode);

void SelectTapAreaControlMode::Show(Ref<SongUI> item, SongPtr song) {
  songItem_ = item;
  song_ = std::move(song);
  container->SetActive(true);
}
void SelectTapAreaControlMode::Hide() { container->SetActive(false); }

void SelectTapAreaControlMode::OnPlaySong() {
  // The row may be gone by now, and then nothing starts.
  if (songItem_) songItem_->StartPlaySong(song_);
}

void SelectTapAreaControlMode::Select(int mode) {
  LevelController::ins->tapAreaControlMode = mode;
  ShowLayout();
}

void SelectTapAreaControlMode::ShowLayout() {
  const std::pair<Ref<SceneObject>, Ref<Image>> layouts[] = {{tapAreaControl1, imageButtonControl1},
                                                             {tapAreaControl2, imageButtonControl2},
                                                             {tapAreaControl3, imageButtonControl3},
                                                             {tapAreaControl4, imageButtonControl4}};
  int mode = 0;
  for (const auto& [picture, button] : layouts) {
    // The counter rises before the comparison, so the first layout is number 1; a stored number
    // outside 1 to 4 marks none of them.
    const bool isChosen = ++mode == LevelController::ins->tapAreaControlMode;
    picture->SetActive(isChosen);
    button->color = isChosen ? Color{0, 1, 28 / 255.f, 1} : Color{1, 1, 1, 1};
  }
}

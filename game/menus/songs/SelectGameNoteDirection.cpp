/*
 * Switches a chosen song between falling and rising notes. Init stores the song and mode and sets
 * up the tabs and the lock; later choices go through Select, which keeps noteDirection and both
 * tabs in step, and ModeFor turns the result into the game mode to start. Init has to run before
 * rising notes are asked for, because that reads song_.
 */
#include "game/menus/songs/SelectGameNoteDirection.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/widgets/Tabs.h"

REGISTER(SelectGameNoteDirection);

GameMode SelectGameNoteDirection::Upwards(GameMode mode) {
  if (mode == GameMode::FreePlay) return GameMode::FreePlayNoteUp;
  return mode == GameMode::FreePlayLandscape ? GameMode::FreePlayNoteUpLandscape : mode;
}

// Upwards hands back its argument when a mode has no rising twin, so the inequality turns those
// modes down, FreePlayNoteUp included.
bool SelectGameNoteDirection::CanRise(const Song& song, GameMode mode) {
  const GameMode upwards = Upwards(mode);
  return song.CanRiseIn(upwards) && upwards != mode && Scenes::Exists(InfoOf(upwards).scene);
}

void SelectGameNoteDirection::Init(SongPtr chosen, GameMode mode) {
  song_ = chosen;
  mode_ = mode;
  Object()->SetActive(CanRise(*song_, mode));
  iconNoteUpLock->SetActive(!song_->IsNoteUpUnlocked(mode));
  // Rising notes carry over from the song before only if this one has them unlocked.
  Select(song_->IsNoteUpUnlocked(mode) ? noteDirection : NoteDirection::UP_TO_DOWN);
}

GameMode SelectGameNoteDirection::ModeFor(const Song& played, GameMode mode) const {
  // The choice belongs to the song given to Init; a song with another id keeps the mode it came
  // with.
  const bool isUp =
      Object()->IsActive() && noteDirection == NoteDirection::DOWN_TO_UP && song_ && song_->id == played.id;
  return isUp ? Upwards(mode) : mode;
}

void SelectGameNoteDirection::Select(NoteDirection direction) {
  noteDirection = direction;
  tabNoteUp->setActive(direction == NoteDirection::DOWN_TO_UP);
  tabNoteDown->setActive(direction == NoteDirection::UP_TO_DOWN);
}

void SelectGameNoteDirection::SwapGameNote() {
  noteDirection == NoteDirection::UP_TO_DOWN ? SelectGameNoteUp() : SelectGameNoteDown();
}

void SelectGameNoteDirection::SelectGameNoteUp() {
  if (song_->IsNoteUpUnlocked(mode_)) return Select(NoteDirection::DOWN_TO_UP);
  const auto unlock = Bind([this, song = song_, mode = mode_] {
    song->SetNoteUpUnlocked(mode);
    Analytics::Design("SelectGameNoteDirection:Unlock:" + song->id);
    // Another song may have been chosen during the ad: the unlock stays with the old one, but the
    // tabs now belong to the new one.
    if (song != song_) return;
    iconNoteUpLock->SetActive(false);
    Select(NoteDirection::DOWN_TO_UP);
  });
  AdsManager::AskForReward(unlock, {}, [] { ToastManager::Tell("This ad is skipped"); });
}

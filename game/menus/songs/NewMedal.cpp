/*
 * Brings a newly earned rating to its song's row in the list. ShowIfEarned takes the result from
 * DataTransaction into coming_ and scrolls to the row; Bring then waits for other news, lets the
 * singer throw the medal and lands it. While coming_ is set, RatingOf gives the old rating for
 * that song, so the new one appears only on landing.
 */
#include "game/menus/songs/NewMedal.h"

#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectGameNoteDirection.h"
#include "game/menus/songs/SongUI.h"
#include "game/rewards/RewardSystem.h"
#include "game/singers/atlas/MainAnimation.h"

REGISTER(NewMedal);

void NewMedal::ShowIfEarned() {
  DataTransaction& data = *DataTransaction::Instance();
  const GameMode mode = list->gameMode;
  const bool isOfList =
      data.gameModeFreePlay == mode || data.gameModeFreePlay == SelectGameNoteDirection::Upwards(mode);
  if (coming_ || data.songIdNewRatingFreePlay.empty() || !isOfList || !IsActive()) return;
  // Set before the search, because IndexOfRow reads it.
  coming_ = Coming{data.songIdNewRatingFreePlay, data.difficultModeFreePlay,
                   int(data.ratingLevelFreeplayBefore), int(data.ratingLevelFreePlay)};
  const int row = IndexOfRow();
  // The song isn't in this list or the difficulty differs. The id in DataTransaction stays, so a
  // later load can try again.
  if (row < 0) return coming_.reset();
  // Cleared once the row is found, so that the medal comes only once.
  data.songIdNewRatingFreePlay.clear();
  list->scroller->JumpTo(row, {.inWindow = 0.3f, .inCell = 0.5f});
  list->scroller->RefreshVisibleCells();
  StartRoutine(Bring());
}

int NewMedal::RatingOf(const Song& song, int stored) const {
  // Both song and difficulty must match. If a rating rose from 2 to 3, this gives 2 until Land
  // resets coming_, then whatever is stored.
  const bool isIt =
      coming_ && coming_->songId == song.id && coming_->difficulty == LevelController::ins->gameDifficultMode;
  return isIt ? coming_->before : stored;
}

void NewMedal::Disable() {
  coming_.reset();
  singer->Object()->SetActive(false);
  medal->Object()->SetActive(false);
}

int NewMedal::IndexOfRow() const {
  if (!coming_ || coming_->difficulty != LevelController::ins->gameDifficultMode) return -1;
  return SongLists::IndexOf(list->listSongs, coming_->songId);
}
SongUI* NewMedal::Row() const {
  const int row = IndexOfRow();
  return row < 0 ? nullptr : dynamic_cast<SongUI*>(list->scroller->CellAt(row));
}

// What else the song brought is told first.
static bool IsNewsToTell() {
  const RewardSystem& rewards = *RewardSystem::ins();
  return Scenes::FindFirst<AchievementNotificationController>() || rewards.IsInFront() ||
         !rewards.pendingEntries.empty();
}

// Nobody has to wait for it: it lies on nothing that takes a tap.
Routine<> NewMedal::Bring() {
  co_await Seconds(0.8f);  // the list comes in first, and what was earned beside it
  while (IsNewsToTell()) co_await NextFrame();
  // Read now, as Land clears coming_ before the sound and the animation need it.
  const bool isSad = coming_->rating == int(RatingLevel::Bad);
  singer->Object()->SetActive(true);
  singer->PlayAnimation("Prepare");
  co_await Seconds(0.9f);
  co_await Fly();
  Land();
  AudioManager2::Instance()->PlaySFX(isSad ? "oops" : "confirmMenu");
  singer->PlayAnimation(isSad ? "Ehh" : "Yay");
  co_await Seconds(2.2f);
  singer->Object()->SetActive(false);
}

// The player may move the list meanwhile.
Routine<> NewMedal::Fly() {
  constexpr float kSeconds = 0.45f, kLarge = 3;
  const Vec3 from = singer->Object()->Find("Head")->Position();
  SceneObject* object = medal->Object();
  for (float share = 0; share < 1; share += Time::delta / kSeconds) {
    // Looked up anew in each frame, since scrolling moves the row or may take its cell away; then
    // the flight ends early.
    const SongUI* row = Row();
    if (!row || !row->ratingImage) break;
    medal->sprite = row->ratingSprites[coming_->rating];
    object->SetActive(true);
    object->SetPosition(Lerp(from, row->ratingImage->Object()->Position(), Eased(Ease::OutQuad, share)));
    // Shrinks evenly from 3 to 1: halfway it is 3 + (1 - 3) * 0.5 = 2.
    object->SetLocalScale(kLarge + (1 - kLarge) * share);
    co_await NextFrame();
  }
  object->SetActive(false);
}

void NewMedal::Land() {
  // The row must be fetched before the reset, as it is found through coming_. The refresh must
  // follow the reset, or the old rating would be drawn again.
  SongUI* row = Row();
  coming_.reset();
  list->scroller->RefreshVisibleCells();
  if (row && row->ratingImage) Tweens::PunchScale(row->ratingImage->Object(), {0.8f, 0.8f, 0}, 0.6f);
}

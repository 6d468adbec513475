// The course of a song: it begins, pauses, goes on, and starts anew.

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoScreen.h"
#include "game/ads/AdsManager.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/Pool.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/stage/actions/InGameAnimationControl.h"
#include "game/stage/lucky/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"

// ---- Start -------------------------------------------------------------------------------------------

void GameController::startGame(bool force) {
  // Even a forced start waits for the opening animations and needs the preparing state; force
  // passes over the music's own check and nothing else.
  if (!animations.isDone || !isPreparing()) return;
  if (!force && !musicController->CanStartGame()) return;
  // From here on ResumeGame counts down again instead of calling startGame.
  isGameStarted = true;
  musicController->SetCanGenerateNextNote(true);
  BeginCountDown(false);
}

void GameController::BeginCountDown(bool isPause) {
  // At most one countdown may run: a second would set the state and start the music once more.
  countDownRoutine.Stop();
  countDownRoutine = StartRoutine(CountDownRoutine(isPause));
}

// After a pause the song goes on where it was; otherwise the notes run in first.
Routine<> GameController::CountDownRoutine(bool isPause) {
  constexpr float kSeconds = 2;
  co_await EndOfFrame();
  while (!isLoadDone) co_await NextFrame();
  // What has passed of the notes' run-in is taken off a fresh start. With timeMoving at 1.5 the
  // wait is 0.5, and the count is given 0.5 + 1.5 = 2. After a pause the wait is the full 2
  // seconds, and the count adds what is left of the lead-in.
  const float wait = isPause ? kSeconds : std::abs(kSeconds - clock.timeMoving());
  gameUI->StartGameCount(wait + (isPause ? clock.LeadInLeft() : clock.timeMoving()));
  StartRoutine(IntroZoomRoutine());

  co_await Seconds(wait);
  gameUI->EndAnimation();
  // The state changes before the music starts, so that Frame already steps the clock and moves the
  // notes while the loop below waits for the music to be due.
  gameState = GameState::PLAYING;
  touches.isGoingOn = true;
  if (!isPause) clock.LeadIn();
  while (!musicController->IsMusicDue()) co_await NextFrame();
  musicController->PlayMusic();
  OnPlayStarted();
}

// Once in a scene: the camera starts close, and backs off for two and a half beats.
Routine<> GameController::IntroZoomRoutine() {
  if (camera.isIntroZoomDone) co_return;
  // Both flags are set before the first wait, so a second countdown leaves at the check above. The
  // focus stays locked until the zoom is over, or until ResetPlay frees it.
  camera.isIntroZoomDone = camera.isFocusLocked = true;
  camera.SetCameraZoom(1.4f, 0, Ease::Linear);
  co_await EndOfFrame();
  // At half a second per beat this is 1.25 seconds. The zoom before it has a duration of 0 and so
  // is a jump to 1.4.
  const float seconds = musicController->timePerBeat * 2.5f;
  camera.SetCameraZoom(1, seconds, Ease::Linear);
  co_await Seconds(seconds);
  camera.isFocusLocked = false;
}

void GameController::OnPlayStarted() {
  // This method runs after each countdown, also the one that follows a pause. The boost is used up
  // here so that it yields one item; without a LuckyItemManager it stays active.
  if (BoostEffectState::isLuckyStarActive && LuckyItemManager::ins) {
    LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
    BoostEffectState::isLuckyStarActive = false;
  }
  SceneObject* stage = mapData->Object();
  for (auto* video : stage->GetAllInChildren<YoutubeVideoPlayer>(true)) {
    // Of these players just the first that is active and marked as played starts, while the plain
    // VideoPlayers below all do.
    if (!video->IsActive() || !video->isPlayed) continue;
    video->Play();
    break;
  }
  for (auto* video : stage->GetAllInChildren<VideoPlayer>()) video->Play();
  WakeAnimators();
  onGameStart.Invoke();
}

// ---- Pause -------------------------------------------------------------------------------------------

// Nothing that was on its way to make the song play does so any more.
void GameController::Halt(GameState state) {
  // A countdown left running would set PLAYING and start the music in the middle of the pause.
  countDownRoutine.Stop();
  if (gameUI) gameUI->StopGameCount();
  gameState = state;
}

// A song that is over stays over, whatever is tapped on its last screens.
void GameController::PauseGame() {
  if (IsOver()) return;
  // A pause on top of the tutorial's keeps that state, so ResumeGame can tell that it has to go
  // back to the tutorial and not into a countdown.
  if (gameState != GameState::PAUSE_TUTORIAL) Halt(GameState::PAUSE);
  musicController->PauseMusic();
  PauseVideos();
  touches.canTouchedNote = false;
  if (!mapData) return;
  for (auto* animator : mapData->Object()->GetAllInChildren<Animator>()) {
    const bool isKnown =
        std::ranges::any_of(pausedAnimators, [&](const auto& one) { return one.first == animator; });
    // A second pause may come while the animators still stand at 0. Recording that 0 would leave
    // them frozen for good, so the speed noted first is kept; WakeAnimators doesn't empty the list
    // either.
    if (!isKnown) pausedAnimators.emplace_back(animator, animator->speed);
    animator->speed = 0;
  }
}

void GameController::PauseVideos() {
  if (!mapData) return;
  for (auto* video : mapData->Object()->GetAllInChildren<YoutubeVideoPlayer>()) video->Pause();
  for (auto* video : mapData->Object()->GetAllInChildren<VideoPlayer>()) video->Pause();
}

void GameController::WakeAnimators() {
  // An animator may be gone by now, hence the check. An inactive one is passed over and keeps its
  // 0 until a later call finds it active.
  for (const auto& [animator, speed] : pausedAnimators)
    if (animator && animator->IsActive()) animator->speed = speed;
}

void GameController::ResumeGame() {
  if (IsOver()) return;
  touches.canTouchedNote = true;
  // Just the animators wake here; the music waits for ResumeTutorial.
  if (gameState == GameState::PAUSE_TUTORIAL) return WakeAnimators();
  // Must come before the next line, as startGame refuses unless the game is preparing. If the
  // pause fell before any play time had passed, the countdown is a fresh one and the notes run in.
  gameState = GameState::PREPARING;
  isGameStarted ? BeginCountDown(clock.elapsedPlayTime() > 0) : startGame();
  AdsManager::SetBanner(false);
}

void GameController::PauseTutorial() {
  if (!isPlaying()) return;
  // Less than PauseGame: canTouchedNote, the videos and the animators are left as they are, so the
  // stage stays alive during the lesson.
  gameState = GameState::PAUSE_TUTORIAL;
  musicController->PauseMusic();
}

void GameController::ResumeTutorial() {
  if (gameState != GameState::PAUSE_TUTORIAL) return;
  gameState = GameState::PLAYING;
  // Without a countdown: the music goes on at once.
  musicController->PlayMusic();
}

// ---- Anew --------------------------------------------------------------------------------------------

void GameController::ResetPlay() {
  resetSpeed();
  ClearNotes(true);
  run.BeginAgain();
  SaveStore::IncrementPlaySongCount();
  camera.isFocusLocked = false;
}

void GameController::ClearNotes(bool destroy) {
  notes.ForEachPool([destroy](Pool& pool) { destroy ? pool.DestroyAll() : pool.ReleaseAll(); });
  // The clock goes back first, then the container is moved by hand, since PlayFrame does that just
  // while the song plays.
  clock.Begin(musicController->currentSong->startTime);
  MoveNoteContainer();
  // These notes have been destroyed or given back to their pools above, so no touch may hold on to
  // them.
  touches.touchedBoxes.clear();
  notes.ForgetSpawned();
}

void GameController::replay() {
  ResetPlay();
  // This doesn't start the song, it lets startGame through its CanStartGame check.
  musicController->SetCanStartGame(true);
}

// ---- How fast time goes ------------------------------------------------------------------------------

bool GameController::changeGameSpeed(float speed) {
  // Written as a negation so that a speed that is not a number is refused along with 0 and
  // negative ones.
  if (!(speed > 0) || speed == gameSpeed) return false;
  Time::scale = gameSpeed = speed;
  musicController->musicPlayer->ChangePlaybackSpeed(speed);
  return true;
}

// Not behind a menu that came in the same frame: there, time stands still.
void GameController::StartSlowMotion() {
  // Half of normal time, whatever gameSpeed is; the music's playback speed isn't changed.
  if (Time::scale > 0) Time::scale = 0.5f;
}
void GameController::FinishSlowMotion() {
  if (Time::scale > 0) Time::scale = gameSpeed;
}
void GameController::SetSlowMotionInTime(float seconds) {
  StartSlowMotion();
  StartRoutine(CoroutineUtil::WaitThenInvoke(seconds, [this] { FinishSlowMotion(); }));
}

// ---- Animations of the stage, before and after the song ----------------------------------------------

Routine<> GameController::PlayAnimationsRoutine(std::vector<Ref<SceneObject>> animations) {
  // The routine owns its copy of the list, so it goes on undisturbed if animations.playing changes
  // during a wait.
  for (const Ref<SceneObject>& animation : animations)
    if (animation) co_await PlayMapAnimationRoutine(animation);
}

Routine<> GameController::PlayMapAnimationRoutine(Ref<SceneObject> animation) {
  auto* control = animation->GetOrAdd<InGameAnimationControl>();
  if (control->isPlayed) co_return;
  // Marked at the start, not at the end: after a skip, FinishAnimationsRoutine walks the same list
  // again and passes over what has been on show.
  control->isPlayed = true;
  animation->SetActive(true);
  if (auto* animator = animation->Get<Animator>()) {
    const std::vector<AnimationClip*> clips = animator->Clips();
    // A clip of 3 seconds at speed 1.5 is waited for 2 seconds. With no clip, or a speed of 0 or
    // below, there is no wait and the object is hidden again at once.
    if (!clips.empty() && animator->StateSpeed() > 0)
      co_await Seconds(clips[0]->Length() / animator->StateSpeed());
  } else if (auto* dialog = animation->Get<Dialog>()) {
    dialog->Load("maps/" + songID + "Dialogue", {});
    while (animation && animation->IsActive()) co_await NextFrame();
  } else if (const Ref<VideoPlayer> video = animation->Get<VideoPlayer>()) {
    co_await PlayVideoRoutine(video);
  } else {
    Log::Error("Co animation null hoac khong hop le");
  }
  // The object may have been destroyed during the wait.
  if (animation) animation->SetActive(false);
}

// The video stands before the whole stage, unless that has a screen of its own for it.
Routine<> GameController::PlayVideoRoutine(Ref<VideoPlayer> video) {
  if (!video->Get<VideoScreen>()) {
    auto* screen = video->Object()->Add<VideoScreen>();
    screen->player = video;
    screen->fills = false;
    screen->sortingOrder = 10000;
  }
  // Shared with the listener, because a skip can stop this routine before the listener is removed;
  // an error that comes later then still writes to a bool that exists.
  const auto isBroken = std::make_shared<bool>(false);
  const int listener = video->onError.Add([isBroken](const std::string&) { *isBroken = true; });
  video->Prepare();
  while (!*isBroken && !video->IsPrepared()) co_await NextFrame();
  video->onError.Remove(listener);
  // A video that fails doesn't hold up the rest: the caller hides it and goes on with the next.
  if (*isBroken) co_return;
  // The setting can lower the video's own volume but not raise it: 0.8 with a setting of 0.5 plays
  // at 0.5.
  video->volume = std::min(video->volume, SettingController::CurrentVolume);
  video->Play();
  co_await Seconds(video->Length() + 1);
  video->Stop();
}

// Ends the one on show, unless it has to be seen, and goes on with the first that has to.
void GameController::SkipAnimation() {
  if (!animations.routine.IsRunning()) return;
  for (const Ref<SceneObject>& animation : animations.playing) {
    if (!animation) continue;
    auto* control = animation->GetOrAdd<InGameAnimationControl>();
    const bool isOnShow = control->isPlayed && animation->IsActive();
    // One that must be seen is on show, so the skip does nothing to it and the routine runs on.
    if (isOnShow && !control->canIgnore) return;
    // Say the first is on show, the second is still to come, both may be skipped, and the third
    // may not. The first two are marked as played and hidden, the loop ends here at the third, and
    // the new routine plays it and what follows.
    if (!control->isPlayed && !control->canIgnore) break;
    control->isPlayed = true;
    animation->SetActive(false);
  }
  // Stopped before the new one starts, or two routines would walk the same list.
  animations.routine.Stop();
  animations.routine = StartRoutine(FinishAnimationsRoutine());
}

Routine<> GameController::FinishAnimationsRoutine() {
  co_await PlayAnimationsRoutine(animations.playing);
  gameUI->EndAnimation();
  // Called also when nothing was left to play, so a skip past the last animation still lets the
  // game go on.
  if (animations.onDone) animations.onDone();
}

void GameController::SkipAnimationOld() {
  if (animations.onDone) animations.onDone();
  animations.routine.Stop();
  // Unlike SkipAnimation, this hides the animations without asking canIgnore, those for the end
  // and for a loss included.
  for (const auto* list : {&animations.start, &mapData->listEndAnimation, &mapData->listLoseAnimation})
    for (const Ref<SceneObject>& animation : *list)
      if (animation) animation->SetActive(false);
  gameUI->EndAnimation();
}

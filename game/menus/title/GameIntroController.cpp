/*
 * Picks the first film in the list that the player hasn't seen, loads it ahead, plays it over the
 * home screen and clears it away. The calls have an order: PreloadGameIntro, then waiting for
 * IsPreloaded, then PlayGameIntro. An empty url in selectedIntro_ means that there is nothing to
 * play, while isPlaying_ keeps Frame and Away idle outside of a film. The countdown in
 * FinishGameIntro and a skip both lead to End.
 */
#include "game/menus/title/GameIntroController.h"

#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoScreen.h"
#include "game/basis/CoroutineFunction.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/save/GameIntroStorage.h"
#include "game/save/SettingController.h"

REGISTER(GameIntroDataConfig);
REGISTER(GameIntroController);

void GameIntroController::PreloadGameIntro() {
  // Reset first, so that an early return or a list of seen films leaves HasGameIntroAvailable
  // false.
  selectedIntro_ = {};
  if (!gameIntroDataConfig || !youtubeVideoPlayer) return;
  for (const GameIntroData& intro : gameIntroDataConfig->listGameIntroData) {
    if (GameIntroStorage::IsIntroSeen(intro.url)) continue;
    selectedIntro_ = intro;
    break;
  }
  if (!HasGameIntroAvailable()) return;
  gameIntroContainer->SetActive(true);
  youtubeVideoPlayer->youtubeUrl = selectedIntro_.url;
  youtubeVideoPlayer->startTime = selectedIntro_.startTime;
  youtubeVideoPlayer->endTime = selectedIntro_.endTime;
  youtubeVideoPlayer->Preload();
  // With the background music switched off the film still plays, but at volume 0.
  const bool isHeard = SettingController::isBgMusicOn;
  youtubeVideoPlayer->videoPlayer->volume = isHeard ? SettingController::CurrentVolume : 0;
}

// Also true when there is nothing to load, so that a caller waiting for it doesn't hang.
bool GameIntroController::IsPreloaded() const {
  return !HasGameIntroAvailable() || !youtubeVideoPlayer ||
         (youtubeVideoPlayer->isYoutubeReadyToStart && youtubeVideoPlayer->isVideoPlayerSeekComplete);
}

// One that can't be had is tried again at the next start.
void GameIntroController::PlayGameIntro() {
  if (!HasGameIntroAvailable()) return;
  if (youtubeVideoPlayer->isYoutubeLoadError) return SkipGameIntro();
  isPlaying_ = true;
  for (const Ref<SceneObject>& object : objectsDisableWhenPlay) object->SetActive(false);
  if (auto* screen = youtubeVideoPlayer->Get<VideoScreen>())
    screen->SetEnabled(true);  // until now, the town is seen
  AudioManager2::Instance()->PauseBGM();
  youtubeVideoPlayer->Play();
  // Marked at the start of the film, so one that is skipped halfway counts as seen, too.
  GameIntroStorage::SetIntroSeen(selectedIntro_.url);
  finishRoutine_ = StartRoutine(FinishGameIntro());
}

void GameIntroController::Frame() {
  if (!isPlaying_) return;
  const auto* screen = youtubeVideoPlayer->Get<VideoScreen>();
  // The surroundings are hidden just while the film covers the whole window. Without a screen
  // component they stay visible.
  for (const Ref<SceneObject>& object : surroundings) object->SetActive(!screen || !screen->IsAllCovered());
}

Routine<> GameIntroController::FinishGameIntro() {
  // Time counts down only while the window has the focus: a film of 10 seconds that is left for 4
  // ends after 14.
  for (float left = youtubeVideoPlayer->GetLength(); left > 0; co_await NextFrame())
    if (Window::IsFocused()) left -= Time::delta;
  End();
}

void GameIntroController::SkipGameIntro() {
  // Stopped first, or the countdown would go on and call End a second time.
  finishRoutine_.Stop();
  End();
}

// The film and all that plays it go: they are large, and not shown again.
void GameIntroController::End() {
  selectedIntro_ = {};
  if (!gameIntroContainer) return;
  gameIntroContainer->SetActive(false);
  DestroyLater(gameIntroContainer.Get());
  StartRoutine(CoroutineUtil::WaitThenInvoke(1, [] { Resources::ReleaseUnused(); }));
  for (const auto* hidden : {&objectsDisableWhenPlay, &surroundings})
    for (const Ref<SceneObject>& object : *hidden) object->SetActive(true);
  // Music comes back only if a film was playing. After a load error PauseBGM was never called, and
  // isPlaying_ is still false.
  if (std::exchange(isPlaying_, false)) AudioManager2::Instance()->PlayBGM();
}

// Only what the player sees goes on.
void GameIntroController::Away(bool isAway) {
  if (!isPlaying_) return;
  isAway ? youtubeVideoPlayer->Pause() : youtubeVideoPlayer->Play();
}

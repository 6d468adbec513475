/*
 * Shows how much of the song is left, and moves the slider along while it plays. Frame takes the
 * time from the music controller and measures it against SpanOfSong, the part between the song's
 * start and end times.
 */
#include "game/hud/bars/MusicTimeBar.h"

#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/basis/TimeUtil.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/song/GameController.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(MusicTimeBar);

void MusicTimeBar::Start() {
  sliderTime->SetValue(0);
  txtTimeLeft->text = "00:00";
  if (txtTime) txtTime->Object()->SetActive(SaveStore::isDebugMode);
  if (buttonSkipTime) buttonSkipTime->Object()->SetActive(false);
}

void MusicTimeBar::Frame() {
  const Ref<GameController> game = GameController::THIS;
  if (!game || !game->isPlaying()) return;
  const Span span = SpanOfSong();
  // Also covers the empty span of a song that isn't there yet, and keeps the division below from
  // zero.
  if (span.length <= 0) return;
  const float played = game->musicController->GetCurrentTimePlay() - span.start;
  ShowTime(played, span.length);
  sliderTime->SetValue(played / span.length);
}

MusicTimeBar::Span MusicTimeBar::SpanOfSong() {
  const MusicController* clock = GameController::THIS ? GameController::THIS->musicController.Get() : nullptr;
  if (!clock || !clock->currentSong || !clock->musicPlayer) return {};
  const Song& song = *clock->currentSong;
  // Without an end time of its own the song runs to the end of the music. Start 10 and end 70 give
  // a length of 60.
  const float end = song.endTime > 0 ? song.endTime : clock->GetTotalTimePlay();
  return {song.startTime, end - song.startTime};
}

void MusicTimeBar::ShowTime(float played, float length) {
  // Rounded up, so 00:00 appears only when nothing is left: 59.2 s read as 60. The played time is
  // cut to tenths, 12.37 to 12.3.
  txtTimeLeft->text = TimeUtil::FormatSeconds(TruncToInt(std::ceil(length - played)));
  if (txtTime) txtTime->text = ToText(float(TruncToInt(played * 10)) / 10);
}

void MusicTimeBar::OnBtnSkipTimeClick() {
  if (!GameController::THIS) return;
  MusicController& clock = *GameController::THIS->musicController;
  // Jumps on from the clock's time, not the slider's.
  clock.SetTimePlayMusic(clock.GetCurrentTimePlay() + timeSkip);
}

// The song's time and the notes' speed: what jumps or changes, and the notes laid out for it.

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/TimeMusicTrigger.h"

// ---- Where notes are ---------------------------------------------------------------------------------

float GameController::GetSpawnTimeOffset() const {
  // The summed offset is divided by 1000 before it joins the two delays. Without a map only the
  // note delay counts.
  const float offset = timeNoteDelay + (mapData ? mapData->DataOffsetTime() : 0);
  return GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT + offset / 1000;
}

// The container is where the music's start is, and each note stands in it as far behind as it is later.
float GameController::GetNoteHeight(float startTime, bool upward, bool /*isOpponent*/) const {
  // A note starting at 2 with a spawn offset of 1 and a speed of 5 stands at 15, or at -15 when it
  // travels upward.
  const float way = (startTime + GetSpawnTimeOffset()) * clock.boxSpeed;
  return upward ? -way : way;
}

void GameController::PlaceContainer(bool upward) {
  const float start = GetDefaultBoxPos(upward, false)[0]->LocalPosition().y;
  const float way = clock.distanceMoving - clock.DistanceToLine(0);
  GetBoxsContainer(upward)->SetLocalPosition({0, upward ? start + way : start - way, 0});
}

void GameController::MoveNoteContainer() {
  PlaceContainer(isNoteDownToUp);
  // The side the song is played on must have a container; the other one is moved only if it
  // exists.
  if (notes.Side(!isNoteDownToUp).container) PlaceContainer(!isNoteDownToUp);
}

// HandleTouch calls this with the age of a touch and then with 0, so the container must follow the
// clock both times.
void GameController::LookBack(float seconds) {
  clock.LookBack(seconds);
  MoveNoteContainer();
}

void GameController::RelayoutNotes() {
  MoveNoteContainer();
  notes.ForEach([this](BoxBase& note) {
    Vec3 place = note.Object()->LocalPosition();
    place.y = GetNoteHeight(note.noteStartTime, note.isNoteDownToUp, note.isOpponent);
    note.Object()->SetLocalPosition(place);
  });
}

// Computes the distance afresh, which discards whatever UpdateBoxPosition has subtracted.
void GameController::CalculateDistanceMoving() {
  const float line = GetPerfectArea(isNoteDownToUp)->Position().y;
  clock.distanceMoving = std::abs(defaulBoxPos[0]->LocalPosition().y - line);
}

void GameController::UpdateTimeMoving() {
  CalculateDistanceMoving();
  RelayoutNotes();
}

void GameController::UpdateBoxPosition(float distance) {
  clock.distanceMoving -= distance;
  RelayoutNotes();
}

// ---- Speed -------------------------------------------------------------------------------------------

void GameController::ChangeSpeed(float speed) {
  // Written as a negation so that NaN is refused too; later steps divide by this speed.
  if (!(speed > 0) || !std::isfinite(speed)) return;
  // Taken before the speed is overwritten. From 10 to 15 the ratio is 1.5, so a long note of size
  // 4 becomes 6 and still lasts as long.
  const float ratio = speed / clock.boxSpeed;
  clock.boxSpeed = speed;
  notes.ForEach([ratio](BoxBase& note) {
    if (note.IsLongNote()) note.SetScaleBoxForLongNote(note.sizeY * ratio);
  });
  // Must follow the new speed, because GetNoteHeight reads it from the clock.
  RelayoutNotes();
}

void GameController::resetSpeed() {
  // A slide still running would overwrite the start speed.
  Tweens::Kill("SlideSpeed");
  ChangeSpeed(GetStartSpeed());
  Log::Info("resetSpeed :: " + ToText(clock.boxSpeed) + " - timeMoving :: " + ToText(clock.timeMoving()) +
            " - distanceMoving :: " + ToText(clock.distanceMoving) +
            "--- speed multiple : " + ToText(GetSongSpeedFactor()));
}

// Cut to one decimal, not rounded: a speed of 12.9 over a base of 10 gives 1.2.
float GameController::GetSpeedRate() const {
  return float(TruncToInt(clock.boxSpeed / clock.baseBoxSpeed * 10)) / 10;
}

// Measured from the start speed, so repeated calls do not multiply each other; AddScrollSpeed
// builds on the current speed instead.
void GameController::ChangeScrollSpeed(float multiplier, float duration) {
  SlideSpeed(GetStartSpeed() * multiplier, duration);
}

void GameController::AddScrollSpeed(float add, float duration) { SlideSpeed(clock.boxSpeed + add, duration); }

// One at a time: a longer one from before would win in the end.
void GameController::SlideSpeed(float speed, float duration) {
  DebugLog::Log("Change scroll speed from " + ToText(clock.boxSpeed) + " to " + ToText(speed) + "in " +
                ToText(duration));
  // Checked before the kill, so that an unusable target leaves a running slide alone.
  if (!(speed > 0) || !std::isfinite(speed)) return;
  Tweens::Kill("SlideSpeed");
  // No time is left to slide in: the duration is zero, or the replayed event is older than it.
  if (!(duration > sinceEvent_)) return ChangeSpeed(speed);
  // In a replay, a slide from 10 to 20 over 2 seconds that began 0.5 seconds ago starts at 12.5
  // and takes the remaining 1.5 seconds.
  if (sinceEvent_ > 0) ChangeSpeed(std::lerp(clock.boxSpeed, speed, sinceEvent_ / duration));
  Tweens::Float(
      Self(), [this] { return clock.boxSpeed; }, [this](float now) { ChangeSpeed(now); }, speed,
      duration - sinceEvent_)
      .Ease(Ease::Linear)
      .Id("SlideSpeed");
}

// ---- Jumps -------------------------------------------------------------------------------------------

// What they set off may take some of them away.
static std::vector<Ref<TimeMusicTrigger>> TimeTriggers() {
  const auto found = Scenes::FindAll<TimeMusicTrigger>();
  return {found.begin(), found.end()};
}

void GameController::SkipTime(float seconds) {
  const float time = JumpTo(musicController->GetCurrentTimePlay() + seconds);
  musicController->SkipNoteToTime(time);
  ReplayStage(time);
}

void GameController::SeekToTime(float seconds) {
  const float time = JumpTo(seconds);
  // The jump may go backwards, so notes spawned before must be able to come again.
  notes.ForgetSpawned();
  musicController->DebugSeekNoteToTime(time);
  ReplayStage(time);
  for (const Ref<TimeMusicTrigger>& trigger : TimeTriggers())
    if (trigger) trigger->DebugCheckAndTrigger(time);
}

// Unlike JumpTo, this keeps the notes that are out and replays nothing on the stage.
void GameController::RollBackSong(float seconds) {
  clock.RollBack(seconds);
  musicController->SetTimePlayMusic(clock.MusicTime());
  MoveNoteContainer();
}

void GameController::GoToLine(const BoxBase& note) {
  const float above = note.boxPosition().y - LineOf(note);
  // A note 6 above its line at speed 12 moves the song 0.5 seconds on; for upward notes the sign
  // is turned.
  clock.SeekTo(clock.MusicTime() + (note.isNoteDownToUp ? -above : above) / clock.boxSpeed);
  musicController->SetTimePlayMusic(clock.MusicTime());
  MoveNoteContainer();
}

float GameController::JumpTo(float time) {
  // Negative times and NaN become 0, and times past the end become the end.
  time = time > 0 ? std::min(time, musicController->GetTotalTimePlay()) : 0;
  // The list is emptied before the loop, so that changes to it during touchEnd cannot disturb the
  // iteration. Holds end before their notes return to the pools.
  for (const Ref<BoxBase>& note : std::exchange(touches.touchedBoxes, {}))
    if (note) note->touchEnd();
  notes.ForEachPool([](Pool& pool) { pool.ReleaseAll(); });
  musicController->SetTimePlayMusic(time);
  clock.SeekTo(time);
  MoveNoteContainer();
  return time;
}

// What the stage has done up to this time it does now, all at once, so that it looks as it would have.
void GameController::ReplayStage(float time) {
  constexpr float kStep = 1 / 60.f;
  const auto triggers = TimeTriggers();
  for (int i = 0; i * kStep < time; ++i) {
    // Tells SlideSpeed how long ago the event was, so that it starts part of the way through.
    sinceEvent_ = time - i * kStep;
    for (const Ref<TimeMusicTrigger>& trigger : triggers)
      if (trigger) trigger->CheckAndTrigger(i * kStep);
    if (DataEventHandler::ins) DataEventHandler::ins->TriggerEvent(i * kStep);
  }
  // Left above zero, it would shorten the slides of normal play.
  sinceEvent_ = 0;
}

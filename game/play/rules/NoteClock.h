#pragma once
// The one clock of a song's notes and its music. Whatever starts, jumps or changes speed does it here; the
// music is set to MusicTime() and the notes are laid out anew, so that they can only move together.
//
// The position is the time of the music. Before the music plays there is a lead-in, in which the notes move
// already and the position counts up to where the music waits. While a song is paused, nobody steps the
// clock.

#include <optional>

class NoteClock {
 public:
  float baseBoxSpeed = 0;    // what is usual; notes that are slower are judged more strictly
  float boxSpeed = 1;        // of the notes, in world units a second
  float distanceMoving = 1;  // from where a note comes into view to the perfect line …
  float timeMoving() const { return distanceMoving / boxSpeed; }  // … in seconds

  float Position() const { return musicTime_ - Left() - lookingBack_; }
  float MusicTime() const { return musicTime_; }  // where it is, or waits
  float LeadInLeft() const { return Left() > 0 ? Left() : 0; }
  // Ahead of the position by the notes' way: what comes into view now.
  float noteClock() const { return musicTime_ + (timeMoving() - Left()); }
  // Since the notes began to move. Their container has come this long a way.
  float elapsedPlayTime() const { return (musicTime_ - start_) + (timeMoving() - Left()); }
  // How far a note still is from the perfect line; below 0 beyond it.
  float DistanceToLine(float hitTime) const { return (hitTime - Position()) * boxSpeed; }

  // Where to start the music that will be heard after `delay`: out of a lead-in, so that the notes run on
  // evenly.
  float MusicStart(float delay) const;

  // Once a frame of play, with the time that is heard of the music.
  void Step(float delta, float heard);

  // Until the next time, the position is this much earlier: to see where notes stood when somebody pressed.
  void LookBack(float seconds) { lookingBack_ = seconds; }

  // A new play, from this time of the music on.
  void Begin(float start);
  // The whole lead-in: notes start out of sight.
  void LeadIn() { leadInLeft_ = {}; }
  // To go on from a little earlier, after a lead-in: not from before the start.
  void RollBack(float seconds);
  // What is left of a lead-in stays.
  void SeekTo(float time) { musicTime_ = time; }

 private:
  float Left() const { return leadInLeft_.value_or(timeMoving()); }

  float start_ = 0;
  float musicTime_ = 0;
  float lookingBack_ = 0;
  std::optional<float> leadInLeft_;  // none: all of it. Below 0 for the rest of the frame in which it ends
};

#pragma once
// The one clock of a song's notes and its music. Whatever starts, jumps or changes speed does it here; the
// music is set to MusicTime() and the notes are laid out anew, so that they can only move together.
//
// The position is the time of the music. Before the music plays there is a lead-in, in which the notes move
// already and the position counts up to where the music waits. While a song is paused, nobody steps the
// clock.

class NoteClock {
 public:
  float boxSpeed = 1;        // of the notes, in world units a second
  float distanceMoving = 1;  // from where a note comes into view to the perfect line …
  float timeMoving() const { return distanceMoving / boxSpeed; }  // … in seconds

  float Position() const { return musicTime_ - leadInLeft_; }
  float MusicTime() const { return musicTime_; }  // where it is, or waits
  float LeadInLeft() const { return leadInLeft_ > 0 ? leadInLeft_ : 0; }
  // Ahead of the position by the notes' way: what comes into view now.
  float noteClock() const { return musicTime_ + (timeMoving() - leadInLeft_); }
  // Since the notes began to move. Their container has come this long a way.
  float elapsedPlayTime() const { return (musicTime_ - start_) + (timeMoving() - leadInLeft_); }
  // How far a note still is from the perfect line; below 0 beyond it.
  float DistanceToLine(float hitTime) const { return (hitTime - Position()) * boxSpeed; }

  // Where to start the music that will be heard after `delay`: out of a lead-in, so that the notes run on
  // evenly.
  float MusicStart(float delay) const;

  // Once a frame of play, with the time that is heard of the music.
  void Step(float delta, float heard);

  // A new play, from this time of the music on.
  void Begin(float start);
  // The whole lead-in, from the notes' first sight on.
  void LeadIn() { leadInLeft_ = timeMoving(); }
  // To go on from a little earlier, after a lead-in: not from before the start.
  void RollBack(float seconds);
  // What is left of a lead-in stays.
  void SeekTo(float time) { musicTime_ = time; }

 private:
  float start_ = 0;
  float musicTime_ = 0;
  float leadInLeft_ = 0;  // below 0 for the rest of the frame in which it ends
};

#pragma once
// A component that plays one sound and knows at any time where it is: the base of AudioSource and
// VideoPlayer. Calls and changes of one frame take effect together, to the sample.

#include <limits>
#include <memory>

#include "engine/scene/ActiveList.h"
#include "engine/scene/Component.h"

class AudioData;
class Voice;

class Playback : public Component {
 public:
  float volume = 1;
  float pitch = 1;  // 0.25 to 4: height of the tone and speed together
  bool loop = false;
  bool mute = false;
  bool playOnWake = false;  // and again whenever the object becomes active

  // From the time that was set, from where it was paused, or else from the start; a playing one starts again.
  virtual void Play();
  // Keeps the time.
  virtual void Pause();
  // Goes on if it was paused.
  void UnPause();
  // Back to the start. So does the end of the component's activity.
  virtual void Stop();
  // Not while paused. At the end of the sound it stops by itself, and its time stays there.
  virtual bool IsPlaying();

  // What is heard now, in seconds of the sound, whatever the pitch.
  float Time();
  virtual void SetTime(float seconds);
  // Stops it when it has sounded for so long from now on.
  void StopAfter(float seconds);

  void Enable() override;
  void Disable() override;

  static ActiveList<Playback>& Active();
  // Once a frame, after all that the game does: hands on to the mixer what was called for and changed.
  virtual void Update();

  FIELDS(volume, pitch, loop, mute, playOnWake)
  ACTIONS(Play, Pause, UnPause, Stop, SetTime)

 protected:
  // What is to be played; another one than before stops it.
  virtual std::shared_ptr<AudioData> Sound() = 0;
  bool CanPlay() const;
  float Loudness() const;

 private:
  enum class State { Stopped, Playing, Paused };

  // Takes in what has happened by itself: the end was reached, or the sound replaced.
  void Refresh();
  void Halt(State state, double time);
  double Now() const;

  std::shared_ptr<AudioData> sound_;
  State state_ = State::Stopped;
  double time_ = 0;               // where it is while nothing sounds, or is to go on from with this frame
  bool jumps_ = false;            // to `time_`
  std::shared_ptr<Voice> voice_;  // sounds now
  double lasts_ = std::numeric_limits<double>::infinity();  // StopAfter, until the voice takes care of it
};

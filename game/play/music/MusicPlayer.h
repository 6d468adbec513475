#pragma once
// Plays a song: one track with the instruments, which is the song's time, and one with the voices.

#include <string>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class AudioClip;
class AudioSource;
class MapData;

class MusicPlayer : public Component {
 public:
  Ref<AudioSource> instSource;
  Ref<AudioSource> voiceSource;
  // One of them comes for every load, once.
  Event<> onLoadMusicCompleted;
  Event<> onLoadMusicError;

  void Wake() override;

  virtual void LoadSongAudio(SongPtr song, Ref<AudioClip> clip);  // one clip with everything
  virtual void LoadSongAudio(SongPtr song, Ref<MapData> stage);   // that of the stage, else files
  virtual bool IsAudioLoaded() const;
  void Dispose();

  virtual void Play();
  virtual void Pause();
  virtual void ChangeTime(float seconds);
  virtual float GetTime() const;
  virtual float GetLength() const;
  virtual void ChangePlaybackSpeed(float speed);    // and pitch
  virtual void SetVolume(bool voice, float level);  // a share of the player's volume
  Ref<AudioSource> GetAudioSource() const { return instSource; }

 protected:
  void Load(SongPtr song);
  void OnAudioClipLoaded();
  void FailLoading();

  SongPtr song_;
  bool loadReported_ = false;

 private:
  Routine<> TakeClipsOfStage();
  Routine<> LoadFile(Ref<AudioSource> source, std::string name);
  void GoOnWithVoices();

  bool ownsClips_ = false;  // they came from files, and go with this
};

#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class AudioClip;

// Plays a taste of a song in place of the menu's music, which comes back when that stops.
class SongPreview : public Component {
 public:
  static bool IsThereFor(const Song& song);
  void Play(SongPtr song);
  void PlayById(std::string id);  // an unknown one is silence
  void Stop();
  void Keep();  // what is heard goes on, and nothing else begins

  void Enable() override;  // goes on with it
  void Disable() override;

  ACTIONS(PlayById, Stop)

 private:
  Routine<> Load(std::string url);
  void EndClip();

  SongPtr song_;
  RoutineHandle<> loading_;
  Ref<AudioClip> clip_;
};

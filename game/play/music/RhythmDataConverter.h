#pragma once
// Lets the player hear music of their own in a song: they bring a sound file, choose whose stage and chart to
// play to it, and are off. The notes stay those of the chart.

#include <string>

#include "engine/scene/Component.h"

class AudioClip;
class AudioData;

class RhythmDataConverter : public Component {
 public:
  Event<> openMapSelect;  // the scene lets the player choose, and calls OnMapChosen

  void StartLoadData(std::string file);
  void OnMapChosen();  // an ad later the song begins

  FIELDS(openMapSelect)
  ACTIONS(StartLoadData, OnMapChosen)

 private:
  Routine<> ConvertRoutine(std::string file);
  void StartGame();

  Ref<AudioClip> clip_;
};

// How often something begins to sound.
int CountOnsets(const AudioData& sound);

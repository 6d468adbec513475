#pragma once
// Beats time for whatever moves to it. By itself it runs on the game's time; songs and mixes run it on
// theirs.

#include <vector>

#include "engine/scene/Component.h"

class BPMTick : public Component {
 public:
  int bpm = 0;
  float timePerBeat = 0;                   // seconds
  std::vector<Ref<SceneObject>> listTick;  // each with an ITickable on it
  int beatIndex = 0;                       // the next one to tick
  float elapsedTime = 0;
  int currentBeat = 0;
  int currentStep = 0;     // quarters of a beat
  int currentSection = 0;  // four beats

  void Start() override;
  void Frame() override;

  void Add(SceneObject* object);  // once, and only if it is an ITickable
  void Remove(SceneObject* object);
  void AddRange(const std::vector<Ref<SceneObject>>& objects);
  void TickAll(int bpm);  // the active ones

  virtual void UpdateBeatCounters();
  virtual float GetCurrentTimePlay() const { return elapsedTime; }
  virtual int GetStepAtTime(float seconds) const;
  float stepCrochet() const { return timePerBeat * 0.25f; }  // seconds of a step

  FIELDS(bpm, listTick)
};

#pragma once
// What a stage does when the player gets better or worse: it has bound calls to ranges of a value.

#include <cmath>
#include <vector>

#include "engine/scene/Component.h"

struct GameValueChangeEventData {
  float min = 0;
  float max = 0;  // not included
  Event<> trigger;

  FIELDS(min, max, trigger)
};

class GameValueChangeEventHandler : public Component {
 public:
  std::vector<GameValueChangeEventData> listEvents;  // where ranges overlap, the first counts
  float currentValue = NAN;                          // not known yet: in no range

  virtual void OnGameValueChange(float value);
  virtual void TriggerEvent();

  FIELDS(listEvents)

 protected:
  // Triggers only on the way into another range.
  void EnterRange(float value);

 private:
  GameValueChangeEventData* RangeOf(float value);
};

// In percent.
class GameAccuracyHandler : public GameValueChangeEventHandler {
 public:
  void Start() override;
  void OnGameValueChange(float value) override { EnterRange(value); }
};

// As a share of all.
class GameHealthChangeEventHandler : public GameValueChangeEventHandler {
 public:
  void Start() override;
  void OnGameValueChange(float value) override { EnterRange(value); }
};

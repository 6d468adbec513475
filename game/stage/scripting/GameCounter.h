#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class DoTrigger;
class Image;
class Text;

struct GameCounterEvent {
  float countMin = 0, countMax = 0;
  Ref<DoTrigger> trigger;

  FIELDS(countMin, countMax, trigger)
};

// Counts for a stage, shows it, and sets off what belongs to the number that it reaches.
class GameCounter : public Component {
 public:
  std::string counterID;
  Ref<Text> counterText;
  Ref<Image> progressBar;
  float minCount = 0, maxCount = 0;  // 0: no end
  float currentCount = 0;
  std::string prefixCounterText, afterFixCounterText;
  float offsetCountDisplay = 0;  // on the text only
  std::vector<GameCounterEvent> listEvents;
  bool isSaveCount = false;
  bool isCallEventOnStart = false;

  void Start() override;
  void SetCount(float value);
  void Count(float delta);

  FIELDS(counterID, counterText, progressBar, minCount, maxCount, currentCount, prefixCounterText,
         afterFixCounterText, offsetCountDisplay, listEvents, isSaveCount, isCallEventOnStart)
  ACTIONS(SetCount, Count)

 private:
  void CallEventOf(float count);
  std::string Key() const { return "GameCounter_" + counterID; }
};

#pragma once

#include <string>

#include "engine/scene/Component.h"

class LogicTrigger;

// Turns its object as scenes ask for: "x,y,z:seconds:times", in degrees, -1 times being without end.
class SceneObjectAnimation : public Component {
 public:
  void SetLogicTrigger(Ref<LogicTrigger> trigger) { trigger_ = trigger; }  // set off after every turn
  void RotateObject(const std::string& text);                              // to these angles
  void RotateObjectByValue(const std::string& text);                       // by them

  ACTIONS(SetLogicTrigger, RotateObject, RotateObjectByValue)

 private:
  Ref<LogicTrigger> trigger_;
};

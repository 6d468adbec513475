#pragma once

#include <string>
#include <vector>

#include "engine/scene/Needs.h"

class Text;
class TextAsset;

// Shows a text in time with a beat, line by line, and goes after the last page:
//
//   what the crab--sang that night++what the crab--kept to himself
//   --the second page
//
// "++" parts texts of which one is chosen.
class SetUITextFromFile : public Component, public HasNeeds {
 public:
  Ref<Text> uiText;
  Ref<TextAsset> textFile;
  std::vector<float> textDisplayBeat{3, 1, 2, 1, 1, 2, 1, 1, 1, 1, 1, 1};  // that each line has for itself
  float bpm = 103;

  void Start() override;
  void OnClick();  // the next page

  FIELDS(uiText, textFile, textDisplayBeat, bpm)
  NEEDS(uiText, textFile)
  ACTIONS(OnClick)

 private:
  Routine<> Reveal();

  std::vector<std::string> pages_;
  size_t page_ = 0;
  RoutineHandle<> reveal_;
};

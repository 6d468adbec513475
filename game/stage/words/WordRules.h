#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// Words that one needs the same time for.
struct TextGameTextList {
  float time = 0;     // in seconds
  float percent = 0;  // how often it is chosen, against the others
  std::vector<std::string> listText;

  FIELDS(time, percent, listText)
};

// Of the lists that ask for no more than that time, the one at `place`, from 0 to 1 along their weights. None
// at the very end, or if there are none.
const TextGameTextList* PickList(const std::vector<TextGameTextList>& lists, float maxTime, float place);

// What is to be tapped: no spaces, and no more letters than there are places for.
std::vector<std::string> LettersOf(const std::string& word, size_t places);

// The pictures of a letter begin with it, as A1 and A2; those of the question mark with 1QUESTION.
bool IsPictureOf(const std::string& letter, const std::string& picture);

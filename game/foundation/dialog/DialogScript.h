#pragma once
// What is said in a dialogue. As text, a line each:
//
//   :crab:You are late.
//   :bf:The bridge was up: I swam.
//
// or, if every line names an expression, ":crab:angry:You are late." As JSON, with more to say about each:
//
//   { "dialogue": [{ "portrait": "crab", "expression": "angry", "text": "…", "boxState": "loud", "sound":
//   "growl" }] }

#include <string>
#include <vector>

struct DialogLine {
  std::string speaker, expression, text;
  std::string boxState, sound;
};

// Empty, with an error in the log, for JSON that can't be read.
std::vector<DialogLine> ReadDialogScript(const std::string& script);

#pragma once

#include <string>
#include <vector>

#include "game/stage/triggers/LogicTrigger.h"

// Set off by who stands in a loop mixer. Any of its rules may do so, and several at once set it off several
// times.
class CharacterLoopTrigger : public LogicTrigger {
 public:
  std::vector<std::string> tags;  // names of characters who must all be there
  std::string tag1, tag2;         // of two characters …
  int indexRange = 0;             // … who stand so far apart
  int indexOffset = 0;            // … or the first so far to the right of the second
  int characterAddCount = 0;      // every so many new ones; below 1 never
  int characterRemoveCount = 0;

  int addCount = 0, removeCount = 0;

  void Enable() override;  // in place of OnEnableEvent and OnDisableEvent
  void Disable() override;

  void CheckAndTrigger(bool isAdd);

  FIELDS_OF(LogicTrigger, tags, tag1, tag2, indexRange, indexOffset, characterAddCount, characterRemoveCount)

 private:
  void CheckPair();
  void TriggerBy(const std::string& rule);
};

// What older scenes say about their characters. Nobody acts on it.
#include <string>
#include <vector>

#include "engine/scene/Component.h"

struct CharacterSelectionController : Component {
  std::vector<std::string> charcterList;
  FIELDS(charcterList)
};

struct CharacterDialog : Component {
  std::string dialogue_pos;
  FIELDS(dialogue_pos)
};

REGISTER(CharacterSelectionController);
REGISTER(CharacterDialog);

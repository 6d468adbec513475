#pragma once
// The characters that the player has made, by their ids: the newest first, with commas between.

#include <string>
#include <vector>

#include "engine/core/Ref.h"

class CharacterResource;

namespace OwnCharacters {

void AddNewCharacter(const std::string& id);  // once
void RemoveCharacter(const std::string& id);  // its record stays on the disk
bool IsListed(const std::string& id);
std::vector<Ref<CharacterResource>> LoadCharacterList();  // those whose record is there

}  // namespace OwnCharacters

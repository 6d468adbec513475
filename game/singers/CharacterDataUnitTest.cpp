/*
 * Reports in the log which of idleClip, iconDie, icon and animator a listed character lacks, and
 * changes nothing; Start hands each object that is set to CheckCharacter, which needs no state of
 * its own.
 */
#include "game/singers/CharacterDataUnitTest.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/singers/Character.h"

REGISTER(CharacterDataUnitTest);

void CharacterDataUnitTest::Start() {
  for (const Ref<SceneObject>& object : listCharacters)
    if (object) CheckCharacter(*object);
}

void CharacterDataUnitTest::CheckCharacter(const SceneObject& object) {
  const std::string& name = object.name;
  // The text may stand anywhere in the name, and such an object is left out without even a START
  // line.
  if (name.find("default-") != name.npos) return;
  Log::Info("START Checking character " + name);
  const auto* character = object.Get<Character>();
  if (!character) return Log::Error(name + " :: thieu class Character");
  const auto check = [&name](bool isThere, const char* what) {
    if (!isThere) Log::Error(name + " :: Character thieu " + what);
  };
  check(bool(character->idleClip), "idleClip");
  check(bool(character->iconDie), "iconDie");
  check(bool(character->icon), "icon");
  check(bool(character->animator), "animator");
}

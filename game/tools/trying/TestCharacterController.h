#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Animator;
class Character;

// Plays a character by keyboard, without a song: the arrows sing, in one of three ways (0 as long as they are
// held, 1 once, 2 missed), and other keys play animations by name.
class TestCharacterController : public Component {
 public:
  Ref<Character> character;  // the first in the scene
  Ref<Animator> animator;    // plays the named animations when there is none
  bool singMode = false;
  bool missMode = false;
  std::vector<std::string> specialAnims{"jump"};
  std::vector<int> specialKeys{' '};  // key codes

  void Start() override;
  void Frame() override;

  FIELDS(animator, specialAnims, specialKeys)

 private:
  void ChooseMode();
  void PlayLanes();
  void PlaySpecials();
};

#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class Image;

// Whose part of a song the player sings: their own character's, or, once an ad has unlocked it, the rival's.
class SwapCharacterSelect : public Component {
 public:
  Ref<Image> char1Image, char2Image;
  Ref<SceneObject> gSelect1, gSelect2;  // the one that is chosen
  Ref<SceneObject> gLockChar2;
  bool isSwapCharacter = false;

  void Init(SongPtr chosen);
  bool IsSwapped(const Song& played) const { return isSwapCharacter && song_ && song_->id == played.id; }
  void SelectChar1() { Select(false); }
  void SelectChar2();
  void SwapCharacter() { isSwapCharacter ? SelectChar1() : SelectChar2(); }

  FIELDS(char1Image, char2Image, gSelect1, gSelect2, gLockChar2)
  ACTIONS(SelectChar1, SelectChar2, SwapCharacter)

 private:
  void Select(bool rival);

  SongPtr song_;
};

#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class Image;
class SongUI;

// Before a song for two players at one screen starts, they say who sings which part.
class TwoVeskerSongUIDetail : public Component {
 public:
  static inline Ref<TwoVeskerSongUIDetail> ins;

  Ref<SceneObject> container;
  Ref<Image> character1, character2;
  Ref<SceneObject> selectCharacter1, selectCharacter2;  // the one of the first player
  Ref<SongUI> currentSongUI;
  bool isPicking = false;  // chance is at work

  void Wake() override { ins = this; }
  void Disable() override { isPicking = false; }
  void Show(Ref<SongUI> item, SongPtr song);  // which its row may no longer show
  void Hide();
  void SelectCharacter1() { Choose(true); }
  void SelectCharacter2() { Choose(false); }
  void SelectRandomCharacter();
  void PlaySong();

  FIELDS(container, character1, character2, selectCharacter1, selectCharacter2)
  ACTIONS(Hide, SelectCharacter1, SelectCharacter2, SelectRandomCharacter, PlaySong)

 private:
  void Choose(bool player);
  void ShowSide();
  Routine<> Pick();

  SongPtr song_;
};

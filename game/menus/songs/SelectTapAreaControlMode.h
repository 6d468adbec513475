#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class Image;
class SongUI;

// Before a song starts on a wide screen, asks in which of four ways its lanes are pressed.
class SelectTapAreaControlMode : public Component {
 public:
  static inline Ref<SelectTapAreaControlMode> ins;

  Ref<SceneObject> container;
  Ref<SceneObject> tapAreaControl1, tapAreaControl2, tapAreaControl3, tapAreaControl4;  // their pictures
  Ref<Image> imageButtonControl1, imageButtonControl2, imageButtonControl3, imageButtonControl4;

  void Wake() override { ins = this; }
  void Start() override { ShowLayout(); }

  void Show(Ref<SongUI> item, SongPtr song);  // which its row may no longer show
  void Hide();
  void OnPlaySong();
  void OnSelectControlMode1() { Select(1); }
  void OnSelectControlMode2() { Select(2); }
  void OnSelectControlMode3() { Select(3); }
  void OnSelectControlMode4() { Select(4); }

  FIELDS(container, tapAreaControl1, tapAreaControl2, tapAreaControl3, tapAreaControl4, imageButtonControl1,
         imageButtonControl2, imageButtonControl3, imageButtonControl4)
  ACTIONS(Hide, OnPlaySong, OnSelectControlMode1, OnSelectControlMode2, OnSelectControlMode3,
          OnSelectControlMode4)

 private:
  void Select(int mode);
  void ShowLayout();

  Ref<SongUI> songItem_;
  SongPtr song_;
};

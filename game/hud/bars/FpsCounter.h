#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class Text;

// Version and frame rate; in debug mode also memory, and which song it is.
class FpsCounter : public Component {
 public:
  static inline Ref<FpsCounter> ins;

  Ref<Text> _fpsText;
  float _hudRefreshRate = 1;  // seconds
  bool isShown = true;
  SongPtr debugSong;

  void Wake() override { ins = this; }
  void Start() override;
  void Frame() override;
  void ShowFPS(bool on);

  FIELDS(_fpsText, _hudRefreshRate)
  ACTIONS(ShowFPS)

 private:
  double nextRefreshTime_ = 0;  // in real time
};

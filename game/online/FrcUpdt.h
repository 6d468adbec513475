#pragma once

#include "game/online/BannerData.h"
#include "game/online/GSRestAPI.h"

// Covers the game with a notice that a new version has to be downloaded. Nothing takes it away again.
class FrcUpdt : public GSRestAPI {
 public:
  static constexpr const char* adsId = "FrcUpdt";  // of the banner that asks for it

  bool isShown = false;

  void SetData(BannerData banner);

  void Wake() override {}
};

#pragma once

#include "game/online/BannerData.h"
#include "game/online/GSRestAPI.h"

// Covers the game with a notice that a new version has to be downloaded. Nothing takes it away again.
class FrcUpdt : public GSRestAPI {
 public:
  static constexpr const char* adsId = "FrcUpdt";  // of the banner that asks for it

  bool isShown = false;

  // Asks the server whether there is such a banner.
  void Check();
  void SetData(BannerData banner);

  void Wake() override {}
};

#pragma once

#include "engine/scene/Component.h"

class TimeCountDown;

// After a defeat: offers to go on, for free or for an ad.
class ReplayGame : public Component {
 public:
  Ref<TimeCountDown> txtCountDown;  // at its end the song goes on, or the ad comes by itself
  Ref<SceneObject> btnRevival;
  Ref<SceneObject> adSign;  // on that button
  Ref<SceneObject> btnFreeRevival;

  // The first defeats of a new player, and those right at the start of a song, are forgiven.
  static bool IsFree();
  void Enable() override;
  void ShowAdsRewardToRevival();
  void FreeRevival();
  void Skip();

  FIELDS(txtCountDown, btnRevival, adSign, btnFreeRevival)
  ACTIONS(ShowAdsRewardToRevival, FreeRevival, Skip)

 private:
  void Close();
};

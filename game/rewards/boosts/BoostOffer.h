#pragma once

#include "engine/scene/Component.h"
#include "game/basis/BoostItemType.h"

class Text;

// A popup before a lost song is tried again: one boost for it, from the player's own or for an ad.
class BoostOffer : public Component {
 public:
  BoostItemType boostType = BoostItemType::Health;
  Ref<SceneObject> gUseOwn;  // the button for those who have one …
  Ref<Text> txtNum;          // … and how many
  Ref<SceneObject> gWatchAd;
  Event<> onDone;  // with or without it

  void Enable() override;
  void UseOwn();
  void WatchAd();
  void Decline();

  FIELDS(boostType, gUseOwn, txtNum, gWatchAd, onDone)
  ACTIONS(UseOwn, WatchAd, Decline)

 private:
  void Close();

  bool isDone_ = false;
};

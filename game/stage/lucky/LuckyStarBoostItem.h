/*
 * A lucky item that doesn't fall: it keeps its place at the health bar in every frame, and its two
 * icons tell whether it still waits or has been activated.
 */
#pragma once

#include "game/stage/lucky/LuckyItem.h"

class AudioClip;
class SpriteRenderer;

// Waits beside the health bar until it is tapped.
class LuckyStarBoostItem : public LuckyItem {
 public:
  Ref<SpriteRenderer> iconOn, iconOff, iconHand;
  Ref<AudioClip> activateSoundEff;
  GameMode gameMode = GameMode::FreePlay;

  void Frame() override;
  void Init(const LuckyItemInfo& itsInfo) override;
  void OnActivate() override;
  void OnFinishActivating() override;

  FIELDS_OF(LuckyItem, iconOn, iconOff, iconHand, activateSoundEff, gameMode)

 private:
  void StandAtHealthBar();
  void HideHand();
  void SetTappable(bool on);
};

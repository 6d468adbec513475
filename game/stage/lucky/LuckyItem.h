#pragma once
// A power-up in a song. It waits to be caught, then works for a while, and is used again.

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/basis/GameMode.h"

class LuckyItem;

NAMED_ENUM(LuckyItemType, LuckyStar, LuckyStarItemBoost)

struct LuckyItemInfo {
  LuckyItemType type = LuckyItemType::LuckyStar;
  int numberItemMax = -1;     // in a song; -1: any number
  int probabilityActive = 0;  // in percent
  float timeActivating = 0;   // seconds, which run on during a pause
  Ref<LuckyItem> itemPrefab;
  float scoreBoostRate = 0;  // adds to a multiplier of 1
  bool isNotLoseHpWhenTouchWrong = false;
  bool isNotLoseHPWhenMissNote = false;

  FIELDS(type, numberItemMax, probabilityActive, timeActivating, itemPrefab, scoreBoostRate,
         isNotLoseHpWhenTouchWrong, isNotLoseHPWhenMissNote)
};

class LuckyItem : public Component {
 public:
  float offsetTouchX = 2, offsetTouchY = 2;  // half of the area that catches it
  LuckyItemInfo info;
  bool isStarted = false;    // waits to be caught
  bool isActivated = false;  // was caught
  float activationStartTime = 0;

  void Frame() override;

  virtual void Init(const LuckyItemInfo& itsInfo);
  virtual void OnActivate();  // it is caught
  virtual void OnFinishActivating() {}
  virtual void End();  // it is lost
  virtual bool CanActivate() const { return true; }
  bool IsActivating() const;
  bool IsTouched(Vec3 point) const;

  bool IsStarted() const { return isStarted; }
  float ScoreBoostRate() const { return info.scoreBoostRate; }
  bool IsNotLoseHpWhenTouchWrong() const { return info.isNotLoseHpWhenTouchWrong; }
  bool IsNoteLoseHpWhenMissNote() const { return info.isNotLoseHPWhenMissNote; }

  FIELDS(offsetTouchX, offsetTouchY)
  ACTIONS(OnActivate)

 protected:
  void StartPulse();
  // Where those that work are shown: beside the health bar.
  Vec3 PlaceAtHealthBar(GameMode mode, GameMode lowered) const;
};

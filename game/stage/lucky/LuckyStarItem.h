#pragma once

#include "game/play/music/ITickable.h"
#include "game/stage/lucky/LuckyItem.h"

class AudioClip;

// Falls down the lanes, faster than the notes, and hops to a neighbouring one every few beats.
class LuckyStarItem : public LuckyItem, public ITickable {
 public:
  Ref<AudioClip> activateSoundEff;
  float speedRate = 2;       // of the notes' speed
  int numBpmChangeLane = 2;  // beats
  float speedChangeLane = 3;
  float defaultPosY = 10;  // where it begins
  GameMode gameMode = GameMode::FreePlay;
  int lane = 0;
  int beatCount = 0;
  float targetX = 0;
  Vec3 velocity;

  void Start() override;
  void Frame() override;
  void Tick(int bpm) override;
  void Init(const LuckyItemInfo& itsInfo) override;
  void OnActivate() override;
  void OnFinishActivating() override;
  void ChangeLane();

  FIELDS_OF(LuckyItem, activateSoundEff, speedRate, numBpmChangeLane, speedChangeLane, defaultPosY, gameMode)

 private:
  float LaneX() const;
};

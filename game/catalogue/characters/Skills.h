#pragma once
// What characters can do for the player in a song: play by themselves for a while, heal, or earn more coins.

#include <string>

#include "engine/assets/Asset.h"

class Sprite;

// Played by the game for some seconds: the song's controller.
class IAutoPlaySkillObject {
 public:
  virtual ~IAutoPlaySkillObject() = default;
  virtual void AutoPlay() = 0;
  virtual void StopAutoPlay() = 0;
};

// Refilled by a share of its maximum: the health bar.
class IHealingSkillObject {
 public:
  virtual ~IHealingSkillObject() = default;
  virtual void RefillHealth(int percent) = 0;
};

class BaseSkill : public Asset {
 public:
  std::string skillName;
  Ref<Sprite> icon;

  virtual std::string Information() const = 0;
  virtual std::string ExtraInfo() const { return ""; }  // a short badge

  FIELDS(skillName, icon)
};

// One that the player triggers; then it refills.
class ActiveSkill : public BaseSkill {
 public:
  int refillTimeInSeconds = 30;

  virtual int EffectionDuration() const = 0;      // in seconds; -1: it works at once
  virtual void SetTarget(Referable* target) = 0;  // ignored unless it is one for this skill
  virtual void Activate() = 0;
  virtual void Deactivate() {}

  FIELDS_OF(BaseSkill, refillTimeInSeconds)
};

class AutoPlaySkill : public ActiveSkill {
 public:
  int autoPlayInSeconds = 5;

  AutoPlaySkill() { skillName = "Auto Play"; }
  std::string Information() const override;
  int EffectionDuration() const override { return autoPlayInSeconds; }
  void SetTarget(Referable* target) override;
  void Activate() override;
  void Deactivate() override;

  FIELDS_OF(ActiveSkill, autoPlayInSeconds)

 private:
  Ref<IAutoPlaySkillObject> target_;
};

class HealingSkill : public ActiveSkill {
 public:
  int refillRate = 50;  // in percent

  HealingSkill() { skillName = "Healing"; }
  std::string Information() const override;
  int EffectionDuration() const override { return -1; }
  void SetTarget(Referable* target) override;
  void Activate() override;

  FIELDS_OF(ActiveSkill, refillRate)

 private:
  Ref<IHealingSkillObject> target_;
};

class IncreaseCoinSkill : public BaseSkill {
 public:
  int xTimes = 2;

  IncreaseCoinSkill() { skillName = "Coin bonus"; }
  std::string Information() const override;
  std::string ExtraInfo() const override { return "x" + std::to_string(xTimes); }

  FIELDS_OF(BaseSkill, xTimes)
};

#pragma once
// The prize wheel that players turn for tickets. They win these with songs.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "game/catalogue/RewardData.h"

class GachaPopup;

// A kind of ticket.
class ItemMaster : public Asset {
 public:
  std::string id;
  Ref<Sprite> icon;

  FIELDS(id, icon)
};

// A prize on the wheel.
struct GachaRewardMaster {
  std::string name;  // for those who write the wheel
  RewardData reward;
  Ref<Sprite> icon;
  Ref<Sprite> customBgIcon;        // behind it; none: the wheel's own
  Color customColor;               // of that
  float weight = 1;                // how likely it is beside the others
  float probFrom = 0, probTo = 0;  // its share of 0 to 100, as of the last draw

  FIELDS(name, reward, icon, customBgIcon, customColor, weight)
};

class GachaMaster : public Asset {
 public:
  std::string id;
  Ref<ItemMaster> itemRequire;
  int numItemPerRound = 5;
  std::string description;                // "T_T" is a line break
  std::vector<std::string> descriptions;  // by language; may be missing
  std::vector<GachaRewardMaster> listRewards;
  std::string startTime, endTime;    // of its run; empty leaves that side open
  Ref<GachaPopup> customGachaPopup;  // in place of the usual one

  bool IsActive() const;
  std::string DescriptionByCurrentLanguage() const { return InPlayersLanguage(description, descriptions); }

  FIELDS(id, itemRequire, numItemPerRound, description, descriptions, listRewards, startTime, endTime,
         customGachaPopup)
};

class GachaMasterCollection : public Asset {
 public:
  std::vector<Ref<GachaMaster>> listGachaMaster;

  std::vector<Ref<GachaMaster>> GetActiveGachaMasters() const;

  FIELDS(listGachaMaster)
};

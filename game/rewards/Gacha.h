#pragma once
// The prize wheel that players turn for tickets. They win these with songs.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class Sprite;

// A kind of ticket.
class ItemMaster : public Asset {
 public:
  std::string id;
  Ref<Sprite> icon;

  FIELDS(id, icon)
};

class GachaMaster : public Asset {
 public:
  std::string id;
  Ref<ItemMaster> itemRequire;
  std::string startTime, endTime;  // of its run; empty leaves that side open

  bool IsActive() const;

  FIELDS(id, itemRequire, startTime, endTime)
};

class GachaMasterCollection : public Asset {
 public:
  std::vector<Ref<GachaMaster>> listGachaMaster;

  std::vector<Ref<GachaMaster>> GetActiveGachaMasters() const;

  FIELDS(listGachaMaster)
};

#pragma once

#include "engine/assets/Asset.h"
#include "game/achievements/Achievement.h"

class AchievementCollection : public Asset {
 public:
  std::vector<AchievementPtr> allAchievements;
  Filters skillFilters;  // have to hold, too, for each of them that needs skill

  // Those of modes first. Without weeks that the catalogue lacks.
  std::vector<AchievementPtr> AllAchievements() const;
  std::vector<AchievementPtr> UncollectedAchievements() const;
  // Those that this has reached.
  std::vector<AchievementPtr> HandleActivity(const GameActivity& activity) const;

  FIELDS(allAchievements, skillFilters)
};

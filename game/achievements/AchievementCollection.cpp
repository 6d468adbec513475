/*
 * Joins the achievements of modes with those of the asset and passes an activity to the ones not
 * collected yet. The list is built anew for each call, from the modes, the asset and the storage.
 * What HandleActivity returns is already stored as collected, so the next activity won't reach it
 * again.
 */
#include "game/achievements/AchievementCollection.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "game/achievements/ActionEvent.h"
#include "game/achievements/filters/ContextFilters.h"
#include "game/catalogue/songs/LevelController.h"

REGISTER(AchievementCollection);
REGISTER_FOR_PACKS(ActionEvent);

// The first week filter decides: its week must have songs. An achievement without such a filter is
// available.
static bool IsAvailable(const BaseAchievement& achievement) {
  for (const FilterPtr& filter : achievement.filters)
    if (const auto* week = dynamic_cast<StoryModeWeekFilter*>(filter.get()))
      return !LevelController::ins->GetWeekSong(week->weekFilter->Week()).empty();
  return true;
}

std::vector<AchievementPtr> AchievementCollection::AllAchievements() const {
  std::vector<AchievementPtr> all = GeneralAchievement::OfModes();
  all.insert(all.end(), allAchievements.begin(), allAchievements.end());
  // Empty entries go first, so the callers can use each pointer without a check.
  std::erase_if(all,
                [](const AchievementPtr& achievement) { return !achievement || !IsAvailable(*achievement); });
  return all;
}

std::vector<AchievementPtr> AchievementCollection::UncollectedAchievements() const {
  std::vector<AchievementPtr> all = AllAchievements();
  std::erase_if(all, [](const AchievementPtr& achievement) { return achievement->Collected(); });
  return all;
}

// A broken one must not take the others along.
std::vector<AchievementPtr> AchievementCollection::HandleActivity(const GameActivity& activity) const {
  std::vector<AchievementPtr> reached;
  // Asked once for each activity, before the loop, so that counters among them don't count once
  // per achievement. Without skill filters it is true.
  const bool takesSkill =
      std::ranges::all_of(skillFilters, [&](const auto& filter) { return filter->HandleActivity(activity); });
  for (const AchievementPtr& achievement : UncollectedAchievements()) {
    // The achievement's own filters aren't asked either, so their counters stay where they are.
    if (achievement->needsSkill && !takesSkill) continue;
    try {
      if (achievement->HandleActivity(activity)) reached.push_back(achievement);
    } catch (const std::exception& error) {
      Log::Error("achievement " + achievement->id + ": " + error.what());
    }
  }
  return reached;
}

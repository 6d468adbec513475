#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/SongData.h"

NAMED_ENUM(WeekEventItemType, week, reward)

// What a week of an event gives once, whatever the year. It stands on the event's road, where it can be
// taken, and in the panel that shows what was taken.
class WeekEventItem : public Component {
 public:
  WeekEventItemType type = WeekEventItemType::week;
  Ref<SceneObject> gGlow, gFinished;  // it waits to be taken; it was taken
  Ref<SceneObject> gNext;  // the road goes on: always for a week, for rewards but for the last ones
  Ref<SceneObject> tRewardHolder;
  Ref<SceneObject> gPrefabRewardItem;  // a picture, with a text below it
  std::vector<EventReward> rewards;

  void SetData(std::vector<EventReward> ofWeek);

  FIELDS(type, gGlow, gFinished, gNext, tRewardHolder, gPrefabRewardItem)
};

// Gives them and marks the week, in one write. False if that was done before.
bool ReceiveWeekRewards(const EventData& event, int week);

#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/basis/GameMode.h"
#include "game/catalogue/RewardData.h"
#include "game/catalogue/songs/EventService.h"

struct EventWeekData {
  std::string weekId;  // of the song catalogue
  std::string weekName;
  DifficultyMode gameDifficultMode = DifficultyMode::normal;
  std::vector<RewardData> rewards;  // for clearing it

  FIELDS(weekId, weekName, gameDifficultMode, rewards)
};

// A limited-time event: some weeks of the catalogue, to be played in this order.
class EventDataMaster : public Asset {
 public:
  std::string eventId;
  std::string eventName;
  std::string eventDescription;
  EventType eventType = EventType::REGULAR;
  std::vector<EventWeekData> eventWeeksData;
  std::string startTime;  // "06/01/2024 09:00:00AM"; empty: open on that side
  std::string endTime;

  FIELDS(eventId, eventName, eventDescription, eventType, eventWeeksData, startTime, endTime)
};

#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

class EventDataMaster;

NAMED_ENUM(EventType, REGULAR)

// Which limited-time events of the song catalogue run now.
class EventService {
 public:
  Ref<EventDataMaster> currentEvent;

  Ref<EventDataMaster> FindActiveEvent(const std::string& eventId) const;
  Ref<EventDataMaster> FindActiveEventByType(EventType type) const;
  std::vector<Ref<EventDataMaster>> GetActiveEvents() const;
  void SetCurrentEvent(const std::string& eventId);  // stays as it is when there is no such event
  static std::string GetEventScreenType(EventType type);
};

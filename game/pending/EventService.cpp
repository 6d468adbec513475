/*
 * Reports no active event by string, by type or in the full list, and ignores the choice of
 * current event. GetEventScreenType gives an empty string for any type.
 */
#include "game/catalogue/songs/EventService.h"

Ref<EventDataMaster> EventService::FindActiveEvent(const std::string&) const { return nullptr; }
Ref<EventDataMaster> EventService::FindActiveEventByType(EventType) const { return nullptr; }
std::vector<Ref<EventDataMaster>> EventService::GetActiveEvents() const { return {}; }
void EventService::SetCurrentEvent(const std::string&) {}
std::string EventService::GetEventScreenType(EventType) { return {}; }

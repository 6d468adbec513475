/*
 * Picks the events that run now out of the catalogue that LevelController holds. Each lookup
 * filters afresh by the game clock, so an event can drop out between two calls, while currentEvent
 * keeps what SetCurrentEvent last accepted.
 */
#include "game/catalogue/songs/EventService.h"

#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/GameClock.h"

std::vector<Ref<EventDataMaster>> EventService::GetActiveEvents() const {
  const LevelController* level = LevelController::ins.Get();
  // No events while the switch is 0 or before a catalogue is there.
  if (GameConfig::EVENT_SYSTEM_ENABLE == 0 || !level || !level->songData) return {};
  std::vector<Ref<EventDataMaster>> active;
  for (const Ref<EventDataMaster>& event : level->songData->eventDataMasters)
    if (event && GameClock::IsBetween(event->startTime, event->endTime)) active.push_back(event);
  return active;
}

Ref<EventDataMaster> EventService::FindActiveEvent(const std::string& eventId) const {
  for (const Ref<EventDataMaster>& event : GetActiveEvents())
    if (event->eventId == eventId) return event;
  return nullptr;
}

Ref<EventDataMaster> EventService::FindActiveEventByType(EventType type) const {
  for (const Ref<EventDataMaster>& event : GetActiveEvents())
    if (event->eventType == type) return event;
  return nullptr;
}

// The event must be running and REGULAR at this moment; its later end does not clear currentEvent.
void EventService::SetCurrentEvent(const std::string& eventId) {
  const Ref<EventDataMaster> event = FindActiveEvent(eventId);
  if (event && event->eventType == EventType::REGULAR) currentEvent = event;
}

std::string EventService::GetEventScreenType(EventType type) { return "event_" + NameOf(type); }

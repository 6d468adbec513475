/*
 * Matches no events: appended listeners are not kept, so lookups give null and handling gives
 * false.
 */
#include "game/play/EventHandler.h"

// The arguments are not copied into members. Fields keep their in-class initialisers, and a plain
// scalar without one is left indeterminate.
NoteEventItem::NoteEventItem(int, const std::string&, const std::string&, const std::string&,
                             const std::string&, const std::string&, bool, EventKind, float, int, int) {}
void NoteEventItem::AddStartTime(float) {}
void NoteEventItem::AddCurStep(int) {}
void NoteEventItem::AddCurBeat(int) {}
std::string NoteEventItem::ToText() const { return {}; }
void EventHandler::AppendNoteEventListener(const std::vector<NoteEventItem>&) {}
void EventHandler::AppendEventListener(const std::vector<EventItem>&) {}
const NoteEventItem* EventHandler::GetEvent(EventKind, const NoteEvent&) const { return nullptr; }
// Returns false without consulting GetEvent, so a change to that lookup does not change this
// result.
bool EventHandler::HandleEvent(EventKind, const NoteEvent&) { return false; }
void EventHandler::SampleEvent() {}

/*
 * Matches what happens to notes and chart events against a list of items, and sets off the
 * reaction of the first that fits. HandleEvent looks the item up with GetEvent, copies it and runs
 * it at once or after its delay. Music triggers go on to the running song's controller, other
 * kinds to the actions bound to the item. The order of noteEvents matters, since a later item with
 * the same key is not reached.
 */
#include "game/play/song/EventHandler.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Trim.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/basis/TextUtil.h"
#include "game/play/song/GameController.h"

REGISTER(EventHandler);

namespace {

// The search finds the first element not less than the value, which is either its equal or the
// place to insert it, so the list stays in order without duplicates.
template <class T>
void AddSorted(std::vector<T>& list, T value) {
  const auto place = std::ranges::lower_bound(list, value);
  if (place == list.end() || *place != value) list.insert(place, value);
}

}  // namespace

// ---- Items -------------------------------------------------------------------------------------------

NoteEventItem::NoteEventItem(int noteID, const std::string& noteTag, const std::string& eventName,
                             const std::string& data1, const std::string& data2, const std::string& data3,
                             bool mustHitSection, EventKind eventType, float startTime, int curStep,
                             int curBeat)
    : noteID(noteID),
      noteTag(noteTag),
      eventName(Trim(eventName)),
      eventData1(Trim(data1)),
      eventData2(Trim(data2)),
      eventData3(Trim(data3)),
      mappingEventData1(eventData1),
      mappingEventData2(eventData2),
      mappingEventData3(eventData3),
      mustHitSection(mustHitSection) {
  name = noteTag;
  this->eventType = eventType;
  std::string trigger = eventName;
  // Enum names can't hold spaces, so "Add Camera Zoom" is looked up as Add_Camera_Zoom. A name
  // that is not in the enum becomes None.
  std::ranges::replace(trigger, ' ', '_');
  triggerType = EnumFrom(trigger, TriggerType::None);
  AddStartTime(startTime);
  AddCurStep(curStep);
  AddCurBeat(curBeat);
  DebugLog::Log("NoteEventItem: " + ToText());
}

void NoteEventItem::AddStartTime(float seconds) {
  // Time 0 is a valid start, unlike step 0 and beat 0, which are left out below.
  if (seconds >= 0) AddSorted(startTimes, seconds);
}
void NoteEventItem::AddCurStep(int step) {
  if (step > 0) AddSorted(curSteps, step);
}
void NoteEventItem::AddCurBeat(int beat) {
  if (beat > 0) AddSorted(curBeats, beat);
}

std::string NoteEventItem::ToText() const {
  std::string times;
  for (const float time : startTimes) times += (times.empty() ? "" : ",") + ::ToText(time);
  return "name = " + name + " - eventType = " + NameOf(eventType) + " - noteID = " + std::to_string(noteID) +
         " - noteTag = " + noteTag + " - eventName = " + eventName +
         " - mappingEventData1 = " + mappingEventData1 + " - mappingEventData2 = " + mappingEventData2 +
         " - mappingEventData3 = " + mappingEventData3 + " - mustHitSection = " + ::ToText(mustHitSection) +
         " - triggerType = " + NameOf(triggerType) +
         " - ignoreGenerateNote = " + ::ToText(ignoreGenerateNote) + " - startTimes = " + times;
}

// ---- The bus -----------------------------------------------------------------------------------------

void EventHandler::AppendNoteEventListener(const std::vector<NoteEventItem>& items) {
  noteEvents.insert(noteEvents.end(), items.begin(), items.end());
}
void EventHandler::AppendEventListener(const std::vector<EventItem>& items) {
  events.insert(events.end(), items.begin(), items.end());
}

// ID_FOR_ALL_NOTE frees only the id: tag and side still have to match. The result points into
// noteEvents, so it must not be kept while items are added.
const NoteEventItem* EventHandler::GetEvent(EventKind kind, const NoteEvent& event) const {
  if (kind == EventKind::NONE) return nullptr;
  const auto found = std::ranges::find_if(noteEvents, [&](const NoteEventItem& item) {
    return item.eventType == kind && (item.noteID == ID_FOR_ALL_NOTE || item.noteID == event.noteId) &&
           item.noteTag == event.noteTag && item.mustHitSection == event.mustHitSection;
  });
  return found == noteEvents.end() ? nullptr : &*found;
}

bool EventHandler::HandleEvent(EventKind kind, const NoteEvent& event) {
  const NoteEventItem* found = GetEvent(kind, event);
  if (!found) return false;
  // A copy: what it calls may add items, and it may be due only later.
  auto react = [kind, item = *found]() mutable {
    kind == EventKind::DATA_MUSIC_TRIGGER ? HandleMusicTrigger(item) : item.onTrigger.Invoke();
  };
  // Worked out before react runs, since items added by the reaction can move the vector's storage
  // and leave found dangling. A GENERATE_NOTE item without ignoreGenerateNote still reacts, but
  // the answer is false.
  const bool isTaken = kind != EventKind::GENERATE_NOTE || found->ignoreGenerateNote;
  // A delayed reaction runs in a routine of this component, after the caller has its answer;
  // without a delay it is finished before the return.
  if (found->delayTime > 0) {
    StartRoutine(CoroutineUtil::WaitThenInvoke(found->delayTime, react));
  } else {
    react();
  }
  return isTaken;
}

void EventHandler::HandleMusicTrigger(const NoteEventItem& item) {
  // With no song running, the trigger is dropped.
  if (GameController* song = GameController::RunningSong()) song->HandleEvent(item);
}

void EventHandler::SampleEvent() { DebugLog::Log("Trigger Sample Event"); }

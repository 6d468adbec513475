/*
 * Builds the list of a song's events once at the start and then fires each one when the music
 * reaches it. The times on the stage's own items come first, and the files are read only if those
 * give no events. Every frame the list is checked against the music's time, step and beat, and
 * what is due goes to EventHandler as a message. The isTrigger flag of an event keeps it from
 * firing twice, and skipping sets the same flag without sending anything.
 */
#include "game/stage/actions/DataEventHandler.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"
#include "game/chart/ModScriptTranslator.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"

REGISTER(TestGameConfig);
REGISTER(AutoEventMapping);
REGISTER_FOR_PACKS(DataEventHandler);

// ---- Which events there are --------------------------------------------------------------------------

void DataEventHandler::Start() {
  ExportNoteEventData();
  if (listNoteEventsDataRuntime.empty()) {
    ExportNoteEventDataFromJson();
  } else if (asset || eventJsonV2 || eventLua) {
    Log::Warning("The stage's own events have times, so those of its files are left out");
  }
  for (NoteEventData& event : listNoteEventsDataRuntime)
    event.name = ToText(event.startTime) + " - " + event.tag;
}

void DataEventHandler::ExportNoteEventData() {
  std::vector<NoteEventData>& events = listNoteEventsDataRuntime;
  events.clear();
  for (const NoteEventItem& item : listNoteEvents) AddEventsFromItem(item);
  // Events given by step or beat have a startTime of -1 and so end up in front, whenever they are
  // due. The stable sort keeps events of the same time in the stage's order.
  std::stable_sort(events.begin(), events.end(),
                   [](const NoteEventData& a, const NoteEventData& b) { return a.startTime < b.startTime; });
}

// Each time, step and beat becomes an event of its own: two times and one beat make three. The -1
// marks the measures that an event doesn't use, and IsDue passes over them.
void DataEventHandler::AddEventsFromItem(const NoteEventItem& item) {
  const auto add = [&](float time, int step, int beat) {
    listNoteEventsDataRuntime.push_back({item.noteID, item.noteTag, item.eventName, item.eventData1,
                                         item.eventData2, item.eventData3, time, item.mustHitSection, step,
                                         beat});
  };
  for (const float time : item.startTimes) add(time, -1, -1);
  for (const int step : item.curSteps) add(-1, step, -1);
  for (const int beat : item.curBeats) add(-1, -1, beat);
}

std::set<std::string> DataEventHandler::TagsWithoutListener(const std::vector<NoteEventData>& events) const {
  std::set<std::string> tags;
  for (const NoteEventData& event : events) tags.insert(event.tag);
  for (const NoteEventItem& item : listNoteEvents) tags.erase(item.noteTag);
  return tags;
}

// Adds to the list without clearing it, which ExportNoteEventData does before this in Start. The
// first file with an error ends the reading, so the files after it are left out.
void DataEventHandler::ExportNoteEventDataFromJson() {
  const auto isRead = [](const Ref<TextAsset>& file, const std::string& error) {
    if (!error.empty()) Log::Error("events of " + file->path + ": " + error);
    return error.empty();
  };
  std::vector<NoteEventData>& events = listNoteEventsDataRuntime;
  if (asset && !isRead(asset, ReadSectionEvents(asset->text, isConvertEventV1ToV2, events))) return;
  if (eventJsonV2 && !isRead(eventJsonV2, ReadEventList(eventJsonV2->text, events))) return;
  if (!eventLua) return;
  const std::string script = ModScriptTranslator::Preprocess(eventLua->text);
  // One pass translates the script's events by step, the other those by beat. An error in the
  // second pass leaves the events of the first in the list.
  for (const bool byBeat : {false, true}) {
    std::string error;
    std::vector<NoteEventData> found = ModScriptTranslator::Translate(script, byBeat, error);
    if (!isRead(eventLua, error)) return;
    for (const std::string& tag : TagsWithoutListener(found))
      Log::Info(eventLua->path + ": no event of the stage has the noteTag \"" + tag + "\"");
    for (NoteEventData& event : found) {
      // Without tempos this is -1, and the event then waits for its step or beat in IsDue.
      event.startTime =
          event.curBeat >= 0 ? GetTimeByCurBeat(event.curBeat) : GetTimeByCurStep(event.curStep);
      events.push_back(std::move(event));
    }
  }
}

// Both fields get the same file, which is then read as sections and as a list. Nothing is read
// here, so a call after Start has no effect until the events are exported again.
void DataEventHandler::SetData(Ref<TextAsset> events) { asset = eventJsonV2 = events; }

// ---- When they are due -------------------------------------------------------------------------------

void DataEventHandler::Frame() {
  const GameController* game = GameController::THIS.Get();
  if (!game || !game->isPlaying() || !EventHandler::ins || listNoteEvents.empty()) return;
  if (game->clock.LeadInLeft() > 0) return;  // nothing is heard yet
  TriggerEvent(game->musicController->GetCurrentTimePlay());
}

// One measure is enough: an event with both a time and a step is due at whichever comes first.
bool DataEventHandler::IsDue(const NoteEventData& event, float time) const {
  if (event.isTrigger) return false;
  if (event.startTime >= 0 && event.startTime <= time) return true;
  const MusicController* music = GameController::THIS ? GameController::THIS->musicController.Get() : nullptr;
  return music && ((event.curStep >= 0 && music->currentStep >= event.curStep) ||
                   (event.curBeat >= 0 && music->currentBeat >= event.curBeat));
}

void DataEventHandler::TriggerEvent(float time) {
  if (!EventHandler::ins) return;
  // The whole list is searched, as its order isn't the firing order for steps and beats. The index
  // and the size read anew each round keep the loop valid if a handler adds events.
  for (size_t i = 0; i < listNoteEventsDataRuntime.size(); ++i)
    if (IsDue(listNoteEventsDataRuntime[i], time)) Fire(listNoteEventsDataRuntime[i]);
}

static void Finish(NoteEventData& event) {
  event.isTrigger = true;
  event.name += " - Done";
}

void DataEventHandler::Fire(NoteEventData& event) {
  // Marked before the message goes out, so a handler that calls TriggerEvent again can't fire it
  // twice. A flash that the settings suppress is marked too and won't come later if they change.
  Finish(event);
  const bool isFlash = ToLower(event.eventName).find("flash") != std::string::npos;
  if (isFlash && !SettingController::isFlashLightEnable) return;
  const NoteEvent message{event.id, event.tag, event.mustHitSection, event.startTime};
  EventHandler::ins->HandleEvent(EventKind::DATA_MUSIC_TRIGGER, message);
}

// Events with only a step or beat are measured by where the music is at the call, not by `time`.
void DataEventHandler::SkipEventToTime(float time) {
  for (NoteEventData& event : listNoteEventsDataRuntime)
    if (IsDue(event, time)) Finish(event);
}

// The pointer leads into the runtime list and holds only until that list changes. Null means that
// nothing is left but finished or skipped events.
const NoteEventData* DataEventHandler::GetNextEvent() const {
  for (const NoteEventData& event : listNoteEventsDataRuntime) {
    if (event.isTrigger) continue;
    const auto* skipped = testGameConfig ? &testGameConfig->skipEventList : nullptr;
    if (!skipped || std::find(skipped->begin(), skipped->end(), event.eventName) == skipped->end())
      return &event;
  }
  return nullptr;
}

// ---- Steps and beats as times ------------------------------------------------------------------------

float DataEventHandler::GetTimeByCurStep(float step) const {
  if (listBPMChanged.empty()) return -1;
  for (const BPMInfo& tempo : listBPMChanged)
    if (tempo.curStepAtStartTime <= step && step < tempo.curStepAtEndTime)
      return tempo.startTime + (step - tempo.curStepAtStartTime) * 15 / tempo.toBpm;
  return step * 15 / listBPMChanged[0].toBpm;
}

float DataEventHandler::GetTimeByCurBeat(float beat) const {
  if (listBPMChanged.empty()) return -1;
  for (const BPMInfo& tempo : listBPMChanged)
    if (tempo.curBeatAtStartTime <= beat && beat < tempo.curBeatAtEndTime)
      return tempo.startTime + (beat - tempo.curBeatAtStartTime) * 60 / tempo.toBpm;
  return beat * 60 / listBPMChanged[0].toBpm;
}

#pragma once
// The bus between a song and its stage: notes and chart events come in, and what the stage has bound to them
// happens.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

NAMED_ENUM(EventKind, GENERATE_NOTE, TOUCHED_NOTE, DATA_MUSIC_TRIGGER, MISS_NOTE, NONE)

// What a chart event asks the song's controller to do.
NAMED_ENUM(TriggerType, None, Add_Camera_Zoom, Play_Animation, Change_Character, Lyric, Screen_Shake,
           Change_Scroll_Speed, Add_Map_Zoom, Set_Cam_Zoom)

struct EventItem {
  std::string name;
  EventKind eventType = EventKind::GENERATE_NOTE;
  Event<> onTrigger;    // for all but DATA_MUSIC_TRIGGER
  float delayTime = 0;  // seconds

  FIELDS(name, eventType, onTrigger, delayTime)
};

struct NoteEventItem : EventItem {
  int noteID = 0;  // EventHandler::ID_FOR_ALL_NOTE: any
  std::string noteTag;
  std::string eventName;
  std::string eventData1, eventData2, eventData3;                       // as in the chart
  std::string mappingEventData1, mappingEventData2, mappingEventData3;  // what is carried out
  std::vector<std::string> mappingEventData2List;                       // by language
  bool mustHitSection = false;
  TriggerType triggerType = TriggerType::None;
  bool ignoreGenerateNote = false;  // the note that it takes does not appear
  std::vector<float> startTimes;    // these three in order, each value once
  std::vector<int> curSteps;
  std::vector<int> curBeats;

  NoteEventItem() { eventType = EventKind::NONE; }
  NoteEventItem(int noteID, const std::string& noteTag, const std::string& eventName,
                const std::string& data1, const std::string& data2, const std::string& data3,
                bool mustHitSection, EventKind eventType, float startTime, int curStep, int curBeat);

  void AddStartTime(float seconds);
  void AddCurStep(int step);
  void AddCurBeat(int beat);
  std::string ToText() const;

  FIELDS_OF(EventItem, noteID, noteTag, eventName, eventData1, eventData2, eventData3, mappingEventData1,
            mappingEventData2, mappingEventData3, mappingEventData2List, mustHitSection, triggerType,
            ignoreGenerateNote, startTimes, curSteps, curBeats)
};

// The note or chart event that something happened to.
struct NoteEvent {
  int noteId = 0;
  std::string noteTag;
  bool mustHitSection = false;
  float startTime = 0;  // of DATA_MUSIC_TRIGGER
};

class EventHandler : public Component {
 public:
  static inline Ref<EventHandler> ins;
  static constexpr int ID_FOR_ALL_NOTE = -2;

  std::vector<EventItem> events;
  std::vector<NoteEventItem> noteEvents;  // the first that fits takes the event

  void Wake() override { ins = this; }

  void AppendNoteEventListener(const std::vector<NoteEventItem>& items);
  void AppendEventListener(const std::vector<EventItem>& items);
  const NoteEventItem* GetEvent(EventKind kind, const NoteEvent& event) const;
  // True if an item took it.
  bool HandleEvent(EventKind kind, const NoteEvent& event);
  static void HandleMusicTrigger(const NoteEventItem& item);  // the song's controller carries it out
  void SampleEvent();

  FIELDS(events, noteEvents)
  ACTIONS(SampleEvent)
};

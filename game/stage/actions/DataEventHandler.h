#pragma once
// Fires the timed events of a song's chart: camera moves, shakes, animations, lyrics.

#include <set>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "game/chart/ChartEvents.h"
#include "game/chart/ChartRecords.h"
#include "game/play/song/EventHandler.h"

// What developers skip over on their way to the next event.
class TestGameConfig : public Asset {
 public:
  float timeOffsetEventSkip = 2;
  std::vector<std::string> skipEventList;

  FIELDS(timeOffsetEventSkip, skipEventList)
};

// For authors: what a stage should carry for each event that charts have.
struct AutoEvent {
  std::string eventName;
  std::vector<NoteEventItem> mappingEventItems;

  FIELDS(eventName, mappingEventItems)
};

class AutoEventMapping : public Asset {
 public:
  std::vector<AutoEvent> autoEvents;
  std::string link;  // where the events are described

  FIELDS(autoEvents, link)
};

class DataEventHandler : public Component {
 public:
  static inline Ref<DataEventHandler> ins;

  Ref<TextAsset> asset;        // events as sections …
  Ref<TextAsset> eventJsonV2;  // … as a list …
  Ref<TextAsset> eventLua;     // … and as a mod's script
  bool isConvertEventV1ToV2 = false;
  std::vector<NoteEventItem> listNoteEvents;  // what the stage does about them
  bool isShakePostion = true;
  bool isShakeRotation = false;
  bool isShakeScale = false;
  std::vector<BPMInfo> listBPMChanged;  // only to turn steps and beats into times
  Ref<TestGameConfig> testGameConfig;
  std::vector<NoteEventData> listNoteEventsDataRuntime;  // all of the song

  void Wake() override { ins = this; }
  void Start() override;
  void Frame() override;

  void ExportNoteEventData();
  void ExportNoteEventDataFromJson();
  void SetData(Ref<TextAsset> events);
  void TriggerEvent(float time);  // whatever is due
  void SkipEventToTime(float time);
  const NoteEventData* GetNextEvent() const;
  float GetTimeByCurStep(float step) const;  // -1 without tempos
  float GetTimeByCurBeat(float beat) const;

  FIELDS(asset, eventJsonV2, eventLua, isConvertEventV1ToV2, listNoteEvents, isShakePostion, isShakeRotation,
         isShakeScale, listBPMChanged, testGameConfig)
  ACTIONS(SetData, TriggerEvent, SkipEventToTime)

 private:
  void AddEventsFromItem(const NoteEventItem& item);
  std::set<std::string> TagsWithoutListener(const std::vector<NoteEventData>& events) const;
  bool IsDue(const NoteEventData& event, float time) const;
  void Fire(NoteEventData& event);
};

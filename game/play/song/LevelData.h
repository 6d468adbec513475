#pragma once
// The chart of the running song, read from its file and made ready for play; or the chart of what is sung
// aloud.

#include <string>

#include "engine/scene/Component.h"
#include "game/chart/ChartRecords.h"

class MapData;
class TextAsset;

class LevelData : public Component, public Chart {
 public:
  Ref<MapData> mapData;

  // ---- Sung notes ----
  int averageBfMidi = 0;
  int averageOpMidi = 0;
  int lastVoiceNoteIndex = -1;

  // The chart of the current difficulty: that of the stage, else the file, a downloaded one first. False,
  // with the reason in the log, if there is none or it is broken.
  bool Init(const std::string& fileName, Ref<MapData> mapData);
  bool Init(Ref<TextAsset> chart);

  // Works out how the notes are played. Runs again when the stage changes its rules for them.
  void ProcessData();
  void SetupNoteMainOrSub();
  void CalculateOffsetSortingOrderForEachNote(float speed);
  float CalculateAvarageTimeBetweenTwoNote() const;

  // ---- Sung notes ----
  // Finds out who sings which of them: whoever has a note in the song's chart about then.
  void PrepareVoiceData(const Chart& chart, float beatsBefore, float beatsAfter);
  NoteList GetNextNote(float time);  // those that are due
  void SkipVoicesTo(float time);
  void CaculateMidi();  // lanes follow the pitch

 private:
  bool Read(const std::string& text, const std::string& file);
};

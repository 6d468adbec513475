#pragma once
// The chart of the running song, read from either form of chart file and made ready for play.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/play/ChartRecords.h"

class MapData;
class TextAsset;

class LevelData : public Component {
 public:
  NoteList boxes;          // what is played: copies of …
  NoteList boxesOriginal;  // … the notes as read, by time
  float offsetSpeed = 0;   // on top of the base speed
  int minLength = 0;
  int numNote = 0;
  int bpm = 0;  // at the start
  std::vector<BPMInfo> listBPMChanged;
  LevelSong level;  // empty for the short form
  Ref<MapData> mapData;

  // ---- Sung notes ----
  int averageBfMidi = 0;
  int averageOpMidi = 0;
  int bfVoiceCount = 0;
  int opVoiceCount = 0;
  int lastVoiceNoteIndex = -1;

  // The chart of the current difficulty: that of the stage, else the file. False if there is none, or it is
  // broken.
  bool Init(const std::string& fileName, Ref<MapData> mapData);
  bool Init(Ref<TextAsset> chart);
  float TimePerBeat() const { return 60.f / bpm; }

  // So that notes which overlap in a lane at this speed are drawn in order.
  void CalculateOffsetSortingOrderForEachNote(float speed);

  void PrepareVoiceData(const LevelData& chart, const MapData& stage);
  NoteList GetNextNote(float time);  // sung notes that are due
  void CaculateMidi();
};

#pragma once
// What stands in a beatmap: the text form in which players of tapping games share their songs, with circles
// to tap, sliders and spinners to hold, at places on a field of 640 by 480.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

struct BeatmapTimingPoint {
  int Offset = 0;        // milliseconds
  float BeatLength = 0;  // milliseconds; below 0 in an inherited point, which only changes the speed
  int Meter = 0;
  int SampleSet = 0;
  int SampleIndex = 0;
  int Volume = 0;
  bool Uninherited = false;
  bool Kiai = false;
};

struct BeatmapBreak {
  int64_t StartTime = 0;
  int64_t EndTime = 0;
};

struct BeatmapColour {
  uint8_t Red = 0, Green = 0, Blue = 0;
};

struct BeatmapHitObject {
  virtual ~BeatmapHitObject() = default;

  Vec2 Position;
  int Time = 0;  // milliseconds
  int HitSound = 0;
  std::vector<int> Additions;
  bool NewCombo = false;
};

struct BeatmapCircle : BeatmapHitObject {};

enum class CurveType { NONE, BREZIER, CATMULL, LINEAR, PASSTHROUGH, LONGNOTE };

using CurvePoint = Vec2;

struct BeatmapSlider : BeatmapHitObject {
  ::CurveType CurveType = ::CurveType::NONE;
  std::vector<CurvePoint> CurvePoints;
  int Repeat = 0;
  float PixelLength = 0;
  BeatmapTimingPoint TimingPoint;
  int64_t EndTime = 0;  // of a LONGNOTE
};

struct BeatmapSpinner : BeatmapHitObject {
  int EndTime = 0;
};

// Much of it is never filled: no song needs it here.
struct BeatmapRecord {
  std::optional<std::string> FormatVersion;
  std::string AudioFileName;
  int AudioLeadIn = 0;
  int PreviewTime = 0;
  bool Countdown = false;
  std::string SampleSet;
  float StackLeniency = 0;
  int Mode = 0;
  bool LetterBoxInBreaks = false;
  bool WidescreenStoryboard = false;
  std::string Video;
  int64_t VideoStartUp = 0;
  std::vector<BeatmapBreak> Breaks;
  std::vector<int> Bookmarks;
  float DistanceSpacing = 0;
  int BeatDivisor = 0;
  int GridSize = 0;
  int TimelineZoom = 0;
  std::string Title;
  std::string Artist;
  std::string Creator;
  std::string Version;
  std::string Source;
  std::vector<std::string> Tags;
  int BeatmapID = 0;
  int BeatmapSetID = 0;
  float HpDrainRate = 0;
  float CircleSize = 0;
  float OverallDifficulty = 0;
  float ApproachRate = 0;
  float SliderMultiplier = 0;
  float SliderTickRate = 0;
  std::vector<BeatmapTimingPoint> TimingPoints;
  std::vector<BeatmapColour> Colours;
  std::vector<std::shared_ptr<const BeatmapHitObject>> HitObjects;
  std::string Background;
  float MaxX = 0, MaxY = 0, MinX = 0, MinY = 0;  // around all hit objects and (0, 0)

  // A line for each of the above; of lists their size.
  std::string Dump() const;
};

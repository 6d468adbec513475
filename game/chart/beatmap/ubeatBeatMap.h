#pragma once
// A song for nine keys in a square, as on a number pad: 97 to 105, from the bottom left.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Decimal.h"
#include "game/chart/beatmap/BeatmapRecord.h"

enum class BeatmapGameMode { Standard, Mania, CTB, Taiko };

struct ConvertedHitObject {
  virtual ~ConvertedHitObject() = default;
  virtual Decimal End() const { return startTime; }

  Decimal startTime;  // milliseconds
  int key = 0;
  Vec2 position;
  int hitSound = 0;
  bool newCombo = false;
  float beatLength = 0;
  std::shared_ptr<const BeatmapHitObject> source;
};

struct ConvertedTap : ConvertedHitObject {};

struct ConvertedHold : ConvertedHitObject {
  Decimal End() const override { return endTime == 0 ? startTime : endTime; }

  Decimal duration;
  Decimal endTime;
  int repeatCount = 0;
};

struct ubeatBeatMap {
  static constexpr float CircleSizeBase = 3;  // circles are no smaller

  std::string FilePath;
  std::string Title;
  std::string Artist;
  std::string Creator;
  std::string Version;
  std::vector<std::string> Tags;
  float BPM = 0;  // milliseconds of the first beat, in spite of its name
  int64_t MSPB = 0;
  std::vector<std::shared_ptr<const ConvertedHitObject>> HitObjects;
  std::string SongPath;
  float HPDrainRate = 0;
  float OverallDifficulty = 0;
  float ApproachRate = 0;
  std::string Background;
  std::string Video;
  int64_t VideoStartUp = 0;
  int SleepTime = 0;
  std::vector<BeatmapBreak> Breaks;
  static constexpr int Timing300 = 0, Timing100 = 0, Timing50 = 0;
  std::vector<BeatmapTimingPoint> TimingPoints;
  float SliderMultiplier = 0;
  BeatmapGameMode Osu_Gamemode = BeatmapGameMode::Standard;
  int osuBeatmapType = 0;  // the mode's number in the file
  float CircleSize = CircleSizeBase;
  int Id = 0;

  // ---- Timing points by milliseconds; none if there is no such one ----
  std::optional<BeatmapTimingPoint> TimingPointAt(int time) const;  // ahead of the first: the first
  std::optional<BeatmapTimingPoint> TimingPointAfter(int time) const;
  std::optional<BeatmapTimingPoint> InheritedPointFrom(int time) const;
  // The one that sets the beat. `isInitial`: before the song has begun.
  std::optional<BeatmapTimingPoint> BeatPointAt(int time, bool isInitial) const;
};

/*
 * Turns a beatmap file into the game's own map: ReadBeatmap supplies the record, ConvertBeatmap
 * checks it and copies its header, and HitObjectConverter makes a tap or a hold of each hit object
 * and gives it a key. The converter works on the map it fills: it takes timing points and slider
 * speed from there and looks back at the objects already added. So the record must be in place
 * before it starts, and the objects must come in their order.
 */
#include "game/chart/beatmap/BeatmapConverter.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/chart/beatmap/BeatmapFileReader.h"

namespace {

using HitObjectPtr = std::shared_ptr<ConvertedHitObject>;

constexpr int kFirstKey = 97, kLastKey = 105;
constexpr int kMiddle = 5;
constexpr int kClose = 150;  // milliseconds

BeatmapGameMode ModeOf(int number) {
  switch (number) {
    case 1: return BeatmapGameMode::Taiko;
    case 2: return BeatmapGameMode::CTB;
    case 3: return BeatmapGameMode::Mania;
    default: return BeatmapGameMode::Standard;
  }
}

// 0 to 2; none exactly on the far line.
std::optional<int> Third(float value, float first, float second) {
  if (value < first) return 0;
  if (value < second) return 1;
  if (value > second) return 2;
  return {};
}

// 1 to 9, as on a number pad.
int KeyNumber(Vec2 position) {
  const std::optional<int> column = Third(position.x, 213, 426), row = Third(position.y, 160, 320);
  // Rows count from the top of the field but keys from the bottom. Position (100, 400) is column
  // 0, row 2, so key 1; (100, 100) is row 0, so key 7. A position exactly on a far line gets the
  // middle key.
  return column && row ? (2 - *row) * 3 + *column + 1 : kMiddle;
}

class HitObjectConverter {
 public:
  explicit HitObjectConverter(ConvertedBeatMap& map) : map_(map) {}

  void Convert(const std::shared_ptr<const BeatmapHitObject>& source) {
    const float beatLength = BeatLengthAt(source->Time);
    HitObjectPtr object = Make(*source, beatLength);
    object->startTime = source->Time;
    object->hitSound = source->HitSound;
    object->newCombo = source->NewCombo;
    object->beatLength = beatLength;
    object->source = source;
    object->key = map_.record.Source == "ubeat" ? kFirstKey - 1 + KeyNumber(source->Position) : DrawKey();
    // Must run before the push, since it takes the last two entries of the list as the objects
    // before this one.
    AvoidThirdInARow(*object);
    map_.HitObjects.push_back(std::move(object));
  }

 private:
  HitObjectPtr Make(const BeatmapHitObject& source, float beatLength) const {
    if (auto* spinner = dynamic_cast<const BeatmapSpinner*>(&source))
      return MakeHold(source.Time, spinner->EndTime, {320, 240}, 0);
    if (auto* slider = dynamic_cast<const BeatmapSlider*>(&source))
      return MakeHold(source.Time, EndOf(*slider, beatLength), source.Position, slider->Repeat);
    auto tap = std::make_shared<ConvertedTap>();
    tap->position = source.Position;
    return tap;
  }

  static HitObjectPtr MakeHold(Decimal start, Decimal end, Vec2 position, int repeatCount) {
    auto hold = std::make_shared<ConvertedHold>();
    hold->duration = end - start;
    hold->endTime = end;
    hold->position = position;
    hold->repeatCount = repeatCount;
    return hold;
  }

  Decimal EndOf(const BeatmapSlider& slider, float beatLength) const {
    if (slider.CurveType == CurveType::LONGNOTE && slider.EndTime > slider.Time) return int(slider.EndTime);
    const float speedPoint = slider.TimingPoint.BeatLength;
    // An inherited point holds a negative percentage: -50 gives velocity 2. With a multiplier of
    // 1.4 that is 280 pixels per beat, so 140 pixels travelled twice last one beat, or 500 ms at a
    // beat length of 500.
    const float velocity = speedPoint >= 0 ? 1 : std::abs(100 / speedPoint);
    const float pixelsPerBeat = map_.record.SliderMultiplier * 100 * velocity;
    const float beats = std::abs(slider.PixelLength * float(slider.Repeat) / pixelsPerBeat);
    return Decimal(slider.Time) + TruncToInt(beats * beatLength);
  }

  float BeatLengthAt(int time) const {
    const auto& points = map_.TimingPoints;
    const auto found = std::find_if(points.rbegin(), points.rend(), [time](const BeatmapTimingPoint& point) {
      return point.Offset <= time && point.Uninherited;
    });
    // Falls back to the first point for times ahead of any uninherited one. front() needs a list
    // that isn't empty, which ConvertBeatmap has checked.
    return found == points.rend() ? points.front().BeatLength : found->BeatLength;
  }

  // Never the same twice.
  int DrawKey() {
    int key = Random::Int(kFirstKey, lastDrawn_ ? kLastKey : kLastKey + 1);
    // One value fewer is drawn once there is a last key, and values from that key up move by one:
    // after 100, a drawn 100 becomes 101 while 99 stays.
    if (lastDrawn_ && key >= lastDrawn_) ++key;
    return lastDrawn_ = key;
  }

  void AvoidThirdInARow(ConvertedHitObject& object) {
    const auto& before = map_.HitObjects;
    // Drawn keys never repeat, so this only changes keys taken from positions. The gap counts from
    // the end of the object before. The loop below needs two draws at most, because the second
    // differs from the first.
    if (before.size() < 2 || object.startTime - before.back()->End() >= kClose) return;
    const int last = before.back()->key, secondLast = before[before.size() - 2]->key;
    while (object.key == last && object.key == secondLast) object.key = DrawKey();
  }

  ConvertedBeatMap& map_;
  int lastDrawn_ = 0;
};

}  // namespace

std::optional<ConvertedBeatMap> ConvertBeatmap(const std::string& path, bool readsHitObjects,
                                               std::string& error) {
  std::optional<BeatmapRecord> record = ReadBeatmap(path, readsHitObjects, error);
  if (!record) return {};
  // A file with no version line passes as 14, but a header without a readable number is refused.
  if (!ParseInt(record->FormatVersion.value_or("14"))) error = "the format's version is missing";
  if (record->TimingPoints.empty()) error = "it has no timing points";
  if (!error.empty()) return {};
  // Also the case when hit objects weren't asked for. The circle keeps its default time of 0.
  if (record->HitObjects.empty()) {
    auto circle = std::make_shared<BeatmapCircle>();
    circle->NewCombo = true;
    record->HitObjects.push_back(std::move(circle));
  }

  ConvertedBeatMap map;
  map.FilePath = path;
  map.Title = record->Title;
  map.Artist = record->Artist;
  map.Creator = record->Creator;
  map.Version = record->Version;
  map.Tags = record->Tags;
  // These paths are never empty: without a file name they are just "/".
  map.SongPath = "/" + record->AudioFileName;
  map.Background = "/" + record->Background;
  map.Video = "/" + record->Video;
  map.VideoStartUp = record->VideoStartUp;
  map.HPDrainRate = record->HpDrainRate;
  map.OverallDifficulty = record->OverallDifficulty;
  map.ApproachRate = record->ApproachRate;
  map.SliderMultiplier = record->SliderMultiplier;
  map.CircleSize = std::max(record->CircleSize, ubeatBeatMap::CircleSizeBase);
  map.osuBeatmapType = record->Mode;
  map.Osu_Gamemode = ModeOf(record->Mode);
  map.TimingPoints = record->TimingPoints;
  map.BPM = map.TimingPoints.front().BeatLength;
  // EndOf divides by this value. Only the record is changed; the map keeps the 0 it was given
  // above.
  if (record->SliderMultiplier == 0) record->SliderMultiplier = 1;
  map.record = std::move(*record);
  if (!readsHitObjects) return map;

  HitObjectConverter converter(map);
  for (const auto& source : map.record.HitObjects) converter.Convert(source);
  return map;
}

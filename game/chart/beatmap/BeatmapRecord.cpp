/*
 * Turns a record into labelled text by sending each field through the overload of Shown that fits
 * its type; ReadBeatmap writes the result to the log.
 */
#include "game/chart/beatmap/BeatmapRecord.h"

#include "engine/core/Numbers.h"

namespace {

std::string Shown(const std::string& text) { return text; }
std::string Shown(int64_t value) { return std::to_string(value); }
std::string Shown(int value) { return std::to_string(value); }
std::string Shown(float value) { return ToText(value); }
std::string Shown(bool value) { return ToText(value); }
// Takes vectors of any element type, so timing points, colours and hit objects need no text form
// of their own.
template <class T>
std::string Shown(const std::vector<T>& list) {
  return std::to_string(list.size());
}

}  // namespace

std::string BeatmapRecord::Dump() const {
  std::string text;
  // The lambda is generic, so the overload is chosen at compile time for each call. A field of a
  // type without a clear match, such as double, wouldn't compile until Shown gets an overload for
  // it.
  const auto line = [&text](const char* label, const auto& value) {
    text.append(label).append(": ").append(Shown(value)).append("\n");
  };
  // A missing version and an empty one look the same in the text.
  line("FormatVersion", FormatVersion.value_or(""));
  line("AudioFileName", AudioFileName);
  line("AudioLeadIn", AudioLeadIn);
  line("PreviewTime", PreviewTime);
  line("Countdown", Countdown);
  line("SampleSet", SampleSet);
  line("StackLeniency", StackLeniency);
  line("Mode", Mode);
  line("LetterBoxInBreaks", LetterBoxInBreaks);
  line("WidescreenStoryboard", WidescreenStoryboard);
  line("Video", Video);
  line("VideoStartUp", VideoStartUp);
  line("Breaks", Breaks);
  line("Bookmarks", Bookmarks);
  line("DistanceSpacing", DistanceSpacing);
  line("BeatDivisor", BeatDivisor);
  line("GridSize", GridSize);
  line("TimelineZoom", TimelineZoom);
  line("Title", Title);
  line("Artist", Artist);
  line("Creator", Creator);
  line("Version", Version);
  line("Source", Source);
  line("Tags", Tags);
  line("BeatmapID", BeatmapID);
  line("BeatmapSetID", BeatmapSetID);
  line("HpDrainRate", HpDrainRate);
  line("CircleSize", CircleSize);
  line("OverallDifficulty", OverallDifficulty);
  line("ApproachRate", ApproachRate);
  line("SliderMultiplier", SliderMultiplier);
  line("SliderTickRate", SliderTickRate);
  line("TimingPoints", TimingPoints);
  line("Colours", Colours);
  line("HitObjects", HitObjects);
  line("Background", Background);
  line("MaxX", MaxX);
  line("MaxY", MaxY);
  line("MinX", MinX);
  line("MinY", MinY);
  return text;
}

/*
 * Reads a beatmap line by line into a BeatmapRecord. ReadBeatmap loads and cleans the text, then
 * feeds the lines in order to a BeatmapFileReader, which remembers the current section and picks
 * the parser by it. Order matters within the file too: a hit object needs a timing point ahead of
 * it, and a slider takes a copy of the one that sets its speed. A parser that meets something it
 * can't accept throws a ChartError, which ends the reading and becomes an error with the line's
 * number.
 */
#include "game/chart/beatmap/BeatmapFileReader.h"

#include <algorithm>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Trim.h"
#include "engine/core/Unicode.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/chart/ChartError.h"

namespace {

using Pieces = std::vector<std::string>;

constexpr size_t kMostBytes = 16 << 20;  // they may hold a film of pictures, which is skipped
constexpr size_t kMostTimingPoints = 20'000;

int Int(const std::string& text) { return ParseInt(text).value_or(0); }
bool Flag(const std::string& text) { return Trim(text) == "1" || ToLower(Trim(text)) == "true"; }

float Float(const std::string& text) {
  // A comma makes the whole value 0, so "1,5" is read neither as 1 nor as 1.5.
  const bool hasThousands = text.find(',') != text.npos;
  return hasThousands ? 0 : ParseFloat(text).value_or(0);
}

// Huge numbers are an old way to say "at once".
float PositionFloat(const std::string& text) { return text.find("1E+") != text.npos ? 1 : Float(text); }

std::string WithoutQuotes(std::string text) {
  std::erase(text, '"');
  return text;
}

CurveType CurveTypeOf(const std::string& letter) {
  const std::string name = ToLower(Trim(letter));
  if (name == "b") return CurveType::BREZIER;
  if (name == "c") return CurveType::CATMULL;
  if (name == "l") return CurveType::LINEAR;
  if (name == "p") return CurveType::PASSTHROUGH;
  return CurveType::NONE;
}

class BeatmapFileReader {
 public:
  BeatmapRecord record;

  void ReadLine(const std::string& line) {
    if (line.starts_with('[')) {
      // Kept with its brackets and compared as a whole below. Lines of a section that isn't listed
      // there are ignored.
      section_ = ToLower(line);
      return;
    }
    // Not a return: the same line goes on to ReadKey, which takes the version from it.
    if (line.starts_with("osu file")) section_ = "osu";
    if (section_ == "osu" || section_ == "[general]" || section_ == "[metadata]" ||
        section_ == "[difficulty]")
      ReadKey(line);
    else if (section_ == "[events]")
      ReadEvent(Split(Trim(line), ","));
    else if (section_ == "[timingpoints]")
      ReadTimingPoint(Split(line, ","));
    else if (section_ == "[hitobjects]")
      ReadHitObject(Split(line, ","));
  }

  bool IsAtHitObjects() const { return section_ == "[hitobjects]"; }

 private:
  // "osu file format v14"
  static std::string VersionOf(const std::string& header) {
    constexpr std::string_view kBefore = "osu file format v";
    if (!header.starts_with(kBefore)) return "";
    const std::string rest = header.substr(kBefore.size());
    // "osu file format v14" gives "14". Digits up to the end make the find return npos, and substr
    // then keeps all of them.
    return rest.substr(0, rest.find_first_not_of("0123456789"));
  }

  void ReadKey(const std::string& line) {
    if (const std::string header = ToLower(line); header.starts_with("osu file")) {
      record.FormatVersion = VersionOf(header);
      return;
    }
    const Pieces pieces = Split(line, ":");
    // Only the part under the file's header line may hold lines without a colon; in the other key
    // sections they fail the file.
    if (pieces.size() < 2 && section_ == "osu") return;
    if (pieces.size() < 2) throw ChartError("a ':' is missing");
    const std::string key = ToLower(Trim(pieces[0]));
    const std::string value(Trim(pieces[1]));
    if (key == "audiofilename") record.AudioFileName = value;
    if (key == "audioleadin") record.AudioLeadIn = Int(value);
    if (key == "mode") record.Mode = Int(value);
    if (key == "title") record.Title = value;
    if (key == "artist") record.Artist = value;
    if (key == "creator") record.Creator = value;
    if (key == "version") record.Version = value;
    if (key == "source") record.Source = value;
    if (key == "tags") record.Tags = Split(value, " ");
    if (key == "hpdrainrate") record.HpDrainRate = Float(value);
    if (key == "circlesize") record.CircleSize = Float(value);
    if (key == "overalldifficulty") record.OverallDifficulty = Float(value);
    if (key == "approachrate") record.ApproachRate = Float(value);
    if (key == "slidermultiplier") record.SliderMultiplier = Float(value);
    if (key == "slidertickrate") record.SliderTickRate = Float(value);
  }

  void ReadEvent(const Pieces& pieces) {
    if (pieces.size() < 3) return;
    if (pieces[0] == "0") {
      const std::string picture = WithoutQuotes(pieces[2]), name = ToLower(picture);
      // The ending is checked in lower case, but the name is stored as written. Another kind of
      // file leaves an earlier background in place.
      if (name.ends_with(".jpg") || name.ends_with(".png")) record.Background = picture;
    } else if (pieces[0] == "Video") {
      record.Video = WithoutQuotes(pieces[2]);
      record.VideoStartUp = Int(pieces[1]);
    } else if (pieces[0] == "2") {
      record.Breaks.push_back({Int(pieces[1]), Int(pieces[2])});
    }
  }

  void ReadTimingPoint(const Pieces& pieces) {
    // Two values are enough, but a third calls for all six, because the block below reads up to
    // pieces[5].
    if (pieces.size() < 2 || (pieces.size() > 2 && pieces.size() < 6))
      throw ChartError("a timing point of " + std::to_string(pieces.size()) + " values");
    if (record.TimingPoints.size() >= kMostTimingPoints) throw ChartError("too many timing points");
    BeatmapTimingPoint point{Int(pieces[0]), PositionFloat(pieces[1])};
    if (pieces.size() > 2) {
      point.Meter = Int(pieces[2]);
      point.SampleSet = Int(pieces[3]);
      point.SampleIndex = Int(pieces[4]);
      point.Volume = Int(pieces[5]);
      // Without a seventh value the sign decides: a beat length of 500 is uninherited, -50 is
      // inherited.
      point.Uninherited = pieces.size() > 6 ? Flag(pieces[6]) : point.BeatLength > 0;
      point.Kiai = pieces.size() > 7 && Flag(pieces[7]);
    }
    record.TimingPoints.push_back(point);
  }

  void ReadHitObject(const Pieces& pieces) {
    if (pieces.size() < 5) return;
    const int type = Int(pieces[3]);
    std::shared_ptr<BeatmapHitObject> object;
    // The type is a set of bits, and the first match decides the kind. Bit 4 is no kind but marks
    // a new combo: 5 is a circle with one, 6 a slider with one, 12 a spinner with one.
    if (type & 1)
      object = std::make_shared<BeatmapCircle>();
    else if (type & 2)
      object = ReadSlider(pieces, false);
    else if (type & 8)
      object = ReadSpinner(pieces);
    else if (type & 128)
      object = ReadSlider(pieces, true);
    else
      return;
    // Must stay ahead of SpeedPointAt, which falls back to the first timing point and so needs
    // one.
    if (record.TimingPoints.empty()) throw ChartError("a hit object ahead of all timing points");
    if (record.HitObjects.size() >= kMostNotes) throw ChartError("too many hit objects");

    object->Position = {PositionFloat(pieces[0]), PositionFloat(pieces[1])};
    object->Time = Int(pieces[2]);
    object->HitSound = Int(pieces[4]);
    object->NewCombo = type & 4;
    // Only timing points read so far can be found, and the slider gets its own copy, so later
    // growth of the list doesn't affect it.
    if (auto* slider = dynamic_cast<BeatmapSlider*>(object.get()))
      slider->TimingPoint = SpeedPointAt(object->Time);
    record.MaxX = std::max(record.MaxX, object->Position.x);
    record.MaxY = std::max(record.MaxY, object->Position.y);
    record.MinX = std::min(record.MinX, object->Position.x);
    record.MinY = std::min(record.MinY, object->Position.y);
    record.HitObjects.push_back(std::move(object));
  }

  static std::shared_ptr<BeatmapSlider> ReadSlider(const Pieces& pieces, bool isLongNote) {
    auto slider = std::make_shared<BeatmapSlider>();
    if (isLongNote && pieces.size() < 6) throw ChartError("a long note without an end");
    if (pieces.size() > 5) {
      const Pieces curve = Split(pieces[5], "|");
      slider->CurveType = isLongNote ? CurveType::LONGNOTE : CurveTypeOf(curve[0]);
      // The end is what stands before the first colon: "1500:0:0:0" gives 1500.
      if (isLongNote) slider->EndTime = Int(pieces[5].substr(0, pieces[5].find(':')));
      // Piece 0 is the letter of the curve. "B|200:200|250:200" gives the points (200, 200) and
      // (250, 200); pieces that aren't pairs are skipped.
      for (size_t i = 1; i < curve.size(); ++i) {
        const Pieces point = Split(curve[i], ":");
        if (point.size() == 2)
          slider->CurvePoints.push_back({PositionFloat(point[0]), PositionFloat(point[1])});
      }
    }
    if (pieces.size() > 6) slider->Repeat = Int(pieces[6]);
    // Only the first six characters count: "140.000123" is read as "140.00".
    if (pieces.size() > 7) slider->PixelLength = PositionFloat(pieces[7].substr(0, 6));
    return slider;
  }

  static std::shared_ptr<BeatmapSpinner> ReadSpinner(const Pieces& pieces) {
    auto spinner = std::make_shared<BeatmapSpinner>();
    if (pieces.size() > 5) spinner->EndTime = Int(pieces[5]);
    return spinner;
  }

  // The inherited point in force, which sets the speed of sliders.
  const BeatmapTimingPoint& SpeedPointAt(int time) const {
    const auto& points = record.TimingPoints;
    const auto found = std::find_if(points.rbegin(), points.rend(), [time](const BeatmapTimingPoint& point) {
      return point.Offset <= time && !point.Uninherited;
    });
    // The first point may be an uninherited one; its positive beat length then means normal speed
    // to the converter.
    return found == points.rend() ? points.front() : *found;
  }

  // Matches no section, so lines ahead of the first header are ignored.
  std::string section_ = "version";
};

}  // namespace

std::optional<BeatmapRecord> ReadBeatmap(const std::string& path, bool readsHitObjects, std::string& error) {
  error.clear();
  std::optional<std::string> text = Files::Read(path, kMostBytes);
  if (!text) {
    error = "can't be read, or is too big";
    return {};
  }
  // The UTF-8 byte order mark would keep the first line from starting with "osu file".
  if (text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
  // A carriage return left at the end of "[General]" would stop the section from matching.
  std::erase(*text, '\r');

  BeatmapFileReader reader;
  const Pieces lines = Split(*text, "\n");
  // Without hit objects the loop ends right after their section's header has been read.
  for (size_t i = 0; i < lines.size() && (readsHitObjects || !reader.IsAtHitObjects()); ++i) {
    if (Trim(lines[i]).empty()) continue;
    try {
      reader.ReadLine(lines[i]);
    } catch (const ChartError& problem) {
      // Blank lines are skipped but still counted, so the number fits the file as an editor shows
      // it.
      error = "line " + std::to_string(i + 1) + ": " + problem.what();
      return {};
    }
  }
  DebugLog::Log("Beatmap parsed successfully! " + path + reader.record.Dump());
  // A member isn't moved on return by itself; without std::move the whole record would be copied.
  return std::move(reader.record);
}

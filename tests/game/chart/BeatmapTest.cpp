/*
 * Feeds small beatmap texts to the reader and the converter and compares what comes out.
 * ReadBeatmap gives a record of the sections, timing points and hit objects, while ConvertBeatmap
 * gives taps and holds on numbered keys. Both work on a file, so each text is first written to the
 * same path in the data folder, over the one before. Both report failure by an empty result and a
 * message in `error`.
 */
#include "engine/storage/Files.h"
#include "game/chart/beatmap/BeatmapConverter.h"
#include "game/chart/beatmap/BeatmapFileReader.h"
#include "tests/game/GameTest.h"

namespace {

struct Beatmap : GameTest {
  std::string path, error;

  void SetUp() override {
    GameTest::SetUp();
    path = Files::Data() + "/song.txt";
  }
  BeatmapRecord Read(const std::string& text, bool readsHitObjects = true) {
    Files::Write(path, text);
    const auto record = ReadBeatmap(path, readsHitObjects, error);
    EXPECT_TRUE(record) << error;
    // An empty record stands in after a failure, so the test reports the message and goes on
    // without reading from an empty optional.
    return record.value_or(BeatmapRecord());
  }
  ConvertedBeatMap Convert(const std::string& text, bool readsHitObjects = true) {
    Files::Write(path, text);
    const auto map = ConvertBeatmap(path, readsHitObjects, error);
    EXPECT_TRUE(map) << error;
    return map.value_or(ConvertedBeatMap());
  }
};

const std::string kSong =
    "\xEF\xBB\xBFosu file format v14\r\n\r\n"
    "[GENERAL]\r\nAudioFilename: tide.mp3\r\nMODE: 3\r\nAudioLeadIn: soon\r\n"
    "[Metadata]\r\nTitle:Tide: the second\r\nSource:ubeat\r\nTags:sea  night\r\n"
    "[Difficulty]\r\nSliderMultiplier:1.4\r\nCircleSize:4\r\nHPDrainRate:1,5\r\n"
    "[Events]\r\n0,0,\"Sea.PNG\",0,0\r\nVideo,-50,\"sea.avi\"\r\nvideo,9,\"no.avi\"\r\n2,1000,2000\r\n"
    "[Colours]\r\nCombo1 : 1,2,3\r\n"
    "[TimingPoints]\r\n0,500,4,2,1,60,1,0\r\n1000,-50,4,2,1,60,0,1\r\n9000,1E+30\r\n"
    "[HitObjects]\r\n";

}  // namespace

TEST_F(Beatmap, ReadsWhatSongsNeed) {
  // The last two lines, one without a type and one too short, are skipped without an error, which
  // leaves four objects.
  const BeatmapRecord map = Read(kSong +
                                 "100,100,500,1,2\n"
                                 "300,200,1500,6,0,B|310:210|bad|320:220,2,123.456789\n"
                                 "256,192,3000,12,0,4000\n"
                                 "500,400,5000,128,0,5600:0:0\n"
                                 "1,1,1,0,0\n"
                                 "1,1\n");
  EXPECT_EQ(map.FormatVersion, "14");
  EXPECT_EQ(map.AudioFileName, "tide.mp3");
  // "soon" isn't a number and gives 0, as does the "1,5" of the drain rate.
  EXPECT_EQ(map.AudioLeadIn, 0);
  // The value ends at its second colon.
  EXPECT_EQ(map.Title, "Tide");
  // Two blanks in a row leave an empty tag between them.
  EXPECT_EQ(map.Tags, (std::vector<std::string>{"sea", "", "night"}));
  EXPECT_EQ(map.HpDrainRate, 0);
  EXPECT_EQ(map.Background, "Sea.PNG");
  EXPECT_EQ(map.Video, "sea.avi");
  EXPECT_EQ(map.VideoStartUp, -50);
  EXPECT_EQ(map.Breaks.at(0).EndTime, 2000);
  EXPECT_EQ(map.TimingPoints.at(2).BeatLength, 1);
  EXPECT_EQ(map.MaxX, 500);
  EXPECT_EQ(map.MinY, 0);

  ASSERT_EQ(map.HitObjects.size(), 4u);
  auto* slider = dynamic_cast<const BeatmapSlider*>(map.HitObjects[1].get());
  ASSERT_TRUE(slider);
  // The type is a sum of bits: 6 is 2 for a slider and 4 for a new combo. Likewise 12 is a spinner
  // with a new combo, and 128 is a long note.
  EXPECT_TRUE(slider->NewCombo);
  EXPECT_EQ(slider->CurveType, CurveType::BREZIER);
  // The point that can't be read is left out and the others stay in order.
  EXPECT_EQ(slider->CurvePoints, (std::vector<CurvePoint>{{310, 210}, {320, 220}}));
  // Cut off, not rounded, which would give 123.46.
  EXPECT_EQ(slider->PixelLength, 123.45f);
  // The slider starts at 1500, so the point at 1000 is the latest that applies to it.
  EXPECT_EQ(slider->TimingPoint.Offset, 1000);
  auto* spinner = dynamic_cast<const BeatmapSpinner*>(map.HitObjects[2].get());
  ASSERT_TRUE(spinner);
  EXPECT_EQ(spinner->EndTime, 4000);
  // A long note is kept as a slider whose end is the first number of its sixth field.
  auto* longNote = dynamic_cast<const BeatmapSlider*>(map.HitObjects[3].get());
  ASSERT_TRUE(longNote);
  EXPECT_EQ(longNote->EndTime, 5600);

  // Without hit objects their lines aren't even parsed, so this broken one does no harm.
  EXPECT_TRUE(Read(kSong + "never,read,1,1,1\n", false).HitObjects.empty());
}

TEST_F(Beatmap, TellsWhatIsWrongAndWhere) {
  const std::pair<std::string, std::string> cases[] = {
      {"[General]\nMode 3", "line 2: a ':' is missing"},
      {"[TimingPoints]\n\n5", "line 3: a timing point of 1 values"},
      {"[TimingPoints]\n0,500,4,2,1", "line 2: a timing point of 5 values"},
      {"[HitObjects]\n1,1,1,1,0", "line 2: a hit object ahead of all timing points"},
      {kSong + "1,1,1,128,0", "line 27: a long note without an end"},
      {std::string(17 << 20, 'x'), "can't be read, or is too big"},
  };
  for (const auto& [text, wanted] : cases) {
    Files::Write(path, text);
    EXPECT_FALSE(ReadBeatmap(path, true, error));
    EXPECT_EQ(error, wanted);
  }
  std::string many = "[TimingPoints]\n";
  for (int i = 0; i < 20'001; ++i) many += "1,1\n";
  Files::Write(path, many);
  EXPECT_FALSE(ConvertBeatmap(path, true, error));
  EXPECT_EQ(error, "line 20002: too many timing points");
  Files::Write(path, "osu file format\n[TimingPoints]\n0,500");
  EXPECT_FALSE(ConvertBeatmap(path, true, error));
  EXPECT_EQ(error, "the format's version is missing");
  Files::Write(path, "[General]");
  EXPECT_FALSE(ConvertBeatmap(path, true, error));
  EXPECT_EQ(error, "it has no timing points");
}

TEST_F(Beatmap, BecomesTapsAndHoldsOfNineKeys) {
  const ConvertedBeatMap map = Convert(kSong +
                                       "100,100,500,1,2\n"
                                       "300,200,1500,2,0,L|310:210,2,140\n"
                                       "256,192,3000,12,0,4000\n"
                                       "500,400,5000,128,0,5600:0:0\n"
                                       "426,100,6000,1,0\n");
  EXPECT_EQ(map.Osu_Gamemode, BeatmapGameMode::Mania);
  EXPECT_EQ(map.SongPath, "/tide.mp3");
  EXPECT_EQ(map.BPM, 500);
  EXPECT_EQ(map.CircleSize, 4);
  std::vector<std::vector<int>> notes;
  // Each note becomes its key, start and end, and a tap ends where it starts. For the slider, 1.4
  // × 100 pixels a beat at double speed make 280, as much as 140 pixels twice, so it lasts one
  // beat of 500 ms: 1500 to 2000.
  for (const auto& note : map.HitObjects)
    notes.push_back({note->key, note->startTime.ToInt().value(), note->End().ToInt().value()});
  // The slider runs twice along one beat, at double speed.
  EXPECT_EQ(notes,
            (std::vector<std::vector<int>>{
                {103, 500, 500}, {101, 1500, 2000}, {101, 3000, 4000}, {99, 5000, 5600}, {101, 6000, 6000}}));
  // The point at 1000 only changes the speed, so the beat still comes from the one at 0.
  EXPECT_EQ(map.HitObjects[1]->beatLength, 500);

  EXPECT_TRUE(Convert(kSong, false).HitObjects.empty());
  // A song whose section of hit objects is empty still gets one note.
  EXPECT_EQ(Convert(kSong).HitObjects.size(), 1u);
}

TEST_F(Beatmap, DrawnKeysDontRepeat) {
  std::string text = "[TimingPoints]\n0,500\n[HitObjects]\n";
  for (int i = 0; i < 500; ++i) text += "0,0," + std::to_string(i * 200) + ",1,0\n";
  const ConvertedBeatMap map = Convert(text);
  // Indexed by the key itself, so it needs room for 105.
  std::vector<int> count(106);
  int last = 0;
  for (const auto& note : map.HitObjects) {
    // Must stop the test here, because the key is used as an index just below. The first note
    // passes the comparison, as 0 is no key.
    ASSERT_TRUE(note->key >= 97 && note->key <= 105 && note->key != last) << note->key;
    last = note->key;
    ++count[last];
  }
  // 500 notes on nine keys make about 55 each, so 20 leaves ample room for chance.
  for (int key = 97; key <= 105; ++key) EXPECT_GT(count[key], 20) << key;
}

TEST_F(Beatmap, TimingPointsAreFoundByTime) {
  ubeatBeatMap map;
  EXPECT_FALSE(map.TimingPointAt(0));
  EXPECT_FALSE(map.TimingPointAfter(0));
  EXPECT_FALSE(map.BeatPointAt(0, true));
  // A positive length starts a new beat, while the negative one at 200 only changes the speed of
  // the beat before it.
  map.TimingPoints = {{100, 500, 3}, {200, -50}, {300, 400}};
  const auto offset = [](const std::optional<BeatmapTimingPoint>& point) {
    return point ? point->Offset : -1;
  };
  struct Case {
    int time, at, after, inherited, beat;
  };
  // Columns after the time are offsets, with -1 for none. Time 0 lies ahead of all points and
  // still gets the first, so the next one is at 200. At 250 the point in force is 200, but the
  // beat is still that of 100, as 200 has none of its own.
  for (const Case& wanted : {Case{0, 100, 100, 200, 100},
                             {100, 100, 200, 200, 100},
                             {250, 200, 300, -1, 100},
                             {300, 300, -1, -1, 300}}) {
    EXPECT_EQ(offset(map.TimingPointAt(wanted.time)), wanted.at) << wanted.time;
    EXPECT_EQ(offset(map.TimingPointAfter(wanted.time)), wanted.after) << wanted.time;
    EXPECT_EQ(offset(map.InheritedPointFrom(wanted.time)), wanted.inherited) << wanted.time;
    EXPECT_EQ(offset(map.BeatPointAt(wanted.time, false)), wanted.beat) << wanted.time;
  }
  // With true, the length comes back as -100, which in this format means unchanged speed, while
  // the meter is still that of the first point.
  EXPECT_EQ(map.BeatPointAt(0, true)->BeatLength, -100);
  EXPECT_EQ(map.BeatPointAt(0, true)->Meter, 3);
  EXPECT_EQ(offset(map.BeatPointAt(300, true)), 100);
}

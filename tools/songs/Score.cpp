/*
 * Turns the text of a song into a Score with times in seconds. ReadLine collects the lines into
 * settings and blocks, where a block can take over the lines of earlier ones. Read then goes
 * through the sections twice: PlaceHarmony lays out all chords, and Place puts notes, cues and
 * voices on top of them. Positions are counted in beats until Time, which knows tempo and swing,
 * turns them into seconds. The key and the bar counter are shared state that moves along with the
 * sections.
 */
#include "tools/songs/Score.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

#include "tools/songs/Sound.h"

using Words = std::vector<std::string>;

static Words Split(const std::string& text) {
  std::istringstream stream(text);
  Words words;
  for (std::string word; stream >> word;) words.push_back(word);
  return words;
}

// Its bars. "%" is the bar before once more.
static Words Bars(const std::string& text) {
  Words bars;
  std::istringstream stream(text);
  for (std::string bar; std::getline(stream, bar, '|');) {
    Words words = Split(bar);
    // Empty pieces don't count, so a bar line at the start or end of a line does no harm.
    if (words.empty()) continue;
    std::string joined;
    for (auto& word : words) joined += (joined.empty() ? "" : " ") + word;
    // The bar before is already written out, so "C | % | %" gives C three times.
    if (joined == "%" && !bars.empty()) joined = bars.back();
    bars.push_back(joined);
  }
  return bars;
}

// A note in a bar that is cut into equal steps, a character each.
struct Mark {
  double at, length;  // as parts of the bar
  char sign;
  int shift;  // semitones, by ^ and _ before it
};

// Cuts a bar into marks. "5--." has four steps and gives one mark at 0 with length 0.75. "--5-"
// gives a "-" of length 0.5, which lengthens a note from before, and a 5 at 0.5 with length 0.5.
static std::vector<Mark> Marks(const std::string& bar) {
  int steps = 0;
  // Spaces only group the steps, and ^ and _ belong to the sign after them.
  for (char c : bar) steps += c != ' ' && c != '^' && c != '_';
  // Allowed are the divisors of 48, such as 12, 16 and 24, and also 32.
  if (48 % steps && steps != 32) {  // a slip of the pen, as a rule
    throw std::runtime_error("a bar of " + std::to_string(steps) + " steps: " + bar);
  }
  std::vector<Mark> marks;
  int step = 0, shift = 0;
  bool rests = true;
  for (char c : bar) {
    if (c == ' ') continue;
    if (c == '^' || c == '_') {
      // Signs add up: "^^5" is two semitones higher.
      shift += c == '^' ? 1 : -1;
      continue;
    }
    if (c == '-') {
      if (step == 0 && rests) marks.push_back({0, 0, '-', 0});  // goes on from the bar before
      marks.back().length += 1.0 / steps;
    } else if (c != '.') {
      marks.push_back({double(step) / steps, 1.0 / steps, c, shift});
    }
    rests = c == '.';
    shift = 0;
    step++;
  }
  return marks;
}

// A groove or section: lines by the name of what they are for.
struct Block {
  std::string name;
  int bars = 0;  // 0 for a groove
  // Sorted by name, so lines are placed in that order and not as they stand in the file.
  std::map<std::string, std::string> lines;
  std::vector<std::pair<std::string, std::string>> voices;  // in turns
  std::vector<std::string> cues;
};

// Serves for one file: Read adds to the fields and doesn't reset them.
class ScoreReader {
 public:
  explicit ScoreReader(const std::string& file) : file_(file) {}
  Score Read();

 private:
  void ReadLine(const std::string& line);
  void ReadHead(const std::string& word, const std::string& rest);
  void PlaceHarmony(const Block& section);
  void Place(const Block& section);
  void PlaceVoices(const Block& section);
  void PlacePart(Part& part, const Words& bars, int count);
  void PlaceDrums(Part& kit, int drum, const Words& bars, int count);
  const Chord& ChordAt(double beat) const;
  const Chord& NextChord(double beat) const;
  double Time(double beat) const;

  std::string file_;
  Score score_;
  // Set by the head, then by each section that names a key; it holds until the next one that does.
  Key key_;
  double swingUnit_ = 0, swing_ = 0.5;  // beats that are bent together, and where their middle falls
  std::vector<Block> blocks_;           // the last one is being read
  std::set<std::string> own_;           // lines that it has begun itself, in place of those it took over
  int bar_ = 0;                         // of the song, from 0
  std::vector<std::pair<double, Chord>> chords_;  // by beat
};

// These names can begin a line in a block; such a line goes to the drums of the band. The kick
// must keep 36, as the mix looks for that number when it ducks the other parts.
static const std::map<std::string, int> kDrums = {
    {"kick", 36},     {"rim", 37},     {"snare", 38},   {"clap", 39},     {"swirl", 40},     {"hat", 42},
    {"pedal", 44},    {"open", 46},    {"ride", 51},    {"bell", 53},     {"crash", 49},     {"splash", 55},
    {"tomlow", 43},   {"tom", 47},     {"tomhigh", 50}, {"tamb", 54},     {"cowbell", 56},   {"shaker", 82},
    {"cabasa", 69},   {"maracas", 70}, {"conga", 63},   {"congalow", 64}, {"congamute", 62}, {"bongo", 60},
    {"bongolow", 61}, {"timbale", 65}, {"agogo", 67},   {"clave", 75},    {"block", 76},     {"blocklow", 77},
    {"triangle", 81}, {"guiro", 73},
};

// Of a singer who makes them with the mouth.
static const std::map<char, int> kMouthDrums = {
    {'k', 36}, {'s', 38}, {'c', 39}, {'r', 37}, {'h', 42}, {'o', 46}, {'t', 47}, {'T', 43}, {'b', 60},
    {'B', 61}, {'w', 56}, {'m', 54}, {'g', 63}, {'G', 64}, {'v', 75}, {'z', 82}, {'x', 49}, {'i', 81},
};

// The tonic lies where the singer is at ease.
static const std::map<std::string, int> kLowest = {
    {"fox", 57},  {"crab", 47},     {"heron", 45},   {"tomcat", 50}, {"owl", 57},   {"cod", 38},
    {"frog", 47}, {"hedgehog", 52}, {"octopus", 57}, {"bat", 62},    {"snail", 47},
};

// The first tonic at or above the singer's lowest. For the fox, 57, in D it is 57 + (2 - 9 + 12) %
// 12 = 62. An unknown singer throws.
static int TonicOf(const std::string& singer, const Key& key) {
  const int low = kLowest.at(singer);
  return low + (key.tonic - low % 12 + 12) % 12;
}

// Of the scale, as it is written: 1 is the tonic.
static int StepOf(char sign) {
  static const std::string kSteps = "vwxyz123456789abcdef";
  const size_t step = kSteps.find(sign);
  if (step == std::string::npos) throw std::runtime_error(std::string("no such step of the scale: ") + sign);
  // "1" is at index 5 and becomes 0, "z" is -1, "8" is the octave, 7, and "f" is two octaves up,
  // 14.
  return int(step) - 5;
}

// Seconds from the start of the song. Its beats may be fractions, and lengths have to be taken as
// the difference of two times, since swing stretches some parts of a beat and squeezes others.
double ScoreReader::Time(double beat) const {
  if (swingUnit_ > 0) {
    // The small addition keeps a beat that rounding left just below a unit's start from counting
    // as the end of the unit before.
    double start = floor(beat / swingUnit_ + 1e-9) * swingUnit_, part = (beat - start) / swingUnit_;
    // Bends the two halves of the unit and leaves its ends in place. With a unit of one beat and a
    // swing of 0.6, beat 2.5 moves to 2.6 and 2.25 to 2.3.
    part = part < 0.5 ? part * 2 * swing_ : swing_ + (part - 0.5) * 2 * (1 - swing_);
    beat = start + part * swingUnit_;
  }
  // In a loop mix the loop's length sets the tempo and bpm isn't used: with 4 s and four beats a
  // bar, a beat lasts 4 / 8 = 0.5 s.
  return beat * (score_.loop > 0 ? score_.loop / (2 * score_.beats) : 60.0 / score_.bpm);
}

Score ScoreReader::Read() {
  std::ifstream stream(file_);
  if (!stream) throw std::runtime_error(file_ + ": can't read it");
  score_.lyrics = ReadLyrics(std::filesystem::path(file_).replace_filename("lyrics.txt"));
  int number = 0;
  try {
    for (std::string line; std::getline(stream, line);) {
      number++;
      // "# " begins a remark; C# minor doesn't.
      if (size_t remark = line.find("# ");
          remark != std::string::npos && (!remark || line[remark - 1] == ' ')) {
        line.resize(remark);
      }
      ReadLine(line);
    }
  } catch (std::exception& error) {
    // Puts file and line before the message, so the functions below needn't know where they are.
    throw std::runtime_error(file_ + ":" + std::to_string(number) + ": " + error.what());
  }
  // Basses look ahead to the next chord, so all chords come first.
  for (auto place : {&ScoreReader::PlaceHarmony, &ScoreReader::Place}) {
    // Both passes count bars from the start, so that chords and notes meet at the same beats.
    bar_ = 0;
    for (const Block& block : blocks_) {
      // Grooves take no time of their own; they are heard only through sections that take over
      // their lines.
      if (!block.bars) continue;
      try {
        (this->*place)(block);
      } catch (std::exception& error) {
        throw std::runtime_error(file_ + ": section " + block.name + ": " + error.what());
      }
      bar_ += block.bars;
    }
  }
  score_.id = file_.substr(file_.rfind('/') + 1);
  score_.id.resize(score_.id.rfind('.'));
  // The bars hold the start of each bar and, from here, the end of the last, which is the song's
  // length without what rings on.
  score_.bars.push_back(Time(bar_ * score_.beats));
  // Only songs with singers need a preview.
  if (!score_.sung.empty() &&
      std::none_of(score_.passages.begin(), score_.passages.end(),
                   [&](const Passage& passage) { return passage.name == score_.preview; })) {
    throw std::runtime_error("the preview is no section: \"" + score_.preview + "\"");
  }
  for (Part& part : score_.parts) {
    // Notes come in line by line, and several drum lines share one kit, so they aren't in order
    // yet. A stable sort leaves notes of the same time as they were placed.
    std::stable_sort(part.notes.begin(), part.notes.end(), [](auto& a, auto& b) { return a.time < b.time; });
  }
  std::stable_sort(score_.sung.begin(), score_.sung.end(), [](auto& a, auto& b) { return a.time < b.time; });
  // Room for the last notes to ring on.
  score_.seconds = score_.bars.back() + 2.5;
  return score_;
}

// What comes before the first groove or section is the head; later lines belong to the block begun
// last.
void ScoreReader::ReadLine(const std::string& line) {
  Words words = Split(line);
  if (words.empty()) return;
  std::string word = words[0], rest = line.substr(line.find(word) + word.size());
  rest.erase(0, rest.find_first_not_of(' ') == std::string::npos ? rest.size() : rest.find_first_not_of(' '));
  while (!rest.empty() && isspace(rest.back())) rest.pop_back();

  if (word == "groove" || word == "section") {
    // Where the names of the blocks to take over begin, after the name and, for a section, its
    // number of bars.
    size_t own = word == "section" ? 3 : 2;
    if (words.size() < own) throw std::runtime_error("groove NAME …, section NAME BARS …");
    Block block{words[1], word == "section" ? std::stoi(words[2]) : 0, {}, {}, {}};
    for (size_t i = own; i < words.size(); i++) {
      // Searches backwards, so the latest block of that name counts. The new one isn't in the list
      // yet and can take over from an earlier one with its own name.
      auto from =
          std::find_if(blocks_.rbegin(), blocks_.rend(), [&](Block& b) { return b.name == words[i]; });
      if (from == blocks_.rend()) throw std::runtime_error("no groove or section \"" + words[i] + "\"");
      // Of several blocks, the one named last wins, line by line. Voices and cues are replaced as
      // a whole.
      for (auto& [name, text] : from->lines) block.lines[name] = text;
      if (!from->voices.empty()) block.voices = from->voices;
      if (!from->cues.empty()) block.cues = from->cues;
    }
    blocks_.push_back(block);
    own_.clear();
  } else if (blocks_.empty()) {
    ReadHead(word, rest);
  } else {
    Block& block = blocks_.back();
    bool sings = word == "fox" || word == "rival" || word == "+fox" || word == "+rival";
    // Both singers count as one name here: the first line of either drops all voices that were
    // taken over, as turns make sense only together.
    bool fresh = own_.insert(sings ? "voices" : word).second;
    if (sings) {
      if (fresh) block.voices.clear();
      block.voices.push_back({word, rest});
    } else if (word == "cue") {
      if (fresh) block.cues.clear();
      block.cues.push_back(rest);
    } else {
      // The first line of a name replaces what was taken over; further ones add bars to it.
      block.lines[word] = fresh ? rest : block.lines[word] + "|" + rest;
    }
  }
}

// A known word with the wrong number of values matches no branch and ends up in the error below.
void ScoreReader::ReadHead(const std::string& word, const std::string& rest) {
  Words words = Split(rest);
  if (word == "title")
    score_.title = rest;
  else if (word == "rival")
    score_.rival = rest;
  else if (word == "bpm")
    score_.bpm = std::stoi(rest);
  else if (word == "loop")
    score_.loop = std::stod(rest);
  else if (word == "dark")
    score_.dark = rest;
  else if (word == "night")
    score_.isDark = true;
  else if (word == "singer" && words.size() == 2)
    score_.cast[words[0]] = words[1];
  else if (word == "fights" && words.size() == 5)
    for (int i = 0; i < 4; i++) score_.fights[words[0]][i] = std::stoi(words[i + 1]);
  else if (word == "beats")
    score_.beats = std::stoi(rest);
  else if (word == "key")
    key_ = Key::Read(rest);
  else if (word == "loudness")
    score_.loudness = std::stod(rest);
  else if (word == "loops")
    score_.loops = true;
  else if (word == "preview")
    score_.preview = rest;
  else if (word == "scroll" && (words.size() == 3 || words.size() == 4)) {
    // One value for each difficulty; if only three are given, the fourth repeats the third.
    for (size_t i = 0; i < 4; i++) score_.scroll[i] = std::stod(words[std::min(i, words.size() - 1)]);
  } else if (word == "swing" && words.size() == 2) {
    swingUnit_ = 8.0 / std::stoi(words[0]);  // two eighths are a beat, two sixteenths half of one
    swing_ = std::stod(words[1]) / 100;
  } else if (word == "band" && words.size() >= 4) {
    double pan = words.size() > 4 ? std::stod(words[4]) : 0;
    score_.parts.push_back({words[0], words[1], words[2], std::stod(words[3]), pan, {}});
  } else {
    throw std::runtime_error("can't make sense of \"" + word + " " + rest + "\"");
  }
}

const Chord& ScoreReader::ChordAt(double beat) const {
  const Chord* chord = nullptr;
  // The chords are in order of time, so the last one that fits is the one that sounds. It stays
  // until another begins, also across sections without harmony.
  for (auto& [at, one] : chords_) {
    if (at <= beat + 1e-6) chord = &one;
  }
  if (!chord) throw std::runtime_error("no harmony yet");
  return *chord;
}

const Chord& ScoreReader::NextChord(double beat) const {
  for (auto& [at, chord] : chords_) {
    if (at > beat + 1e-6) return chord;
  }
  // Nothing follows the last chord, so it counts as its own successor.
  return chords_.back().second;
}

void ScoreReader::PlaceHarmony(const Block& section) {
  auto harmony = section.lines.find("harmony");
  if (harmony == section.lines.end()) return;
  Words chords = Bars(harmony->second);
  for (int i = 0; i < section.bars; i++) {
    // Fewer bars than the section has are repeated from the first. Chords share their bar evenly:
    // "C G" in four beats puts G on the third.
    Words inBar = Split(chords[i % chords.size()]);
    for (size_t k = 0; k < inBar.size(); k++) {
      chords_.push_back({(bar_ + i + double(k) / inBar.size()) * score_.beats, Chord::Read(inBar[k])});
    }
  }
}

void ScoreReader::Place(const Block& section) {
  int bars = section.bars;
  double start = bar_ * score_.beats;
  const auto level = section.lines.find("level");
  score_.passages.push_back(
      {section.name, Time(start), level == section.lines.end() ? 0 : std::stod(level->second)});
  for (int i = 0; i < bars; i++) score_.bars.push_back(Time(start + i * score_.beats));
  // Has to come before the notes are placed, as tunes and voices are read as steps of this key.
  if (auto key = section.lines.find("key"); key != section.lines.end()) key_ = Key::Read(key->second);

  for (auto& [line, text] : section.lines) {
    // Harmony was placed in the first pass, key and level are dealt with above, and skin is left
    // to PlaceVoices.
    if (line == "harmony" || line == "key" || line == "skin" || line == "level") continue;
    Words own = Bars(text);
    if (own.empty()) continue;
    // Looked for before the drums, so a part that is named like a drum gets the line.
    auto part =
        std::find_if(score_.parts.begin(), score_.parts.end(), [&](Part& p) { return p.name == line; });
    if (part != score_.parts.end()) {
      PlacePart(*part, own, bars);
    } else if (auto drum = kDrums.find(line); drum != kDrums.end()) {
      auto kit =
          std::find_if(score_.parts.begin(), score_.parts.end(), [](Part& p) { return p.plays == "drums"; });
      if (kit == score_.parts.end()) throw std::runtime_error("a drum, but no drums in the band");
      PlaceDrums(*kit, drum->second, own, bars);
    } else if (line == "zoom" || line == "hazard" || line == "accent") {
      for (int i = 0; i < bars; i++) {
        for (Mark& mark : Marks(own[i % own.size()])) {
          double time = Time(start + (i + mark.at) * score_.beats);
          if (line == "zoom") {
            score_.cues.push_back({time, "zoom", {mark.sign == 'X' ? "0.06" : "0.03"}});
          } else if (line == "accent") {
            score_.accents.push_back(time);
          } else {
            // The position in "ldur" is the lane. A sign that isn't there gives npos, which is
            // greater than 3.
            size_t lane = std::string("ldur").find(mark.sign);
            if (lane > 3) throw std::runtime_error("lanes are l, d, u and r");
            score_.hazards.push_back({time, int(lane)});
          }
        }
      }
    } else {
      throw std::runtime_error("nobody plays \"" + line + "\"");
    }
  }

  for (auto& cue : section.cues) {
    Words words = Split(cue);
    // A cue's place is counted in bars from 1 and may be a fraction: in 4/4, 2.5 is six beats into
    // the section.
    double beat = start + (std::stod(words[0]) - 1) * score_.beats;
    size_t what = cue.find(words[1]);
    // Cut from the cue itself, not joined from the words, so that the spaces within a text stay as
    // written. The minimum covers a cue without text.
    std::string text = cue.substr(std::min(cue.size(), what + words[1].size() + 1));
    bool isText = words[1] == "lyric" || words[1] == "stage";
    score_.cues.push_back(
        {Time(beat), words[1], isText ? Words{text} : Words(words.begin() + 2, words.end())});
  }
  PlaceVoices(section);
}

// Voices take turns: a line begins where those before it have ended, and one with "+" begins
// together with the line before. Two bars each of fox, +rival and rival start at bars 0, 0 and 2.
// Unlike the band's lines they aren't repeated to fill the section.
void ScoreReader::PlaceVoices(const Block& section) {
  auto skin = section.lines.find("skin");
  int bar = 0, before = 0;
  for (auto& [voice, text] : section.voices) {
    bool together = voice[0] == '+';
    bool fox = voice == "fox" || voice == "+fox";
    int tonic = TonicOf(fox ? "fox" : score_.rival, key_);
    int at = together ? before : bar;
    before = at;
    // Begins empty for each line, so a "-" before its first note has nothing to lengthen and is
    // passed over. It is set again after each note is added, since the growing vector may move its
    // elements.
    Sung* last = nullptr;
    for (auto& own : Bars(text)) {
      double start = (bar_ + at) * score_.beats;
      for (Mark& mark : Marks(own)) {
        double beat = start + mark.at * score_.beats, beats = mark.length * score_.beats;
        if (mark.sign == '-') {
          // Worked out again from the whole number of beats, so that the end is bent by swing like
          // any other time.
          if (last) last->beats += beats, last->length = Time(last->beat + last->beats) - last->time;
          continue;
        }
        int key = tonic + key_.Semitones(StepOf(mark.sign)) + mark.shift;
        double time = Time(beat);
        score_.sung.push_back({time, Time(beat + beats) - time, key, fox, beat, beats,
                               skin == section.lines.end() ? "" : skin->second});
        last = &score_.sung.back();
      }
      at++;
    }
    if (at > section.bars) throw std::runtime_error(voice + " sings longer than the section: " + text);
    // A shorter line sung together with a longer one doesn't pull the next turn forward.
    bar = std::max(bar, at);
  }
}

void ScoreReader::PlacePart(Part& part, const Words& bars, int count) {
  std::vector<int> voicing;
  // Notes before this belong to earlier sections, and a "-" at the start of this one must not
  // lengthen them.
  size_t first = part.notes.size();
  for (int i = 0; i < count; i++) {
    double start = (bar_ + i) * score_.beats;
    for (Mark& mark : Marks(bars[i % bars.size()])) {
      double beat = start + mark.at * score_.beats, beats = mark.length * score_.beats;
      double time = Time(beat), length = Time(beat + beats) - time;
      if (mark.sign == '-') {
        // The notes of a chord have the very same time, so this walks back through all of them and
        // stops at the chord before.
        for (size_t k = part.notes.size(); k-- > first && part.notes[k].time == part.notes.back().time;) {
          part.notes[k].length += length;
        }
        continue;
      }
      double loud = mark.sign == 'X' ? 0.95 : mark.sign == 'o' ? 0.5 : 0.75;
      // Slight differences in loudness, which depend on the note's number and the length of the
      // part's name.
      loud += 0.04 * Scatter(unsigned(part.notes.size()), unsigned(part.name.size()));
      if (part.plays == "drums") {
        auto drum = kMouthDrums.find(mark.sign);
        if (drum == kMouthDrums.end()) throw std::runtime_error(std::string("no such drum: ") + mark.sign);
        // For drums ^ and _ change the loudness by 0.2 instead of the pitch.
        part.notes.push_back({time, 0.2, drum->second, loud + 0.2 * mark.shift});
        continue;
      }
      // Looked up for tunes and voices as well, so anything but drums needs a harmony at or before
      // its first note.
      const Chord& chord = ChordAt(beat);
      auto add = [&](int key, double strength = 1) {
        part.notes.push_back({time, length, key, loud * strength});
      };
      if (part.plays == "bass") {
        // The lowest octave from 28 up: E is 28, C is 36 and D sharp 39.
        int root = 28 + (chord.bass - 28 % 12 + 12) % 12;
        int next = 28 + (NextChord(beat).bass - 28 % 12 + 12) % 12;
        int key = root;
        // These two lead into the next chord from a semitone below or above its bass.
        if (mark.sign == '<')
          key = next - 1;
        else if (mark.sign == '>')
          key = next + 1;
        else if (mark.sign == 'x')
          key = root - 5;  // the fifth below
        else if (mark.sign >= '1' && mark.sign <= '8')
          key += chord.Tone(mark.sign - '0');
        else
          throw std::runtime_error(std::string("the bass can't play ") + mark.sign);
        // Too low a key goes up an octave. The fifth below E would be 23 and becomes 35, while the
        // one below G, 26, stays.
        add((key < 26 ? key + 12 : key) + mark.shift);
      } else if (part.plays == "chords") {
        // Follows from the voicing before it, so that the hands move little. It starts afresh in
        // each section, around the given key.
        voicing = Voicing(chord, voicing, part.sound == "guitar-muted" ? 64 : 62);
        if (mark.sign >= '1' && mark.sign <= '9') {  // one note of it, counted from the lowest
          int number = mark.sign - '1', size = int(voicing.size());
          // Numbers beyond the chord go on an octave higher: with four keys, "5" is the lowest one
          // plus 12.
          add(voicing[number % size] + 12 * (number / size));
        } else {
          for (int key : voicing) add(key, 0.9);
        }
      } else {  // a tune
        const int semitones = key_.Semitones(StepOf(mark.sign)) + mark.shift;
        if (part.plays == "voice") {
          add(TonicOf(part.sound, key_) + semitones);
          continue;
        }
        static const std::set<std::string> kLow = {"baritone-sax", "tenor-sax", "trombone", "tubular-bells",
                                                   "horns"};
        bool low = kLow.count(part.sound);
        // Keys above F sharp go down an octave, which holds the tonic between 67 and 78, or
        // between 55 and 66 for low instruments: G is 67, not 79.
        int tonic = (low ? 60 : 72) + key_.tonic - (key_.tonic > 6 ? 12 : 0);
        add(tonic + semitones);
      }
    }
  }
}

// Places one line of the kit. Several lines add to the same notes, which Read sorts by time
// afterwards.
void ScoreReader::PlaceDrums(Part& kit, int drum, const Words& bars, int count) {
  for (int i = 0; i < count; i++) {
    for (Mark& mark : Marks(bars[i % bars.size()])) {
      // A hit has a fixed length, so there is nothing to hold.
      if (mark.sign == '-') continue;
      double time = Time((bar_ + i + mark.at) * score_.beats);
      double loud = mark.sign == 'X' ? 1 : mark.sign == 'o' ? 0.45 : 0.75;
      kit.notes.push_back({time, 0.2, drum, loud + 0.04 * Scatter(unsigned(kit.notes.size()), drum)});
    }
  }
}

Score Score::Read(const std::string& file) { return ScoreReader(file).Read(); }

#include "tools/songs/Chart.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <map>
#include <set>

#include "tools/songs/Sound.h"

const char* const kChartSuffixes[kDifficulties] = {"-easy", "", "-hard", "-hell"};

struct Comfort {
  double hold;  // least length of a note to hold
  double gap;   // least time between two notes
  double jack;  // from here on it is no trouble to hit a lane twice
};

static const Comfort kComfort[] = {
    {0.7, 0.33, 0.5}, {0.45, 0.165, 0.3}, {0.45, 0.125, 0.22}, {0.45, 0.11, 0.2}};

// Each difficulty has so many times the notes of the one below, where the music has room for them.
constexpr double kStepToNormal = 1.1, kStep = 1.25;
constexpr double kLeastOfBand = 1.08;  // on hard, times what is sung

// Up to normal, quick runs have no more notes than this.
constexpr double kQuick = 0.2;  // seconds between two
constexpr int kLongestRun = 3;

constexpr double kQuickThumb = 0.26;  // seconds between two notes: one thumb tires

// How much a note matters when there is no room for all.
static double Weight(const Sung& note, const Sung* before, int beats) {
  double inBar = fmod(note.beat, beats), weight = 0;
  if (inBar < 0.01)
    weight = 5;
  else if (fmod(note.beat, 2) < 0.01)
    weight = 4;
  else if (fmod(note.beat, 1) < 0.01)
    weight = 3;
  else if (fmod(note.beat, 0.5) < 0.01)
    weight = 1.5;
  weight += std::min(note.beats, 2.0);
  if (!before || note.time - before->time > 0.9) weight += 2.5;  // begins a phrase
  return weight;
}

// How many notes of a quick run would hang together with this one. Only some are kept so far.
static int RunAround(const std::vector<Sung>& notes, const std::vector<bool>& kept, size_t i) {
  int run = 1;
  for (int way : {-1, 1}) {
    double last = notes[i].time;
    for (size_t k = i + way; k < notes.size() && fabs(notes[k].time - last) < kQuick; k += way)
      if (kept[k]) last = notes[k].time, run++;
  }
  return run;
}

// The fox's notes that a player of this level can follow: the weighty ones first.
static std::vector<Sung> Thin(const std::vector<Sung>& notes, double gap, int beats) {
  std::vector<size_t> order(notes.size());
  std::vector<double> weights;
  for (size_t i = 0; i < notes.size(); i++) {
    order[i] = i;
    weights.push_back(Weight(notes[i], i ? &notes[i - 1] : nullptr, beats));
  }
  std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) { return weights[a] > weights[b]; });
  std::vector<bool> kept(notes.size());
  for (size_t i : order) {
    bool room = true;
    for (size_t k = i; k-- > 0 && notes[i].time - notes[k].time < gap - 1e-6;) room &= !kept[k];
    for (size_t k = i + 1; k < notes.size() && notes[k].time - notes[i].time < gap - 1e-6; k++)
      room &= !kept[k];
    kept[i] = room && RunAround(notes, kept, i) <= kLongestRun;
  }
  std::vector<Sung> result;
  for (size_t i = 0; i < notes.size(); i++) {
    if (kept[i]) result.push_back(notes[i]);
  }
  return result;
}

// Long notes are held, and so are those that stand out by their length.
static void SetHolds(std::vector<Sung>& notes, double least) {
  for (size_t i = 0; i < notes.size(); i++) {
    Sung& note = notes[i];
    double before = i ? notes[i - 1].beats : 0, after = i + 1 < notes.size() ? notes[i + 1].beats : 0;
    bool standsOut = note.beats >= 1 && note.beats >= 2 * std::max(before, after);
    if (note.length < least - 0.001 || (note.beats < 1.5 && !standsOut)) continue;
    note.hold = note.length - std::min(0.15, note.length * 0.2);  // time to move on
  }
}

// Lanes for one phrase: they go where the tune goes, and two thumbs can play them.
static std::vector<int> Lanes(const std::vector<Sung>& phrase, double jack) {
  int low = 127, high = 0;
  for (auto& note : phrase) low = std::min(low, note.key), high = std::max(high, note.key);
  double range = std::max(7, high - low), middle = (low + high) / 2.0;

  // The cheapest way to each state: this lane, the one before, and how many notes in a row this thumb has played
  // quickly.
  constexpr int kRuns = 8, kStates = 4 * 4 * kRuns;
  struct Way {
    double cost = 1e9;
    int from = 0;
  };
  std::vector<std::array<Way, kStates>> ways(phrase.size());
  for (size_t i = 0; i < phrase.size(); i++) {
    const Sung& note = phrase[i];
    double ideal = 1.5 + (note.key - middle) / range * 3;
    for (int lane = 0; lane < 4; lane++) {
      double place = 0.45 * fabs(lane - ideal);
      if (i == 0) {
        ways[0][lane * 4 * kRuns] = {place, 0};
        continue;
      }
      const Sung& last = phrase[i - 1];
      double gap = note.time - last.time;
      int rise = note.key - last.key;
      for (int from = 0; from < kStates; from++) {
        if (ways[i - 1][from].cost > 1e8) continue;
        const int before = from / kRuns / 4, earlier = from / kRuns % 4;
        int move = lane - before;
        double cost = place;
        if (rise == 0)
          cost += move ? 0.9 : 0;
        else if (move == 0)
          cost += 1.6;
        else if ((move > 0) != (rise > 0))
          cost += 2.2;
        cost += 0.3 * fabs(abs(move) - std::min(3.0, ceil(abs(rise) / 4.0)));
        if (move == 0 && gap < jack) cost += 3 + 9 * (1 - gap / jack);
        if (move == 0 && last.time + last.hold > note.time - 0.12) cost += 20;
        if (i > 1 && earlier == before && move == 0 && gap < 2 * jack) cost += 1.5;
        const bool isSameThumb = gap < kQuickThumb && lane / 2 == before / 2;
        const int run = isSameThumb ? std::min(from % kRuns + 1, kRuns - 1) : 0;
        cost += 0.35 * run * run;
        Way& way = ways[i][(lane * 4 + before) * kRuns + run];
        if (ways[i - 1][from].cost + cost < way.cost) way = {ways[i - 1][from].cost + cost, from};
      }
    }
  }
  const auto& last = ways.back();
  int state = int(std::ranges::min_element(last, {}, &Way::cost) - last.begin());
  std::vector<int> lanes(phrase.size());
  for (size_t i = phrase.size(); i-- > 0; state = ways[i][state].from) lanes[i] = state / kRuns / 4;
  return lanes;
}

static bool IsOnePhrase(const Sung& note, const Sung& next) { return next.beat - note.beat < 2.6; }

static int BarAt(const Score& score, double time) {
  return int(std::upper_bound(score.bars.begin(), score.bars.end(), time + 1e-6) - score.bars.begin()) - 1;
}

// ---- Hard and hell: the fox plays some of the band's part as well ----------------------------------------

constexpr int kMostInASecond = 7;

// When the band can be heard clearly, and how clearly.
struct Accent {
  double time, strength;
};

static double Strength(const Part& part, const Played& note) {
  static const std::set<std::string> kSoft = {"accordion", "musette", "organ",        "pad",
                                              "rhodes",    "strings", "slow-strings", "vibraphone"};
  if (part.plays != "drums") return note.loud > (kSoft.contains(part.sound) ? 0.7 : 0.6) ? note.loud : 0;
  constexpr int kClear[] = {36, 37, 38, 39, 43, 47, 49, 50};  // kick, snare, claps, toms, crash
  return note.loud > 0.6 && std::ranges::count(kClear, note.key) > 0 ? note.loud : 0;
}

// A banjo that rolls on and on has no accents of its own.
static bool IsRolling(const Part& part) {
  size_t quick = 0;
  for (size_t i = 1; i < part.notes.size(); i++) {
    const double gap = part.notes[i].time - part.notes[i - 1].time;
    quick += gap > 0.01 && gap < 0.165;
  }
  return part.plays == "chords" && quick > part.notes.size() / 2;
}

static std::vector<Accent> Accents(const Score& score) {
  std::vector<Accent> all;
  for (auto& part : score.parts) {
    const double share = (IsRolling(part) ? 0.3 : 1) * FromDecibels(part.decibels);
    double last = -1;
    for (auto& note : part.notes) {
      const double strength = Strength(part, note) * share;
      if (strength == 0 || note.time - last < 0.01) continue;  // a chord counts once
      all.push_back({last = note.time, strength});
    }
  }
  std::ranges::stable_sort(all, {}, &Accent::time);
  std::vector<Accent> accents;
  for (const Accent& one : all) {
    if (accents.empty() || one.time - accents.back().time > 0.01)
      accents.push_back(one);
    else
      accents.back().strength += one.strength;
  }
  return accents;
}

// Those that fit between the notes of a phrase. The longest pause of each bar stays one.
static std::vector<Accent> Room(const std::vector<Sung>& notes, const Score& score, double gap) {
  const auto pause = [&](size_t i) { return notes[i + 1].time - notes[i].time - notes[i].hold; };
  std::map<int, size_t> longest;
  for (size_t i = 0; i + 1 < notes.size(); i++) {
    auto [place, isNew] = longest.try_emplace(BarAt(score, notes[i].time), i);
    if (!isNew && pause(i) > pause(place->second) + 0.01) place->second = i;
  }
  std::vector<Accent> room;
  for (const Accent& accent : Accents(score)) {
    const auto next = std::ranges::upper_bound(notes, accent.time, {}, &Sung::time);
    if (next == notes.begin() || next == notes.end()) continue;
    const Sung& note = *(next - 1);
    const size_t i = size_t(next - notes.begin()) - 1;
    if (accent.time < note.time + note.hold + gap - 1e-6 || accent.time > next->time - gap + 1e-6) continue;
    if (!IsOnePhrase(note, *next) || longest[BarAt(score, note.time)] == i) continue;
    room.push_back(accent);
  }
  return room;
}

static bool IsWrittenAccent(const Score& score, double time) {
  return std::ranges::any_of(score.accents, [time](double accent) { return std::abs(accent - time) < 0.01; });
}

// A step on the way from one note to the next, to be tapped with the band.
static Sung Step(const Sung& before, const Sung& next, double time) {
  const double way = (time - before.time) / (next.time - before.time);
  Sung step = before;
  step.time = time;
  step.hold = step.beats = 0;  // the band's
  step.beat += way * (next.beat - before.beat);
  step.key += int(way * (next.key - before.key));
  return step;
}

// With the accents that are written for this song, where they fit between the notes of a bar.
static std::vector<Sung> WithWrittenAccents(std::vector<Sung> notes, const Score& score, double gap) {
  for (const double time : score.accents) {
    const auto next = std::ranges::upper_bound(notes, time, {}, &Sung::time);
    if (next == notes.begin() || next == notes.end()) continue;
    const Sung before = *(next - 1);
    if (time >= before.time + before.hold + gap - 1e-6 && time <= next->time - gap + 1e-6 &&
        BarAt(score, before.time) == BarAt(score, time))
      notes.insert(next, Step(before, *next, time));
  }
  return notes;
}

// With the strongest accents of each bar, until there are `wanted` notes. Every other bar comes first, so that they
// are spread over the song.
static std::vector<Sung> WithBand(const std::vector<Sung>& sung, const Score& score, double gap,
                                  size_t wanted) {
  std::map<int, std::vector<Accent>> bars;
  for (const Accent& accent : Room(sung, score, gap)) bars[BarAt(score, accent.time)].push_back(accent);
  for (auto& [bar, accents] : bars) std::ranges::stable_sort(accents, std::greater(), &Accent::strength);
  std::vector<Sung> notes = sung;
  for (size_t turn = 0; turn < 32; turn++) {
    const size_t rank = turn / 2;
    for (auto& [bar, accents] : bars) {
      if (notes.size() >= wanted) return notes;
      if (rank >= accents.size() || bar % 2 == int(turn % 2)) continue;
      const double time = accents[rank].time;
      const auto next = std::ranges::upper_bound(notes, time, {}, &Sung::time);
      const Sung before = *(next - 1);
      const auto isNear = [time](const Sung& other) { return std::abs(other.time - time) < 0.5; };
      if (time < before.time + before.hold + gap - 1e-6 || time > next->time - gap + 1e-6 ||
          std::ranges::count_if(notes, isNear) >= kMostInASecond)
        continue;
      notes.insert(next, Step(before, *next, time));
    }
  }
  return notes;
}

// Taps for the other hand while a note is held.
static void AddTapsUnder(const ChartNote& held, const std::vector<Accent>& accents,
                         std::vector<ChartNote>& chart) {
  double last = held.time;
  int lane = held.lane < 2 ? 2 : 0;
  for (const Accent& accent : accents) {
    if (accent.strength < 0.6 || accent.time < last + 0.3 || accent.time > held.time + held.length - 0.11)
      continue;
    chart.push_back({accent.time, 0, lane, held.key, true, held.tag, held.bar, true});
    lane ^= 1;
    last = accent.time;
  }
}

// ---- The chart -----------------------------------------------------------------------------------------

static std::vector<Sung> SungBy(const Score& score, bool fox, Difficulty difficulty) {
  std::vector<Sung> notes;
  for (auto& note : score.sung) {
    if (note.fox == fox) notes.push_back(note);
  }
  SetHolds(notes, kComfort[int(difficulty)].hold);
  return notes;
}

// What there is to play for the fox.
static std::vector<Sung> FoxNotes(const Score& score, Difficulty difficulty) {
  std::vector<Sung> sung = SungBy(score, true, difficulty);
  double gap = kComfort[int(difficulty)].gap;
  if (difficulty == Difficulty::Hell) sung = WithWrittenAccents(std::move(sung), score, gap);
  if (difficulty >= Difficulty::Hard) {
    const double below = double(FoxNotes(score, Difficulty(int(difficulty) - 1)).size());
    return WithBand(sung, score, gap, size_t(std::max(kStep * below, kLeastOfBand * double(sung.size()))));
  }
  std::vector<Sung> notes = Thin(sung, gap, score.beats);
  if (difficulty == Difficulty::Normal) return notes;
  const double most = double(FoxNotes(score, Difficulty::Normal).size()) / kStepToNormal;
  while (double(notes.size()) > most && gap < 1) notes = Thin(sung, gap *= 1.1, score.beats);
  return notes;
}

// Good players get the weighty notes with both thumbs.
static bool IsDouble(const std::vector<Sung>& phrase, size_t i, bool isHell) {
  const Sung& note = phrase[i];
  const double before = i ? note.time - phrase[i - 1].time : 1;
  const double after = i + 1 < phrase.size() ? phrase[i + 1].time - note.time : 1;
  return isHell ? fmod(note.beat, 1) < 0.01 && note.beats >= 0.5 && before > 0.13 && after > 0.2
                : fmod(note.beat, 2) < 0.01 && note.beats >= 0.75 && before > 0.2 && after > 0.24;
}

// The other thumb's lane: mirrored where a bar begins, else two further on.
static int OtherLane(int lane, double beatInBar) { return beatInBar < 0.01 ? 3 - lane : (lane + 2) % 4; }

// For a written accent in a quick run: a lane of the other thumb that no note close by needs; -1: there is none.
static int LaneForAccent(const std::vector<Sung>& phrase, const std::vector<int>& lanes, size_t i) {
  const auto isNeeded = [&](size_t near, int lane) {
    return near < phrase.size() && lanes[near] == lane &&
           std::abs(phrase[near].time - phrase[i].time) < kComfort[int(Difficulty::Hell)].jack;
  };
  for (const int lane : {(lanes[i] + 2) % 4, 3 - lanes[i]})
    if (!isNeeded(i - 1, lane) && !isNeeded(i + 1, lane)) return lane;
  return -1;
}

std::vector<ChartNote> MakeChart(const Score& score, Difficulty difficulty) {
  const bool isHell = difficulty == Difficulty::Hell;
  const std::vector<Accent> accents = isHell ? Accents(score) : std::vector<Accent>();
  std::vector<ChartNote> chart;
  for (bool fox : {true, false}) {
    const std::vector<Sung> notes = fox ? FoxNotes(score, difficulty) : SungBy(score, false, difficulty);
    for (size_t start = 0, end; start < notes.size(); start = end) {
      for (end = start + 1; end < notes.size() && IsOnePhrase(notes[end - 1], notes[end]);) end++;
      const std::vector<Sung> phrase(notes.begin() + start, notes.begin() + end);
      const std::vector<int> lanes = Lanes(phrase, kComfort[int(difficulty)].jack);
      for (size_t i = 0; i < phrase.size(); i++) {
        const Sung& note = phrase[i];
        const bool isBands = note.beats == 0;
        const int bar = BarAt(score, note.time);
        const ChartNote placed{note.time, note.hold, lanes[i], note.key, fox, note.skin, bar, isBands};
        chart.push_back(placed);
        if (!fox || difficulty < Difficulty::Hard) continue;
        if (isHell && note.hold > 0) {
          AddTapsUnder(placed, accents, chart);
        } else if (IsDouble(phrase, i, isHell)) {
          chart.push_back(placed);
          chart.back().lane = OtherLane(lanes[i], fmod(note.beat, score.beats));
          chart.back().length = 0;
        } else if (isHell && !isBands && IsWrittenAccent(score, note.time)) {
          const int lane = LaneForAccent(phrase, lanes, i);
          if (lane < 0) continue;
          chart.push_back(placed);
          chart.back().lane = lane;
        }
      }
    }
  }
  if (difficulty != Difficulty::Easy) {
    for (auto& hazard : score.hazards) {
      // Never where a finger has to be.
      auto busy = [&](int lane) {
        return std::any_of(chart.begin(), chart.end(), [&](const ChartNote& note) {
          return note.fox && note.lane == lane && hazard.time > note.time - 0.3 &&
                 hazard.time < note.time + note.length + 0.3;
        });
      };
      int lane = hazard.lane;
      for (int i = 0; i < 4 && busy(lane); i++) lane = (hazard.lane + i) % 4;
      if (busy(lane)) continue;
      chart.push_back({hazard.time, 0, lane, 0, true, "hurt", BarAt(score, hazard.time)});
    }
  }
  std::stable_sort(chart.begin(), chart.end(), [](auto& a, auto& b) { return a.time < b.time; });
  return chart;
}

// ---- Files ----

static std::string Number(double value) {
  char text[32];
  snprintf(text, sizeof text, "%.4f", value);
  std::string trimmed = text;
  while (trimmed.back() == '0') trimmed.pop_back();
  if (trimmed.back() == '.') trimmed.pop_back();
  return trimmed;
}

static std::string Quoted(const std::string& text) {
  std::string quoted = "\"";
  for (char c : text) quoted += c == '"' || c == '\\' ? std::string("\\") + c : std::string(1, c);
  return quoted + "\"";
}

static std::string Written(const Score& score, const std::vector<ChartNote>& chart, double speed) {
  std::string text = "{ \"song\": {\n  \"song\": " + Quoted(score.title) +
                     ", \"player1\": \"fox\", \"player2\": " + Quoted(score.rival) +
                     ",\n  \"bpm\": " + std::to_string(score.bpm) + ", \"speed\": " + Number(speed) +
                     ", \"needsVoices\": \"true\",\n" + "  \"notes\": [\n";
  // A section has notes of one side. A bar in which both sing is cut into two, whose beats add up to it.
  bool fox = false;
  int bars = int(score.bars.size()) - 1;
  for (int bar = 0; bar < bars; bar++) {
    std::string notes[2];
    for (auto& note : chart) {
      if (note.bar != bar) continue;
      std::string& side = notes[note.fox];
      side += (side.empty() ? "[" : ", [") + Number(note.time * 1000) + ", " + std::to_string(note.lane) +
              ", " + Number(round(note.length * 1000)) + ", " + Quoted(note.tag) + ", " +
              std::to_string(note.key) + "]";
    }
    bool both = !notes[0].empty() && !notes[1].empty();
    if (!both && !(notes[0].empty() && notes[1].empty())) fox = !notes[1].empty();
    auto section = [&](bool side, int beats) {
      text += "    { \"mustHitSection\": " + std::string(side ? "true" : "false") +
              ", \"sectionBeats\": " + std::to_string(beats) + ", \"sectionNotes\": [" + notes[side] + "] }";
    };
    if (both) {
      section(false, score.beats / 2);
      text += ",\n";
      section(true, score.beats - score.beats / 2);
    } else {
      section(fox, score.beats);
    }
    text += bar + 1 < bars ? ",\n" : "\n";
  }
  return text + "  ] } }\n";
}

std::string ChartText(const Score& score, Difficulty difficulty) {
  return Written(score, MakeChart(score, difficulty), score.scroll[int(difficulty)]);
}

std::string VoicesText(const Score& score) {
  std::vector<ChartNote> notes;
  for (auto& note : score.sung)
    notes.push_back(
        {note.time, note.length, note.key % 4, note.key, note.fox, "", int(note.beat / score.beats + 1e-6)});
  return Written(score, notes, 1);
}

std::string EventsText(const Score& score) {
  // One listener for each thing that happens, with all the times when it does.
  struct Listener {
    std::string fields;
    std::vector<double> times;
  };
  std::vector<Listener> listeners;
  std::map<std::string, size_t> known;
  auto cues = score.cues;
  std::stable_sort(cues.begin(), cues.end(), [](auto& a, auto& b) { return a.time < b.time; });
  for (auto& cue : cues) {
    std::string tag = cue.what;
    for (auto& word : cue.words) tag += " " + word;
    auto [place, fresh] = known.insert({tag, listeners.size()});
    if (fresh) {
      auto word = [&](size_t i, const char* otherwise) {
        return i < cue.words.size() ? cue.words[i] : otherwise;
      };
      std::string kind = "None", data[3], call;
      if (cue.what == "zoom") kind = "Add_Camera_Zoom", data[0] = word(0, "0.03");
      if (cue.what == "shake") {
        kind = "Screen_Shake", data[0] = word(0, "0.3") + "," + word(1, "0.1"), data[1] = data[0];
      }
      if (cue.what == "speed") kind = "Change_Scroll_Speed", data[0] = word(0, "1"), data[1] = word(1, "0");
      if (cue.what == "lyric") kind = "Lyric", data[1] = word(0, ""), data[2] = "ffd27a";
      if (cue.what == "stage") call = "[[\".\", \"EventTrigger.SendEvent\", " + Quoted(word(0, "")) + "]]";
      if (cue.what == "word")
        call = "[[\".\", \"AnimationTool.ShowTextGameController\", " + word(0, "5") + "]]";
      if (cue.what == "focus") {
        std::string who = word(0, "both");
        call = who == "both"      ? "[[\".\", \"AnimationTool.LockFocusCharacter\"]]"
               : who == "singers" ? "[[\".\", \"AnimationTool.UnlockFocusCharacter\"]]"
                                  : "[[\".\", \"AnimationTool.FocusCharacter\", " +
                                        std::string(who == "owl"   ? "0"
                                                    : who == "fox" ? "1"
                                                                   : "2") +
                                        "]]";
      }
      std::string fields = "\"noteTag\": " + Quoted(tag) + ", \"triggerType\": " + Quoted(kind);
      for (int i = 0; i < 3; i++) {
        if (!data[i].empty())
          fields += ", \"mappingEventData" + std::to_string(i + 1) + "\": " + Quoted(data[i]);
      }
      if (const auto lyric = score.lyrics.find(word(0, "")); kind == "Lyric" && lyric != score.lyrics.end()) {
        std::string texts;
        for (const std::string& text : lyric->second) texts += (texts.empty() ? "" : ", ") + Quoted(text);
        fields += ", \"mappingEventData2List\": [" + texts + "]";
      }
      if (!call.empty()) fields += ", \"onTrigger\": " + call;
      listeners.push_back({fields, {}});
    }
    auto& times = listeners[place->second].times;
    if (times.empty() || cue.time > times.back()) times.push_back(cue.time);
  }

  const bool tellsStage = std::ranges::any_of(cues, [](auto& cue) { return cue.what == "stage"; });
  // Hazards set off what the stage has bound to the plain trigger, which is found if it comes first.
  std::string text = "{\n  \"name\": \"Events\", \"AnimationTool\": {}," +
                     std::string(score.hazards.empty() ? "" : " \"LogicTrigger\": {},") +
                     std::string(tellsStage ? " \"EventTrigger\": {}," : "") +
                     "\n  \"DataEventHandler\": { \"listNoteEvents\": [";
  std::string separator = "\n";
  for (auto& listener : listeners) {
    text += separator +
            "    { \"eventType\": \"DATA_MUSIC_TRIGGER\", \"noteID\": -2, \"mustHitSection\": true, " +
            listener.fields + ",\n      \"startTimes\": [";
    for (size_t i = 0; i < listener.times.size(); i++) text += (i ? ", " : "") + Number(listener.times[i]);
    text += "] }";
    separator = ",\n";
  }
  if (!score.hazards.empty()) {
    std::string note = "\"noteID\": -2, \"mustHitSection\": true, \"noteTag\": \"hurt\"";
    text +=
        separator + "    { \"eventType\": \"TOUCHED_NOTE\", " + note +
        ", \"onTrigger\": [[\".\", \"AnimationTool.ChangeBfHealth\", -4], [\".\", \"LogicTrigger.Trigger\"]] "
        "},\n    { \"eventType\": \"MISS_NOTE\", " +
        note + " }";
  }
  return text + "\n  ] }\n}\n";
}

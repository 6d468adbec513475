#include "tools/songs/Chart.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <map>

const char* const kChartSuffixes[kDifficulties] = {"-easy", "", "-hard", "-hell"};

struct Comfort {
  double hold;  // least length of a note to hold
  double gap;   // least time between two notes
  double jack;  // from here on it is no trouble to hit a lane twice
};

static const Comfort kComfort[] = {
    {0.7, 0.33, 0.5}, {0.45, 0.165, 0.3}, {0.45, 0.07, 0.22}, {0.45, 0.07, 0.2}};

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

// The fox's notes that a player of this level can follow.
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
    kept[i] = room;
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

  // The cheapest way through, over pairs of lanes: [lane before][lane].
  struct Way {
    double cost = 1e9;
    int from = 0;
  };
  std::vector<std::array<std::array<Way, 4>, 4>> ways(phrase.size());
  for (size_t i = 0; i < phrase.size(); i++) {
    const Sung& note = phrase[i];
    double ideal = 1.5 + (note.key - middle) / range * 3;
    for (int lane = 0; lane < 4; lane++) {
      double place = 0.45 * fabs(lane - ideal);
      if (i == 0) {
        for (int any = 0; any < 4; any++) ways[0][any][lane] = {place, 0};
        continue;
      }
      const Sung& last = phrase[i - 1];
      double gap = note.time - last.time;
      int rise = note.key - last.key;
      for (int before = 0; before < 4; before++) {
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
        if (gap < 0.15 && lane / 2 == before / 2) cost += 0.5;  // the same thumb
        if (move == 0 && last.time + last.hold > note.time - 0.12) cost += 20;
        for (int earlier = 0; earlier < 4; earlier++) {
          double whole = ways[i - 1][earlier][before].cost + cost;
          if (earlier == before && move == 0 && gap < 2 * jack) whole += 1.5;
          if (whole < ways[i][before][lane].cost) ways[i][before][lane] = {whole, earlier};
        }
      }
    }
  }
  int before = 0, lane = 0;
  for (int a = 0; a < 4; a++) {
    for (int b = 0; b < 4; b++) {
      if (ways.back()[a][b].cost < ways.back()[before][lane].cost) before = a, lane = b;
    }
  }
  std::vector<int> lanes(phrase.size());
  for (size_t i = phrase.size(); i-- > 0;) {
    lanes[i] = lane;
    int earlier = ways[i][before][lane].from;
    lane = before, before = earlier;
  }
  return lanes;
}

static int BarAt(const Score& score, double time) {
  return int(std::upper_bound(score.bars.begin(), score.bars.end(), time + 1e-6) - score.bars.begin()) - 1;
}

// ---- Hell: the fox plays the band's part as well --------------------------------------------------------

constexpr double kQuickest = 0.11;  // seconds between two notes
constexpr int kMostInASecond = 7;

static bool IsStruckHard(const Played& drum) {
  constexpr int kClear[] = {36, 37, 38, 39, 43, 47, 49, 50};  // kick, snare, claps, toms, crash
  return drum.loud > 0.6 && std::ranges::count(kClear, drum.key) > 0;
}

// A banjo that rolls on and on has no accents.
static bool IsRolling(const Part& part) {
  size_t quick = 0;
  for (size_t i = 1; i < part.notes.size(); i++) {
    const double gap = part.notes[i].time - part.notes[i - 1].time;
    quick += gap > 0.01 && gap < 0.165;
  }
  return part.plays == "chords" && quick > part.notes.size() / 2;
}

// When the band can be heard clearly: all but what always goes.
static std::vector<double> Accents(const Score& score) {
  std::vector<double> times;
  for (auto& part : score.parts) {
    if (IsRolling(part)) continue;
    for (auto& note : part.notes)
      if (part.plays == "drums" ? IsStruckHard(note) : note.loud > 0.7) times.push_back(note.time);
  }
  std::sort(times.begin(), times.end());
  return times;
}

// Runs: what the band plays between the notes of a phrase, on the way from one to the next.
static std::vector<Sung> WithRuns(const std::vector<Sung>& phrase, const std::vector<double>& accents) {
  std::vector<Sung> result;
  for (size_t i = 0; i < phrase.size(); i++) {
    const Sung note = phrase[i];
    result.push_back(note);
    if (i + 1 == phrase.size()) break;
    const Sung& next = phrase[i + 1];
    for (double time : accents) {
      if (time < result.back().time + result.back().hold + kQuickest || time > next.time - kQuickest)
        continue;
      const auto isNear = [time](const Sung& other) { return std::abs(other.time - time) < 0.5; };
      if (std::ranges::count_if(result, isNear) +
              std::ranges::count_if(phrase.begin() + i + 1, phrase.end(), isNear) >=
          kMostInASecond)
        continue;
      Sung step = note;
      step.time = time;
      step.hold = step.beats = 0;  // the band's
      step.key = int(note.key + (next.key - note.key) * (time - note.time) / (next.time - note.time));
      result.push_back(step);
    }
  }
  return result;
}

// Taps for the other hand while a note is held.
static void AddTapsUnder(const ChartNote& held, const std::vector<double>& accents,
                         std::vector<ChartNote>& chart) {
  double last = held.time;
  int lane = held.lane < 2 ? 2 : 0;
  for (double time : accents) {
    if (time < last + 1.8 * kQuickest || time > held.time + held.length - kQuickest) continue;
    chart.push_back({time, 0, lane, held.key, true, held.tag, held.bar, true});
    lane ^= 1;
    last = time;
  }
}

std::vector<ChartNote> MakeChart(const Score& score, Difficulty difficulty) {
  const Comfort& comfort = kComfort[int(difficulty)];
  const bool isHell = difficulty == Difficulty::Hell;
  const std::vector<double> accents = isHell ? Accents(score) : std::vector<double>();
  std::vector<ChartNote> chart;
  for (bool fox : {true, false}) {
    std::vector<Sung> notes;
    for (auto& note : score.sung) {
      if (note.fox == fox) notes.push_back(note);
    }
    SetHolds(notes, comfort.hold);
    if (fox) {
      const size_t all = notes.size();
      notes = Thin(notes, comfort.gap, score.beats);
      // Easy is easier than normal in slow songs, too.
      for (double gap = comfort.gap; difficulty == Difficulty::Easy && notes.size() > 0.88 * all && gap < 1;
           gap *= 1.2)
        notes = Thin(notes, gap, score.beats);
    }
    for (size_t start = 0, end; start < notes.size(); start = end) {
      for (end = start + 1; end < notes.size() && notes[end].beat - notes[end - 1].beat < 2.6;) end++;
      std::vector<Sung> phrase(notes.begin() + start, notes.begin() + end);
      if (fox && isHell) phrase = WithRuns(phrase, accents);
      std::vector<int> lanes = Lanes(phrase, comfort.jack);
      for (size_t i = 0; i < phrase.size(); i++) {
        const Sung& note = phrase[i];
        const bool isBands = note.beats == 0;
        const int bar = BarAt(score, note.time);
        const ChartNote placed{note.time, note.hold, lanes[i], note.key, fox, note.skin, bar, isBands};
        chart.push_back(placed);
        // Good players get the weighty notes with both thumbs.
        double before = i ? note.time - phrase[i - 1].time : 1;
        double after = i + 1 < phrase.size() ? phrase[i + 1].time - note.time : 1;
        const bool weighty =
            isHell ? fmod(note.beat, 1) < 0.01 && note.beats >= 0.5 && before > 0.13 && after > 0.2
                   : fmod(note.beat, 2) < 0.01 && note.beats >= 0.75 && before > 0.2 && after > 0.24;
        if (!fox || difficulty < Difficulty::Hard) continue;
        if (isHell && note.hold > 0) {
          AddTapsUnder(placed, accents, chart);
        } else if (weighty) {
          chart.push_back(placed);
          chart.back().lane = (lanes[i] + 2) % 4;
          chart.back().length = 0;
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

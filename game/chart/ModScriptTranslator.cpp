/*
 * Reads mod scripts as plain text and turns the calls under known step or beat conditions into
 * events. ReadBlocks cuts the text at its key, gathers the numbers of each block's condition in a
 * Numbers, and hands the other lines to AddCall, which stores one copy of the event per number.
 * The budget of numbers and the list of events span the whole script. What can't be read throws a
 * ScriptError, which Translate turns into an error text. Preprocess works apart from this and
 * rewrites step comparisons as beat comparisons.
 */
#include "game/chart/ModScriptTranslator.h"

#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <unordered_set>

#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Trim.h"

namespace {

// Of a whole script: a few lines could name more than the game can hold.
constexpr size_t kMostNumbers = 1'000'000, kMostEvents = 100'000, kLongestCall = 1000;

struct ScriptError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

using Lines = std::vector<std::string>;

// ---- Text --------------------------------------------------------------------------------------------

bool Has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n' || c == '\v' || c == '\f'; }

// Runs of blanks shrink to one space, so that a key such as "if curStep" is found however the
// script is spaced. Line breaks stay, because ReadBlocks splits at them. Trimming comes first,
// since back() must not meet an empty result.
std::string NormaliseSpaces(std::string_view text) {
  std::string result;
  for (const char c : Trim(text)) {
    const bool isSpace = IsBlank(c) && c != '\r' && c != '\n';
    if (!isSpace) result += c;
    if (isSpace && result.back() != ' ') result += ' ';
  }
  return result;
}

// Takes what stands between the first sign and the next: "curStep==64" with "==" gives 64.
int NumberAfter(const std::string& part, const std::string& sign) {
  const size_t place = part.find(sign);
  const auto number =
      place == part.npos ? std::nullopt : ParseInt(Split(part.substr(place + sign.size()), sign)[0]);
  if (!number) throw ScriptError("no number in \"" + part + "\"");
  return *number;
}

// ---- Conditions --------------------------------------------------------------------------------------

// The steps or beats of a block, in the order of the text.
class Numbers {
 public:
  // `left`: how many the script may still name.
  explicit Numbers(size_t& left) : left_(left) {}

  void Add(int number) {
    // Repeated numbers use up the budget too. This also ends the loop in AddRange when a condition
    // spans a huge range.
    if (left_ == 0) throw ScriptError("blocks for too many steps");
    --left_;
    if (known_.insert(number).second) all.push_back(number);
  }

  std::vector<int> all;

 private:
  size_t& left_;
  std::unordered_set<int> known_;
};

// The caller has already found the key, which contains "if", so the first find succeeds. Without
// spaces the condition reads "curStep==64orcurStep==128", ready to be split at "or".
std::string ConditionIn(const std::string& line) {
  const size_t start = line.find("if") + 2, end = line.find("then");
  if (end == line.npos || end < start) throw ScriptError("no \"then\" in \"" + line + "\"");
  std::string condition = line.substr(start, end - start);
  std::erase(condition, ' ');
  return condition;
}

// Both ends become inclusive: "curStep > 4 and curStep <= 8" gives low 5 and high 8. The sums use
// 64 bits, so that one more than the greatest int doesn't overflow. If low ends up above high,
// nothing is added.
void AddRange(const std::string& condition, const std::string& line, Numbers& numbers) {
  const std::string above = Has(line, ">=") ? ">=" : ">", below = Has(line, "<=") ? "<=" : "<";
  int64_t low = 0, high = 0;
  for (const std::string& part : Split(condition, "and")) {
    if (Has(part, above)) low = int64_t(NumberAfter(part, above)) + (above == ">");
    if (Has(part, below)) high = int64_t(NumberAfter(part, below)) - (below == "<");
  }
  for (int64_t number = low; number <= high; ++number) numbers.Add(int(number));
}

// False if the line is no condition that names its steps.
bool ReadCondition(const std::string& line, const std::string& key, Numbers& numbers) {
  if (!Has(line, key)) return false;
  if (Has(line, "==") && !Has(line, "%")) {
    for (const std::string& part : Split(ConditionIn(line), "or")) numbers.Add(NumberAfter(part, "=="));
    return true;
  }
  if (Has(line, "and") && Has(line, ">") && Has(line, "<")) {
    AddRange(ConditionIn(line), line, numbers);
    return true;
  }
  // A "%" condition that gets here counts as read but adds no numbers, so the calls below it
  // become no events.
  return Has(line, "%");
}

// ---- Calls -------------------------------------------------------------------------------------------

class Call {
 public:
  // Quotes go before the split, so a comma inside them divides as well: '0.2, 0.01' becomes two
  // arguments. Without brackets the list stays empty.
  explicit Call(const std::string& line) : line_(Trim(line)) {
    const size_t open = line.find('('), close = line.find(')');
    if (open == line.npos || close == line.npos) return;
    if (close < open) throw ScriptError("\")\" before \"(\" in \"" + line + "\"");
    std::string inside = line.substr(open + 1, close - open - 1);
    std::erase(inside, '"');
    std::erase(inside, '\'');
    arguments_ = Split(inside, ",");
  }

  // With no tag if it is nothing that the game knows. `isUsed`: it stands for some step.
  NoteEventData ToEvent(bool isUsed) const {
    if (Has(line_, "setTextString"))
      return Make("makeLuaText-" + Need(0) + "-" + Need(1), "Lyric", Need(0), Need(1));
    if (Has(line_, "makeLuaText")) {
      const bool isSung = Need(0) == "set" || Need(0) == "sung";
      return Make("makeLuaText-" + Need(1), "Lyric", isSung ? Need(0) : "", Need(1), Get(2));
    }
    if (Has(line_, "cameraShake"))
      return Make("Screen Shake-" + Need(1) + "-" + Need(2), "Screen Shake", Need(1), Need(2));
    // Must come before the "doTween" test, which this name matches too. Zooms of anything but
    // camGame, or with fewer than four arguments, go on to that test.
    if (Has(line_, "doTweenZoom") && arguments_.size() > 3 && Trim(Get(1)) == "camGame")
      return Make("doTweenZoom-" + Get(1) + "-" + Get(2), "Set Cam Zoom", Get(2), Get(3));
    if (Has(line_, "doTween")) {
      if (!Has(line_, "(") || (isUsed && arguments_.size() < 4))
        throw ScriptError("too little in \"" + line_ + "\"");
      return Make(line_, Name(), Get(1), Get(2), Get(3));
    }
    if (Has(line_, "triggerEvent")) return ToTriggeredEvent();
    if (!arguments_.empty()) return Make(line_, Name(), Get(0), Get(1), Get(2));
    return {};
  }

 private:
  NoteEventData ToTriggeredEvent() const {
    const std::string& name = Need(0);
    if (name == "Lyric" || name == "lyric")
      return Make("makeLuaText-" + Need(1) + "-" + Need(2), "Lyric", Need(1), Need(2), Get(3));
    if (name == "Change Character" || name == "Play Animation")
      return Make(name + "-" + Need(1) + "-" + Need(2), name, AfterBlank(Need(1)), AfterBlank(Need(2)));
    return Make(line_, name, Get(1), Get(2), Get(3));
  }

  static NoteEventData Make(std::string tag, std::string name, std::string data1, std::string data2,
                            std::string data3 = "") {
    return {-1,  std::move(tag), std::move(name), std::move(data1), std::move(data2), std::move(data3), -1,
            true};
  }
  // Cuts through the first blank, such as one left after a comma. With no blank, find returns
  // npos, and adding 1 wraps it to 0, so the whole text stays.
  static std::string AfterBlank(const std::string& text) { return text.substr(text.find(' ') + 1); }

  std::string Name() const { return line_.substr(0, line_.find('(')); }
  std::string Get(size_t index) const { return index < arguments_.size() ? arguments_[index] : ""; }
  const std::string& Need(size_t index) const {
    if (index >= arguments_.size()) throw ScriptError("too little in \"" + line_ + "\"");
    return arguments_[index];
  }

  std::string line_;
  Lines arguments_;
};

void AddCall(const std::string& line, const std::vector<int>& numbers, bool byBeat,
             std::vector<NoteEventData>& events) {
  if (line.empty()) return;
  if (line.size() > kLongestCall) {
    if (numbers.empty() || !Has(line, "(")) return;  // no call, or one that never comes
    throw ScriptError("too long a line");
  }
  NoteEventData event = Call(line).ToEvent(!numbers.empty());
  if (event.tag.empty()) return;
  if (events.size() + numbers.size() > kMostEvents) throw ScriptError("too many events");
  for (const int number : numbers) {
    (byBeat ? event.curBeat : event.curStep) = number;
    events.push_back(event);
  }
}

void AddSongStart(const std::string& script, std::vector<NoteEventData>& events) {
  const size_t start = script.find("function onSongStart()");
  if (start == script.npos) return;
  const size_t end = script.find("end", start);
  if (end == script.npos) throw ScriptError("onSongStart has no end");
  const Lines lines = Split(std::string_view(script).substr(start, end - start), "\n");
  // Starts at 1 to skip the function's own line. The calls get step 0, even while beats are being
  // read.
  for (size_t i = 1; i < lines.size(); ++i) AddCall(lines[i], {0}, false, events);
}

std::vector<NoteEventData> ReadBlocks(const std::string& script, bool byBeat) {
  const std::string text = NormaliseSpaces(script), key = byBeat ? "if curBeat" : "if curStep";
  const size_t start = text.find(key);
  // Leaves before AddSongStart, so a script without a block of this kind yields no events for the
  // song's start either.
  if (start == text.npos) return {};
  // Beats are read up to the first step block that follows. If end is npos, substr shortens the
  // length to what is left.
  const size_t end = byBeat ? text.find("if curStep", start) : text.npos;

  std::vector<NoteEventData> events;
  size_t left = kMostNumbers;
  for (const std::string& piece : Split(std::string_view(text).substr(start, end - start), key)) {
    if (piece.empty()) continue;
    Numbers numbers(left);
    // The split removed the key, so it is put back for ReadCondition to find. Each piece has its
    // own Numbers, so steps don't carry over into the next block.
    for (const std::string& line : Split(key + piece, "\n"))
      if (!ReadCondition(line, key, numbers)) AddCall(line, numbers.all, byBeat, events);
  }
  AddSongStart(script, events);
  return events;
}

}  // namespace

// "curStep == 64" becomes "curBeat == 16", and "curStep % 16" becomes "curBeat % 4". The division
// drops the remainder, so 66 gives 16 as well. Other comparisons, such as ">=", stay in steps.
std::string ModScriptTranslator::Preprocess(const std::string& script) {
  constexpr std::string_view kStep = "curStep";
  std::string result;
  size_t done = 0;
  for (size_t place; (place = script.find(kStep, done)) != script.npos;) {
    size_t at = place + kStep.size();
    const auto skipBlanks = [&] {
      while (at < script.size() && IsBlank(script[at])) ++at;
    };
    result.append(script, done, place - done);
    done = place;
    skipBlanks();
    const std::string sign = script.compare(at, 2, "==") == 0  ? "=="
                             : script.compare(at, 1, "%") == 0 ? "%"
                                                               : "";
    at += sign.size();
    skipBlanks();
    const size_t digits = at;
    while (at < script.size() && script[at] >= '0' && script[at] <= '9') ++at;
    const auto number = ParseLong(script.substr(digits, at - digits));
    if (!sign.empty() && number) {
      result += "curBeat " + sign + " " + std::to_string(*number / 4);
      done = at;
    } else {
      result += kStep;
      // Moves past the word though nothing was rewritten; otherwise find would stop at the same
      // place for ever.
      done = place + kStep.size();
    }
  }
  return result.append(script, done);
}

std::vector<NoteEventData> ModScriptTranslator::Translate(const std::string& script, bool byBeat,
                                                          std::string& error) {
  try {
    return ReadBlocks(script, byBeat);
  } catch (const ScriptError& problem) {
    // Events found before the failure are lost. On success error isn't touched, so it keeps
    // whatever the caller left in it.
    error = problem.what();
    return {};
  }
}

#include "engine/graphics/ShaderText.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <map>
#include <optional>
#include <set>
#include <span>
#include <string_view>

namespace {

constexpr double kMostToCompile = 5'000;  // up to five seconds
constexpr double kEndless = 1e9;
constexpr size_t kLongest = 30'000;  // characters
constexpr int kMostLoops = 50;
constexpr int kDeepest = 50;  // functions that call each other

struct Token {
  std::string_view text;
  size_t at;
};
using Tokens = std::vector<Token>;

// What is counted of a text, with all that its words stand for.
enum Count {
  Steps,      // without what is in loops
  Work,       // with that, as often as it is done; endless where no plain numbers say it
  ToCompile,  // everything once, but words count as what compilers make of them
};

struct Loop {
  size_t first, end;  // places in the code: of what is done again
  size_t from, to;    // the condition lies between these
  double turns;
};

// What a word may stand for: a macro, or one of the functions with this name.
struct Meaning {
  Tokens words;
  size_t since;                     // place in the code from which on it is known
  size_t knows;                     // what it knows itself: all up to this place
  Tokens given = {};                // to a macro, up to its closing bracket; empty for one without
  double counts[3] = {-1, -1, -1};  // not counted yet
  double repeats = -1;              // how often it says one that it is given
};

bool IsWord(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }
bool IsSpace(char c) { return std::isspace(static_cast<unsigned char>(c)); }

// Joins lines that go on in the next, and blanks comments, as a compiler does first.
std::string Plain(const std::string& text) {
  std::string joined, plain;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '\r') continue;
    const size_t next = text[i] == '\\' ? text.find_first_not_of('\r', i + 1) : text.npos;
    if (next != text.npos && text[next] == '\n') {
      i = next;
    } else {
      joined += text[i];
    }
  }
  for (size_t i = 0; i < joined.size(); ++i) {
    const std::string_view two = std::string_view(joined).substr(i, 2);
    if (two != "//" && two != "/*") {
      plain += joined[i];
      continue;
    }
    const size_t end = std::min(joined.size(), two == "//" ? joined.find('\n', i) : joined.find("*/", i + 2));
    plain += ' ';
    plain.append(std::count(joined.begin() + i, joined.begin() + end, '\n'), '\n');
    i = two == "//" ? end - 1 : end + 1;
  }
  return plain;
}

Tokens Split(std::string_view text, size_t from, size_t to) {
  Tokens tokens;
  while (from < to) {
    size_t end = from + 1;
    if (IsWord(text[from]))
      while (end < to && IsWord(text[end])) ++end;
    if (!IsSpace(text[from])) tokens.push_back({text.substr(from, end - from), from});
    from = end;
  }
  return tokens;
}

bool IsLoop(std::string_view word) { return word == "for" || word == "while" || word == "do"; }

// Tells functions, macros, sizes and loops apart by their signs alone, adds up what they come to at most, and has
// each loop ask before it turns.
class Reader {
 public:
  explicit Reader(ShaderText& shader) : shader_(shader), text_(shader.bounded) {}

  void Read() {
    if (text_.size() > kLongest) return Refuse("it is too long");
    ReadLines();
    if (!MatchBrackets()) return Refuse("its brackets don't match");
    FindFunctions();
    FindUniforms();
    FindSizes();
    const auto isLoop = [](const Token& token) { return IsLoop(token.text); };
    if (std::ranges::any_of(code_, IsOurs)) return Refuse("it uses a name of the painter");
    if (std::ranges::count_if(code_, isLoop) > kMostLoops) return Refuse("it has too many loops");
    for (size_t i = 0; i < code_.size(); ++i)
      if (isLoop(code_[i]) && !closing_.contains(i)) FindLoop(i);
    for (const auto& [at, loop] : loops_) Bound(loop);
    const Tokens all{{"Shade", 0}};
    shader_.steps = CountIn(all, Steps, code_.size());
    shader_.work = CountIn(all, Work, code_.size());
    if (CountIn(all, ToCompile, code_.size()) > kMostToCompile) Refuse("it takes too long to compile");
    if (shader_.problem.empty()) Insert();
  }

 private:
  void Refuse(const char* problem) {
    if (shader_.problem.empty()) shader_.problem = problem;
  }

  // Sets apart what is said to the preprocessor.
  void ReadLines() {
    for (size_t start = 0; start < text_.size();) {
      const size_t end = std::min(text_.find('\n', start), text_.size());
      const Tokens line = Split(text_, start, end);
      if (line.size() > 2 && line[0].text == "#" && line[1].text == "define") {
        ReadMacro(line);
      } else if (line.empty() || line[0].text != "#") {
        code_.insert(code_.end(), line.begin(), line.end());
      }
      start = end + 1;
    }
  }

  // One that hides a loop or half a condition could not be followed.
  void ReadMacro(const Tokens& line) {
    constexpr std::string_view kParts = "{};#";
    int open = 0;
    for (const Token& token : std::span(line).subspan(2)) {
      open += (token.text == "(") - (token.text == ")");
      if (open < 0 || IsLoop(token.text) || IsOurs(token) || kParts.find(token.text) != kParts.npos)
        Refuse("a #define holds more than a value");
    }
    if (open != 0) return Refuse("a #define holds more than a value");
    const Token& name = line[2];
    auto words = line.begin() + 3;
    Tokens given;
    if (words != line.end() && words->text == "(" && words->at == name.at + name.text.size())
      while (words++->text != ")") given.push_back(*words);
    meanings_.insert({name.text, {{words, line.end()}, 0, text_.size(), std::move(given)}});
    KnowNumber(name.text, UpTo({words, line.end()}));
  }

  static bool IsOurs(const Token& token) { return token.text == "paintSteps" || token.text == "PaintGoesOn"; }

  bool MatchBrackets() {
    std::vector<size_t> open;
    close_.resize(code_.size());
    for (size_t i = 0; i < code_.size(); ++i) {
      if (Is(i, "(") || Is(i, "{")) open.push_back(i);
      if (!Is(i, ")") && !Is(i, "}")) continue;
      if (open.empty() || Is(open.back(), "(") != Is(i, ")")) return false;
      close_[open.back()] = i;
      open.pop_back();
    }
    return open.empty();
  }
  bool Is(size_t i, std::string_view text) const { return i < code_.size() && code_[i].text == text; }

  // Some share a name, also with a variable. A function knows those that stand before it, and what is declared.
  void FindFunctions() {
    for (size_t i = 0; i < code_.size(); ++i) {
      if (Is(i, "{")) i = close_[i];
      if (!Is(i + 1, "(") || !IsWord(code_[i].text[0])) continue;
      const std::string_view name = code_[i].text;
      const size_t open = close_[i + 1] + 1;
      if (Is(open, ";")) declared_.insert(name);
      if (!Is(open, "{")) continue;
      const size_t end = close_[open];
      const bool callsItself = !meanings_.contains(name) && Calls(name, open, end);
      const size_t since = callsItself || declared_.contains(name) ? 0 : end;
      meanings_.insert({name, {{code_.begin() + open, code_.begin() + end}, since, open}});
      i = end;
    }
  }

  bool Calls(std::string_view name, size_t from, size_t to) const {
    for (; from < to; ++from)
      if (Is(from, name) && Is(from + 1, "(")) return true;
    return false;
  }

  void FindUniforms() {
    for (size_t i = 0; i < code_.size(); ++i) {
      if (!Is(i, "uniform")) continue;
      const bool hasPrecision = Is(i + 1, "lowp") || Is(i + 1, "mediump") || Is(i + 1, "highp");
      const size_t type = i + 1 + hasPrecision;
      if (!Is(type + 2, ";")) continue;
      if (Is(type, "float")) shader_.floats.emplace_back(code_[type + 1].text);
      if (Is(type, "vec4")) shader_.colors.emplace_back(code_[type + 1].text);
    }
  }

  // ---- Numbers and sizes ----

  void KnowNumber(std::string_view name, std::optional<double> most) {
    numbers_[name] = std::max(numbers_[name], most.value_or(kEndless));
  }
  // What this can be at most, if it is made of plain numbers.
  std::optional<double> UpTo(std::span<const Token> words) const {
    constexpr std::string_view kSigns = "+-*/%.()";
    double most = 1;
    for (const Token& word : words) {
      const auto known = numbers_.find(word.text);
      if (std::isdigit(static_cast<unsigned char>(word.text[0]))) {
        most *= 1 + std::strtod(std::string(word.text).c_str(), nullptr);
      } else if (known != numbers_.end()) {
        most *= 1 + known->second;
      } else if (kSigns.find(word.text) == kSigns.npos) {
        return {};
      }
    }
    return most - 1;
  }
  std::optional<double> UpTo(size_t from, size_t to) const {
    return UpTo(std::span(code_).subspan(from, to - from));
  }

  // Arrays and matrices count for what they hold, wherever they are named.
  void FindSizes() {
    for (size_t i = 0; i + 1 < code_.size(); ++i) {
      if (Is(i, "struct") && Is(i + 2, "{")) {
        double size = 0;
        for (size_t part = i + 3; part < close_[i + 2]; ++part) size += ReadNames(part);
        structs_[code_[i + 1].text] = size;
      }
      ReadNames(i);
    }
  }

  // What a type declares; 0 for any other word.
  double ReadNames(size_t type) {
    const double single = SizeOfType(code_[type].text);
    if (single == 0) return 0;
    const bool isConst = Is(type - 1, "const") || Is(type - 2, "const");
    double all = 0;
    size_t at = type + 1;
    const double each = single * ReadLength(at);
    while (at + 1 < code_.size() && IsWord(code_[at].text[0]) && !IsWord(code_[at + 1].text[0])) {
      const std::string_view name = code_[at++].text;
      const double size = each * ReadLength(at);
      all += size;
      if (size > 4) weights_[name] = std::max(weights_[name], size);
      const size_t value = at + 1;
      at = EndOfPart(at, ",;){");
      KnowNumber(name, isConst && value < at ? UpTo(value, at) : std::nullopt);
      if (!Is(at++, ",")) break;
    }
    return all;
  }

  double SizeOfType(std::string_view word) const {
    if (const auto own = structs_.find(word); own != structs_.end()) return own->second;
    if (word == "float" || word == "int" || word == "uint" || word == "bool") return 1;
    const double last = word.back() - '0';
    if (last < 2 || last > 4) return 0;
    if (word.size() <= 5 && word.substr(0, word.size() - 1).ends_with("vec"))
      return word[0] == 'v' || word[0] == 'b' ? last : 4 * last;
    return word.starts_with("mat") && word.size() <= 6 ? last * (word[3] - '0') : 0;
  }

  // Of an array, or 1 where none is. Moves on behind it.
  double ReadLength(size_t& at) {
    if (!Is(at, "[")) return 1;
    const size_t from = at + 1;
    while (at < code_.size() && !Is(at, "]")) ++at;
    if (from < at++) {
      const auto length = UpTo(from, at - 1);
      if (!length) Refuse("an array's length is no plain number");
      return length.value_or(1);
    }
    // As many as are listed.
    size_t list = at;
    while (list < code_.size() && !Is(list, "(") && !Is(list, ";")) ++list;
    if (!Is(list, "(") || !Is(list - 1, "]")) Refuse("an array has no length");
    if (!Is(list, "(")) return 1;
    double length = 1;
    for (size_t i = list + 1; i < close_[list]; ++i) {
      if (Is(i, "(")) i = close_[i];
      length += Is(i, ",");
    }
    return length;
  }

  // ---- What it comes to ----

  // Of these words, which stand at that place of the code, and of all that they may mean there.
  double CountIn(const Tokens& words, Count what, size_t place, int depth = 0) {
    return Sum(words, what, [&](const Token& word) {
      double most = 0;
      const auto [first, last] = meanings_.equal_range(word.text);
      for (auto one = first; one != last; ++one)
        if (one->second.since <= place) most = std::max(most, CountIn(one->second, what, depth + 1));
      return WeightOf(word, what) + most;
    });
  }
  double CountIn(Meaning& meaning, Count what, int depth) {
    double& count = meaning.counts[what];
    if (count >= 0) return count;
    count = kEndless;  // should it call itself
    if (depth <= kDeepest) count = CountIn(meaning.words, what, meaning.knows, depth);
    return count;
  }

  double WeightOf(const Token& word, Count what) const {
    const auto known = what == ToCompile ? weights_.find(word.text) : weights_.end();
    return known == weights_.end() ? 1 : known->second;
  }

  // Macros say again what they are given, and loops what is in them.
  template <class Value>
  double Sum(const Tokens& words, Count what, Value valueOf) {
    struct Part {
      size_t end;
      double times;
    };
    std::vector<Part> parts{{text_.npos, 1}};
    double sum = 0;
    for (size_t i = 0; i < words.size(); ++i) {
      while (words[i].at >= parts.back().end) parts.pop_back();
      const double times = parts.back().times;
      sum += times * valueOf(words[i]);
      if (const double repeats = RepeatsOf(words[i].text); repeats > 0) {
        if (i + 1 == words.size() || words[i + 1].text != "(")
          return kEndless;  // it would be given them later
        parts.push_back({EndOfCall(words, i + 1), std::min(kEndless, times * repeats)});
      } else if (const auto loop = loops_.find(words[i].at); loop != loops_.end() && what != ToCompile) {
        const double turns = what == Work ? loop->second.turns : 0;
        parts.push_back({PlaceOf(loop->second.end), std::min(kEndless, times * turns)});
      }
    }
    return std::min(sum, kEndless);
  }

  static size_t EndOfCall(const Tokens& words, size_t at) {
    int open = 0;
    for (; at < words.size(); ++at) {
      open += (words[at].text == "(") - (words[at].text == ")");
      if (open == 0) return words[at].at;
    }
    return words.back().at;
  }

  // 0 for what is given nothing.
  double RepeatsOf(std::string_view name) {
    double most = 0;
    const auto [first, last] = meanings_.equal_range(name);
    for (auto one = first; one != last; ++one) {
      Meaning& macro = one->second;
      if (macro.given.empty()) continue;
      if (macro.repeats < 0) {
        macro.repeats = kEndless;  // should it hold itself
        double repeats = 1;
        for (const Token& given : macro.given) {
          const auto isIt = [&given](const Token& word) {
            return IsWord(word.text[0]) && word.text == given.text;
          };
          repeats = std::max(repeats, Sum(macro.words, ToCompile, isIt));
        }
        macro.repeats = repeats;
      }
      most = std::max(most, macro.repeats);
    }
    return most;
  }

  // ---- Loops ----

  void FindLoop(size_t loop) {
    const bool isFor = Is(loop, "for"), isDo = Is(loop, "do");
    if (isDo && !Is(loop + 1, "{")) return Refuse("a loop lacks its brackets");
    const size_t condition = isDo ? close_[loop + 1] + 2 : loop + 1;
    if (!Is(condition, "(")) return Refuse("a loop has no condition");
    if (isDo) closing_.insert(condition - 1);
    size_t from = condition, to = close_[condition], end = to + 1;
    if (!isDo) end = std::min(code_.size(), Is(end, "{") ? close_[end] : EndOfPart(end));
    if (isFor) {
      from = EndOfPart(from + 1, ";)");
      to = EndOfPart(from + 1, ";)");
      if (to >= close_[condition]) return Refuse("a loop has no condition");
    }
    loops_[code_[loop].at] = {loop + 1, end, from, to, isFor ? TurnsOf(condition + 2, from, to) : kEndless};
  }

  // "int i = 0; i < 8; ++i" says it. With the last look at the condition.
  double TurnsOf(size_t name, size_t first, size_t second) const {
    const bool hasEqual = Is(first + 3, "=");
    const size_t start = name + 2, limit = first + 3 + hasEqual;
    const bool isStep = Is(second + 2, "+") || Is(second + 2, "-");
    if (!Is(name + 1, "=") || !Is(first + 1, code_[name].text) || !isStep || !Is(second + 4, ")"))
      return kEndless;
    if (start > first || limit > second) return kEndless;
    const auto from = UpTo(start, first), to = UpTo(limit, second);
    return from && to ? *from + *to + 1 + hasEqual : kEndless;
  }

  // "while (x)" becomes "while (PaintGoesOn(7) && (x))".
  void Bound(const Loop& loop) {
    const double steps = CountIn({code_.begin() + loop.first, code_.begin() + loop.end}, Steps, loop.first);
    const std::string ask = "PaintGoesOn(" + std::to_string(int(steps)) + ")";
    const bool isEmpty = loop.to == loop.from + 1;
    inserts_.emplace(code_[loop.from].at + 1, isEmpty ? ask : ask + " && (");
    if (!isEmpty) inserts_.emplace(code_[loop.to].at, ")");
  }

  size_t PlaceOf(size_t i) const { return i < code_.size() ? code_[i].at : text_.size(); }
  // The next of these signs that stands in no brackets.
  size_t EndOfPart(size_t from, std::string_view signs = ";") const {
    while (from < code_.size() && signs.find(code_[from].text) == signs.npos)
      from = Is(from, "(") || Is(from, "{") ? close_[from] + 1 : from + 1;
    return from;
  }

  void Insert() {
    std::string changed;
    size_t done = 0;
    for (const auto& [at, text] : inserts_) {
      changed += text_.substr(done, at - done) + text;
      done = at;
    }
    shader_.bounded = changed + text_.substr(done);
  }

  ShaderText& shader_;
  const std::string text_;
  Tokens code_;
  std::vector<size_t> close_;  // where what opens here is closed
  std::multimap<std::string_view, Meaning> meanings_;
  std::set<std::string_view> declared_;         // functions, before they stand there
  std::map<size_t, Loop> loops_;                // by their place in the text
  std::set<size_t> closing_;                    // each "while" that belongs to a "do"
  std::map<std::string_view, double> numbers_;  // the most that a name can stand for
  std::map<std::string_view, double> structs_;  // their sizes
  // What it takes to compile a word, in steps, if more than one: the slow ones, and names of what is large.
  std::map<std::string_view, double> weights_{
      {"inverse", 100}, {"%", 10}, {"atan", 10}, {"for", 400}, {"while", 400}};
  std::multimap<size_t, std::string> inserts_;
};

}  // namespace

ShaderText::ShaderText(std::string text) : bounded(Plain(text)) { Reader(*this).Read(); }

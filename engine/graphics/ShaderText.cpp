#include "engine/graphics/ShaderText.h"

#include <algorithm>
#include <cctype>
#include <limits>
#include <map>
#include <set>
#include <string_view>

namespace {

constexpr double kMostSteps = 20'000;
constexpr size_t kLongest = 30'000;  // characters
constexpr int kMostLoops = 50;
constexpr int kDeepest = 50;  // functions that call each other

struct Token {
  std::string_view text;
  size_t at;
};
using Tokens = std::vector<Token>;

// What a word may stand for: a macro, or one of the functions with this name.
struct Meaning {
  Tokens words;
  size_t since;       // place in the code from which on it is known
  size_t knows;       // what it knows itself: all up to this place
  double steps = -1;  // not counted yet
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

class Reader {
 public:
  explicit Reader(ShaderText& shader) : shader_(shader), text_(shader.bounded) {}

  void Read() {
    if (text_.size() > kLongest) return Refuse("it is too long");
    ReadLines();
    if (!MatchBrackets()) return Refuse("its brackets don't match");
    FindFunctions();
    FindUniforms();
    const auto isLoop = [](const Token& token) { return IsLoop(token.text); };
    if (std::ranges::any_of(code_, IsOurs)) return Refuse("it uses a name of the painter");
    if (std::ranges::count_if(code_, isLoop) > kMostLoops) return Refuse("it has too many loops");
    for (size_t i = 0; i < code_.size(); ++i)
      if (isLoop(code_[i])) BoundLoop(i);
    shader_.steps = StepsOf({{"Shade", 0}}, code_.size());
    if (std::max(shader_.steps, shader_.stepsOfTurn) > kMostSteps) Refuse("it takes too long to draw");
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
    constexpr std::string_view kParts = "{};";
    int open = 0;
    for (const Token& token : line) {
      open += (token.text == "(") - (token.text == ")");
      if (open < 0 || IsLoop(token.text) || IsOurs(token) || kParts.find(token.text) != kParts.npos)
        Refuse("a #define holds more than a value");
    }
    if (open != 0) Refuse("a #define holds more than a value");
    meanings_.insert({line[2].text, {{line.begin() + 3, line.end()}, 0, text_.size()}});
  }

  static bool IsOurs(const Token& token) { return token.text == "paintTurns" || token.text == "PaintGoesOn"; }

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

  // Of these words, which stand at that place of the code, and of all that they may mean there.
  double StepsOf(const Tokens& words, size_t place, int depth = 0) {
    double steps = double(words.size());
    for (const Token& word : words) {
      double most = 0;
      const auto [first, last] = meanings_.equal_range(word.text);
      for (auto one = first; one != last; ++one)
        if (one->second.since <= place) most = std::max(most, StepsOf(one->second, depth + 1));
      steps += most;
    }
    return steps;
  }
  double StepsOf(Meaning& meaning, int depth) {
    if (meaning.steps >= 0) return meaning.steps;
    meaning.steps = std::numeric_limits<double>::infinity();  // should it call itself
    if (depth <= kDeepest) meaning.steps = StepsOf(meaning.words, meaning.knows, depth);
    return meaning.steps;
  }

  // "while (x)" becomes "while (PaintGoesOn() && (x))".
  void BoundLoop(size_t loop) {
    size_t end = loop + 1;  // of what is done again
    if (!Is(loop, "do")) {
      if (!Is(loop + 1, "(")) return Refuse("a loop has no condition");
      size_t from = loop + 1, to = end = close_[from];
      if (Is(loop, "for")) {
        from = NextPart(from + 1, end);
        to = NextPart(from + 1, end);
      }
      if (to >= code_.size()) return Refuse("a loop has no condition");
      const bool isEmpty = to == from + 1;
      inserts_.emplace(code_[from].at + 1, isEmpty ? "PaintGoesOn()" : "PaintGoesOn() && (");
      if (!isEmpty) inserts_.emplace(code_[to].at, ")");
      ++end;
    }
    end = Is(end, "{") ? close_[end] : NextPart(end, code_.size());
    end = std::min(end, code_.size());
    shader_.stepsOfTurn =
        std::max(shader_.stepsOfTurn, StepsOf({code_.begin() + loop, code_.begin() + end}, loop));
  }
  // The next ";" that stands in no brackets.
  size_t NextPart(size_t from, size_t to) const {
    for (; from < to; ++from) {
      if (Is(from, ";")) return from;
      if (Is(from, "(") || Is(from, "{")) from = close_[from];
    }
    return code_.size();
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
  std::set<std::string_view> declared_;  // functions, before they stand there
  std::multimap<size_t, std::string> inserts_;
};

}  // namespace

ShaderText::ShaderText(std::string text) : bounded(Plain(text)) { Reader(*this).Read(); }

#pragma once
// The log of the whole program, in three levels. Tests read what was written.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Log {

enum class Level { Info, Warning, Error };

struct Line {
  Level level;
  std::string text;
};

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);

// From now on everything goes to this file, and only warnings and errors to the terminal.
void KeepIn(const std::string& file);

// Collects everything that is logged while it lives, and keeps it off the terminal.
class Capture {
 public:
  Capture();
  ~Capture();
  Capture(const Capture&) = delete;
  Capture& operator=(const Capture&) = delete;

  const std::vector<Line>& Lines() const { return lines_; }
  // Does any line contain this text?
  bool Has(std::string_view part) const;
  void Clear() { lines_.clear(); }

 private:
  friend void Write(Level, std::string_view);
  std::vector<Line> lines_;
  Capture* outer_;
};

// The newest lines, oldest first: what the debug console shows.
std::vector<Line> Recent();

}  // namespace Log

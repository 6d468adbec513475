/*
 * Puts each line into a bounded list of recent ones, then hands it either to the innermost Capture
 * or to the terminal and the kept file. One mutex guards the list, the current capture and the
 * file.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <deque>
#include <mutex>

namespace Log {
namespace {

constexpr size_t kRecentLines = 500;

std::recursive_mutex mutex;
Capture* capture = nullptr;
FILE* kept = nullptr;

std::deque<Line>& RecentLines() {
  static auto* lines = new std::deque<Line>;  // other threads may tell of a fault while the program ends
  return *lines;
}

}  // namespace

void Write(Level level, std::string_view text) {
  std::lock_guard lock(mutex);
  auto& recent = RecentLines();
  recent.push_back({level, std::string(text)});
  if (recent.size() > kRecentLines) recent.pop_front();
  // A capture keeps the line out of the file too, not just off the terminal.
  if (capture) {
    capture->lines_.push_back({level, std::string(text)});
    return;
  }
  static constexpr const char* kPrefix[] = {"", "warning: ", "error: "};
  // With a file, Info goes through {nullptr, kept} and a warning through {stderr, kept}; without
  // one, every level goes to stderr.
  for (FILE* place : {kept && level == Level::Info ? nullptr : stderr, kept})
    if (place) std::fprintf(place, "%s%.*s\n", kPrefix[int(level)], int(text.size()), text.data());
}

void KeepIn(const std::string& file) {
  std::lock_guard lock(mutex);
  if (kept) std::fclose(kept);
  // "w" empties an existing file. If opening fails, kept is null and Write falls back to stderr.
  kept = std::fopen(file.c_str(), "we");
  if (kept) std::setvbuf(kept, nullptr, _IOLBF, BUFSIZ);  // also complete after a crash
}

void Info(std::string_view text) { Write(Level::Info, text); }
void Warning(std::string_view text) { Write(Level::Warning, text); }
void Error(std::string_view text) { Write(Level::Error, text); }

Capture::Capture() {
  std::lock_guard lock(mutex);
  outer_ = capture;
  capture = this;
}

Capture::~Capture() {
  std::lock_guard lock(mutex);
  // Captures form a chain through outer_, so they must end in the reverse order of their creation.
  capture = outer_;
}

bool Capture::Has(std::string_view part) const {
  std::lock_guard lock(mutex);
  for (const Line& line : lines_)
    if (line.text.find(part) != std::string::npos) return true;
  return false;
}

std::vector<Line> Recent() {
  std::lock_guard lock(mutex);
  return {RecentLines().begin(), RecentLines().end()};
}

}  // namespace Log

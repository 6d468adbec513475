#pragma once
// Files on the player's disk. Failures are in the log, with path and reason, and in the result.

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"

namespace Files {

// The private folder for what the game saves and downloads.
std::string Data();
// What holds that folder and, out of reach for it, what the engine itself stores.
std::string Home();
// Where a program of this name keeps its things for this user.
std::string UserFolder(const std::string& program);

// Keeps other games off Home() until this one ends, and clears away what an interrupted one left unfinished.
// False if another game is there already.
bool Claim();

bool Exists(const std::string& path);  // a file
bool IsFolder(const std::string& path);
bool IsMissing(const std::string& path);  // what is there and can't be read is not
constexpr size_t kLargest = 1 << 30;
// None if it can't be read, or is larger than that; that it is missing is no error.
std::optional<std::string> Read(const std::string& path, size_t largest = kLargest);
// With the folders on the way. The old file stays whole until the new one is. Without `flushed` that is much
// quicker, and holds when the program ends at any moment, but not when the machine does.
bool Write(const std::string& path, std::string_view bytes, bool flushed = true);
// A new place for a file that will be finished, or gone, before the game ends.
std::string Unfinished();
// Puts a finished file in the place of another.
bool Replace(const std::string& from, const std::string& to);
// Takes what the game can't use out of the way of the next Write, and keeps it: as "a.dat.damaged",
// "a.dat.damaged2" …
bool SetAside(const std::string& path);
// True as well when there was no such thing.
bool Delete(const std::string& path);
bool DeleteFolder(const std::string& path);  // with all in it; only below Data()
bool MakeFolder(const std::string& path);
// Can anything be stored there? A folder that is missing is made.
bool IsWritable(const std::string& folder);
std::vector<std::string> List(const std::string& folder);  // names of its files and folders, sorted

// ---- Names from outside: ids in records, parts of web addresses ----
// Can it stand for one file in a folder? Not "..", nothing with a slash.
bool IsPlainName(std::string_view name);
// The path in the folder, or none if it would lead out of it, or to the folder itself.
std::optional<std::string> Within(const std::string& folder, std::string_view path);
// The file that a local address means: "file://" and a path in Data() or in the game's assets;
// "jar:file://…!/assets/" and a path in these. A plain path means itself. None for any other address.
std::optional<std::string> FromAddress(const std::string& address);

// ---- In the background: to be looked at each frame, or waited for ----
struct Work {
  bool done = false;
  bool good = false;
  std::string bytes;  // what was read
};
std::shared_ptr<Work> ReadInBackground(const std::string& path);
std::shared_ptr<Work> WriteInBackground(const std::string& path, std::string bytes);
// co_await Files::Done(work);
Wait Done(std::shared_ptr<Work> work);

}  // namespace Files

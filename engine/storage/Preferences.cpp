/*
 * Holds typed values in one map that is read from the disk at the first access. Setters and
 * deletions change only the map and mark it; the hook at Stage::Save, or a direct call, then
 * writes the whole map. Each attempt raises a revision, by which loading chooses between the main
 * file and its backup. The reset hook saves what is left, waits for the background and clears the
 * state, so that the next access loads again.
 */
#include "engine/storage/Preferences.h"

#include <map>
#include <mutex>
#include <optional>
#include <variant>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Checksum.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

// The file is a line "preferences REVISION CHECKSUM" and a JSON object. It is written anew, quickly, in each
// frame that changed something; a backup follows in the background and is flushed to the disk. So the end of
// the program loses nothing, and that of the machine or a damaged file the last changes at most.

namespace {

using Value = std::variant<int, float, std::string>;

struct Saved {
  int64_t revision = 0;
  // Sorted, which KeysFrom relies on; std::less<> lets a string_view be looked up without making a
  // string of it.
  std::map<std::string, Value, std::less<>> values;
};

struct State : Saved {
  bool isLoaded = false;
  bool isChanged = false;     // since the last attempt to save
  bool isUnsaved = false;     // that attempt failed
  double triedAt = 0;         // in Time::real
  bool isUnreadable = false;  // what was saved before, so nothing may take its place
} state;

constexpr double kSecondsBetweenTries = 1;

// The newest text that the backup still lacks.
std::mutex backupMutex;
std::optional<std::string> nextBackup;

std::string MainFile() { return Files::Home() + "/preferences.json"; }
std::string BackupFile() { return Files::Home() + "/preferences.backup.json"; }

// The checksum covers the digits of the revision too, since loading trusts them to pick the newer
// file. A float is printed with a point, or 2 would come back as an int and GetFloat would give
// its fallback.
std::string Print(const Saved& saved) {
  std::vector<JsonMember> members;
  for (const auto& [key, value] : saved.values)
    members.push_back({key, std::visit([](const auto& plain) { return Json(plain); }, value)});
  const std::string json = Json::Object(std::move(members)).Print({.pointInFloats = true});
  const std::string revision = std::to_string(saved.revision);
  return "preferences " + revision + " " + Checksum(revision + json) + "\n" + json;
}

std::optional<Saved> Parse(std::string_view text) {
  constexpr std::string_view kStart = "preferences ";
  // In "preferences 12 ab" and a line feed, kStart takes 12 characters, blank is 14 and line is
  // 17: the revision is the 2 characters from 12, the checksum the 2 from 15. Without a second
  // blank, blank is npos and thus behind the line.
  const size_t blank = text.find(' ', kStart.size()), line = text.find('\n');
  if (!text.starts_with(kStart) || line == text.npos || blank > line) return {};
  const std::string revision(text.substr(kStart.size(), blank - kStart.size()));
  const std::string_view json = text.substr(line + 1);
  if (text.substr(blank + 1, line - blank - 1) != Checksum(revision + std::string(json))) return {};
  Saved saved{.revision = ParseLong(revision).value_or(0)};
  for (const auto& [key, value] : Json::Parse(json).Members()) {
    if (value.IsText()) {
      saved.values[key] = value.AsText();
    } else if (value.GetKind() == Json::Kind::Int) {
      saved.values[key] = value.AsInt();
    } else if (value.IsNumber()) {
      saved.values[key] = value.AsFloat();
    }
  }
  return saved;
}

// None if missing, unreadable or damaged; a damaged file is kept aside.
std::optional<Saved> Load(const std::string& path) {
  const auto text = Files::Read(path);
  if (!text) return {};
  auto saved = Parse(*text);
  if (!saved) {
    Log::Error(path + " is damaged, and kept beside");
    Files::SetAside(path);
  }
  return saved;
}

State& Loaded() {
  if (state.isLoaded) return state;
  // Set before reading, so that a failed load isn't repeated at each access.
  state.isLoaded = true;
  const auto main = Load(MainFile()), backup = Load(BackupFile());
  // At equal revisions the main file wins. With 6 in it and 7 in the backup, the backup is newer
  // and is taken.
  if (main && (!backup || main->revision >= backup->revision)) {
    static_cast<Saved&>(state) = *main;
  } else if (backup) {
    Log::Warning("preferences were taken from their backup");
    static_cast<Saved&>(state) = *backup;
    // Makes the next save write the main file anew.
    state.isChanged = true;
    // A main file that is still in its place here couldn't be read. Saving is allowed only once it
    // has been set aside.
    state.isUnreadable = !main && !Files::IsMissing(MainFile()) && !Files::SetAside(MainFile());
  } else {
    // With no file at either path this is a first start, and saving is allowed.
    state.isUnreadable = !Files::IsMissing(MainFile()) || !Files::IsMissing(BackupFile());
  }
  if (state.isUnreadable) Log::Error("the preferences can't be read, so nothing is saved over them");
  return state;
}

template <class T>
const T* Find(std::string_view key) {
  const auto& values = Loaded().values;
  const auto found = values.find(key);
  return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

void Set(std::string_view key, Value value) {
  auto& values = Loaded().values;
  // `value` is copied here, not moved, because the comparison below still needs it. Setting an
  // equal value causes no write; int 1 and float 1 differ, since the variant compares kinds first.
  const auto [found, isNew] = values.try_emplace(std::string(key), value);
  if (!isNew && found->second == value) return;
  found->second = std::move(value);
  state.isChanged = true;
}

void SaveBackup(std::string text) {
  std::lock_guard lock(backupMutex);
  nextBackup = std::move(text);
  // After several quick saves the first task to run takes the newest text, and the others find
  // none. The lock is released before writing, so a save needn't wait for the disk.
  Background::Run([path = BackupFile()] {
    std::optional<std::string> newest;
    {
      std::lock_guard lock(backupMutex);
      newest.swap(nextBackup);
    }
    if (newest) Files::Write(path, *newest);
  });
}

OnStage save(Stage::Save, [] {
  // Only the retry waits; a new change is tried at once, even within that second.
  const bool isDue = state.isUnsaved && Time::real - state.triedAt >= kSecondsBetweenTries;
  if (state.isChanged || isDue) Preferences::Save();
});
OnReset reset([] {
  const bool isKept = !Engine::Settings().data.empty();
  if (isKept) Preferences::Save();
  // The last backup has to be written before the state is cleared, since the next access reads
  // both files again.
  Background::Finish();
  state = {};
});

}  // namespace

int Preferences::GetInt(std::string_view key, int fallback) {
  const int* value = Find<int>(key);
  return value ? *value : fallback;
}

float Preferences::GetFloat(std::string_view key, float fallback) {
  const float* value = Find<float>(key);
  return value ? *value : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) {
  const std::string* value = Find<std::string>(key);
  return value ? *value : std::string(fallback);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }

// True for a value of any kind, even where GetInt would give its fallback.
bool Preferences::Has(std::string_view key) { return Loaded().values.contains(key); }

std::vector<std::string> Preferences::KeysFrom(std::string_view start) {
  std::vector<std::string> keys;
  const auto& values = Loaded().values;
  // Keys with the same start are neighbours in the sorted map, so the first other key ends the
  // search. An empty start gives all keys.
  for (auto value = values.lower_bound(start); value != values.end() && value->first.starts_with(start);
       ++value)
    keys.push_back(value->first);
  return keys;
}

void Preferences::Delete(std::string_view key) {
  auto& values = Loaded().values;
  const auto found = values.find(key);
  if (found == values.end()) return;
  values.erase(found);
  state.isChanged = true;
}

void Preferences::DeleteAll() {
  Loaded().values.clear();
  state.isChanged = true;
}

bool Preferences::AreSafe() { return !state.isUnsaved && !state.isUnreadable; }

void Preferences::Save() {
  if (state.isUnreadable || (!state.isChanged && !state.isUnsaved)) return;
  // A failed write leaves isChanged false and isUnsaved true, which is what the hook's retry looks
  // for.
  state.isChanged = false;
  state.triedAt = Time::real;
  // Raised before printing, so that the text carries the new number.
  ++state.revision;
  std::string text = Print(state);
  state.isUnsaved = !Files::Write(MainFile(), text, false);
  const bool isKept = !Engine::Settings().data.empty();
  // Follows only a successful write, so a failed one leaves the backup as it was.
  if (!state.isUnsaved && isKept) SaveBackup(std::move(text));
}

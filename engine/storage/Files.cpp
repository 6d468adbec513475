/*
 * Reads, writes and moves files below a home folder, which is the one from the settings or,
 * without one, a temporary folder made at first need and removed at the reset. New content goes to
 * a file beside the old one and takes its place by a rename, so a reader finds one or the other
 * whole. Claim belongs before any use of Unfinished, because it empties that folder. Names from
 * outside are turned into paths by Within, on which FromAddress and DeleteFolder rely. The
 * background calls run Read and Write elsewhere and pass the result on through a Work.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Split.h"
#include "engine/core/Stage.h"

namespace fs = std::filesystem;

namespace {

// The home of a run that keeps nothing.
struct TemporaryHome {
  std::string path;

  void Make() {
    std::string name = (fs::temp_directory_path() / "tunefray-XXXXXX").string();
    // mkdtemp fills in the X's in place. The path is set only on success, so Remove can't touch a
    // folder that wasn't made here.
    if (mkdtemp(name.data())) path = name;
    if (path.empty()) Log::Error("can't make a temporary folder: " + std::string(std::strerror(errno)));
  }
  void Remove() {
    std::error_code error;
    // Emptied before the removal, so a second Remove does nothing and the next Home() makes a new
    // folder.
    if (!path.empty()) fs::remove_all(std::exchange(path, {}), error);
  }
  ~TemporaryHome() { Remove(); }
} temporary;

OnReset reset([] {
  // Background work may still be writing into the folder, so it is finished before the folder
  // goes.
  Background::Finish();
  temporary.Remove();
});

// The default takes errno at the moment of the call, before logging can change it. The result is
// false so that callers can return it directly.
bool Failed(const char* what, const std::string& path, int reason = errno) {
  Log::Error("can't " + std::string(what) + " " + path + ": " + std::strerror(reason));
  return false;
}

// A run that keeps nothing has nothing to bring to safety.
bool Flush(int file) { return Engine::Settings().data.empty() || fsync(file) == 0; }

// One write may take only a part: of 100 bytes it may take 60, and the loop goes on with the other
// 40. An interrupted call is repeated.
bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    bytes.remove_prefix(written);
  }
  return true;
}

// Under the same home as Data(), since Replace moves files by rename, which can't cross file
// systems.
std::string UnfinishedFolder() { return Files::Home() + "/unfinished"; }

// The new name is an entry in the folder, not in the file. Without this a power cut could undo the
// rename though the content was flushed.
void FlushFolder(const std::string& path) {
  const int folder = open(fs::path(path).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) return;
  Flush(folder);
  close(folder);
}

}  // namespace

std::string Files::Home() {
  const std::string& chosen = Engine::Settings().data;
  if (!chosen.empty()) return chosen;
  if (temporary.path.empty()) temporary.Make();
  return temporary.path;
}

std::string Files::Data() { return Home() + "/files"; }

std::string Files::UserFolder(const std::string& program) {
  const char* data = std::getenv("XDG_DATA_HOME");
  // A relative path is passed over, here and for HOME, as it would depend on where the program was
  // started.
  if (data && data[0] == '/') return std::string(data) + "/" + program;
  const char* home = std::getenv("HOME");
  if (!home || home[0] != '/') {
    const passwd* user = getpwuid(getuid());
    home = user ? user->pw_dir : ".";
  }
  return std::string(home) + "/.local/share/" + program;
}

bool Files::Claim() {
  // Stays open on purpose: the system drops the lock when the process ends, even by a crash. An
  // earlier one is closed first, as it would block a second claim by this same process.
  static int lock = -1;
  if (lock >= 0) close(lock);
  if (!MakeFolder(Home())) return true;  // each Write will tell
  lock = open((Home() + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
  // Only a lock held elsewhere gives false. With any other failure the game goes on without one.
  if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
  std::error_code error;
  // Comes after the lock, because until then these files may belong to a running game.
  fs::remove_all(UnfinishedFolder(), error);
  return true;
}

bool Files::Exists(const std::string& path) {
  std::error_code error;
  return fs::is_regular_file(path, error);
}

bool Files::IsFolder(const std::string& path) {
  std::error_code error;
  return fs::is_directory(path, error);
}

bool Files::IsMissing(const std::string& path) {
  // lstat doesn't follow links, so a link that leads nowhere still counts as being there.
  struct stat facts;
  return lstat(path.c_str(), &facts) != 0 && (errno == ENOENT || errno == ENOTDIR);
}

std::optional<std::string> Files::Read(const std::string& path, size_t largest) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) {
    if (errno != ENOENT && errno != ENOTDIR) Failed("read", path);
    return {};
  }
  std::string bytes;
  struct stat facts;
  if (fstat(file, &facts) == 0 && S_ISREG(facts.st_mode))
    bytes.reserve(std::min<size_t>(facts.st_size, largest) + 1);
  char part[1 << 16];
  int problem = 0;
  for (ssize_t size; !problem && (size = read(file, part, sizeof part)) != 0;) {
    if (size > 0) bytes.append(part, size);
    if (size < 0 && errno != EINTR) problem = errno;
    // Tested after each part, so at most 65,536 bytes beyond the limit are ever held.
    if (bytes.size() > largest) problem = EFBIG;
  }
  close(file);
  if (!problem) return bytes;
  Failed("read", path, problem);
  return {};
}

bool Files::Write(const std::string& path, std::string_view bytes, bool flushed) {
  if (!MakeFolder(fs::path(path).parent_path().string())) return false;
  // The game and its background work may write the same file at one time.
  const std::string beside = path + (Background::IsHere() ? ".new2" : ".new");
  const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
  if (file < 0) return Failed("write", path);
  // The content is flushed before the rename. Otherwise a power cut could leave the new name with
  // an incomplete file, and the old one gone.
  int problem = WriteAll(file, bytes) && (!flushed || Flush(file)) ? 0 : errno;
  // Some write errors show up only on closing. An earlier problem is kept, since it is the cause.
  if (close(file) != 0 && !problem) problem = errno;
  if (!problem && rename(beside.c_str(), path.c_str()) != 0) problem = errno;
  if (problem) {
    unlink(beside.c_str());
    return Failed("write", path, problem);
  }
  if (flushed) FlushFolder(path);
  return true;
}

// Gives a name and makes neither file nor folder. The counter is atomic, so two threads can't get
// the same one.
std::string Files::Unfinished() {
  static std::atomic<int> count = 0;
  return UnfinishedFolder() + "/" + std::to_string(++count);
}

bool Files::SetAside(const std::string& path) {
  constexpr int kMostCopies = 20;
  std::string aside = path + ".damaged";
  // Tries ".damaged", then ".damaged2" up to ".damaged20". If all are taken, the rename replaces
  // the last.
  for (int i = 2; i <= kMostCopies && !IsMissing(aside); ++i) aside = path + ".damaged" + std::to_string(i);
  return rename(path.c_str(), aside.c_str()) == 0 || Failed("move", path);
}

bool Files::Replace(const std::string& from, const std::string& to) {
  if (!MakeFolder(fs::path(to).parent_path().string())) return false;
  const int file = open(from.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return Failed("read", from);
  // Whoever wrote the file may not have flushed it. fsync covers the whole file, whichever
  // descriptor wrote it.
  const bool isSafe = Flush(file);
  close(file);
  if (!isSafe || rename(from.c_str(), to.c_str()) != 0) return Failed("write", to);
  FlushFolder(to);
  return true;
}

bool Files::Delete(const std::string& path) {
  return unlink(path.c_str()) == 0 || errno == ENOENT || errno == ENOTDIR || Failed("delete", path);
}

bool Files::DeleteFolder(const std::string& path) {
  const auto inside = fs::path(path).lexically_relative(Data());
  // Data() itself becomes ".", and a folder outside it begins with ".."; Within gives none for
  // both.
  if (!Within(Data(), inside.string())) {
    Log::Error("won't delete " + path + ": it is not below the game's own folder");
    return false;
  }
  std::error_code error;
  fs::remove_all(path, error);
  return !error || Failed("delete", path, error.value());
}

bool Files::MakeFolder(const std::string& path) {
  std::error_code error;
  if (!path.empty()) fs::create_directories(path, error);
  return !error || Failed("make folder", path, error.value());
}

bool Files::IsWritable(const std::string& folder) {
  // To make a file in a folder one needs the right to enter it as well as to write.
  return MakeFolder(folder) && access(folder.c_str(), W_OK | X_OK) == 0;
}

std::vector<std::string> Files::List(const std::string& folder) {
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    names.push_back(entry->path().filename().string());
  std::sort(names.begin(), names.end());
  return names;
}

bool Files::IsPlainName(std::string_view name) {
  constexpr size_t kLongest = 255;
  return !name.empty() && name.size() <= kLongest && name != "." && name != ".." &&
         name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

// In "/d", "a/./b" gives "/d/a/b". Any ".." is refused, even in "a/../b", which would stay inside.
// If no part is left, the result would be the folder itself, so it is none.
std::optional<std::string> Files::Within(const std::string& folder, std::string_view path) {
  std::string whole = folder;
  for (const std::string& part : SplitFilled(path, "/")) {
    if (part == ".") continue;
    if (!IsPlainName(part)) return {};
    whole.append("/").append(part);
  }
  return whole.size() == folder.size() ? std::nullopt : std::optional(whole);
}

std::optional<std::string> Files::FromAddress(const std::string& address) {
  constexpr std::string_view kFile = "file://", kBuiltIn = "jar:file://", kAssets = "!/assets/";
  const std::string& assets = Engine::Settings().assets;
  if (address.starts_with(kBuiltIn)) {
    const size_t start = address.find(kAssets);
    if (start == address.npos) return {};
    // What stands before "!/assets/" is ignored; the rest is looked up in the game's assets.
    return Within(assets, std::string_view(address).substr(start + kAssets.size()));
  }
  if (address.starts_with(kFile)) {
    const std::string path = address.substr(kFile.size());
    for (const std::string& folder : {Data(), assets})
      if (path.starts_with(folder + "/")) return Within(folder, path.substr(folder.size()));
    return {};
  }
  return address.find("://") == address.npos ? std::optional(address) : std::nullopt;
}

// Work has plain fields without a lock, so the background function fills a box of its own and the
// second function moves the result over, setting `done` last.
std::shared_ptr<Files::Work> Files::ReadInBackground(const std::string& path) {
  auto work = std::make_shared<Work>();
  auto bytes = std::make_shared<std::optional<std::string>>();
  Background::Run([path, bytes] { *bytes = Read(path); },
                  [work, bytes] {
                    work->good = bytes->has_value();
                    if (work->good) work->bytes = std::move(**bytes);
                    work->done = true;
                  });
  return work;
}

std::shared_ptr<Files::Work> Files::WriteInBackground(const std::string& path, std::string bytes) {
  auto work = std::make_shared<Work>();
  auto good = std::make_shared<bool>();
  // The bytes move into the function, so the caller needn't keep them while they are written.
  Background::Run([path, bytes = std::move(bytes), good] { *good = Write(path, bytes); },
                  [work, good] {
                    work->good = *good;
                    work->done = true;
                  });
  return work;
}

Wait Files::Done(std::shared_ptr<Work> work) {
  return Until([work = std::move(work)] { return work->done; });
}

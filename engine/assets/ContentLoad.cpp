/*
 * Loads a path with everything it names, in two halves. Start queues a Running and hands its
 * ContentReading to a background job, which reads file after file in waves and sorts them so that
 * needs come first. Once isRead is set, the step in Stage::Input builds the files through the
 * library, a few in each frame, and then lets DrawAhead do its part before `done` is set. The
 * reading works on a copy of the loaded paths and leaves the library's maps to Build. Before a
 * library goes, Cancel has to wait for the readers.
 */
#include "engine/assets/ContentLoad.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <map>
#include <set>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/assets/ContentLibrary.h"
#include "engine/core/Background.h"
#include "engine/core/Parallel.h"
#include "engine/core/Stage.h"
#include "engine/graphics/DrawAhead.h"
#include "engine/storage/Json.h"

namespace {

using Clock = std::chrono::steady_clock;

// Of each frame, for building what was read.
constexpr std::chrono::milliseconds kShare(3);
// Of the progress, for reading.
constexpr float kReading = 0.8f;

// ---- Which files a text names ------------------------------------------------------------------------

bool CanBePath(std::string_view text) {
  // A rough filter, since any text in the JSON might be a path. A wrong guess does little harm:
  // Read finds no such file and gives an empty File.
  return !text.empty() && text.size() < 200 && std::string_view("./#$").find(text[0]) == text.npos &&
         text.find_first_of(" \t\n<>{}") == text.npos;
}

// Takes text values at any depth, but not member names. "assets:Sheets/Notes#left" becomes
// "Sheets/Notes", because the part after '#' lies inside that file.
void CollectPaths(const Json& json, std::set<std::string>& paths) {
  if (json.IsText()) {
    std::string text = json.AsText();
    if (text.starts_with("assets:")) text.erase(0, 7);
    // Without a '#', find gives npos; min turns that into the text's length, where erase removes
    // nothing, while erase(npos) would throw.
    text.erase(std::min(text.find('#'), text.size()));
    if (CanBePath(text)) paths.insert(std::move(text));
  }
  for (const Json& item : json.Items()) CollectPaths(item, paths);
  for (const JsonMember& member : json.Members()) CollectPaths(member.value, paths);
}

// A chart, say, is JSON as well, but only a text to us.
bool HoldsObjects(const Json& json) {
  // One such member at the top level is enough. JSON that is a plain list has no members, so it
  // goes on to the file kinds.
  return std::ranges::any_of(json.Members(), [](const JsonMember& member) {
    const char first = member.name.empty() ? ' ' : member.name[0];
    return member.name == "is" || member.name == "from" || member.name == "children" ||
           (first >= 'A' && first <= 'Z');
  });
}

}  // namespace

// ---- Away from the game's own thread -----------------------------------------------------------------

// All files that are needed and not loaded yet.
class ContentReading {
 public:
  struct File {
    ContentLibrary* library = nullptr;  // none: there is no such file, or it stands already
    std::string path;
    std::string text;  // of a template or data asset
    const ClassInfo* type = nullptr;
    std::unique_ptr<Asset> asset;  // of any other file
    bool isScene = false;          // its objects are made when it is entered
    std::set<std::string> needs;
  };

  // Runs in the game's own thread, so the maps can be read here; the threads later use these
  // copies. The order, own library first and then its fallbacks, is the order of the search.
  ContentReading(ContentLibrary& library, const std::string& path) : path_(path) {
    for (ContentLibrary* one = &library; one; one = one->fallback_)
      libraries_.push_back({one, one->Loaded()});
  }

  void Run() {
    std::set<std::string> wave = {path_};
    while (!wave.empty()) {
      // Sized beforehand, so that each parallel call writes to its own slot and no lock is needed.
      std::vector<File> read(wave.size());
      const std::vector<std::string> paths(wave.begin(), wave.end());
      // Raised before the files are read, so Share can't go above 1.
      known_ += int(paths.size());
      InParallel(paths.size(), [&](size_t i) {
        read[i] = Read(paths[i]);
        ++finished_;
      });
      std::set<std::string> next;
      for (File& file : read) {
        std::ranges::copy_if(file.needs, std::inserter(next, next.end()), [&](const std::string& path) {
          // Paths of the current wave must be tested apart, since they enter files_ only after
          // this loop. Thus no path is read twice, and files that name each other don't keep the
          // loop going.
          return !files_.contains(path) && !wave.contains(path);
        });
      }
      for (size_t i = 0; i < read.size(); ++i) files_[paths[i]] = std::move(read[i]);
      wave = std::move(next);
    }
    // Must be read before AddInOrder, which takes the entry out of files_.
    isOfScene_ = files_[path_].isScene;
    AddInOrder(path_);
  }

  // Can fall when a new wave is found: 1 of 1 read is 1.0, but with ten more files known it is 1
  // of 11.
  float Share() const { return float(finished_) / float(std::max(1, int(known_))); }
  bool Uses(const ContentLibrary& library) const {
    return std::ranges::any_of(libraries_, [&](const auto& one) { return one.first == &library; });
  }
  bool IsOfScene() const { return isOfScene_; }
  // What is needed comes before what needs it.
  std::vector<File>& InOrder() { return inOrder_; }
  // In the game's own thread again: what the file holds, made from what was read.
  static void Build(File& file);

 private:
  File Read(const std::string& path) const {
    for (const auto& [library, loaded] : libraries_) {
      // What stands already needs no reading, and its own needs are not followed either.
      if (loaded.contains(path)) return {};
      File file;
      file.path = path;
      if (library->source_.Read(path + ".json", file.text)) {
        const Json json = Json::Parse(file.text);
        file.isScene = json.Has("objects");
        if (file.isScene || HoldsObjects(json)) {
          CollectPaths(json, file.needs);
          // A scene gets no library, so AddInOrder leaves it out of the list but still adds what
          // it needs.
          if (!file.isScene) file.library = library;
          return file;
        }
      }
      // JSON that holds no objects is read again as a file kind, such as a text asset.
      file.text.clear();
      file.asset = ContentLibrary::ReadFile(library->source_, path, file.type);
      if (!file.asset) continue;
      if (!library->HasRoomFor(*file.asset, path)) return {};
      if (!Engine::IsHeadless()) file.asset->Decode();
      file.library = library;
      return file;
    }
    return {};
  }

  // Adds the needs first, then the file. If A needs B and C, and B needs C, the order is C, B, A.
  // If A and B need each other, A is already taken out when B asks for it, so the result is B, A.
  void AddInOrder(const std::string& path) {
    const auto found = files_.find(path);
    if (found == files_.end()) return;
    File file = std::move(found->second);
    files_.erase(found);  // first, since files may need each other
    for (const std::string& need : file.needs) AddInOrder(need);
    if (file.library) inOrder_.push_back(std::move(file));
  }

  std::string path_;
  std::vector<std::pair<ContentLibrary*, std::set<std::string>>> libraries_;
  std::map<std::string, File> files_;
  std::vector<File> inOrder_;
  bool isOfScene_ = false;
  std::atomic<int> known_ = 0, finished_ = 0;
};

// ---- In the game -------------------------------------------------------------------------------------

namespace {

struct Running {
  ContentLibrary* library;
  std::string path;
  std::shared_ptr<ContentLoad> load;
  std::shared_ptr<ContentReading> reading;
  // Shared with the background job's second function, which may still set it after this Running
  // was dropped.
  std::shared_ptr<bool> isRead = std::make_shared<bool>(false);
  size_t built = 0;
  std::shared_ptr<DrawAhead> pictures;
};
std::vector<std::shared_ptr<Running>> running;

}  // namespace

void ContentReading::Build(File& file) {
  if (file.asset) {
    file.library->Adopt(file.path, *file.type, std::move(file.asset));
  } else {
    const std::string name = file.path + ".json";
    // The text is there for this one call, in which LoadAny reads it in place of the file. What it
    // refers to was built before, as the order of the list provides.
    file.library->read_[name] = std::move(file.text);
    file.library->LoadAny(file.path);
    file.library->read_.erase(name);
  }
}

namespace {

// True once all of it stands.
bool Step(Running& one, Clock::time_point end) {
  ContentLoad& load = *one.load;
  if (!*one.isRead) {
    // Keeps the highest value so far, since Share falls when more files become known.
    load.progress = std::max(load.progress, kReading * one.reading->Share());
    return false;
  }
  auto& files = one.reading->InOrder();
  const size_t count = files.size();
  // The time is looked at between files, so one large file can take longer than the share.
  // Headless, all are built at once.
  while (one.built < count && (Clock::now() < end || Engine::IsHeadless()))
    ContentReading::Build(files[one.built++]);
  // The extra 1 leaves a last piece for the pictures: with 4 files built, progress is 0.8 + 0.2 *
  // 4 / 5 = 0.96.
  load.progress = kReading + (1 - kReading) * float(one.built) / float(count + 1);
  if (one.built < count) return false;

  if (!one.pictures) {
    // The files are built by now, so this mostly finds what stands. For a scene the result stays
    // none.
    if (!one.reading->IsOfScene()) load.result = one.library->LoadAny(one.path);
    one.pictures = DrawAhead::Start(dynamic_cast<SceneObject*>(load.result.Get()));
  }
  if (!one.pictures->Step(end)) return false;
  load.progress = 1;
  return load.done = true;
}

OnStage step(Stage::Input, [] {
  // One end for all loads together, so several at once don't multiply the time taken from a frame.
  const Clock::time_point end = Clock::now() + kShare;
  const auto walked = running;  // what is built may ask for more
  for (const auto& one : walked)
    if (!one->load->done) Step(*one, end);
  std::erase_if(running, [](const auto& one) { return one->load->done; });
});
OnReset reset([] {
  if (!running.empty()) Background::Finish();  // it reads from what is about to go
  running.clear();
});

}  // namespace

std::shared_ptr<ContentLoad> ContentLoad::Start(ContentLibrary& library, const std::string& path) {
  // The reference is to the object on the heap, so it holds even when the vector grows.
  Running& one = *running.emplace_back(std::make_shared<Running>());
  one.library = &library;
  one.path = path;
  one.load = std::make_shared<ContentLoad>();
  one.reading = std::make_shared<ContentReading>(library, path);
  Background::Run([reading = one.reading] { reading->Run(); }, [isRead = one.isRead] { *isRead = true; });
  return one.load;
}

void ContentLoad::Cancel(const ContentLibrary& library) {
  // Also true for a library that has this one as a fallback, since its reading goes through both.
  const auto reads = [&library](const auto& one) { return one->reading->Uses(library); };
  if (std::ranges::none_of(running, reads)) return;
  Background::Finish();
  // Whoever waits for `done` is let go, though progress may be below 1 and the result none.
  for (const auto& one : running)
    if (reads(one)) one->load->done = true;
  std::erase_if(running, reads);
}

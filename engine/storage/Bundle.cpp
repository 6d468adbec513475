/*
 * Reads a pack of files from a zip or a folder into memory, tests it against its manifest and
 * wraps it in a Bundle whose library loads from those bytes. Reading is apart from making the
 * Bundle, so that Check can do the first alone and OpenInBackground can do it off the game's
 * thread. Each Bundle is listed in AllBundles until it is deleted, which lets the reset end them
 * all. PackBundle goes the other way and builds such a zip in memory.
 */
#include "engine/storage/Bundle.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/assets/Resources.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Unicode.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

namespace {

// More than any real bundle holds; a small file that unpacks to more is a trap.
constexpr int64_t kMostFiles = 10'000;
// 536,870,912 bytes, for all files of a bundle together.
constexpr uint64_t kMostBytes = 512 << 20;

constexpr const char* kManifest = "bundle.json";

using FileMap = std::map<std::string, std::string>;

// Discarding writes nothing, so an archive that is to be written must go through zip_close first.
struct CloseArchive {
  void operator()(zip_t* archive) const { zip_discard(archive); }
};
struct CloseFile {
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Archive = std::unique_ptr<zip_t, CloseArchive>;

// The text belongs to the error, so it is copied before the error is cleared.
std::string TakeMessage(zip_error_t& error) {
  std::string message = zip_error_strerror(&error);
  zip_error_fini(&error);
  return message;
}

// An archive that reads from `bytes`, or writes to memory if there are none.
Archive OpenArchive(const std::string* bytes, zip_source_t*& source, std::string& problem) {
  zip_error_t error;
  zip_error_init(&error);
  // The 0 after the size leaves the bytes with the caller; they must outlive the archive.
  source = zip_source_buffer_create(bytes ? bytes->data() : nullptr, bytes ? bytes->size() : 0, 0, &error);
  const int flags = bytes ? ZIP_RDONLY | ZIP_CHECKCONS : ZIP_CREATE | ZIP_TRUNCATE;
  zip_t* archive = source ? zip_open_from_source(source, flags, &error) : nullptr;
  if (!archive) {
    // An archive takes over its source only when it opens. After a failure the source is still
    // ours to free.
    zip_source_free(source);
    problem = TakeMessage(error);
  }
  return Archive(archive);
}

// Nothing is read beyond the stated size, and the end is read too, since only there the checksum is tested.
bool ReadFile(zip_t* archive, int64_t index, std::string& bytes) {
  const std::unique_ptr<zip_file_t, CloseFile> file(zip_fopen_index(archive, index, 0));
  if (!file || zip_fread(file.get(), bytes.data(), bytes.size()) != zip_int64_t(bytes.size())) return false;
  char more;
  // At the true end this reads 0 bytes. A 1 means more data than stated, and a negative result a
  // read error such as a wrong checksum.
  return zip_fread(file.get(), &more, 1) == 0;
}

// Gives what is wrong, or nothing.
std::string Unpack(const std::string& bytes, FileMap& files, std::atomic<float>& progress) {
  std::string problem;
  zip_source_t* source;
  const Archive archive = OpenArchive(&bytes, source, problem);
  if (!archive) return problem;
  const int64_t count = zip_get_num_entries(archive.get(), 0);
  if (count > kMostFiles) return "too many files";

  // All sizes are added up before anything is unpacked, so a bundle that is too large costs no
  // memory for its content.
  uint64_t total = 0, done = 0;
  std::vector<zip_stat_t> facts(count);
  for (int64_t i = 0; i < count; ++i) {
    constexpr uint64_t kNeeded = ZIP_STAT_NAME | ZIP_STAT_SIZE;
    if (zip_stat_index(archive.get(), i, 0, &facts[i]) != 0 || (facts[i].valid & kNeeded) != kNeeded)
      return "damaged list of files";
    // Each size is tested before it is added. Both numbers are then at most kMostBytes, and the
    // sum can't overflow.
    if (facts[i].size > kMostBytes || (total += facts[i].size) > kMostBytes) return "too large when unpacked";
  }
  for (int64_t i = 0; i < count; ++i) {
    const std::string name = facts[i].name;
    if (name.ends_with('/')) continue;
    // Only a name that is already in its simplest form comes back unchanged. "Maps/Boat.json"
    // gives "/Maps/Boat.json" and passes; "./Boat.json" gives "/Boat.json" and "../Boat.json"
    // gives none, so both are refused.
    if (Files::Within("", name) != "/" + name) return "bad file name \"" + name + "\"";
    std::string content(facts[i].size, '\0');
    if (!ReadFile(archive.get(), i, content)) return "damaged file \"" + name + "\"";
    if (!files.emplace(name, std::move(content)).second) return "two files \"" + name + "\"";
    done += facts[i].size;
    // Counted in bytes, not files. The 1 avoids dividing by zero when all files are empty.
    progress = float(done) / float(std::max<uint64_t>(total, 1));
  }
  return {};
}

std::string ReadFolder(const std::string& folder, FileMap& files) {
  std::error_code error;
  std::filesystem::recursive_directory_iterator entry(folder, error), end;
  for (; !error && entry != end; entry.increment(error)) {
    if (!entry->is_regular_file()) continue;
    // Relative and with forward slashes, so that the keys look like the names in a zip.
    const std::string path = entry->path().lexically_relative(folder).generic_string();
    auto bytes = Files::Read(entry->path().string());
    if (!bytes) return "can't read " + path;
    files[path] = std::move(*bytes);
  }
  return error ? error.message() : "";
}

// Those that are open, and those that are closed but for what was loaded from them.
std::set<Bundle*>& AllBundles() {
  static auto* bundles = new std::set<Bundle*>;
  return *bundles;
}

// Unload(true) deletes the bundle, and its destructor takes it off the list. So the loop starts
// from begin() each time and comes to an end.
OnReset reset([] {
  while (!AllBundles().empty()) (*AllBundles().begin())->Unload(true);
});

}  // namespace

bool Bundle::Contents::Read(const std::string& path, std::string& bytes) const {
  const auto found = files.find(path);
  if (found == files.end()) return false;
  bytes = found->second;
  return true;
}

// The manifest's order decides between several matches: "boat" finds "Maps/Boat.json" if no
// earlier asset has it. An empty part matches the first asset.
std::string Bundle::Contents::FindAsset(const std::string& part) const {
  for (const std::string& asset : assets)
    if (ToLower(asset).find(ToLower(part)) != asset.npos) return asset;
  return {};
}

std::unique_ptr<Bundle::Contents> Bundle::ReadContents(const std::string& path, std::atomic<float>& progress,
                                                       std::string& problem) {
  auto contents = std::make_unique<Contents>();
  if (Files::IsFolder(path)) {
    problem = ReadFolder(path, contents->files);
  } else if (const auto bytes = path.empty() ? std::nullopt : Files::Read(path)) {
    problem = Unpack(*bytes, contents->files, progress);
  } else {
    problem = "there is no such file";
  }
  if (!problem.empty()) return nullptr;

  // If the manifest is missing, this puts an empty text in its place, which then has to fail in
  // the parser or for want of a name.
  const Json manifest = Json::Parse(contents->files[kManifest], &problem);
  if (!problem.empty()) {
    problem = std::string(kManifest) + ": " + problem;
    return nullptr;
  }
  contents->name = manifest["name"].AsText();
  if (contents->name.empty()) problem = "it has no name";
  for (const Json& asset : manifest["assets"].Items()) {
    // The first problem found is the one that is told.
    if (problem.empty() && !contents->Has(asset.AsText())) problem = "\"" + asset.AsText() + "\" is missing";
    contents->assets.push_back(asset.AsText());
  }
  progress = 1;
  return problem.empty() ? std::move(contents) : nullptr;
}

// `file` is what the caller asked for and appears in messages; `path` is where it lies on the
// disk.
std::unique_ptr<Bundle::Contents> Bundle::OpenContents(const std::string& file, const std::string& path,
                                                       std::atomic<float>& progress) {
  std::string problem;
  auto contents = ReadContents(path, progress, problem);
  if (contents) {
    contents->file = file;
  } else {
    Log::Error(file + " is no asset bundle: " + problem);
  }
  return contents;
}

std::string Bundle::Check(const std::string& path, const std::string& part) {
  std::atomic<float> progress;
  std::string problem;
  const auto contents = ReadContents(path, progress, problem);
  if (!contents) return "it is no asset bundle: " + problem;
  return part.empty() || !contents->FindAsset(part).empty() ? "" : "it holds no \"" + part + "\"";
}

// The library keeps reading from *contents_, so contents_ has to stay declared before library_: it
// is then made first and destroyed last.
Bundle::Bundle(std::unique_ptr<Contents> contents)
    : contents_(std::move(contents)), library_(*contents_, &Resources::Library()) {
  AllBundles().insert(this);
}

Bundle::~Bundle() { AllBundles().erase(this); }

Bundle* Bundle::Make(std::unique_ptr<Contents> contents) {
  return contents ? new Bundle(std::move(contents)) : nullptr;
}

Bundle* Bundle::Open(const std::string& file) {
  std::atomic<float> progress;
  // An address that means no local file becomes an empty path, which ReadContents reports as a
  // missing file.
  return Make(OpenContents(file, Files::FromAddress(file).value_or(""), progress));
}

std::shared_ptr<BundleLoad> Bundle::OpenInBackground(const std::string& file) {
  auto load = std::make_shared<BundleLoad>();
  // Carries the contents from the background function to the one after it. Only the latter makes
  // the Bundle, as AllBundles has no lock.
  auto contents = std::make_shared<std::unique_ptr<Contents>>();
  const std::string path = Files::FromAddress(file).value_or("");
  Background::Run([=] { *contents = OpenContents(file, path, load->progress); },
                  [load, contents] {
                    load->bundle = Make(std::move(*contents));
                    // Set after a failure too, with no bundle, so that whoever waits goes on.
                    load->done = true;
                  });
  return load;
}

Wait Done(std::shared_ptr<BundleLoad> load) {
  return Until([load = std::move(load)] { return load->done; });
}

static bool IsDone(const std::shared_ptr<ContentLoad>& load) { return load->done; }

// Loads are kept so that Unload can tell whether one is still reading the files. Finished ones are
// dropped here, or the list would grow with each call.
std::shared_ptr<ContentLoad> Bundle::LoadInBackground(const std::string& assetName) {
  std::erase_if(loads_, &IsDone);
  return loads_.emplace_back(ContentLoad::Start(library_, WithoutEnding(assetName)));
}

void Bundle::Unload(bool withObjects) {
  if (withObjects) {
    // Nothing of this object may be used after this line.
    delete this;
  } else {
    // The object stays in AllBundles, since its library still holds what was loaded. Only the
    // bytes of the files are given up below, once no load needs them.
    Forget();
    // Another thread may still be at its files. Then they go with the next bundle that is closed.
    for (const Bundle* one : AllBundles())
      if (!one->IsAlive() && std::ranges::all_of(one->loads_, &IsDone)) one->contents_->files.clear();
  }
}

// "Maps/Boat.json" becomes "Maps/Boat". In "v1.2/Boat" the last dot comes before the last slash
// and belongs to a folder, so the name stays whole.
std::string Bundle::WithoutEnding(const std::string& assetName) {
  const size_t dot = assetName.rfind('.'), slash = assetName.rfind('/');
  return dot == assetName.npos || (slash != assetName.npos && dot < slash) ? assetName
                                                                           : assetName.substr(0, dot);
}

std::string PackBundle(const std::string& name, const std::vector<std::string>& assets,
                       const std::map<std::string, std::string>& files) {
  const Json manifest =
      Json::Object({{"name", name}, {"assets", Json::List({assets.begin(), assets.end()})}});
  // A copy, in which the new manifest replaces any that `files` holds. The zip reads from these
  // texts without copying them, so they must live until zip_close.
  auto all = files;
  all[kManifest] = manifest.Print({.indented = true});

  std::string problem;
  zip_source_t* memory;
  Archive archive = OpenArchive(nullptr, memory, problem);
  for (const auto& [path, bytes] : all) {
    if (!archive) break;
    zip_source_t* content = zip_source_buffer(archive.get(), bytes.data(), bytes.size(), 0);
    if (content && zip_file_add(archive.get(), path.c_str(), content, ZIP_FL_ENC_UTF_8) >= 0) continue;
    problem = zip_strerror(archive.get());
    // A source that was added belongs to the archive; one that was refused has to be freed here.
    // The message is taken first, since it goes with the archive.
    zip_source_free(content);
    archive.reset();
  }
  // zip_close gives up the archive's hold on the source. This second hold keeps the packed bytes
  // there to be read.
  if (archive) zip_source_keep(memory);
  if (archive && zip_close(archive.get()) != 0) {
    problem = zip_strerror(archive.get());
    zip_source_free(memory);
    archive.reset();
  }
  if (!archive) {
    Log::Error("can't pack bundle " + name + ": " + problem);
    return {};
  }
  // zip_close has already freed the archive, and discarding it again would free it twice.
  archive.release();  // closed
  zip_source_open(memory);
  zip_source_seek(memory, 0, SEEK_END);
  // The position at the end is the size.
  std::string packed(zip_source_tell(memory), '\0');
  zip_source_seek(memory, 0, SEEK_SET);
  zip_source_read(memory, packed.data(), packed.size());
  zip_source_close(memory);
  zip_source_free(memory);
  return packed;
}

/*
 * Finds, reads and keeps what a path names, in three maps: files_ for assets made by a file kind,
 * data_ for JSON with a class in "is", templates_ for object trees. LoadAsset and LoadTemplate
 * look in their map first, then in the library's own source, then in fallback_; for assets that
 * last step lies in LoadDataAsset. ReadFile and HasRoomFor touch none of these maps and so can run
 * on other threads, while Adopt and the loads change them. The Refs in the maps don't own, so an
 * asset is freed by Unload and not by dropping its entry.
 */
#include "engine/assets/ContentLibrary.h"

#include <ranges>

#include "engine/assets/ContentLoad.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Memory.h"
#include "engine/graphics/SvgSprite.h"
#include "engine/scene/Needs.h"
#include "engine/scene/Reachable.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/storage/JsonFields.h"

namespace {

struct FileKind {
  const ClassInfo* type;
  std::vector<std::string> extensions;
  AssetLoader::Function load;
};

// Pictures from packs, which may stay when their pack is closed.
std::vector<Ref<Asset>> guests;

// Built on the first call, because static AssetLoader objects in other .cpp files call it during
// start-up, in an order the language leaves open.
std::vector<FileKind>& FileKinds() {
  static auto* kinds = new std::vector<FileKind>;
  return *kinds;
}

// The ending under which the source has the file, or empty.
std::string FindExtension(const ContentSource& source, const std::string& path, const FileKind& kind) {
  // The order of the endings decides when several files exist: with {"svg", "png"}, Icon.svg hides
  // Icon.png.
  for (const std::string& extension : kind.extensions)
    if (source.Has(path + "." + extension)) return extension;
  return {};
}

// Without a slash rfind gives npos, and npos + 1 wraps to 0, so "click" stays whole while
// "Audio/click" gives "click".
std::string LastPart(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// Searches depth first and stops at the first class the pack may not use; none means that the
// whole tree may be lent.
const ClassInfo* FindForbidden(const ContentLibrary& pack, const SceneObject& tree) {
  for (const Component* component : tree.Components())
    if (!PackClasses::MayUse(pack, component->Class())) return &component->Class();
  for (const SceneObject* child : tree.Children())
    if (const ClassInfo* found = FindForbidden(pack, *child)) return found;
  return nullptr;
}

// What a pack takes from the game's own content is bound by the same rule as its own. It gets a copy, since its
// events may change that.
SceneObject* Lend(const ContentLibrary& pack, const SceneObject& shared) {
  // Checked before copying, so no object with a forbidden component is made for the pack.
  if (const ClassInfo* forbidden = FindForbidden(pack, shared)) {
    Log::Error(pack.Source().Name() + "a pack may not use " + forbidden->name +
               ", nor what has it: " + shared.name);
    return nullptr;
  }
  SceneObject* lent = World::Get().Copy(shared, true);
  Needs::Distrust(*lent);
  return lent;
}

AssetLoader texts(ClassOf<TextAsset>(), {"txt", "json", "xml", "lua", "csv"},
                  [](const std::string&, std::string_view, std::string bytes) -> Asset* {
                    auto* asset = new TextAsset;
                    asset->text = std::move(bytes);
                    return asset;
                  });

}  // namespace

AssetLoader::AssetLoader(const ClassInfo& type, std::initializer_list<const char*> extensions,
                         Function load) {
  FileKinds().push_back({&type, {extensions.begin(), extensions.end()}, std::move(load)});
}

Asset* ContentLibrary::LoadAsset(const std::string& path, const ClassInfo& type) {
  if (path.empty()) return nullptr;
  if (const size_t mark = path.find('#'); mark != std::string::npos) {
    const Asset* outer = LoadAsset(path.substr(0, mark), ClassOf<Asset>());
    Asset* inner = outer ? outer->Inner(std::string_view(path).substr(mark + 1)) : nullptr;
    return inner && type.isA(inner) ? inner : nullptr;
  }
  const auto found = files_.find({path, &type});
  // An entry whose asset was unloaded reads as none, and the file is then loaded anew.
  if (found != files_.end() && found->second) return found->second.Get();
  for (const FileKind& kind : FileKinds()) {
    if (kind.type->tag != type.tag || FindExtension(source_, path, kind).empty()) continue;
    const ClassInfo* wanted = &type;
    std::unique_ptr<Asset> asset = ReadFile(source_, path, wanted);
    // A picture refused here leaves no entry in files_, so the next request reads the file again.
    return asset && HasRoomFor(*asset, path) ? Adopt(path, type, std::move(asset)) : nullptr;
  }
  // Also the way to the fallback for pictures and sounds: without a .json here, LoadDataAsset
  // passes the request on with its class unchanged.
  return LoadDataAsset(path, type);
}

std::unique_ptr<Asset> ContentLibrary::ReadFile(const ContentSource& source, const std::string& path,
                                                const ClassInfo*& type) {
  // From the last on, since a picture is mostly wanted as a sprite.
  for (const FileKind& kind : std::views::reverse(FileKinds())) {
    // `type` is both filter and result: none lets any kind match, and the kind that was found is
    // written back, so that the caller knows the key for Adopt.
    if (type && kind.type->tag != type->tag) continue;
    const std::string extension = FindExtension(source, path, kind);
    std::string bytes;
    if (extension.empty() || !source.Read(path + "." + extension, bytes)) continue;
    type = kind.type;
    // A loader that fails ends the search with none; the kinds registered earlier are not tried.
    return std::unique_ptr<Asset>(kind.load(path, extension, std::move(bytes)));
  }
  return nullptr;
}

// A sprite that has no texture of its own to measure counts as 0, as do sounds and texts.
static int64_t PixelsOf(const Asset& asset) {
  const auto* sprite = dynamic_cast<const TextureSprite*>(&asset);
  const auto* picture = sprite ? sprite->texture.Get() : dynamic_cast<const Texture*>(&asset);
  return picture ? int64_t(picture->Width()) * picture->Height() : 0;
}

bool ContentLibrary::HasRoomFor(const Asset& asset, const std::string& path) {
  constexpr int64_t kMostPixels = 1 << 26;  // of a pack: 256 MB
  const int64_t pixels = PixelsOf(asset);
  // Four pictures of 4096 x 4096 come to 67,108,864 pixels, exactly 1 << 26, and still fit; one
  // more is refused and taken off again. The atomic addition gives back the new sum, so two
  // threads can't both pass on the same old one. A library without a fallback has no limit.
  if ((pixels_ += pixels) <= kMostPixels || !fallback_) return true;
  pixels_ -= pixels;
  Log::Error(source_.Name() + path + ": the pack's pictures are too large together");
  return false;
}

Asset* ContentLibrary::Adopt(const std::string& path, const ClassInfo& type, std::unique_ptr<Asset> asset) {
  Ref<Asset>& known = files_[{path, &type}];
  if (known && asset) pixels_ -= PixelsOf(*asset);  // two have read it at once
  // The first asset stays, since others may already refer to it; the later copy dies with its
  // unique_ptr.
  if (known || !asset) return known.Get();
  if (auto* drawing = dynamic_cast<SvgSprite*>(asset.get())) drawing->isGuest = fallback_ != nullptr;
  asset->path = path;
  asset->name = LastPart(path);
  // From here on Unload has to free the asset; the Ref alone does not.
  known = asset.release();
  const bool isPicture = &type == &ClassOf<Sprite>() || &type == &ClassOf<Texture>();
  if (isPicture && fallback_) guests.push_back(known);
  return known.Get();
}

bool ContentLibrary::Read(const std::string& file, std::string& bytes) const {
  const auto ahead = read_.find(file);
  // Text put here by ContentReading::Build stands in for the file during that one load.
  if (ahead == read_.end()) return source_.Read(file, bytes);
  bytes = ahead->second;
  return true;
}

// A copy of the paths that stand now, for threads that must not look into the maps. Entries
// emptied by Unload are left out, so those paths are read again.
std::set<std::string> ContentLibrary::Loaded() const {
  std::set<std::string> paths;
  for (const auto& [key, asset] : files_)
    if (asset) paths.insert(key.first);
  for (const auto& [path, asset] : data_)
    if (asset) paths.insert(path);
  for (const auto& [path, object] : templates_)
    if (object) paths.insert(path);
  return paths;
}

Asset* ContentLibrary::LoadDataAsset(const std::string& path, const ClassInfo& type) {
  Asset* asset = data_[path].Get();
  if (!asset) {
    std::string text, problem;
    if (!Read(path + ".json", text)) return fallback_ ? fallback_->LoadAsset(path, type) : nullptr;
    const std::string file = source_.Name() + path + ".json";
    const Json json = Json::Parse(text, &problem);
    // A pack's template may have the name of a picture that comes from the game.
    if (problem.empty() && !json.Has("is") && fallback_) return fallback_->LoadAsset(path, type);
    const ClassInfo* own = ClassInfo::Find(json["is"].AsText());
    // The class is checked before makeAsset, so no object of a forbidden class comes to be.
    if (!problem.empty() || !own || !own->makeAsset || !PackClasses::MayUse(*this, *own)) {
      Log::Error(file + ": " +
                 (problem.empty() ? "\"is\" names no kind of asset that may stand here" : problem));
      return nullptr;
    }
    asset = own->makeAsset();
    asset->path = path;
    asset->name = LastPart(path);
    data_[path] = asset;  // now, since assets may refer to each other in a circle
    ReadAssetFields(*this, json, *asset, file);
    asset->Loaded();
  }
  // An asset of another class than the wanted one stays in data_, for those who ask with the right
  // class.
  if (type.isA(asset)) return asset;
  Log::Error(source_.Name() + path + ".json is no " + type.name);
  return nullptr;
}

SceneObject* ContentLibrary::LoadTemplate(const std::string& path) {
  if (path.empty()) return nullptr;
  if (SceneObject* known = templates_[path].Get()) return known;
  std::string text;
  if (!Read(path + ".json", text)) {
    SceneObject* shared = fallback_ ? fallback_->LoadTemplate(path) : nullptr;
    if (!shared) return nullptr;
    SceneObject* lent = Lend(*this, *shared);
    // Kept under the same path, so the pack gets this same copy next time. A refused one is stored
    // as none and tried again on the next call.
    templates_[path] = lent;
    return lent;
  }
  // If A builds on B and B on A, the second request for A comes while A is still in loading_, so
  // the insert fails and the recursion ends. The look-up in templates_ can't catch this, since A
  // is entered there once it is made.
  if (!loading_.insert(path).second) {
    Log::Error(source_.Name() + path + ".json builds on itself");
    return nullptr;
  }
  SceneObject* made = MakeTemplate(*this, text, source_.Name() + path + ".json", &sizes_[path]);
  loading_.erase(path);
  templates_[path] = made;
  return made;
}

Referable* ContentLibrary::LoadAny(const std::string& path) {
  if (const auto known = templates_.find(path); known != templates_.end() && known->second)
    return known->second.Get();
  std::string text;
  if (Read(path + ".json", text)) {
    const Json json = Json::Parse(text);
    // The content decides between the two JSON forms: with "is" it is a data asset, without it a
    // template.
    if (json.Has("is")) return LoadDataAsset(path, ClassOf<Asset>());
    return LoadTemplate(path);
  }
  for (const FileKind& kind : FileKinds())
    if (!FindExtension(source_, path, kind).empty()) return LoadAsset(path, *kind.type);
  if (!fallback_) return nullptr;
  Referable* shared = fallback_->LoadAny(path);
  // A template of the fallback goes through LoadTemplate, so a pack gets its own checked copy and
  // not the shared object. Assets are shared as they are.
  return dynamic_cast<SceneObject*>(shared) ? LoadTemplate(path) : shared;
}

bool ContentLibrary::Has(const std::string& path) const {
  if (source_.Has(path + ".json")) return true;
  for (const FileKind& kind : FileKinds())
    if (!FindExtension(source_, path, kind).empty()) return true;
  return fallback_ && fallback_->Has(path);
}

// A lent template has no entry in sizes_, so its size comes from the library that read it.
size_t ContentLibrary::SizeOf(const std::string& path) const {
  const auto own = sizes_.find(path);
  if (own != sizes_.end()) return own->second;
  return fallback_ ? fallback_->SizeOf(path) : 0;
}

// None is allowed: both casts then give none, and deleting that does nothing. A scene object that
// is no template is left alone.
void ContentLibrary::Unload(Referable* what) {
  if (auto* object = dynamic_cast<SceneObject*>(what)) {
    if (object->IsTemplate()) World::Get().DestroyNow(*object);
  } else {
    delete dynamic_cast<Asset*>(what);
  }
}

ContentLibrary::~ContentLibrary() { UnloadAll(); }

void ContentLibrary::UnloadAll() {
  // Comes first, since a background read still uses the source and the pixel count, and a build in
  // a later frame would fill the maps again.
  ContentLoad::Cancel(*this);
  for (auto& [path, object] : templates_) Unload(object.Get());
  for (auto& [path, asset] : data_) Unload(asset.Get());
  for (auto& [path, asset] : files_) Unload(asset.Get());
  templates_.clear();
  data_.clear();
  files_.clear();
}

void ContentLibrary::ReleaseUnused() {
  const auto used = Reachable();
  for (auto& [path, asset] : files_)
    if (asset && !used.contains(asset.Get())) asset->ReleaseMemory();
  // Must come before the loop below, which uses the entries without testing them.
  std::erase_if(guests, [](const auto& picture) { return !picture; });
  for (const auto& picture : guests)
    if (!used.contains(picture.Get())) picture->ReleaseMemory();
  Memory::GiveBack();
}

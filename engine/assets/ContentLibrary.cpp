#include "engine/assets/ContentLibrary.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/storage/JsonFields.h"

namespace {

struct FileKind {
  const ClassInfo* type;
  std::vector<std::string> extensions;
  AssetLoader::Function load;
};

std::vector<FileKind>& FileKinds() {
  static auto* kinds = new std::vector<FileKind>;
  return *kinds;
}

// The ending under which the source has the file, or empty.
std::string FindExtension(const ContentSource& source, const std::string& path, const FileKind& kind) {
  for (const std::string& extension : kind.extensions)
    if (source.Has(path + "." + extension)) return extension;
  return {};
}

std::string LastPart(const std::string& path) { return path.substr(path.rfind('/') + 1); }

AssetLoader texts(ClassOf<TextAsset>(), {"txt", "json", "xml", "lua", "csv"},
                  [](const std::string&, std::string_view, std::string bytes) -> Asset* {
                    auto* asset = new TextAsset;
                    asset->text = std::move(bytes);
                    return asset;
                  });

}  // namespace

AssetLoader::AssetLoader(const ClassInfo& type, std::initializer_list<const char*> extensions, Function load) {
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
  if (found != files_.end() && found->second) return found->second.Get();
  for (const FileKind& kind : FileKinds()) {
    if (kind.type->tag != type.tag) continue;
    const std::string extension = FindExtension(source_, path, kind);
    std::string bytes;
    if (extension.empty() || !source_.Read(path + "." + extension, bytes)) continue;
    Asset* asset = kind.load(path, extension, std::move(bytes));
    if (!asset) return nullptr;
    asset->path = path;
    asset->name = LastPart(path);
    files_[{path, &type}] = asset;
    return asset;
  }
  return LoadDataAsset(path, type);
}

Asset* ContentLibrary::LoadDataAsset(const std::string& path, const ClassInfo& type) {
  Asset* asset = data_[path].Get();
  if (!asset) {
    std::string text, problem;
    if (!source_.Read(path + ".json", text)) return fallback_ ? fallback_->LoadAsset(path, type) : nullptr;
    const std::string file = source_.Name() + path + ".json";
    const Json json = Json::Parse(text, &problem);
    const ClassInfo* own = ClassInfo::Find(json["is"].AsText());
    if (!problem.empty() || !own || !own->makeAsset) {
      Log::Error(file + ": " + (problem.empty() ? "\"is\" names no kind of asset" : problem));
      return nullptr;
    }
    asset = own->makeAsset();
    asset->path = path;
    asset->name = LastPart(path);
    data_[path] = asset;  // now, since assets may refer to each other in a circle
    ReadAssetFields(*this, json, *asset, file);
    asset->Loaded();
  }
  if (type.isA(asset)) return asset;
  Log::Error(source_.Name() + path + ".json is no " + type.name);
  return nullptr;
}

SceneObject* ContentLibrary::LoadTemplate(const std::string& path) {
  if (path.empty()) return nullptr;
  if (SceneObject* known = templates_[path].Get()) return known;
  std::string text;
  if (!source_.Read(path + ".json", text)) return fallback_ ? fallback_->LoadTemplate(path) : nullptr;
  if (!loading_.insert(path).second) {
    Log::Error(source_.Name() + path + ".json builds on itself");
    return nullptr;
  }
  SceneObject* made = MakeTemplate(*this, text, source_.Name() + path + ".json");
  loading_.erase(path);
  templates_[path] = made;
  return made;
}

Referable* ContentLibrary::LoadAny(const std::string& path) {
  std::string text;
  if (source_.Read(path + ".json", text)) {
    const Json json = Json::Parse(text);
    if (json.Has("is")) return LoadDataAsset(path, ClassOf<Asset>());
    return LoadTemplate(path);
  }
  for (const FileKind& kind : FileKinds())
    if (!FindExtension(source_, path, kind).empty()) return LoadAsset(path, *kind.type);
  return fallback_ ? fallback_->LoadAny(path) : nullptr;
}

bool ContentLibrary::Has(const std::string& path) const {
  if (source_.Has(path + ".json")) return true;
  for (const FileKind& kind : FileKinds())
    if (!FindExtension(source_, path, kind).empty()) return true;
  return fallback_ && fallback_->Has(path);
}

void ContentLibrary::Unload(Referable* what) {
  if (auto* object = dynamic_cast<SceneObject*>(what)) {
    if (object->IsTemplate()) World::Get().DestroyNow(*object);
  } else {
    delete dynamic_cast<Asset*>(what);
  }
}

void ContentLibrary::UnloadAll() {
  for (auto& [path, object] : templates_) Unload(object.Get());
  for (auto& [path, asset] : data_) Unload(asset.Get());
  for (auto& [path, asset] : files_) Unload(asset.Get());
  templates_.clear();
  data_.clear();
  files_.clear();
}

void ContentLibrary::ReleaseMemory() {
  for (auto& [path, asset] : files_)
    if (asset) asset->ReleaseMemory();
}

#pragma once
// What ships with the game, by resource path: "Audio/click" is assets/Audio/click.ogg, "Prefabs/Toast" is
// assets/Prefabs/Toast.json. A missing path is none and no error, since callers test for it.

#include <functional>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

// Where files with content come from: the game's own folder, or an asset bundle.
class ContentSource {
 public:
  virtual ~ContentSource() = default;
  // Without a leading slash, with its ending; false when there is no such file.
  virtual bool Read(const std::string& file, std::string& bytes) const = 0;
  virtual bool Has(const std::string& file) const = 0;
};

struct ResourceLoad {
  bool done = false;
  float progress = 0;
  Ref<Referable> result;  // none if missing
};

namespace Resources {

// T is an asset class, SceneObject for a template, or a component class for that of a template's top object.
template <class T>
T* Load(const std::string& path);
// Done by the next frame when headless.
std::shared_ptr<ResourceLoad> LoadInBackground(const std::string& path, const ClassInfo& type);
bool Exists(const std::string& path);

void Unload(Referable* asset);
// Frees memory of what was not used since the last scene change; everything stays usable.
void ReleaseUnused();

// ---- What the above stands on ----
Asset* LoadAsset(const std::string& path, const ClassInfo& type);
SceneObject* LoadTemplate(const std::string& path);
// From another source: never shared with the game's own, and unloaded with DestroyAsset.
Asset* LoadAsset(const ContentSource& source, const std::string& path, const ClassInfo& type);
SceneObject* LoadTemplate(const ContentSource& source, const std::string& path);

const ContentSource& BuiltIn();

template <class T>
T* Load(const std::string& path) {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return LoadTemplate(path);
  } else if constexpr (std::is_base_of_v<Asset, T>) {
    return dynamic_cast<T*>(LoadAsset(path, ClassOf<T>()));
  } else {
    SceneObject* top = LoadTemplate(path);
    return top ? top->Get<T>() : nullptr;
  }
}

}  // namespace Resources

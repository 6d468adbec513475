#pragma once
// What ships with the game, by resource path: "Audio/click" is assets/Audio/click.ogg, "Prefabs/Toast" is
// assets/Prefabs/Toast.json. A missing path is none and no error, since callers test for it.

#include <memory>
#include <string>

#include "engine/assets/ContentLibrary.h"
#include "engine/assets/ContentLoad.h"

namespace Resources {

ContentLibrary& Library();

template <class T>
T* Load(const std::string& path) {
  return Library().Load<T>(path);
}
inline bool Exists(const std::string& path) { return Library().Has(path); }
inline void Unload(Referable* asset) { Library().Unload(asset); }
inline void ReleaseUnused() { Library().ReleaseUnused(); }

// Whatever the path names, with all that it needs.
inline std::shared_ptr<ContentLoad> LoadInBackground(const std::string& path) {
  return ContentLoad::Start(Library(), path);
}

}  // namespace Resources

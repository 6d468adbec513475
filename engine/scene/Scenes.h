#pragma once
// The loaded scenes: one active scene at a time, and the objects that outlive it.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/ContentLoad.h"
#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

// A scene on its way. Its objects are made only when it is let go.
class SceneLoad {
 public:
  float Progress() const { return ready ? 0.9f + 0.1f * done : content ? 0.9f * content->progress : 0.f; }
  bool IsReady() const { return ready; }  // only waits for `allowed`
  bool IsDone() const { return done; }    // the scene is the active one, or the load was replaced

  std::string scene;
  bool allowed = true;  // set false to hold the scene back, true to let it go
  bool ready = false;
  bool done = false;
  std::shared_ptr<ContentLoad> content;  // what the scene needs
};

namespace Scenes {

// The calling code goes on; the scenes change at the frame's end. Replaces any load under way, held ones too.
// An unknown name is an error in the log, and false.
bool Load(const std::string& name);
// None for an unknown name.
std::shared_ptr<SceneLoad> LoadInBackground(const std::string& name, bool held = false);
bool Exists(const std::string& name);

const std::string& ActiveName();
// Objects at the top of the active scene, then those that outlive it.
std::vector<SceneObject*> TopObjects();
// The object, with all below it, stays when scenes change.
void KeepForever(SceneObject* object);
bool IsKeptForever(const SceneObject* object);

// After the new scene's wakes, before its first Start.
Event<std::string>& OnLoaded();
Event<std::string>& OnUnloaded();

// ---- Look-ups over all loaded scenes, in a stable order ----
SceneObject* Find(std::string_view path);  // active ones only, by name or path from any top object
template <class T>
T* FindFirst(bool inactiveToo = false) {
  for (SceneObject* top : TopObjects())
    if (T* found = top->GetInChildren<T>(inactiveToo)) return found;
  return nullptr;
}
template <class T>
std::vector<T*> FindAll(bool inactiveToo = false) {
  std::vector<T*> all;
  for (SceneObject* top : TopObjects()) {
    auto some = top->GetAllInChildren<T>(inactiveToo);
    all.insert(all.end(), some.begin(), some.end());
  }
  return all;
}

}  // namespace Scenes

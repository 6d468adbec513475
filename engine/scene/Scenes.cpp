/*
 * Changes scenes and looks objects up across the loaded ones. A request is only noted in `load`,
 * where a newer one replaces it. StepSceneLoad waits for its content, then for `allowed`, and then
 * has ChangeScene end the old objects, make the new ones and tell the listeners. Objects in
 * World's lasting list are left out of that change.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"

namespace {

std::shared_ptr<SceneLoad> load;  // the one under way

void StartLoad(const std::string& name, bool held) {
  if (load) load->done = true;  // replaced
  load = std::make_shared<SceneLoad>();
  load->scene = name;
  load->allowed = !held;
}

bool CheckExists(const std::string& name) {
  if (Scenes::Exists(name)) return true;
  Log::Error("no scene is called \"" + name + "\"");
  return false;
}

void ChangeScene(const std::string& name) {
  World& world = World::Get();
  const std::string old = world.active.name;
  while (!world.active.top.empty()) world.DestroyNow(*world.active.top.front());
  world.Bury();  // the new scene takes the place of the old one in memory, too
  if (!old.empty()) Scenes::OnUnloaded().Invoke(old);

  // Name and time are set before PlaceAll, so that components waking in the new scene already read
  // them.
  world.active.name = name;
  Time::sinceSceneLoad = 0;
  world.PlaceAll(MakeScene(name));
  Resources::ReleaseUnused();
  Scenes::OnLoaded().Invoke(name);
}

OnReset reset([] {
  load.reset();
  Scenes::OnLoaded().RemoveAll();
  Scenes::OnUnloaded().RemoveAll();
});

}  // namespace

bool Scenes::Load(const std::string& name) {
  if (!CheckExists(name)) return false;
  StartLoad(name, false);
  // There is no content to wait for, so the next StepSceneLoad makes the change.
  load->ready = true;
  return true;
}

std::shared_ptr<SceneLoad> Scenes::LoadInBackground(const std::string& name, bool held) {
  if (!CheckExists(name)) return nullptr;
  StartLoad(name, held);
  if (!Engine::IsHeadless()) load->content = Resources::LoadInBackground("Scenes/" + name);
  return load;
}

const std::string& Scenes::ActiveName() { return World::Get().active.name; }

std::vector<SceneObject*> Scenes::TopObjects() {
  std::vector<SceneObject*> all = World::Get().active.top;
  const auto& lasting = World::Get().lasting.top;
  all.insert(all.end(), lasting.begin(), lasting.end());
  return all;
}

void Scenes::KeepForever(SceneObject* object) {
  if (!object || IsKeptForever(object)) return;
  // Goes to the top first, as the lasting list holds top objects; SetParent keeps the place in the
  // world by default.
  if (object->Parent()) object->SetParent(nullptr);
  World::Get().KeepForever(*object);
}

bool Scenes::IsKeptForever(const SceneObject* object) {
  while (object && object->Parent()) object = object->Parent();
  const auto& lasting = World::Get().lasting.top;
  return std::find(lasting.begin(), lasting.end(), object) != lasting.end();
}

Event<std::string>& Scenes::OnLoaded() {
  static Event<std::string> event;
  return event;
}

Event<std::string>& Scenes::OnUnloaded() {
  static Event<std::string> event;
  return event;
}

SceneObject* Scenes::Find(std::string_view path) {
  const std::string_view first = path.substr(0, path.find('/'));
  const std::string_view rest =
      first.size() == path.size() ? std::string_view{} : path.substr(first.size() + 1);
  // Looks depth first through whole trees, not only at the top: for "Panel/Title" it tries each
  // active "Panel" until one has an active "Title" as its child. Inactive branches are skipped
  // whole.
  const auto search = [&](auto& self, SceneObject* object) -> SceneObject* {
    if (!object->IsActive()) return nullptr;
    if (object->name == first)
      if (SceneObject* found = object->Find(rest); found && found->IsActive()) return found;
    for (SceneObject* child : object->Children())
      if (SceneObject* found = self(self, child)) return found;
    return nullptr;
  };
  for (SceneObject* top : TopObjects())
    if (SceneObject* found = search(search, top)) return found;
  return nullptr;
}

void World::StepSceneLoad() {
  if (!load) return;
  if (!load->ready) {
    load->ready = !load->content || load->content->done;  // the next frame may let it go
    return;
  }
  if (!load->allowed) return;
  // Taken out of `load` first: callbacks during the change may ask for another scene, and that
  // request has to stand as a new one without marking this one as replaced.
  const auto current = std::move(load);
  load = nullptr;
  ChangeScene(current->scene);
  current->done = true;
}

#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
std::vector<SceneObject*> MakeScene(const std::string& name) { SceneObject* o = World::MakeBare(name + " top", false); return {o}; }

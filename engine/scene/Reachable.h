#pragma once
// What the loaded scenes refer to, directly or through other assets and templates, by the fields of their
// components.

#include <unordered_set>

#include "engine/core/Ref.h"

class SceneObject;

std::unordered_set<const Referable*> Reachable();
// The same for one tree, which may be a template.
std::unordered_set<const Referable*> ReachableFrom(SceneObject& tree);

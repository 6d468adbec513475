#pragma once
// Scenes and templates as they stand in files: JSON that names objects, their components and fields.
//
//   { "name": "Toast", "UiRect": { "sizeDelta": [600, 120] }, "Image": { "sprite": "Pictures/panel" },
//     "children": [
//       { "name": "Label", "Text": { "text": "…" } },
//       { "from": "Prefabs/Button", "name": "Close",
//         "Button": { "onClick": [[".", "SetActive", false]] } } ] }
//
// - Members with a capital letter are components by class name, in the order of the file; two of a class are a
//   list. Others: name, tag, layer, active, position, angles (or rotation, about z), scale, from, children.
// - "from" builds on a template: what else is said changes it. Children are matched by name; new names are added.
// - A reference to an object or component is a path: "Panel/Title" from the top of the file, "./Icon" and
//   "../Row" from the object itself, "assets:Prefabs/Note" a template. One to an asset is its resource path.
// - An event is a list of calls: [target, "Operation" or "Class.Operation", argument]. "$" as argument passes
//   the event's own one on; {"ref": "path"} is an object, {"asset": "path"} an asset.

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class ContentSource;

// The top objects of the scene assets/Scenes/NAME.json, not yet placed.
std::vector<SceneObject*> MakeScene(const std::string& name);

// A template, to be kept by the caller. None when the file is missing or is no JSON object; what is wrong
// within it is logged with file and place, and left out.
SceneObject* MakeTemplate(const ContentSource& source, const std::string& path);

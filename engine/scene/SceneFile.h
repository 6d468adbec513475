#pragma once
// Scenes and templates as they stand in files: JSON that names objects, their components and fields.
//
//   { "name": "Toast", "UiRect": { "sizeDelta": [600, 120] }, "Image": { "sprite": "Pictures/panel" },
//     "children": [
//       { "name": "Label", "Text": { "text": "…" } },
//       { "from": "Prefabs/Button", "name": "Close",
//         "Button": { "onClick": [[".", "SetActive", false]] } } ] }
//
// - Members with a capital letter are components by class name, in the order of the file; several of a class are
//   a list. Others: name, tag, layer (else that of the parent), active, position, angles (or rotation, about z),
//   shear, scale (a number or a list), from, children.
// - "from" builds on a template, and what else is said changes it. Its children are changed by naming them; other
//   names are added. A component that is null is taken off.
// - A reference to an object or component is a path: "Panel/Title" from the top of the file, "/" the top object
//   of a template, "./Icon", ".." and "." from the object itself. "assets:Prefabs/Note" is a template. One to an
//   asset is its resource path.
// - An event is a list of calls: [target, "Operation" or "Class.Operation", argument]. "$" as argument passes the
//   event's own one on; {"ref": "…"} is an object by path or, after "assets:", anything else.

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class Asset;
class ContentLibrary;
class Json;

// What is wrong in a file is logged with file, place and name, and left out; the rest stands.

// The top objects of assets/Scenes/NAME.json, not yet placed.
std::vector<SceneObject*> MakeScene(const std::string& name);
// None if the text is no JSON object, or asks for too many. `size` is what it takes, in bytes, roughly.
SceneObject* MakeTemplate(ContentLibrary& library, const std::string& text, const std::string& file,
                          size_t* size = nullptr);
void ReadAssetFields(ContentLibrary& library, const Json& json, Asset& asset, const std::string& file);

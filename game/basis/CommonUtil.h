#pragma once
// Small things that every part of the game does.

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

class Button;

// How a goal compares what was reached with what it asks for.
NAMED_ENUM(CompareMode, EQUALS, LESS_THAN, MORE_THAN)

namespace CommonUtil {

// ---- Scene objects ----
void SetParentResetScale(SceneObject* child, SceneObject* parent);
void DestroyChildren(SceneObject* object);
// Objects with a T, `object` itself included; active ones only.
template <class T>
void DestroyChildrenWithComponent(SceneObject* object) {
  for (T* component : object->GetAllInChildren<T>()) DestroyLater(component->Object());
}
// With all below it. What is tagged "LayerSkip" keeps its layer if it is `object`, or if there are exceptions
// (an empty list counts); these keep theirs.
void SetLayerRecursively(SceneObject* object, std::string_view layer,
                         const std::vector<SceneObject*>* exceptions = nullptr);
// Those of the scene stay, but are silent.
void ClearButtonListeners(Button& button);

// ---- Goals ----
template <class T>
bool Compare(CompareMode mode, T a, T b) {
  return mode == CompareMode::LESS_THAN ? a < b : mode == CompareMode::MORE_THAN ? a > b : a == b;
}
std::string CompareOperatorText(CompareMode mode, const std::string& color = "");  // "<", ">" or "="
std::string GetOrdinalText(int number);  // "1st", "2sd", "3rd", "4th": this is how the game writes them

// ---- Files ----
// Only letters, digits, "_" and "." stay: "My Song (remix).json" is "MySongremix.json".
std::string CleanFileName(std::string_view text);
// Where a download is kept, in a folder that exists by then. Empty, with an error in the log, for what is no
// web address.
std::string GetCachePathForUrl(const std::string& url, const std::string& folder);

}  // namespace CommonUtil

/*
 * Helpers without state of their own for scene objects, button listeners, goal texts and file
 * names. SetLayerRecursively walks a tree of objects; GetCachePathForUrl cleans an address, builds
 * a path from it and makes the folder before it returns. An invalid order number or address is
 * logged and answered with a fallback text.
 */
#include "game/basis/CommonUtil.h"

#include <algorithm>
#include <functional>

#include "engine/core/Log.h"
#include "engine/core/Unicode.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "game/basis/DebugLog.h"

namespace {

std::string Without(std::string text, std::string_view unwanted) {
  std::erase_if(text, [&](char c) { return unwanted.find(c) != unwanted.npos; });
  return text;
}

}  // namespace

void CommonUtil::SetParentResetScale(SceneObject* child, SceneObject* parent) {
  child->SetParent(parent);
  // Set after the new parent, since the local scale is relative to it.
  child->SetLocalScale(1);
}

void CommonUtil::DestroyChildren(SceneObject* object) {
  for (SceneObject* child : object->Children()) DestroyLater(child);
}

void CommonUtil::SetLayerRecursively(SceneObject* object, std::string_view layer,
                                     const std::vector<SceneObject*>* exceptions) {
  const auto keepsLayer = [exceptions](SceneObject* one) {
    return one->tag == "LayerSkip" ||
           (exceptions && std::ranges::find(*exceptions, one) != exceptions->end());
  };
  // If `object` itself keeps its layer, nothing below it is changed either.
  if (keepsLayer(object)) return;
  const int index = Layers::Index(layer);
  // One engine call for the whole tree; tags further down aren't looked at in this case.
  if (!exceptions) return object->SetLayer(index, true);
  const std::function<void(SceneObject*)> set = [&](SceneObject* one) {
    if (!keepsLayer(one)) one->SetLayer(index);
    // Children are visited even below an object that keeps its layer, so an exception covers
    // itself alone.
    for (SceneObject* child : one->Children()) set(child);
  };
  set(object);
}

void CommonUtil::ClearButtonListeners(Button& button) {
  button.onClick.SetAuthoredOn(false);
  button.onClick.RemoveAll();
}

std::string CommonUtil::CompareOperatorText(CompareMode mode, const std::string& color) {
  const char* sign = mode == CompareMode::LESS_THAN ? "<" : mode == CompareMode::MORE_THAN ? ">" : "=";
  return color.empty() ? sign : "<color=" + color + ">" + sign + "</color>";
}

std::string CommonUtil::GetOrdinalText(int number) {
  // Orders begin at 1; zero and below come back as the bare number.
  if (number <= 0) {
    Log::Error("number " + std::to_string(number) + " is invalid order");
    return std::to_string(number);
  }
  const char* suffix = number == 1 ? "st" : number == 2 ? "sd" : number == 3 ? "rd" : "th";
  return std::to_string(number) + suffix;
}

std::string CommonUtil::CleanFileName(std::string_view text) {
  std::string clean(text);
  std::erase_if(clean, [](char c) { return !IsAsciiLetterOrDigit(c) && c != '_' && c != '.'; });
  return clean;
}

std::string CommonUtil::GetCachePathForUrl(const std::string& url, const std::string& folder) {
  if (url.empty()) return "";
  constexpr std::string_view kUnwanted = "@$%^*&'()<># \t\r\n\v\f";
  const std::string host = Without(Url::Host(url), kUnwanted);
  // Also refuses a host that is empty or all dots, as ".." would name a folder further up.
  if (!Url::IsWeb(url) || host.find_first_not_of('.') == host.npos) {
    Log::Error("no web address - " + url);
    return "";
  }
  // Dots go from the path too, so "song.v2.json" is kept as "songv2json" and ".." can't climb out
  // of the folder.
  const std::string path =
      Files::Data() + "/" + folder + "/" + host + "/" + Without(Without(Url::Path(url), kUnwanted), ".");
  const std::string parent = path.substr(0, path.rfind('/'));
  if (!Files::IsFolder(parent)) {
    DebugLog::Log("Creat folder for file " + path);
    if (!Files::MakeFolder(parent)) return "";
  }
  return path;
}

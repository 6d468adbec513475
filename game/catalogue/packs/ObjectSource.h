#pragma once
// Places that characters and skins come from. A source loads one named object; a chain tries its sources in
// turn.
//
//   ObjectLoadChain chain;
//   chain.AddSource<ResourcesObjectSource>("chars/bf").AddSource<UrlBundleObjectSource>(url, "bf");
//   auto load = chain.LoadRoutine();
//   if (Character* character = LoadedAs<Character>(co_await std::move(load))) …

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"

class Bundle;

class ObjectSource {
 public:
  virtual ~ObjectSource() = default;
  // A template, or an asset; none when it can't be had.
  virtual Routine<Ref<Referable>> Load() = 0;
};

class ResourcesObjectSource : public ObjectSource {
 public:
  explicit ResourcesObjectSource(std::string resourcePath) : resourcePath(std::move(resourcePath)) {}
  Routine<Ref<Referable>> Load() override;

  const std::string resourcePath;
};

// A bundle that ships with the game.
class StreamingAssetsObjectSource : public ObjectSource {
 public:
  StreamingAssetsObjectSource(std::string bundleUrl, std::string assetName)
      : bundleUrl(std::move(bundleUrl)), assetName(std::move(assetName)) {}
  // `path` is below assets/; an empty one gives a source that has nothing.
  static StreamingAssetsObjectSource FromAssetPath(const std::string& path, std::string assetName);
  Routine<Ref<Referable>> Load() override;

  const std::string bundleUrl, assetName;
};

// A pack that the store would deliver with the game. No store does, so it never has anything.
class DeliveryPackObjectSource : public ObjectSource {
 public:
  DeliveryPackObjectSource(std::string packName, std::string assetName)
      : packName(std::move(packName)), assetName(std::move(assetName)) {}
  Routine<Ref<Referable>> Load() override;
  static bool IsPackAvailable(const std::string& /*packName*/, const std::string& /*assetName*/) {
    return false;
  }

  const std::string packName, assetName;
};

// A bundle from the web, kept on the disk for some hours.
class UrlBundleObjectSource : public ObjectSource {
 public:
  UrlBundleObjectSource(std::string url, std::string assetName, bool ignoreCacheExpired = false,
                        bool needDownloadBeforeLoad = true,
                        int numCachedHours = GameConfig::NUM_HOUR_EXPIRE_SONGDATA)
      : url(std::move(url)),
        assetName(std::move(assetName)),
        ignoreCacheExpired(ignoreCacheExpired),
        needDownloadBeforeLoad(needDownloadBeforeLoad),
        numCachedHours(numCachedHours) {}
  Routine<Ref<Referable>> Load() override;
  bool IsCached() const;

  const std::string url, assetName;
  const bool ignoreCacheExpired, needDownloadBeforeLoad;
  const int numCachedHours;
};

class ObjectLoadChain {
 public:
  template <class Source, class... Arguments>
  ObjectLoadChain& AddSource(Arguments&&... arguments) {
    sources_.push_back(std::make_shared<Source>(std::forward<Arguments>(arguments)...));
    return *this;
  }
  // From the first source that has it; none when no source has. The chain itself may go meanwhile.
  Routine<Ref<Referable>> LoadRoutine() const;

 private:
  std::vector<std::shared_ptr<ObjectSource>> sources_;
};

// What was loaded as a T: an asset, a template, or a component on the template's top object.
template <class T>
T* LoadedAs(Ref<Referable> loaded) {
  if (T* found = dynamic_cast<T*>(loaded.Get())) return found;
  if constexpr (std::is_base_of_v<Component, T>) {
    if (auto* object = dynamic_cast<SceneObject*>(loaded.Get())) return object->Get<T>();
  }
  return nullptr;
}

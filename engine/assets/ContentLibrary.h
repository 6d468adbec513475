#pragma once
// The assets and templates of one source of content. Each is loaded when first asked for and then shared.

#include <atomic>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

// Where files with content come from: the game's own folder, or an asset bundle.
class ContentSource {
 public:
  virtual ~ContentSource() = default;
  // `file` is a path with its ending and without a leading slash. False when there is no such file.
  virtual bool Read(const std::string& file, std::string& bytes) const = 0;
  virtual bool Has(const std::string& file) const = 0;
  // What errors call it: "assets/", "week2.bundle:".
  virtual std::string Name() const = 0;
};

class ContentLibrary {
 public:
  // What this source does not have is looked for in `fallback`. Both must outlive the library.
  explicit ContentLibrary(const ContentSource& source, ContentLibrary* fallback = nullptr)
      : source_(source), fallback_(fallback) {}
  ~ContentLibrary();
  ContentLibrary(const ContentLibrary&) = delete;
  ContentLibrary& operator=(const ContentLibrary&) = delete;

  // None when it is missing, and none with an error in the log when it is broken or of another class.
  Asset* LoadAsset(const std::string& path, const ClassInfo& type);
  SceneObject* LoadTemplate(const std::string& path);
  // T is an asset class, SceneObject for a template, or a component class for that of a template's top
  // object.
  template <class T>
  T* Load(const std::string& path) {
    if constexpr (std::is_same_v<T, SceneObject>) {
      return LoadTemplate(path);
    } else if constexpr (std::is_base_of_v<Asset, T>) {
      return dynamic_cast<T*>(LoadAsset(path, ClassOf<T>()));
    } else {
      SceneObject* top = LoadTemplate(path);
      return top ? top->Get<T>() : nullptr;
    }
  }
  // Whatever the path names: a template, a data asset, a picture, a sound …
  Referable* LoadAny(const std::string& path);
  bool Has(const std::string& path) const;
  // Of a loaded template, in bytes, roughly.
  size_t SizeOf(const std::string& path) const;

  // Every Ref to it reads as none from now on.
  void Unload(Referable* asset);
  void UnloadAll();
  // Frees the pixels and samples that no scene refers to. They come back from their files when somebody needs
  // them after all, so everything stays usable.
  void ReleaseUnused();

  const ContentSource& Source() const { return source_; }

 private:
  friend class ContentReading;

  Asset* LoadDataAsset(const std::string& path, const ClassInfo& type);
  bool Read(const std::string& file, std::string& bytes) const;
  // `type` is that of the asset; given one, only such. Safe on any thread.
  static std::unique_ptr<Asset> ReadFile(const ContentSource& source, const std::string& path,
                                         const ClassInfo*& type);
  // False for a picture that is too much, beside the others of its pack. Safe on any thread.
  bool HasRoomFor(const Asset& asset, const std::string& path);
  Asset* Adopt(const std::string& path, const ClassInfo& type, std::unique_ptr<Asset> asset);
  std::set<std::string> Loaded() const;

  const ContentSource& source_;
  ContentLibrary* fallback_;
  std::map<std::pair<std::string, const ClassInfo*>, Ref<Asset>> files_;
  std::map<std::string, Ref<Asset>> data_;
  std::map<std::string, Ref<SceneObject>> templates_;
  std::map<std::string, size_t> sizes_;      // of these
  std::map<std::string, std::string> read_;  // files that were read ahead
  std::set<std::string> loading_;            // templates that are being read: one can't build on itself
  std::atomic<int64_t> pixels_ = 0;          // of the pictures that had room
};

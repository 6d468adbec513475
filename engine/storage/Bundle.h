#pragma once
// A pack of content that comes by itself, such as the stage of a song: a zip with the same kinds of files as
// assets/ and the manifest bundle.json, which gives its name and, in order, its asset names (with their
// endings):
//
//   { "name": "week2", "assets": ["Maps/Boat.json", "Charts/tide.txt"] }
//
// What a bundle refers to and doesn't hold comes from the game's own assets. A folder with these files will
// do as well as the zip.

#include <atomic>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/ContentLibrary.h"
#include "engine/assets/ContentLoad.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

struct BundleLoad;

class Bundle : public Referable {
 public:
  const std::string& Name() const { return contents_->name; }
  const std::vector<std::string>& AssetNames() const { return contents_->assets; }

  // By asset name, with or without its ending; T as for Resources::Load. None if it isn't there.
  template <class T>
  T* Load(const std::string& assetName) {
    return library_.Load<T>(WithoutEnding(assetName));
  }
  // Whatever the name stands for.
  Referable* LoadAny(const std::string& assetName) { return library_.LoadAny(WithoutEnding(assetName)); }
  // That, with all it needs, without stopping the game.
  std::shared_ptr<ContentLoad> LoadInBackground(const std::string& assetName);
  // The bundle is gone afterwards, and with it what was loaded from it, unless that is to stay; then what is being
  // loaded comes, too. Copies made of its templates stay in any case.
  void Unload(bool withObjects);

  // From a file or address (see Files::FromAddress). None, with the reason in the log, for what is no bundle.
  static Bundle* Open(const std::string& file);
  static std::shared_ptr<BundleLoad> OpenInBackground(const std::string& file);
  // The first asset that has this in its name, in any case; empty for none.
  std::string FindAsset(const std::string& part) const { return contents_->FindAsset(part); }
  // What is wrong with it, or nothing. On any thread. With a `part`, it must have such an asset.
  static std::string Check(const std::string& path, const std::string& part = "");

 private:
  struct Contents : ContentSource {
    std::string file, name;
    std::vector<std::string> assets;
    std::map<std::string, std::string> files;

    bool Read(const std::string& path, std::string& bytes) const override;
    bool Has(const std::string& path) const override { return files.contains(path); }
    std::string Name() const override { return file + ": "; }
    std::string FindAsset(const std::string& part) const;
  };

  explicit Bundle(std::unique_ptr<Contents> contents);
  ~Bundle() override;

  static std::string WithoutEnding(const std::string& assetName);
  static std::unique_ptr<Contents> ReadContents(const std::string& path, std::atomic<float>& progress,
                                                std::string& problem);
  static std::unique_ptr<Contents> OpenContents(const std::string& file, const std::string& path,
                                                std::atomic<float>& progress);
  static Bundle* Make(std::unique_ptr<Contents> contents);

  std::unique_ptr<Contents> contents_;
  ContentLibrary library_;
  std::vector<std::shared_ptr<ContentLoad>> loads_;
};

struct BundleLoad {
  bool done = false;
  std::atomic<float> progress = 0;
  Ref<Bundle> bundle;  // none if it failed
};
// co_await Done(load);
Wait Done(std::shared_ptr<BundleLoad> load);

// The bytes of a bundle file with these assets, out of `files`. Empty, with the reason in the log, on
// failure.
std::string PackBundle(const std::string& name, const std::vector<std::string>& assets,
                       const std::map<std::string, std::string>& files);

#include "tools/packs/Packs.h"

#include <filesystem>
#include <map>

#include "engine/core/Log.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/catalogue/skins/SkinCollection.h"

namespace {

using FileMap = std::map<std::string, std::string>;

FileMap ReadTree(const std::string& folder) {
  FileMap files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file())
      files[std::filesystem::relative(entry.path(), folder)] = Files::Read(entry.path()).value_or("");
  return files;
}

Json ReadRecord(const std::string& file) {
  std::string error;
  Json record = Json::Parse(Files::Read(file).value_or(""), &error);
  if (!error.empty()) Log::Error(file + ": " + error);
  return record;
}

class PackMaker {
 public:
  PackMaker(std::string folder, std::string url) : folder_(std::move(folder)), url_(std::move(url)) {}

  void AddSong(const std::string& id, Json song) {
    FileMap files = ReadTree("packs/" + id + "/assets");
    const std::string preview = "Songs/" + id + "_Preview.ogg";
    Write(id + ".ogg", files[preview]);
    files.erase(preview);
    const std::string pack = Pack(id, "maps/" + id + ".json", files);
    const Json address = Json::Object({{"difficultMode", "normal"}, {"assetUrl", url_ + "/" + id}});
    song.Set("isIncludeInBuild", false);
    song.Set("bundleFileSize", float(pack.size() / 100'000) / 10);
    song.Set("musicPreviewAssetUrl", url_ + "/" + id + ".ogg");
    song.Set("songUrlCollection", Json::Object({{"songUrls", Json::List({address})}}));
    songs_.push_back(std::move(song));
  }

  void AddSkin(const std::string& id, Json skin) {
    const std::string kind = skin["prefabFolder"].AsText(), icon = skin["iconSprite"].AsText() + ".svg";
    FileMap files = ReadTree("packs/" + id + "/assets");
    SkinCatalogue& catalogue = skins_[kind];
    catalogue.files[icon] = files[icon];
    files.erase(icon);
    Pack(id, kind + "/" + id + ".json", files);
    skin.Set("cloudAssetUrl", url_ + "/" + id);
    const std::string entry = kind + "/items/" + id;
    catalogue.files[entry + ".json"] = skin.Print();
    catalogue.entries.push_back(entry);
  }

  bool WriteCatalogues() {
    Json songs = ReadRecord("assets/SongData.json");
    for (Json& song : songs_) songs.Find("listSong")->Add(std::move(song));
    Pack("songs", "SongData.asset.json", {{"SongData.asset.json", songs.Print()}});
    for (const SkinKind* kind :
         {&SkinKind::Note, &SkinKind::HealthBar, &SkinKind::TouchEffect, &SkinKind::ComboText,
          &SkinKind::ComboTextEachTurn, &SkinKind::CountDownStartGame}) {
      const std::string path = kind->catalogue, name = path.substr(0, path.find('/'));
      const auto found = skins_.find(name);
      if (found == skins_.end()) continue;
      auto& [files, entries] = found->second;
      Json catalogue = ReadRecord("assets/" + path + ".json");
      for (const std::string& entry : entries) catalogue.Find("collection")->Add(entry);
      const std::string asset = std::string(kind->bundleAssetName) + ".json";
      files[asset] = catalogue.Print();
      Pack(name, asset, files);
    }
    return isGood_;
  }

 private:
  struct SkinCatalogue {
    FileMap files;
    std::vector<std::string> entries;
  };

  std::string Pack(const std::string& name, const std::string& asset, const FileMap& files) {
    std::string bytes = PackBundle(name, {asset}, files);
    Write(name, bytes);
    return bytes;
  }
  void Write(const std::string& name, const std::string& bytes) {
    if (!bytes.empty() && Files::Write(folder_ + "/" + name, bytes)) return;
    Log::Error("Can't make " + folder_ + "/" + name);
    isGood_ = false;
  }

  const std::string folder_, url_;
  std::vector<Json> songs_;
  std::map<std::string, SkinCatalogue> skins_;  // by folder
  bool isGood_ = true;
};

}  // namespace

bool MakePacks(const std::string& folder, const std::string& url) {
  Files::MakeFolder(folder);
  PackMaker maker(folder, url);
  for (const std::string& id : Files::List("packs")) {
    const std::string path = "packs/" + id;
    if (Files::Exists(path + "/song.json")) maker.AddSong(id, ReadRecord(path + "/song.json"));
    if (Files::Exists(path + "/skin.json")) maker.AddSkin(id, ReadRecord(path + "/skin.json"));
  }
  return maker.WriteCatalogues();
}

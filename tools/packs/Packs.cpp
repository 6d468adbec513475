/*
 * Turns folders of songs and skins into bundles for a web server, along with catalogues that tell
 * the game where to fetch them. AddAll packs each item and gathers its record and icons in memory.
 * WriteCatalogues then merges these into the records under assets/ and packs the results, so it
 * has to run last. Every bundle that gets bytes is opened again and tried out. A problem is logged
 * and clears one shared flag, while work goes on, so a single run can report several.
 */
#include "tools/packs/Packs.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/graphics/GuestDrawing.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Programs.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/catalogue/skins/SkinCollection.h"
#include "game/chart/ChartReader.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/MapData.h"

namespace {

using FileMap = std::map<std::string, std::string>;

// Keys are paths relative to the folder. A missing folder gives an empty map, since the error code
// is swallowed, and a file that can't be read counts as empty.
FileMap ReadTree(const std::string& folder) {
  FileMap files;
  std::error_code none;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
    if (entry.is_regular_file())
      files[std::filesystem::relative(entry.path(), folder)] = Files::Read(entry.path()).value_or("");
  return files;
}

// Another one for other files. Players fetch a pack anew when its address has changed.
std::string Version(const FileMap& files) {
  // The map is sorted by path, so the same files give the same text in whatever order the disk
  // lists them. Paths are part of it, so a renamed file changes the result too.
  std::string all;
  for (const auto& [path, bytes] : files) all += path + '\n' + bytes;
  return "?" + std::to_string(std::hash<std::string>()(all));
}

constexpr const SkinKind* kKinds[] = {
    &SkinKind::Note,      &SkinKind::HealthBar,         &SkinKind::TouchEffect,
    &SkinKind::ComboText, &SkinKind::ComboTextEachTurn, &SkinKind::CountDownStartGame};

// The part before the first slash: "a/b" gives "a". Without a slash, npos makes substr return the
// whole path.
std::string FolderOf(const SkinKind& kind) {
  const std::string path = kind.catalogue;
  return path.substr(0, path.find('/'));
}

class PackMaker {
 public:
  PackMaker(std::string folder, std::string url) : folder_(std::move(folder)), url_(std::move(url)) {}

  void AddAll(const std::string& packs) {
    for (const std::string& id : Files::List(packs)) {
      const std::string path = packs + "/" + id;
      if (Files::Exists(path + "/song.json")) AddSong(id, path);
      if (Files::Exists(path + "/skin.json")) AddSkin(id, path);
    }
  }

  // Runs once, after AddAll, because it moves the songs out of songs_.
  bool WriteCatalogues() {
    Json songs = ReadRecord("assets/SongData.json");
    for (Json& song : songs_) {
      for (const Json& other : songs["listSong"].Items())
        if (other["id"] == song["id"]) Fail("there are two songs \"" + song["id"].AsText() + "\"");
      // Added one at a time after the check above, so two new songs that share an id are caught as
      // well: the second meets the first in the list.
      songs.Find("listSong")->Add(std::move(song));
    }
    songFiles_["SongData.asset.json"] = songs.Print();
    Pack("songs", {"SongData.asset.json"}, songFiles_);
    for (const SkinKind* kind : kKinds) {
      const std::string path = kind->catalogue, name = FolderOf(*kind);
      const auto found = skins_.find(name);
      // A kind without new skins gets no catalogue pack.
      if (found == skins_.end()) continue;
      auto& [files, entries] = found->second;
      Json catalogue = ReadRecord("assets/" + path + ".json");
      for (const std::string& entry : entries) catalogue.Find("collection")->Add(entry);
      const std::string asset = std::string(kind->bundleAssetName) + ".json";
      files[asset] = catalogue.Print();
      Pack(name, {asset}, files);
    }
    return isGood_;
  }

 private:
  // On a parse error this still returns what it has, so callers check the record before relying on
  // it.
  Json ReadRecord(const std::string& file) {
    std::string error;
    Json record = Json::Parse(Files::Read(file).value_or(""), &error);
    if (!error.empty()) Fail(file + ": " + error);
    return record;
  }

  void AddSong(const std::string& id, const std::string& folder) {
    Json song = ReadRecord(folder + "/song.json");
    if (!song.IsObject()) return;
    // The folder's name becomes the name of the pack, the preview and the charts, so the record
    // has to agree with it.
    if (song["id"].AsText() != id) return Fail(folder + "/song.json: its id is not \"" + id + "\"");
    FileMap files = ReadTree(folder + "/assets");
    for (const char* icon : {"myCharacterIcon", "opCharacterIcon", "modIcon"})
      for (const char* ending : {".svg", ".png"})
        if (const auto found = files.find(song[icon].AsText() + ending); found != files.end())
          songFiles_.insert(*found);  // lists show it before the pack is there
    const std::string preview = "Songs/" + id + "_Preview.ogg";
    // Extracting takes the preview out of the map, so it is written as a file of its own and is
    // neither in the pack nor in the version.
    if (const auto sound = files.extract(preview)) {
      Write(id + ".ogg", sound.mapped());
    } else {
      Fail(folder + "/assets/" + preview + " is missing");
    }
    // The plain chart is always asked for; the easy and hard ones only if their files are there.
    std::vector<std::string> templates = {"maps/" + id + ".json"};
    for (const char* difficulty : {"-easy", "-hard"})
      if (const std::string stage = "maps/" + id + difficulty + ".json"; files.contains(stage))
        templates.push_back(stage);
    if (const std::string opening = song["StartAnimationPrefabId"].AsText(); !opening.empty())
      templates.push_back("maps/" + opening + ".json");
    const std::string pack = Pack(id, templates, files);
    const std::string url = url_ + "/" + id + Version(files);
    const Json address = Json::Object({{"difficultMode", "normal"}, {"assetUrl", url}});
    song.Set("isIncludeInBuild", false);
    // Whole tenths of a million bytes, rounded down: 12,345,678 bytes give 123, then 12.3. A pack
    // below 100,000 bytes shows as 0.
    song.Set("bundleFileSize", float(pack.size() / 100'000) / 10);
    song.Set("musicPreviewAssetUrl", url_ + "/" + id + ".ogg");
    song.Set("songUrlCollection", Json::Object({{"songUrls", Json::List({address})}}));
    songs_.push_back(std::move(song));
  }

  void AddSkin(const std::string& id, const std::string& folder) {
    Json skin = ReadRecord(folder + "/skin.json");
    if (skin["id"].AsText() != id) return Fail(folder + "/skin.json: its id is not \"" + id + "\"");
    const std::string kind = skin["prefabFolder"].AsText();
    const auto isIt = [&kind](const SkinKind* one) { return FolderOf(*one) == kind; };
    // WriteCatalogues walks only kKinds, so a skin of another kind would never reach a catalogue.
    if (std::ranges::none_of(kKinds, isIt))
      return Fail(folder + "/skin.json: no skins are in \"" + kind + "\"");
    FileMap files = ReadTree(folder + "/assets");
    SkinCatalogue& catalogue = skins_[kind];
    // Unlike a song's icons, which are copied, a skin's icon moves to the catalogue and leaves the
    // skin's own pack. This happens before packing and before the version is worked out.
    for (const char* ending : {".svg", ".png"})
      if (auto icon = files.extract(skin["iconSprite"].AsText() + ending))
        catalogue.files.insert(std::move(icon));
    Pack(id, {kind + "/" + id + ".json"}, files);
    skin.Set("cloudAssetUrl", url_ + "/" + id + Version(files));
    const std::string entry = kind + "/items/" + id;
    catalogue.files[entry + ".json"] = skin.Print();
    // Entries go without the ".json" that the file beside them has.
    catalogue.entries.push_back(entry);
  }

  struct SkinCatalogue {
    FileMap files;
    std::vector<std::string> entries;
  };

  std::string Pack(const std::string& name, const std::vector<std::string>& assets, const FileMap& files) {
    std::string bytes = PackBundle(name, assets, files);
    Write(name, bytes);
    // No bytes means there is nothing to open; Write has already reported that as a failure.
    if (!bytes.empty()) Try(folder_ + "/" + name, assets, files);
    return bytes;
  }
  // As the game will. Whoever made it hears here what is wrong with it, and not from the players.
  void Try(const std::string& file, const std::vector<std::string>& assets, const FileMap& files) {
    const bool canDraw = Window::UseOpenGL();
    std::vector<Log::Line> said;
    {
      // The capture ends with this block, before the lines are gone through, because Fail and Info
      // write to the log themselves.
      const Log::Capture log;
      if (Bundle* bundle = Bundle::Open(file)) {
        // An asset that is no SceneObject, such as a catalogue, is loaded but gets no further
        // trial.
        for (const std::string& asset : assets)
          if (const auto* stage = dynamic_cast<SceneObject*>(bundle->LoadAny(asset))) TryStage(*stage);
        for (const auto& [path, bytes] : files) {
          // Shaders are tried only where OpenGL could be set up; elsewhere they are passed over
          // without a message.
          if (canDraw && path.ends_with(".glsl")) TryShader(bundle->Load<Shader>(path));
          if (path.ends_with(".svg")) TryDrawing(path, bytes);
        }
        bundle->Unload(true);
      }
      said = log.Lines();
    }
    // Errors logged during the trial make the whole run fail; other lines are just repeated as
    // information.
    for (const Log::Line& line : said)
      line.level == Log::Level::Error ? Fail(line.text) : Log::Info(line.text);
  }
  static void TryStage(const SceneObject& stage) {
    if (const auto* map = stage.Get<MapData>()) TryCharts(*map);
    for (DataEventHandler* events : stage.GetAllInChildren<DataEventHandler>(true)) events->Start();
  }
  static void TryCharts(const MapData& map) {
    for (const Ref<TextAsset>& text : map.noteDatas) {
      if (!text) continue;
      std::string problem;
      const std::optional<Chart> chart = ReadChart(text->text, problem);
      if (chart && map.musicInst && chart->boxesOriginal.back()->start_time > map.musicInst->Length())
        problem = "it goes on when the music is over";
      if (!problem.empty()) Log::Error(text->path + ": " + problem);
    }
  }
  // Returns nothing: what goes wrong counts only if it is logged as an error, which Try picks up.
  static void TryShader(Ref<Shader> shader) {
    Material look;
    look.shader = shader;
    Programs::Use(look, {1, 1}, {}, 1);
  }
  static void TryDrawing(const std::string& path, const std::string& svg) {
    std::string error;
    if (!DrawGuestSvg(svg, 100, 100, error)) Log::Error(path + ": " + error);
  }
  void Write(const std::string& name, const std::string& bytes) {
    // Empty content counts as a failure and leaves any file of that name untouched.
    if (!bytes.empty() && Files::Write(folder_ + "/" + name, bytes)) return;
    Fail("Can't make " + folder_ + "/" + name);
  }
  void Fail(const std::string& reason) {
    Log::Error(reason);
    // Nothing sets this back to true, so one failure decides the final result.
    isGood_ = false;
  }

  const std::string folder_, url_;
  std::vector<Json> songs_;
  FileMap songFiles_;                           // pictures that lists of songs show
  std::map<std::string, SkinCatalogue> skins_;  // by folder
  bool isGood_ = true;
};

}  // namespace

bool MakePacks(const std::string& folder, const std::string& url, const std::string& packs) {
  // Comes first because every pack and preview is written into this folder.
  Files::MakeFolder(folder);
  PackMaker maker(folder, url);
  maker.AddAll(packs);
  return maker.WriteCatalogues();
}

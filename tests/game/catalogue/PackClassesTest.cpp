// Packs come from anywhere: they may do what stages, singers and skins do, and nothing else.

#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/modes/food/Food.h"
#include "game/save/SaveStore.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/EventTrigger.h"
#include "tests/game/GameTest.h"

namespace {

class PackClassesTest : public GameTest {
 protected:
  // The text keeps its given path inside the pack, so a shipped asset can be packed under the very
  // name by which the game knows it.
  static Bundle* Open(const std::string& path, const std::string& text) {
    const std::string file = Files::Data() + "/pack";
    Files::Write(file, PackBundle("pack", {path}, {{path, text}}));
    return Bundle::Open(file);
  }
  // The other JSON files are charts and talks.
  static bool HoldsObjects(const Json& json) {
    return json.Has("is") || json.Has("from") || json.Has("children");
  }
};

}  // namespace

TEST_F(PackClassesTest, AStageCanNotTouchProgress) {
  // The coins are the witness: if OnClearData got through to a settings screen, the 77 would be
  // gone.
  SaveStore::SetCoins(77);
  const std::string call = R"(["/Menu", "OnClearData"], ["assets:Prefabs/Menus/Settings", "OnClearData"])";
  // Tries both ways to such a screen, as a component written into the pack and as a template of
  // the game, once as a child and once addressed directly by the event. The stage itself must
  // still load without them.
  Bundle* pack =
      Open("trap.json", R"({"name": "Trap", "EventTrigger": {"OnTrigger": [)" + call + R"(]}, "children": [
    {"name": "Menu", "SettingScreen": {}}, {"name": "Other", "from": "Prefabs/Menus/Settings"}]})");
  const SceneObject* trap = pack->Load<SceneObject>("trap.json");
  ASSERT_TRUE(trap);
  Instantiate(trap)->Get<EventTrigger>()->OnTrigger.Invoke();
  EXPECT_EQ(SaveStore::GetCoins(), 77);
  EXPECT_TRUE(log.Has("a pack may not use \"SettingScreen\""));
  EXPECT_TRUE(log.Has("a pack may not use"));
}

TEST_F(PackClassesTest, WhatAStageDoesToATemplateOfTheGameStaysWithTheStage) {
  Bundle* pack = Open("switch.json", R"({"name": "Switch", "EventTrigger": {
    "OnTrigger": [["assets:Prefabs/Ui/Button", "SetActive", false]]}})");
  Instantiate(pack->Load<SceneObject>("switch.json"))->Get<EventTrigger>()->OnTrigger.Invoke();
  // Asks the game's own library. If the event had reached this template instead of one belonging
  // to the pack, each later button would start switched off.
  EXPECT_TRUE(Resources::Load<SceneObject>("Prefabs/Ui/Button")->IsActiveSelf());
}

TEST_F(PackClassesTest, ATemplateMayBeCalledLikeAPictureOfTheGame) {
  const std::string path = "Stages/Guests/Fish.json";
  // The pack's only file has a path that a picture of the game shares but for its ending, so the
  // sprite must not be looked for in the pack alone.
  Bundle* pack = Open(path, *Files::Read("assets/" + path));
  EXPECT_TRUE(pack->Load<SceneObject>(path)->GetInChildren<SpriteRenderer>()->sprite);
}

TEST_F(PackClassesTest, AStageMayServeAFoodOfItsOwn) {
  const std::string file = Files::Data() + "/pack";
  // "Pie" is given without its ending and has to be found next to the stage, in the same pack.
  Files::Write(file, PackBundle("pack", {},
                                {{"stage.json", R"({"name": "Stage", "MapData": {"food": "Pie"}})"},
                                 {"Pie.json", R"({"is": "Food", "foodImage": "Kitchen/Pantry/FishPie"})"}}));
  EXPECT_TRUE(Bundle::Open(file)->Load<SceneObject>("stage.json")->Get<MapData>()->food);
}

TEST_F(PackClassesTest, WhatShipsMayComeAsAPack) {
  int packs = 0;
  for (const char* folder : {"maps", "chars", "notes", "healthbars", "combotexts", "ComboTextEachTurns",
                             "countdownstartgame", "toucheffects", "characters", "events"}) {
    for (const std::string& name : Files::List("assets/" + std::string(folder))) {
      const std::string path = std::string(folder) + "/" + name;
      if (!name.ends_with(".json") || name == "TutorialAdjustLatencyAudioCanvas.json") continue;  // a setting
      const std::string text = Files::Read("assets/" + path).value_or("");
      // Charts and the like have no object to load, so LoadAny would fail on them without anything
      // being wrong.
      if (!HoldsObjects(Json::Parse(text))) continue;
      // Emptied for each file, so that an error is reported with the path that caused it.
      log.Clear();
      Bundle* pack = Open(path, text);
      ASSERT_TRUE(pack) << path;
      EXPECT_TRUE(pack->LoadAny(path)) << path;
      for (const Log::Line& line : log.Lines())
        EXPECT_NE(line.level, Log::Level::Error) << path << ": " << line.text;
      pack->Unload(true);
      ++packs;
    }
  }
  // Keeps the test from passing on empty or renamed folders, where the loops would find nothing to
  // pack.
  EXPECT_GT(packs, 100);
}

/*
 * Checks which character the game ends up with for each role, out of those that ship, those a
 * player made and those it downloads, and how the note skin in use is loaded. Stored ids go in
 * through PlayerStorage and come back out through the selection singletons, so a test prepares
 * storage or an Http answer first and asks afterwards. Downloads run as routines, and the tests
 * step frames before they look at the outcome. GameConfig and the catalogue's lists are shared, so
 * tests that change them put them back.
 */
#include "game/catalogue/characters/SelectedCharacterResource.h"

#include "engine/net/Http.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/GameTest.h"

namespace {

class SelectedCharacterResourceTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    chosen = SelectedCharacterResource::Instance();
  }

  // Sets nothing but the id, so the result has no animations and can be told apart from a GIF
  // character of the same id.
  static Ref<CharacterResource> Make(const char* id) {
    auto* resource = new CharacterResource;
    resource->id = id;
    return resource;
  }

  SelectedCharacterResource* chosen;
};

}  // namespace

TEST_F(SelectedCharacterResourceTest, TheStoredOneOrTheDefault) {
  EXPECT_EQ(chosen->Boyfriend().resource->id, "default-bf");
  EXPECT_EQ(chosen->GetSelectedCharacterType("default-op"), 2);
  // The empty prefix is the boyfriend's key, as "GF-" is the girlfriend's. An id that isn't among
  // the role's own gives no resource; it doesn't fall back to the default.
  PlayerStorage::SetInUse("", "default-op");  // of another role
  EXPECT_FALSE(chosen->Boyfriend().resource);
  // The selection must stay usable without a resource: 1 leaves the coins as they are.
  EXPECT_EQ(chosen->Boyfriend().GetCoinMultiplier(), 1);

  // Must be saved before the lookup, which finds a player's own character by the stored id alone.
  CharacterGifData data;
  data.id = "mine";
  data.animations.resize(2);
  data.animations[0].name = "Idle";
  data.animations[1].name = "Sing0";
  data.Save();
  PlayerStorage::SetInUse("GF-", "mine");
  EXPECT_TRUE(chosen->Girlfriend().resource->IsGifCharacter());
  EXPECT_EQ(chosen->Girlfriend().resource->GetDisplayName(), "Mine");
}

TEST_F(SelectedCharacterResourceTest, NamesBeginWithACapitalIfTheyCan) {
  // The é takes two bytes in UTF-8, so a capital made from the first byte alone would break the
  // name. The other two have no letter to change, and the empty one has no first character at all.
  for (const auto& [id, name] : {std::pair("élan", "Élan"), {"😀 smile", "😀 smile"}, {"", ""}}) {
    CharacterResource singer;
    singer.id = id;
    EXPECT_EQ(singer.GetDisplayName(), name);
  }
}

TEST_F(SelectedCharacterResourceTest, IdsStayInTheirFolder) {
  CharacterGifData data;
  // Joined to a path as it stands, this id would climb out of the characters' folder and write
  // evil.json into the data folder itself.
  data.id = "../../evil";
  data.Save();
  EXPECT_FALSE(Files::Exists(Files::Data() + "/evil.json"));
  // Refused although it leads to no other folder; the false result is how the caller learns of it.
  data.id = "Duck, the first";
  EXPECT_FALSE(data.Save()) << "the list of own characters would lose it";
  // The file really exists, so an empty result shows that the id was refused, not that nothing was
  // found.
  Files::Write(Files::Data() + "/secret.json", "{\"id\": \"secret\"}");
  EXPECT_FALSE(CharacterGifData::LoadById("../../secret"));
}

TEST_F(SelectedCharacterResourceTest, CustomOnesComeFromAList) {
  GameConfig::CUSTOM_CHARACTER_CLOUD_URL = "https://a.test/custom.json";
  // Of three records, one has an id that leaves the folder and one is a number instead of an
  // object. They are passed over without stopping the third.
  Http::Answer("https://a.test/custom.json", {.status = 200, .body = R"({"data": {
    "a": {"ID": "../x", "Data": "{}"}, "b": 7,
    "c": {"ID": "duck", "Name": "Duck", "Creator": "Ann", "GF Only": "1",
          "Data": "{\"id\": \"old\", \"animations\": [{\"name\": \"Idle\"}, {\"name\": \"Sing0\"}, {\"name\": \"MissNote1\"}]}"}}})"});
  chosen->StartRoutine(chosen->DownloadCustomCharacterCor());
  Step(20);
  ASSERT_EQ(chosen->customCharacters.size(), 1u);
  const CharacterResource& duck = *chosen->customCharacters[0];
  EXPECT_EQ(duck.GetDisplayName(), "Duck\nby Ann");
  EXPECT_EQ(duck.gifCharacterData.animations.size(), 1u) << "a girlfriend needn't sing";
  // The record's "ID" wins over the "old" inside its data, so the character is found under the
  // name that the list gives it.
  EXPECT_EQ(chosen->GetCharacterGifData("duck").id, "duck");

  // Now a plain catalogue entry and a downloaded character share one id, and the downloaded one
  // must still be chosen.
  chosen->girlfriends->characterResources.push_back(Make("duck"));
  PlayerStorage::SetInUse("GF-", "duck");
  EXPECT_TRUE(chosen->Girlfriend().resource->IsGifCharacter()) << "also once the game has one of that name";
  GameConfig::Reset();
}

TEST_F(SelectedCharacterResourceTest, ANewerCatalogueCountsForThoseInUse) {
  EXPECT_EQ(chosen->Boyfriend().resource->cloudAssetUrl, "");
  // A reference to the cache's own slot, not a copy, so the check at the end sees whether the
  // cache let go of the object.
  Ref<SceneObject>& old = CustomObjectCacheManager::Instance()->boyfriend;
  old = SceneObject::Make("the old look");
  GameConfig::CHARACTER_CLOUD_URL = "https://a.test/singers";
  // The files name each other: the manager points to "all", which lists "fox". The fox has the id
  // of the boyfriend in use, so the choice stays while its data changes.
  const std::map<std::string, std::string> files = {
      {"fox.json",
       R"({"is": "CharacterResource", "id": "default-bf", "cloudAssetUrl": "https://a.test/fox"})"},
      {"all.json", R"({"is": "CharacterResourceCollection", "characterResources": ["fox"]})"},
      {"resourceManager.json", R"({"is": "ResourceManager", "boyfriends": "all"})"}};
  Http::Answer("*singers", {.status = 200, .body = PackBundle("singers", {"resourceManager.json"}, files)});
  chosen->StartRoutine(chosen->DownloadResourceManagerCor());
  Step(20);
  EXPECT_EQ(chosen->Boyfriend().resource->cloudAssetUrl, "https://a.test/fox");
  EXPECT_FALSE(old);
  GameConfig::Reset();
}

TEST_F(SelectedCharacterResourceTest, AnotherOneAtRandom) {
  auto& all = chosen->opponents->characterResources;
  // The list is changed in place, so this copy has to go back at the end or later tests would meet
  // the wrong opponents.
  const auto before = all;
  all.resize(1);
  EXPECT_FALSE(chosen->RandomOPSelect(-1)) << "there is only one";
  for (const char* id : {"one", "two"}) all.push_back(Make(id));
  // 7 is past the end of the three entries and still gives "one", which stands at index 1, the
  // remainder of 7 divided by 3.
  EXPECT_TRUE(chosen->RandomOPSelect(7));
  EXPECT_EQ(PlayerStorage::GetOpponentInUse(), "one");
  // Repeated because a single random draw could miss the default by luck.
  for (int i = 0; i < 20; ++i) {
    chosen->RandomOPSelect(-1);
    EXPECT_NE(chosen->Opponent().resource->id, "default-op");
  }

  // What an ad may unlock: not the default, nor what is unlocked already.
  SaveStore::SetCharacterUnlocked("OP-", "one", 1);
  const auto locked = chosen->opponents->GetAdUnlockableLocked("OP-");
  ASSERT_EQ(locked.size(), 1u);
  EXPECT_EQ(locked[0]->id, "two");
  all = before;
}

TEST_F(SelectedCharacterResourceTest, ASkinStaysInUseWhenItsListHasANewAddress) {
  // Two downloads follow from one call: first the list, then the skin, whose own address is known
  // only from that list. Its prefab lies at the folder plus the id, notes/far.
  const std::map<std::string, std::string> files = {
      {"listnoteresourcecollection.json", R"({"is": "CustomObjectCollection", "collection": ["far"]})"},
      {"far.json", R"({"is": "CustomObjectResource", "id": "far", "prefabFolder": "notes",
                       "cloudAssetUrl": "https://a.test/far"})"}};
  Http::Answer("*notes-2",
               {.status = 200, .body = PackBundle("notes", {"listnoteresourcecollection.json"}, files)});
  Http::Answer("*far",
               {.status = 200,
                .body = PackBundle("far", {"notes/far.json"}, {{"notes/far.json", R"({"name": "far"})"}})});
  GameConfig::NOTE_CLOUD_URL = "https://a.test/notes-2";
  PlayerStorage::SetInUse("NOTE-", "far");
  auto* notes = SelectedNoteResource::Instance();
  auto loading = notes->StartRoutine(notes->LoadInUse());
  Step(20);
  // Result() may be empty, and value_or makes that fail just as a null skin does.
  EXPECT_TRUE(loading.Result().value_or(nullptr));
  GameConfig::Reset();
}

TEST_F(SelectedCharacterResourceTest, ASilentServerHoldsUpOneSongOnlyForASkinThatIsGone) {
  const LocalServer server([](const std::string&) { return std::string(LocalServer::kThenNothing); });
  Http::UseNetwork();
  GameConfig::NOTE_CLOUD_URL = server.url + "/notes";
  PlayerStorage::SetInUse("NOTE-", "gone");
  auto* notes = SelectedNoteResource::Instance();
  // The first load may wait up to 4 s for the server, at 60 frames a second. The next has to end
  // within 1 s, which it can't if it waits as long again.
  for (const int seconds : {4, 1}) {
    const auto loading = notes->StartRoutine(notes->LoadInUse());
    Step(60 * seconds);
    EXPECT_FALSE(loading.IsRunning()) << "after " << seconds << " s";
  }
  GameConfig::Reset();
}

TEST_F(SelectedCharacterResourceTest, SkinsInUse) {
  auto* skin = new CustomObjectResource;
  skin->id = "Golden";
  skin->prefabFolder = "chars/..";  // nothing there
  const Ref<CustomObjectCollection> catalogue = new CustomObjectCollection;
  catalogue->collection = {skin};
  auto* notes = SelectedNoteResource::Instance();
  notes->ApplyDownloadedCollection(catalogue);
  // Gives "none" both for a routine without a result and for one that loaded nothing.
  const auto load = [&] {
    auto loading = notes->StartRoutine(notes->LoadInUse());
    Step(5);
    const auto loaded = loading.Result().value_or(nullptr);
    return loaded ? loaded->name : "none";
  };
  EXPECT_EQ(load(), "none");
  // Ids match whatever their case, so the skin is found here, but its folder holds no prefab.
  PlayerStorage::SetInUse("NOTE-", "gOLDEN");
  EXPECT_EQ(load(), "none");
  // The collection holds this same object, so the change counts without applying the list again.
  // The stored "taparea" then loads TapArea, spelt as in the catalogue.
  skin->prefabFolder = "Prefabs/Play";
  skin->id = "TapArea";
  PlayerStorage::SetInUse("NOTE-", "taparea");
  EXPECT_EQ(load(), "TapArea");
}

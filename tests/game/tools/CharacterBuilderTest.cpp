// The workshop writes records that the game can play.

#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/tools/builder/CharacterBuilderView.h"
#include "tests/game/GameTest.h"

namespace {

// The tests work the real scene through its fields and button handlers, then look at what was
// stored, chosen or shown. Should the view be missing, the ASSERT in SetUp keeps the test body
// from running with a null maker.
class CharacterBuilderTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    Scenes::Load("CharacterBuilder");
    Step(120);
    maker = Scenes::FindFirst<CharacterBuilderView>();
    ASSERT_TRUE(maker);
  }

  // Of the form, by the text before it.
  InputField* Row(const std::string& label) {
    const auto& rows = maker->transformInputFieldHolder->Children();
    for (size_t i = 0; i < rows.size(); ++i) {
      if (rows[i]->GetInChildren<Text>(true)->text != label) continue;
      auto* input = rows[i]->GetInChildren<InputField>(true);
      // Some labels share a row with their field, others have a row to themselves and the field is
      // in the one after it.
      return input ? input : rows[i + 1]->GetInChildren<InputField>(true);
    }
    return nullptr;
  }
  static void Type(InputField* input, const std::string& text) {
    // The ASSERT leaves only this helper: an unknown label is reported as a failure, and the test
    // that called it goes on.
    ASSERT_TRUE(input);
    input->SetValue(text);
    // Setting the value isn't enough for the form to take it over; the end of editing is announced
    // by hand, as when a player leaves the field.
    input->onEndEdit.Invoke(text);
  }

  CharacterBuilderView* maker = nullptr;
};

}  // namespace

TEST_F(CharacterBuilderTest, WhatIsTypedIsSavedAndPlayed) {
  EXPECT_TRUE(maker->character->isLoaded);
  Type(Row("Sings for (1/12 beats)"), "7.5");
  // This isn't a number, so the size stays at 1, as checked below.
  Type(Row("Size"), "much");
  Type(Row("Sad face: address of the picture"), "https://a.test/b.png");
  // The left pose is stored as Sing0. Giving it a new picture also drops the hold of the same
  // lane, which would otherwise still show the old singer.
  Type(Row("Sings left"), "https://a.test/left.gif");
  Type(Row("Name"), "nova");
  maker->OnSaveButtonClick();
  const auto saved = CharacterGifData::LoadById("nova");
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->sing_duration, 7.5f);
  EXPECT_EQ(saved->scale, 1);
  EXPECT_EQ(saved->health_icon_die_url, "https://a.test/b.png");
  EXPECT_EQ(saved->Find("Sing0")->url, "https://a.test/left.gif");
  EXPECT_FALSE(saved->Find("SingLongStart0")) << "a note is held as it is sung";

  // One switch leads from the player's part to the girlfriend's, which is why the checks below ask
  // for Girlfriend().
  maker->OnSwitchCharacterType();
  maker->inputFieldId->SetValue("");
  maker->UseThisCharacter();
  EXPECT_NE(SelectedCharacterResource::Instance()->Girlfriend().resource->id, "nova") << "it needs an id";
  maker->inputFieldId->SetValue("nova");
  Type(Row("Size"), "2");
  maker->OnSaveButtonClick();
  maker->UseThisCharacter();
  EXPECT_EQ(SelectedCharacterResource::Instance()->Girlfriend().resource->id, "nova");
  EXPECT_EQ(SelectedCharacterResource::Instance()->Girlfriend().resource->gifCharacterData.scale, 2);
  // Removing the singer in use must not leave the part with an id that has no record, so it goes
  // back to the default one.
  maker->OnRemoveButtonClick();
  EXPECT_EQ(SelectedCharacterResource::Instance()->Girlfriend().resource->id, "default-gf");

  // This id belongs to a singer of the game. Neither saving nor removing under it may touch her or
  // take her out of use.
  PlayerStorage::SetInUse("GF-", "madame-octavia");
  maker->inputFieldId->SetValue("madame-octavia");
  maker->OnSaveButtonClick();
  EXPECT_FALSE(SelectedCharacterResource::Instance()->Girlfriend().resource->IsGifCharacter())
      << "it is her name";
  maker->OnRemoveButtonClick();
  EXPECT_EQ(SelectedCharacterResource::Instance()->Girlfriend().resource->id, "madame-octavia")
      << "the player hasn't made her";
}

TEST_F(CharacterBuilderTest, OnlySaveReplacesASinger) {
  for (const char* id : {"nova", "other"}) {
    maker->inputFieldId->SetValue(id);
    maker->OnSaveButtonClick();
  }
  // With nobody chosen, the check for an empty name further down shows that none of the calls to
  // UseThisCharacter got through.
  PlayerStorage::SetInUse("", "");
  Type(Row("Size"), "2");
  // One name is taken by the player's own record, the other by a singer of the game. The size
  // changed above isn't saved, so using the character would have to write over somebody.
  for (const char* taken : {"nova", "captain-pinch"}) {
    maker->inputFieldId->SetValue(taken);
    Type(Row("Name"), "other");  // nothing new
    maker->UseThisCharacter();
  }
  Type(maker->inputFieldData.Get(), R"({"id": "nova", "scale": 3})");
  maker->inputFieldId->SetValue("nova");
  maker->UseThisCharacter();
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "");
  EXPECT_EQ(CharacterGifData::LoadById("nova")->scale, 1);
  maker->OnSaveButtonClick();
  EXPECT_EQ(CharacterGifData::LoadById("nova")->scale, 3);
  // Now the record on show is nova itself, with an unsaved change. Even then only Save may write,
  // so the stored size stays 3.
  Type(Row("Size"), "4");
  maker->UseThisCharacter();
  EXPECT_EQ(CharacterGifData::LoadById("nova")->scale, 3) << "nor the one on show";
}

TEST_F(CharacterBuilderTest, WhoIsUnchangedIsUsedAtOnce) {
  CharacterGifData data;
  data.id = "plain";  // says nothing of positions
  data.Save();
  maker->inputFieldId->SetValue("plain");
  // Loading fills in what the record doesn't say. That must not count as a change by the player,
  // or using the character would be refused as in the test before.
  maker->OnLoadButtonClick();
  maker->UseThisCharacter();
  EXPECT_EQ(PlayerStorage::GetBoyfriendInUse(), "plain");
}

TEST_F(CharacterBuilderTest, WhoIsntSavedYetStaysWhenAPartIsChosen) {
  maker->inputFieldId->SetValue("nova");
  maker->OnSaveButtonClick();
  PlayerStorage::SetInUse("GF-", "nova");
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();
  // This record exists only in the form. Switching to a part whose singer is nova would lose it,
  // so it stays on show until it is saved.
  Type(maker->inputFieldData.Get(), R"({"id": "new", "scale": 3})");
  maker->OnSwitchCharacterType();
  EXPECT_EQ(maker->character->characterData.id, "new");
  maker->OnSaveButtonClick();
  // There are three parts, so three switches come back to the girlfriend. By now nothing is
  // unsaved, and her own singer is loaded.
  for (int part = 0; part < 3; ++part) maker->OnSwitchCharacterType();
  EXPECT_EQ(maker->character->characterData.id, "nova") << "of this part";
}

TEST_F(CharacterBuilderTest, TheFormGoesOnFromTheText) {
  Type(maker->inputFieldData.Get(), R"({"id": "typed", "speed": 2})");
  // The form has to build on the text typed just before, not on the record shown earlier;
  // otherwise the id and the speed would be lost when the size is written.
  Type(Row("Size"), "3");
  const auto now = CharacterGifData::FromJson(maker->inputFieldData->Value());
  EXPECT_EQ(std::tuple(now.id, now.speed, now.scale), std::tuple("typed", 2, 3));
}

TEST_F(CharacterBuilderTest, APastedRecordBringsItsNameUnlessOneIsTyped) {
  Type(maker->inputFieldData.Get(), R"({"id": "pasted"})");
  EXPECT_EQ(maker->inputFieldId->Value(), "pasted") << "Save would write over the one before";
  // From here on the name is the player's own, and a pasted record no longer replaces it.
  maker->inputFieldId->SetValue("mine");
  Type(maker->inputFieldData.Get(), R"({"id": "another"})");
  EXPECT_EQ(maker->inputFieldId->Value(), "mine");
}

TEST_F(CharacterBuilderTest, WhoeverIsRemovedLeavesTheirPicturesToOthers) {
  const std::string url = "https://a.test/idle.gif", picture = FileDownloaderServiceClient::GetLocalPath(url);
  // The file is put where a download of this address would be kept, so the records seem to have
  // fetched it.
  Files::Write(picture, "GIF89a");
  Type(maker->inputFieldData.Get(),
       R"({"id": "old", "animations": [{"name": "Idle", "url": ")" + url + "\"}]}");
  for (const char* id : {"old", "renamed"}) {
    maker->inputFieldId->SetValue(id);
    maker->OnSaveButtonClick();
  }
  for (const char* id : {"old", "renamed"}) {
    // On the second pass this shows that removing the first singer left the picture alone, since
    // the other record still names the same address. Only with the last one does the file go.
    EXPECT_TRUE(Files::Exists(picture));
    maker->inputFieldId->SetValue(id);
    maker->OnRemoveButtonClick();
  }
  EXPECT_FALSE(Files::Exists(picture));
}

TEST_F(CharacterBuilderTest, SingersOfTheGameKeepTheirNames) {
  const std::string id = "captain-pinch";
  PlayerStorage::SetInUse("OP-", id);
  // Two switches lead from the player to the opponent.
  for (int role = 0; role < 2; ++role) maker->OnSwitchCharacterType();
  EXPECT_EQ(maker->inputFieldId->Value(), "my-pete") << "who is on show may take the place";

  CharacterGifData data = maker->character->characterData;
  data.id = id;
  // The record is stored directly, because the builder wouldn't save under the name of a singer of
  // the game.
  data.Save();  // as earlier versions did
  OwnCharacters::AddNewCharacter(id);
  auto* chosen = SelectedCharacterResource::Instance();
  chosen->ResetSelectedCharacter();
  EXPECT_TRUE(chosen->Opponent().resource->IsGifCharacter());
  maker->inputFieldId->SetValue(id);
  maker->OnRemoveButtonClick();
  PlayerStorage::SetInUse("OP-", id);  // in earlier versions also without being listed again
  EXPECT_TRUE(chosen->Opponent().resource->IsGifCharacter()) << "the player hasn't got the other one";
  // Once the player has unlocked the game's own singer, that one takes the name. The selection is
  // kept in memory, so it is reset to be worked out again.
  SaveStore::SetCharacterUnlocked("OP-", id, 1);
  chosen->ResetSelectedCharacter();
  EXPECT_FALSE(chosen->Opponent().resource->IsGifCharacter());

  maker->OnLoadButtonClick();
  maker->UseThisCharacter();
  EXPECT_TRUE(chosen->Opponent().resource->IsGifCharacter()) << "made once more";
}

TEST_F(CharacterBuilderTest, HoldsThatEarlierVersionsKeptChangeWithTheirNotes) {
  CharacterGifData data = maker->character->characterData;
  ASSERT_TRUE(data.Find("SingLongStart0"));
  // No animation is marked as added any more, so the holds look as if the record itself had named
  // them.
  for (GifAnimation& one : data.animations) one.isAdded = false;
  // The last animation is SingLongStart3. Its unusual size sets it apart from a hold that was
  // merely filled in, and it has to survive the save while the untouched hold of the left lane
  // goes with its note.
  data.animations.back().scale = 7;  // a hold of the maker's own
  data.id = "old";
  data.Save();
  maker->inputFieldId->SetValue("old");
  maker->OnLoadButtonClick();
  Type(Row("Sings left"), "https://a.test/left.gif");
  maker->OnSaveButtonClick();
  const auto saved = CharacterGifData::LoadById("old");
  EXPECT_FALSE(saved->Find("SingLongStart0"));
  EXPECT_EQ(saved->Find("SingLongStart3")->scale, 7);
}

TEST_F(CharacterBuilderTest, StepsThroughAllAnimations) {
  // Going left from the first of the 13 animations wraps around to the last, and going right from
  // there returns to the first.
  maker->OnLeftButtonClick();
  EXPECT_EQ(maker->statusText->text, "13. Holds a note right");
  maker->OnRightButtonClick();
  EXPECT_EQ(maker->statusText->text, "1. At rest");

  Type(Row("Name"), "other");
  maker->OnRightButtonClick();
  EXPECT_TRUE(maker->character->currentAnimationObject->name.ends_with("_Sing0")) << "also under a new name";
}

TEST_F(CharacterBuilderTest, WhatARecordLeavesOpenIsNotAsInTheOneBefore) {
  // The old face is held on to so that it can be compared after the update. The new record names
  // no icon, and keeping the previous singer's would be wrong.
  const Ref<Sprite> face = maker->character->icon;
  maker->inputFieldData->SetValue(
      R"({"id": "plain", "animations": [{"name": "Idle", "url": "jar:file://!/assets/chars/fridge-pete/Idle.gif"}]})");
  maker->OnUpdateButtonClick();
  Step(60);
  EXPECT_TRUE(maker->character->isLoaded);
  EXPECT_NE(maker->character->icon, face);
  // Exactly one entry means that the new singer is in and the one before didn't stay behind.
  EXPECT_EQ(maker->listTick, std::vector{Ref(maker->character->Object())}) << "it moves to the beat";
}

TEST_F(CharacterBuilderTest, PastedNonsenseChangesNothing) {
  const std::string before = maker->character->characterData.id;
  // Besides text that is empty, cut off or a list instead of a record, there are two that strain
  // the reader: 5000 brackets inside each other, and 1001 animations.
  std::string deep(5000, '['), many = "{\"animations\": [";
  for (int i = 0; i < 1000; ++i) many += "{},";
  for (const std::string& text :
       {std::string(""), std::string("{\"id\": "), std::string("[1, 2]"), deep, many + "{}]}"}) {
    maker->inputFieldData->SetValue(text);
    maker->OnUpdateButtonClick();
    // Saving right after a refused update must not write either, as the missing folder shows after
    // the loop.
    maker->OnSaveButtonClick();
    EXPECT_EQ(maker->character->characterData.id, before) << text.substr(0, 20);
  }
  EXPECT_FALSE(Files::IsFolder(Files::Data() + "/characters/gif"));

  // A record of the wrong kinds and far-off numbers is shown as well as it can be.
  maker->inputFieldData->SetValue(
      R"({"id": "../up", "animations": "none", "scale": 1e38, "footPosition": [1e38, -1e38],
      "healthbar_colors": [-2147483648, 9, 300], "danceEveryNumBeats": -5, "speed": -1})");
  maker->OnUpdateButtonClick();
  Step(30);
  // Used as a file name this would lead out of the folder for characters, so Save refuses it.
  maker->inputFieldId->SetValue("../up");
  maker->OnSaveButtonClick();
  EXPECT_TRUE(log.Has("can't save a character under the name"));
}

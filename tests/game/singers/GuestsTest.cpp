// Characters of other kinds: they sing as everybody does, and broken ones harm nobody.

#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/core/Replace.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "game/basis/VeskColor.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/online/FileDownloaderServiceClient.h"
#include "game/save/CachedAssetStorage.h"
#include "game/save/SaveStore.h"
#include "game/singers/CharacterGif.h"
#include "game/singers/SkeletalCharacter.h"
#include "game/singers/atlas/MainAnimation.h"
#include "tests/engine/net/LocalServer.h"
#include "tests/game/stage/StageTest.h"

namespace {

class GuestsTest : public StageTest {
 protected:
  // Goes the whole way from data to singer and runs the loading of the gifs itself. It gives up
  // waiting after 200 steps without failing, so the singer may come back not yet loaded; tests
  // that need the pictures check isLoaded or HasPictures.
  CharacterGif* Enter(CharacterGifData data) {
    const Ref<CharacterResource> entry = CharacterResource::FromGifData(std::move(data));
    auto loading = clock->StartRoutine(entry->Load());
    auto* singer = Instantiate(loading.Result().value_or(nullptr))->Get<CharacterGif>();
    singer->StartRoutine(singer->LoadCharacterResource());
    for (int i = 0; i < 200 && !singer->isLoaded; ++i) Step();
    Step(5);
    return singer;
  }

  // Each animation has a child object of its own, named after character and animation. Comparing
  // the whole list shows that one is on and also that all the others are off.
  static std::vector<std::string> Seen(const Character& singer) {
    std::vector<std::string> seen;
    for (SceneObject* child : singer.Object()->Children())
      if (child->IsActiveSelf() && child->Get<SpriteRenderer>()) seen.push_back(child->name);
    return seen;
  }
};

// Returns a copy, so a test can change the data without changing the catalogue's entry.
CharacterGifData Pete() {
  return Resources::Load<CharacterResource>("characters/fridge-pete")->gifCharacterData;
}

}  // namespace

TEST_F(GuestsTest, GifsAreShownOneAtATime) {
  CharacterGif* pete = Enter(Pete());
  ASSERT_TRUE(pete->isLoaded);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Idle"});
  EXPECT_GT(pete->currentPlayer->Length(), 0.5f);
  EXPECT_TRUE(pete->icon && pete->iconDie && pete->iconFull && pete->icon != pete->iconDie);
  EXPECT_TRUE(pete->isCustomHealthBarColor);

  pete->Sing(2);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Sing2"});
  EXPECT_TRUE(pete->spriteRenderer->sprite);
  // Half a singing time passes, then the same note comes again. After another 0.7 the first note
  // is 1.2 old but the second only 0.7, so the pose must hold; 0.5 later the second is 1.2 old as
  // well and the idle gif returns.
  Step(int((pete->SingTime() / 2) * 60));
  pete->Sing(2);
  Step(int((pete->SingTime() * 0.7f) * 60));
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Sing2"}) << "counts from the last one";
  Step(int((pete->SingTime() * 0.5f) * 60));
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Idle"});
  pete->RandomAction();
  EXPECT_NE(Seen(*pete), std::vector<std::string>{"fridge-pete_Idle"});
  Step(int((pete->SingTime() * 1.2f) * 60));
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Idle"});
  pete->SingLongStart(1);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_SingLongStart1"}) << "made from the short one";

  // Somebody else who is the same character has a mind of their own.
  CharacterGif* twin = Enter(Pete());
  // Both come from the same entry, so a player or a state shared between them would show here as
  // one following the other.
  EXPECT_EQ(Seen(*twin), std::vector<std::string>{"fridge-pete_Idle"});
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_SingLongStart1"});
  EXPECT_TRUE(pete->spriteRenderer->sprite && twin->spriteRenderer->sprite);
}

TEST_F(GuestsTest, WhatTheirMakerChoseCountsFromTheFirstNote) {
  CharacterGifData data = Pete();
  // The file counts colours from 0 to 255 and the material from 0 to 1, so 51 becomes 51 / 255 =
  // 0.2.
  data.miss_colors = {255, 0, 51};
  data.danceEveryNumBeats = 3;
  const CharacterGif* pete = Enter(data);
  EXPECT_EQ(pete->idleBeatInterval, 3);
  EXPECT_EQ(pete->materialMiss->GetColor("_Color"), Color(1, 0, 0.2f));
}

TEST_F(GuestsTest, GifsAreAlsoPlayedByTheirNames) {
  CharacterGifData data = Pete();
  // The vector may move its storage while it grows, yet push_back of one of its own elements is
  // allowed by the standard.
  data.animations.push_back(data.animations[1]);
  data.animations.back().name = "Hey";  // as after a good run
  CharacterGif* pete = Enter(data);
  pete->PlayAnimationByName("Hey");
  // The length is divided by the playing speed to get the seconds it really takes. Two steps
  // before that end the gif is still on, in spite of the note; two steps after it, idling is back.
  const float length = pete->currentPlayer->Length() / pete->currentPlayer->speed;
  pete->Sing(2);
  Step(int(length * 60) - 2);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Hey"}) << "nothing comes between";
  Step(4);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Idle"});
}

TEST_F(GuestsTest, BrokenGifsLeaveTheOthers) {
  const std::string whole = *Files::Read("assets/chars/fridge-pete/Sing0.gif");
  Files::Write(Files::Data() + "/cut.gif", whole.substr(0, 100));
  // The length 13 has to be given because the text holds zero bytes; without it the string would
  // end at the first one.
  Files::Write(Files::Data() + "/lie.gif", std::string("GIF89a\xff\xff\xff\xff\0\0\0", 13));
  CharacterGifData data = Pete();
  // The animations at 1 to 3 are those of lanes 0 to 2, so after this only lane 3 has a whole gif.
  // One is cut short, one gives a wrong size and one doesn't exist.
  data.animations[1].url = "file://" + Files::Data() + "/cut.gif";
  data.animations[2].url = "file://" + Files::Data() + "/lie.gif";
  data.animations[3].url = "file://" + Files::Data() + "/none.gif";
  data.health_icon_url = data.animations[1].url;
  SaveStore::isDebugMode = true;
  CharacterGif* pete = Enter(data);
  ASSERT_TRUE(pete->isLoaded);
  EXPECT_TRUE(log.Has("Error when decode gif Sing0 error the file breaks off"));
  EXPECT_TRUE(log.Has("Error when decode gif Sing1 error it has an impossible size"));
  EXPECT_TRUE(pete->icon && pete->iconDie) << "that of the template, also while he loses";
  // Lane 3 comes last, and its picture must be the only one on: the lanes without a gif may
  // neither stop it nor leave anything behind.
  for (int lane = 0; lane < 4; ++lane) pete->Sing(lane);
  EXPECT_EQ(Seen(*pete), std::vector<std::string>{"fridge-pete_Sing3"});
}

TEST_F(GuestsTest, ASilentServerKeepsNobodyWaitingForEachGif) {
  const LocalServer server([](const std::string&) { return std::string(LocalServer::kThenNothing); });
  Http::UseNetwork();
  CharacterGifData data = Pete();
  // All the gifs point at a server that takes the request and then stays silent, so each of them
  // would have to wait for its time to run out.
  for (GifAnimation& animation : data.animations) animation.url = server.url + "/" + animation.name;
  const CharacterGif* pete = Enter(data);
  EXPECT_FALSE(pete->isLoaded);
  // Twenty seconds for all of them together. If each gif waited its full time after the one
  // before, the singer wouldn't be ready by then.
  Step(20 * 60);
  EXPECT_TRUE(pete->isLoaded);
  EXPECT_FALSE(pete->HasPictures());
}

// Such as the page of a network that wants the player to log in.
TEST_F(GuestsTest, WhatIsNoPictureIsFetchedAnewTheNextTime) {
  const std::string url = "https://singers.test/idle.gif";
  CharacterGifData data = Pete();
  data.animations.resize(1);
  data.animations[0].url = url;
  const std::string page = "<html>Please log in</html>",
                    kept = FileDownloaderServiceClient::GetLocalPath(url);
  // The page lies where the gif would be kept, so the first entry finds something stored that
  // can't be decoded.
  Files::Write(kept, page);
  CachedAssetStorage::Keep(kept, url);  // as earlier versions did
  EXPECT_FALSE(Enter(data)->HasPictures());
  // The second entry gets the same page from the network, with a status that means success. It
  // must not be kept either, or the third entry would read it instead of fetching the real gif.
  Http::Answer(url, {.status = 200, .body = page});
  EXPECT_FALSE(Enter(data)->HasPictures());
  Http::Answer(url, {.status = 200, .body = *Files::Read("assets/chars/fridge-pete/Idle.gif")});
  EXPECT_TRUE(Enter(data)->HasPictures());
}

TEST_F(GuestsTest, BonesTakeOnOneColour) {
  auto* singer = Place<SkeletalCharacter>("chars/old-herringbone");
  Step(2);
  // These singers have four lanes of movements, so 6 is brought down to 6 - 4 = 2.
  singer->Sing(6);
  Step();
  EXPECT_EQ(singer->animator->CurrentState(), "Sing2");
  EXPECT_TRUE(log.Has("Call Sing :: 6"));
  singer->MissNote(1);
  EXPECT_EQ(singer->skeleton->color, singer->colorChangeWhenMiss);
  // The end of a held note leaves the colour of the miss as it is; only the next tick takes it
  // away.
  singer->SingLongEnd(1);
  EXPECT_EQ(singer->skeleton->color, singer->colorChangeWhenMiss);
  // With an interval of 0 the beat can't be divided by it, so Tick has to get by without that.
  singer->idleBeatInterval = 0;  // as a pack may have it
  singer->Tick(120);
  EXPECT_EQ(singer->skeleton->color, Color());
  // The tick that clears the colour of a miss sets the whole colour, so the alpha given by the
  // stage has to be carried over.
  singer->SetAlpha(0.5f);
  singer->MissNote(1);
  singer->Tick(120);
  EXPECT_EQ(singer->GetAlpha(), 0.5f) << "until the stage shows it again";
  EXPECT_GT(singer->GetCenterPosition().y, 0.5f);
}

TEST_F(GuestsTest, AtlasSingersDoWhateverTheirLabelsName) {
  // A reference into the loaded asset, so the changed labels reach the singer. This must happen
  // before Place, when the labels haven't yet been read for it.
  std::string& labels = Resources::Load<TextAsset>("chars/admiral-bubbles/Animation")->text;
  labels = Replaced(Replaced(labels, "\"MissNote1\"", "\"Sing6\""), "\"MissNote2\"", "\"Splash\"");
  auto* singer = Place<Character>("chars/admiral-bubbles");
  Step(2);
  singer->Sing(6);
  Step(2);
  // A label of its own for index 6 goes before the folding to lane 2 that the singer with bones
  // shows above.
  EXPECT_EQ(singer->animator->CurrentState(), "Sing6") << "another version of that lane";
  singer->PlayAnimationByName("Splash");
  Step(2);
  EXPECT_EQ(singer->animator->CurrentState(), "Splash");
}

TEST_F(GuestsTest, AtlasSingersWhoFadeKeepTheirColours) {
  std::string& text = Resources::Load<TextAsset>("chars/admiral-bubbles/Animation")->text;
  // Puts an effect on every placed symbol that halves its brightness, so there is a colour that
  // fading could lose.
  text = Replaced(text, "\"SI\":{", R"("SI":{"color": {"M": "CBRT", "BRT": -0.5},)");
  auto* singer = Place<Character>("chars/admiral-bubbles");
  Step(2);
  const auto seen = [&] {
    return singer->spriteRenderers.back()->color * singer->spriteRenderers.back()->shade;
  };
  const Color drawn = seen();
  EXPECT_LT(drawn.r, 1);
  // Ends at full alpha on purpose. If each value were multiplied onto what was left by the one
  // before, the last would show 0.2 * 0.5 * 1 = 0.1 and not the colour drawn at first.
  for (const float alpha : {0.2f, 0.5f, 1.f}) {
    singer->SetAlpha(alpha);
    singer->Sing(0);
    Step(3);
  }
  EXPECT_EQ(seen(), drawn);
}

TEST_F(GuestsTest, AtlasSingersKeepWhatTheStageDoesToThem) {
  auto* singer = Place<Character>("chars/admiral-bubbles");
  Step(2);
  const auto* animation = singer->Get<MainAnimation>();
  ASSERT_TRUE(animation->Shared());
  EXPECT_EQ(singer->animator->CurrentState(), "Idle");
  EXPECT_EQ(singer->GetSortingOrder(), 1);
  singer->SetSortingOrder(101);
  singer->SetAlpha(0.5f);
  // A new pose sets the parts up again from the baked frames, and that must not undo the order and
  // the alpha set just before.
  singer->Sing(0);
  Step(2);
  EXPECT_EQ(singer->animator->CurrentState(), "Sing0");
  for (const auto& part : singer->spriteRenderers) {
    EXPECT_GE(part->sortingOrder, 101);
    EXPECT_LT(part->sortingOrder, 130);
  }
  EXPECT_EQ(singer->spriteRenderers.front()->color.a, 0.5f);
  // The frames of all animations lie on one long timeline, in which a label marks where its
  // animation begins.
  EXPECT_GE(animation->shownFrame, animation->Shared()->baked->labelFrames.at("Sing0"));

  // A copy moves by itself, and shares the rest.
  auto* copy = Instantiate(singer);
  Step(2);
  // The same address, so the copy uses the animation already baked and keeps only its own place in
  // it.
  EXPECT_EQ(copy->Get<MainAnimation>()->Shared(), animation->Shared());
  EXPECT_EQ(copy->spriteRenderers.size(), singer->spriteRenderers.size());
}

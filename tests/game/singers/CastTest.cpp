// Whoever can be chosen must be able to sing.

#include "engine/animation/Animator.h"
#include "engine/animation/Skeleton.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/singers/Character.h"
#include "game/singers/SoundFont.h"
#include "tests/game/stage/StageTest.h"

namespace {

class CastTest : public StageTest {
 protected:
  // Gives null if the loading has no result after three steps, or if what it made has no
  // Character, so the caller must check.
  Character* Enter(const Ref<CharacterResource>& entry) {
    auto loading = clock->StartRoutine(entry->Load());
    Step(3);
    const Ref<SceneObject> found = loading.Result().value_or(nullptr);
    return found ? Instantiate(found)->Get<Character>() : nullptr;
  }

  // All the pictures that are seen.
  static std::string Looks(const Character& singer) {
    // The names of the visible pictures in one string, from sprite renderers and from bones. Two
    // looks differ only if the pictures do: moving the same ones isn't noticed.
    std::string seen;
    for (const Ref<SpriteRenderer>& part : singer.spriteRenderers)
      if (part->sprite && part->IsActive()) seen += part->sprite->name + " ";
    const auto* bones = singer.Get<SkeletonRenderer>();
    // A singer without bones gets an empty list. The choice yields a temporary, which the loop
    // keeps alive until it ends.
    for (const Skeleton::Attachment& hung :
         bones ? bones->skeleton->attachments : std::vector<Skeleton::Attachment>())
      if (singer.Object()->Find(hung.bone)->IsActive()) seen += hung.sprite->name + " ";
    return seen;
  }

  void ExpectToSing(Character& singer) {
    // Taken once, before the first lane, so each pose is compared with the look at rest and not
    // with the pose before it.
    const std::string still = Looks(singer);
    for (int lane = 0; lane < 4; ++lane) {
      const std::string pose = std::to_string(lane);
      singer.Sing(lane);
      Step();
      EXPECT_EQ(singer.animator->CurrentState(), "Sing" + pose);
      EXPECT_NE(Looks(singer), still) << pose;
      // No step lies between these three calls, so the miss has to win over the held note when the
      // animator next moves.
      singer.SingLongStart(lane);
      singer.SingLongEnd(lane);
      singer.MissNote(lane);
      Step();
      EXPECT_EQ(singer.animator->CurrentState(), "MissNote" + pose);
    }
    for (const char* pose : {"Hey", "Win", "Lose"}) EXPECT_TRUE(singer.HasAnimation(pose)) << pose;
  }
};

}  // namespace

TEST_F(CastTest, WhoeverCanBeChosenSings) {
  const auto* lists = SelectedCharacterResource::Instance();
  for (const auto& [list, least] :
       {std::pair(lists->boyfriends, 24u), {lists->girlfriends, 9u}, {lists->opponents, 16u}}) {
    // A list that came out empty would otherwise pass, as the loop would have nobody to check.
    EXPECT_GE(list->characterResources.size(), least) << list->name;
    for (const Ref<CharacterResource>& entry : list->characterResources) {
      ASSERT_TRUE(entry) << list->name;
      SCOPED_TRACE(list->name + ", " + entry->id);
      EXPECT_TRUE(entry->iconSprite && entry->IsDownloaded());
      Character* singer = Enter(entry);
      ASSERT_TRUE(singer);
      // Characters made of gifs only have to load and appear here; GuestsTest lets them sing.
      if (!entry->IsGifCharacter()) {
        EXPECT_TRUE(singer->icon && singer->iconDie && singer->iconFull && singer->footTranform);
        ExpectToSing(*singer);
      }
      DestroyNow(singer->Object());
    }
  }
  // Covers everything logged while the whole cast came and went, so an error that spoils no other
  // check still fails the test.
  for (const Log::Line& line : log.Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

/*
 * Checks what a map answers when asked who sings: lookup by tag, the faint copies for simultaneous
 * notes, putting another singer in someone's place, swapping sides, and the damage set for each
 * difficulty. The fixture puts the tutorial map into the still game and takes one step, so a test
 * starts from a map the game already knows. Characters are mostly compared by the names of their
 * objects joined in order, so one string shows who was chosen and in which order.
 */
#include "game/stage/maps/MapData.h"

#include "engine/animation/Animator.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/GameConfig.h"
#include "game/chart/ChartRecords.h"
#include "tests/game/stage/StageTest.h"

namespace {

class MapDataTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    map = Place<MapData>("maps/tutorial");
    // The game has to know the map before the step, so that whatever looks for it in that frame
    // finds it.
    game->mapData = map;
    Step();
  }

  // An empty reference is written as "none" and a blank follows each name, which is why the
  // expected strings end in one.
  static std::string Names(const std::vector<Ref<Character>>& characters) {
    std::string names;
    for (const auto& one : characters) names += (one ? one->Object()->name : "none") + " ";
    return names;
  }

  MapData* map;
};

// One picture on a child: its animations change the picture.
Character* MakeFlat(const char* name, SceneObject* parent, const char* picture) {
  SceneObject* object = SceneObject::Make(name, parent);
  SceneObject* part = SceneObject::Make(picture, object);
  part->Add<SpriteRenderer>();
  SceneObject* foot = SceneObject::Make("foot", object);
  auto* character = object->Add<Character>();
  character->animator = object->Add<Animator>();
  character->footTranform = foot;
  // Called after the child has its renderer, so that there is a picture to load.
  character->LoadSpriteRenderer();
  return character;
}

}  // namespace

TEST_F(MapDataTest, TagsChooseTheSingers) {
  SceneObject* choir = SceneObject::Make("Choir", map->Object());
  for (const char* name : {"Ann", "Bob"}) {
    auto* one = MakeFlat(name, choir, "Picture");
    one->tag = "choir";
    // Both share the tag "choir" but have only their own name in the list of tags, so one search
    // finds the pair and the other a single singer.
    one->tags = {name};
    map->myPlayers.push_back(one);
  }
  const auto singers = [this](const char* tag) { return Names(map->GetMyPlayer(tag)); };
  // An empty tag gives the map's own player, and so does one that nobody has. A caller gets
  // somebody to sing either way.
  EXPECT_EQ(singers(""), "Player ");
  EXPECT_EQ(singers("choir"), "Ann Bob ");
  EXPECT_EQ(singers("Bob"), "Bob ");
  EXPECT_EQ(singers("nobody"), "Player ");
  // Switching off the parent switches off Ann and Bob as well. Singers who are not active don't
  // count as found, so the player steps in.
  choir->SetActive(false);
  EXPECT_EQ(singers("choir"), "Player ");
  map->girlFriendPlayer = nullptr;
  // Here a tag without a match yields all three roles. The missing companion keeps its place as an
  // empty reference, so users of this list have to check each entry.
  EXPECT_EQ(Names(map->GetPlayer("x")), "Player Rival none ");
}

TEST_F(MapDataTest, NotesAtTheSameTimeAreSungByAFaintCopy) {
  BoxBaseData note;
  note.mustHitSection = true;
  EXPECT_EQ(Names(map->GetPlayers(note)), "Player ");
  EXPECT_EQ(map->CurrentMyPlayer(), map->myPlayer);
  // A note that is not the main one asks for the copy instead of the player.
  note.isMainNote = false;
  const Ref<Character> copy = map->GetPlayers(note).front();
  EXPECT_EQ(copy->Object()->name, "Player_Sub");
  copy->Sing(1);
  Step();
  EXPECT_FLOAT_EQ(copy->GetAlpha(), 0.45f);
  for (const auto& part : copy->spriteRenderers)
    EXPECT_LT(part->sortingOrder, map->myPlayer->GetSortingOrder()) << "behind";
  Step(60);
  copy->Idle(120);
  Step();
  // A copy that idles is invisible, though it still exists.
  EXPECT_EQ(copy->GetAlpha(), 0);
  map->myPlayer->Object()->SetPosition({1, 2});
  // The second request returns the same copy instead of making another. It is moved to where the
  // player stands now and shown again at once, without waiting for a step or for Sing.
  EXPECT_EQ(map->GetPlayers(note).front(), copy);
  EXPECT_EQ(copy->Object()->Position(), Vec3(1, 2));
  EXPECT_EQ(copy->GetAlpha(), 0.45f);

  // Without a shadow the player sings such notes too, even though a copy was made earlier.
  map->myPlayer->hasShadow = false;
  EXPECT_EQ(Names(map->GetPlayers(note)), "Player ");
}

TEST_F(MapDataTest, AnotherSingerTakesOnesPlace) {
  // Held by Ref because the change destroys the old singer: the reference then turns false, where
  // a plain pointer would dangle. For the same reason the foot position is read before the change.
  const Ref<Character> old = map->myPlayer;
  old->tag = "lead";
  old->SetSortingOrder(40);
  const Vec3 foot = old->GetFootPosition();
  auto* crab = Place<Character>("chars/default-op");
  crab->characterSelectionScale = 0.5f;
  map->ChangeCharacterInfo(old, crab, CharacterRole::Boyfriend);

  EXPECT_FALSE(old);
  EXPECT_EQ(map->myPlayer, crab);
  // The newcomer also takes over the name and the place in the list of players, so lookups by
  // either go on working.
  EXPECT_EQ(Names(map->myPlayers), "Player ");
  // Feet are compared, not object positions, since two singers may have their feet at different
  // heights. Depth is left out of the comparison.
  EXPECT_EQ(Vec2(crab->GetFootPosition()), Vec2(foot));
  EXPECT_EQ(crab->Object()->LocalScale(), Vec3(-0.5f, 0.5f)) << "it is drawn to look the other way";
  EXPECT_TRUE(crab->isSwapCharacter);
  EXPECT_EQ(crab->GetSortingOrder(), 40);
  EXPECT_EQ(crab->tag, "lead");
}

TEST_F(MapDataTest, OneOfASinglePictureBecomesTheOther) {
  auto* here = MakeFlat("Guest", map->Object(), "Old");
  here->footTranform->SetLocalPosition({0, -1});
  here->SetPosition(Vec3(2, -1.7f));
  here->materialMiss = nullptr;
  map->opPlayer = here;
  auto* other = MakeFlat("Other", nullptr, "New");
  other->footTranform->SetLocalPosition({0, -0.5f});
  other->animComboName = "Cheer";
  other->characterResource.defaultId = "other";
  map->ChangeCharacterInfo(here, other, CharacterRole::Opponent);

  // Unlike in the test before, the character object survives and takes on the other's picture,
  // animator and data, so references to it stay valid.
  EXPECT_EQ(map->opPlayer, here) << "what the stage knows stays";
  EXPECT_EQ(here->animComboName, "Cheer");
  EXPECT_EQ(here->characterResource.defaultId, "other") << "skills, coins and voice go by that";
  EXPECT_TRUE(here->Object()->Find("New")) << "its animations look for that";
  EXPECT_EQ(here->animator->Object(), here->Object());
  EXPECT_EQ(here->footTranform->Parent(), here->Object());
  EXPECT_FLOAT_EQ(here->GetFootPosition().y, -1.7f);
  // The feet stay at -1.7 and the new foot lies 0.5 below its object, so the object has to stand
  // at -1.7 + 0.5 = -1.2.
  EXPECT_FLOAT_EQ(here->Object()->Position().y, -1.2f);
}

TEST_F(MapDataTest, SidesMayBeSwapped) {
  const Ref<Character> player = map->myPlayer, rival = map->opPlayer;
  map->ChangeMyPlayerInMap(map->girlFriendPlayer->Object());
  EXPECT_EQ(Names({map->CurrentMyPlayer(), map->CurrentOpPlayer()}), "Companion Rival ");
  // From here on a call for one side acts on the other: asking for a new own player changes the
  // opponent.
  LevelController::ins->isSwapCharacter = true;
  map->ChangeMyPlayerInMap(player->Object());
  EXPECT_EQ(Names({map->CurrentMyPlayer(), map->CurrentOpPlayer()}), "Companion Player ");
  // An object without a Character changes nothing, so the companion stays in the place it was
  // given above.
  map->ChangeOpPlayerInMap(SceneObject::Make("A lamp"));
  EXPECT_EQ(map->myPlayer, map->girlFriendPlayer);

  const Vec3 footOfPlayer = player->GetFootPosition(), footOfRival = rival->GetFootPosition();
  map->SwapCharacter(player, rival, true);
  EXPECT_EQ(Vec2(player->GetFootPosition()), Vec2(footOfRival));
  EXPECT_EQ(Vec2(rival->GetFootPosition()), Vec2(footOfPlayer));
  EXPECT_EQ(player->Object()->LocalScale(), Vec3(-1, 1));
  // The names change hands together with the places, so a search by name finds whoever stands
  // there now.
  EXPECT_EQ(player->Object()->name, "Rival");
}

TEST_F(MapDataTest, HellHurtsWhereTheStageSaysNothing) {
  MapDataConfigV2& config = map->mapDataConfigV2;
  // Sets the difficulty first, because GetCurrentConfig reads it from the level at each call. The
  // value -1 stands for a damage the stage has not set.
  const auto damage = [&](DifficultyMode difficulty) {
    LevelController::ins->gameDifficultMode = difficulty;
    return config.GetCurrentConfig().enemyDamage;
  };
  EXPECT_EQ(damage(DifficultyMode::hard), -1);
  EXPECT_EQ(damage(DifficultyMode::hell), GameConfig::HELL_MODE_ENEMY_DAMAGE);
  config.difficultyConfigs = {{}};  // for all of them
  EXPECT_EQ(damage(DifficultyMode::hell), GameConfig::HELL_MODE_ENEMY_DAMAGE);
  // Asked after hell on purpose: if the hell damage were written into the shared entry instead of
  // a copy, it would show up here.
  EXPECT_EQ(damage(DifficultyMode::normal), -1) << "hell doesn't spill over";
  config.difficultyConfigs = {{}, {5, 3, 1}};
  // The second entry has a damage of its own, 5, and that wins over the constant for hell.
  EXPECT_EQ(damage(DifficultyMode::hell), 5);

  map->minHPRemainWhenEnemyDamage = 7;
  // The -1 in second place means "not set", so the 7 from the line before survives, while the 4
  // replaces the map's damage.
  MapConfig{4, -1, 2}.ApplyTo(*map);
  EXPECT_EQ(map->enemyDamage, 4);
  EXPECT_EQ(map->minHPRemainWhenEnemyDamage, 7);
}

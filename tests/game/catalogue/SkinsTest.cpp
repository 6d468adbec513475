// Every skin that ships is found by its stored id, and songs can be played with it.

#include <set>

#include "engine/assets/Resources.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/ComboTextEffect.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

// Plays a shipped song by bot with chosen skins and looks at what the scene then uses.
// SelectedSkin objects are the way in: they give the storage prefix, the default id and the list
// of skins of each kind.
class SkinsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    keepers = AllSelectedSkins();
  }
  void TearDown() override {
    // Something missing may show only as a logged line, so a line of another level than Info fails
    // the test even if its own checks passed.
    for (const Log::Line& line : log.Lines()) EXPECT_EQ(line.level, Log::Level::Info) << line.text;
    GameTest::TearDown();
  }

  GameController* PlayTo(float time) {
    auto song = std::make_shared<Song>();
    song->id = song->songName = "freshice";
    song->gameType = GameType::Vesk;
    // Made once and then reused, as a test may play several songs.
    if (!LevelController::ins) SceneObject::Make("Level")->Add<LevelController>();
    LevelController::ins->listSong = {song};
    LevelController::ins->isBotPlay = true;
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    Scenes::Load("Game");
    Step();
    GameController* game = GameController::THIS.Get();
    // Gives up after 3600 frames, so a song whose clock stands still fails the checks instead of
    // hanging the run.
    for (int frame = 0; frame < 60 * 60 && game->clock.Position() < time; ++frame) Step();
    return game;
  }

  // The order matters: EachIsPlayedWith counts on notes, health bar, tap effect, score text, combo
  // text and intro, as 0 to 5.
  std::vector<SelectedSkin*> keepers;
};

TEST_F(SkinsTest, ThereIsSomethingToSaveCoinsFor) {
  for (SelectedSkin* keeper : keepers) {
    SCOPED_TRACE(keeper->Kind().catalogue);
    const auto& skins = keeper->Collection()->collection;
    // EachIsPlayedWith takes the skins at 0 to 4 of each kind, so fewer than five would send it
    // past the end.
    ASSERT_GE(skins.size(), 5u);
    EXPECT_EQ(skins[0]->id, keeper->Kind().defaultId);
    std::set<std::string> ids;
    for (const Ref<CustomObjectResource>& skin : skins) {
      SCOPED_TRACE(skin->id);
      // A stored id has to lead to a single skin; insert() reports false for a repeated one.
      EXPECT_TRUE(ids.insert(skin->id).second);
      EXPECT_TRUE(skin->iconSprite);
      EXPECT_FALSE(skin->GetDisplayName().empty());  // an error, too, if it isn't translated
      EXPECT_TRUE(skin->IsDownloaded());
      EXPECT_TRUE(skin->coin == 0 || (skin->coin >= 100 && skin->coin <= 400));
      // The first skin is the default, so it must be free.
      EXPECT_TRUE(skin->coin == 0 || skin != skins[0]);
    }
  }
}

// One of each kind at a time, through count-in, hits, holds and the end of a turn.
TEST_F(SkinsTest, EachIsPlayedWith) {
  for (size_t i = 0; i < 5; ++i) {
    SCOPED_TRACE(i);
    std::vector<std::string> chosen;
    for (SelectedSkin* keeper : keepers) {
      chosen.push_back(keeper->Collection()->collection[i]->id);
      PlayerStorage::SetInUse(keeper->Kind().prefix, chosen.back());
    }
    const GameController* game = PlayTo(20);
    // Shows that the bot really hit notes with these skins, not just that the scene opened.
    EXPECT_GE(game->run.hits.perfectCount, 10);

    if (i == 0) continue;  // the game's own
    const MapData& map = *game->mapData;
    EXPECT_EQ(SelectedNoteResource::Instance()->GetCustomNote()->id, chosen[0]);
    EXPECT_EQ(map.shortNote, Resources::Load<SceneObject>("notes/" + chosen[0] + "/ShortNote"));
    // The health bar and the intro are instances, hence "(Clone)"; the others are compared with
    // the templates themselves.
    EXPECT_EQ(game->healthBar->Object()->name, chosen[1] + "(Clone)");
    EXPECT_EQ(map.tapEffect->name, chosen[2]);
    EXPECT_EQ(map.textScoreBonusEffect->Object()->name, chosen[3]);
    EXPECT_EQ(map.comboTextEachTurnEffect->Object()->name, chosen[4]);
    EXPECT_EQ(map.introAsset->Object()->name, chosen[5] + "(Clone)");
  }
}

TEST_F(SkinsTest, LanesHaveTheColoursThatThePlayerGaveThem) {
  const Color white, mine{0, 0.5f, 1};
  PlayerStorage::SetInUse("NOTE-", "compass");
  // Colours are kept by slot, so the slot in use and the one written below must be the same. The
  // key joins the skin's id and the lane.
  SaveStore::SetNoteColorSlot("compass", 2);
  SaveStore::SetNoteColor("compass_3", mine, 2);
  const GameController* game = PlayTo(12.5f);
  int count = 0;
  game->notes.ForEach([&](const BoxBase& note) {
    ++count;
    EXPECT_EQ(note.icon->color, note.lane == 3 ? mine : white);
  });
  // With no notes on the field, the loop above would pass without checking anything.
  EXPECT_GT(count, 0);
  for (int lane = 0; lane < 4; ++lane) {
    const SceneObject* key = game->notes.first.tTapArea->Find("Lane" + std::to_string(lane));
    // Parts may be partly transparent, so only their colour is compared.
    for (const SpriteRenderer* part : key->GetAllInChildren<SpriteRenderer>(true))
      EXPECT_EQ(part->color.WithAlpha(1), lane == 3 ? mine : white);
  }
}

TEST_F(SkinsTest, LanesThatThePlayerLeavesWhiteAreAsTheirMakerDrewThem) {
  const Color white, makers{1, 0.5f, 0}, mine{0, 0.5f, 1};
  PlayerStorage::SetInUse("NOTE-", "compass");
  // This is the shared template, not a copy, so the notes of the songs below are made from what is
  // changed here.
  auto* drawn = Resources::Load<SceneObject>("notes/compass/ShortNote")->Get<BoxBase>();
  drawn->customColors.fill(makers);
  auto* look = Resources::Load<Material>("Effect/MissMaterial");
  drawn->icon->material = look;
  for (const Color mixed : {mine, white}) {  // the second song knows nothing of the first one's colours
    SaveStore::SetNoteColor("compass_3", mixed, 0);
    int count = 0;
    PlayTo(12.5f)->notes.ForEach([&](const BoxBase& note) {
      // Only the short note's template was changed above.
      if (note.IsLongNote()) return;
      ++count;
      // A mixed colour replaces the maker's in lane 3 alone, but the maker's material goes from
      // all lanes as soon as one of them is coloured.
      EXPECT_EQ(note.icon->color, note.lane == 3 && mixed != white ? mine : makers);
      EXPECT_EQ(note.icon->material == look, mixed == white);
    });
    EXPECT_GT(count, 0);
  }
}

// Every way to play, at every height of the tap line, in windows of all shapes. One song each: the window
// changes while it runs.

#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongData.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

namespace {

// One case of the suite: a scene, the mode it is played in, and what the tests may do there.
struct Way {
  const char* scene;
  GameMode mode;
  int control = 1;  // how touches steer on the wide stage
  // Where this is false, notes are hit by key only, as touching a note's own place is not tried.
  bool hasFinger = true;
};

// GoogleTest finds this by its name and uses it to print the parameter. The control mode is part
// of the text because one scene comes up four times, from GameLandscape1 to GameLandscape4.
void PrintTo(const Way& way, std::ostream* out) { *out << way.scene << way.control; }

class AnyWindowTest : public GameTest, public testing::WithParamInterface<Way> {
 protected:
  // Sets up the level first, since the scene is loaded with the mode and control found there, then
  // waits for the song and replaces its notes. The tests call this before anything that uses
  // Game().
  void Load() {
    SceneObject::Make("Level")->Add<LevelController>();
    LevelController& level = *LevelController::ins;
    level.listSong = {Resources::Load<SongData>("SongData")->listSong[1]};
    level.gameMode = GetParam().mode;
    level.tapAreaControlMode = GetParam().control;
    GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY = 0;
    Scenes::Load(GetParam().scene);
    Step();
    for (int i = 0; i < 600 && !Game().isLoadDone; ++i) Step();
    // The tests let many notes go by unhit while they change windows, and the song has to go on
    // regardless.
    GameController::notDie = true;
    // Nothing but taps, in all lanes in turn.
    LevelData& chart = *Game().musicController->levelData;
    // A copy, not a reference: clearing the list may free the note it was taken from.
    const BoxBaseData tap = *chart.boxes[0];
    chart.boxes.clear();
    for (int i = 0; i < 200; ++i) {
      chart.boxes.push_back(std::make_shared<BoxBaseData>(tap));
      BoxBaseData& note = *chart.boxes.back();
      note.note_id = i % 4;
      // The first note is due at 2 s and the last, number 199, at 91.55 s, which leaves notes for
      // all the windows in one run.
      note.start_time = 2 + i * 0.45f;
      note.length = 0;
      note.mustHitSection = true;
      note.note_tag.clear();
    }
    chart.numNote = int(chart.boxes.size());
  }
  static GameController& Game() { return *GameController::THIS; }
  // Adds up the three grades, so a test asks only whether a note was hit, not how well.
  static int Hits() {
    const auto& hits = Game().run.hits;
    return hits.perfectCount + hits.goodCount + hits.coolCount;
  }

  static const SpriteRenderer* ArrowOf(const BoxBase& note) {
    const auto* row = Game().GetPerfectArea(note.isNoteDownToUp)->Get<TapAreaController>();
    return row ? row->sNotesLayer1[note.lane].Get() : nullptr;  // where notes are shot there is only a line
  }
  // As soon as it is where the player sees that it is to be hit.
  Ref<BoxBase> NextNote() {
    // Steps only while nothing is found, so the note is still at the line when the caller gets it.
    // After 900 steps without one the result is null, which callers must check.
    for (int i = 0; i < 900; ++i, Step()) {
      Ref<BoxBase> found;
      Game().notes.ForEach([&](BoxBase& note) {
        const float line = Game().GetPerfectArea(note.isNoteDownToUp)->Position().y;
        // A note already hit may still be near the line; without the first condition it could be
        // handed out a second time.
        if (!note.isTouched && std::abs(note.boxPosition().y - line) < 0.12f) found = &note;
      });
      if (found) return found;
    }
    return nullptr;
  }

  // Converts two opposite corners, which is enough as long as the camera is not turned. Screen y
  // grows upwards here, as in the world.
  static Rect OnScreen(const Rect& world) {
    const Vec2 low = Game().mainCamera->WorldToScreen(Vec2{world.x, world.y});
    const Vec2 high = Game().mainCamera->WorldToScreen(Vec2{world.Right(), world.Top()});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }
  // Rectangles that only share an edge do not overlap: with one from 0 to 10 and the other from 10
  // to 20, the strict comparison fails.
  static bool Overlap(const Rect& a, const Rect& b) {
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
  }
};

// Five windows at four heights make 20 rounds in one song, and each round uses up one note, or two
// where a finger is tried as well.
TEST_P(AnyWindowTest, EveryNoteCanBeSeenAndHit) {
  Load();
  const struct {
    int width, height;
  } windows[] = {{540, 960}, {450, 1000}, {960, 800}, {1366, 700}, {2560, 1080}};
  for (const auto& window : windows)
    for (int height = 0; height < 4; ++height) {
      SCOPED_TRACE(testing::Message() << window.width << "x" << window.height << ", height " << height);
      Screen::Simulate(window.width, window.height);
      // Height 3 is the player's own position, so it needs a value before it is chosen: a fifth of
      // the window, 192 for a height of 960.
      if (height == 3) SettingController::SetCustomTapAreaPosition(window.height * 0.2f);
      SettingController::TapAreaPositionSetting = height;
      // The line is placed anew only after both the window and the setting have changed, and the
      // two steps let the scene follow before anything is measured.
      Game().RefreshTapAreaPosition();
      Step(2);

      Ref<BoxBase> note = NextNote();
      ASSERT_TRUE(note);
      if (const SpriteRenderer* sprite = ArrowOf(*note)) {
        const Rect arrow = OnScreen(sprite->WorldBounds());
        EXPECT_GE(arrow.x, 0);
        EXPECT_GE(arrow.y, 0);
        EXPECT_LE(arrow.Right(), window.width);
        EXPECT_LE(arrow.Top(), window.height);
        EXPECT_FALSE(Overlap(arrow, UiRect::Of(*Game().healthBar->Object()).WorldRect())) << "health";
        const bool isBesideRow =
            GetParam().mode == GameMode::FreePlay || GetParam().mode == GameMode::TwoVesker;
        // Only the wide windows count: 1366 is more than 1.5 times 700, which is 1050, while 960
        // is less than 1.5 times 800.
        if (isBesideRow && window.width > 1.5f * window.height)
          for (const Ref<Character>& singer : {Game().mapData->myPlayer, Game().mapData->opPlayer}) {
            // Singers are seen through the map's camera and arrows through the main one, so the
            // two can be compared only in screen coordinates.
            const float x = Game().mapCamera->WorldToScreen(singer->GetCenterPosition()).x;
            EXPECT_FALSE(arrow.x < x && x < arrow.Right()) << "a singer";
          }
      }
      const Vec3 judgement = Game().TakeTextEffect(nullptr)->Object()->Position();
      const float word = Game().mainCamera->WorldToScreen(judgement).y;
      for (SceneObject* piece : {Game().healthBar->Object(), Game().gameUI->textLyrics->Object()}) {
        const Rect rect = UiRect::Of(*piece).ScreenRect();
        // Only heights are compared: a word level with the bar or the lyrics fails even if it is
        // off to one side.
        EXPECT_FALSE(rect.y < word && word < rect.Top()) << "a judgement behind " << piece->name;
      }
      int hits = Hits();
      if (GetParam().hasFinger) {
        const Vec2 place = Game().mainCamera->WorldToScreen(note->boxPosition());
        // Both phases carry the same finger number, and the step between them lets the game see
        // the touch begin before it ends.
        Input::FeedTouch(7, TouchPhase::Began, place);
        Step();
        Input::FeedTouch(7, TouchPhase::Ended, place);
        Step();
        // The increment keeps the count current, so the key below is again expected to add exactly
        // one.
        EXPECT_EQ(Hits(), ++hits) << "by a finger";
        note = NextNote();
        ASSERT_TRUE(note);
      }
      const std::string key = GameController::laneKeys[note->lane][0];
      Input::FeedKey(key, true);
      Step();
      Input::FeedKey(key, false);
      Step();
      EXPECT_EQ(Hits(), hits + 1) << "by a key";
    }
}

TEST_P(AnyWindowTest, TheCompanionsHeadStaysBelowTheWords) {
  Load();
  Text* lyrics = Game().gameUI->textLyrics.Get();
  if (!lyrics->IsActive()) return;
  // Taken before the window changes; the end of the test wants the same height back at 540 by 960,
  // so moving her must not add up.
  const Vec3 usual = Game().mapData->girlFriendPlayer->Object()->LocalPosition();
  lyrics->text = "Ohne Licht, ohne Licht, der Fuchs liest die Rechnung!";
  for (const auto& [width, height] :
       {std::pair(540, 960), {1100, 900}, {1366, 700}, {1920, 1080}, {2560, 1080}})
    for (int line = 0; line < 3; ++line) {
      SCOPED_TRACE(testing::Message() << width << "x" << height << ", line " << line);
      Screen::Simulate(width, height);
      SettingController::TapAreaPositionSetting = line;
      Game().RefreshTapAreaPosition();
      // Gives her and the layout time to settle, as the places are measured only once.
      Step(60);
      float head = 0;
      // Her head is taken as the highest top edge among all her sprites, in screen coordinates.
      for (const auto* part : Game().mapData->girlFriendPlayer->Object()->GetAllInChildren<SpriteRenderer>())
        head = std::max(head, Game().mapCamera->WorldToScreen(Vec3(0, part->WorldBounds().Top())).y);
      const Rect place = lyrics->Object()->Rect()->ScreenRect();
      // The layout gives the text's height in the units of its rectangle, so it is scaled to the
      // screen: 30 units in a rectangle of 100 that covers 200 pixels are 60 pixels. The checks
      // below put half of that on each side of the centre.
      const float letters = place.height * lyrics->Layout().size.y / lyrics->Object()->Rect()->Size().y;
      EXPECT_GT(place.Center().y - letters / 2, head) << "lyrics";
      EXPECT_LT(place.Center().y + letters / 2, height);
      const Rect health = UiRect::Of(*Game().healthBar->Object()).ScreenRect();
      // The bar may be in the lower half of the window, beside her, but if it is higher up it must
      // clear her head.
      EXPECT_TRUE(health.y < height / 2.f || health.y > head) << "health";
    }
  Screen::Simulate(540, 960);
  Step(60);
  EXPECT_NEAR(Game().mapData->girlFriendPlayer->Object()->LocalPosition().y, usual.y, 0.001f);
}

TEST_P(AnyWindowTest, NotesStayInTimeWithTheMusic) {
  Load();
  while (Game().clock.Position() < 5) Step();
  for (const auto& [width, height] : {std::pair(450, 1000), {540, 960}, {1366, 700}}) {
    SCOPED_TRACE(testing::Message() << width << "x" << height);
    Screen::Simulate(width, height);
    Step(120);
    int seen = 0;
    Game().notes.ForEach([&](BoxBase& note) {
      // Seconds until the note is due at the line; those already past it are not measured.
      const float left = note.noteStartTime + Game().GetSpawnTimeOffset() - Game().clock.Position();
      if (left < 0) return;
      const float line = Game().GetPerfectAreaPosition(note.isNoteDownToUp).y;
      // Distance divided by speed is the time a note still needs, and it must match the time left
      // to within 5 ms. At a speed of 10, a note due in 1.2 s has to be 12 units away.
      EXPECT_NEAR(std::abs(note.boxPosition().y - line) / Game().clock.boxSpeed, left, 0.005f);
      ++seen;
    });
    // Without this the test would pass when there was no note to measure.
    EXPECT_GT(seen, 0);
  }
}

INSTANTIATE_TEST_SUITE_P(Ways, AnyWindowTest,
                         testing::Values(Way{"Game", GameMode::FreePlay},
                                         Way{"GameLandscape", GameMode::FreePlayLandscape, 1},
                                         Way{"GameLandscape", GameMode::FreePlayLandscape, 2},
                                         Way{"GameLandscape", GameMode::FreePlayLandscape, 3, false},
                                         Way{"GameLandscape", GameMode::FreePlayLandscape, 4, false},
                                         Way{"GameDownToUp", GameMode::FreePlayNoteUp},
                                         Way{"ShottingGame", GameMode::FreePlayShottingGame, 1, false},
                                         Way{"GameTwoVesker", GameMode::TwoVesker}));

}  // namespace

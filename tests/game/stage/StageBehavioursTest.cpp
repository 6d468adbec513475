/*
 * Tests the small behaviours a stage is built from: a second health, lyrics, things that keep to
 * the screen's edges, movement, turning, echoes, and animations and icons that follow the health.
 * Each test makes bare objects, fills in their fields as a scene would, and then lets time pass
 * with Step or calls a method directly. Many behaviours look things up in the running game, so its
 * map, background or health bar has to be set before the step or call that needs it.
 */
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/bars/HealthBarAnimation.h"
#include "game/play/notes/MoveToLane.h"
#include "game/stage/actions/EchoFX.h"
#include "game/stage/actions/PlayerHealth2.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/ParallaxBackground.h"
#include "game/stage/maps/SceneObjectAnimation.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/maps/WorldObjectPositionController.h"
#include "game/stage/triggers/LogicTrigger.h"
#include "game/stage/triggers/ValueBands.h"
#include "tests/game/stage/StageTest.h"

using StageBehavioursTest = StageTest;

namespace {

// Writes the name of its object when fired, so one string tells which triggers ran and in which
// order. The pointer has to be set before the first Trigger.
class Shout : public DoTrigger {
 public:
  std::string* heard = nullptr;
  void Trigger() override { *heard += Object()->name; }
};

}  // namespace

TEST_F(StageBehavioursTest, ASecondHealthHasRulesOfItsOwn) {
  std::string heard;
  const auto shout = [&](const char* word) {
    auto* made = SceneObject::Make(word)->Add<Shout>();
    made->heard = &heard;
    return made;
  };
  auto* health = SceneObject::Make("Health")->Add<PlayerHealth2>();
  // The ranges include both ends and may overlap. Each one that holds the new health fires, in the
  // order of the list.
  health->listHealthChangeTrigger = {{0, 20, shout("a")}, {0, 5, shout("b")}, {0, 0, shout("c")}};
  Step();
  // Forgets what was heard before, makes the change, and returns the names followed by the health
  // left. "ab5" means that a and b fired and 5 remains.
  const auto after = [&](auto change) {
    heard.clear();
    change();
    return heard + std::to_string(health->currentHealth);
  };
  // 20 - 15 = 5 lies in 0 to 20 and, at its very edge, in 0 to 5, but not in 0 to 0.
  EXPECT_EQ(after([&] { health->Change(-15); }), "ab5");
  // The largest int is added to 5, which would overflow in a plain sum. The health has to stop at
  // its maximum of 20 instead.
  EXPECT_EQ(after([&] { health->Change(2147483647); }), "a20");
  EXPECT_EQ(after([&] { health->SetHP(-3); }), "abc0");
  // Reaching 0 ends the game once; the -3 was raised to 0 first.
  EXPECT_EQ(game->losses, 1);
  game->gameState = GameState::PAUSE;
  // While the game is paused a change does nothing and fires nothing, but RecoverFull works all
  // the same.
  EXPECT_EQ(after([&] { health->Change(9); }), "0");
  EXPECT_EQ(after([&] { health->RecoverFull(); }), "a20");
}

TEST_F(StageBehavioursTest, LyricsComeAndGo) {
  SceneObject* object = SceneObject::Make("Lyrics");
  auto* lyrics = object->Add<TextAnimation>();
  lyrics->textUI = object->Add<Text>();
  lyrics->timeDisplayBeforeHide = 1;
  // The object is off when the line is played, so Play has to switch it on itself.
  object->SetActive(false);
  lyrics->Play("Ahoy!");
  // With steps of about a sixtieth of a second, eight make 0.13 s: two letters are out and the
  // third is not yet due.
  Step(8);  // 0.05 s a letter
  EXPECT_EQ(lyrics->textUI->text, "Ah");
  Step(15);
  EXPECT_EQ(lyrics->textUI->text, "Ahoy!");
  // The clock jumps far past the moment of hiding, but the game isn't playing, so the finished
  // line has to stay.
  game->clock.SeekTo(5);
  game->gameState = GameState::PREPARING;  // after a pause
  Step(100);
  EXPECT_EQ(lyrics->textUI->text, "Ahoy!") << "as long as nothing is heard";
  game->gameState = GameState::PLAYING;
  lyrics->Play("Land");
  // Four letters take 0.2 s and the line then stays for 1 s, so it goes after about 1.2 s. Sixty
  // steps end before that, and twenty more end after it.
  Step(60);
  EXPECT_EQ(lyrics->textUI->text, "Land") << "the first line's end doesn't count any more";
  Step(20);
  EXPECT_EQ(lyrics->textUI->text, "");
  // The line appears whole and stays, as neither the typing nor the hiding runs.
  lyrics->isPlayAnimation = lyrics->autoHideWhenFinish = false;
  lyrics->Play("Home");
  Step(100);
  EXPECT_EQ(lyrics->textUI->text, "Home");
}

TEST_F(StageBehavioursTest, ThingsKeepToTheEdgesOfTheScreen) {
  auto* camera = SceneObject::Make("MapCamera")->Add<Camera>();
  camera->size = 8;  // 9 wide
  // The camera shows -4.5 to 4.5 across and -8 to 8 in height. At an edge the offset is
  // subtracted: -4.5 - 1 = -5.5 at the left, 4.5 - 1 = 3.5 at the right, -8 - 2 = -10 at the
  // bottom. In the middle it is added, which gives 1 and 2.
  const Vec2 places[] = {{-5.5f, 6}, {1, 6},       {3.5f, 6}, {-5.5f, 2}, {1, 2},
                         {3.5f, 2},  {-5.5f, -10}, {1, -10},  {3.5f, -10}};
  for (int i = 0; i < 9; ++i) {
    SceneObject* object = SceneObject::Make("Thing");
    object->SetPosition({1, 2, 3});
    auto* keeper = object->Add<WorldObjectPositionController>();
    // Anchors count from left to right and then from top to bottom, so i % 3 is the column and i /
    // 3 the row.
    keeper->anchor = Anchor(i);
    keeper->SetOffsetPosition(1, 2, 0);
    keeper->OnUpdatePosition();
    EXPECT_NEAR(object->Position().x, places[i].x, 1e-4f) << i;
    EXPECT_NEAR(object->Position().y, places[i].y, 1e-4f) << i;
    EXPECT_EQ(object->Position().z, 3);

    // With the window, also while the stage stands elsewhere.
    object->SetPosition(object->Position() + Vec3(5, 0));
    // Half the visible width, read before the window changes. Doubling the window moves each side
    // edge out by this much, so the left column goes by -1 of it, the middle by 0 and the right by
    // 1.
    const float before = object->Position().x, width = camera->Aspect() * camera->HalfHeight();
    Screen::Simulate(Screen::Width() * 2, Screen::Height());
    EXPECT_NEAR(object->Position().x - before, width * float(i % 3 - 1), 1e-4f) << i;
    // Put back for the next anchor, whose expected places count on the first size.
    Screen::Simulate(Screen::Width() / 2, Screen::Height());
  }
}

TEST_F(StageBehavioursTest, MovingThings) {
  SceneObject* boat = SceneObject::Make("Boat");
  boat->SetPosition({0, 2});
  auto* mover = boat->Add<MoveToLane>();
  mover->timeMove = 0.1f;
  game->defaulBoxPos = {SceneObject::Make("Lane")};
  game->defaulBoxPos[0]->SetPosition({5, 6});
  mover->MoveToLaneX(0);
  // An index past the end of the lanes has to be ignored without stopping the move already begun.
  mover->MoveToLaneX(4);  // there is none
  Step(10);
  // The lane gives just the x; the boat keeps its own height of 2.
  EXPECT_EQ(boat->Position(), Vec3(5, 2));

  game->background = SceneObject::Make("Background");
  auto* hills = SceneObject::Make("Hills");
  hills->Add<ParallaxBackground>()->SetValue(0.5f);
  // One step with the background at rest, before it moves. Half of its way from there, (4, -2), is
  // (2, -1).
  Step();
  game->background->SetPosition({4, -2});
  Step(5);
  EXPECT_EQ(hills->Position(), Vec3(2, -1));
}

TEST_F(StageBehavioursTest, TurnsAreCounted) {
  SceneObject* wheel = SceneObject::Make("Wheel");
  auto* turning = wheel->Add<SceneObjectAnimation>();
  auto* trigger = SceneObject::Make("Trigger")->Add<LogicTrigger>();
  int turns = 0;
  trigger->OnTrigger.Add([&] { ++turns; });
  turning->SetLogicTrigger(trigger);
  // The text holds the angles, the seconds for one turn and the number of turns, with -1 for no
  // end.
  turning->RotateObject("0,0,360:1:-1");
  // Two angles instead of three cannot be read, so the turning already under way has to go on
  // untouched.
  turning->RotateObject("0,0:1:2");  // changes nothing
  Step(30);
  EXPECT_GT(wheel->Rotation(), 90);
  // 190 steps in all are a little over three seconds, so three whole turns are done and the fourth
  // has begun.
  Step(160);
  EXPECT_EQ(turns, 3);
  turning->RotateObjectByValue("0,0,90:0.1:1");
  const float from = wheel->Rotation();
  Step(10);
  // The difference is lifted by 360 before the remainder is taken, so that passing 0 doesn't make
  // it negative.
  EXPECT_NEAR(std::fmod(wheel->Rotation() - from + 360, 360.f), 90, 0.01f);
  // The short turn counts as one. The endless one was replaced, or it would add more later.
  EXPECT_EQ(turns, 4);
}

TEST_F(StageBehavioursTest, EchoesAreUsedAgain) {
  SceneObject* trail = SceneObject::Make("Trail");
  SceneObject* subject = SceneObject::Make("Subject", trail);
  subject->Add<SpriteRenderer>()->sortingOrder = 5;
  auto* echo = subject->Add<EchoFX>();
  echo->subject = subject;
  echo->timeBtwSpawns = 0.09f;
  echo->timeExist = 0.25f;
  echo->colorChange = {1, 0, 0, 0.5f};
  echo->relativePositionTarget = {1, 0};
  Step(120);
  // An echo lives for 0.25 s and a new one is due every 0.09 s, so up to three exist at a time.
  // Over two seconds many more are due, yet the same three objects serve for all; the extra child
  // is the subject.
  EXPECT_EQ(trail->Children().size(), 1u + 3);
  for (SceneObject* one : trail->Children()) {
    // Echoes that have ended wait switched off, and their values mean nothing until they are used
    // again.
    if (one == subject || !one->IsActive()) continue;
    EXPECT_EQ(one->Get<SpriteRenderer>()->sortingOrder, 4);
    EXPECT_LE(one->Get<SpriteRenderer>()->color.a, 0.5f);
    EXPECT_LT(one->LocalPosition().x, 1);
  }
}

TEST_F(StageBehavioursTest, TheHealthOfTheStartIsARangeLikeOthers) {
  SceneObject::Make("State")->Add<GameStatic>()->gameController = game;
  game->mapData = SceneObject::Make("Stage")->Add<MapData>();
  auto* ranges = SceneObject::Make("Ranges")->Add<GameHealthChangeEventHandler>();
  ranges->listEvents = {{-1, 0.6f}};
  int entered = 0;
  ranges->listEvents[0].trigger.Add([&entered] { ++entered; });
  Step();
  // 0.5 and 0.4 both lie within -1 to 0.6. The range is entered once, and moving about inside it
  // must not fire again.
  for (const float health : {0.5f, 0.4f}) ranges->OnGameValueChange(health);
  EXPECT_EQ(entered, 1);
}

TEST_F(StageBehavioursTest, HealthPosesAnAnimation) {
  auto* fox = Place<Animator>("chars/default-bf");
  auto* pose = fox->Object()->Add<HealthBarAnimation>();
  pose->animator = fox;
  pose->animationName = "Hey";
  pose->runWhenDescrease = false;
  game->healthBar = SceneObject::Make("Bar")->Add<HealthBar>();
  auto* slider = SceneObject::Make("Slider")->Add<Slider>();
  game->healthBar->iconSlider = slider;
  // Each pair is a health and the point of the animation expected for it. The pose follows the
  // health up to 0.75 but stays there at 0.25, since running on a decrease is off.
  for (const auto& [health, shown] : {std::pair(0.5f, 0.5f), {0.75f, 0.75f}, {0.25f, 0.75f}}) {
    slider->SetValue(health);
    Step(3);
    EXPECT_EQ(fox->CurrentState(), "Hey");
    EXPECT_FLOAT_EQ(fox->NormalisedTime(), shown);
  }
}

TEST_F(StageBehavioursTest, IconsOfTheHealthBarMoveOnWhilePlayersHit) {
  auto* bar = SceneObject::Make("Bar")->Add<HealthBar>();
  game->healthBar = bar;
  SceneObject* icon = SceneObject::Make("Icon");
  bar->myIcon = icon->Add<Image>();
  bar->myIconAnimate = icon->Add<ImageAnimate>();
  bar->myIconAnimate->timeChange = 0.1f;
  game->mapData = SceneObject::Make("Stage")->Add<MapData>();
  auto* singer = SceneObject::Make("Singer")->Add<Character>();
  game->mapData->myPlayer = singer;
  const Ref<Sprite> calm = Sprite::Make(Texture::Make(1, 1)), blink = Sprite::Make(Texture::Make(1, 1)),
                    losing = Sprite::Make(Texture::Make(1, 1));
  singer->iconAnimated = {calm, blink};
  singer->iconDieAnimated = {losing};
  bar->OfPlayer().MAX_HEALTH = 100;
  bool hasBlinked = false;
  // A hit comes every four steps, about 0.07 s, which is less than the 0.1 s a picture stays. If
  // each hit started the icon's animation afresh, the second picture would never be seen.
  for (int hit = 0; hit < 10; ++hit) {
    bar->SetPlayerHealth(50);
    Step(4);
    hasBlinked |= bar->myIcon->sprite == blink;
  }
  EXPECT_TRUE(hasBlinked);
  bar->SetPlayerHealth(10);
  // With 10 of 100 left the other set of pictures is used, and already before the next step.
  EXPECT_EQ(bar->myIcon->sprite, losing);
}

/*
 * Puts a singer on the test stage and checks how notes, beats, misses and named animations compete
 * for its one animator. Calls such as Sing and MissNote change curAnim and the materials at once,
 * but the animator's state follows only when Step moves time on, so the tests step before they
 * read the state. The clock is shared with the singer: a beat is made by setting its index by hand
 * and then calling Tick. The last tests turn to tempo, standing place, drawing order and the names
 * of roles.
 */
#include "game/singers/Character.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/VeskColor.h"
#include "tests/game/stage/StageTest.h"

namespace {

class CharacterTest : public StageTest {
 protected:
  // The stage must be set up before anything can be placed on it. The step lets the singer start
  // before a test calls it.
  void SetUp() override {
    StageTest::SetUp();
    fox = Place<Character>("chars/default-bf");
    Step();
  }

  std::string State() { return fox->animator->CurrentState(); }
  // The index must be set first: Tick is handed only the tempo, and whether the singer idles
  // depends on the beat the clock shows.
  void Beat(int index) {
    clock->beatIndex = index;
    fox->Tick(clock->bpm);
    Step();
  }

  Character* fox;
};

}  // namespace

TEST_F(CharacterTest, BeatsDontCutASungNote) {
  fox->Sing(2);
  Step();
  EXPECT_EQ(State(), "Sing2");
  // An even beat, on which a singer at rest would start its idle clip anew.
  Beat(2);
  EXPECT_EQ(State(), "Sing2");
  Step(40);
  EXPECT_EQ(State(), "Idle") << "by itself";
  Beat(3);
  // Beat 3 lets the idle clip run on, so its time is well past the start. Beat 4 starts it again
  // and brings the time back near 0.
  EXPECT_GT(fox->animator->NormalisedTime(), 0.05f) << "it idles on every second beat";
  Beat(4);
  EXPECT_LT(fox->animator->NormalisedTime(), 0.05f);
}

TEST_F(CharacterTest, LanesOfAMirroredOneChangeSides) {
  // The index is first brought into 0 to 3, then mirroring swaps the outer lanes only: 4 becomes 0
  // and then 3, while 1 stays 1.
  struct {
    bool isMirrored;
    int index;
    const char* trigger;
  } const cases[] = {{false, 0, "Sing0"}, {false, 5, "Sing1"}, {true, 0, "Sing3"},
                     {true, 3, "Sing0"},  {true, 4, "Sing3"},  {true, 1, "Sing1"}};
  for (const auto& [isMirrored, index, trigger] : cases) {
    fox->isSwapCharacter = isMirrored;
    fox->Sing(index);
    EXPECT_EQ(fox->curAnim, trigger) << isMirrored << " " << index;
  }
  fox->SetSwapDirection(CharacterRole::Opponent);
  EXPECT_TRUE(fox->isSwapCharacter);
  fox->SetSwapDirection(CharacterRole::Boyfriend);
  EXPECT_FALSE(fox->isSwapCharacter);
}

TEST_F(CharacterTest, AHeldNoteIsSungUntilItEnds) {
  fox->SingLongStart(1);
  int starts = 0;
  for (int i = 0; i < 60; ++i) {
    Step();
    if (fox->animator->NormalisedTime() < 0.02f) ++starts;
  }
  EXPECT_EQ(State(), "SingLongStart1");
  // The clip starts over every 4 * 0.33 * 0.125 = 0.165 seconds, about ten steps, which makes six
  // starts in the sixty steps, give or take one.
  EXPECT_NEAR(starts, 1 / (4 * 0.33f * 0.125f), 1);
  fox->SingLongEnd(1);
  Step(20);
  EXPECT_EQ(State(), "Idle");
  EXPECT_FALSE(fox->isHolding);
}

TEST_F(CharacterTest, AMissTakesTheColoursUntilTheNextNote) {
  // Compared by address below, so the count relies on Load returning the same shader that the
  // singer uses.
  const auto* miss = Resources::Load<Shader>("Effect/Miss");
  const int parts = int(fox->spriteRenderers.size());
  const auto missed = [&] {
    return std::ranges::count_if(fox->spriteRenderers, [&](const auto& part) {
      return part->material && part->material->shader == miss;
    });
  };
  EXPECT_EQ(missed(), 0);
  fox->MissNote(5);  // has no movement for it
  EXPECT_EQ(missed(), parts);
  fox->Sing(0);
  EXPECT_EQ(missed(), 0);

  // An effect that the stage has put on becomes the usual look.
  const Ref<Material> glow = Material::Make(new Shader);
  // Put on after a miss has come and gone: the singer must remember the look it has at the moment
  // of each miss, not the one it began with.
  for (const auto& part : fox->spriteRenderers) part->material = glow;
  fox->MissNote(0);
  EXPECT_EQ(missed(), parts);
  fox->Sing(0);
  EXPECT_EQ(fox->spriteRenderer->material, glow);
}

TEST_F(CharacterTest, NothingInterruptsANamedAnimation) {
  fox->PlayAnimationByName("Hey");
  // The beats here are 0, 2, 4 and 6, the even ones that would otherwise bring the idle clip back.
  for (int i = 0; i < 4; ++i) {
    fox->Sing(i);
    fox->MissNote(i);
    fox->SingLongStart(i);
    Beat(2 * i);
  }
  EXPECT_EQ(State(), "Hey");
  EXPECT_EQ(fox->curAnim, "Hey");
  fox->PlayAnimationByName("Hey");  // anew: the end of the first one doesn't count
  // The first "Hey" began four steps before the second. If its end still counted, the flag would
  // be down by now; the second one ends between steps 46 and 50.
  Step(46);
  EXPECT_TRUE(fox->isPlayingAnimation);
  Step(4);
  fox->Sing(0);
  EXPECT_EQ(fox->curAnim, "Sing0");

  fox->PlayAnimationByName("Hey");
  fox->Object()->SetActive(false);
  // A singer switched off in the middle must not keep the flag, or it would come back still
  // refusing notes.
  EXPECT_FALSE(fox->isPlayingAnimation);
}

TEST_F(CharacterTest, MovesInTheTempo) {
  fox->Idle(120);
  // At 120 beats a minute a beat lasts 0.5 seconds, so the speed is 1 / 0.5 / 1.85, about 1.08.
  EXPECT_FLOAT_EQ(fox->idleSpeed, 1 / 0.5f / 1.85f);  // its clip lasts a second
  EXPECT_FLOAT_EQ(fox->animator->Get("IdleSpeed"), fox->idleSpeed);
  EXPECT_FLOAT_EQ(fox->animator->Get("SingLongSpeed2"), 0.6f / 0.5f);
  // The speeds are parameters of the animator, so a new one has to be given them again.
  fox->ChangeAnimator(Resources::Load<AnimationGraph>("chars/tomcat/Motion/Singer"));
  fox->Idle(120);
  EXPECT_FLOAT_EQ(fox->animator->Get("IdleSpeed"), fox->idleSpeed);

  auto* owl = Place<Character>("chars/default-gf");
  owl->danceEveryNumBeats = 1;
  std::string dances;
  for (int beat = 0; beat < 6; ++beat) {
    clock->beatIndex = beat;
    owl->Tick(120);
    Step(5);
    dances += owl->animator->CurrentState() + " ";
    // A note between two beats must not upset the turns: beat 2 danced right, so beat 3 still
    // dances left.
    if (beat == 2) owl->Sing(0), Step(40);
  }
  EXPECT_EQ(owl->idleBeatInterval, 1);
  EXPECT_EQ(dances, "danceRight danceLeft danceRight danceLeft danceRight danceLeft ");
}

TEST_F(CharacterTest, StandsOnItsFeet) {
  fox->Object()->SetLocalScale({-2, 2, 0});
  fox->footTranform->SetLocalPosition({0.5f, -0.25f});
  fox->SetPosition(Vec3(3, 1));
  EXPECT_EQ(fox->GetFootPosition(), Vec3(3, 1));
  // The scale turns the foot's offset (0.5, -0.25) into (-1, -0.5). For the foot to stand at (3,
  // 1), the object has to be at (4, 1.5).
  EXPECT_EQ(Vec2(fox->Object()->Position()), Vec2(4, 1.5f));

  auto* crab = Place<Character>("chars/default-op");
  crab->SetPosition(*fox);
  EXPECT_EQ(crab->GetFootPosition(), Vec3(3, 1));

  const int first = fox->spriteRenderer->sortingOrder, lowest = fox->GetSortingOrder();
  // The number given is for the lowest part, and the others move by the same amount, so they keep
  // their order among themselves. Below 0 it stops at 0.
  fox->SetSortingOrder(lowest + 30);
  EXPECT_EQ(fox->spriteRenderer->sortingOrder, first + 30);
  fox->SetSortingOrder(-5);
  EXPECT_EQ(fox->GetSortingOrder(), 0);
}

TEST_F(CharacterTest, ChartsCallThemByManyNames) {
  // Blanks around a name and capitals don't matter, a number stands for itself, and an empty name
  // counts as 0.
  const std::pair<const char*, int> names[] = {{" GF ", 2}, {"girlfriend", 2}, {"Dad", 1}, {"opponent", 1},
                                               {"7", 7},    {"bf", 0},         {"", 0}};
  for (const auto& [name, role] : names) EXPECT_EQ(int(Character::GetCharacterType(name)), role) << name;
}

/*
 * Checks how Animator leads an object through the states of its controller: triggers, conditions,
 * speeds, blends, events and the return to rest. The fixture puts the Singer/Puppet prefab into a
 * running engine; the tests set parameters or choose a state, advance the clock with Step, then
 * read transforms and Puppet's fields. The first frame after a start shows time 0 whatever its
 * length, so four steps of 0.125 s reach 0.375 s. The expected numbers rest on that.
 */
#include "engine/animation/Animator.h"

#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "tests/engine/EngineTest.h"

namespace {

// Something for clips to act on: tracks write to its FIELDS and events call its ACTIONS. The
// counters are no fields; the tests read and reset them directly.
class Puppet : public Component {
 public:
  Color tint;
  bool blinks = false;
  int stomps = 0, nods = 0;

  // Sums strengths, not calls, so one call with 2 counts like two calls with 1.
  void Stomp(int strength) { stomps += strength; }
  void Nod() { ++nods; }

  FIELDS(tint, blinks)
  ACTIONS(Stomp, Nod)
};
REGISTER(Puppet);

class AnimatorTest : public EngineTest {
 protected:
  void SetUp() override {
    // The engine has to run before anything can be loaded or instantiated. If the ASSERT below
    // fails, GoogleTest skips the test's body, so no test meets a null puppet.
    EngineTest::SetUp();
    puppet = Instantiate(Resources::Load<Puppet>("Singer/Puppet"));
    ASSERT_TRUE(puppet);
    animator = puppet->Get<Animator>();
    body = puppet->Object()->Find("Body");
    arm = body->Find("Arm");
  }

  Puppet* puppet = nullptr;
  Animator* animator = nullptr;
  SceneObject *body = nullptr, *arm = nullptr;
};

TEST_F(AnimatorTest, ATriggerLeadsOutAndTheClipsEndLeadsBack) {
  Step(4, 0.125f);  // the first shows the start
  EXPECT_EQ(animator->CurrentState(), "Idle");
  EXPECT_FLOAT_EQ(body->LocalPosition().y, 1.75f);

  animator->SetTrigger("Sing0");
  animator->SetTrigger("Sing0");
  animator->SetTrigger("Sing9");  // there is none
  EXPECT_EQ(animator->Get("Sing0"), 1);
  Step(1, 0.125f);
  EXPECT_EQ(animator->CurrentState(), "Sing0");
  EXPECT_EQ(animator->Get("Sing0"), 0) << "set twice, used once";
  EXPECT_EQ(animator->NormalisedTime(), 0);
  EXPECT_FLOAT_EQ(arm->LocalAngles().z, 350);
  EXPECT_FALSE(body->Find("Hat")->IsActive());
  EXPECT_EQ(body->LocalPosition().x, 3) << "only the height is animated";
  EXPECT_EQ(body->LocalPosition().y, 1) << "what a clip does not move is at rest";

  Step(3, 0.125f);
  EXPECT_FLOAT_EQ(arm->LocalAngles().z, 65);
  EXPECT_FLOAT_EQ(body->LocalScale().y, 1.5f);
  EXPECT_EQ(puppet->tint, (Color{0.25f, 0.75f, 0, 1}));
  EXPECT_TRUE(puppet->blinks && body->Find("Hat")->IsActive());

  // Sing0 stood at 0.375 s, so this frame passes its end at 0.5 s by 0.125 s. Idle gets that
  // remainder, and by then has risen 0.25 above the resting height of 1.
  Step(1, 0.25f);
  EXPECT_EQ(animator->CurrentState(), "Idle");
  EXPECT_FLOAT_EQ(body->LocalPosition().y, 1.25f) << "the rest of the frame belongs to the next clip";
  EXPECT_EQ(arm->LocalAngles().z, 330);
  EXPECT_EQ(puppet->tint, Color{});
  EXPECT_TRUE(log.Lines().empty());
}

TEST_F(AnimatorTest, AResetTriggerAndAnUnknownStateChangeNothing) {
  Step(2, 0.25f);
  animator->SetTrigger("Sing0");
  animator->ResetTrigger("Sing0");
  animator->Play("Dance");
  animator->Freeze("Dance", 0.5f);
  // The third frame of 0.25 s: the first showed the start, so Idle is 0.5 s into its one second. A
  // restart by Play or a halt by Freeze would give another number.
  Step(1, 0.25f);
  EXPECT_EQ(animator->CurrentState(), "Idle");
  EXPECT_FLOAT_EQ(animator->NormalisedTime(), 0.5f);
}

TEST_F(AnimatorTest, SpeedsMultiplyAndFreezing) {
  // The state's speed of 2 and the animator's 0.5 make 1, so the five frames after the start add
  // 1.25. Time::scale then halves the next one to 0.125.
  animator->SetFloat("IdleSpeed", 2);
  animator->speed = 0.5f;
  Step(1, 0.25f);
  Step(5, 0.25f);
  EXPECT_FLOAT_EQ(animator->NormalisedTime(), 1.25f) << "a loop counts on";
  EXPECT_EQ(animator->StateSpeed(), 2);
  Time::scale = 0.5f;
  Step(1, 0.25f);
  EXPECT_FLOAT_EQ(animator->NormalisedTime(), 1.375f);

  animator->Freeze("Sing0", 0.5f);
  animator->SetTrigger("Idle");
  Step(10);
  EXPECT_EQ(animator->CurrentState(), "Sing0");
  EXPECT_FLOAT_EQ(arm->LocalAngles().z, 40);
  EXPECT_EQ(puppet->stomps, 0) << "a pose calls nobody";
  // A speed set after Freeze lets the animator run again, and the Idle trigger set during the
  // freeze is taken in the next frame.
  animator->speed = 1;
  Step();
  EXPECT_EQ(animator->CurrentState(), "Idle") << "the trigger waited";
}

TEST_F(AnimatorTest, ConditionsExitTimeAndBlend) {
  animator->SetBool("tired", true);
  animator->SetFloat("IdleSpeed", 0.4f);
  Step(1, 0.1f);
  // The next frame shows 0.9 itself. At a speed of 0.4 each 0.125 s then adds 0.05: 0.95 is still
  // Idle, 1.0 lets the exit to Sleep happen.
  animator->Play("Idle", 0.9f);
  Step(1, 0.25f);
  Step(1, 0.125f);
  EXPECT_EQ(animator->CurrentState(), "Idle") << "not before the clip's end";
  Step(1, 0.125f);
  EXPECT_EQ(animator->CurrentState(), "Sleep");
  // A blend from this height of 0 would be at 0.5 half way, far outside the tolerance, so it has
  // to start from the height Idle left.
  body->SetLocalPosition({3, 0, 0});
  const float before = 1.1f;
  Step(1, 0.25f);
  EXPECT_NEAR(body->LocalPosition().y, (1 + before) / 2, 0.05f) << "half way to rest";
  Step(1, 0.25f);
  EXPECT_EQ(body->LocalPosition().y, 1);
}

TEST_F(AnimatorTest, EventsAreCalledOnceHoweverLongTheFrames) {
  for (float frame : {1 / 240.f, 1 / 60.f, 0.24f}) {
    // Each frame length must meet the same timeline from its beginning. The counters are the
    // puppet's own and are cleared separately.
    animator->Rebind();
    puppet->stomps = puppet->nods = 0;
    animator->SetTrigger("Sing0");
    Step();  // shows the start
    // Frames of 0.24 s never land on 0.5 s: the third goes from 0.48 to 0.72. An event has to be
    // found inside the span of a frame, not at its edge.
    for (float time = frame; time < 2.4f; time += frame) Step(1, frame);
    EXPECT_EQ(puppet->stomps, 2) << frame;
    EXPECT_EQ(puppet->nods, 2) << frame;  // at 0.5 s and 1.5 s
  }
}

TEST_F(AnimatorTest, AReplacedControllerStartsFromRest) {
  Step(2, 0.25f);
  // Takes effect on assignment: the checks below pass without a Step, and the body is already back
  // at its resting height.
  animator->controller = Resources::Load<AnimationGraph>("Singer/Guest");
  EXPECT_FALSE(animator->HasParameter("IdleSpeed"));
  EXPECT_TRUE(animator->HasParameter("Bow"));
  EXPECT_EQ(animator->CurrentState(), "Bow");
  EXPECT_EQ(body->LocalPosition().y, 1);
  EXPECT_EQ(animator->Clips(), std::vector{Resources::Load<AnimationClip>("Singer/SingLeft")});
  EXPECT_EQ(animator->Clips()[0]->Length(), 0.5f);

  animator->controller = nullptr;
  Step(2);
  EXPECT_EQ(animator->CurrentState(), "");
}

TEST_F(AnimatorTest, ACopyMadeInMotionKnowsItsRest) {
  animator->Play("Sing0");
  Step(2, 0.25f);
  // The arm is in mid-swing here. Idle leaves the arm at rest, so a copy that took its present
  // pose for its rest would not come back to 330.
  SceneObject* copy = Instantiate(puppet->Object());
  copy->Get<Animator>()->Play("Idle");
  Step();
  EXPECT_EQ(copy->Find("Body/Arm")->LocalAngles().z, 330);
}

TEST_F(AnimatorTest, MistakesInAClipAreNamedAndTheRestPlays) {
  struct {
    const char *part, *field, *keys, *complaint;
  } const cases[] = {
      {"Body", "position.x", "0: 1, half: 2", "\"half: 2\" is no"},
      {"Body", "position.x", "0: 1, 0.5: 2 Outback", "\"0.5: 2 Outback\" ends in"},
      {"Body", "position.x", "0: 1, 0.5: 2 3", "another number of values"},
      {"Body", "position.x", "0: 1, 0.5: smile", "another number of values"},
      {"Body", "position.x", "0: 1, 0.5: 5, 0.25: 3", "\"0.25: 3\" is earlier"},
      {"Body", "Puppet.tint", "0: 1 1 1 1", "has no Body Puppet.tint"},
      {"Leg", "position", "0: 1 1", "has no Leg position"},
  };
  for (const auto& [part, field, keys, complaint] : cases) {
    // Several cases expect the same words, so a complaint left from the one before could pass for
    // this one's.
    log.Clear();
    AnimationClip clip;
    // A sound track beside the faulty one; the angle of 45 below shows that it still plays.
    clip.tracks["Body"]["rotation"] = "0: 45";
    clip.tracks[part][field] = keys;
    clip.Loaded();
    clip.Pose(*puppet->Object(), 0);
    EXPECT_TRUE(log.Has(complaint)) << keys;
    EXPECT_EQ(body->LocalAngles().z, 45);
  }
}

}  // namespace

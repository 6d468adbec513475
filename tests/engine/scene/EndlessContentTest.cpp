// Packs come from anywhere, and may ask for more than any computer can do. Each of these would never come back,
// or take all the memory, if nobody counted.

#include <ctime>
#include <limits>

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Replace.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/ShaderText.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/UiRect.h"
#include "tests/engine/EngineTest.h"

namespace {

// Sets off whatever it is bound to, and may do so when it comes or goes.
class Domino : public Component {
 public:
  Event<> onFall;
  std::vector<Ref<SceneObject>> switches;
  int falls = 0;

  void Fall() {
    ++falls;
    onFall.Invoke();
  }
  // Coming on turns the listed objects off, and going off turns them on. An object that lists
  // itself thus flips back at each change, a chain with no natural end.
  void Enable() override { Turn(false); }
  void Disable() override { Turn(true); }

  FIELDS(onFall, switches)
  ACTIONS(Fall)

 private:
  // A listed object may be gone by now, and its ref then reads as none and is skipped.
  void Turn(bool active) {
    for (const auto& other : switches)
      if (other) other->SetActive(active);
  }
};

class EndlessContentTest : public EngineTest {
 protected:
  // The clock counts processor time, so waiting for a busy machine does not fail a test. It runs
  // from the making of the fixture, and is read before the engine's own clearing up, which is not
  // counted.
  void TearDown() override {
    EXPECT_LT(float(std::clock() - start) / CLOCKS_PER_SEC, 2) << "seconds of the processor";
    EngineTest::TearDown();
  }
  static Domino* MakeDomino() { return SceneObject::Make("Domino")->Add<Domino>(); }

  const std::clock_t start = std::clock();
};

}  // namespace

TEST_F(EndlessContentTest, ParticlesOfAllSystemsTogetherAreCounted) {
  std::vector<ParticleSystem*> systems;
  for (int i = 0; i < 300; ++i) {
    auto* system = systems.emplace_back(SceneObject::Make("Sparks")->Add<ParticleSystem>());
    // The limit of a single system is set far out of reach, so that only a limit shared by all
    // systems can keep the total low.
    system->most = 1'000'000'000;
    system->loop = true;
    // Three ways to ask for too much: an enormous rate, one enormous burst, and a high rate of
    // particles with no lifetime, which costs work although hardly anything stays alive to be
    // counted.
    if (i % 3 == 0) system->rate = 1e12f;
    if (i % 3 == 1) system->bursts = {{0, 2'000'000'000}};
    if (i % 3 == 2) system->rate = 1e9f, system->life = {0, 0};
  }
  Step(20);
  int alive = 0;
  for (const ParticleSystem* system : systems) alive += system->Count();
  // The lower bound shows that the limit still lets particles through. The upper one leaves the
  // 300 systems fewer than 167 each on average.
  EXPECT_GT(alive, 1000);
  EXPECT_LT(alive, 50'000);

  // One that is full for a while goes on in time.
  for (ParticleSystem* system : systems) DestroyLater(system);
  auto* stream = SceneObject::Make("Stream")->Add<ParticleSystem>();
  stream->loop = true;
  // Ten steps of 0.25 at a rate of 8 ask for 20 particles, while only 2 may live at once. Being
  // refused most of them must not leave the system stuck below its limit.
  stream->rate = 8;
  stream->most = 2;
  Step(10, 0.25f);
  EXPECT_EQ(stream->Count(), 2);
}

TEST_F(EndlessContentTest, AClipMayBeShorterThanAnyFrame) {
  Domino* domino = MakeDomino();
  auto* player = domino->Object()->Add<ClipPlayer>();
  AnimationClip clip;
  clip.loop = true;
  // A frame of a sixtieth of a second would hold over 16 million rounds of this clip, each with
  // its event.
  clip.length = 1e-9f;
  // The target is left empty. The name alone finds Fall on the object that the player sits on, as
  // the count below shows.
  clip.events.emplace_back().calls.Authored() = {{{}, "Fall", {}}};
  clip.Loaded();
  player->Play(Ref<AnimationClip>(&clip));
  Step(5);
  // More than 5 falls in 5 steps means that a frame may hold several rounds; fewer than 1000 means
  // that the rounds in a frame are limited.
  EXPECT_GT(domino->falls, 5);
  EXPECT_LT(domino->falls, 1000);
}

TEST_F(EndlessContentTest, WhatSetsItselfOffEnds) {
  Domino *one = MakeDomino(), *two = MakeDomino();
  // Each fall sets off two falls of the other, so level n of the chain has 2^n calls. A limit on
  // depth alone would not do: 40 levels come to about a million million calls.
  for (const auto& [from, to] : {std::pair{one, two}, {two, one}})
    from->onFall.Authored() = {{to->Self(), "Fall", {}}, {to->Self(), "Fall", {}}};
  Call(one->Self(), "Fall", {});
  EXPECT_GT(one->falls, 1);
  EXPECT_TRUE(log.Has("never ends"));
  SceneObject* other = SceneObject::Make("other");
  // Cutting off the runaway must not block ordinary changes made later in the same frame.
  other->SetActive(false);
  EXPECT_FALSE(other->IsActive()) << "the game itself goes on in that frame";

  log.Clear();
  // When one goes off it turns itself on, which turns it off again, and so on. The other is wired
  // the same way and gets drawn in.
  one->switches = {one->Object(), two->Object()};
  two->switches = {two->Object(), one->Object()};
  Step();
  one->Object()->SetActive(false);
  EXPECT_TRUE(log.Has("never ends"));

  log.Clear();
  Step();
  Domino* last = MakeDomino();
  // Each new domino points at the one before, so the row is 41 long but has no branches: every one
  // falls once. This keeps the limit from being set so low that honest content hits it.
  for (int i = 0; i < 40; ++i) {
    Domino* next = MakeDomino();
    next->onFall.Authored() = {{last->Self(), "Fall", {}}};
    last = next;
  }
  Call(last->Self(), "Fall", {});
  EXPECT_TRUE(log.Lines().empty()) << "a long row, but it ends";
}

TEST_F(EndlessContentTest, SizesStayNumbers) {
  constexpr float kEndless = std::numeric_limits<float>::infinity();
  UiRect& outer = UiRect::Of(*SceneObject::Make("Outer"));
  UiRect& inner = UiRect::Of(*SceneObject::Make("Inner", outer.Object()));
  inner.SetAnchors({-kEndless, 0}, {kEndless, 1});
  // Infinity minus infinity is NaN, which would spread through any sum it enters.
  inner.SetPivot({kEndless - kEndless, 0.5f});
  outer.SetPivot({kEndless - kEndless, 0.5f});
  outer.SetSizeDelta({kEndless, 100});
  outer.SetSizeDelta({-kEndless, 100});
  // Only x was given endless numbers, so y must come out exact: 100 from the outer rectangle,
  // which the anchors 0 to 1 span, and 100 of the inner one's own.
  EXPECT_EQ(inner.Size().y, 200);
  // Any comparison with NaN is false, so this fails for NaN as well as for infinity.
  EXPECT_LT(std::abs(inner.Size().x), 1e9f);
  // With plain numbers set again, the position must be exact. That fails if a NaN was kept
  // anywhere in the sums behind it.
  outer.SetPivot({0.5f, 0.5f});
  outer.SetAnchoredPosition({30, 0});
  EXPECT_EQ(outer.Object()->LocalPosition().x, 30) << "it can come back";
}

TEST_F(EndlessContentTest, ShadersAreReadInTimeAndBounded) {
  Shader shader;
  // Only the time matters here. A reader that tries the long gap again from each blank would need
  // some 10^10 steps.
  shader.SetText("uniform" + std::string(300'000, ' ') + "float far;");
  // A declaration inside a comment must not count, a precision word before the type must be
  // skipped, and a line break may stand between type and name.
  const std::string declared = "/* uniform float no; */ uniform highp vec4 tone;\nuniform float\n  amount;\n";
  shader.SetText(declared + "vec4 Shade(vec2 uv, vec4 tint) { return tone * amount; }");
  EXPECT_EQ(shader.Floats(), std::vector<std::string>{"amount"});
  EXPECT_EQ(shader.Colors(), std::vector<std::string>{"tone"});

  // The first mark takes declarations, the second takes statements inside the function, where f is
  // there to be changed.
  const std::string frame = "$ vec4 Shade(vec2 uv, vec4 tint) { float f = 0.0; @ return tint * f; }";
  // Each function calls the one before it twice, so f39 leads to 2^39 calls of f0, from 40 short
  // lines and without any loop.
  std::string doubling = "float f0(float x) { return x; }\n";
  for (int i = 1; i < 40; ++i) {
    const std::string before = "f" + std::to_string(i - 1) + "(x)";
    doubling += "float f" + std::to_string(i) + "(float x) { return " + before + " + " + before + "; }\n";
  }
  // The refused ones hide a loop or its brackets in a macro, write to the step counter, hold big
  // arrays (99 * 99 floats through nested structs), grow by macros (8^5 copies of f), call
  // themselves or have unmatched brackets. Among the good ones, g calls its overload for another
  // type and has a variable of its own name, which is no recursion.
  const struct {
    std::string before, inside;
    bool isGood;
  } cases[] = {
      {"", "for (int i = 0; i < 9; ++i) f += 0.1;", true},
      {"", "for (;;) { f += 0.1; while (f < 2.0) f += 0.1; }", true},
      {"", "int i = 0; do { f += 0.1; } while (++i > 0);", true},
      {"#define TWICE(x) ((x) * 2.0)\n", "f = TWICE(1.0);", true},
      {"float g(float x) { return x; } float g(vec2 p) { float g = g(p.x); return g; }", "f = g(uv);", true},
      {"#define LOOP fo\\\nr (;;)\n", "LOOP f += 0.1;", false},
      {"#define LONG f < 1.0) || (true\n", "while (LONG) f += 0.1;", false},
      {"", "for (int i = 0; i < 9; ++i) paintSteps = 0;", false},
      {"const int kSide = 3;\nconst vec3 kTones[kSide * 2] = vec3[](vec3(1), vec3(2), vec3(3), vec3(4), "
       "vec3(5), vec3(6));",
       "f = kTones[int(uv.x)].r;", true},
      {"", "float a[100000]; a[int(uv.x)] = f; f = a[int(uv.y)];", false},
      {"const int kSide = 99;\nstruct Row { float a[kSide]; }; struct Map { Row rows[kSide]; };",
       "Map map; f = map.rows[0].a[0];", false},
      {"#define MORE(x) ((x) + (x) + (x) + (x) + (x) + (x) + (x) + (x))\n",
       "f = MORE(MORE(MORE(MORE(MORE(f)))));", false},
      {"#define MORE(x) ((x) + (x))\n#define CALL(name, x) name(x)\n", "f = CALL(MORE, f);", false},
      {doubling, "f = f39(1.0);", false},
      {"float g(float x) { return g(x) + g(x); }", "f = g(1.0);", false},
      {"", std::string(20'000, '('), false},
      {"", "}", false},
  };
  for (const auto& [before, inside, isGood] : cases) {
    const ShaderText text(Replaced(Replaced(frame, "$", before), "@", inside));
    EXPECT_EQ(text.problem.empty(), isGood) << before << inside << text.problem;
    if (!isGood) continue;
    // Among the good cases, exactly those with a loop contain this statement. A new good case has
    // to keep to that, or the two checks below compare with the wrong answer.
    const bool hasLoop = inside.find("f += 0.1") != inside.npos;
    EXPECT_EQ(text.bounded.find("PaintGoesOn(") != text.bounded.npos, hasLoop) << text.bounded;
    // Work counts the turns of loops and steps does not, so the two differ only where there is a
    // loop.
    EXPECT_EQ(text.work > text.steps, hasLoop) << inside;
  }
  EXPECT_EQ(ShaderText("").steps, 1);  // a file without a text
  // Plain numbers tell how often a loop turns.
  const std::string inner = "for (int j = -4; j <= 4; j++) f += 0.1;";
  // From -4 up to and including 4 the loop turns 9 times, and the check below expects at least 4
  // units of work for each turn.
  const double once = ShaderText(Replaced(Replaced(frame, "$", ""), "@", inner)).work;
  const std::string outer = "for (int i = 0; i < 100; ++i) {" + inner + "}";
  const double often = ShaderText(Replaced(Replaced(frame, "$", ""), "@", outer)).work;
  EXPECT_GT(once, 9 * 4);
  EXPECT_LT(once, 1000);
  // The outer loop turns 100 times, so the work must grow about a hundredfold. The wide range
  // leaves room for what the loops themselves cost.
  EXPECT_GT(often, 50 * once);
  EXPECT_LT(often, 200 * once);
}

/*
 * Checks what the player sees in answer to a touch: the moves of the arrows, judgements, combo
 * digits, splashes and the colour of the health bar. Some tests call an effect directly, others
 * play a few notes, step to a moment and tap. Splashes and judgements are taken from pools and go
 * back when they have faded, so the tests count usedItems, and they find out which digit is shown
 * by comparing its sprite with the source sprites.
 */
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/Pool.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/hud/ComboTextEffect.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/notes/TouchEffect.h"
#include "game/save/SettingController.h"
#include "tests/game/play/PlayTest.h"

namespace {

using FeedbackTest = PlayTest;

TEST_F(FeedbackTest, EachArrowOfARowMovesByItself) {
  Step();
  const auto states = [&] {
    std::string text;
    for (int lane = 0; lane < 4; ++lane)
      text +=
          game->notes.first.tTapArea->Find("Lane" + std::to_string(lane))->Get<Animator>()->CurrentState() +
          " ";
    return text;
  };
  game->PlayTouchAnim(0, false);
  game->StartLoopTouchAnim(1, false);
  // Id 6 moves lane 2, as ids go round the four lanes. A hit and a miss return to rest by
  // themselves; the hold in lane 1 lasts until it is stopped.
  game->PlayTouchAnimMiss(6, false);
  Step();
  EXPECT_EQ(states(), "Hit Hold Miss Rest ");
  Step(30);
  EXPECT_EQ(states(), "Rest Hold Rest Rest ");
  game->StopLoopTouchAnime(1, false);
  Step(30);
  EXPECT_EQ(states(), "Rest Rest Rest Rest ");
}

TEST_F(FeedbackTest, ArrowsAreAsLargeAsNotesInEveryRow) {
  GameConfig::NOTE_SCALE_RATIO = 0.5f;
  const auto* drawn = Resources::Load<SceneObject>("Prefabs/Play/TapArea");
  const auto sizeIn = [](const SceneObject* row) {
    return row->Get<TapAreaController>()->sNotesLayer1[0]->Object()->LocalScale().x;
  };
  const SceneObject* first = Instantiate(drawn);
  EXPECT_EQ(sizeIn(first), sizeIn(drawn) / 2);
  // The row is scaled when it is made, so a copy of a scaled one must not be scaled again: with a
  // ratio of 0.5 it would end at a quarter.
  EXPECT_EQ(sizeIn(Instantiate(first)), sizeIn(first)) << "the rival's is a copy";
}

TEST_F(FeedbackTest, ARowIsToldByTriggersWithDirectionAndLane) {
  auto* row = game->notes.first.tapAreaController.Get();
  AnimationGraph controller;
  for (const char* name : {"NoteUpTouch2", "Miss0", "LongTouch1", "EndLongTouch1"})
    controller.states.push_back({.name = name, .on = name});
  controller.states.insert(controller.states.begin(), {.name = "Rest"});
  controller.Loaded();
  row->animator = row->Get<Animator>();
  row->animator->controller = &controller;
  row->PlayTouchAnim(2, true);
  row->PlayMissAnim(0, false);
  // The end of a hold is asked for and then a new hold in the same lane. Only LongTouch1 may
  // remain set, or the new hold would be ended by the old request.
  row->EndLongTouchAnim(1, false);
  row->StartLongTouchAnim(1, false);
  std::string set;
  for (const AnimationParameter& parameter : row->animator->Parameters())
    if (parameter.value) set += parameter.name + " ";
  EXPECT_EQ(set, "NoteUpTouch2 Miss0 LongTouch1 ");
  // The graph lives in this function while the row goes on after it, so the animator has to let go
  // of it.
  row->animator->controller = nullptr;
}

TEST_F(FeedbackTest, JudgementsShowTheComboAndComeBack) {
  const struct {
    int combo;
    size_t slots;
    const char* digits;
  } cases[] = {{5, 3, "005"}, {42, 3, "042"}, {0, 3, ""}, {1234, 3, "123"}, {1234, 4, "1234"}};
  // Short numbers are filled up with zeros, and a number too long for its slots keeps its first
  // digits: 1234 in three slots shows 123. A combo of 0 shows none.
  for (const auto& [combo, slots, digits] : cases) {
    const Ref<TextScoreBonusEffect> text = game->TakeTextEffect(nullptr);
    text->numSprites.resize(slots);
    text->PlayEffectByState(TouchGrade::GOOD, std::to_string(combo), "", 130);
    std::string shown;
    for (const auto& digit : text->numSprites)
      for (int i = 0; i < 10; ++i)
        if (digit->Object()->IsActive() && digit->sprite == text->numSpritesSource[i]) shown += char('0' + i);
    EXPECT_EQ(shown, digits);
    EXPECT_TRUE(text->gTextGood->IsActive() && !text->gTextPerfect->IsActive());
    EXPECT_EQ(text->gTextGood->Get<SpriteRenderer>()->sortingOrder, 130);
    const Ref<SceneObject> word = text->gTextGood;
    Step(3, 0.51f);
    EXPECT_FALSE(word->IsActive());
    EXPECT_EQ(word->LocalPosition().y, 0);
    EXPECT_EQ(game->GetTextEffectPool(nullptr)->usedItems.size(), 0u);
    // Without its pool, the next case gets a newly made text. One cut to three slots could
    // otherwise come back for the case with four.
    game->effects.textScoreBonusEffectPoolHash.clear();
  }
}

TEST_F(FeedbackTest, HowLateATapWasIsCountedFromWhereTheStageHasTheNote) {
  NoteMappingData rules;
  rules.dataOffsetTime = 200;
  map->noteMappingData = &rules;
  Play({{0, 1}});
  StepTo(1.2f);
  Tap(0);
  ASSERT_TRUE(game->effects.shownGrade);
  // The tap comes 0.2 s after the chart's time, but the rules move the notes by 200 ms, so the
  // text has to show nearly 0 and not about 200.
  EXPECT_LT(std::abs(std::stof(game->effects.shownGrade->mainText->text)), 50);
  // The rules are a local object, which the map must not keep.
  map->noteMappingData = nullptr;
}

TEST_F(FeedbackTest, TheComboOfATurnIsAlignedToTheRight) {
  auto* combo = Instantiate(Resources::Load<ComboTextEffect>("Prefabs/ComboTextEffectEachTurn"));
  // Free slots stay empty on the left, and a number that is too long loses its first digits: 12345
  // shows 2345.
  const std::pair<int, const char*> cases[] = {{7, "___7"}, {123, "_123"}, {12345, "2345"}};
  for (const auto& [count, digits] : cases) {
    combo->ShowComboText(count);
    std::string shown;
    for (const auto& slot : combo->numSprites) {
      char digit = '_';
      for (int i = 0; i < 10; ++i)
        if (slot->Object()->IsActiveSelf() && slot->sprite == combo->numSpritesSource[i])
          digit = char('0' + i);
      shown += digit;
    }
    EXPECT_EQ(shown, digits);
  }
  Step(3, 0.1f);
  EXPECT_EQ(combo->container->LocalScale().x, 1);
  Step(5, 0.1f);
  EXPECT_EQ(combo->container->LocalScale().x, 0);
}

TEST_F(FeedbackTest, OnlyPerfectHitsSplashAndOnlyIfThePlayerWantsIt) {
  const auto splashes = [&] {
    const auto pool = game->effects.touchEffectPoolHash.find("default");
    return pool == game->effects.touchEffectPoolHash.end() ? 0 : int(pool->second->usedItems.size());
  };
  Play({{0, 1}, {0, 1.3f}, {0, 1.6f}});
  // A tap 0.1 s early hits but isn't perfect, so no splash leaves the pool; the one right at 1.3
  // takes one out.
  StepTo(0.9f);
  Tap(0);
  EXPECT_EQ(splashes(), 0);
  StepTo(1.3f);
  Tap(0);
  EXPECT_EQ(splashes(), 1);
  Step(2, 0.4f);
  EXPECT_EQ(splashes(), 0) << "back in its pool";
  SettingController::IsShowNoteSplash = false;
  Tap(0);
  EXPECT_EQ(splashes(), 0);
}

class EndOfHold : public DoTrigger {
 public:
  // Shared by all copies, because the splash that is seen is a copy of the prefab and the test
  // holds no pointer to it.
  static inline std::string lanes;

  void Trigger() override {
    // The lanes lie 1.6 apart, the first at -2.4: a splash at -0.8 gives 1.6 / 1.6, lane 1.
    // Rounding takes up small shifts.
    lanes += std::to_string(int(std::lround((Object()->Position().x + 2.4f) / 1.6f))) + " ";
  }
};
REGISTER(EndOfHold);

TEST_F(FeedbackTest, ASplashThatShowsAHoldStaysWithItsNote) {
  SceneObject* splash = Instantiate(game->touchEffectPrefab, map->Object());
  splash->Get<TouchEffect>()->listTriggerLongEnd.assign(4, splash->Add<EndOfHold>());
  map->tapEffect = splash;
  // The hold lasts from 1 to 1.9. The tap in lane 3 needs a splash while the first has faded but
  // still belongs to the hold; if that one were reused, the end would be told from lane 3.
  Play({{0, 1, 0.9f}, {3, 1.7f}});
  StepTo(1);
  Touch(0, TouchPhase::Began, 0);
  StepTo(1.7f);  // the splash has faded
  Tap(3);
  StepTo(2);
  EXPECT_EQ(EndOfHold::lanes, "0 ");
}

TEST_F(FeedbackTest, TheHealthBarHasItsOwnColourForSingersWithoutOne) {
  const Color drawn{0, 1, 0}, ofSinger{1, 0, 0};
  auto* half = SceneObject::Make("Half")->Add<Image>();
  half->color = drawn;
  game->healthBar->myHealthImage = half;
  auto* singer = SceneObject::Make("Singer")->Add<Character>();
  singer->healthBarColor = ofSinger;
  // A singer without a colour comes first and again after two with one, so the drawn colour has to
  // be remembered and not just left alone.
  for (const bool hasColor : {false, true, true, false, true}) {
    singer->isCustomHealthBarColor = hasColor;
    game->LoadCustomCharacterHealthBar(singer, nullptr);
    EXPECT_EQ(half->color, hasColor ? ofSinger : drawn);
  }
}

// As in a medley.
TEST_F(FeedbackTest, SplashesAndJudgementsGoWithTheStageThatBroughtThem) {
  Play({{0, 1}, {0, 2}, {0, 3}});
  for (const float time : {1.f, 2.f, 3.f}) {
    SceneObject* stage = SceneObject::Make("Stage", map->Object());
    const auto bring = [&](const SceneObject* drawn) {
      SceneObject* original = Instantiate(drawn, stage);
      // Names differ from stage to stage, so a copy taken from a former stage's pool would be
      // noticed.
      original->name = "Of " + WithDecimals(time, 0);
      original->SetActive(false);
      return original;
    };
    map->tapEffect = bring(game->touchEffectPrefab.Get());
    map->textScoreBonusEffect =
        bring(game->defaultTextScoreBonusEffect->Object())->Get<TextScoreBonusEffect>();
    StepTo(time);
    Tap(0);
    // One splash and one judgement: if those of the former stage had outlived it, there would be
    // four at the second tap.
    EXPECT_EQ(game->Object()->Children().size(), 2u);
    for (const SceneObject* copy : game->Object()->Children())
      EXPECT_EQ(copy->name, map->tapEffect->name + "(Clone)");
    DestroyNow(stage);
  }
}

}  // namespace

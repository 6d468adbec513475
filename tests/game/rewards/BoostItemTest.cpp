/*
 * Clicks boost buttons put together by hand and checks the stock, the effect and the display.
 * Stock and effect live in SaveStore and BoostEffectState, not in the button, so two buttons of
 * one kind change together.
 */
#include "game/rewards/boosts/BoostItem.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

namespace {

using enum BoostItemType;

class BoostItemTest : public GameTest {
 protected:
  // The object stays inactive while its parts are added, so that the item finds its fields filled
  // when it wakes. The count overwrites the stock of that type for other items too.
  BoostItem* Make(BoostItemType type, int count) {
    SaveStore::SetBoostItemCount(type, count);
    SceneObject* object = SceneObject::Make("Boost");
    object->SetActive(false);
    object->Add<Button>();
    auto* item = object->Add<BoostItem>();
    item->boostType = type;
    item->gInUse = SceneObject::Make("InUse", object);
    item->txtNum = SceneObject::Make("Number", object)->Add<Text>();
    item->txtInfo = SceneObject::Make("Info", object)->Add<Text>();
    item->slider = SceneObject::Make("Slider", SceneObject::Make("Panel", object))->Add<Slider>();
    item->slider->maxValue = 3;
    item->slider->onChange.Add([item](float value) { item->OnSliderValueChange(value); });
    // The panel starts hidden, so a visible slider later proves that the click opened it.
    item->slider->Object()->Parent()->SetActive(false);
    object->SetActive(true);
    return item;
  }
};

TEST_F(BoostItemTest, IsUsedOnceAndLastsForTheSong) {
  BoostItem *health = Make(Health, 2), *elsewhere = Make(Health, 2);
  EXPECT_FALSE(health->gInUse->IsActive());
  EXPECT_EQ(health->txtInfo->text, "x2");
  // The second click finds the boost in use and takes nothing: 2 - 1 = 1.
  for (int i = 0; i < 2; ++i) health->Get<Button>()->Click();
  EXPECT_EQ(SaveStore::GetBoostItemCount(Health), 1);
  EXPECT_EQ(health->txtNum->text, "1");
  EXPECT_TRUE(health->gInUse->IsActive());
  EXPECT_EQ(elsewhere->txtNum->text, "1");
  EXPECT_TRUE(elsewhere->gInUse->IsActive());
  EXPECT_EQ(BoostEffectState::GetHealthMultiplier(), 2);
  BoostEffectState::Reset();
  EXPECT_EQ(BoostEffectState::GetHealthMultiplier(), 1);

  BoostItem* ghost = Make(GhostTap, 0);
  ghost->Get<Button>()->Click();
  EXPECT_FALSE(BoostEffectState::isGhostTapActive) << "there is none left";
}

TEST_F(BoostItemTest, TheSpeedIsChosenWithASlider) {
  BoostItem* speed = Make(Speed, 1);
  speed->Get<Button>()->Click();
  EXPECT_TRUE(speed->slider->Object()->IsActive());
  // Tenths are cut off, not rounded: 1.37 gives 1.3, where rounding would give 1.4.
  speed->slider->SetValue(1.37f);
  EXPECT_EQ(BoostEffectState::GetSpeedMultiplier(), 1.3f);
  EXPECT_EQ(speed->txtInfo->text, "x1.3");
  // The boost is in use already, so this click just closes the slider.
  speed->Get<Button>()->Click();
  EXPECT_FALSE(speed->slider->Object()->IsActive());
}

}  // namespace

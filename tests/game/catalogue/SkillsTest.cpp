/*
 * Taps skills in their panel and follows each one through its effect, countdown and refill. Two
 * small components receive the effects: one writes down when autoplay starts and stops, the other
 * adds up the healing. Show() opens the panel with one skill, and Wait() then moves time on in
 * tenths of a second.
 */
#include "game/play/skills/SkillContainerController.h"

#include "engine/assets/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/game/GameTest.h"

namespace {

class Song : public Component, public IAutoPlaySkillObject {
 public:
  std::string did;
  void AutoPlay() override { did += "plays "; }
  void StopAutoPlay() override { did += "stops "; }
};

class Bar : public Component, public IHealingSkillObject {
 public:
  int healed = 0;
  void RefillHealth(int percent) override { healed += percent; }
};

class SkillsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    song = SceneObject::Make("Song")->Add<Song>();
    bar = SceneObject::Make("Bar")->Add<Bar>();
    SceneObject* canvas = SceneObject::Make("Canvas")->Add<Canvas>()->Object();
    panel = Instantiate(Resources::Load<SkillContainerController>("Prefabs/Play/Skills"), canvas);
  }

  SkillItemController* Show(const char* name, bool canTrigger) {
    skill = Resources::Load<BaseSkill>(std::string("characters/skills/") + name);
    if (auto* active = dynamic_cast<ActiveSkill*>(skill.Get())) {
      // Both are offered to each active skill, which uses the one whose interface it needs.
      active->SetTarget(song);
      active->SetTarget(bar);
    }
    panel->Show({skill}, canTrigger, [this](Ref<BaseSkill> tapped) { taps += tapped == skill; });
    Step(2);
    return panel->container->GetInChildren<SkillItemController>();
  }

  // The half rounds to the nearest step, so a product just below 21 still gives 21.
  void Wait(float seconds) { Step(int(seconds * 10 + 0.5f), 0.1f); }

  Song* song;
  Bar* bar;
  SkillContainerController* panel;
  Ref<BaseSkill> skill;
  int taps = 0;
};

}  // namespace

TEST_F(SkillsTest, TheSongPlaysItselfForAWhile) {
  auto* item = Show("AutoPlay", true);
  item->OnClick();
  // A tap while the skill runs is reported but doesn't start it again.
  item->OnClick();
  EXPECT_EQ(song->did, "plays ");
  EXPECT_EQ(taps, 2);
  Wait(2.1f);
  EXPECT_EQ(item->countDown->text, "2");
  Wait(3.9f);
  EXPECT_EQ(song->did, "plays stops ");
  EXPECT_FALSE(item->countDown->Object()->IsActive());
  // The effect ends after 5 s and the refill starts only then, so at 6 s it has done 1 of its 30
  // s. The taps below come at 29.8 s, too early, and at 30.2 s.
  EXPECT_NEAR(item->imgRefill->fillAmount, 1 - 1 / 30.f, 0.01f);
  Wait(28.8f);
  item->OnClick();
  EXPECT_EQ(song->did, "plays stops ");
  Wait(0.4f);
  item->OnClick();
  EXPECT_EQ(song->did, "plays stops plays ");
}

TEST_F(SkillsTest, HealingWorksAtOnceAndRefillsInItsTime) {
  auto* item = Show("Healing", true);
  item->OnClick();
  EXPECT_EQ(bar->healed, 50);
  Wait(29.8f);
  item->OnClick();
  EXPECT_EQ(bar->healed, 50);
  Wait(0.4f);
  item->OnClick();
  EXPECT_EQ(bar->healed, 100);
  EXPECT_EQ(skill->Information(), "Restores 50% of your health. Ready again after 30 seconds.");
}

TEST_F(SkillsTest, ElsewhereATapOnlyTells) {
  Show("Healing", false)->OnClick();
  EXPECT_EQ(bar->healed, 0);
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(Show("CoinBonus", true)->extraInfo->text, "x2");
  // The panel was shown twice, so the second call must have removed the first one's item.
  EXPECT_EQ(panel->container->Children().size(), 1u);
}

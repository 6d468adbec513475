/*
 * Clicks through the tab bar and the option selector and writes down the callbacks as a string, so
 * that their order is checked along with their number. Reading it with std::exchange also empties
 * it, so an expectation sees just what happened since the last one.
 */
#include "engine/assets/Resources.h"
#include "engine/ui/Button.h"
#include "game/foundation/widgets/CustomSelectOptionUI.h"
#include "game/foundation/widgets/Tabs.h"
#include "tests/game/GameTest.h"

namespace {

using ChoicesTest = GameTest;

TEST_F(ChoicesTest, OfSeveralTabsOneIsChosen) {
  SceneObject* bar = Instantiate(Resources::Load<SceneObject>("Prefabs/Ui/TabBar"));
  std::string told;
  std::vector<TabHeader*> tabs;
  for (const char name : {'a', 'b', 'c'}) {
    auto* tab = Instantiate(Resources::Load<TabHeader>("Prefabs/Ui/Tab"), bar->Find("Tabs"));
    tab->onActive.Add([&told, name] { told += char(name - 'a' + 'A'); });
    tab->onInActive.Add([&told, name] { told += name; });
    tabs.push_back(tab);
  }
  Step();
  tabs[1]->Get<Button>()->Click();
  // All three tabs, even the clicked one, first hear that they are inactive, then the clicked one
  // that it is active. A click on the tab already chosen skips the first round and tells "C"
  // alone.
  EXPECT_EQ(std::exchange(told, {}), "abcB");
  tabs[2]->Get<Button>()->Click();
  EXPECT_EQ(std::exchange(told, {}), "abcC");
  tabs[2]->Get<Button>()->Click();
  EXPECT_EQ(told, "C");
  EXPECT_FALSE(tabs[1]->Object()->Find("On")->IsActive());
  EXPECT_TRUE(tabs[2]->Object()->Find("On")->IsActive());
}

TEST_F(ChoicesTest, ArrowsLeadThroughTheOptions) {
  auto* selector = Instantiate(Resources::Load<CustomSelectOptionUI>("Prefabs/Ui/OptionSelector"));
  for (int i = 0; i < 3; ++i)
    selector->optionObjs.push_back(SceneObject::Make("option", selector->Object()->Find("Options")));
  std::string told;
  selector->onNextAction.Add([&](int index) { told += ">" + std::to_string(index); });
  selector->onPreviousAction.Add([&](int index) { told += "<" + std::to_string(index); });
  Step();
  EXPECT_FALSE(selector->btnPrevious->Object()->IsActive());
  // Two clicks lead from 0 to 2; the other two are at the end and report nothing, as there is no
  // loop yet.
  for (int i = 0; i < 4; ++i) selector->btnNext->Click();
  EXPECT_EQ(std::exchange(told, {}), ">1>2");
  EXPECT_FALSE(selector->btnNext->Object()->IsActive());
  EXPECT_TRUE(selector->btnPrevious->Object()->IsActive());
  EXPECT_FALSE(selector->optionObjs[0]->IsActive());

  // Index 3 is past the last option and must do no harm. Neither call is reported: the string at
  // the end holds just the two clicks.
  selector->SetCurrentSelection(3);
  selector->SetCurrentSelection(0);
  EXPECT_EQ(selector->GetCurrentSelection(), 0);
  selector->isCircleLoop = true;
  // The arrow is hidden at the first option, so it is switched on by hand. With the loop, going
  // back from 0 leads to 2, then to 1.
  selector->btnPrevious->Object()->SetActive(true);
  selector->btnPrevious->Click();
  selector->btnPrevious->Click();
  EXPECT_EQ(told, "<2<1");
}

}  // namespace

/*
 * Checks the lock on a mode button and the label of a best score, both built by hand on bare
 * objects instead of a menu scene. A click on the locked button has to end in a warning text and
 * not reach the other listeners.
 */
#include "game/menus/hub/ModeLocker.h"

#include "engine/core/Class.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/menus/songs/HighScore.h"
#include "game/menus/title/SomethingWentWrong.h"
#include "game/save/SaveStore.h"
#include "tests/game/catalogue/LevelTest.h"

using ModeLockerTest = LevelTest;

TEST_F(ModeLockerTest, AModeOpensOnceItsWeekIsCleared) {
  // With 1 here, an open week 1 is not enough: the mode opens once week 2 is open, which is how
  // week 1 counts as cleared.
  GameConfig::CHALLENGE_UNLOCK_WEEK = 1;
  int plays = 0;
  // Taps the button of a fresh menu; returns what the warning says.
  const auto tap = [&] {
    auto* warning = SceneObject::Make("warning")->Add<SomethingWentWrong>();
    warning->txtContent = warning->Object()->Add<Text>();
    SceneObject* object = SceneObject::Make("challenge");
    auto* button = object->Add<Button>();
    // Added before the locker, so a locked click must be kept even from a listener that was there
    // first.
    button->onClick.Add([&plays] { ++plays; });
    static_cast<ModeLocker*>(object->Add(*ClassInfo::Find(std::string("ChallengeModeLocker"))))->modeWarning =
        warning;
    Step();
    button->Click();
    return warning->txtContent->Plain();
  };
  level->UnlockWeek(1, GameMode::StoryMode);
  EXPECT_TRUE(tap().starts_with("Beat Singer b in the story to unlock this."));
  EXPECT_EQ(plays, 0);
  level->UnlockWeek(2, GameMode::StoryMode);
  EXPECT_EQ(tap(), "");
  EXPECT_EQ(plays, 1);
}

TEST_F(ModeLockerTest, ABestShowsOnceThereIsOne) {
  SceneObject* object = SceneObject::Make("best");
  auto* text = object->Add<Text>();
  auto* best = object->Add<HighScore>();
  best->RefreshInfo(GameMode::FreePlay, "a1");
  // Without a stored score the label switches off its whole object.
  EXPECT_FALSE(object->IsActive());
  SaveStore::TrySetHighScore(GameMode::FreePlay, "a1", 12345);
  best->RefreshInfo(GameMode::FreePlay, "a1");
  EXPECT_TRUE(object->IsActive());
  EXPECT_EQ(text->text, "High score: 12,345");
}

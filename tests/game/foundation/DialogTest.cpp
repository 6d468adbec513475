/*
 * Covers the dialog box from its script to its end. ReadDialogScript turns text or JSON into
 * lines; Dialog writes a line out letter by letter, and a tap or key first completes it, then
 * turns to the next. After the last line, or if there is none, the box hides and calls back.
 * `ends` counts those calls, because a caller that waits for the dialog needs exactly one, however
 * it ends.
 */
#include "game/foundation/dialog/Dialog.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/foundation/widgets/ButtonKey.h"
#include "game/save/SettingController.h"
#include "tests/game/GameTest.h"

namespace {

TEST(DialogScript, SaysWhoSaysWhat) {
  // Joins the fields with slashes, so an empty one stays visible: "crab//You are late.//;" has no
  // expression, box state or sound.
  const auto read = [](const std::string& script) {
    std::string lines;
    for (const DialogLine& line : ReadDialogScript(script))
      lines += line.speaker + "/" + line.expression + "/" + line.text + "/" + line.boxState + "/" +
               line.sound + ";";
    return lines;
  };
  // Carriage returns and blank lines vanish. "So: what?" stays text, while "angry:You!" is split
  // into expression and text. Of the three short lines, ":x" gives nothing and ":só" a speaker
  // without words. Broken JSON gives no lines at all.
  const std::pair<std::string, std::string> cases[] = {
      {":crab:You are late.\r\n\n  \n:bf:So: what?\n", "crab//You are late.//;bf//So: what?//;"},
      {":crab:angry:You!\n:bf:sad:I: swam\n", "crab/angry/You!//;bf/sad/I: swam//;"},
      {"-crab:Late!\n>bf:No\n", "crab//Late!//;bf//No//;"},
      {"::x\n:x\n:só\n", "//x//;só////;"},  // too short to say anything, or without a text
      {"", ""},
      {R"({"dialogue": [{"portrait": "bf", "text": "a\nb", "boxState": "loud", "sound": "hm"}, {"text": "c"}]})",
       "bf//a\nb/loud/hm;//c//;"},
      {"{ broken", ""},
  };
  Log::Capture log;
  for (const auto& [script, lines] : cases) EXPECT_EQ(read(script), lines) << script;
}

class DialogTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    dialog = Instantiate(Resources::Load<Dialog>("Prefabs/Ui/Dialog"));
  }

  void Load(const std::string& script) {
    auto* asset = new TextAsset;
    asset->text = script;
    // A text asset set here is used with an empty path; the path counts when the asset is null.
    dialog->dialogTextAsset = asset;
    dialog->Load("", [this] { ++ends; });
  }
  const std::string& Shown() { return dialog->dialogText->text; }

  Ref<Dialog> dialog;
  int ends = 0;
};

TEST_F(DialogTest, TapsFinishALineThenTurnToTheNext) {
  Load(":crab:Late!\n:bf:The bridge was up.\n");
  EXPECT_TRUE(dialog->opPlayer->IsActive());
  EXPECT_FALSE(dialog->myPlayer->IsActive());
  Step(30);
  EXPECT_EQ(Shown(), "Late!");
  // "Late!" is already complete after 30 frames, so this tap turns the page. The next line has 18
  // letters and is still being written 30 frames later, so the tap after that just completes it.
  dialog->OnSkip();
  Step(30);
  EXPECT_LT(Shown().size(), 15u);
  EXPECT_TRUE(dialog->myPlayer->IsActive());
  dialog->OnSkip();
  EXPECT_EQ(Shown(), "The bridge was up.");
  EXPECT_EQ(ends, 0);
  dialog->OnSkip();
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(dialog->Object()->IsActive());
  // The end was told before, so destroying the box must not tell it again.
  DestroyNow(dialog->Object());
  EXPECT_EQ(ends, 1);
}

TEST_F(DialogTest, KeysTurnPagesAndPressNothingBelow) {
  int presses = 0;
  SceneObject* below =
      Instantiate(Resources::Load<SceneObject>("Prefabs/Ui/Button"), SceneObject::Make("Menu"));
  below->Parent()->Add<Canvas>();
  below->Get<Button>()->onClick.Add([&] { ++presses; });
  below->Add<ButtonKey>()->keys = {"return", "space"};
  // Presses, holds and releases a key. The 30 repeats must count as the same press, or one call
  // would turn several pages; they also give the new line time to be written.
  const auto press = [this](const char* key) {
    Input::FeedKey(key, true);
    Step(3);
    for (int i = 0; i < 30; ++i) {
      Input::FeedKey(key, true);  // as keyboards repeat what is held
      Step();
    }
    Input::FeedKey(key, false);
    Step();
  };
  Load(":crab:Late!\n:bf:No.\n:crab:Yes.\n");
  Step(30);
  press("space");
  EXPECT_EQ(Shown(), "No.");
  press("return");
  EXPECT_EQ(Shown(), "Yes.");
  SceneObject* pause = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/PauseScreen"));
  // Puts the pause screen above the dialog, which must then ignore keys.
  pause->GetOrAdd<Canvas>()->sortingOrder = 1000;
  press("return");
  EXPECT_EQ(ends, 0) << "the box is covered";
  DestroyNow(pause);
  // This press ends the dialog and must not reach the button below as well; the next one does.
  press("return");
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(presses, 0);
  press("return");
  EXPECT_EQ(presses, 1);
}

TEST_F(DialogTest, EndsHiddenWhenThereIsNothingToSay) {
  // With nothing to say, the end comes within Load, before a frame passes.
  Load("x\n");
  EXPECT_FALSE(dialog->Object()->IsActive());
  dialog->dialogTextAsset = nullptr;
  dialog->Load("maps/nowhereDialogue", [this] { ++ends; });
  EXPECT_EQ(ends, 2);
  EXPECT_TRUE(log.Has("Error load text assets maps/nowhereDialogue"));
}

TEST_F(DialogTest, GoesWithItsSceneAndStillTellsItsCaller) {
  Load(":crab:Late!\n");
  DestroyNow(dialog->Object());
  EXPECT_EQ(ends, 1);
}

TEST_F(DialogTest, RunsByItselfAndSaysOneLineOfMany) {
  dialog->autoRun = dialog->isRandomText = true;
  Load(":bf:a\n:bf:b\n:bf:c\n");
  Step(30);
  // All three lines are one letter long, so a single letter shows whichever was picked. The end
  // then comes without a tap, and for one line, not three.
  EXPECT_EQ(Shown().size(), 1u);
  EXPECT_EQ(ends, 0);
  Step(60);
  EXPECT_EQ(ends, 1);
}

TEST_F(DialogTest, APausedSongTakesNoTaps) {
  Load(":bf:Hello\n");
  Step(60);
  bool isPaused = true;
  // The function refers to a local variable and is shared by all dialogs, so it has to be emptied
  // before the test returns.
  Dialog::isHeld = [&] { return isPaused; };
  dialog->OnSkip();
  EXPECT_EQ(ends, 0);
  isPaused = false;
  dialog->OnSkip();
  EXPECT_EQ(ends, 1);
  Dialog::isHeld = {};
}

}  // namespace

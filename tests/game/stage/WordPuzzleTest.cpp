// A word to spell in the middle of a song.

#include "engine/graphics/Camera.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Text.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/stage/scripting/OnTapSprite.h"
#include "game/stage/words/TextGameController.h"
#include "tests/game/stage/StageTest.h"

namespace {

// The puzzle's events append their words to heard_, so one string shows which events came, how
// often and in what order.
class WordPuzzleTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    SceneObject::Make("Camera")->Add<Camera>();
    puzzle_ = Place("Prefabs/Play/WordPuzzle")->Get<TextGameController>();
    Listen(puzzle_->onTrueText, "true ");
    Listen(puzzle_->onWrongText, "wrong ");
    Listen(puzzle_->onCompleteText, "complete ");
    Listen(puzzle_->onOutOfTime, "late ");
    Listen(puzzle_->onClose, "close ");
    Step();
  }
  void Listen(Event<>& event, const char* what) {
    event.Add([this, what] { heard_ += what; });
  }
  void Play(const std::string& word) {
    // A single list with a single word leaves the draw no choice, so the tests know which letters
    // to tap.
    puzzle_->dataConfig = {{3, 1, {word}}};
    TextGameController::ins->Play(5);
    Step();
  }
  void Tap(const std::string& letter) {
    for (const Ref<Text>& text : puzzle_->textList) {
      auto* tile = text->Object()->GetInParents<OnTapSprite>();
      // Inactive tiles are passed over, so if a letter is there twice the first active tile takes
      // the tap.
      if (text->text != letter || !tile->Object()->IsActive()) continue;
      tile->messageObject->Send("OnTapSpriteDown", AnyRef(Ref<OnTapSprite>(tile)));
      return;
    }
    ADD_FAILURE() << "there is no " << letter;
  }
  bool IsOpen() const { return puzzle_->Object()->Child(0)->IsActive(); }

  TextGameController* puzzle_;
  std::string heard_;
};

}  // namespace

TEST(WordRulesTest, AListIsChosenByTimeAndWeight) {
  const std::vector<TextGameTextList> lists = {{5, 1, {"A"}}, {10, 3, {"B"}}, {7, 9, {}}};
  struct {
    float maxTime, place;
    const char* word;  // "": none
  } const cases[] = {{10, 0, "A"}, {10, 0.24f, "A"}, {10, 0.26f, "B"},
                     {10, 1, ""},  {7, 0.9f, "A"},   {4, 0, ""}};
  // With time 10, the empty third list drops out and the weights 1 and 3 remain, so A owns places
  // below 1/4 and B those from there up to 1. Time 7 leaves only A, and time 4 is shorter than
  // both lists with words.
  for (const auto& [maxTime, place, word] : cases) {
    const TextGameTextList* list = PickList(lists, maxTime, place);
    EXPECT_EQ(list ? list->listText[0] : "", word) << maxTime << " " << place;
  }
}

TEST(WordRulesTest, AWordHasAsManyLettersAsThereArePlaces) {
  using Letters = std::vector<std::string>;
  EXPECT_EQ(LettersOf("NEW YORK", 6), (Letters{"N", "E", "W", "Y", "O", "R"}));
  // É takes more than one byte in UTF-8 but fills one place, and a word shorter than the 6 places
  // isn't padded.
  EXPECT_EQ(LettersOf("ÉTÉ?", 6), (Letters{"É", "T", "É", "?"}));
}

TEST_F(WordPuzzleTest, TheWordIsTappedInItsOrder) {
  Play("OWL?");
  EXPECT_TRUE(IsOpen());
  for (const char* letter : {"O", "W", "L"}) Tap(letter);
  EXPECT_EQ(heard_, "true true true ");
  EXPECT_EQ(puzzle_->missingTextList[3]->spriteList[0]->name, "1QUESTION1");
  Tap("?");
  EXPECT_EQ(heard_, "true true true true close complete ");
  EXPECT_FALSE(IsOpen());
  // These 360 steps are more than the 300 after which an unfinished word runs out of time in the
  // next test.
  Step(6 * 60);
  EXPECT_EQ(heard_, "true true true true close complete ") << "its clock has stopped";
}

TEST_F(WordPuzzleTest, AWrongLetterOrTheClockEndsIt) {
  Play("FOX");
  // X is in the word, but F is due first, so a right letter at the wrong moment ends the puzzle
  // too.
  Tap("X");
  EXPECT_EQ(heard_, "wrong close ");
  Play("SUN");
  Tap("S");
  heard_ = "";
  game->gameState = GameState::PAUSE;
  // The same 300 steps are taken twice: paused they bring nothing, playing they run the clock out.
  Step(5 * 60);
  EXPECT_EQ(heard_, "") << "it waits while the song does";
  game->gameState = GameState::PLAYING;
  Step(5 * 60);
  EXPECT_EQ(heard_, "late close ");
  EXPECT_FALSE(IsOpen());
}

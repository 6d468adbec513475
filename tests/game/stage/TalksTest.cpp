// What the singers say to each other before and after the songs of the story.

#include <filesystem>

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/core/Unicode.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/foundation/text/TextTranslator.h"
#include "tests/game/GameTest.h"

namespace {

class TalksTest : public GameTest {
 protected:
  // "crab" has the template Talks/Crab, which knows the player and the companion too.
  static Dialog* BoxFor(const std::vector<DialogLine>& lines) {
    for (const DialogLine& line : lines) {
      // These two are in every template, so they don't tell which one is needed. The first other
      // speaker does: "crab" becomes "Talks/Crab", with just the first letter raised.
      if (line.speaker == "bf" || line.speaker == "owl") continue;
      return Resources::Load<Dialog>("Talks/" + ToUpper(line.speaker.substr(0, 1)) + line.speaker.substr(1));
    }
    // A talk between those two alone has no template.
    return nullptr;
  }
  static bool HasFace(const Dialog& box, const DialogLine& line) {
    for (const Ref<SceneObject>& portrait : box.listCustomPlayer)
      if (portrait->name == line.speaker)
        for (const AnimationClip* clip : portrait->Get<Animator>()->Clips())
          if (ToLower(clip->name) == line.expression) return true;
    return false;
  }
};

TEST_F(TalksTest, EveryLineHasAFaceAndFitsTheBoxInEveryLanguage) {
  int talks = 0;
  for (const auto& file : std::filesystem::directory_iterator("assets/maps")) {
    const std::string name = file.path().stem().string();
    // The folder holds other assets too; talks are known by the end of their name.
    if (!name.ends_with("Dialogue") && !name.ends_with("Farewell")) continue;
    const std::vector<DialogLine> lines = ReadDialogScript(Resources::Load<TextAsset>("maps/" + name)->text);
    const Ref<Dialog> box = Instantiate(BoxFor(lines));
    ASSERT_TRUE(box) << name;
    box->Object()->SetActive(true);
    Text& text = *box->dialogText;
    for (const DialogLine& line : lines) {
      EXPECT_TRUE(HasFace(*box, line)) << name << ": " << line.speaker << " " << line.expression;
      for (const std::string& language : GameConfig::LANGUAGES_CODE) {
        text.text = TextTranslator::Instance()->GetText(line.text, language);
        EXPECT_NE(text.text, "") << language << ": " << line.text;
        // The text is laid out again for each language, as a line that fits in one may need more
        // rows in another.
        EXPECT_LE(text.Layout().size.y, text.Object()->Rect()->Size().y) << language << ": " << text.text;
        // A single word wider than the box would be cut in two, which the height alone doesn't
        // show.
        EXPECT_FALSE(text.Layout().brokeWord) << language << ": " << text.text;
      }
    }
    // Removed at once, so that the boxes of earlier talks don't pile up.
    DestroyNow(box->Object());
    ++talks;
  }
  // Without this the test would pass if no file matched and nothing had been checked.
  EXPECT_GT(talks, 0);
}

}  // namespace

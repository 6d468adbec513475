/*
 * Checks that texts follow the chosen language, both where code asks for them and on labels in the
 * scene, and that the table of translations is complete. The English wording is itself the key, so
 * a text that is not in the table can still be shown as it is. The language is static state: code
 * that asks for a text sees a change at once, but labels have to be told of it, which Choose does
 * for the tests.
 */
#include "game/foundation/text/TextTranslator.h"

#include <filesystem>

#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/ui/Text.h"
#include "game/foundation/text/Labels.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "tests/game/GameTest.h"

namespace {

// Values for CurrentLanguage, which is a number; GetText takes a code such as "fr" instead.
constexpr int kGerman = 0, kEnglish = 1;

class TextTranslatorTest : public GameTest {
 protected:
  // Sets the language first and then refreshes the labels, as they read it while refreshing. The
  // argument true reaches hidden labels too.
  void Choose(int language) {
    SettingController::CurrentLanguage = language;
    for (auto* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
  }
};

TEST_F(TextTranslatorTest, SaysTextsInThePlayersLanguage) {
  EXPECT_EQ(Translated("Yes"), "Yes");
  Choose(kGerman);
  EXPECT_EQ(Translated("Yes"), "Ja");
  EXPECT_EQ(Translated("Colour of the whale"), "Colour of the whale");
  EXPECT_EQ(TextTranslator::Instance()->GetText("Yes", "fr"), "Oui");
  EXPECT_EQ(TextTranslator::Instance()->GetText("Yes", "xx"), "");
  // German is still chosen here, so it is the switch alone that brings back the English.
  GameConfig::SETTING_LANGUAGE_ENABLE = 0;
  EXPECT_EQ(Translated("Yes"), "Yes");
}

TEST_F(TextTranslatorTest, NamesAndNumbersAreWrittenAsTheLanguageDoes) {
  constexpr int kFrench = 3;
  Choose(kFrench);
  // French sets a space before the colon, so the mark cannot simply be appended to the translated
  // word.
  EXPECT_EQ(Labelled("Score", "33"), "Score : 33");
  EXPECT_EQ(TranslatedName("Today's Rival"), "Rival du jour");
  EXPECT_EQ(TranslatedName("Captain Pinch"), "Captain Pinch");
  EXPECT_FALSE(log.Has("Captain Pinch")) << "it needs no translation";
}

TEST_F(TextTranslatorTest, LabelsFollowTheLanguageUntilCodeWritesThem) {
  // Set directly, as there are no labels to tell yet; they pick it up at the Step below.
  SettingController::CurrentLanguage = kGerman;
  const auto label = [](const std::string& text) {
    auto* made = SceneObject::Make("label")->Add<Text>();
    made->text = text;
    made->Object()->Add<Shadow>()->distance = {2, -2};
    made->Object()->Add<TextTranslatorUI>();
    return made;
  };
  Text* authored = label("Yes");
  Text* written = label("Yes");
  // Written after the translator was added but before its first frame. The label must notice that
  // the text is no longer the one it began with and leave it alone from then on.
  written->text = "12,480";
  Step();
  EXPECT_EQ(authored->text, "Ja");
  // Translating also halves the shadow, from {2, -2} to {1, -1}.
  EXPECT_EQ(authored->Get<Shadow>()->distance, (Vec2{1, -1}));
  // Copied while it reads "Ja". To get back to "Yes" the copy needs the original wording as well,
  // not just the text on show.
  Text* copy = Instantiate(authored);
  Choose(kEnglish);
  EXPECT_EQ(authored->text, "Yes");
  EXPECT_EQ(copy->text, "Yes");
  EXPECT_EQ(written->text, "12,480");
}

TEST_F(TextTranslatorTest, LabelsOfCodeKeepTheirOrigin) {
  auto* text = SceneObject::Make("label")->Add<Text>();
  auto* label = text->Object()->Add<InScriptTextTranslatorUI>();
  text->text = Translated("Yes") + "!";
  // The new origin does not touch what is written; only the next change of language replaces
  // "Yes!" with the translation of "No".
  label->SetOriginText("No");
  Step();
  EXPECT_EQ(text->text, "Yes!");
  Choose(kGerman);
  EXPECT_EQ(text->text, "Nein");
}

// What a translation leaves out, a player would see as a bare "{0}" or miss.
TEST_F(TextTranslatorTest, EveryTextIsThereInEveryLanguage) {
  std::string error;
  const Json table = Json::Parse(*Files::Read("assets/TextTranslator.json"), &error);
  ASSERT_EQ(error, "");
  const auto marks = [](const std::string& text) {  // {0}, {song_name}, <color, line feeds
    std::vector<std::string> all;
    // Cuts each mark from its opening character to the first closing one: "Hi {0}\n<color=red>"
    // gives "{0}", a line feed and "<color=". They are sorted afterwards, because a translation
    // may put them in another order.
    for (size_t i = text.find_first_of("{<\n"); i != std::string::npos; i = text.find_first_of("{<\n", i + 1))
      all.push_back(text[i] == '\n' ? "\n" : text.substr(i, text.find_first_of("}>=", i) - i + 1));
    std::ranges::sort(all);
    return all;
  };
  for (const JsonMember& entry : table.Members()) {
    // The size also finds a language in the table that the game does not list; the loop below
    // would pass it by.
    EXPECT_EQ(entry.value.Size(), GameConfig::LANGUAGES_CODE.size()) << entry.name;
    for (const std::string& code : GameConfig::LANGUAGES_CODE) {
      const std::string text = entry.value[code].AsText();
      EXPECT_FALSE(text.empty()) << entry.name << ": " << code;
      std::vector<std::string> found = marks(text);
      if (entry.name.find('\n') == std::string::npos) std::erase(found, "\n");  // where it reads well
      EXPECT_EQ(found, marks(entry.name)) << code << ": " << text;
    }
  }
}

}  // namespace

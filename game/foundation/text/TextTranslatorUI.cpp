/*
 * Keeps the English text of a label and writes the translation over it, again each time it is told
 * of another language. Both kinds of label write through ShowTranslation; they differ in whether a
 * text that other code has put there meanwhile is left alone.
 */
#include "game/foundation/text/TextTranslatorUI.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER_FOR_PACKS(TextTranslatorUI);
REGISTER_FOR_PACKS(InScriptTextTranslatorUI);

void TextTranslatorUI::Wake() {
  if (!textUI) textUI = Get<Text>();
  if (textUI && sourceText.empty()) sourceText = shownText = textUI->text;
}

void TextTranslatorUI::OnUpdateTextLandguage() {
  // A label that no longer shows what was last written here belongs to other code by now.
  if (textUI && textUI->text == shownText) ShowTranslation();
}

void TextTranslatorUI::ShowTranslation() {
  if (!textUI) textUI = Get<Text>();  // it was never shown yet
  if (!textUI || sourceText.empty() || GameConfig::SETTING_LANGUAGE_ENABLE <= 0) return;
  textUI->text = shownText = Translated(sourceText);
  // Shadows are drawn for labels twice as large.
  if (auto* shadow = textUI->Get<Shadow>()) shadow->distance = shadow->distance * 0.5f;
}

void InScriptTextTranslatorUI::Wake() {
  if (!textUI) textUI = Get<Text>();
}

void SetTranslatedText(Text& label, const std::string& english) {
  label.text = Translated(english);
  label.Object()->GetOrAdd<InScriptTextTranslatorUI>()->SetOriginText(english);
}

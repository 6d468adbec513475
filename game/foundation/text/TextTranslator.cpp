/*
 * Reads a table from English text to language code to translation, and answers lookups from it.
 * GetText returns an empty string for a gap, while GetCurrentLanguageTextByContentDefault logs it
 * and falls back to the English text.
 */
#include "game/foundation/text/TextTranslator.h"

#include "engine/assets/Resources.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/save/SettingController.h"

REGISTER(TextTranslator);

void TextTranslator::OnInit() {
  const auto* asset = Resources::Load<TextAsset>("TextTranslator");
  // Without the asset the table stays empty, so each lookup ends in the English text.
  if (!asset) return;
  std::string error;
  FromJson(Json::Parse(asset->text, &error), textTable_);
  if (!error.empty()) Log::Error("TextTranslator: " + error);
}

std::string TextTranslator::GetCurrentLanguageTextByContentDefault(const std::string& english) const {
  if (GameConfig::SETTING_LANGUAGE_ENABLE == 0) return english;
  // Tested apart from the lookup below so that the log tells a text missing altogether from one
  // missing in this language only.
  if (!textTable_.contains(english)) {
    DebugLog::LogError("Không có data ngôn ngữ của content = " + english);
    return english;
  }
  const std::string code = SettingController::CurrentLanguageCode();
  const std::string text = GetText(english, code);
  if (!text.empty()) return text;
  DebugLog::LogError("Không có data cho ngôn ngữ " + code + " của content = " + english);
  return english;
}

std::string TextTranslator::GetText(const std::string& english, const std::string& languageCode) const {
  const auto texts = textTable_.find(english);
  if (texts == textTable_.end()) return {};
  const auto text = texts->second.find(languageCode);
  return text == texts->second.end() ? std::string() : text->second;
}

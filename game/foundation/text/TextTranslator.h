#pragma once

#include <map>
#include <string>

#include "game/basis/Singleton.h"

// Says the game's texts in the player's language. They are looked up by their English form, which is also
// what comes back when there is no translation.
class TextTranslator : public Singleton<TextTranslator> {
 public:
  std::string GetCurrentLanguageTextByContentDefault(const std::string& english) const;
  // In the language of that code; empty when there is none.
  std::string GetText(const std::string& english, const std::string& languageCode) const;

 protected:
  void OnInit() override;

 private:
  std::map<std::string, std::map<std::string, std::string>> textTable_;  // by English text and language
};

// Translated("Not enough coin!")
inline std::string Translated(const std::string& english) {
  const TextTranslator* translator = TextTranslator::Instance();  // none while the game quits
  return translator ? translator->GetCurrentLanguageTextByContentDefault(english) : english;
}

/*
 * Default content comes back as the English text it was given, whereas GetText returns an empty
 * string.
 */
#include "game/foundation/text/TextTranslator.h"

REGISTER(TextTranslator);

std::string TextTranslator::GetCurrentLanguageTextByContentDefault(const std::string& english) {
  return english;
}
std::string TextTranslator::GetText(const std::string&, const std::string&) { return {}; }

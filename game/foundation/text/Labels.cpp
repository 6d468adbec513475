/*
 * Puts names and labelled values into the player's language, and leaves a name in English when
 * translation is off or has no entry for it.
 */
#include "game/foundation/text/Labels.h"

#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SettingController.h"

std::string TranslatedName(const std::string& english) {
  if (GameConfig::SETTING_LANGUAGE_ENABLE == 0) return english;
  // Asks GetText directly because a name without a translation is normal here and shouldn't be
  // logged as an error.
  const std::string name =
      TextTranslator::Instance()->GetText(english, SettingController::CurrentLanguageCode());
  return name.empty() ? english : name;
}

std::string Labelled(const std::string& english, const std::string& value) {
  return TextUtil::Fill(Translated("{0}: {1}"), {Translated(english), value});
}

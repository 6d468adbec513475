/*
 * Puts a reward's description together: InPlayersLanguage picks the wording first, then num fills
 * its placeholder.
 */
#include "game/catalogue/RewardData.h"

#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SettingController.h"

std::string InPlayersLanguage(const std::string& english, const std::vector<std::string>& byLanguage) {
  // With the setting off, the English text comes back untranslated, even if byLanguage has an
  // entry.
  if (GameConfig::SETTING_LANGUAGE_ENABLE == 0) return english;
  const auto language = size_t(int(SettingController::CurrentLanguage));
  return language < byLanguage.size() ? byLanguage[language] : Translated(english);
}

std::string RewardData::Description() const {
  return TextUtil::Fill(InPlayersLanguage(description, descriptions), {std::to_string(num)});
}

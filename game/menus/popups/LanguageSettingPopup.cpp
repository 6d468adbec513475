/*
 * Lets the player change the language, through named tabs or through a list of flags. Both write
 * the language's number to SettingController::CurrentLanguage, and that number is also the place
 * in the list of codes, names or flags, so these lists have to keep one order. The tabs leave the
 * settings screen's texts until the popup closes, while the flags refresh the labels at once.
 */
#include "game/menus/popups/LanguageSettingPopup.h"

#include <algorithm>

#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/save/SettingController.h"
#include "game/settings/SettingScreen.h"

REGISTER(LanguageSettingPopup);
REGISTER(LanguageSettingPopupSmall);

// ---- Names -------------------------------------------------------------------------------------------

void LanguageSettingPopup::Start() {
  const auto& codes = GameConfig::LANGUAGES_CODE;
  const auto& names = GameConfig::LANGUAGES_NAME;
  // If one list is longer, its surplus gets no tab, as a tab needs both a code and a name.
  for (size_t i = 0; i < std::min(codes.size(), names.size()); ++i) {
    TabHeader* tab = Instantiate(tabPrefab, container.Get());
    tab->Object()->SetActive(true);
    tab->text->text = names[i];
    tab->Get<Button>()->onClick.Add([this, tab, code = codes[i]] {
      OnSelectLanguage(code);
      tab->setActive(true);
    });
    tabs_.push_back(tab);
  }
  // An Enable that comes before the tabs are made has nothing to mark, so it is done here once
  // they exist.
  MarkCurrent();
  tabController->Init();
}

void LanguageSettingPopup::Enable() { MarkCurrent(); }

void LanguageSettingPopup::MarkCurrent() {
  for (size_t i = 0; i < tabs_.size(); ++i) tabs_[i]->setActive(int(i) == SettingController::CurrentLanguage);
}

void LanguageSettingPopup::Disable() {
  // When the game is shutting down there are no texts worth refreshing.
  if (!Engine::IsRunning()) return;
  if (auto* settings = Scenes::FindFirst<SettingScreen>(true)) settings->OnUpdateLanguageText();
}

void LanguageSettingPopup::OnSelectLanguage(const std::string& code) {
  const auto& codes = GameConfig::LANGUAGES_CODE;
  const auto found = std::find(codes.begin(), codes.end(), code);
  // The third code in the list gives 2. An unknown code leaves the language as it was.
  if (found != codes.end()) SettingController::CurrentLanguage = int(found - codes.begin());
}

// ---- Flags -------------------------------------------------------------------------------------------

void LanguageSettingPopupSmall::Start() { ShowFlag(); }

void LanguageSettingPopupSmall::ShowFlag() {
  // As a size_t a negative number becomes a huge one, so the one comparison below turns away both
  // ends, and the old flag stays.
  const size_t language = size_t(int(SettingController::CurrentLanguage));
  if (language < languageImages.size()) currentLanguageImage->sprite = languageImages[language];
}

void LanguageSettingPopupSmall::SetOpen(bool open) {
  listLanguagesContainer->SetActive(open);
  closeListLanguagesButton->SetActive(open);
}

void LanguageSettingPopupSmall::ShowListLanguages() {
  const bool isOpen = listLanguagesContainer->IsActive();
  // The buttons are made at the first opening and kept; later calls return at once.
  if (!isOpen) Build();
  SetOpen(!isOpen);
}

void LanguageSettingPopupSmall::Build() {
  if (std::exchange(isBuilt_, true)) return;
  for (size_t i = 0; i < languageImages.size(); ++i) {
    Button* button = Instantiate(languageButtonPrefab, container.Get());
    button->Object()->SetActive(true);
    button->GetInChildren<Image>(true)->sprite = languageImages[i];
    button->onClick.Add([this, number = int(i)] {
      // The flag already in use just closes the list, without refreshing every label.
      number == SettingController::CurrentLanguage ? HideListLanguages() : OnSelectLanguage(number);
    });
  }
}

void LanguageSettingPopupSmall::OnSelectLanguage(int number) {
  SettingController::CurrentLanguage = number;
  ShowFlag();
  HideListLanguages();
  for (auto* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
}

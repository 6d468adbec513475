#pragma once
// Two ways to choose the game's language. Each language is found by its own name or flag, by those too who
// can't read the present one.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Button;
class Image;
class Sprite;
class TabController;
class TabHeader;

// A tab for each language.
class LanguageSettingPopup : public Component {
 public:
  Ref<TabHeader> tabPrefab;
  Ref<SceneObject> container;
  Ref<TabController> tabController;

  void Start() override;
  void Enable() override;
  void Disable() override;
  void OnSelectLanguage(const std::string& code);

  FIELDS(tabPrefab, container, tabController)
  ACTIONS(OnSelectLanguage)

 private:
  void MarkCurrent();

  std::vector<Ref<TabHeader>> tabs_;
};

// A button with the flag of the present language, which opens a list of all flags.
class LanguageSettingPopupSmall : public Component {
 public:
  Ref<Button> languageButtonPrefab;
  Ref<SceneObject> listLanguagesContainer;
  Ref<SceneObject> closeListLanguagesButton;  // all around the list
  Ref<SceneObject> container;                 // of the list's buttons
  Ref<Image> currentLanguageImage;
  std::vector<Ref<Sprite>> languageImages;

  void Start() override;
  void ShowListLanguages();
  void HideListLanguages() { SetOpen(false); }
  void OnSelectLanguage(int number);

  FIELDS(languageButtonPrefab, listLanguagesContainer, closeListLanguagesButton, container,
         currentLanguageImage, languageImages)
  ACTIONS(ShowListLanguages, HideListLanguages, OnSelectLanguage)

 private:
  void Build();
  void SetOpen(bool open);
  void ShowFlag();

  bool isBuilt_ = false;
};

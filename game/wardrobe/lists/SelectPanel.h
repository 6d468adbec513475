#pragma once

#include <map>
#include <string>

#include "engine/scene/Component.h"
#include "game/wardrobe/lists/SelectEntry.h"

class CharacterSelect;
class Image;
class SkillContainerController;
class Text;
struct SelectButtons;

// What all lists share: name, price, skills and buttons of the thing that is looked at. The buttons act on
// the list that is open.
class SelectPanel : public Component {
 public:
  Ref<CharacterSelect> list;
  std::map<std::string, RoutineHandle<>> uses;  // what is put to use once it is fetched, by kind

  Ref<Text> txtTitle;  // what kind of things they are
  Ref<Text> tName;
  Ref<Text> tDescription;
  Ref<Text> guideText;  // on a strip of its own
  Ref<SceneObject> gButtonUse, gButtonUnlockCoin, gButtonUnlockAds, gButtonEvent;
  Ref<SceneObject> gInUse;  // in their place, once it is used
  Ref<Text> tCoinNumber;
  Ref<SceneObject> gButtonVoice;  // with a CharacterVoiceButton
  Ref<Image> imgCharacterAvatar;  // in place of what can't be shown alive
  Ref<SkillContainerController> skillContainer;

  void Show(const SelectEntry& entry, SelectButtons buttons);
  void ShowBesideName(SceneObject& button, bool isShown);  // and the description
  void ShowAvatar(const Ref<Sprite>& sprite);              // none hides it
  void LetAvatarNod(int bpm);
  void ShowGuide(const std::string& text);  // an empty one hides it
  void ShowSkills(const SelectEntry& entry);
  void Clear();

  void OnPreviewUse();
  void OnUnlockWithCoin();
  void OnPreviewUnlockWithAds();
  void OnPreviewTapped();
  void OnSearchValueChanged(std::string text);

  FIELDS(txtTitle, tName, tDescription, guideText, gButtonUse, gButtonUnlockCoin, gButtonUnlockAds,
         gButtonEvent, gInUse, tCoinNumber, gButtonVoice, imgCharacterAvatar, skillContainer)
  ACTIONS(OnPreviewUse, OnUnlockWithCoin, OnPreviewUnlockWithAds, OnPreviewTapped, OnSearchValueChanged)
};

// Switches the voice of the character that is looked at on and off.
class CharacterVoiceButton : public Component {
 public:
  Ref<SceneObject> gEnable, gDisable;

  void Show(Ref<CharacterResource> shown);
  void OnTogged();

  FIELDS(gEnable, gDisable)
  ACTIONS(OnTogged)

 private:
  Ref<CharacterResource> resource_;
};

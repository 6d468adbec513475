#pragma once
// The button of one boost, on the way into a song: switches it on, or sells it when there is none left.

#include "engine/scene/Component.h"
#include "game/basis/BoostItemType.h"

class BuyItemStorePopup;
class Image;
class Slider;
class Text;

class BoostItem : public Component {
 public:
  BoostItemType boostType = BoostItemType::Health;
  Ref<Image> icon;
  Ref<SceneObject> gInUse;  // shown while it is on
  Ref<Text> txtInfo;        // its rate
  Ref<Text> txtNum;         // how many there are; these two may be missing
  Ref<Slider> slider;       // of the speed; its parent is the panel that comes and goes
  Ref<BuyItemStorePopup> buyItemStorePopup;

  void Enable() override;

  void OnBtnClick();
  void OnActive();
  void OnSliderValueChange(float value);
  void CheckAndShowBoostItem();  // not every song has use for every boost

  FIELDS(boostType, icon, gInUse, txtInfo, txtNum, slider, buyItemStorePopup)
  ACTIONS(OnBtnClick, OnSliderValueChange, CheckAndShowBoostItem)

 private:
  void ShowInfo();
  void ToggleSlider();
};

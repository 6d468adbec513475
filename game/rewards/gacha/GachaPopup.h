#pragma once

#include "engine/scene/SceneObject.h"
#include "game/rewards/GiveRewards.h"
#include "game/rewards/gacha/GachaDrawer.h"

class AudioClip;
class Image;
class Text;

// A slot of the wheel.
class GachaRewardItemUI : public Component {
 public:
  std::string rewardId;
  Ref<Image> icon;
  Ref<Text> numText;
  Ref<Image> selected;  // its light
  Ref<Image> backgroundImg;

  void SetInfo(const std::string& id, Ref<Sprite> picture, int count);
  void SetBackground(Ref<Sprite> picture, Color color);

  FIELDS(icon, numText, selected, backgroundImg)
};

// The wheel. A prize is the player's as soon as the ticket is paid; the light only shows which it is.
class GachaPopup : public Component {
 public:
  std::vector<Ref<GachaRewardItemUI>> listRewardUI;  // in the order of the wheel
  Ref<Text> descriptionText, numItemPerRoundText, numPlayerItemText;
  Ref<Image> iconItemInButton, iconItemInfo;
  Ref<SceneObject> buttonDrawEffect;  // while the player has enough tickets
  Ref<Image> buttonDrawImg;
  Ref<AudioClip> drawSoundEff;
  Ref<GachaMaster> gachaMaster;
  bool isInitialized = false;
  bool isDrawing = false;

  void Open(Ref<GachaMaster> master);
  void UpdateInfo();
  void DrawGacha();
  void Close();
  void Frame() override;

  FIELDS(listRewardUI, descriptionText, numItemPerRoundText, numPlayerItemText, iconItemInButton,
         iconItemInfo, buttonDrawEffect, buttonDrawImg, drawSoundEff)
  ACTIONS(DrawGacha, Close)

 private:
  void Setup();
  int Tickets() const;
  void ShowTickets(int count);
  void StartSpin(const std::string& rewardId);
  Routine<> ShowAfterSpin(std::vector<RewardEntry> prize);

  GachaSpin spin_;
  int shownTickets_ = -1;
};

// Shows the way to the wheel while one runs, and opens it by itself when the player can first afford a turn.
class GachaController : public Component {
 public:
  Ref<GachaMasterCollection> listGachasCollection;
  Ref<SceneObject> gachaButton;
  Ref<SceneObject> canvasRect;  // the wheel is made below it; none: below this object
  std::vector<Ref<GachaPopup>> openedPopups;
  std::vector<Ref<GachaMaster>> activeGachas;

  void Start() override;
  void OnClickGachaButton();
  void OpenGacha(Ref<GachaMaster> master);

  FIELDS(listGachasCollection, gachaButton, canvasRect)
  ACTIONS(OnClickGachaButton)

 private:
  void AutoOpenGacha();
};

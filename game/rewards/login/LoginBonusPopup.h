#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/rewards/login/LoginBonusMaster.h"

class Image;

// One day of the popup.
class LoginBonusItem : public InScriptTextTranslatorUI {
 public:
  Ref<SceneObject> iconRewardClaimed;
  Ref<Text> txtDay;
  Ref<Image> iconReward;
  Ref<Image> iconDay;

  void Init(Ref<LoginBonusMaster> master, const LoginBonusDayMaster& day, std::function<void()> onClaimed);
  bool HasRewardToClaim() const { return master_ && master_->HasRewardToClaim(day_); }
  void ClaimReward();
  void ShowState();
  void Wake() override {}
  void OnUpdateTextLandguage() override;

  FIELDS_OF(InScriptTextTranslatorUI, iconRewardClaimed, txtDay, iconReward, iconDay)

 private:
  Ref<LoginBonusMaster> master_;
  LoginBonusDayMaster day_;
  std::function<void()> onClaimed_;
};

// The days of a campaign, and one button that claims the first that waits.
class LoginBonusPopup : public InScriptTextTranslatorUI {
 public:
  Ref<SceneObject> container;
  Ref<LoginBonusItem> itemPrefab;
  Ref<Text> loginDayTxt;
  Ref<SceneObject> btnClaim;
  Event<> onClaimed;
  std::string shownMasterId;
  Ref<LoginBonusMaster> master;

  void Show(Ref<LoginBonusMaster> campaign);
  void Claim();
  void Hide();
  void Wake() override {}
  void OnUpdateTextLandguage() override;

  FIELDS_OF(InScriptTextTranslatorUI, container, itemPrefab, loginDayTxt, btnClaim)
  ACTIONS_OF(InScriptTextTranslatorUI, Claim, Hide)

 private:
  void MakeItems();
  void ShowClaimButton() { btnClaim->SetActive(master->HasRewardToClaim()); }
};

// Counts the day when the hub comes up, and opens the popup by itself once in a run while something waits.
class LoginBonusController : public Component {
 public:
  Ref<LoginBonusCollection> loginBonusCollection;
  Ref<LoginBonusPopup> loginBonusPopup;
  Ref<SceneObject> loginBonusButton;  // gone without a campaign; may be missing
  Ref<SceneObject> waitingMark;       // while something waits; may be missing
  Ref<LoginBonusMaster> currentMaster;

  void Start() override;
  void ShowLoginBonusPopup();

  FIELDS(loginBonusCollection, loginBonusPopup, loginBonusButton, waitingMark)
  ACTIONS(ShowLoginBonusPopup)

 private:
  void UpdateTimeLogin();
  void ShowWaiting();
};

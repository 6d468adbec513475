/*
 * Runs the button of one boost. A click switches the boost on if there is one in stock, and
 * otherwise opens the store, whose purchase leads to the same OnActive. OnActive takes one from
 * the stock, sets the switch in BoostEffectState and refreshes the other buttons. Speed also has a
 * slider, which opens on activation and can be opened again while the boost is on.
 */
#include "game/rewards/boosts/BoostItem.h"

#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/rewards/boosts/BuyItemStorePopup.h"
#include "game/save/SaveStore.h"

REGISTER(BoostItem);

namespace {

// Speeds that are always the same can be had without a store.
bool IsFixedSpeed(BoostItemType type) {
  return type == BoostItemType::SpeedDown || type == BoostItemType::SpeedUp;
}

// The adjustable speed shows the chosen rate, or 1.0 while it is off. Boosts without a rate give
// an empty text, and ShowInfo then leaves the label as it is.
std::string RateOf(BoostItemType type) {
  switch (type) {
    case BoostItemType::Health: return "x" + ToText(GameConfig::BOOST_HEALTH_RATE);
    case BoostItemType::SpeedDown: return "x" + ToText(GameConfig::BOOST_SPEED_DOWN_RATE);
    case BoostItemType::SpeedUp: return "x" + ToText(GameConfig::BOOST_SPEED_UP_RATE);
    case BoostItemType::Speed: return "x" + WithDecimals(BoostEffectState::GetSpeedMultiplier(), 1);
    default: return "";
  }
}

}  // namespace

void BoostItem::Enable() {
  ShowInfo();
  if (auto* button = Get<Button>()) {
    // Enable can run many times for the same button; without this the handlers would pile up and
    // one click would count several times.
    button->onClick.RemoveAll();
    button->onClick.Add([this] { OnBtnClick(); });
  }
}

void BoostItem::ShowInfo() {
  gInUse->SetActive(BoostEffectState::IsActive(boostType));
  if (const std::string rate = RateOf(boostType); txtInfo && !rate.empty()) txtInfo->text = rate;
  if (txtNum && !IsFixedSpeed(boostType))
    txtNum->text = std::to_string(SaveStore::GetBoostItemCount(boostType));
}

void BoostItem::OnBtnClick() {
  if (IsFixedSpeed(boostType)) return;
  // A boost that is on already costs nothing more; a click on Speed just opens or closes its
  // slider.
  if (BoostEffectState::IsActive(boostType)) {
    if (boostType == BoostItemType::Speed) ToggleSlider();
  } else if (SaveStore::GetBoostItemCount(boostType) > 0) {
    OnActive();
  } else if (buyItemStorePopup) {
    // The store grants the boosts before it calls OnActive, which then takes one: buying 3 with
    // none in stock leaves 2 and one switched on.
    buyItemStorePopup->Show(
        this, Bind([this] { OnActive(); }), Bind([this] {
          gInUse->SetActive(false);
          ToastManager::Tell("No ads or network is not available, please try again later");
        }));
  }
}

void BoostItem::OnActive() {
  if (!IsFixedSpeed(boostType))
    SaveStore::SetBoostItemCount(boostType, SaveStore::GetBoostItemCount(boostType) - 1);
  // IsActive returns a reference, so this sets the switch itself.
  BoostEffectState::IsActive(boostType) = true;
  for (BoostItem* button : Scenes::FindAll<BoostItem>())
    button->ShowInfo();  // a list and its options have one each
  if (boostType == BoostItemType::Speed) ToggleSlider();
  AnalyticsService::Instance().GameEvents.DesignEvent("BoostItem:" + NameOf(boostType), 0);
}

void BoostItem::ToggleSlider() {
  if (!slider) return;
  SceneObject* panel = slider->Object()->Parent();
  // The slider takes over the stored rate only on opening; on closing there is nothing to set.
  if (!panel->IsActiveSelf()) slider->SetValue(BoostEffectState::speedRate);
  panel->SetActive(!panel->IsActiveSelf());
}

void BoostItem::OnSliderValueChange(float value) {
  // Cut to tenths and not rounded: 1.27 becomes 12 and then 1.2.
  BoostEffectState::speedRate = float(TruncToInt(value * 10)) / 10;
  if (txtInfo) txtInfo->text = "x" + WithDecimals(BoostEffectState::speedRate, 1);
}

void BoostItem::CheckAndShowBoostItem() {
  const LevelController& level = *LevelController::ins;
  // Lucky star and ghost tap depend on what the level has; the other boosts are offered for every
  // song.
  const bool isOffered = boostType == BoostItemType::LuckyStar  ? level.HasLuckyStarBoostItem()
                         : boostType == BoostItemType::GhostTap ? level.HasGhostTappingItem()
                                                                : true;
  Object()->SetActive(isOffered);
}

/*
 * Shows the days of a login campaign and lets the player claim them. On start the controller picks
 * the current campaign, has today counted, and opens the popup if a reward waits and it wasn't
 * shown before. The popup builds an item for each day, and its claim button hands over to the
 * first item with a reward. After a claim the item calls back to the popup, which updates its
 * button and raises onClaimed, on which the controller updates its waiting mark.
 */
#include "game/rewards/login/LoginBonusPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/rewards/RewardSystem.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

REGISTER(LoginBonusItem);
REGISTER(LoginBonusPopup);
REGISTER(LoginBonusController);

// ---- A day -------------------------------------------------------------------------------------------

void LoginBonusItem::Init(Ref<LoginBonusMaster> master, const LoginBonusDayMaster& day,
                          std::function<void()> onClaimed) {
  // These are set first, because the text and the state below are worked out from them.
  master_ = master;
  day_ = day;
  onClaimed_ = std::move(onClaimed);
  if (day.iconReward) iconReward->sprite = day.iconReward;
  OnUpdateTextLandguage();
  ShowState();
}

void LoginBonusItem::OnUpdateTextLandguage() {
  // Before Init there is no campaign, and so no day to write.
  if (!master_) return;
  txtDay->text =
      day_.dayText.empty() ? Translated("DAY") + " " + std::to_string(day_.day) : Translated(day_.dayText);
}

void LoginBonusItem::ShowState() {
  const bool isClaimed = master_->IsClaimed(day_);
  iconRewardClaimed->SetActive(isClaimed);
  // Claimed is asked first, so such a day is grey whatever else holds. Yellow is for a day that
  // can be claimed now, pink for the rest.
  iconDay->color = isClaimed            ? Color{0.5f, 0.5f, 0.5f, 1}
                   : HasRewardToClaim() ? Color{1, 235 / 255.f, 4 / 255.f, 1}
                                        : Color{1, 18 / 255.f, 219 / 255.f, 1};
}

void LoginBonusItem::ClaimReward() {
  if (!HasRewardToClaim()) return;
  const std::vector<RewardEntry> entries = master_->Claim(day_);
  // Only after Claim does IsClaimed answer with the new state, so the item is redrawn here and not
  // before.
  ShowState();
  RewardSystem::ins()->Show(entries);
  onClaimed_();
}

// ---- All days ----------------------------------------------------------------------------------------

void LoginBonusPopup::Show(Ref<LoginBonusMaster> campaign) {
  master = campaign;
  // Items are built again only for another campaign id. Those that stay may show an old state, so
  // each is redrawn below.
  if (master->id != shownMasterId) MakeItems();
  shownMasterId = master->id;
  for (LoginBonusItem* item : container->GetAllInChildren<LoginBonusItem>(true)) item->ShowState();
  OnUpdateTextLandguage();
  Object()->SetActive(true);
  ShowClaimButton();
}

void LoginBonusPopup::MakeItems() {
  // Goes through a copy of the list, as destroying a child changes the container's own.
  for (SceneObject* old : std::vector(container->Children())) DestroyNow(old);
  for (const LoginBonusDayMaster& day : master->days)
    Instantiate(itemPrefab, container)->Init(master, day, [this] {
      ShowClaimButton();
      onClaimed.Invoke();
    });
}

void LoginBonusPopup::OnUpdateTextLandguage() {
  if (!master) return;
  const int days = master->DaysSoFar();
  // A count of 0 means that no day of this round has been counted yet.
  loginDayTxt->text = days > 0 ? TextUtil::Fill(Translated("Login Day: {0}"), {std::to_string(days)})
                               : Translated("New gifts from tomorrow on");
}

void LoginBonusPopup::Claim() {
  // Returns after one item, so each press claims a single day, the first in the order shown.
  for (LoginBonusItem* item : container->GetAllInChildren<LoginBonusItem>())
    if (item->HasRewardToClaim()) return item->ClaimReward();
}

void LoginBonusPopup::Hide() { Object()->SetActive(false); }

// ---- In the hub --------------------------------------------------------------------------------------

void LoginBonusController::Start() {
  if (GameConfig::IS_LOGIN_BONUS_ENABLED > 0 && loginBonusCollection)
    currentMaster = loginBonusCollection->Current();
  if (loginBonusButton) loginBonusButton->SetActive(bool(currentMaster));
  // Counts today before the mark and the popup ask what can be claimed, else today's reward would
  // be left out of both.
  if (currentMaster) currentMaster->CalculateLoginBonusReward();
  UpdateTimeLogin();
  ShowWaiting();
  loginBonusPopup->onClaimed.Add(Bind([this] { ShowWaiting(); }));
  // The popup opens by itself only if the flag is unset and something waits. With nothing to claim
  // the flag stays unset, so a later Start can still open it.
  if (!currentMaster || SaveStore::isLoginBonusShown || !currentMaster->HasRewardToClaim()) return;
  ShowLoginBonusPopup();
  SaveStore::isLoginBonusShown = true;
}

void LoginBonusController::UpdateTimeLogin() { SaveStore::SetLastLoginTime(GameClock::GetNow().Date()); }

void LoginBonusController::ShowWaiting() {
  if (waitingMark) waitingMark->SetActive(currentMaster && currentMaster->HasRewardToClaim());
}

void LoginBonusController::ShowLoginBonusPopup() {
  if (!currentMaster) return;
  currentMaster = loginBonusCollection->Current();  // the week before may be over by now
  loginBonusPopup->Show(currentMaster);
}

/*
 * Shows the prize wheel, takes the tickets and opens the wheel from the hub. GachaController finds
 * the running wheels and keeps one popup for each that was opened. In a popup, DrawGacha pays and
 * grants at once, then StartSpin aims the light at a slot with the prize, Frame moves it, and
 * ShowAfterSpin waits for it to stop before it shows the result. isDrawing spans all of this and
 * holds off another draw, closing and the refresh of the ticket count.
 */
#include "game/rewards/gacha/GachaPopup.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Random.h"
#include "engine/core/Replace.h"
#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/rewards/RewardSystem.h"
#include "game/save/SaveStore.h"

REGISTER(GachaRewardItemUI);
REGISTER(GachaPopup);
REGISTER(GachaController);

// ---- A slot ------------------------------------------------------------------------------------------

void GachaRewardItemUI::SetInfo(const std::string& id, Ref<Sprite> picture, int count) {
  rewardId = id;
  icon->sprite = picture;
  numText->text = count < 1 ? "" : "x" + std::to_string(count);
}

void GachaRewardItemUI::SetBackground(Ref<Sprite> picture, Color color) {
  if (picture) backgroundImg->sprite = picture;
  backgroundImg->color = color;
}

// ---- The wheel ---------------------------------------------------------------------------------------

void GachaPopup::Open(Ref<GachaMaster> master) {
  gachaMaster = master;
  // The slots are filled once, so a popup must stay with the same wheel. OpenGacha sees to that by
  // matching ids.
  if (!isInitialized) Setup();
  isInitialized = true;
  UpdateInfo();
  Object()->SetActive(true);
}

void GachaPopup::Setup() {
  const auto& prizes = gachaMaster->listRewards;
  for (size_t i = 0; i < listRewardUI.size() && !prizes.empty(); ++i) {
    // Prizes repeat until the slots are full: with 3 prizes and 8 slots, the first is on slots 0,
    // 3 and 6. The loop condition keeps an empty list from a modulo by zero.
    const GachaRewardMaster& prize = prizes[i % prizes.size()];
    listRewardUI[i]->SetInfo(prize.reward.id, prize.icon, prize.reward.num);
    // A title takes the place of the count that SetInfo wrote.
    if (!prize.reward.title.empty()) SetTranslatedText(*listRewardUI[i]->numText, prize.reward.title);
    listRewardUI[i]->SetBackground(prize.customBgIcon, prize.customColor);
  }
  iconItemInButton->sprite = iconItemInfo->sprite = gachaMaster->itemRequire->icon;
  numItemPerRoundText->text = "x" + std::to_string(gachaMaster->numItemPerRound);
}

int GachaPopup::Tickets() const { return SaveStore::GetGachaItemCount(gachaMaster->itemRequire->id); }

void GachaPopup::ShowTickets(int count) {
  // Remembered so that Frame can notice when the saved count has changed.
  shownTickets_ = count;
  const bool isEnough = count >= gachaMaster->numItemPerRound;
  numPlayerItemText->text = std::to_string(count);
  buttonDrawEffect->SetActive(isEnough);
  buttonDrawImg->color.a = isEnough ? 1 : 0.6f;
}

void GachaPopup::UpdateInfo() {
  ShowTickets(Tickets());
  descriptionText->text = Replaced(gachaMaster->DescriptionByCurrentLanguage(), "T_T", "\n");
}

// For players who have all of a kind.
static RewardData InsteadOfNothing() {
  return {.id = "coins",
          .rewardType = RewardType::GET_COIN,
          .num = 40,
          .icon = Resources::Load<Sprite>("Ui/Items/Coin")};
}

void GachaPopup::DrawGacha() {
  if (isDrawing) return;
  // Both this check and the draw come before payment, so a refused turn or an empty wheel costs
  // nothing.
  const int left = Tickets() - gachaMaster->numItemPerRound;
  if (left < 0) return ToastManager::Tell("Not enough item!!!");
  const GachaRewardMaster* prize = GachaDrawer::Draw(*gachaMaster);
  if (!prize) return DebugLog::LogError("There is nothing to win in " + gachaMaster->id);
  isDrawing = true;
  SaveStore::AddGachaItem(gachaMaster->itemRequire->id, -gachaMaster->numItemPerRound);
  std::vector<RewardEntry> entries = GiveRewards({prize->reward});
  // GiveRewards came back with nothing, so the turn pays out coins instead. The light still runs
  // to the prize that was drawn.
  if (entries.empty()) entries = GiveRewards({InsteadOfNothing()});
  // Shows the count after payment alone. Should the prize itself bring tickets, they don't appear
  // until ShowAfterSpin calls UpdateInfo, so the number doesn't give the result away.
  ShowTickets(left);
  // Must precede the routine, which waits only while the spin is on. If no slot fits, it goes
  // straight on to its short pause.
  StartSpin(prize->reward.id);
  StartRoutine(ShowAfterSpin(std::move(entries)));
  Analytics::Design("Gacha:" + gachaMaster->id + ":Draw", 1);
}

void GachaPopup::StartSpin(const std::string& rewardId) {
  std::vector<int> slots;
  for (size_t i = 0; i < listRewardUI.size(); ++i)
    if (listRewardUI[i]->rewardId == rewardId) slots.push_back(int(i));
  if (slots.empty()) return;  // the wheel has too few slots to show it
  // A prize on several slots may end on any of them.
  spin_.Start(int(listRewardUI.size()), Random::Pick(slots));
  if (drawSoundEff) AudioManager2::Instance()->PlaySFX(drawSoundEff);
}

void GachaPopup::Frame() {
  // Tickets may change elsewhere while the popup is open.
  if (!isDrawing && shownTickets_ != Tickets()) UpdateInfo();
  if (!spin_.Step(Time::delta)) return;
  // Goes from the far end to the head. The slot at kTrail has just left the trail and is darkened;
  // on a wheel with few slots the same slot can come up twice, and the brighter value, written
  // last, wins. The step that stops the spin also passes here and leaves only the head lit.
  for (int i = GachaSpin::kTrail; i >= 0; --i)
    listRewardUI[spin_.Behind(i)]->selected->color.a = i == GachaSpin::kTrail ? 0 : spin_.Light(i);
}

Routine<> GachaPopup::ShowAfterSpin(std::vector<RewardEntry> prize) {
  while (spin_.isSpinning) co_await NextFrame();
  co_await Seconds(0.2f);
  RewardSystem::ins()->Show(prize);
  UpdateInfo();
  co_await Seconds(0.5f);
  // Released half a second after the result is shown, so until then the popup can be neither
  // closed nor turned again.
  isDrawing = false;
}

void GachaPopup::Close() {
  if (!isDrawing) Object()->SetActive(false);
}

// ---- The way there -----------------------------------------------------------------------------------

void GachaController::Start() {
  const bool isOn = GameConfig::GACHA_SYSTEM_ENABLE > 0 && listGachasCollection;
  if (isOn) activeGachas = listGachasCollection->GetActiveGachaMasters();
  // With the system off the list stays empty, which hides the button too.
  gachaButton->SetActive(!activeGachas.empty());
  if (isOn) AutoOpenGacha();
}

void GachaController::OnClickGachaButton() {
  if (GameConfig::GACHA_SYSTEM_ENABLE > 0 && activeGachas.size() == 1) return OpenGacha(activeGachas[0]);
  DebugLog::LogError("There are multi gacha opening, not support now! haha");
}

void GachaController::OpenGacha(Ref<GachaMaster> master) {
  // Closing only hides a popup, so it can be used again for its wheel.
  for (const Ref<GachaPopup>& popup : openedPopups)
    if (popup && popup->gachaMaster->id == master->id) return popup->Open(master);
  const GachaPopup* original = master->customGachaPopup ? master->customGachaPopup.Get()
                                                        : Resources::Load<GachaPopup>("gacha/GachaPopup");
  GachaPopup* popup = Instantiate(original, canvasRect ? canvasRect.Get() : Object());
  if (!popup) return;
  openedPopups.push_back(popup);
  popup->Open(master);
}

void GachaController::AutoOpenGacha() {
  if (Scenes::ActiveName() != SceneController::SCENE_MODE_SELECT()) return;
  const auto isNew = [](const Ref<GachaMaster>& master) { return !SaveStore::IsGachaShown(master->id); };
  const auto first = std::find_if(activeGachas.begin(), activeGachas.end(), isNew);
  if (first == activeGachas.end()) return;
  const Ref<GachaMaster> master = *first;
  // Returns without marking the wheel as shown, so it gets another chance on a later start, once
  // there are enough tickets. Only the first wheel not yet shown is considered.
  if (SaveStore::GetGachaItemCount(master->itemRequire->id) < master->numItemPerRound) return;
  OpenGacha(master);
  SaveStore::SetGachaShown(master->id, 1);
}

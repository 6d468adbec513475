#include "game/rewards/RewardSystem.h"

#include "engine/platform/Window.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/scene/SceneController.h"

REGISTER(RewardReceivedPopup);
REGISTER(RewardSystem);

void RewardReceivedPopup::ShowRewardPopup(const RewardEntry& entry) {
  container->SetActive(entry.HasPicture());
  rewardIcon->sprite = entry.entryIcon;
  rewardText->text = entry.message;
  numText->text = entry.amountText;
  guideText->text = entry.detailText;
  Object()->SetActive(false);  // so that it swings in again
  Object()->SetActive(true);
}

void RewardReceivedPopup::Hide() {
  Object()->SetActive(false);
  RewardSystem::ins()->ShowRewardReceivedPopup();
}

// All of it is the player's already: no song has to begin behind a popup.
void RewardSystem::Wake() {
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    if (SceneController::IsSongScene(scene)) HideAll();
  }));
}

void RewardSystem::HideAll() {
  pendingEntries.clear();
  for (const auto& popup : {rewardReceivedPopup, rewardReceivedLandscapePopup, rewardAsidePopup})
    if (popup) popup->Object()->SetActive(false);
}

void RewardSystem::Show(std::vector<RewardEntry> entries, bool isAside) {
  if (entries.empty()) return;
  isAside_ = isAside;
  pendingEntries = std::move(entries);
  ShowRewardReceivedPopup();
}

void RewardSystem::ShowRewardReceivedPopup() {
  if (pendingEntries.empty()) return;
  const RewardEntry entry = pendingEntries.front();
  pendingEntries.erase(pendingEntries.begin());
  if (RewardReceivedPopup* popup = GetRewardReceivedPopup()) popup->ShowRewardPopup(entry);
}

bool RewardSystem::IsShowing() const {
  const auto isShown = [](const Ref<RewardReceivedPopup>& popup) { return popup && popup->IsActive(); };
  return isShown(rewardReceivedPopup) || isShown(rewardReceivedLandscapePopup) || isShown(rewardAsidePopup);
}

RewardReceivedPopup* RewardSystem::GetRewardReceivedPopup() {
  const auto get = [this](Ref<RewardReceivedPopup>& popup, const char* path) {
    if (!popup) popup = Instantiate(Resources::Load<RewardReceivedPopup>(path), Object());
    return popup.Get();
  };
  if (isAside_) return get(rewardAsidePopup, "Prefabs/RewardAsidePopup");
  return Screen::IsLandscape(Screen::Orientation())
             ? get(rewardReceivedLandscapePopup, "Prefabs/RewardReceivedLandscapePopup")
             : get(rewardReceivedPopup, "Prefabs/RewardReceivedPopup");
}

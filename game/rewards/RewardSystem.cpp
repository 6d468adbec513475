#include "game/rewards/RewardSystem.h"

#include "engine/platform/Window.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/widgets/NewsPlace.h"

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

// All of it is the player's already: no song has to begin behind a popup. What a scene had no time to tell, the
// next one does.
void RewardSystem::Wake() {
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    if (SceneController::IsSongScene(scene)) return HideAll();
    if (!IsShowing()) ShowRewardReceivedPopup();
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

static bool IsShown(const Ref<RewardReceivedPopup>& popup) { return popup && popup->IsActive(); }
bool RewardSystem::IsInFront() const {
  return IsShown(rewardReceivedPopup) || IsShown(rewardReceivedLandscapePopup);
}
bool RewardSystem::IsShowing() const { return IsInFront() || IsShown(rewardAsidePopup); }

RewardReceivedPopup* RewardSystem::GetRewardReceivedPopup() {
  const auto get = [](Ref<RewardReceivedPopup>& popup, const char* path, SceneObject& parent) {
    if (!popup) popup = Instantiate(Resources::Load<RewardReceivedPopup>(path), &parent);
    return popup.Get();
  };
  if (isAside_ && NewsPlace::ins)
    return get(rewardAsidePopup, "Prefabs/RewardAsidePopup", *NewsPlace::ins->Object());
  return Screen::IsLandscape(Screen::Orientation())
             ? get(rewardReceivedLandscapePopup, "Prefabs/RewardReceivedLandscapePopup", *Object())
             : get(rewardReceivedPopup, "Prefabs/RewardReceivedPopup", *Object());
}

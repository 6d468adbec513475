/*
 * Keeps received rewards in a queue and shows them one at a time on popups made when first needed.
 * Show puts entries at the front and starts unless a popup is in front already, while ShowLater
 * adds news that waits for a call to ShowRewardReceivedPopup. That call takes the front entry off
 * the queue and hands it to a popup. Hiding the popup moves on to the next entry, but one disabled
 * before it was read puts its entry back at the front.
 */
#include "game/rewards/RewardSystem.h"

#include <algorithm>
#include <ranges>

#include "engine/app/Engine.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/widgets/NewsPlace.h"

REGISTER(RewardReceivedPopup);
REGISTER(RewardSystem);

// ---- A card ------------------------------------------------------------------------------------------

// "First Catch, Clean Shirt, Sharp Ears +5"
static std::string TextOf(const std::vector<std::string>& feats) {
  // With five feats the text names the first three and ends in " +2"; with three or fewer nothing
  // is added.
  constexpr size_t kMost = 3;
  std::string text;
  for (const std::string& feat : feats | std::views::take(kMost)) text += (text.empty() ? "" : ", ") + feat;
  return feats.size() > kMost ? text + " +" + std::to_string(feats.size() - kMost) : text;
}

void RewardReceivedPopup::ShowRewardPopup(const RewardEntry& entry) {
  entry_ = entry;
  toRead_ = 1;
  container->SetActive(entry.HasPicture());
  rewardIcon->sprite = entry.entryIcon;
  rewardText->text = entry.message;
  numText->text = entry.amount > 0 ? "x" + std::to_string(entry.amount) : "";
  guideText->text = entry.detailText.empty() ? TextOf(entry.feats) : entry.detailText;
  Object()->SetActive(true);
}

void RewardReceivedPopup::Frame() {
  // Time runs only while the topmost object at the popup's centre lies below the popup in the
  // scene, so a card that something else covers still counts as unread.
  const SceneObject* top = UiPointer::ObjectAt(Object()->Rect()->ScreenRect().Center());
  if (top && top->IsBelow(Object())) toRead_ -= Time::realDelta;
}

void RewardReceivedPopup::Hide() {
  // Closing by hand counts as read. This must come before SetActive(false), since Disable would
  // otherwise queue the entry again.
  toRead_ = 0;
  Object()->SetActive(false);
  RewardSystem* rewards = RewardSystem::ins();
  // The chain stops at news, which waits for a quiet moment instead of following a popup that was
  // just closed.
  if (!rewards->pendingEntries.empty() && !rewards->pendingEntries[0].IsNews())
    rewards->ShowRewardReceivedPopup();
}

// Whoever went on too fast to read it is told once more.
void RewardReceivedPopup::Disable() {
  if (toRead_ > 0 && Engine::IsRunning()) RewardSystem::ins()->pendingEntries.push_front(entry_);
}

// ---- All of them -------------------------------------------------------------------------------------

// No song has to begin behind a popup.
void RewardSystem::Wake() {
  // Switching the popup off runs Disable, so an entry with reading time left returns to the queue
  // and isn't lost to the song.
  Scenes::OnLoaded().Add(Bind([this](const std::string& scene) {
    auto* popup = GetInChildren<RewardReceivedPopup>();
    if (popup && SceneController::IsSongScene(scene)) popup->Object()->SetActive(false);
  }));
}

void RewardSystem::Show(const std::vector<RewardEntry>& entries) {
  // New entries go before the waiting ones and keep their own order: A and B shown while C waits
  // give A, B, C.
  pendingEntries.insert(pendingEntries.begin(), entries.begin(), entries.end());
  if (!entries.empty() && !IsInFront()) ShowRewardReceivedPopup();
}

// All coins together, so that nobody has to thank for each.
void RewardSystem::ShowLater(const RewardEntry& news) {
  // Only coins that are news themselves are joined; coins queued through Show for a popup at once
  // keep their own entry.
  const auto coins = std::ranges::find_if(pendingEntries, [](const RewardEntry& entry) {
    return entry.IsNews() && entry.entryType == RewardType::GET_COIN;
  });
  if (news.entryType != RewardType::GET_COIN || coins == pendingEntries.end())
    return pendingEntries.push_back(news);
  // 50 coins waiting and 20 more become one entry of 70, with the feats of both behind one
  // another.
  coins->amount += news.amount;
  coins->feats.insert(coins->feats.end(), news.feats.begin(), news.feats.end());
}

void RewardSystem::ShowRewardReceivedPopup() {
  if (pendingEntries.empty()) return;
  // A copy, because pop_front destroys the element that a reference would point to.
  const RewardEntry entry = pendingEntries.front();
  pendingEntries.pop_front();
  if (RewardReceivedPopup* popup = GetRewardReceivedPopup(entry.IsNews())) popup->ShowRewardPopup(entry);
}

void RewardSystem::Forget() {
  // The popup goes first: its Disable may put an unread entry back, and the clear below then
  // removes that one too.
  if (auto* popup = GetInChildren<RewardReceivedPopup>()) popup->Object()->SetActive(false);
  pendingEntries.clear();
}

bool RewardSystem::IsInFront() const { return GetInChildren<RewardReceivedPopup>(); }
bool RewardSystem::IsShowing() const {
  return IsInFront() || (rewardAsidePopup && rewardAsidePopup->IsActive());
}

RewardReceivedPopup* RewardSystem::GetRewardReceivedPopup(bool isNews) {
  // Makes the popup only when its Ref is empty, and otherwise uses the same one again.
  const auto get = [](Ref<RewardReceivedPopup>& popup, const char* path, SceneObject& parent) {
    if (!popup) popup = Instantiate(Resources::Load<RewardReceivedPopup>(path), &parent);
    return popup.Get();
  };
  // The card aside hangs under NewsPlace and not under this object, whose children IsInFront
  // searches. News in a scene without such a place falls through to a popup in front.
  if (isNews && NewsPlace::ins)
    return get(rewardAsidePopup, "Prefabs/RewardAsidePopup", *NewsPlace::ins->Object());
  return Screen::IsLandscape(Screen::Orientation())
             ? get(rewardReceivedLandscapePopup, "Prefabs/RewardReceivedLandscapePopup", *Object())
             : get(rewardReceivedPopup, "Prefabs/RewardReceivedPopup", *Object());
}

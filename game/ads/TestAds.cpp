#include "game/ads/TestAds.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/services/RemoteValues.h"
#include "engine/ui/Text.h"

REGISTER(TestAdPage);

static bool HasReward(AdKind kind) {
  return kind == AdKind::Rewarded || kind == AdKind::RewardedInterstitial;
}

void TestAds::Install() {
  if (RemoteValues::Get("TESTADS", "1") != "0") AdNetwork::Use(std::make_unique<TestAds>());
}

TestAds::~TestAds() {
  if (page_) page_->onClose = {};
}

void TestAds::Load(AdKind kind) {
  const bool isPlain = kind == AdKind::Interstitial || kind == AdKind::LandscapeInterstitial;
  if (!HasReward(kind) && !(isPlain && RemoteValues::Get("TESTADS", "1") == "2"))
    return TellLater(kind, AdNews::LoadFailed, "there is no test ad of this kind");
  loaded_.insert(kind);
  TellLater(kind, AdNews::Loaded);
}

void TestAds::Show(AdKind kind) {
  const auto* original = Resources::Load<TestAdPage>("Prefabs/TestAd");
  if (!loaded_.erase(kind) || !original) return TellLater(kind, AdNews::FailedToShow, "it is not loaded");
  page_ = Instantiate(original);
  Scenes::KeepForever(page_->Object());
  page_->rewardHint->SetActive(HasReward(kind));
  page_->plainHint->SetActive(!HasReward(kind));
  page_->onClose = [this, kind](bool isSeen) {
    if (isSeen && HasReward(kind)) TellLater(kind, AdNews::Earned);
    TellLater(kind, AdNews::Closed);
  };
  TellLater(kind, AdNews::Opened);
}

void TestAdPage::Frame() {
  seconds -= Time::realDelta;  // the game may be paused
  countDown->text = std::to_string(int(std::ceil(std::max(seconds, 0.f))));
  if (seconds <= 0) Close();
}

void TestAdPage::Close() {
  if (const auto report = std::exchange(onClose, {})) report(seconds <= 0);
  DestroyLater(Object());
}

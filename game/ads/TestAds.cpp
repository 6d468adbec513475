/*
 * Plays the part of an ad network with a page that counts down and a strip for banners. Results
 * aren't returned: TellLater passes them on as news, such as Loaded, Opened, Earned and Closed.
 * Page and strip are kept across scenes and report back through callbacks that TestAds sets on
 * them.
 */
#include "game/ads/TestAds.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/Resources.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/services/RemoteValues.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"

REGISTER(TestAdPage);
REGISTER(TestAdBanner);

static bool HasReward(AdKind kind) {
  return kind == AdKind::Rewarded || kind == AdKind::RewardedInterstitial;
}
static bool IsBanner(AdKind kind) { return kind == AdKind::Banner || kind == AdKind::BannerNoRefresh; }

void TestAds::Install() {
  if (RemoteValues::Get("TESTADS", "1") != "0") AdNetwork::Use(std::make_unique<TestAds>());
}

// The callbacks hold `this`, and page and strip may outlive it; if they weren't cleared, a late
// tap would reach a destroyed object.
TestAds::~TestAds() {
  if (page_) page_->onClose = {};
  if (banner_) banner_->onClick = {};
}

void TestAds::Load(AdKind kind) {
  if (!HasReward(kind) && RemoteValues::Get("TESTADS", "1") != "2")
    return TellLater(kind, AdNews::LoadFailed, "there is no test ad of this kind");
  loaded_.insert(kind);
  TellLater(kind, AdNews::Loaded);
}

void TestAds::Show(AdKind kind) {
  if (IsBanner(kind)) return ShowBanner(kind);
  const auto* original = Resources::Load<TestAdPage>("Prefabs/TestAd");
  // erase uses the load up, so each page that is shown needs a Load of its own.
  if (!loaded_.erase(kind) || !original) return TellLater(kind, AdNews::FailedToShow, "it is not loaded");
  page_ = Instantiate(original);
  Scenes::KeepForever(page_->Object());
  page_->rewardHint->SetActive(HasReward(kind));
  page_->plainHint->SetActive(!HasReward(kind));
  page_->onClose = [this, kind](bool isSeen) {
    // Earned is told before Closed; a page that is closed early tells Closed alone.
    if (isSeen && HasReward(kind)) TellLater(kind, AdNews::Earned);
    TellLater(kind, AdNews::Closed);
  };
  TellLater(kind, AdNews::Opened);
}

// ---- At the foot of the screen -----------------------------------------------------------------------

void TestAds::ShowBanner(AdKind kind) {
  if (!banner_) {
    banner_ = Instantiate(Resources::Load<TestAdBanner>("Prefabs/TestAdBanner"));
    if (!banner_) return;
    Scenes::KeepForever(banner_->Object());
    // Reads the kind at the time of the tap, since one strip serves both banner kinds.
    banner_->onClick = [this] { TellLater(banner_->kind, AdNews::Clicked); };
  }
  banner_->kind = kind;
  banner_->Object()->SetActive(true);
  banner_->Frame();
}

void TestAds::Hide(AdKind banner) {
  if (banner_ && banner_->kind == banner) banner_->Object()->SetActive(false);
}

// Lower where the screen is low.
Vec2 TestAds::Size(AdKind) const {
  const float width = float(Screen::Width()), height = float(Screen::Height());
  // At 1080 x 1920 this is min(120, 192) = 120 pixels, at 1920 x 1080 min(213.3, 108) = 108.
  return {width, std::round(std::min(width / 9, height / 10))};
}

void TestAdBanner::Frame() {
  UiRect& strip = UiRect::Of(*Object()->Find("Strip"));
  strip.SetSizeDelta({0, AdNetwork::Get().Size(kind).y / Get<Canvas>()->ScaleFactor()});
}

void TestAdBanner::Click() {
  if (onClick) onClick();
}

// ---- On the whole screen -----------------------------------------------------------------------------

void TestAdPage::Frame() {
  seconds -= Time::realDelta;  // the game may be paused
  countDown->text = std::to_string(int(std::ceil(std::max(seconds, 0.f))));
  if (seconds <= 0) Close();
}

void TestAdPage::Close() {
  // Taking onClose out first lets the page report just once, even if Close is called again before
  // the object is gone.
  if (const auto report = std::exchange(onClose, {})) report(seconds <= 0);
  DestroyLater(Object());
}

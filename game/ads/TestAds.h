#pragma once
// Ads for a game that has none: a plain page counts down, then reports as a real ad would. So whatever is to
// be had for an ad can be had.

#include <functional>
#include <set>

#include "engine/scene/Component.h"
#include "engine/services/AdNetwork.h"

class TestAdBanner;
class TestAdPage;
class Text;

class TestAds : public AdNetwork {
 public:
  // By the value "TESTADS" of assets/settings/remote.json: 0 for no ads at all, 1 for those that earn
  // something, 2 also for those between two things, when the game opens, and at the foot of the screen.
  static void Install();
  ~TestAds() override;

  void Load(AdKind kind) override;
  bool CanShow(AdKind kind) const override { return loaded_.contains(kind); }
  void Show(AdKind kind) override;
  void Hide(AdKind banner) override;
  Vec2 Size(AdKind banner) const override;

 private:
  void ShowBanner(AdKind kind);

  std::set<AdKind> loaded_;
  Ref<TestAdPage> page_;
  Ref<TestAdBanner> banner_;
};

// The page. Whoever closes it early gets no reward.
class TestAdPage : public Component {
 public:
  Ref<Text> countDown;
  Ref<SceneObject> rewardHint, plainHint;
  float seconds = 5;
  std::function<void(bool isSeen)> onClose;

  void Frame() override;
  void Close();

  FIELDS(countDown, rewardHint, plainHint, seconds)
  ACTIONS(Close)
};

// The strip at the foot of the screen.
class TestAdBanner : public Component {
 public:
  AdKind kind = AdKind::Banner;
  std::function<void()> onClick;

  void Frame() override;
  void Click();

  ACTIONS(Click)
};

#pragma once
// Whoever supplies ads. An ad is loaded, then shown once; a banner stays until it is hidden.

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"

NAMED_ENUM(AdKind, Banner, BannerNoRefresh, Interstitial, LandscapeInterstitial, Rewarded,
           RewardedInterstitial, AppOpen)
// An ad that was shown ends with Closed or FailedToShow; Earned comes before that.
NAMED_ENUM(AdNews, Loaded, LoadFailed, Opened, Earned, Closed, FailedToShow, Clicked)

class AdNetwork {
 public:
  virtual ~AdNetwork() = default;

  virtual void Start(const std::string& /*appId*/) {}  // before any is loaded
  virtual void Load(AdKind kind) = 0;
  virtual bool CanShow(AdKind kind) const = 0;
  virtual void Show(AdKind kind) = 0;
  virtual void Hide(AdKind banner) = 0;
  virtual Vec2 Size(AdKind banner) const = 0;  // in pixels of the screen
  virtual void SetVolume(float /*volume*/) {}

  // Always in the game, and never before the call that led to it has returned. The text says why something
  // failed.
  std::function<void(AdKind, AdNews, const std::string&)> onNews;

  // The one in use: at first one that has no ads.
  static AdNetwork& Get();
  static void Use(std::unique_ptr<AdNetwork> network);
  static std::unique_ptr<AdNetwork> Take();  // to build another one upon it

 protected:
  // At the start of the next frame.
  void TellLater(AdKind kind, AdNews news, std::string reason = {});

 private:
  struct Life {};
  std::shared_ptr<Life> life_ = std::make_shared<Life>();
};

class NoAds : public AdNetwork {
 public:
  void Load(AdKind kind) override { TellLater(kind, AdNews::LoadFailed, "there are no ads"); }
  bool CanShow(AdKind) const override { return false; }
  void Show(AdKind kind) override { TellLater(kind, AdNews::FailedToShow, "there are no ads"); }
  void Hide(AdKind) override {}
  Vec2 Size(AdKind) const override { return {}; }
};

// Has ads of the kinds in `available`; the test says what the player does.
class ScriptedAds : public AdNetwork {
 public:
  std::set<AdKind> available;
  std::vector<AdKind> shown;
  Vec2 bannerSize = {540, 84};

  void Close(bool earned = false);  // the newest one
  void Click(AdKind kind) { TellLater(kind, AdNews::Clicked); }

  void Load(AdKind kind) override;
  bool CanShow(AdKind kind) const override { return loaded_.contains(kind); }
  void Show(AdKind kind) override;
  void Hide(AdKind) override {}
  Vec2 Size(AdKind) const override { return bannerSize; }

 private:
  std::set<AdKind> loaded_;
};

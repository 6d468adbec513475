#pragma once

#include <memory>
#include <set>

#include "engine/services/AdNetwork.h"

// Serves all ads through a mediation network, which has fewer kinds: rewarded videos also stand in for
// rewarded breaks, and its breaks fit the screen however it is held.
class AdsSelfMediation : public AdNetwork {
 public:
  explicit AdsSelfMediation(std::unique_ptr<AdNetwork> network);

  void Start(const std::string& appId) override { network_->Start(appId); }
  void Load(AdKind kind) override;
  bool CanShow(AdKind kind) const override { return network_->CanShow(Served(kind)); }
  void Show(AdKind kind) override;
  void Hide(AdKind banner) override { network_->Hide(banner); }
  Vec2 Size(AdKind banner) const override { return network_->Size(banner); }
  void SetVolume(float volume) override { network_->SetVolume(volume); }

 private:
  static AdKind Served(AdKind kind);
  void OnNetworkNews(AdKind served, AdNews news, const std::string& reason);

  std::unique_ptr<AdNetwork> network_;
  std::set<AdKind> loading_;         // as they were asked for
  AdKind shown_ = AdKind::Rewarded;  // the one that covers the screen, or did last
};

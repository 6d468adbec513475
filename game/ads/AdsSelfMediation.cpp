/*
 * Passes ad calls on to a wrapped network with the kinds reduced to those it has, and translates
 * its news back: loads by loading_, the rest by shown_.
 */
#include "game/ads/AdsSelfMediation.h"

#include <utility>

#include "engine/core/Log.h"

AdsSelfMediation::AdsSelfMediation(std::unique_ptr<AdNetwork> network) : network_(std::move(network)) {
  network_->onNews = [this](AdKind served, AdNews news, const std::string& reason) {
    OnNetworkNews(served, news, reason);
  };
}

AdKind AdsSelfMediation::Served(AdKind kind) {
  if (kind == AdKind::RewardedInterstitial) return AdKind::Rewarded;
  if (kind == AdKind::LandscapeInterstitial) return AdKind::Interstitial;
  return kind;
}

void AdsSelfMediation::Load(AdKind kind) {
  loading_.insert(kind);
  network_->Load(Served(kind));
}

void AdsSelfMediation::Show(AdKind kind) {
  shown_ = kind;
  network_->Show(Served(kind));
}

void AdsSelfMediation::OnNetworkNews(AdKind served, AdNews news, const std::string& reason) {
  if (served == AdKind::Rewarded && news == AdNews::FailedToShow)
    Log::Error("Rewarded ad failed to show with error: " + reason);
  if (!onNews) return;
  // With LandscapeInterstitial shown, news of Interstitial is reported as landscape.
  if (news != AdNews::Loaded && news != AdNews::LoadFailed)
    return onNews(Served(shown_) == served ? shown_ : served, news, reason);
  // One load may answer several waiting kinds. The loop runs over a copy, and each kind is erased
  // first, because onNews may call Load again.
  for (const AdKind kind : std::set(loading_)) {
    if (Served(kind) != served) continue;
    loading_.erase(kind);
    onNews(kind, news, reason);
  }
}

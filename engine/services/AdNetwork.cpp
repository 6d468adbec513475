/*
 * Keeps the ad network in use and holds its news back until the Devices stage, so a listener hears
 * nothing while the call that caused the news is still running. Each waiting piece of news checks
 * that its network still lives. The scripted network sends its results down this same path.
 */
#include "engine/services/AdNetwork.h"

#include <utility>

#include "engine/core/Stage.h"

namespace {

std::unique_ptr<AdNetwork> inUse;
std::vector<std::function<void()>> later;

OnStage tell(Stage::Devices, [] {
  // The list is emptied before the first call, so news that a listener causes waits for the next
  // round instead of changing the list being walked.
  for (const auto& news : std::exchange(later, {})) news();
});
OnReset reset([] {
  later.clear();
  inUse.reset();
});

bool IsBanner(AdKind kind) { return kind == AdKind::Banner || kind == AdKind::BannerNoRefresh; }

}  // namespace

AdNetwork& AdNetwork::Get() {
  if (!inUse) inUse = std::make_unique<NoAds>();
  return *inUse;
}

void AdNetwork::Use(std::unique_ptr<AdNetwork> network) {
  if (inUse) network->onNews = inUse->onNews;
  inUse = std::move(network);
}

std::unique_ptr<AdNetwork> AdNetwork::Take() {
  Get();
  return std::exchange(inUse, std::make_unique<NoAds>());
}

void AdNetwork::TellLater(AdKind kind, AdNews news, std::string reason) {
  // The weak pointer expires with the network, so `this` is not touched after its end.
  later.push_back([this, life = std::weak_ptr(life_), kind, news, reason = std::move(reason)] {
    if (!life.expired() && onNews) onNews(kind, news, reason);
  });
}

void ScriptedAds::Load(AdKind kind) {
  const bool isThere = available.contains(kind);
  if (isThere) loaded_.insert(kind);
  TellLater(kind, isThere ? AdNews::Loaded : AdNews::LoadFailed);
}

void ScriptedAds::Show(AdKind kind) {
  if (!CanShow(kind)) return TellLater(kind, AdNews::FailedToShow, "it is not loaded");
  if (!IsBanner(kind)) loaded_.erase(kind);
  shown.push_back(kind);
  TellLater(kind, AdNews::Opened);
}

// Needs an earlier Show, since it reads the newest entry of `shown`.
void ScriptedAds::Close(bool earned) {
  if (earned) TellLater(shown.back(), AdNews::Earned);
  TellLater(shown.back(), AdNews::Closed);
}

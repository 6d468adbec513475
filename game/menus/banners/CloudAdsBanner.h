#pragma once
// A promotional banner as it is shown, made of what the backend or the song catalogue says.

#include <optional>
#include <string>
#include <vector>

#include "game/ads/MatchedGameEventModel.h"
#include "game/save/RawCloudAdsBanner.h"

NAMED_ENUM(AdsBannerKind, EmptyBanner, HomeAdsBanner, HomeFullscreenAdsBanner, SupportAdsBanner,
           ForceUpdateAdsBanner, LocalAdsBanner)

struct CloudAdsBanner {
  AdsBannerKind kind = AdsBannerKind::EmptyBanner;
  std::string Id, AdsId;
  std::string Content, Description;
  std::string GameUrl;
  std::string IconUrl, BackgroundUrl;
  std::string screenId, screenType;    // a week, mod or event, and a screen of the hub
  std::string GameVersion, PackageId;  // of the version to update to

  CloudAdsBanner() = default;
  explicit CloudAdsBanner(const RawCloudAdsBanner& raw);

  // What the page in the shop belongs to; empty when the address is none of a shop.
  std::string GetTargetPackageId() const;
  // Where in this game it leads; none when it leads out of it.
  std::optional<MatchedGameEventModel> GetTargetScreen() const;
  bool NeedsUpdate() const;
  bool IsNotClicked() const;
  void OnClick() const;
};

using Banners = std::vector<CloudAdsBanner>;

bool IsExpired(const CloudAdsBannerCollection& collection);
// Those of the kind; what the player has tapped before comes last.
Banners GetBanners(const CloudAdsBannerCollection& collection, AdsBannerKind kind);

/*
 * Turns a raw banner record into the banner the menus show, and answers where it leads, whether it
 * asks for an update and whether it was tapped. The constructor settles the kind first, and a
 * record of an unknown kind keeps all its other fields blank. GetBanners builds its list afresh
 * from the collection and orders it by the taps that AdsBannerStorage holds, so the order can
 * differ from one call to the next. IsExpired decides whether a kept collection may still be used.
 */
#include "game/menus/banners/CloudAdsBanner.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"
#include "engine/net/Url.h"
#include "engine/services/Device.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/online/services/AdsBannerServiceClient.h"
#include "game/save/AdsBannerStorage.h"
#include "game/save/StoredDate.h"

namespace {

AdsBannerKind KindOf(const std::string& adsId) {
  static const std::map<std::string, AdsBannerKind> kKinds = {
      {"home-banner", AdsBannerKind::HomeAdsBanner},
      {"home-fullscreen", AdsBannerKind::HomeFullscreenAdsBanner},
      {"support", AdsBannerKind::SupportAdsBanner},
      {"force-update", AdsBannerKind::ForceUpdateAdsBanner},
      {"local", AdsBannerKind::LocalAdsBanner}};
  const auto kind = kKinds.find(adsId);
  if (kind != kKinds.end()) return kind->second;
  Log::Warning("No kind of banner is called \"" + adsId + "\"");
  return AdsBannerKind::EmptyBanner;
}

// A sign's number, in so many hexadecimal digits.
std::optional<char16_t> ReadNumber(const std::string& digits, size_t count) {
  unsigned number = 0;
  const char* end = digits.data() + digits.size();
  const bool isWhole = std::from_chars(digits.data(), end, number, 16).ptr == end;
  return isWhole && digits.size() == count ? std::optional(char16_t(number)) : std::nullopt;
}

// Makers write "\n" for a new line, and "\u2665" for what their keyboards lack.
std::string Unescape(const std::string& text) {
  static const std::map<char16_t, char16_t> kSigns = {{'n', '\n'}, {'t', '\t'}, {'r', '\r'}};
  static const std::map<char16_t, size_t> kDigits = {{'x', 2}, {'u', 4}};
  const std::u16string escaped = ToUtf16(text);  // a sign beyond these takes two escapes
  std::u16string plain;
  for (size_t i = 0; i < escaped.size(); ++i) {
    // A backslash at the very end has nothing to escape and stays as it is.
    if (escaped[i] != '\\' || i + 1 == escaped.size()) {
      plain += escaped[i];
      continue;
    }
    const char16_t kind = escaped[++i];
    const size_t count = kDigits.contains(kind) ? kDigits.at(kind) : 0;
    // For a kind without digits the count is 0, and ReadNumber takes empty text for a whole number
    // 0. Without count > 0, "\n" would become a null sign.
    if (const auto sign = ReadNumber(ToUtf8(escaped.substr(i + 1, count)), count); count > 0 && sign) {
      plain += *sign;
      i += count;
    } else {
      plain += kSigns.contains(kind) ? kSigns.at(kind) : kind;
    }
  }
  return ToUtf8(plain);
}

}  // namespace

CloudAdsBanner::CloudAdsBanner(const RawCloudAdsBanner& raw) : kind(KindOf(raw.adsId)) {
  if (kind == AdsBannerKind::EmptyBanner) return;
  Id = raw.id;
  AdsId = raw.adsId;
  Content = Unescape(raw.text);
  Description = raw.description;
  GameUrl = raw.url;
  IconUrl = raw.imageUrl;
  BackgroundUrl = raw.bgUrl;
  screenId = raw.screenId;
  screenType = NameOf(ModeSelectScreen(raw.screenType));
  if (kind != AdsBannerKind::ForceUpdateAdsBanner) return;
  GameVersion = raw.gameVersion;
  PackageId = raw.gamePackageIds.empty() ? "" : raw.gamePackageIds[0];
}

std::string CloudAdsBanner::GetTargetPackageId() const {
  // An address that ends in "?id=com.a.b" gives "com.a.b".
  for (const auto& [name, value] : Url::Query(GameUrl))
    if (name == "id") return value;
  return "";
}

std::optional<MatchedGameEventModel> CloudAdsBanner::GetTargetScreen() const {
  const bool isOwn = kind == AdsBannerKind::LocalAdsBanner || GameUrl.empty();
  if (isOwn && !screenId.empty()) return {{screenType, screenId}};
  // A link to the shop page of the running game stays inside and opens free play; screenId may be
  // empty here.
  if (GetTargetPackageId() == Device().packageId) return {{NameOf(ModeSelectScreen::FreePlay), screenId}};
  return {};
}

bool CloudAdsBanner::NeedsUpdate() const {
  return kind == AdsBannerKind::ForceUpdateAdsBanner && PackageId == Device().packageId &&
         GameVersion != Device().version;
}

bool CloudAdsBanner::IsNotClicked() const { return !AdsBannerStorage::IsBannerClicked(Id); }

void CloudAdsBanner::OnClick() const {
  if (kind == AdsBannerKind::ForceUpdateAdsBanner) return AdsBannerServiceClient::OnBannerClicked(Id);
  // Not marked, so a local banner with a screen isn't moved behind the others by a tap.
  if (kind == AdsBannerKind::LocalAdsBanner && !screenId.empty()) return;
  AdsBannerStorage::MarkBannerClicked(Id);
}

bool IsExpired(const CloudAdsBannerCollection& collection) {
  const auto hours = HoursSince(collection.savedDate, DateTime::Now());
  DebugLog::Log("Saved date: " + collection.savedDate + " hours ago " + ToText(float(hours.value_or(-1))) +
                " CLOUD ADS HOURS EXPIRED : " + std::to_string(GameConfig::CLOUD_ADS_BANNER_EXPIRED_HOURS));
  // Without a value for the hours the collection counts as expired, and so it does at exactly the
  // limit.
  return !hours || *hours >= GameConfig::CLOUD_ADS_BANNER_EXPIRED_HOURS;
}

Banners GetBanners(const CloudAdsBannerCollection& collection, AdsBannerKind kind) {
  Banners banners;
  for (const RawCloudAdsBanner& raw : collection.banners)
    if (CloudAdsBanner banner(raw); banner.kind == kind) banners.push_back(std::move(banner));
  // Stable, so both groups keep the order of the collection: A, B, C with A tapped becomes B, C,
  // A.
  std::ranges::stable_partition(banners, &CloudAdsBanner::IsNotClicked);
  return banners;
}

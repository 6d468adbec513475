/*
 * Stores taps and views of banners, the last banner list and the time of the last report, all in
 * the preferences. Taps and views go through Count, which reads the stored counters, raises one
 * field and writes them back. TakeBannerCounters hands them over and clears them, while the mark
 * that a banner was clicked has its own key and outlasts that.
 */
#include "game/save/AdsBannerStorage.h"

#include <algorithm>

#include "engine/storage/JsonFields.h"
#include "engine/storage/Preferences.h"
#include "game/save/RawCloudAdsBanner.h"
#include "game/save/StoredAnswer.h"
#include "game/save/StoredDate.h"

namespace {

constexpr const char* kCounters = "GetBannerCounters_key";
constexpr const char* kBanners = "AdsBannersCacheKey";
constexpr const char* kSubmitted = "SaveBannerEventSubmittionDate_Key";
constexpr size_t kMostCounters = 100;

struct Counters {
  std::vector<BannerCounter> bannerCounters;
  FIELDS(bannerCounters)
};

// The field to raise is passed as a member pointer, so taps and views share this code. An id that
// is twice in the list is counted twice.
void Count(const std::vector<std::string>& bannerIds, int BannerCounter::*field) {
  Counters counters{AdsBannerStorage::GetBannerCounters()};
  auto& all = counters.bannerCounters;
  for (const std::string& id : bannerIds) {
    auto counter = std::find_if(all.begin(), all.end(), [&id](const auto& c) { return c.bannerId == id; });
    // Inserting may move the elements, so the iterator is taken anew from insert.
    if (counter == all.end()) counter = all.insert(all.end(), {id});
    ++((*counter).*field);
  }
  // Cuts at the end, where new banners are added: with 100 stored, a 101st is dropped again, while
  // the first 100 go on counting.
  if (all.size() > kMostCounters) all.resize(kMostCounters);
  Preferences::SetText(kCounters, ToJson(counters).Print({.indented = true}));
}

}  // namespace

void AdsBannerStorage::MarkBannerClicked(const std::string& bannerId) {
  Preferences::SetInt("BannerClickedKey_" + bannerId, 1);
  Count({bannerId}, &BannerCounter::clicked);
}
bool AdsBannerStorage::IsBannerClicked(const std::string& bannerId) {
  return Preferences::GetInt("BannerClickedKey_" + bannerId) > 0;
}
void AdsBannerStorage::CountBannerViews(const std::vector<std::string>& bannerIds) {
  Count(bannerIds, &BannerCounter::viewed);
}

std::vector<BannerCounter> AdsBannerStorage::GetBannerCounters() {
  Counters counters;
  FromJson(Json::Parse(Preferences::GetText(kCounters)), counters);
  return counters.bannerCounters;
}
std::vector<BannerCounter> AdsBannerStorage::TakeBannerCounters() {
  auto counters = GetBannerCounters();
  // From here on the caller holds the only copy.
  Preferences::Delete(kCounters);
  return counters;
}

CloudAdsBannerCollection AdsBannerStorage::GetCachedBanners() {
  CloudAdsBannerCollection banners;
  FromJson(Json::Parse(Preferences::GetText(kBanners)), banners);
  return banners;
}
void AdsBannerStorage::SetCachedBanners(const CloudAdsBannerCollection& banners) {
  StoreAnswer(kBanners, ToJson(banners).Print({.indented = true}));
}

void AdsBannerStorage::SetBannerEventSubmissionNow() {
  Preferences::SetText(kSubmitted, ToStoredDate(DateTime::UtcNow()));
}
bool AdsBannerStorage::IsBannerEventSubmissionDue() {
  const auto hours = HoursSince(Preferences::GetText(kSubmitted), DateTime::UtcNow());
  // Due as well when no date can be read. After exactly 24 hours it isn't due yet, after 24.5 it
  // is.
  return !hours || *hours > 24;
}

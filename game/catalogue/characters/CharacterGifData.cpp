/*
 * Reads, checks and writes the JSON records of GIF characters, and finds or downloads their
 * pictures. LoadById flags held-note animations that merely repeat a sung one, and ToJson leaves
 * flagged ones out, so Save writes the record without them. Fetch turns an address into a file
 * path, while IsDownloaded judges by the same expiry hours without downloading.
 */
#include "game/catalogue/characters/CharacterGifData.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"

bool CharacterGifData::IsLocal(const std::string& url) {
  return url.starts_with("file:") || url.starts_with("jar:file:");
}

static std::string FileOf(const std::string& id) { return Files::Data() + "/characters/gif/" + id + ".json"; }

// As the game adds it: a note is held as it is sung.
static bool IsAsSung(const GifAnimation& held, const CharacterGifData& data) {
  // "SingLongStart0" is compared with "Sing0". Only the look counts, as the names must differ; a
  // held animation with a picture or offset of its own stays the maker's.
  constexpr std::string_view kHold = "SingLongStart";
  const bool isHold = held.name.starts_with(kHold);
  const GifAnimation* sung = isHold ? data.Find("Sing" + held.name.substr(kHold.size())) : nullptr;
  const auto look = [](const GifAnimation& one) {
    return std::tie(one.url, one.speed, one.scale, one.xOffset, one.yOffset);
  };
  return sung && look(held) == look(*sung);
}

std::optional<CharacterGifData> CharacterGifData::LoadById(const std::string& id) {
  // An id that isn't a plain name never becomes a path to read; it counts as not found.
  const auto text = Files::IsPlainName(id) ? Files::Read(FileOf(id)) : std::nullopt;
  if (text) {
    CharacterGifData data = FromJson(*text);
    for (GifAnimation& one : data.animations)
      one.isAdded = IsAsSung(one, data);  // earlier versions kept these
    return data;
  }
  DebugLog::LogWarning("CharacterGifData not found at " + FileOf(id));
  return {};
}

CharacterGifData CharacterGifData::FromJson(const std::string& text) {
  CharacterGifData data;
  ::FromJson(Json::Parse(text), data);
  return data;
}

std::optional<CharacterGifData> CharacterGifData::FromJson(const std::string& text, std::string& error) {
  error.clear();
  const Json json = Json::Parse(text, &error);
  // Text such as "[1]" can parse and still be no record. Each check runs only while `error` is
  // empty, so the first reason is the one reported.
  if (error.empty() && !json.IsObject()) error = "it is no record in braces";
  CharacterGifData data;
  ::FromJson(json, data);
  constexpr size_t kMostAnimations = 200;
  if (error.empty() && data.animations.size() > kMostAnimations) error = "it has too many animations";
  return error.empty() ? std::optional(std::move(data)) : std::nullopt;
}

std::string CharacterGifData::ToJson() const {
  // isAdded isn't among the FIELDS and would be lost in the JSON, so flagged animations are
  // dropped here, from a copy.
  CharacterGifData record = *this;
  std::erase_if(record.animations, [](const GifAnimation& animation) { return animation.isAdded; });
  return ::ToJson(record).Print({.indented = true});
}

bool CharacterGifData::Save() const {
  // The list of own characters is joined with commas, so an id like "a,b" would come back as two.
  const bool canBeListed = id.find(',') == id.npos;  // see OwnCharacters
  if (Files::IsPlainName(id) && canBeListed) return Files::Write(FileOf(id), ToJson());
  Log::Error("can't save a character under the name \"" + id + "\"");
  return false;
}

// The address is taken by value, because the routine may outlive the caller's string.
Routine<std::string> CharacterGifData::Fetch(std::string url) {
  if (url.empty()) co_return std::string();
  if (IsLocal(url)) {
    const std::string file = Files::FromAddress(url).value_or("");
    if (Files::Exists(file)) co_return file;
    DebugLog::LogError("There is no file " + url);
    co_return std::string();
  }
  const AssetDownload what{.url = url,
                           .path = FileDownloaderServiceClient::GetLocalPath(url),
                           .cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA),
                           .check = &AssetServiceClient::CheckPicture,
                           .patience = 10};
  const AssetDownloadResult result = co_await AssetServiceClient::Download(what);
  if (result.isGood) co_return what.path;
  co_return std::string();
}

void ICloudAsset::DeleteCachedFile() const { FileDownloaderServiceClient::DeleteCachedFile(CloudAssetUrl()); }

void CharacterGifData::DeleteCachedGifs() const {
  for (const GifAnimation& animation : animations) animation.DeleteCachedFile();
}

// The first of several with the same name wins. The pointer leads into `animations` and is good
// only until that list changes.
const GifAnimation* CharacterGifData::Find(const std::string& animation) const {
  const auto found = std::ranges::find(animations, animation, &GifAnimation::name);
  return found == animations.end() ? nullptr : &*found;
}

// An animation without an address has nothing to fetch and counts as there, so a character with no
// animations does too. Health icons aren't looked at.
bool CharacterGifData::IsDownloaded() const {
  return std::ranges::all_of(animations, [](const GifAnimation& animation) {
    return animation.url.empty() || IsLocal(animation.url) ||
           FileDownloaderServiceClient::IsCached(animation.url,
                                                 float(GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA));
  });
}

// A list of any length but two gives the default position.
Vec2 CharacterGifData::FootPosition() const {
  return footPosition.size() == 2 ? Vec2{footPosition[0], footPosition[1]} : Vec2{};
}

bool CharacterGifData::isGFOnly() const { return !Find("Sing0"); }

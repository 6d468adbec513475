#include "game/catalogue/characters/CharacterGifData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/online/FileDownloaderServiceClient.h"

static std::string FileOf(const std::string& id) { return Files::Data() + "/characters/gif/" + id + ".json"; }

std::optional<CharacterGifData> CharacterGifData::LoadById(const std::string& id) {
  const auto text = Files::IsPlainName(id) ? Files::Read(FileOf(id)) : std::nullopt;
  if (text) return FromJson(*text);
  DebugLog::LogWarning("CharacterGifData not found at " + FileOf(id));
  return {};
}

CharacterGifData CharacterGifData::FromJson(const std::string& text) {
  CharacterGifData data;
  ::FromJson(Json::Parse(text), data);
  return data;
}

std::string CharacterGifData::ToJson() const { return ::ToJson(*this).Print({.indented = true}); }

void CharacterGifData::Save() const {
  if (Files::IsPlainName(id)) {
    Files::Write(FileOf(id), ToJson());
  } else {
    Log::Error("can't save a character under the name \"" + id + "\"");
  }
}

void CharacterGifData::DeleteCachedGifs() const {
  for (const GifAnimation& animation : animations)
    FileDownloaderServiceClient::DeleteCachedFile(animation.url);
}

bool CharacterGifData::IsDownloaded() const {
  return std::ranges::all_of(animations, [](const GifAnimation& animation) {
    return animation.url.empty() || FileDownloaderServiceClient::IsCached(
                                        animation.url, float(GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA));
  });
}

Vec2 CharacterGifData::FootPosition() const {
  return footPosition.size() == 2 ? Vec2{footPosition[0], footPosition[1]} : Vec2{};
}

bool CharacterGifData::isGFOnly() const {
  return std::ranges::none_of(animations,
                              [](const GifAnimation& animation) { return animation.name == "Sing0"; });
}

/*
 * Reads lists of web games, finds where their pages lie, downloads them and interprets the
 * addresses they call. PathOf decides for the others: an empty path means that there is nothing to
 * download and nothing available. The functions keep no state between calls.
 */
#include "game/loopmixer/pages/WebGames.h"

#include <memory>

#include "engine/core/Numbers.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"

std::vector<Html5GameData> WebGames::Read(const std::string& text) {
  std::vector<Html5GameData> games;
  const Json list = Json::Parse(text);
  const auto add = [&games](const Json& json) { FromJson(json, games.emplace_back()); };
  // The list may be an object or an array: {"a": {...}} and [{...}] both give one game, and the
  // names of an object's members are dropped.
  for (const JsonMember& member : list.Members()) add(member.value);
  for (const Json& item : list.Items()) add(item);
  return games;
}

std::string WebGames::PathOf(const Html5GameData& game) {
  if (game.isStreamming) return Files::FromAddress("jar:file://!/assets/" + game.fileUrl).value_or("");
  return Url::IsWeb(game.fileUrl) ? FileDownloaderServiceClient::GetLocalPath(game.fileUrl) : "";
}

bool WebGames::IsAvailable(const Html5GameData& game) {
  const std::string path = PathOf(game);
  return !path.empty() && Files::Exists(path);
}

Routine<bool> WebGames::Download(Html5GameData game) {
  AssetDownload page;
  page.url = game.fileUrl;
  page.path = PathOf(game);
  page.cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
  // Nothing to fetch also counts as true, so callers still check for the page itself.
  if (page.path.empty() || game.isStreamming) co_return true;
  // Shared by the callbacks and this routine, so the flag lives as long as any of them holds it.
  const auto isCancelled = std::make_shared<bool>(false);
  page.isCancelled = [isCancelled] { return *isCancelled; };
  page.onProgress = [isCancelled](float share) {
    const std::string percent = std::to_string(TruncToInt(share * 100));
    SceneLoading::Instance()->ShowCustomLoadingTextWithSkipButton(
        TextUtil::Fill("{0}...{1}%", {Translated("Downloading map"), percent}),
        [isCancelled] { *isCancelled = true; }, false, "Cancel");
  };
  co_await AssetServiceClient::Download(page);
  SceneLoading::Instance()->HideSkipButton();
  co_return !*isCancelled;
}

std::string WebGames::ActionOf(const std::string& url) {
  constexpr std::string_view kScheme = "tunefray://";
  if (!url.starts_with(kScheme)) return "";
  // After the 11 characters of the scheme, "tap?x=1" has its "?" at 14, and 14 - 11 = 3 leaves
  // "tap". Without a separator the count becomes huge and substr stops at the end of the text.
  return url.substr(kScheme.size(), url.find_first_of("/?#", kScheme.size()) - kScheme.size());
}

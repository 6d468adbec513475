/*
 * Works through a queue of wanted songs and characters, one at a time. The public calls for the
 * queue only append an entry; Frame starts the first one when no routine is running. That entry
 * stays at the front while it is fetched, which is how the duplicate checks still find it, and it
 * leaves the queue whether it succeeded or not. Songs go to AssetDeliveryDownload, characters
 * through Fetch, which also works without the queue.
 */
#include "game/catalogue/packs/DownloadManager.h"

#include <algorithm>

#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/online/AssetServiceClient.h"
#include "game/online/FileDownloaderServiceClient.h"

REGISTER(DownloadManager);

namespace {

// Turns both callbacks into one that takes a bool, so that the queue needn't know what kind of
// item it reports on. An empty callback is skipped, as calling an empty std::function would throw.
template <class T>
std::function<void(bool)> Either(T item, std::function<void(T)> onSuccess, std::function<void(T)> onFailure) {
  return [=](bool isGood) {
    if (const auto& call = isGood ? onSuccess : onFailure) call(item);
  };
}

// Of a character made of GIFs, only these are far away.
Routine<bool> FetchPictures(CharacterGifData character) {
  for (const GifAnimation& animation : character.animations) {
    if (animation.url.empty() || CharacterGifData::IsLocal(animation.url)) continue;
    const AssetDownload picture{.url = animation.url,
                                .path = FileDownloaderServiceClient::GetLocalPath(animation.url),
                                .cachedHours = float(GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA),
                                .check = &AssetServiceClient::CheckPicture};
    const AssetDownloadResult fetched = co_await AssetServiceClient::Download(picture);
    // One failed picture fails the whole character, and those after it are not tried.
    if (!fetched.isGood) co_return false;
  }
  co_return true;
}

}  // namespace

void DownloadManager::DownloadSong(SongPtr song, std::function<void(SongPtr)> onSuccess,
                                   std::function<void(SongPtr)> onFailure, Progress onProgress) {
  if (IsDownloadingSong(song)) return;
  queue_.push_back(
      {song, {}, Either(song, std::move(onSuccess), std::move(onFailure)), std::move(onProgress)});
}

void DownloadManager::DownloadCharacter(Ref<CharacterResource> character,
                                        std::function<void(Ref<CharacterResource>)> onSuccess,
                                        std::function<void(Ref<CharacterResource>)> onFailure) {
  if (IsDownloadingCharacter(character)) return;
  queue_.push_back({{}, character, Either(character, std::move(onSuccess), std::move(onFailure)), {}});
}

bool DownloadManager::IsDownloadingSong(const SongPtr& song) const {
  return std::any_of(queue_.begin(), queue_.end(), [&](const Item& item) { return item.song == song; });
}
bool DownloadManager::IsDownloadingCharacter(const Ref<CharacterResource>& character) const {
  // A song's entry has no character, so without the first test an empty `character` would match
  // it.
  return std::any_of(queue_.begin(), queue_.end(),
                     [&](const Item& item) { return !item.song && item.character == character; });
}

// Leaving the screen stops it; back there, the first one begins anew.
void DownloadManager::Frame() {
  // Nothing is erased while a routine runs: DownloadFirst counts on its entry still being the
  // front one when it pops.
  if (running_.IsRunning()) return;
  // Of the player's own characters, the list makes new ones each time it opens.
  std::erase_if(queue_, [](const Item& item) { return !item.song && !item.character; });
  if (!queue_.empty()) running_ = StartRoutine(DownloadFirst());
}

Routine<> DownloadManager::DownloadFirst() {
  const bool isGood = co_await Download(queue_.front());
  // Copied out, since pop_front destroys the entry. The entry goes before the call, so that a
  // callback may queue the same item again without being turned away as a duplicate.
  const auto onDone = queue_.front().onDone;
  queue_.pop_front();
  ToastManager::Tell(isGood ? "Downloaded successfully" : "Download failed");
  onDone(isGood);
}

Routine<bool> DownloadManager::Download(Item item) {
  DebugLog::Log("START DOWNLOAD :: " + (item.song ? item.song->songName : item.character->GetDisplayName()));
  if (!item.song) {
    co_return co_await Fetch(item.character);
  }
  AssetDeliveryDownload& delivery = *AssetDeliveryDownload::Instance();
  if (item.song->gameType == GameType::Tunklet_HTML)
    co_return co_await delivery.DownloadMapHtml(item.song, item.onProgress);
  co_return co_await delivery.DownloadMap(item.song, item.onProgress);
}

Routine<bool> DownloadManager::Fetch(Ref<CharacterResource> character) {
  if (character->IsGifCharacter()) {
    co_return co_await FetchPictures(character->gifCharacterData);
  }
  // Only whether a template came counts here; the object itself isn't handed on.
  const Ref<SceneObject> loaded = co_await character->Load();
  co_return bool(loaded);
}

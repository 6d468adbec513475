/*
 * Gets a picture as a sprite, from a kept file if that is allowed and from the web otherwise. A
 * download is decoded before it is written, so bytes that give no picture don't replace the file.
 * The sprite is released to the caller, who has to unload it.
 */
#include "game/foundation/image/ImageDownloader.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/image/GuestPicture.h"

namespace {

Routine<> KeepFile(std::string file, std::string bytes) {
  auto writing = Files::WriteInBackground(file, std::move(bytes));
  co_await Files::Done(writing);
  if (!writing->good) Files::Delete(file);  // an older picture isn't this one
}

}  // namespace

Routine<Ref<TextureSprite>> ImageDownloader::DownloadImageCor(std::string imageUrl, std::string localFilePath,
                                                              bool allowCache) {
  if (allowCache && Files::Exists(localFilePath)) {
    std::unique_ptr<TextureSprite> kept = co_await GuestPicture::Read(localFilePath);
    if (kept) co_return kept.release();
    // A file that gives no picture is removed, and the download below goes on as if there had been
    // none.
    Files::Delete(localFilePath);
  }
  HttpRequest request;
  request.url = imageUrl;
  request.largest = GuestPicture::kLargestFile;
  auto call = Http::Send(request);
  co_await Done(call);
  if (!call->reply.IsGood()) {
    Log::Error("Can't download " + imageUrl + ": " + call->reply.error);
    co_return nullptr;
  }
  // The body is copied here, not moved, because the same bytes are written to the file afterwards.
  std::unique_ptr<TextureSprite> sprite = co_await GuestPicture::Decode(call->reply.body);
  if (!sprite) co_return nullptr;
  DebugLog::Log("Download " + imageUrl + " succes");
  if (!localFilePath.empty()) co_await KeepFile(localFilePath, call->reply.body);
  co_return sprite.release();  // now, since nobody frees it while they wait
}

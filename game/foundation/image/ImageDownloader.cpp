#include "game/foundation/image/ImageDownloader.h"

#include "engine/core/Log.h"
#include "engine/graphics/Bitmap.h"
#include "engine/graphics/Sprite.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/image/RenderUtil.h"

namespace {

// Many of them may show at once, and anybody can make one of some bytes that takes 256 MB.
constexpr int64_t kMostPixels = 1 << 22;

TextureSprite* Decode(const std::string& bytes) {
  std::string error;
  const auto size = ReadImageSize(bytes, error);
  if (!size || int64_t(size->width) * size->height <= kMostPixels) return RenderUtil::DecodeSprite(bytes);
  Log::Error("Won't show a picture of " + std::to_string(size->width) + " x " + std::to_string(size->height));
  return nullptr;
}

Routine<Ref<TextureSprite>> ReadSprite(std::string file) {
  auto reading = Files::ReadInBackground(file);
  co_await Files::Done(reading);
  TextureSprite* sprite = reading->good ? Decode(reading->bytes) : nullptr;
  if (!sprite) Files::Delete(file);
  co_return sprite;
}

Routine<> KeepFile(std::string file, std::string bytes) {
  auto writing = Files::WriteInBackground(file, std::move(bytes));
  co_await Files::Done(writing);
  if (!writing->good) Files::Delete(file);  // an older picture isn't this one
}

}  // namespace

Routine<Ref<TextureSprite>> ImageDownloader::DownloadImageCor(std::string imageUrl, std::string localFilePath,
                                                              bool allowCache) {
  if (allowCache && Files::Exists(localFilePath)) {
    Routine<Ref<TextureSprite>> reading = ReadSprite(localFilePath);
    const Ref<TextureSprite> kept = co_await std::move(reading);
    if (kept) co_return kept;
  }
  HttpRequest request;
  request.url = imageUrl;
  auto call = Http::Send(request);
  co_await Done(call);
  if (!call->reply.IsGood()) {
    Log::Error("Can't download " + imageUrl + ": " + call->reply.error);
    co_return nullptr;
  }
  TextureSprite* sprite = Decode(call->reply.body);
  if (!sprite) co_return nullptr;
  DebugLog::Log("Download " + imageUrl + " succes");
  if (!localFilePath.empty()) {
    Routine<> keeping = KeepFile(localFilePath, call->reply.body);
    co_await std::move(keeping);
  }
  co_return sprite;
}

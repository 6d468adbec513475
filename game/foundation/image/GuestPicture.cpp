#include "game/foundation/image/GuestPicture.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <optional>

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/graphics/Shrink.h"
#include "engine/storage/Files.h"

namespace {

constexpr int64_t kMostPixels = 1 << 22;  // of one, as it comes
constexpr int64_t kMostKept = 1 << 21;    // of one: more than a screen shows
constexpr int64_t kAllKept = 1 << 24;     // 64 MB

int64_t PixelsOf(const ImageSize& size) { return int64_t(size.width) * size.height; }

// What a picture takes of that, for as long as it is there.
class Share {
 public:
  explicit Share(int64_t pixels) : pixels_(pixels) { taken_ += pixels; }
  ~Share() { taken_ -= pixels_; }
  static int64_t Left() { return kAllKept - taken_; }

 private:
  static inline std::atomic<int64_t> taken_ = 0;
  const int64_t pixels_;
};

class GuestSprite final : public TextureSprite {
 public:
  std::unique_ptr<Share> share;
};

struct Decoding {
  std::string file;  // none: these bytes
  std::string bytes, error;
  std::optional<Bitmap> image;
  float scale = 1;
  std::unique_ptr<Share> share;
  bool done = false;

  // On the other thread.
  void Run() {
    if (!file.empty()) bytes = Files::Read(file, GuestPicture::kLargestFile).value_or("");
    const std::optional<ImageSize> size = ReadImageSize(bytes, error);
    if (size && PixelsOf(*size) > kMostPixels) {
      error = "picture of " + std::to_string(size->width) + " x " + std::to_string(size->height) +
              " is too large";
    } else if (size) {
      image = DecodeImage(bytes, error);
    }
    if (image) Fit();
  }

  // However large they are, there is always room for one more.
  void Fit() {
    const int64_t most = std::min(kMostKept, Share::Left() / 4),
                  pixels = PixelsOf({image->width, image->height});
    if (pixels > most) {
      scale = std::sqrt(float(most) / float(pixels));
      image = Shrink(*image, scale);
    }
    share = std::make_unique<Share>(PixelsOf({image->width, image->height}) + int64_t(bytes.size() / 4));
  }
};

Routine<std::unique_ptr<TextureSprite>> Finish(std::shared_ptr<Decoding> decoding) {
  // Nobody may wait any more when its turn comes.
  const std::weak_ptr<Decoding> wanted = decoding;
  const auto decode = [wanted] {
    if (const auto still = wanted.lock()) still->Run();
  };
  const auto tell = [wanted] {
    if (const auto still = wanted.lock()) still->done = true;
  };
  Background::RunAside(decode, tell);
  while (!decoding->done) co_await NextFrame();
  if (!decoding->image) {
    Log::Error("Can't read a picture: " + decoding->error);
    co_return nullptr;
  }
  const Bitmap& image = *decoding->image;
  const auto again = [file = std::move(decoding->bytes), width = image.width, height = image.height] {
    std::string ignored;
    const std::optional<Bitmap> whole = DecodeImage(file, ignored);
    return whole ? Shrink(*whole, width, height) : Bitmap{};
  };
  auto sprite = std::make_unique<GuestSprite>();
  sprite->Own(
      std::unique_ptr<Texture>(Texture::Make(image.width, image.height, again, std::move(*decoding->image))));
  sprite->pixelsPerUnit *= decoding->scale;
  sprite->share = std::move(decoding->share);
  co_return sprite;
}

}  // namespace

Routine<std::unique_ptr<TextureSprite>> GuestPicture::Decode(std::string bytes) {
  const auto decoding = std::make_shared<Decoding>();
  decoding->bytes = std::move(bytes);
  return Finish(decoding);
}

Routine<std::unique_ptr<TextureSprite>> GuestPicture::Read(std::string file) {
  const auto decoding = std::make_shared<Decoding>();
  decoding->file = std::move(file);
  return Finish(decoding);
}

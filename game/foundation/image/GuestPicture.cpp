/*
 * Decodes pictures on another thread and hands them out as sprites, shrunk where needed to keep
 * within a common memory budget. A Decoding carries each job: Run fills it beside the game, while
 * Finish waits for its done flag and then moves the texture and the share into a sprite. Finish
 * holds the owning pointer and the background work only a weak one, so a job whose routine is gone
 * before its turn is skipped.
 */
#include "game/foundation/image/GuestPicture.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <functional>
#include <optional>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/Shrink.h"
#include "engine/storage/Files.h"

namespace {

// This is 4194304 pixels: 2048 x 2048 still passes, one more row doesn't.
constexpr int64_t kMostPixels = 1 << 22;  // of one, as it comes
constexpr int64_t kMostKept = 1 << 20;    // of one
constexpr int64_t kAllKept = 1 << 24;     // 64 MB

// One side is widened before multiplying, since 100000 x 100000 would overflow an int.
int64_t PixelsOf(const ImageSize& size) { return int64_t(size.width) * size.height; }

// What a picture takes of that, for as long as it is there.
class Share {
 public:
  explicit Share(int64_t pixels) : pixels_(pixels) { taken_ += pixels; }
  ~Share() { taken_ -= pixels_; }
  static int64_t Left() { return kAllKept - taken_; }

 private:
  // Atomic, because shares are taken on the decoding thread and may be given back on another.
  static inline std::atomic<int64_t> taken_ = 0;
  const int64_t pixels_;
};

// Ties the share to the sprite, so the budget gets its pixels back when the sprite is destroyed.
class GuestSprite final : public TextureSprite {
 public:
  std::unique_ptr<Share> share;
};

struct Decoding {
  std::string file;  // none: these bytes
  std::string bytes, error;
  std::unique_ptr<Texture> texture;
  float scale = 1;
  std::unique_ptr<Share> share;
  bool done = false;

  // On the other thread.
  void Run() {
    if (!file.empty()) bytes = Files::Read(file, GuestPicture::kLargestFile).value_or("");
    // The size is asked for before decoding, so a small file that claims huge measures is refused
    // before DecodeImage is called.
    const std::optional<ImageSize> size = ReadImageSize(bytes, error);
    if (size && PixelsOf(*size) > kMostPixels) {
      error = "picture of " + std::to_string(size->width) + " x " + std::to_string(size->height) +
              " is too large";
    } else if (std::optional<Bitmap> image = size ? DecodeImage(bytes, error) : std::nullopt) {
      // Fit has to come before Keep: it measures the encoded bytes, which Keep may move away.
      Fit(*image);
      Keep(std::move(*image));
    }
  }

  // However large they are, there is always room for one more.
  void Fit(Bitmap& image) {
    // The quarter begins to matter when less than 4 << 20 pixels are left. With 2 << 20 left a
    // picture may have 1 << 19, so one of 1024 x 1024 is scaled by about 0.71 to some 724 x 724.
    const int64_t most = std::min(kMostKept, Share::Left() / 4),
                  pixels = PixelsOf({image.width, image.height});
    if (pixels > most) {
      scale = std::sqrt(float(most) / float(pixels));
      image = Shrink(image, scale);
    }
    // What is kept to make the texture again counts too, at four bytes to a pixel. It is the
    // smaller of file and pixels, as SourceOf chooses.
    const size_t source = std::min(bytes.size(), image.rgba.size());
    share = std::make_unique<Share>(PixelsOf({image.width, image.height}) + int64_t(source / 4));
  }

  void Keep(Bitmap image) {
    const int width = image.width, height = image.height;
    const auto source = [again = SourceOf(image), first = std::make_shared<Bitmap>(std::move(image))] {
      return first->rgba.empty() ? again() : std::exchange(*first, Bitmap());
    };
    // The first call of the source gives away the finished bitmap and leaves an empty one; later
    // calls see that and build the pixels anew.
    texture.reset(Texture::Make(width, height, source));
    texture->Take(texture->Maker()());  // here, so that no frame has to
  }

  // Where its pixels come from when they are asked for once more: the file, if that is smaller.
  std::function<Bitmap()> SourceOf(const Bitmap& image) {
    if (bytes.size() > image.rgba.size())
      return [kept = std::make_shared<const Bitmap>(image)] { return *kept; };
    // The decoded file has its full size again, so it is shrunk to the measures the texture was
    // made with.
    const auto file = std::make_shared<const std::string>(std::move(bytes));
    return [file, width = image.width, height = image.height] {
      std::string ignored;
      const std::optional<Bitmap> whole = DecodeImage(*file, ignored);
      return whole ? Shrink(*whole, width, height) : Bitmap();
    };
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
  if (!decoding->texture) {
    Log::Error("Can't read a picture: " + decoding->error);
    co_return nullptr;
  }
  // Graphics memory takes some milliseconds for each.
  static int lastFrame = 0;
  while (!Engine::IsHeadless() && lastFrame == Time::frame) co_await NextFrame();
  // The static frame number is shared by all pictures: whoever gets past the wait claims this
  // frame, so three that are ready together take three frames.
  lastFrame = Time::frame;
  auto sprite = std::make_unique<GuestSprite>();
  sprite->Own(std::move(decoding->texture));
  // A picture shrunk to half its width gets half the pixels per unit and so keeps its size in the
  // scene.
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

/*
 * Decodes a set of GIFs on another thread within common limits. The constructor makes an empty Gif
 * for each file and hands the work over; Run first reads all outlines to find one scale for the
 * whole set, then decodes file by file. Album and thread share the Work, and the results are
 * settled once IsDone says so.
 */
#include "engine/animation/GifAlbum.h"

#include <algorithm>
#include <atomic>
#include <cmath>

#include "engine/core/Background.h"
#include "engine/storage/Files.h"

namespace {

constexpr double kMostPixels = 8'000'000;  // of all frames, as they are kept: 32 MB
constexpr size_t kMostWork = 1 << 28;      // about a second
constexpr size_t kLargestFile = 32 << 20;
constexpr float kLargestSide = 1024;  // more than that can't be seen of a singer

std::string Read(const std::string& file) { return Files::Read(file, kLargestFile).value_or(""); }

float LargestScale(const ImageSize& size) {
  return std::min(1.f, kLargestSide / float(std::max({1, size.width, size.height})));
}

}  // namespace

struct GifAlbum::Work {
  // Filled before the work starts, with no entry added or removed later, so Find can search it
  // while Run fills the Gifs.
  std::map<std::string, std::shared_ptr<Gif>> gifs;  // by file
  std::atomic<bool> isUnwanted = false;
  bool isDone = false;

  // On the other thread.
  void Run() {
    const float common = CommonScale();
    for (auto& [file, gif] : gifs) {
      if (isUnwanted) return;
      if (!gif->error.empty()) continue;
      *gif = DecodeGif(Read(file), common * gif->scale, [this] { return !isUnwanted; });
    }
  }

  float CommonScale() {
    double pixels = 0;
    size_t work = 0;
    for (auto& [file, gif] : gifs) {
      if (isUnwanted) break;
      const GifOutline outline = OutlineGif(Read(file));
      gif->error = outline.error;
      // One that is refused adds nothing to the sum, so a smaller one after it may still fit.
      if (gif->error.empty() && work + outline.work > kMostWork) gif->error = "there is too much to decode";
      if (!gif->error.empty()) continue;
      work += outline.work;
      gif->scale = LargestScale(outline.size);
      pixels +=
          double(gif->scale) * gif->scale * outline.size.width * outline.size.height * double(outline.frames);
    }
    // Pixels go with the square of the scale, hence the root: 32 million wanted against 8 million
    // gives 0.5 for each side.
    return pixels > kMostPixels ? float(std::sqrt(kMostPixels / pixels)) : 1;
  }
};

GifAlbum::GifAlbum(const std::vector<std::string>& files) : work_(std::make_shared<Work>()) {
  for (const std::string& file : files) work_->gifs[file] = std::make_shared<Gif>();
  Background::RunAside([work = work_] { work->Run(); }, [work = work_] { work->isDone = true; });
}

GifAlbum::~GifAlbum() { work_->isUnwanted = true; }

bool GifAlbum::IsDone() const { return work_->isDone; }

std::shared_ptr<const Gif> GifAlbum::Find(const std::string& file) const {
  const auto found = work_->gifs.find(file);
  return found == work_->gifs.end() ? nullptr : found->second;
}

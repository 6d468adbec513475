/*
 * Makes sprites from the places in an atlas image, indexes sprites by name and counts the image
 * files of a folder. Upright pictures share the image's texture, while rotated ones get a texture
 * of their own with rearranged pixels. CutPictures and SpriteSlice report a failure in error and
 * then return nothing at all.
 */
#include "game/singers/atlas/AtlasPictures.h"

#include <algorithm>
#include <cstring>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace Atlas {

namespace {

// Two flips bring the lower right corner to the upper left, so both kinds of picture are placed by
// the same corner.
constexpr Vec2 kUpperLeft{0, 1}, kLowerRight{1, 0};

// A part of the image, turned back a quarter and then by half a turn, so that two flips set it upright.
std::unique_ptr<Texture> Turned(const std::vector<uint8_t>& pixels, int imageWidth, const SubSprite& place,
                                int bottom) {
  const int width = place.h, height = place.w;
  std::vector<uint8_t> turned(size_t(width) * height * 4);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      // Each row of the result is a column of the image, beginning with the rightmost: with x 2
      // and w 3, row 0 reads column 4 and row 2 reads column 2.
      const size_t from = size_t(bottom + x) * imageWidth + place.x + height - 1 - y;
      std::memcpy(&turned[(size_t(y) * width + x) * 4], &pixels[from * 4], 4);
    }
  return std::unique_ptr<Texture>(Texture::Make(width, height, turned.data()));
}

}  // namespace

std::vector<std::unique_ptr<Sprite>> CutPictures(const Texture& image, const std::vector<SubSprite>& places,
                                                 std::string& error) {
  std::vector<std::unique_ptr<Sprite>> sprites;
  std::vector<uint8_t> pixels;
  for (const SubSprite& place : places) {
    // Subtracting from the image's size, with x and y known not to be negative, can't overflow as
    // x + w could.
    const bool isInside = place.x >= 0 && place.y >= 0 && place.w > 0 && place.h > 0 &&
                          place.w <= image.Width() - place.x && place.h <= image.Height() - place.y;
    if (!isInside) {
      error = "picture \"" + place.name + "\" lies beside the image";
      return {};
    }
    // Places count y from the top, pixel rows from the bottom: y 10 and h 30 in an image 100 high
    // give 60.
    const int bottom = image.Height() - place.y - place.h;
    auto sprite = std::make_unique<TextureSprite>();
    sprite->name = place.name;
    sprite->pivot = place.rotated ? kLowerRight : kUpperLeft;
    if (place.rotated) {
      // The pixels are fetched once, and only if some picture is rotated.
      if (pixels.empty()) pixels = image.Pixels();
      sprite->Own(Turned(pixels, image.Width(), place, bottom));
    } else {
      sprite->texture = const_cast<Texture*>(&image);
      sprite->part = {float(place.x), float(bottom), float(place.w), float(place.h)};
    }
    sprites.push_back(std::move(sprite));
  }
  return sprites;
}

std::map<std::string, SpriteEntry> SpriteSlice(const std::vector<Ref<Sprite>>& sprites,
                                               const std::vector<SubSprite>& places, std::string& error) {
  Log::Info("Sprite Count: " + std::to_string(sprites.size()));
  std::map<std::string, SpriteEntry> byName;
  for (const Ref<Sprite>& sprite : sprites)
    if (sprite && !byName.try_emplace(sprite->name, SpriteEntry{sprite, sprite->name}).second)
      error = "two pictures are called \"" + sprite->name + "\"";
  for (const SubSprite& place : places) {
    if (!place.rotated) continue;
    const auto found = byName.find(place.name);
    if (found == byName.end()) {
      error = "there is no picture \"" + place.name + "\" to turn";
    } else {
      found->second.rotated = true;
    }
  }
  // Text that was in error before the call empties the result as well.
  return error.empty() ? byName : std::map<std::string, SpriteEntry>();
}

int SpriteCount(const std::string& folder) {
  return int(std::ranges::count_if(Files::List(folder), [](const std::string& file) {
    // Both tests are case-sensitive: "spritemap1.png" counts, "spritemap1.json" doesn't.
    const std::string extension = std::filesystem::path(file).extension();
    return extension.find("png") != extension.npos && file.find("spritemap") != file.npos;
  }));
}

}  // namespace Atlas

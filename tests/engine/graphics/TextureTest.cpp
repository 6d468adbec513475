/*
 * Checks what becomes of a picture's pixels when they are decoded, encoded, changed in part, sent
 * to the graphics card, shrunk or released. Bytes go through Decode, whose null result means a
 * refusal, with the reason in the log. The tests of release compare a texture before and after its
 * memory is given up, so they first make it load or upload.
 */
#include "engine/graphics/Texture.h"

#include <malloc.h>

#include <memory>

#include "engine/assets/Resources.h"
#include "engine/graphics/Shrink.h"
#include "engine/ui/Image.h"
#include "tests/engine/EngineTest.h"

namespace {

using Pixels = std::vector<uint8_t>;
using TextureTest = EngineTest;

std::unique_ptr<Texture> Decode(const std::string& bytes) {
  return std::unique_ptr<Texture>(Texture::FromBytes(bytes.data(), bytes.size()));
}

TEST_F(TextureTest, KeepsColoursThatAreNotSeen) {
  // Red with alpha 0 and a colour with alpha 1 would be lost if they were multiplied by alpha on
  // the way, so they must come back byte for byte.
  const Pixels pixels = {255, 0, 0, 0, 10, 20, 30, 1, 1, 2, 3, 128, 255, 255, 255, 255};
  const std::unique_ptr<Texture> texture(Texture::Make(2, 2, pixels.data()));
  texture->OnGpu();
  EXPECT_EQ(texture->Pixels(), pixels);
  EXPECT_EQ(Decode(texture->ToPng())->Pixels(), pixels);
}

TEST_F(TextureTest, TakesChangesOfPartsAlsoBeyondItsEdge) {
  const std::unique_ptr<Texture> texture(Texture::Make(3, 2));
  const Pixels block(4 * 4, 9);
  // Of the 2 x 2 block at (2, 1) just the first pixel lies in the 3 x 2 texture, at (-1, -1) just
  // the last, and at (7, 0) none. So the first and last pixels are set and the four between stay
  // zero.
  texture->SetPixels(2, 1, 2, 2, block.data());
  texture->SetPixels(-1, -1, 2, 2, block.data());
  texture->SetPixels(7, 0, 2, 2, block.data());
  Pixels expected(3 * 2 * 4);
  std::fill_n(expected.begin(), 4, 9);
  std::fill_n(expected.end() - 4, 4, 9);
  EXPECT_EQ(texture->Pixels(), expected);
}

TEST_F(TextureTest, ReadsPicturesFromOutsideAndRefusesOthers) {
  const std::string gif("GIF89a\1\0\1\0\x80\0\0\xff\0\0\0\0\0,\0\0\0\0\1\0\1\0\0\2\2D\1\0;", 35);
  EXPECT_EQ(Decode(gif)->Pixels(), (Pixels{255, 0, 0, 255}));

  const std::string png = std::unique_ptr<Texture>(Texture::Make(40, 40))->ToPng();
  std::string huge = png;
  huge[18] = 0x7f;  // its width is now above 32,000
  const auto jpeg = [](std::string_view size, int scans) {
    // The size follows as two bytes of height and two of width, and then come bare scan markers
    // without data. So the refusal must rest on this header and the count of scans.
    std::string bytes = std::string("\xff\xd8\xff\xc2\0\x0b\x08", 7).append(size);
    for (int i = 0; i < scans; ++i) bytes += "\xff\xda";
    return bytes;
  };
  const struct {
    std::string bytes, error;
  } broken[] = {
      {"", "neither PNG, JPEG nor GIF"},
      {"<svg/>", "neither PNG, JPEG nor GIF"},
      {"\xff\xd8\xff", "damaged picture"},
      {"GIF89a", "damaged picture"},
      {huge, "32552 x 40 is too large"},
      {png.substr(0, 33), "damaged picture"},
      {png.substr(0, 60), "damaged picture"},
      {jpeg({"\0\x28\0\x28", 4}, 1000), "too many layers"},
      {jpeg({"\x10\0\x10\0", 4}, 40), "too many layers"},
      {jpeg({"\x20\0\x20\0", 4}, 1), "8192 x 8192 is too large"},
  };
  for (const auto& c : broken) {
    log.Clear();
    EXPECT_FALSE(Decode(c.bytes));
    EXPECT_TRUE(log.Has(c.error)) << c.error;
  }

  // What is no part of the picture isn't unpacked: a text of some bytes may be gigabytes long.
  const std::string text("\0\0\0\4zTXtjunk????", 16);
  // Byte 33 is where the signature (8 bytes) and the header chunk (25) end. The 4 bytes of data in
  // the new chunk are no packed text, so unpacking them would fail.
  EXPECT_TRUE(Decode(std::string(png).insert(33, text)));
}

TEST_F(TextureTest, SmallerCopiesMixWhatIsSeen) {
  // Red beside what is clear is red at half its strength.
  EXPECT_EQ(Shrink({2, 1, {255, 0, 0, 255, 0, 255, 0, 0}}, 1, 1).rgba, (Pixels{255, 0, 0, 128}));
  // A new row covers one and a half old ones: (0 + 90 / 2) / 1.5 = 30 and (90 / 2 + 180) / 1.5 =
  // 150.
  const Pixels rows = {0, 0, 0, 255, 90, 90, 90, 255, 180, 180, 180, 255};
  EXPECT_EQ(Shrink({1, 3, rows}, 1, 2).rgba, (Pixels{30, 30, 30, 255, 150, 150, 150, 255}));
}

TEST_F(TextureTest, ComesBackFromItsFileAfterReleaseUnlessChanged) {
  auto* texture = Resources::Load<Texture>("Pictures/photo");
  ASSERT_TRUE(texture);
  const Pixels before = texture->Pixels();
  EXPECT_GT(before[0], 240);
  Resources::ReleaseUnused();
  EXPECT_EQ(texture->Pixels(), before);
  // No file holds this change, so dropping these pixels would bring back the old value, above 240.
  texture->Edit()[0] = 7;
  texture->Apply();
  Resources::ReleaseUnused();
  EXPECT_EQ(texture->Pixels()[0], 7);
}

TEST_F(TextureTest, ReleasedMemoryIsFree) {
  constexpr size_t kSize = 1000 * 1000 * 4;
  std::unique_ptr<Texture>(Texture::Make(1, 1))->OnGpu();  // OpenGL needs some for itself
  // Large blocks may be mapped outside the heap, where uordblks doesn't count them but hblkhd
  // does.
  const auto inUse = [] { return mallinfo2().uordblks + mallinfo2().hblkhd; };
  const size_t before = inUse();
  const std::unique_ptr<Texture> texture(Texture::Make(1000, 1000, [] {
    return Bitmap{1000, 1000, Pixels(kSize)};
  }));
  texture->OnGpu();
  texture->Pixels();
  texture->ReleaseMemory();
  EXPECT_LT(inUse(), before + kSize / 2);
}

TEST_F(TextureTest, StaysWhileAComponentOfTheSceneRefersToIt) {
  auto* texture = Resources::Load<Texture>("Pictures/photo");
  auto* image = SceneObject::Make("Photo")->Add<RawImage>();
  image->texture = texture;
  texture->OnGpu();
  Resources::ReleaseUnused();
  EXPECT_FALSE(texture->WaitsForSource());
  image->texture = nullptr;
  Resources::ReleaseUnused();
  EXPECT_TRUE(texture->WaitsForSource());
}

}  // namespace

/*
 * Checks the way of a GIF from bytes to screen: DecodeGif turns a file into whole pictures with
 * times, GifPlayer shows them on renderers and shares them by name, and GifAlbum loads a set of
 * files under a common limit. Small pictures are compared as text through Rows. Damaged files are
 * made by changing a good one, and big ones are built by Large.
 */
#include "engine/animation/Gif.h"

#include "engine/animation/GifAlbum.h"
#include "engine/animation/GifPlayer.h"
#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"

namespace {

// The picture from its top row down, a letter for each colour and a dot for what is clear.
std::string Rows(const Bitmap& image) {
  std::string rows;
  // Row 0 of the pixels is the bottom one, so the count goes down to start at the top.
  for (int y = image.height - 1; y >= 0; --y) {
    for (int x = 0; x < image.width; ++x) {
      const uint8_t* p = &image.rgba[(size_t(y) * image.width + x) * 4];
      // The first channel that is not zero names the pixel, so yellow would read as 'r'; 'k' is
      // opaque black.
      rows += p[3] == 0 ? '.' : p[0] ? 'r' : p[1] ? 'g' : p[2] ? 'b' : 'k';
    }
    if (y) rows += '/';
  }
  return rows;
}

class GifTest : public EngineTest {
 protected:
  static std::string File(const char* name) {
    std::string bytes;
    Resources::Library().Source().Read(std::string("Gif/") + name, bytes);
    return bytes;
  }
};

TEST_F(GifTest, EachFrameChangesAPartOfThePicture) {
  const Gif gif = DecodeGif(File("patches.gif"));
  EXPECT_EQ(gif.error, "");
  const std::pair<const char*, float> frames[] = {
      {"rrrr/rrrr/rrrr", 0.2f},
      {"rrrr/rggr/rrrr", 0.05f},  // the next one takes it back
      {"brrr/rrrr/rrrr", 0.1f},   // names no time, and is wiped off
      {".rrg/rrbr/rrgb", 0.07f}};
  ASSERT_EQ(gif.frames.size(), std::size(frames));
  for (size_t i = 0; i < std::size(frames); ++i) {
    EXPECT_EQ(Rows(gif.frames[i].image), frames[i].first);
    EXPECT_EQ(gif.frames[i].seconds, frames[i].second);
  }
  // One pixel wide and eleven high. Interlacing stores rows 0 and 8 first, then 4, then 2, 6 and
  // 10, then the odd ones; here each pass has a colour of its own, so a row out of place shows.
  EXPECT_EQ(Rows(DecodeGif(File("interlaced.gif")).frames.at(0).image), "k/b/g/b/r/b/g/b/k/b/g");
}

TEST_F(GifTest, HostileFilesGiveErrors) {
  const std::string good = File("patches.gif");
  // Overwrites two bytes in a copy of the good file. The count is given because the new bytes may
  // be zeros, which would otherwise end the string.
  const auto with = [&good](size_t place, const char* bytes) {
    return std::string(good).replace(place, 2, bytes, 2);
  };
  // A GIF has its width at byte 6 and its height at byte 8, low byte first. "\xff\x1f" is thus
  // 8191, and 8191 by 8191 is some 67 million pixels: each side would do, the area is refused.
  const struct {
    std::string file;
    const char* error;
  } cases[] = {{"", "this is no GIF"},
               {"\x89PNG", "this is no GIF"},
               {good.substr(0, 6), "the file breaks off"},
               {good.substr(0, 50), "the file breaks off"},
               {good.substr(0, 25), "it has no picture"},
               {with(6, "\0\0"), "it has an impossible size"},
               {with(6, "\xff\xff").replace(8, 2, "\xff\xff"), "it has an impossible size"},
               {with(25, "xx"), "it holds an unknown block"},
               {with(43, "\x0c\x05"), "its packing is unknown"},
               {with(45, "\xfc\xff"), "its pixels are garbled"},
               {with(6, "\xff\x1f").replace(8, 2, "\xff\x1f"), "it has an impossible size"}};
  for (const auto& [file, error] : cases) {
    const Gif gif = DecodeGif(file);
    EXPECT_EQ(gif.error, error);
    EXPECT_TRUE(gif.frames.empty());
  }
}

TEST_F(GifTest, PlaysOnARendererUnderItsName) {
  auto* renderer = SceneObject::Make("singer")->Add<SpriteRenderer>();
  const auto shown = [renderer] {
    const auto picture = renderer->sprite->At();
    return Rows({picture.texture->Width(), picture.texture->Height(), picture.texture->Pixels()});
  };
  const auto gif = std::make_shared<const Gif>(DecodeGif(File("patches.gif")));
  const Ref<GifPlayer> player = GifPlayer::Play(gif, *renderer, "boy_Idle");
  Step(1, 0.01f);
  EXPECT_FLOAT_EQ(player->Length(), 0.42f);
  EXPECT_EQ(shown(), "rrrr/rrrr/rrrr");
  // At double speed 0.1 s counts as 0.2 s, which reaches the second frame, shown from 0.2 to 0.25
  // s. The two steps after it add 0.4 s, past the end at 0.42 s and into the first frame again.
  player->speed = 2;
  Step(1, 0.1f);
  EXPECT_EQ(shown(), "rrrr/rggr/rrrr");
  Step(2, 0.1f);
  EXPECT_EQ(shown(), "rrrr/rrrr/rrrr") << "round and round";
  Step(1, 0.1f);
  player->Stop();
  Step(1, 0.1f);
  EXPECT_EQ(shown(), "rrrr/rrrr/rrrr");

  auto* other = SceneObject::Make("other")->Add<SpriteRenderer>();
  // No GIF is passed: the name alone finds the player, which now serves both renderers.
  EXPECT_EQ(player, GifPlayer::Play({}, *other, "boy_Idle"));
  EXPECT_TRUE(other->sprite) << "known frames are used again, at once";

  // Takes the first renderer away from "boy_Idle", so that clearing that name empties the other
  // one and leaves this one playing.
  GifPlayer::Play(gif, *renderer, "boy_Sing0");
  GifPlayer::Clear("boy_Idle");
  EXPECT_FALSE(player);
  EXPECT_FALSE(other->sprite);
  EXPECT_FALSE(GifPlayer::Find("boy_Idle"));
  DestroyNow(renderer->Object());
  Step();
  EXPECT_FALSE(GifPlayer::Find("boy_Sing0")) << "gone with its renderer";
}

// A GIF of this size and as many frames, each of which changes a pixel.
std::string Large(int side, int frames) {
  // Two bytes, low one first: 1000 becomes e8 03. It is used for width and height alike, so the
  // side must stay below 65536.
  const std::string size{char(side & 255), char(side >> 8)};
  std::string file = "GIF89a" + size + size + std::string("\x80\0\0\xff\0\0\0\0\0", 9);
  // Each frame takes 15 bytes however large the picture is, so a small file can unfold into a
  // great many pixels. The length is given because of the zeros inside.
  for (int i = 0; i < frames; ++i) file += std::string(",\0\0\0\0\1\0\1\0\0\2\2D\1\0", 15);
  return file + ";";
}

TEST_F(GifTest, ThoseOfASingerShareALimit) {
  std::vector<std::string> files;
  const auto add = [&files](const std::string& bytes) {
    files.push_back(Files::Data() + "/" + std::to_string(files.size()) + ".gif");
    Files::Write(files.back(), bytes);
  };
  const auto load = [this, &files] {
    // Takes all files added so far, so each later load holds the earlier ones too.
    auto album = std::make_unique<GifAlbum>(files);
    EXPECT_FALSE(album->IsDone());
    Step();
    EXPECT_TRUE(album->IsDone());
    return album;
  };
  const auto widthOf = [&files](const GifAlbum& album, size_t i) {
    return album.Find(files[i])->frames.at(0).image.width;
  };
  add(File("patches.gif"));
  add(Large(1000, 3));
  add("no picture");
  auto album = load();
  EXPECT_EQ(widthOf(*album, 0), 4);
  EXPECT_EQ(widthOf(*album, 1), 1000);
  EXPECT_EQ(album->Find(files[2])->error, "this is no GIF");

  for (int i = 0; i < 10; ++i) add(Large(1500 + i, 3));  // more than can be seen of a singer
  // About 71 million pixels at full size. The album has to shrink them to at most 8 million, yet
  // come close to that rather than waste it.
  album = load();
  size_t pixels = 0;
  for (const std::string& file : files)
    for (const GifFrame& frame : album->Find(file)->frames) pixels += frame.image.rgba.size() / 4;
  EXPECT_LE(pixels, 8'000'000u);
  EXPECT_GT(pixels, 7'500'000u);
  // Rounding to whole pixels may move the width by up to one.
  EXPECT_NEAR(float(widthOf(*album, 1)), 1000 * album->Find(files[1])->scale, 1);

  // These add just 20,000 pixels, so making pictures smaller is no help; the last file gets an
  // error instead.
  for (int i = 0; i < 4; ++i) add(Large(1, 5000));
  EXPECT_EQ(load()->Find(files.back())->error, "there is too much to decode");
}

}  // namespace

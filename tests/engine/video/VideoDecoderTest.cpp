/*
 * Encodes small videos in memory with MediaMaker and checks what VideoDecoder and AudioDecoder
 * read back from them. Pictures are painted in four coloured quarters, so a turn, a mirroring or a
 * damaged edge shows up as a changed string of letters. A decoder remembers what it gave last and
 * answers with nothing while the same picture stands, so the order of the ReadAt calls is part of
 * what is tested.
 */
#include "engine/video/VideoDecoder.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/audio/AudioDecoder.h"
#include "engine/video/VideoData.h"
#include "tests/engine/audio/MediaMaker.h"

namespace {

MediaSource Source(std::string bytes) { return {{}, std::make_shared<const std::string>(std::move(bytes))}; }

// The colours of a picture's quarters in reading order, as MediaMaker names them.
std::string Quarters(const std::optional<Bitmap>& picture) {
  if (!picture) return "none";
  std::string quarters;
  // Row 0 of a bitmap is its bottom row, so the upper quarters come first with y = 3. Each sample
  // is taken from the middle of a quarter: in a 64 x 32 picture the first is column 16, row 24.
  for (int y : {3, 1}) {
    for (int x : {1, 3}) {
      const int column = picture->width * x / 4, row = picture->height * y / 4;
      const uint8_t* pixel = &picture->rgba[(size_t(row) * picture->width + column) * 4];
      const bool r = pixel[0] > 180, g = pixel[1] > 180, b = pixel[2] > 180;
      // The limit of 180 leaves room for the losses of encoding. White has to be asked for first,
      // since it also passes the tests for red, green and blue.
      quarters += r && g && b ? 'w' : r ? 'r' : g ? 'g' : b ? 'b' : '?';
    }
  }
  return quarters;
}

std::string Still(int width, int height, int degrees = 0, bool isMirrored = false) {
  MediaMaker maker("mov");
  AVStream* track = maker.AddPictures(width, height);
  if (degrees || isMirrored) {
    constexpr size_t kSize = 9 * sizeof(int32_t);
#if LIBAVFORMAT_VERSION_MAJOR >= 61  // as in VideoDecoder::ReadTurn
    AVCodecParameters& codec = *track->codecpar;
    uint8_t* data = av_packet_side_data_new(&codec.coded_side_data, &codec.nb_coded_side_data,
                                            AV_PKT_DATA_DISPLAYMATRIX, kSize, 0)
                        ->data;
#else
    uint8_t* data = av_stream_new_side_data(track, AV_PKT_DATA_DISPLAYMATRIX, kSize);
#endif
    auto* matrix = reinterpret_cast<int32_t*>(data);
    // Setting the rotation writes the whole matrix, while the flip only changes what is already
    // there. So this comes first, even for 0 degrees.
    av_display_rotation_set(matrix, degrees);
    av_display_matrix_flip(matrix, isMirrored, false);
  }
  maker.WritePicture(track, 0, 1, "rgbw");
  return maker.Take();
}

}  // namespace

TEST(VideoDecoderTest, PicturesOfAnySizeAreWhole) {
  // Several of these sides, such as 360, 426 and 854, are no multiple of 16, so rows or columns
  // that a codec adds as padding must not reach the picture.
  for (const auto& [width, height] : {std::pair{360, 640}, {426, 240}, {24, 16}, {854, 480}, {1280, 720}}) {
    const auto picture = VideoDecoder(Source(Still(width, height))).ReadAt(0);
    EXPECT_EQ(Quarters(picture), "rgbw") << width;
    EXPECT_EQ(picture->width, width);
    EXPECT_EQ(picture->height, height);
  }
}

TEST(VideoDecoderTest, PicturesStandAsTheFileSays) {
  const struct {
    int degrees;  // clockwise
    bool isMirrored;
    const char* seen;
  } cases[] = {{90, false, "brwg"}, {180, false, "wbgr"}, {270, false, "gwrb"}, {0, true, "grwb"}};
  for (const auto& [degrees, isMirrored, seen] : cases) {
    const auto picture = VideoDecoder(Source(Still(64, 32, degrees, isMirrored))).ReadAt(0);
    EXPECT_EQ(Quarters(picture), seen) << degrees;
    // A quarter turn swaps the sides, so 64 x 32 becomes 32 wide.
    EXPECT_EQ(picture->width, degrees % 180 ? 32 : 64) << degrees;
  }
}

TEST(VideoDecoderTest, APictureMayStandForLong) {
  MediaMaker maker("matroska");
  AVStream* track = maker.AddPictures(64, 64);
  maker.WritePicture(track, 0, 10, "rrrr");
  maker.WritePicture(track, 10, 20, "bbbb");
  VideoDecoder decoder(Source(maker.Take()));
  // The red picture is given at 0 and still stands at 4 and 9, hence "none". Going back from 29 to
  // 8 changes the picture, so red is given again.
  const std::pair<double, const char*> seen[] = {{0, "rrrr"},  {4, "none"},  {9, "none"}, {10, "bbbb"},
                                                 {15, "none"}, {29, "none"}, {8, "rrrr"}};
  for (const auto& [seconds, quarters] : seen)
    EXPECT_EQ(Quarters(decoder.ReadAt(seconds)), quarters) << seconds;
}

// Each track starts at another time, and the sound has a gap.
TEST(VideoDecoderTest, SoundAndPicturesKeepTheirTimes) {
  constexpr int kRate = 44100;
  for (const auto& [soundAt, pictureAt] : {std::pair{0.5, 0.}, {0., 0.5}, {1.5, 1.}}) {
    MediaMaker maker("matroska");
    AVStream* pictures = maker.AddPictures(64, 64);
    AVStream* sound = maker.AddSound(kRate);
    maker.WritePicture(pictures, pictureAt, 1, "rrrr");
    maker.WritePicture(pictures, pictureAt + 1, 1, "bbbb");
    const std::vector<int16_t> loud(kRate / 10, 8000);
    maker.WriteSound(sound, soundAt, loud);
    maker.WriteSound(sound, soundAt + 2, loud);

    // Time 0 of the video is the start of the earlier track. With sound at 1.5 and pictures at 1,
    // the sound begins 0.5 s into it.
    const double start = std::min(soundAt, pictureAt);
    std::string error;
    const MediaSource source = Source(maker.Take());
    const auto video = VideoData::Read(source, error);
    ASSERT_TRUE(video) << error;
    std::vector<AudioFrame> frames(4 * kRate);
    AudioDecoder(*video->sound).Read(frames.data(), int(frames.size()));
    const auto loudAt = [&](double seconds) { return frames[size_t((seconds - start) * kRate)].left > 7000; };
    for (double at : {soundAt, soundAt + 2}) {
      EXPECT_TRUE(loudAt(at + 0.01) && loudAt(at + 0.09)) << at;
      // Ten milliseconds of leeway are left at either edge of the 0.1 s of sound. When the sound
      // starts the video there is nothing before it, and the comparison with start keeps the index
      // from going below zero.
      EXPECT_FALSE(loudAt(at + 0.11) || (at > start + 0.01 && loudAt(at - 0.01))) << at;
    }

    VideoDecoder decoder(source);
    // The first picture is given at 0 even where the pictures start half a second after the sound.
    EXPECT_EQ(Quarters(decoder.ReadAt(0)), "rrrr");
    EXPECT_EQ(Quarters(decoder.ReadAt(pictureAt - start + 0.98)), "none");
    EXPECT_EQ(Quarters(decoder.ReadAt(pictureAt - start + 1.01)), "bbbb");
  }
}

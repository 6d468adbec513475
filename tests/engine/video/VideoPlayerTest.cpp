/*
 * Plays a short video from disk, from the assets and from canned web answers, and checks pictures,
 * time and events frame by frame. The fixture writes the player's events into one list, so their
 * order can be compared as a whole. Nothing is ready right after a call: loading, playing and most
 * events happen in Step, which moves the game on by 1/60 s a frame.
 */
#include "engine/video/VideoPlayer.h"

#include <gmock/gmock.h>

#include "engine/assets/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/graphics/Camera.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/video/VideoScreen.h"
#include "engine/video/VideoSitePlayer.h"
#include "tests/engine/EngineTest.h"

namespace {

using testing::ElementsAre;

constexpr const char* kFile = "tests/engine/assets/Video/redblue.mp4";  // 1 s red, 1 s blue, 1.5 s of a tone

class VideoPlayerTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    player = SceneObject::Make("Player")->Add<VideoPlayer>();
    // Copies the name's pointer into the handler, which is enough because the names are literals.
    // The error event carries a message and therefore gets a handler of its own.
    const auto note = [this](auto& event, const char* name) {
      event.Add([=, this] { told.push_back(name); });
    };
    note(player->onPrepared, "prepared");
    note(player->onStart, "start");
    note(player->onSeekCompleted, "seek");
    note(player->onEnd, "end");
    player->onError.Add([this](const std::string&) { told.push_back("error"); });
  }

  // One pixel is enough, since each picture of the test video has a single colour. The limits are
  // loose because encoding shifts colours a little, and '-' means that there is no picture yet.
  char Shown() {
    const Texture* picture = player->Picture();
    if (!picture) return '-';
    const std::vector<uint8_t> pixels = picture->Pixels();
    return pixels[0] > 200 && pixels[2] < 50 ? 'r' : pixels[2] > 200 && pixels[0] < 50 ? 'b' : '?';
  }

  Ref<VideoPlayer> player;
  std::vector<std::string> told;
};

TEST_F(VideoPlayerTest, PlaysPicturesAndSoundInTime) {
  player->address = kFile;
  player->Play();
  EXPECT_FALSE(player->IsPrepared());
  Step();
  EXPECT_TRUE(player->IsPrepared());
  EXPECT_FLOAT_EQ(player->Length(), 2);
  {
    Audio::Recording recording;
    // The step before prepared the video and left its time at 0, so these 30 frames end at 0.5 s
    // and the next 36 at 1.1 s, within the blue second.
    Step(30);
    EXPECT_GT(*std::ranges::max_element(recording.samples), 0.05f);
  }
  EXPECT_NEAR(player->Time(), 0.5f, 0.001f);
  EXPECT_EQ(Shown(), 'r');
  Step(36);
  EXPECT_EQ(Shown(), 'b');

  player->Pause();
  player->SetTime(0.7f);
  Step(10);
  EXPECT_FLOAT_EQ(player->Time(), 0.7f);
  EXPECT_EQ(Shown(), 'r') << "back again";
  // From 0.7 to 2 at double speed takes 0.65 s, or 39 frames. The 60 frames below go past the end,
  // where the time must stop at exactly 2.
  player->pitch = 2;
  player->Play();
  Step(60);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_EQ(player->Time(), 2) << "beyond its sound, to the end of its pictures";
  EXPECT_EQ(Shown(), 'b');
  EXPECT_THAT(told, ElementsAre("prepared", "start", "seek", "start", "end"));
}

TEST_F(VideoPlayerTest, TellsOfEachEndInALoop) {
  player->clip = Resources::Load<VideoClip>("Video/redblue");
  ASSERT_TRUE(player->clip);
  EXPECT_FLOAT_EQ(player->clip->Length(), 2);
  player->loop = true;
  player->SetTime(1.5f);
  player->Play();
  // Starting at 1.5 s, three seconds of play pass the end after 0.5 s and again after 2.5 s. A new
  // round tells neither "start" nor "seek".
  Step(3 * 60);
  EXPECT_THAT(told, ElementsAre("prepared", "start", "seek", "end", "end"));
}

TEST_F(VideoPlayerTest, ComesFromTheWebAndReportsEveryFailure) {
  Http::Answer("https://video.test/good.mp4", {.body = *Files::Read(kFile)});
  Http::Answer("https://video.test/page.mp4", {.body = "<html>not here</html>"});
  player->address = "https://video.test/good.mp4";
  player->Prepare();
  // The answer needs some frames to arrive. Prepare alone already shows the first picture.
  Step(4);
  EXPECT_TRUE(player->IsPrepared());
  EXPECT_EQ(Shown(), 'r');

  // A page instead of a video, a host that does not answer, a missing local path, a foreign scheme
  // and a file with nothing but sound are among these. Each must tell of one error and nothing
  // else, so neither "prepared" nor "start" may slip in.
  for (const char* address : {"https://video.test/page.mp4", "https://nowhere.test/", "nowhere.mp4",
                              "ftp://video.test/a.mp4", "", "tests/engine/assets/Audio/vorbis.ogg"}) {
    told.clear();
    player->address = address;
    player->Play();
    Step(4);
    EXPECT_THAT(told, ElementsAre("error")) << address;
    EXPECT_FALSE(player->IsPlaying()) << address;
    EXPECT_TRUE(log.Has("video " + std::string(address) + ": ")) << address;
  }
}

TEST_F(VideoPlayerTest, PlaysVideosByTheirAddress) {
  Http::Answer("https://video.test/good.mp4", {.body = *Files::Read(kFile)});
  Http::Answer("https://site.test/watch?v=good", {.body = "<html>a page around a video</html>"});
  auto* site = player->Object()->Add<VideoSitePlayer>();
  std::string heard;
  site->onReady.Add([&] { heard += "ready "; });
  site->onLoadError.Add([&] { heard += "error "; });
  site->onSeekCompleted.Add([&] { heard += "seek "; });
  // The last address comes twice in a row: loading what is already loaded has to report ready
  // again.
  for (const char* address : {kFile, "https://video.test/good.mp4", "https://video.test/good.mp4"}) {
    heard.clear();
    site->Preload(address);
    EXPECT_EQ(heard, "") << "in a later frame";
    Step(4);
    site->Seek(1);
    Step();
    EXPECT_EQ(heard, "ready seek ") << address;
    site->Play();
    Step(15);
    // A second Play must not start over: 1 s plus 30 frames gives 1.5 s.
    site->Play();
    Step(15);
    EXPECT_NEAR(player->Time(), 1.5f, 0.001f) << "plays on";
    EXPECT_EQ(Shown(), 'b');
    site->Pause();
  }
  heard.clear();
  // The address is answered, but with a page, and that counts as a load error.
  site->Preload("https://site.test/watch?v=good");
  Step(4);
  EXPECT_EQ(heard, "error ");
}

TEST_F(VideoPlayerTest, CoversTheViewThatItIsSeenIn) {
  SceneObject::Make("Main")->Add<Camera>()->layers = {"Default"};
  auto* ofStage = SceneObject::Make("Stage")->Add<Camera>();
  ofStage->layers = {"Map"};
  ofStage->size = 3;
  auto* screen = player->Object()->Add<VideoScreen>();
  // The screen takes its bounds from the camera that draws its layer, so a change of layer is
  // enough to move it to the other view.
  EXPECT_EQ(screen->WorldBounds(), Camera::Main()->WorldView());
  player->Object()->SetLayer(Layers::Index("Map"));
  EXPECT_EQ(screen->WorldBounds(), ofStage->WorldView());
}

}  // namespace

// Songs with a video: as their picture, or as the song itself.

#include <algorithm>
#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioClip.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoSitePlayer.h"
#include "game/play/music/MusicVideoPlayer.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

namespace {

constexpr const char* kVideo = "tests/engine/assets/Video/redblue.mp4";  // 2 s, with 1.5 s of a tone

// Builds a stage with a screen for the video and lets the song load from it. The handlers add to
// told, so a test sees both which answer came and whether it came once.
class VideoSongTest : public GameTest {
 protected:
  void Load(const std::string& address, bool isVideoOnly) {
    stage = SceneObject::Make("Stage")->Add<MapData>();
    SceneObject* screen = SceneObject::Make("Screen", stage->Object());
    stage->videoPlayer = screen->Add<VideoPlayer>();
    screen->Add<VideoSitePlayer>();
    song = screen->Add<YoutubeVideoPlayer>();
    stage->isYoutubeVideoOnly = isVideoOnly;
    stage->youtubeUrl = address;
    // The song's own sound is silent and 30 s long, so whatever is heard must come from the video,
    // and the length shows which of the two leads.
    if (isVideoOnly) stage->musicInst = AudioClip::Silence(30);
    song->onLoadMusicCompleted.Add([this] { told += "completed "; });
    song->onLoadMusicError.Add([this] { told += "error "; });
    told.clear();
    auto one = std::make_shared<Song>();
    one->hasVocal = false;
    song->LoadSongAudio(one, stage);
    Step(10);
  }

  bool IsHeard() {
    // Samples are gathered while the recording lives, so it has to exist before the frames are
    // run.
    Audio::Recording recording;
    Step(6);
    return std::ranges::any_of(recording.samples, [](float sample) { return std::abs(sample) > 0.01f; });
  }

  Ref<MapData> stage;
  Ref<YoutubeVideoPlayer> song;
  std::string told;
};

TEST_F(VideoSongTest, TheVideoIsTheSong) {
  Load(kVideo, false);
  EXPECT_EQ(told, "completed ");
  EXPECT_FLOAT_EQ(song->GetLength(), 2);
  song->Play();
  Step(2);
  EXPECT_TRUE(IsHeard());
  song->ChangeTime(1);
  Step(30);
  EXPECT_NEAR(song->GetTime(), 1.5f, 0.04f);
  song->Pause();
  const float paused = song->GetTime();
  Step(10);
  EXPECT_EQ(song->GetTime(), paused);
}

TEST_F(VideoSongTest, TheVideoIsThePictureOfASong) {
  Load(kVideo, true);
  EXPECT_EQ(told, "completed ");
  EXPECT_FLOAT_EQ(song->GetLength(), 30);
  song->Play();
  Step(30);
  EXPECT_NEAR(stage->videoPlayer->Time(), song->GetTime(), 0.04f);
  // The video has its tone at this point, as the test above hears; silence means that it gives the
  // picture alone.
  EXPECT_FALSE(IsHeard());
}

TEST_F(VideoSongTest, TheStagesOwnVideoKeepsToTheSong) {
  stage = SceneObject::Make("Stage")->Add<MapData>();
  stage->musicInst = AudioClip::Silence(30);
  stage->videoPlayer = stage->Object()->Add<VideoPlayer>();
  auto* player = SceneObject::Make("Music")->Add<MusicVideoPlayer>();
  player->LoadSongAudio(std::make_shared<Song>(), stage);
  player->Play();
  Step(30);
  // The song is already half a second in when the video gets its address, so the video has to
  // catch up rather than start from its own beginning.
  stage->videoPlayer->address = kVideo;  // it comes late
  stage->videoPlayer->Play();
  Step(30);
  EXPECT_NEAR(stage->videoPlayer->Time(), player->GetTime(), 0.04f);
  player->Pause();
  player->ChangeTime(0.3f);  // as after a revival
  player->ChangePlaybackSpeed(0.5f);
  player->Play();
  Step(60);
  // 60 frames at half speed are 0.5 s of the song: 0.3 + 0.5 = 0.8.
  EXPECT_NEAR(player->GetTime(), 0.8f, 0.04f);
  EXPECT_NEAR(stage->videoPlayer->Time(), player->GetTime(), 0.04f);
}

// The same address without a video is tried both ways: a stage with its own sound completes and
// keeps time, one that needs the video for its sound reports an error.
TEST_F(VideoSongTest, WithoutItsVideoOnlyASongWithSoundGoesOn) {
  Load("https://site.test/watch?v=none", true);
  EXPECT_EQ(told, "completed ");
  song->Play();
  Step(30);
  EXPECT_NEAR(song->GetTime(), 0.5f, 0.04f);
  Load("https://site.test/watch?v=none", false);
  EXPECT_EQ(told, "error ");
}

}  // namespace

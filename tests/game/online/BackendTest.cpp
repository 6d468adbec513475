/*
 * Sends the requests of the game's online services to a FakeBackend and checks what comes back,
 * what is stored and what gets into the log. Play says which player is at the device, so one test
 * can act as two who see each other's data. A request answers through one of two callbacks, and
 * Wait makes a value of that by running frames until one is called. Faults of the server, replies
 * put under a path and changed settings make the odd cases. The last class does without that
 * server and registers its answers with Http.
 */
#include <chrono>
#include <thread>

#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/online/ApplicationClient.h"
#include "game/online/GSRestAPI.h"
#include "game/online/GeoCountry.h"
#include "game/online/services/AdsBannerServiceClient.h"
#include "game/online/services/BackupServiceClient.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/online/services/PlayerInfoServiceClient.h"
#include "game/online/services/SupporterServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"
#include "tests/game/online/FakeBackend.h"

using Fault = FakeBackend::Fault;

class BackendTest : public GameTest {
 protected:
  void SetUp() override { Play("one"); }
  void TearDown() override {
    GameTest::TearDown();
    // The settings are shared by the whole process, and some tests change them.
    GameConfig::Reset();
  }
  void Play(const std::string& player) { server.Play(options, player); }

  // Frames at real speed until one of the two answers of a request came; which one.
  enum class Answer { None, Good, Failed };
  // Hands two callbacks to the request and runs frames until one is called, for 20 seconds at
  // most. They take whatever arguments come, so the same pair fits all replies. When time runs out
  // None is returned, and the count fails as well.
  template <class Request>
  Answer Wait(Request request) {
    Answer answer = Answer::None;
    int count = 0;
    const auto take = [&](Answer one) {
      // The answer is copied into the callback, as take has long returned when it is called.
      return [&, one](const auto&...) {
        answer = one;
        ++count;
      };
    };
    request(take(Answer::Good), take(Answer::Failed));
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (answer == Answer::None && std::chrono::steady_clock::now() < end) {
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // A few frames more would show a second answer; exactly one is allowed.
    Step(3);
    EXPECT_EQ(count, 1);
    return answer;
  }

  // Both stores go into one collection under the id. What is left out here would be lost, since a
  // backup that succeeds clears the device.
  static BackupDataCollection Progress(const std::string& id) {
    BackupDataCollection all(id);
    all.Add(PlayerStorage::EnumerateBackupData());
    all.Add(SaveStore::EnumerateBackupData());
    return all;
  }
  Answer Backup(const std::string& id) {
    return Wait([&](auto good, auto failed) { BackupServiceClient::Backup(Progress(id), good, failed); });
  }
  Answer Restore(const std::string& id) {
    return Wait([&](auto good, auto failed) { BackupServiceClient::Restore(id, good, failed); });
  }

  FakeBackend server;
};

TEST_F(BackendTest, ASongsBestGoesToItsBoardUntilTaken) {
  LevelController& level = *(LevelController::ins = SceneObject::Make("Level")->Add<LevelController>());
  auto song = std::make_shared<Song>();
  song->id = "freshice";
  song->week = 1;
  level.listSong = {song};
  level.gameMode = GameMode::StoryMode;
  const auto isPosted = [] { return SaveStore::IsHighScorePosted(GameMode::FreePlay, "freshice", 900); };
  // Waits until the server has seen that many requests, then up to 200 frames for the best to be
  // marked as posted. With 0 requests the second wait gives an unwanted one time to arrive.
  const auto play = [&](int score, size_t requests) {
    level.AddScore(score, false);
    for (int i = 0; i < 3000 && server.Requests().size() < requests; ++i, Step())
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    for (int i = 0; i < 200 && !isPosted(); ++i, Step())
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
  };
  play(900, 0);
  EXPECT_TRUE(server.Requests().empty()) << "without a name";
  PlayerStorage::SetPlayerName("Fennel");
  server.Set(FakeBackend::Fault::Refusal);
  play(300, 1);
  EXPECT_FALSE(isPosted());
  server.Set(FakeBackend::Fault::None);
  // 300 is no new best, but it gives the refused 900 another try; isPosted asks about the 900 all
  // along.
  play(300, 2);
  EXPECT_TRUE(isPosted());
}

TEST_F(BackendTest, PlayersSeeEachOthersScores) {
  // Posts to all four boards for whoever is at the device. The points are a tenth of the score: 70
  // for the first player and 50 for the second.
  const auto post = [&](int score) {
    const PostSongScoreRequest request("week1_song", GameMode::FreePlay, float(score));
    EXPECT_EQ(
        Wait([&](auto good, auto failed) { LeaderboardServiceClient::PostSongScore(request, good, failed); }),
        Answer::Good);
    const PostGameModeScoreRequest story(GameMode::StoryMode, score);
    EXPECT_EQ(Wait([&](auto good, auto failed) {
                LeaderboardServiceClient::PostGameModeScore(story, good, failed);
              }),
              Answer::Good);
    const PostPlayerPPRequest best("week1_song", score / 10, 90, DifficultyMode::hard, 1.5f);
    EXPECT_EQ(
        Wait([&](auto good, auto failed) { LeaderboardServiceClient::PostPlayerPP(best, good, failed); }),
        Answer::Good);
    const PostTotalPPRequest total(score / 10);
    EXPECT_EQ(
        Wait([&](auto good, auto failed) { LeaderboardServiceClient::PostTotalPP(total, good, failed); }),
        Answer::Good);
  };
  PlayerStorage::SetPlayerName("Ngọc さくら");
  PlayerStorage::SetAvatarId("av_01");
  // Taken before Play changes the player, as the last board is asked for by this id.
  const std::string first = Device().id;
  post(700);
  Play("two");
  PlayerStorage::SetPlayerName("Bob");
  post(500);

  GetSongLeaderboardResponse song;
  Wait([&](auto good, auto failed) {
    LeaderboardServiceClient::GetSongLeaderboard(
        {"week1_song", GameMode::FreePlay},
        [&song, good](const auto& all) {
          song = all;
          good();
        },
        failed);
  });
  ASSERT_EQ(song.board.size(), 2u);
  EXPECT_EQ(song.board[0].Name(), "Ngọc さくら");
  EXPECT_EQ(song.board[0].AvatarId(), "av_01");
  EXPECT_EQ(song.board[0].score, 700);
  // The higher score comes first, and the 500 belongs to the player now at the device.
  EXPECT_TRUE(song.board[1].IsMainPlayer());

  GameModeLeaderboardResponse story;
  Wait([&](auto good, auto failed) {
    const GetGameModeLeaderboardRequest request(GameMode::StoryMode);
    LeaderboardServiceClient::GetGameModeLeaderboard(
        request,
        [&story, good](const auto& all) {
          story = all;
          good();
        },
        failed);
  });
  ASSERT_EQ(story.topPlayers.size(), 2u);
  EXPECT_EQ(story.topPlayers[0].Name(), "Ngọc さくら");

  GetTotalPPLeaderboardResponse total;
  Wait([&](auto good, auto failed) {
    LeaderboardServiceClient::GetTotalPPLeaderboard(
        {},
        [&total, good](const auto& all) {
          total = all;
          good();
        },
        failed);
  });
  ASSERT_EQ(total.playerPosition.size(), 1u);
  // Places count from 1: the 50 of this player is behind the 70.
  EXPECT_EQ(total.playerPosition[0].index, 2);

  PlayerPPLeaderboardResponse songs;
  Wait([&](auto good, auto failed) {
    const GetPlayerPPLeaderboardRequest request(first);
    LeaderboardServiceClient::GetPlayerPPLeaderboard(
        request,
        [&songs, good](const auto& all) {
          songs = all;
          good();
        },
        failed);
  });
  ASSERT_EQ(songs.board.size(), 1u);
  // The rows of this board are the songs of one player, so PlayerId gives the id of a song here.
  EXPECT_EQ(songs.board[0].PlayerId(), "week1_song");
  EXPECT_EQ(songs.board[0].GameDifficult(), int(DifficultyMode::hard));
  EXPECT_EQ(songs.board[0].MaxScore(), 90);
  EXPECT_EQ(songs.board[0].Speed(), "1.5");
}

TEST_F(BackendTest, ABackupMovesToAnotherDevice) {
  PlayerStorage::SetPlayerName("Đường Tình ねこ");
  SaveStore::SetCoins(5000);
  // Read before the backup, which clears the name and the coins from the device once it has
  // succeeded.
  const std::string id = PlayerStorage::GetBackupDataId();
  EXPECT_EQ(Backup(id), Answer::Good);
  EXPECT_FALSE(PlayerStorage::HasPlayerName());
  EXPECT_FALSE(Preferences::Has("PlayerCoin"));

  Play("two");
  EXPECT_EQ(Restore("unknown"), Answer::Failed);
  EXPECT_EQ(Restore(id), Answer::Good);
  // Starts the second player again, so name and coins have to come from what Restore has saved.
  Play("two");
  EXPECT_EQ(PlayerStorage::GetPlayerName(), "Đường Tình ねこ");
  EXPECT_EQ(SaveStore::GetCoins(), 5000);
  EXPECT_FALSE(log.Has(id)) << "whoever knows it can fetch the progress";
}

TEST_F(BackendTest, WhateverGoesWrongIsToldAndLosesNothing) {
  PlayerStorage::SetPlayerName("Ann");
  SaveStore::SetCoins(5000);
  const std::string id = PlayerStorage::GetBackupDataId();
  for (const Fault fault : {Fault::WrongReply, Fault::Silence, Fault::CutConnection, Fault::ServerError,
                            Fault::ShortLength, Fault::Refusal}) {
    server.Set(fault);
    // Three requests are made for each fault, and with Silence each of them lasts until patience
    // runs out.
    Backend().patience = 0.3f;
    EXPECT_EQ(Backup(id), Answer::Failed) << int(fault);
    // Progress may be cleared only after the server has taken it, so a failed backup leaves the
    // coins.
    EXPECT_EQ(SaveStore::GetCoins(), 5000);
    EXPECT_EQ(Restore(id), Answer::Failed) << int(fault);
    const PostSongScoreRequest score("tide", GameMode::FreePlay, 100);
    EXPECT_EQ(
        Wait([&](auto good, auto failed) { LeaderboardServiceClient::PostSongScore(score, good, failed); }),
        Answer::Failed)
        << int(fault);
  }
  Backend().host = "";
  EXPECT_EQ(Backup(id), Answer::Failed);
  EXPECT_EQ(PlayerStorage::GetPlayerName(), "Ann");
}

TEST_F(BackendTest, TheOtherServicesAnswer) {
  Feedback feedback;
  feedback.content = "Mehr Füchse!";
  EXPECT_EQ(
      Wait([&](auto good, auto failed) { SupporterServiceClient::SendFeedback(feedback, good, failed); }),
      Answer::Good);
  EXPECT_NE(server.Requests().back().find("Mehr F\\u00fcchse!"), std::string::npos);
  EXPECT_EQ(Wait([](auto good, auto failed) { SupporterServiceClient::FollowUs("a@b.c", good, failed); }),
            Answer::Good);
  EXPECT_EQ(Wait([](auto good, auto failed) { SupporterServiceClient::GetUserInformation(good, failed); }),
            Answer::Good);
  EXPECT_EQ(Wait([](auto good, auto failed) {
              // The length is given because the last byte is zero, where a string made from the
              // plain literal would end.
              PlayerInfoServiceClient::UploadAvatar("me.jpeg", std::string("\xff\xd8\0", 3), good, failed);
            }),
            Answer::Good);

  server.AddFile("/adsBanners", R"({"banners":[{"id":"b1","url":"https://a.test"}],"bannerOrders":["b1"]})");
  EXPECT_EQ(Wait([](auto good, auto failed) { AdsBannerServiceClient::GetBanners(good, failed); }),
            Answer::Good);

  const PlayerInfoRowData row(PlayerInfoRowType::FavoriteSong, 12, "week1_song");
  EXPECT_EQ(Wait([&](auto good, auto failed) {
              PlayerInfoServiceClient::PostPlayerInfo(PostPlayerInfoRequest(row), good, failed);
            }),
            Answer::Good);
  // The row has to come back as it went out, with type, song and score. On an empty board at(0)
  // throws instead of reading past its end.
  PlayerInfoRowData read;
  Wait([&](auto good, auto failed) {
    PlayerInfoServiceClient::GetPlayerInfo(
        GetPlayerInfoRequest(),
        [&read, good](const auto& all) {
          read = all.board.at(0);
          good();
        },
        failed);
  });
  EXPECT_EQ(read.RowType(), PlayerInfoRowType::FavoriteSong);
  EXPECT_EQ(read.SongId(), "week1_song");
  EXPECT_EQ(read.score, 12);
}

TEST_F(BackendTest, SwitchedOffNothingIsSentAndNobodyIsCalled) {
  GameConfig::IS_CALL_API_REQUEST = 0;
  bool isCalled = false;
  BackupServiceClient::Restore(
      "id", [&] { isCalled = true; }, [&] { isCalled = true; });
  // Wait is of no use here: it demands one answer and would run for its full 20 seconds.
  Step(5);
  EXPECT_FALSE(isCalled);
  EXPECT_TRUE(server.Requests().empty());
}

TEST_F(BackendTest, TheCountryIsLookedUp) {
  const std::pair<const char*, const char*> replies[] = {
      {R"({"status":"success","countryCode":"VN"})", "yes VN"},
      {R"({"status":"fail"})", "no "},
      {"<html>", "no "}};
  for (const auto& [reply, expected] : replies) {
    server.AddFile("/json", reply);
    std::string found;
    // The country comes through one callback whether it is known or not, so good is called either
    // way and the text tells the cases apart. A reply of "fail" and one that is no JSON both end
    // as unknown, without a code.
    Wait([&](auto good, auto) {
      ApplicationClient::Instance()->StartRoutine(
          GeoCountry::GetCurrentGeoCountry([&found, good](bool isKnown, std::string code) {
            found = (isKnown ? "yes " : "no ") + code;
            good();
          }));
    });
    EXPECT_EQ(found, expected);
  }
}

// Its address is a secret one, over https only.
class GSRestAPITest : public GameTest {};

TEST_F(GSRestAPITest, AsksTheServerOrTheOneThatStandsInForIt) {
  Backend().callback = {"games.test", "key", "me", "hush"};
  Backend().backupFiles = "https://spare.test";
  Http::Answer("https://key.LIVE.games.test/callback/key/me/hush", HttpReply{.body = "live"});
  Http::Answer("https://spare.test/ads_master.json", HttpReply{.body = "spare"});
  auto* client = SceneObject::Make("Client")->Add<GSRestAPI>();
  // A second client must not take the first one's place as Instance.
  SceneObject::Make("Second")->Add<GSRestAPI>();
  EXPECT_EQ(GSRestAPI::Instance, client);
  std::string reply;
  const auto ask = [&](const std::string& file) {
    client->GetRequest(
        "{}", [&](std::string text) { reply = text; }, [&] { reply = "failed"; }, file);
    Step(3);
    return reply;
  };
  EXPECT_EQ(ask("ads_master.json"), "live");
  // Once the spare server is in use, a named file is fetched from there. One that it does not have
  // fails, and the live server is not asked instead.
  client->isUseBackupServer = true;
  EXPECT_EQ(ask(""), "live");
  EXPECT_EQ(ask("ads_master.json"), "spare");
  EXPECT_EQ(ask("other.json"), "failed");
  client->isUseBackupServer = false;
  // Any address now gets an error that names the host, and that text must not reach the log as it
  // is.
  Http::Answer("*", HttpReply{.error = "Could not resolve host: key.LIVE.games.test"});
  EXPECT_EQ(ask(""), "failed");
  EXPECT_FALSE(log.Has("hush") || log.Has("key.LIVE"));
}

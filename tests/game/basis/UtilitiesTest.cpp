/*
 * Tests small helpers for times, numbers, texts, addresses, cache paths, layers, random picks,
 * delayed calls, debug lines and statistics. Several tests are tables of inputs with the expected
 * result. Where time or reporting matters, a test steps the clock itself and reads back what the
 * log or Analytics has recorded.
 */
#include <set>

#include "engine/services/Analytics.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/basis/RandomUtil.h"
#include "game/basis/TextUtil.h"
#include "game/basis/TimeUtil.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

namespace {

using UtilitiesTest = GameTest;

TEST_F(UtilitiesTest, TimesReadAsOnTheClock) {
  // Days, hours and minutes that are zero are left out, while seconds stay: 3605 is one hour and
  // five seconds and reads "1:05". The last case is 86400 + 3600 + 60 + 1, one of each unit.
  const std::tuple<int, const char*, const char*> cases[] = {{0, "00", "0sec"},
                                                             {59, "59", "59sec"},
                                                             {60, "01:00", "1m 0sec"},
                                                             {600, "10:00", "10m 0sec"},
                                                             {3600, "1:00", "1h 0sec"},
                                                             {3605, "1:05", "1h 5sec"},
                                                             {3725, "1:02:05", "1h 2m 5sec"},
                                                             {86400, "1:00", "1d 0sec"},
                                                             {90061, "1:1:01:01", "1d 1h 1m 1sec"}};
  for (const auto& [seconds, clock, duration] : cases) {
    EXPECT_EQ(TimeUtil::FormatSeconds(seconds), clock);
    EXPECT_EQ(TimeUtil::FormatDuration(seconds), duration);
  }
}

TEST_F(UtilitiesTest, GoalsCompareAndSayHow) {
  EXPECT_FALSE(CommonUtil::Compare(CompareMode::LESS_THAN, 2, 2));
  EXPECT_TRUE(CommonUtil::Compare(CompareMode::MORE_THAN, 2.5f, 2.f));
  EXPECT_TRUE(CommonUtil::Compare(CompareMode(7), 3, 3));  // a number that no mode has
  EXPECT_EQ(CommonUtil::CompareOperatorText(CompareMode::MORE_THAN), ">");
  EXPECT_EQ(CommonUtil::CompareOperatorText(CompareMode::EQUALS, "red"), "<color=red>=</color>");
  const std::pair<int, const char*> ordinals[] = {{1, "1st"}, {2, "2sd"},   {3, "3rd"},
                                                  {4, "4th"}, {11, "11th"}, {21, "21th"}};
  for (const auto& [number, text] : ordinals) EXPECT_EQ(CommonUtil::GetOrdinalText(number), text);
  // Zero has no ordinal, so the bare number comes back and an error is logged.
  EXPECT_EQ(CommonUtil::GetOrdinalText(0), "0");
  EXPECT_TRUE(log.Has("number 0 is invalid order"));
}

TEST_F(UtilitiesTest, KnowsAddressesThatMailReaches) {
  for (const char* good : {"a@b.co", "Ann.Lee+songs@mail.example.org", "o'neil@x-y.io"})
    EXPECT_TRUE(TextUtil::IsValidEmail(good)) << good;
  // These cover empty parts, dots at an edge or doubled, a domain without a dot, a hyphen at the
  // edge of a label, a second @, and a letter outside ASCII. The trailing newline has its own case
  // because in many regex dialects $ also matches before it.
  for (const char* bad : {"", "ann", "@b.co", "a..b@c.de", ".a@b.co", "a.@b.co", "a@b", "a@b..co", "a@-b.co",
                          "a@b-.co", "a@b@c.de", "a@b.co ", "a@b.co\n", "ä@b.co"})
    EXPECT_FALSE(TextUtil::IsValidEmail(bad)) << bad;
}

TEST_F(UtilitiesTest, TextsFoldAndGroup) {
  // Vietnamese marks are folded, but the ï of another language and the 東 stay as they are.
  EXPECT_EQ(TextUtil::RemoveVietnameseDiacritics("Đường Tình ỸỶ, naïve 東"), "Duong Tinh YY, naïve 東");
  EXPECT_TRUE(TextUtil::ContainsIgnoreCase({"Dusk", "Ünder"}, "üNDER"));
  // Whole entries are compared, so the beginning of a word is no match.
  EXPECT_FALSE(TextUtil::ContainsIgnoreCase({"Dusk"}, "Dus"));
  // The half rounds up; rounding half to even would give 1,234,566.
  EXPECT_EQ(TextUtil::FormatThousands(1234566.5), "1,234,567");
  EXPECT_EQ(CommonUtil::CleanFileName("My Song (remix).json"), "MySongremix.json");
}

TEST_F(UtilitiesTest, DownloadsHaveTheirPlaceInTheDataFolder) {
  // The host is lowercased, and port, query and fragment are dropped. Path segments lose their
  // punctuation: "a%20(1)" becomes "a201", "b.png" becomes "bpng", and ".." becomes an empty
  // segment, which leaves a double slash and can't lead out of the folder.
  const std::string path =
      CommonUtil::GetCachePathForUrl("https://Cdn.example.org:8080/a%20(1)/../b.png?x=1#y", "Banners");
  EXPECT_EQ(path, Files::Data() + "/Banners/cdn.example.org//a201//bpng");
  EXPECT_TRUE(Files::Write(path, "picture"));
  // Refused are hosts that are dots, or would be without the parentheses, an address of a file,
  // and a text that is no address. The answer is an empty path, and the log names the input.
  for (const char* bad : {"http://../x", "http://.(.)/x", "file:///etc/passwd", "x"}) {
    log.Clear();
    EXPECT_EQ(CommonUtil::GetCachePathForUrl(bad, "Banners"), "") << bad;
    EXPECT_TRUE(log.Has(bad));
  }
}

TEST_F(UtilitiesTest, LayersSpareExceptions) {
  SceneObject* map = SceneObject::Make("map");
  SceneObject* intro = SceneObject::Make("intro", map);
  SceneObject* inIntro = SceneObject::Make("inIntro", intro);
  SceneObject* tagged = SceneObject::Make("tagged", map);
  tagged->tag = "LayerSkip";
  const std::vector<SceneObject*> exceptions = {intro};
  const int layer = Layers::Index("Map");
  // An exception covers the object itself and not what hangs below it: intro keeps its layer while
  // inIntro changes.
  CommonUtil::SetLayerRecursively(map, "Map", &exceptions);
  EXPECT_EQ(map->Layer(), layer);
  EXPECT_EQ(inIntro->Layer(), layer);
  EXPECT_NE(intro->Layer(), layer);
  EXPECT_NE(tagged->Layer(), layer);
  // The tag spares the object here, where the walk starts at it, as it did above in a walk with
  // exceptions. The plain walk from map that follows does change it.
  CommonUtil::SetLayerRecursively(tagged, "Map");
  EXPECT_NE(tagged->Layer(), layer);
  CommonUtil::SetLayerRecursively(map, "Map");
  EXPECT_EQ(tagged->Layer(), layer);
}

TEST_F(UtilitiesTest, TakesSomeAtRandom) {
  const std::vector<int> all = {1, 2, 3, 4, 5};
  const auto some = RandomUtil::TakeRandom(all, 3);
  // A set drops duplicates, so a size of 3 shows that no element was picked twice. Asking for 9 of
  // 5 gives the five there are.
  EXPECT_EQ(std::set<int>(some.begin(), some.end()).size(), 3u);
  EXPECT_EQ(RandomUtil::TakeRandom(all, 9).size(), 5u);
  EXPECT_TRUE(RandomUtil::TakeRandom(all, 0).empty());
}

TEST_F(UtilitiesTest, ActsLater) {
  int calls = 0;
  CoroutineFunction::PlayAfterTime(0.5f, [&] { ++calls; });
  // 0.4 seconds are short of the delay and 0.8 are past it; the call comes once.
  Step(2, 0.2f);
  EXPECT_EQ(calls, 0);
  Step(2, 0.2f);
  EXPECT_EQ(calls, 1);
}

TEST_F(UtilitiesTest, DebugLinesNeedTheDebugMode) {
  DebugLog::LogError("quiet");
  SaveStore::isDebugMode = true;
  DebugLog::LogError("loud");
  // The flag is static and would otherwise stay on for later tests.
  SaveStore::isDebugMode = false;
  ASSERT_EQ(log.Lines().size(), 1u);
  EXPECT_EQ(log.Lines()[0].text, "[DEBUG] loud");
  EXPECT_EQ(log.Lines()[0].level, Log::Level::Error);
}

TEST_F(UtilitiesTest, StatisticsKnowTheirEventsByName) {
  const AnalyticsService& service = AnalyticsService::Instance();
  service.GameEvents.DesignEvent("DownloadSongFail:dusk", 3);
  service.GameEvents.ProgressionFail("dusk", 1200);
  service.ChallengeEvents.OnBrokeChallengeEndGame("c1", "a2");
  service.FreePlayEvents.BotPlay("on");
  service.BannerAdEvents.OnBannerClick("");
  // The whole list is compared, so the order counts and an extra event would fail. An event
  // without a value is {}, which differs from a value of 0.
  EXPECT_EQ(Analytics::Sent(),
            (std::vector<AnalyticsEvent>{{"design:DownloadSongFail:dusk", 3.f},
                                         {"progression:Fail:dusk", 1200.f},
                                         {"design:IChallengeEvent:OnBrokeChallenge:c1:a2:endGame", {}},
                                         {"design:FreePlay:BotPlay::on", {}},
                                         {"design:BannerAds:Click-", {}}}));
}

}  // namespace

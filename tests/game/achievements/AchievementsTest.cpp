/*
 * Feeds finished, lost and interrupted plays to achievements and challenges and checks what is
 * reached, rewarded, shown and saved. Most tests build a small collection by hand and pass it
 * activities that share one play record, which they change between calls. What has been reached is
 * remembered, so repeating a call can give another answer. The last test goes through the shipped
 * assets instead, so that a faulty entry fails here.
 */
#include <set>

#include "engine/assets/Resources.h"
#include "engine/ui/Text.h"
#include "game/achievements/AchievementCollection.h"
#include "game/achievements/AchievementEventHandler.h"
#include "game/achievements/ActionEvent.h"
#include "game/achievements/challenges/RoadPlan.h"
#include "game/achievements/filters/CombiningFilters.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/rewards/RewardSystem.h"
#include "game/save/ChallengeStorage.h"
#include "game/save/SaveStore.h"
#include "tests/TemporaryFolder.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

template <class T>
std::shared_ptr<T> Make(const std::string& id, Filters filters = {}) {
  auto achievement = std::make_shared<T>();
  achievement->id = id;
  achievement->filters = std::move(filters);
  return achievement;
}

class AchievementsTest : public LevelTest {
 protected:
  // Judges the activity and marks what it reaches as done, so the same call a second time returns
  // nothing. The ids come in the order of the collection.
  std::vector<std::string> Reach(const GameActivity& activity) {
    std::vector<std::string> ids;
    for (const AchievementPtr& one : collection.HandleActivity(activity)) ids.push_back(one->id);
    return ids;
  }
  using Ids = std::vector<std::string>;

  // Being a member, it outlives the TearDown and SetUp that a test calls itself, and the saved
  // game stays readable.
  const TemporaryFolder home;  // for a game that is started again
  AchievementCollection collection;
  PlayRecordPtr record = std::make_shared<PlayRecord>("a1", 0, "a", DifficultyMode::normal);
};

}  // namespace

TEST_F(AchievementsTest, EachKindIsReachedOnceByWhatItIsFor) {
  auto nameless = std::make_shared<NoneVolatineCountableFilter>();
  // The achievement has an id, but the counter sits inside a group and does not learn it. Such an
  // achievement must be logged and passed over without keeping the others from being judged.
  auto group = std::make_shared<CombinedFilter>();
  group->filters = {nameless};  // nobody tells it whose counter it is
  collection.allAchievements = {Make<GeneralAchievement>("broken", {group}), Make<GeneralAchievement>("any"),
                                Make<HiddenAchievement>("hidden"), Make<LostGameAchievement>("lost")};
  // A finished tutorial reaches nothing, not even the achievement without any filter.
  record->songId = Song::TutorialId;
  EXPECT_EQ(Reach(FinishedSongActivity(record)), Ids{});
  record->songId = "a1";
  EXPECT_FALSE(collection.allAchievements[2]->Show());
  // A lost game reaches the kind made for it and leaves "any" and "hidden" open for the finished
  // song.
  EXPECT_EQ(Reach(GameOverActivity(record)), Ids{"lost"});
  EXPECT_EQ(Reach(FinishedSongActivity(record)), (Ids{"any", "hidden"}));
  EXPECT_EQ(Reach(FinishedSongActivity(record)), Ids{});
  EXPECT_TRUE(collection.allAchievements[2]->Show());
  EXPECT_TRUE(log.Has("Achievement id is not assigned!"));
}

TEST_F(AchievementsTest, RewardsAreGivenAtOnceAndShownLater) {
  auto achievement = Make<GeneralAchievement>("any");
  achievement->rewards = {{.rewardType = RewardType::GET_COIN, .num = 5}};
  collection.allAchievements = {achievement};
  // Ends the running game and starts a new one on the same data folder, as if the player had
  // closed and opened it.
  const auto startAgain = [this] {
    TearDown();
    SetUp();
  };
  options.data = home.Path();
  // The first start moves the game to the lasting folder. Coins and the unjudged play have to be
  // written after it, or they would stay behind in the old one.
  startAgain();
  SaveStore::SetCoins(0);
  UnjudgedPlay::Keep(*record);
  startAgain();  // before anybody could look at the song
  SceneObject* scene = Instantiate(Resources::Load<SceneObject>("Prefabs/Achievements/News"));
  auto* handler = scene->Get<AchievementEventHandler>();
  // Has to be set before the first Step, in which the handler judges the play kept from the
  // earlier run.
  handler->achievementCollection = &collection;
  Step();
  EXPECT_EQ(SaveStore::GetCoins(), 5);
  EXPECT_EQ(Scenes::FindAll<AchievementNotificationItemController>().size(), 1u);
  // The kept play is gone once it has been judged, so another start cannot reward it twice.
  EXPECT_TRUE(UnjudgedPlay::TakeEarlier().empty());
  EXPECT_TRUE(Scenes::FindAll<RewardReceivedPopup>().empty());
  Step(45, 0.1f);
  EXPECT_EQ(Scenes::FindAll<RewardReceivedPopup>().size(), 1u);
  // The popup, which appears within these 4.5 s, tells of coins already given and adds none.
  EXPECT_EQ(SaveStore::GetCoins(), 5);
}

TEST_F(AchievementsTest, AllThatASongHasReachedIsShown) {
  // The activity gets a bare pointer to the event, which therefore has to live until the queue has
  // been handled.
  auto gull = std::make_unique<ActionEvent>();
  gull->eventId = "gull";
  auto isGull = std::make_shared<ActionEventFilter>();
  isGull->eventId = "gull";
  collection.allAchievements = {Make<GeneralAchievement>("gull", {isGull}),
                                Make<GeneralAchievement>("song", {MissFilter::UnlimitMissFilter()}),
                                Make<GeneralAchievement>("another", {MissFilter::UnlimitMissFilter()})};
  // The title is what a card shows, so with the id as title the test can tell the cards apart.
  for (const AchievementPtr& one : collection.allAchievements)
    one->rewards = {{.rewardType = RewardType::GET_COIN, .num = 5}}, one->title = one->id;
  // Both activities are pushed before any handler exists, and wait until the first scene below
  // brings one.
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ActionEventActivity>(gull.get()));
  GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedSongActivity>(record));
  // Loads a scene, puts the news into it and collects the titles of all cards seen during the
  // given tenths of a second. A set is used because the same card is found in many frames.
  const auto shownIn = [this](const char* scene, int tenths) {
    Scenes::Load(scene);
    Step();
    Instantiate(Resources::Load<SceneObject>("Prefabs/Achievements/News"))
        ->Get<AchievementEventHandler>()
        ->achievementCollection = &collection;
    std::set<std::string> shown;
    for (; tenths > 0; --tenths, Step(1, 0.1f)) {
      const auto cards = Scenes::FindAll<AchievementNotificationItemController>();
      EXPECT_LE(cards.size(), 2u) << "they would bury the result";
      for (const auto* card : cards) shown.insert(card->txtTitle->text);
    }
    return shown;
  };
  using Titles = std::set<std::string>;
  // Half a second shows the first two cards and then the scene is left. That was too short to
  // count as shown, so the next scene brings them again together with the third.
  EXPECT_EQ(shownIn("Design", 5), (Titles{"gull", "song"}));
  EXPECT_EQ(shownIn("Design", 100), (Titles{"gull", "song", "another"})) << "nobody could read them";
  // One popup sums up the rewards of all three: 3 * 5 = 15.
  EXPECT_EQ(Scenes::FindFirst<RewardReceivedPopup>()->numText->text, "x15");
  EXPECT_EQ(shownIn("Design", 5), Titles{});
}

TEST_F(AchievementsTest, AWeekIsClearedWhateverWasMissed) {
  const auto weekWith = [](std::shared_ptr<MissFilter> misses) {
    auto filter = StoryModeWeekFilter::ForWeek(1);
    // Without a filter of its own the week keeps the one from ForWeek, which accepts the three
    // misses here. The stricter one in the second achievement does not.
    if (misses) filter->missFilter = misses;
    return filter;
  };
  auto noMiss = std::make_shared<MissFilter>();
  noMiss->totalMiss = 1;
  collection.allAchievements = {Make<GeneralAchievement>("cleared", {weekWith(nullptr)}),
                                Make<GeneralAchievement>("clean", {weekWith(noMiss)})};
  record = std::make_shared<PlayRecord>("b1", 1, "b", DifficultyMode::normal);
  record->SetGameMode(GameMode::StoryMode);
  record->hits.missCount = 3;
  EXPECT_EQ(Reach(FinishedSongActivity(record)), Ids{});
  record->songId = "b2";
  // The first song of the week reached nothing. The flag on the record is what makes the week
  // count as cleared.
  record->clearWeek = true;
  EXPECT_EQ(Reach(FinishedSongActivity(record)), Ids{"cleared"});
}

// ---- Challenges ----

TEST_F(AchievementsTest, TheRoadForksAndMeetsAgain) {
  GeneralChallenge a, b, c, d;
  a.id = "a", b.id = "b", c.id = "c", d.id = "d";
  // The empty entry must be skipped, and b has to stand left of c because it comes first.
  a.nextChallenges = {&b, nullptr, &c};
  b.nextChallenges = {&d};
  c.nextChallenges = {&d};
  // Closes a circle. The plan must still end and hold each challenge once, which gives four
  // places.
  d.nextChallenges = {&a};  // somebody's mistake
  c.challengeAchievements = {std::make_shared<ChallengeAchievement>()};
  c.challengeAchievements[0]->id = "goal";
  c.challengeAchievements[0]->SetGotOverByAds("c");

  const auto places = PlanRoad(&a);
  ASSERT_EQ(places.size(), 4u);
  // The numbers are places in the plan: d is reached from b at 1 and from c at 2, and lies two
  // rows below the start.
  EXPECT_EQ(places[3].from, (std::vector{1, 2}));
  EXPECT_EQ(places[3].row, 2);
  EXPECT_LT(places[1].x, places[2].x);
  EXPECT_TRUE(a.CanPlay);
  EXPECT_TRUE(b.Locked());
  EXPECT_FALSE(c.Locked());
  EXPECT_FALSE(d.Locked());  // one of both ways is open
}

TEST_F(AchievementsTest, OnePlayIsJudgedOnce) {
  auto counter = std::make_shared<NoneVolatineCountableFilter>();
  // The first play makes 1 of 2 and the second 2 of 2. If each question counted, the first play
  // would already pass when asked the second time.
  counter->count = 2;
  counter->targets = {MissFilter::UnlimitMissFilter()};
  auto goal = Make<ChallengeAchievement>("goal", {counter});
  GeneralChallenge challenge;
  challenge.id = "dare";
  challenge.challengeAchievements = {goal};
  challenge.SetPlaying(goal);
  for (const bool isPassed : {false, true}) {
    // A new activity is a new play, even with the same record. Asking again about the same
    // activity gives the same answer and leaves the counter alone.
    const auto play = std::make_shared<FinishedSongActivity>(record);
    for (int asked = 0; asked < 3; ++asked) EXPECT_EQ(BaseChallenge::IsPassedBy(play), isPassed);
    EXPECT_EQ(challenge.HandleActivity(play), isPassed);
  }
  EXPECT_TRUE(ChallengeStorage::IsGotOver("dare", "goal"));
}

TEST_F(AchievementsTest, AResultNamesWhatIsStillMissing) {
  auto counter = std::make_shared<NoneVolatineCountableFilter>();
  counter->count = 2;
  // More than 2 means at least 3, so the text below says "1 / 3".
  counter->compareModes = CompareMode::MORE_THAN;
  counter->targets = {MissFilter::UnlimitMissFilter()};
  auto day = std::make_shared<PlayAtDayOfWeekFilter>();
  // The day after the one on the record, with % 7 leading from the last day back to the first, so
  // this filter always fails here.
  day->dayOfWeek = Weekday((record->date.DayOfWeek() + 1) % 7);
  auto goal = Make<ChallengeAchievement>("goal", {counter, day});
  const FinishedSongActivity play(record);
  // The play is counted although the day is wrong: one filter failing does not keep the other from
  // counting.
  EXPECT_FALSE(goal->HandleActivity(play));
  for (int read = 0; read < 2; ++read) {  // reading counts nothing
    const std::string text = goal->GetResultText(play);
    EXPECT_NE(text.find("<color=#FF0000>1 / 3</color>"), text.npos) << text;
    EXPECT_NE(text.find("\n- <color=#FF0000>" + day->Description()), text.npos) << text;
    EXPECT_EQ(goal->Plays(), (FilterProgress{1, 3}));
  }
}

// ---- What ships ----

TEST_F(AchievementsTest, AllOfThemCanBeReadAndReached) {
  level->PrepareListSong(Resources::Load<SongData>("SongData"));
  std::set<std::string> ids;
  for (const AchievementPtr& one :
       Resources::Load<AchievementCollection>("achievements/AchievementCollection")->allAchievements) {
    // insert reports false for an id that is already there, which catches duplicates.
    EXPECT_TRUE(ids.insert(one->id).second) << one->id;
    EXPECT_EQ(one->contents.size(), GameConfig::LANGUAGES_CODE.size()) << one->id;
    EXPECT_TRUE(one->icon) << one->id;
    EXPECT_EQ(one->Content().find('~'), std::string::npos) << one->Content();
    // Each reward has to come back as given; one that cannot be handed out would make the result
    // shorter.
    EXPECT_EQ(GiveRewards(one->rewards).size(), one->rewards.size()) << one->id;
  }
  const auto road = PlanRoad(Resources::Load<ChallengeRoadMap>("challenges/RoadMap")->start);
  // Counts what lies in the folder, less the map itself. A challenge that no road leads to, or a
  // stray file, makes the numbers differ. The path is relative, so the test has to run from the
  // folder that holds the assets.
  const auto files = std::filesystem::directory_iterator("assets/challenges");
  EXPECT_EQ(int(road.size()), std::distance(begin(files), end(files)) - 1) << "all but the map lie on it";
  for (const RoadPlace& place : road)
    for (const ChallengeGoalPtr& goal : place.challenge->challengeAchievements) {
      EXPECT_NE(goal->SongId(), "") << place.challenge->id;
      EXPECT_NE(goal->Description(), "") << place.challenge->id;
      for (const FilterPtr& filter : goal->filters)
        EXPECT_FALSE(dynamic_cast<VolatineCountableFilter*>(filter.get()))
            << place.challenge->id << " forgets what was played another evening";
    }
}

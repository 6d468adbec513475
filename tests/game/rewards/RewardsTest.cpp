/*
 * Checks what rewards do to the save and what is shown for them, from single gifts through the
 * wheel to login days. The first tests work on the small catalogue and prizes made up here; those
 * at the end load the game's own data and play through days and years to find gaps in it. The
 * clock is set by hand, and the order matters wherever something is unlocked, because a later gift
 * leaves out what is already owned.
 */
#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/storage/Preferences.h"
#include "game/achievements/AchievementCollection.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/events/WeekEventItem.h"
#include "game/rewards/gacha/GachaPopup.h"
#include "game/rewards/login/LoginBonusMaster.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

class RewardsTest : public LevelTest {
 protected:
  // Without a special id the reward's own id, "any", names the item. The returned entries are what
  // a popup would show, so an empty list means nothing was given.
  std::vector<RewardEntry> Give(RewardType type, int num, const std::string& special = "") {
    return GiveRewards({{.id = "any", .rewardType = type, .num = num, .specialRewardId = special}});
  }
};

}  // namespace

TEST_F(RewardsTest, EachKindIsGivenAndShown) {
  SaveStore::SetCoins(10);
  EXPECT_EQ(Give(RewardType::GET_COIN, 50).at(0).amount, 50);
  EXPECT_EQ(SaveStore::GetCoins(), 60);
  Give(RewardType::GET_ITEM, 3);
  Give(RewardType::GET_ITEM, 4, "ticket");
  EXPECT_EQ(SaveStore::GetGachaItemCount("any"), 3);
  EXPECT_EQ(SaveStore::GetGachaItemCount("ticket"), 4);

  EXPECT_EQ(Give(RewardType::UNLOCK_NOTE, 9, "roof-cats").size(), 1u);  // the named one only
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("NOTE-", "roof-cats"));
  // Two are left out: roof-cats, unlocked just above, and the default. Asking for 99 gives as many
  // as are missing, and afterwards even one is too many.
  const size_t others =
      SelectedNoteResource::Instance()->Collection()->collection.size() - 2;  // nor the default
  EXPECT_EQ(Give(RewardType::UNLOCK_NOTE, 99).size(), others);
  EXPECT_TRUE(Give(RewardType::UNLOCK_NOTE, 1).empty());
  EXPECT_TRUE(Give(RewardType::UNLOCK_SONG_FREE_PLAY, 1).empty());
  GameConfig::CUSTOM_HEALTH_BAR_ENABLE = 0;
  EXPECT_TRUE(Give(RewardType::UNLOCK_HEALTH_BAR, 1).empty()) << "no song would use it";
  const Ref<CharacterResource> rival = SelectedCharacterResource::Instance()->opponents->Find("codfather");
  rival->iconRenderer = SceneObject::Make("Face")->Add<SpriteRenderer>();
  // Moves the picture from iconSprite to the renderer. The icon in the entry can then come from
  // nowhere but the renderer.
  rival->iconRenderer->sprite = std::exchange(rival->iconSprite, nullptr);
  EXPECT_TRUE(Give(RewardType::UNLOCK_CHARACTER_OP, 1, "codfather").at(0).entryIcon);

  EXPECT_EQ(Give(RewardType::UNLOCK_WEEK, 1, "c").at(0).message, "Singer c is open now");
  EXPECT_TRUE(SaveStore::IsWeekUnlocked(GameMode::StoryMode, "c"));
}

TEST_F(RewardsTest, MusicAndStagesStandInForEachOther) {
  // This bars a1 as a stage but not as music, which explains the different counts below.
  catalogue->listSong[0]->isSelectBackground = false;
  GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::CUSTOM_SONG_ENABLE;
  // With stages switched off, a background reward opens the music of b1 instead, as the prefix
  // SONG- shows.
  EXPECT_EQ(Give(RewardType::UNLOCK_BACKGROUND, 1, "b1").size(), 1u);
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("SONG-", "b1"));
  GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::CUSTOM_MAP_ENABLE;
  // The other way round, music turns into stages: five songs less a1 make 4. b1 counts, since so
  // far it is owned as music only.
  EXPECT_EQ(Give(RewardType::UNLOCK_MUSIC_SONG, 99).size(), 4u);  // a1 can't be chosen
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("MAP-", "b1"));
  GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::DISABLE_ALL;
  EXPECT_TRUE(Give(RewardType::UNLOCK_BACKGROUND, 1, "b2").empty());
  GameConfig::CUSTOM_MAP_OR_SONG_ENABLE = GameConfig::ENABLE_ALL;
  catalogue->listSong.back()->gameType = GameType::Tunklet;  // a mix has no music to lend
  // Five songs less b1, owned since the first step, and less the mix at the end make 3.
  EXPECT_EQ(Give(RewardType::UNLOCK_MUSIC_SONG, 99).size(), 3u);
}

TEST_F(RewardsTest, NoSongBeginsBehindAPopup) {
  // The popup is up at once, without a step. Loading the song scene has to take it down, or it
  // would cover the start.
  RewardSystem::ins()->HandleReceivedReward({.rewardType = RewardType::GET_COIN, .num = 5});
  ASSERT_TRUE(Scenes::FindFirst<RewardReceivedPopup>());
  Scenes::Load("Game");
  Step();
  EXPECT_FALSE(Scenes::FindFirst<RewardReceivedPopup>());
}

// ---- The wheel ----

TEST_F(RewardsTest, PrizesShareTheWheelByWeight) {
  // Returns the index of the prize, or -1 for none. The place is a percentage of the summed
  // weights: with 1, 1 and 2 the shares end at 25, 50 and 100, and an end still belongs to its own
  // share, so 25 gives 0 and 25.1 gives 1.
  const auto at = [](std::vector<float> weights, float place) {
    std::vector<GachaRewardMaster> prizes;
    for (const float weight : weights) prizes.push_back({.weight = weight});
    const GachaRewardMaster* prize = GachaDrawer::PrizeAt(prizes, place);
    return prize ? int(prize - prizes.data()) : -1;
  };
  EXPECT_EQ(at({1, 1, 2}, 0), 0);
  EXPECT_EQ(at({1, 1, 2}, 25), 0);
  EXPECT_EQ(at({1, 1, 2}, 25.1f), 1);
  EXPECT_EQ(at({1, 1, 2}, 100), 2);
  // A prize without weight can't be won, not even at place 0 where its empty share lies.
  EXPECT_EQ(at({0, 1, 0}, 0), 1);
  EXPECT_EQ(at({1, 1, 1, 0}, 100.01f), 2);  // beyond what the sum came to
  EXPECT_EQ(at({0, 0}, 50), -1);
  EXPECT_EQ(at({}, 50), -1);
}

TEST_F(RewardsTest, TheLightStopsAtThePrizeAfterFiveLaps) {
  GachaSpin spin;
  for (const int target : {3, 1}) {
    // The second round starts where the first one stopped: from slot 3 to 1 on eight slots takes 5
    // * 8 - 3 + 1 = 38 steps.
    const int from = spin.currentSlot;
    spin.Start(8, target);
    int steps = 0;
    while (spin.isSpinning) steps += spin.Step(GachaSpin::spinStepInterval);
    EXPECT_EQ(spin.currentSlot, target);
    EXPECT_EQ(steps, 5 * 8 - from + target);
  }
}

TEST_F(RewardsTest, APrizeIsTheirsBeforeTheWheelTurns) {
  // Belongs to the test and is deleted at the end, after the last call on the wheel that uses it.
  auto* master = new GachaMaster;
  master->itemRequire = Resources::Load<ItemMaster>("gacha/TicketItem");
  master->listRewards = {{.reward = {.id = "coins", .rewardType = RewardType::GET_COIN, .num = 7}}};
  GachaPopup* wheel = Instantiate(Resources::Load<GachaPopup>("gacha/GachaPopup"));
  SaveStore::SetCoins(0);
  SaveStore::AddGachaItem("ticket", 9);
  wheel->Open(master);
  wheel->DrawGacha();
  // One draw costs five tickets: 9 - 5 = 4. The second call comes while the wheel turns and must
  // neither take nor give anything.
  wheel->DrawGacha();
  EXPECT_EQ(SaveStore::GetCoins(), 7);
  EXPECT_EQ(SaveStore::GetGachaItemCount("ticket"), 4);
  // Closing is refused while the wheel turns; the popup stays until the draw is over.
  wheel->Close();
  EXPECT_TRUE(wheel->Object()->IsActive());
  Step(400);
  EXPECT_FALSE(wheel->isDrawing);
  wheel->DrawGacha();  // too few are left
  EXPECT_EQ(SaveStore::GetGachaItemCount("ticket"), 4);
  delete master;
}

TEST_F(RewardsTest, TheWheelGivesLooksThatAreMissingAndThenCoins) {
  auto* master = new GachaMaster;
  master->itemRequire = Resources::Load<ItemMaster>("gacha/TicketItem");
  // Copies just the health bars from the real wheel, so that four draws are enough to run out of
  // them.
  for (const GachaRewardMaster& prize : Resources::Load<GachaMaster>("gacha/harbour")->listRewards)
    if (prize.reward.rewardType == RewardType::UNLOCK_HEALTH_BAR) master->listRewards.push_back(prize);
  GachaPopup* wheel = Instantiate(Resources::Load<GachaPopup>("gacha/GachaPopup"));
  SaveStore::SetCoins(0);
  SaveStore::AddGachaItem("ticket", 20);
  wheel->Open(master);
  // Twenty tickets pay for four draws of five. Three bring the missing bars, and the one left over
  // brings 40 coins instead. Each spin has to end before the next draw, or that draw would be
  // ignored.
  for (int i = 0; i < 4; ++i) {
    wheel->DrawGacha();
    Step(400);
  }
  for (const char* bar : {"dial", "bottle", "ridge"})
    EXPECT_TRUE(SaveStore::IsCharacterUnlocked("healthbar-", bar)) << bar;
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("healthbar-", "bunting")) << "has to be won by a feat";
  EXPECT_EQ(SaveStore::GetCoins(), 40);
  delete master;
}

// ---- Login days ----

TEST_F(RewardsTest, EachDayOfPlayingCountsOnceAndPaysOnce) {
  LoginBonusMaster week;
  week.id = "week";
  for (const int day : {1, 2})
    week.days.push_back({.day = day, .rewards = {{.rewardType = RewardType::GET_COIN, .num = 10}}});
  SaveStore::SetCoins(0);
  // Acts out a start of the game on a given day. The login is stored after the calculation, which
  // needs the previous one to tell whether a new day has begun.
  const auto start = [&](const char* date) {
    DateTime::SetNow(*DateTime::Parse(date));
    week.CalculateLoginBonusReward();
    SaveStore::SetLastLoginTime(GameClock::GetNow().Date());
    return week.DaysSoFar();
  };
  Preferences::SetText("last-time-login", "1. Juni, glaube ich");  // counts as never
  EXPECT_EQ(start("2026-03-01 23:50"), 1);
  EXPECT_EQ(start("2026-03-01 23:59"), 1);
  // The second day can't be claimed on the first, and the first can't be claimed twice.
  EXPECT_TRUE(week.Claim(week.days[1]).empty());
  EXPECT_EQ(week.Claim(week.days[0]).size(), 1u);
  EXPECT_TRUE(week.Claim(week.days[0]).empty());
  // The date counts, not the hours: two minutes after the last start it is a new day. A gap of a
  // week adds one day as well, and a clock set back adds none.
  EXPECT_EQ(start("2026-03-02 00:01"), 2);
  EXPECT_EQ(start("2026-03-09 12:00"), 3);
  EXPECT_EQ(start("2026-03-08 12:00"), 3);
  EXPECT_TRUE(week.HasRewardToClaim());
  week.Claim(week.days[1]);
  EXPECT_FALSE(week.HasRewardToClaim());
  EXPECT_EQ(SaveStore::GetCoins(), 20);
}

// ---- What ships ----

TEST_F(RewardsTest, EveryDayAtTheHarbourBringsAGift) {
  // Puts the game's own songs in place of the small catalogue, so that song rewards find what they
  // name.
  level->songData = Resources::Load<SongData>("SongData");
  const auto* weeks = Resources::Load<LoginBonusCollection>("rewards/LoginBonusCollection");
  const DateTime first = GameClock::GetNow();
  for (int day = 0; day < 40; ++day) {
    DateTime::SetNow(first + Duration::Days(day));
    const Ref<LoginBonusMaster> week = weeks->Current();
    week->CalculateLoginBonusReward();
    SaveStore::SetLastLoginTime(GameClock::GetNow().Date());
    const auto gift =
        std::ranges::find_if(week->days, [&](auto& one) { return week->HasRewardToClaim(one); });
    ASSERT_NE(gift, week->days.end()) << day;
    EXPECT_EQ(week->Claim(*gift).size(), gift->rewards.size()) << day;
    EXPECT_FALSE(weeks->Current()->HasRewardToClaim()) << day;
  }
}

TEST_F(RewardsTest, SingersThatNobodySellsAreGivenInAnyYear) {
  // Hands out everything from the login days, the feats and the three weeks of the regatta. A
  // singer still locked after that must be one that ads can unlock; otherwise nobody could get
  // them.
  for (const auto& week :
       Resources::Load<LoginBonusCollection>("rewards/LoginBonusCollection")->listLoginBonusMasters)
    for (const LoginBonusDayMaster& day : week->days) GiveRewards(day.rewards);
  for (const auto& feat :
       Resources::Load<AchievementCollection>("achievements/AchievementCollection")->allAchievements)
    GiveRewards(feat->rewards);
  const EventData& regatta = Resources::Load<SongData>("events/regatta-every-year")->eventData;
  for (const int week : {0, 1, 2}) ReceiveWeekRewards(regatta, week);

  const auto* singers = SelectedCharacterResource::Instance();
  for (const auto& [prefix, all] :
       {std::pair{"", singers->boyfriends}, {"GF-", singers->girlfriends}, {"OP-", singers->opponents}})
    for (const Ref<CharacterResource>& singer : all->characterResources)
      EXPECT_TRUE(singer->canUnlockByAds || SaveStore::IsCharacterUnlocked(prefix, singer->id))
          << prefix << singer->id;
}

TEST_F(RewardsTest, OneWheelTurnsAtAnyTime) {
  const auto* wheels = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection");
  // The two dates in the middle lie one second apart, on either side of a change, where a gap or
  // an overlap of two wheels would show.
  for (const char* date : {"2026-01-01", "2027-06-30 23:59:59", "2027-07-01", "2031-12-31"}) {
    DateTime::SetNow(*DateTime::Parse(date));
    EXPECT_EQ(wheels->GetActiveGachaMasters().size(), 1u) << date;
  }
}

TEST_F(RewardsTest, AnEventRunsInEachYear) {
  level->songData = Resources::Load<SongData>("SongData");
  // Ordered by address, so that the same event counts once however often it comes up.
  std::set<Ref<EventDataMaster>, decltype([](auto a, auto b) { return a.Get() < b.Get(); })> seen;
  for (int year = 2026; year < 2046; ++year) {
    for (const char* day : {"-01-01", "-12-31 23:59:59"}) {
      DateTime::SetNow(*DateTime::Parse(std::to_string(year) + day));
      ASSERT_EQ(level->eventService.GetActiveEvents().size(), 1u) << year;
      seen.insert(level->eventService.GetActiveEvents()[0]);
    }
  }
  // Twenty years with two looks each come to just ten different events, so they have to come round
  // again.
  EXPECT_EQ(seen.size(), 10u);
}

/*
 * Fills the result panel after a song and connects its buttons to the scene controller. Start does
 * the work that happens once: it posts the score, sets up buttons and boards, and counts the
 * accuracy up before the mood is shown. Enable runs ShowResultCor beside it, which writes the
 * score, the coins and the result lines one after another. The ways on first pass the notice about
 * a newer version, then pay by coins or an ad where needed, and end in GameResultSceneController,
 * which guards against leaving twice.
 */
#include "game/result/VeskGameResult.h"

#include <set>

#include "engine/audio/AudioClip.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/services/Phone.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/boards/GameModeLeaderboard.h"
#include "game/boards/SongLeaderboardController.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/NumberRunning.h"
#include "game/menus/banners/BannerAds.h"
#include "game/menus/songs/SongUI.h"
#include "game/menus/title/HomeNotices.h"
#include "game/online/PlayerPPStore.h"
#include "game/result/CoinAnimationController.h"
#include "game/result/GameResultSceneController.h"
#include "game/rewards/CoinRewardInfo.h"
#include "game/rewards/ResultRules.h"
#include "game/rewards/SongShop.h"
#include "game/save/GameClock.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

REGISTER(VeskGameResult);

namespace {

LevelController& Level() { return *LevelController::ins; }
GameResultSceneController& Scene() { return *GameResultSceneController::ins; }
const DataTransaction& Result() { return *DataTransaction::Instance(); }

// Takes references that a scene may leave empty; a panel without the object just shows nothing
// there.
void Show(const Ref<SceneObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}
void PlayMusic(const Ref<AudioClip>& clip) {
  if (clip) AudioManager2::Instance()->PlayBGMusicTemp(clip, true);
}
// No song counts as not locked, so SetupButtons can ask about a next song that isn't there.
bool IsLocked(const SongPtr& song) { return song && !SongUI::IsOpen(*song, Level().gameMode); }
std::string AdsText(const Song& song) {
  // If two ads are still needed, this gives "x2".
  return "x" + std::to_string(ResultRules::AdsStillNeeded(song, Level().gameMode));
}

// Another version of the game may have more of the song's week: the player is told before they go on.
void UnlessThereIsMoreElsewhere(const SongPtr& song, std::function<void()> goOn) {
  NoticeNewVersionController* notice = NoticeNewVersionController::ins.Get();
  // Without the notice in the scene nothing can ask the player, so the action runs at once.
  if (!notice) return goOn();
  notice->CheckAndShowNewGameVersionPopup(song, GameConfig::NEW_VERSION_GAME_URL, std::move(goOn));
}

}  // namespace

void VeskGameResult::Start() {
  // Comes first, because everything below reads the result.
  if (Result().IsDefault()) DataTransaction::Instance()->InitDataForTestCase();
  if (const SongPtr song = Level().GetCurrentSong(); banner && song) {
    const SongList week = Level().GetWeekSong(song->week);
    // The banner goes by the singer of the first song in the week's list, or of the song itself
    // when that list is empty: a singer "ann" gives "result-ann".
    banner->id = "result-" + (week.empty() ? song : week[0])->singer;
  }
  AskForReview();
  AppOpenAdsManager::Instance()->lastTimeShowAppOpenAd = float(Time::real);  // not another one so soon
  SetupButtons();
  SetupBoards();
  PostStoryScore();
  // Without a counter the mood shows right away; with one it waits for OnAccuracyCountDone.
  if (!accuracyNumberRunning) return ShowResultMood();
  accuracyNumberRunning->prefix = Translated("COMPLETE") + "\n";
  accuracyNumberRunning->startRun(0, Result().ClearPercent(), accuracyNumberRunning->timeRun,
                                  Bind([this] { OnAccuracyCountDone(); }));
}

void VeskGameResult::Enable() {
  // isShown turns true only at the end of ShowResultCor, so a panel enabled again after that
  // doesn't write its lines twice.
  if (!isShown) StartRoutine(ShowResultCor());
}

// Those who just did well like to tell.
void VeskGameResult::AskForReview() {
  const SongPtr song = Level().GetCurrentSong();
  const SongList week = song ? Level().GetWeekSong(song->week) : SongList{};
  // A good moment is a win outside the tutorial's week with a rank inside the configured share:
  // with a limit of 20, a topPercent of 15 counts and 25 doesn't. Without a song the week is
  // empty, which rules it out too.
  const bool isGoodMoment = !week.empty() && week[0]->id != Song::TutorialId && Result().IsWin() &&
                            GameConfig::RATE_APP_TOP_PERCENT >= Result().topPercent;
  const DateTime now = GameClock::GetNow();
  // A stored time that can't be parsed, as before the first request, becomes the default date.
  const DateTime last = DateTime::Parse(SaveStore::GetLastTimeShowRateGame()).value_or(DateTime{});
  // A last time in the future means that the clock was set back; it counts as long ago, or the
  // request could stay away for good. Hours are cut to whole ones: with a minimum of 24, 23.9
  // hours is not enough.
  const bool isLongAgo = last > now || int((now - last).InHours()) >= GameConfig::MIN_HOUR_TO_SHOW_RATE_APP;
  if (!isGoodMoment || !isLongAgo) return;
  Phone::AskForReview();
  SaveStore::SetLastTimeShowRateGame(now.Text());
}

// A run that may be among the best; once the board is known, it is told of every one.
void VeskGameResult::PostStoryScore() {
  const SongPtr song = Level().GetCurrentSong();
  // Only story songs from week 1 on are posted, and only for a player who has a name.
  if (Level().gameMode != GameMode::StoryMode || !song || song->week < 1 || !PlayerStorage::HasPlayerName())
    return;
  GameModeLeaderboard* board = GameModeLeaderboard::Of(GameMode::StoryMode);
  // A topPercent of 5 is posted even while the list of players is empty; one of 40 is posted only
  // when the list holds someone.
  if (Result().topPercent < 6 || !board->Players().empty())
    board->PostScore(Level().GetHighScore(Level().currentScore, song->id));
}

void VeskGameResult::SetupBoards() {
  const SongPtr song = Level().GetCurrentSong();
  Show(buttonLeaderboard, song && SongLeaderboardController::IsThereFor(*song, Level().gameMode));
  Show(buttonLeaderboardPP, PlayerPPStore::IsPPRankingEnabled());
}
void VeskGameResult::ShowSongLeaderboard() { SongLeaderboardController::Open(Level().GetCurrentSong()); }

// ---- What it says ------------------------------------------------------------------------------------

Routine<> VeskGameResult::ShowResultCor() {
  co_await NextFixedStep();
  if (gameResultText) gameResultText->text = ResultRules::Title(Result().IsWin());
  ShowScore();
  ShowCoins();
  const bool hasBanner = banner && banner->gShow && banner->gShow->IsActive();  // in the same place
  // The banner and the recommended songs share one place, and an active banner wins it.
  const bool hasMoreSongs = container && !hasBanner && GameConfig::ENABLE_RECOMMEND_SONG_IN_RESULT > 0 &&
                            Level().CanShowListSongRecommend();
  if (container) container->Object()->SetActive(hasMoreSongs);
  txtResult->text = "";
  const auto lines = ResultRules::ResultLines(Result(), Level().IsPracticeMode(), Level().isBotPlay,
                                              PlayerPPStore::IsPPRankingEnabled());
  // Each line waits 0.535 seconds before it appears, so four lines take 2.14 seconds. The
  // recommended songs are built only after the last one.
  for (const std::string& line : lines) {
    co_await Seconds(0.535f);
    txtResult->text += line;
  }
  if (hasMoreSongs && songPrefab) ShowRecommendedSongs(Level().GetCurrentSong());
  isShown = true;
}

void VeskGameResult::ShowRecommendedSongs(SongPtr song) {
  const GameMode mode = Level().gameMode;
  // Two modes have a cell of their own. Where that reference is empty, the plain songPrefab is
  // used further down.
  const Ref<SongUI>& own = mode == GameMode::FreePlayShottingGame ? shootingSongPrefab
                           : mode == GameMode::FreePlayLandscape  ? landscapeSongPrefab
                                                                  : songPrefab;
  // The set starts with the song just played, so that it isn't recommended to itself.
  std::set<SongPtr> shown = {song};  // some are recommended twice
  for (const SongPtr& next : Level().GetListSongRecommend(song)) {
    // The insert fails for a song that is already in the set, and the repeat is skipped.
    if (!shown.insert(next).second) continue;
    SongUI* cell = Instantiate(own ? own : songPrefab, container->content->Object());
    cell->gameMode = mode;
    cell->SetInfo("", next);
  }
}

void VeskGameResult::ShowScore() {
  const int score = Level().currentScore;
  txtScore->text = ResultRules::PaddedScore(score);
  Show(gSumOfRun, Level().IsStoryMode());
  const SongPtr song = Level().GetCurrentSong();
  // Without a song the score is already written, but the name and the high score mark keep their
  // state.
  if (!song) return;
  txtSongName->text = SingerName(*song) + " - " + song->songName;
  // In the story the sum runs on, so that a song without a hit would equal the best.
  gNewHighScore->SetActive(Result().songScore > 0 && score >= Level().GetHighScore(score, song->id) &&
                           !Result().hasCustomSong);
}

// Also called by the challenge result, which has its own Show and doesn't run ShowResultCor.
void VeskGameResult::ShowCoins() {
  if (!coinRewardInfo) return;
  coinRewardInfo->Object()->SetActive(Result().coinBonus > 0);
  if (Result().coinBonus < 1) return;
  // The amounts go in before ShowReward, which reads the number of coins to fly from this same
  // object.
  coinRewardInfo->SetInfo(Result().coinBonus, Result().xCoinTimes);
  coinRewardInfo->SetItemRewardInfo(Result().listGachaItemRewards);
  if (coinAnimationController) coinAnimationController->ShowReward(*coinRewardInfo);
}

void VeskGameResult::OnAccuracyCountDone() {
  ShowResultMood();
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  SceneObject* text = accuracyNumberRunning->Object();
  // The second tween starts only when the punch is over and brings the text to a scale of 1.
  Tweens::PunchScale(text, {1.1f, 1.1f, 1.1f}, 0.5f).OnDone([text] { Tweens::Scale(text, 1, 0.5f); });
}

void VeskGameResult::ShowResultMood() {
  if (!Result().IsWin()) {
    PlayMusic(bgmPoor);
    return Show(groupLose, true);
  }
  Show(groupWin, true);
  const PlayRecordPtr& record = Result().matchRecorder;
  // The match record has the say on accuracy; the value kept in the result is used only without
  // one.
  const float accuracy = record ? record->accuracy : Result().gameAccuracy;
  // From 90 up the perfect music plays, from 50 to just under 90 the normal one, and below 50 the
  // poor one, even though the song was won.
  PlayMusic(accuracy >= 90 ? bgmPerfect : accuracy >= 50 ? bgmNormal : bgmPoor);
  switch (Result().ratingLevel) {
    case RatingLevel::Good: return Show(groupGood, true);
    case RatingLevel::Great: return Show(groupGreat, true);
    case RatingLevel::Excellent: return Show(groupExcellent, true);
    case RatingLevel::Perfect:
    case RatingLevel::PerfectGold: return Show(groupPerfect, true);
    // A win without a rating gets the practice group, while a rating not named here falls to the
    // poor one.
    case RatingLevel::None: return Show(groupPractice, true);
    default: Show(groupPoor, true);
  }
}

void VeskGameResult::SetupButtons() {
  const LevelController& level = Level();
  // GetNextSong is asked on a const level, so looking at the next song here doesn't move on to it.
  const SongPtr song = level.GetCurrentSong(), next = level.GetNextSong();
  const auto buttons =
      ResultRules::ButtonsFor({.mode = level.gameMode,
                               .isWin = Result().IsWin(),
                               .isCustomSong = level.isCustomSong,
                               .isSongLocked = IsLocked(song),
                               .isNextLocked = IsLocked(next),
                               .nextUnlockType = next ? next->unlockType : SongUnlockType::ALL,
                               .areThereCoins = GameConfig::IS_COIN_SYSTEM_ENABLED >= 1,
                               .isTherePractice = GameConfig::PRACTICE_MODE_ENABLE >= 1});
  btnHome->SetActive(buttons.home);
  btnNext->SetActive(buttons.next);
  btnReplay->SetActive(buttons.replay);
  btnUnlockAndReplay->SetActive(buttons.unlockAndReplay);
  btnUnlockAndNext->SetActive(buttons.unlockNextByAds);
  btnUnlockByCoinAndNext->SetActive(buttons.unlockNextByCoins);
  Show(btnReplayPractice, buttons.practice);
  // The replay button is lit when none of the three ways to the next song is offered.
  Show(gReplayLit, !buttons.next && !buttons.unlockNextByAds && !buttons.unlockNextByCoins);
  if (song) txtNumAdsRemainCurrentSong->text = AdsText(*song);
  // The texts about the next song need one; without it they stay as they are.
  if (!next) return;
  txtNumAdsRemainNextSong->text = AdsText(*next);
  txtNumCoinNeedNextSong->text = std::to_string(next->GetCoinUnlockPrice());
}

// ---- Where it leads ----------------------------------------------------------------------------------

void VeskGameResult::OnClickBtnHome() { Scene().OnBtnHomeClick(); }
void VeskGameResult::OnClickBtnNext() {
  UnlessThereIsMoreElsewhere(Level().GetNextSong(), [] { Scene().OnBtnNextClick(); });
}
void VeskGameResult::OnClickBtnReplay() {
  UnlessThereIsMoreElsewhere(Level().GetCurrentSong(), Bind([] { Scene().OnBtnReplayClick(); }));
}
void VeskGameResult::OnClickBtnReplayPractice() {
  // Checked before the mode is set, so that a second press can't change the mode of a replay that
  // is already under way.
  if (Scene().isReplayPress) return;
  Level().SetGameMode(GameMode::PracticeFreePlay);
  Scene().OnBtnReplayClick();
}
void VeskGameResult::OnClickBtnUnlockAndNext() {
  UnlessThereIsMoreElsewhere(Level().GetNextSong(), Bind([this] { UnlockNextSongByAds(); }));
}
void VeskGameResult::OnClickButtonUnlockByCoinAndNext() {
  UnlessThereIsMoreElsewhere(Level().GetNextSong(), Bind([this] { UnlockNextSongByCoin(); }));
}
void VeskGameResult::OnClickBtnUnlockAndReplay() {
  UnlessThereIsMoreElsewhere(Level().GetCurrentSong(), Bind([this] { UnlockCurrentSongByAds(); }));
}

void VeskGameResult::UnlockNextSongByCoin() {
  const SongPtr next = Level().GetNextSong();
  // Once another way has been taken, no coins may be spent on a song that won't be entered from
  // here.
  if (!next || Scene().IsLeaving()) return;
  // The scene moves on only if the purchase went through; otherwise the player stays on the panel.
  if (SongShop::BuyWithCoins(Level().gameMode, *next)) Scene().NextLevel();
}

void VeskGameResult::UnlockNextSongByAds() {
  // Goes to NextLevel directly, so the week clear panel that OnBtnNextClick may show is passed
  // over.
  WatchAdFor(Level().GetNextSong(), Bind([] { Scene().NextLevel(); }));
}
void VeskGameResult::UnlockCurrentSongByAds() {
  WatchAdFor(Level().GetCurrentSong(), Bind([] { Scene().OnBtnReplayClick(); }));
}

// Each ad buys one play of the song, and enough of them the song itself.
void VeskGameResult::WatchAdFor(SongPtr song, std::function<void()> play) {
  // Stops before the ad is asked for, so that nobody watches one for a missing song or after
  // leaving.
  if (!song || Scene().IsLeaving()) return;
  // The closure keeps its own pointer to the song, so the payment goes to the one that was
  // offered, whatever the level holds when the ad ends.
  AdsManager::AskForReward([song, play] {
    // Paid before play runs, so that the song is already credited when the scene controller starts
    // it.
    SongShop::PayWithAd(Level().gameMode, *song);
    play();
  });
}

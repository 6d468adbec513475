/*
 * Measures how long a player is away after a tap on the banner, and rewards a stay that is long
 * enough. SetTimeClickBanner saves the time of the tap; Away, on the return, has it read, cleared
 * and compared, and ShowAway reports the result in a popup. The saved time links the two halves,
 * while `isGetReward` bars a second reward until another scene has loaded.
 */
#include "game/stage/lucky/AdBannerRewardController.h"

#include "engine/core/Time.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

REGISTER(AdBannerRewardController);

static bool IsRewardScene() { return SceneController::IsSceneCanGetRewardFromBannerAd(Scenes::ActiveName()); }

void AdBannerRewardController::Wake() {
  // Without an AdsManager neither handler is added, so the reset on loading a scene is left out as
  // well.
  if (!EnsureSingleInstance() || !AdsManager::ins) return;
  AdsManager::ins->onBannerClicked.Add([this] { SetTimeClickBanner(); });
  Scenes::OnLoaded().Add(Bind([this](const std::string&) { isGetReward = false; }));
}

void AdBannerRewardController::Away(bool isAway) {
  if (!isAway) CheckAndShowPopupAfterClickBanner();
}

void AdBannerRewardController::SetTimeClickBanner() {
  const GameController* song = GameController::RunningSong();
  // A tap at any other moment saves no time, and overwrites the one saved before.
  const bool isCounted = song && IsRewardScene() && (song->isPlaying() || song->isPreparing());
  SaveStore::SetLastTimeOutGame(isCounted ? GameClock::GetNow().Text() : "");
}

void AdBannerRewardController::CheckAndShowPopupAfterClickBanner() {
  if (!IsRewardScene() || !GameController::RunningSong() ||
      SaveStore::GetPlayGameCount() < GameConfig::NUMBER_TIME_PLAY_GAME_TO_SHOW_BANNER_REWARD)
    return;
  const auto left = DateTime::Parse(SaveStore::GetLastTimeOutGame());
  // The time is used up before the checks that follow, so one tap counts for one return, even if
  // that came too early. The return above leaves it in place.
  SaveStore::SetLastTimeOutGame("");
  if (!left || isGetReward) return;
  const int seconds = int((GameClock::GetNow() - *left).InSeconds());
  // Fractions were cut off: with a limit of 10, a stay of 9.9 seconds counts as 9 and earns
  // nothing, while exactly 10 is enough.
  isGetReward = seconds >= GameConfig::TIME_OUT_GAME_AFTER_CLICK_BANNER;
  ShowAway(seconds, isGetReward);
}

// A song that was left has paused by itself, and waits on its pause screen: then the star comes when it goes
// on.
void AdBannerRewardController::ShowAway(int seconds, bool isEarned) {
  // The caller must have made sure that a song is running.
  GameController& song = *GameController::RunningSong();
  const bool wasPlaying = song.isPlaying();
  if (wasPlaying) {
    song.PauseGame();
    Time::scale = 0;
  } else if (isEarned) {
    // The callback below does not resume a song that was already paused, so the reward is noted
    // here.
    BoostEffectState::isLuckyStarActive = true;
  }
  const auto goOn = song.Bind([&song, wasPlaying, isEarned] {
    CommonPopup::ins()->Hide();
    if (!wasPlaying) return;
    // Goes back to the song's own speed, which need not be 1, before the song resumes.
    Time::scale = song.gameSpeed;
    isEarned ? song.ResumeGameAndGetReward() : song.ResumeGame();
  });
  // After 12 seconds with a limit of 30 this reads 12/30s, in red.
  const std::string away = "<color=#ff0000>" + std::to_string(seconds) + "/" +
                           std::to_string(GameConfig::TIME_OUT_GAME_AFTER_CLICK_BANNER) + "s</color>";
  const char* text =
      isEarned ? "\nYou are out game {0}\nYou are received a lucky star item!" : "\nYou are out game {0}\n";
  CommonPopup::ins()->Show(Translated("PAUSE TIME"), TextUtil::Fill(Translated(text), {away}),
                           {{Translated("OK"), goOn}}, false);
}

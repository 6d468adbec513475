#include "game/result/VeskWeekClear.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/result/CoinAnimationController.h"
#include "game/result/GameResultSceneController.h"
#include "game/rewards/CoinRewardInfo.h"
#include "game/save/SaveStore.h"

REGISTER(VeskWeekClear);

// Whatever the player does next, the week is cleared.
void VeskWeekClear::Start() {
  LevelController& level = *LevelController::ins;
  if (level.isTryWeek) return;
  level.SetWeekCompleteStatus(level.gameMode, level.currentWeek, 1);
  const int next = LevelController::GetNextWeekCanUnlock(level.currentWeek);
  if (level.IsWeekUnlocked(level.gameMode, next)) return;
  newWeek_ = level.GetWeekSong(next);
  if (!newWeek_.empty()) level.UnlockWeek(next, level.gameMode);
}

void VeskWeekClear::Enable() {
  if (!isShown) StartRoutine(ShowWeek());
}

Routine<> VeskWeekClear::ShowWeek() {
  const LevelController& level = *LevelController::ins;
  const auto click = [] { AudioManager2::Instance()->PlaySFX("confirmMenu"); };
  // Whoever goes on at once changes them.
  const SongPtr song = level.GetCurrentSong();
  const int score = level.weekScore;
  txtResult->text = "";
  gUnlockWeek->SetActive(false);
  co_await Seconds(1.5f);

  click();
  txtResult->text = ToUpper(song->singer) + " - " + Translated(ToUpper(NameOf(level.gameDifficultMode)));
  co_await Seconds(0.5f);

  const int best = SaveStore::GetHighScore(level.gameMode, level.eventId + "week-" + song->weekId);
  const std::string scores = Translated("\nScore:{0} - <color=#FBEF73>High score: {1}</color>");
  click();
  txtResult->text += TextUtil::Fill(
      scores, {TextUtil::FormatThousands(score), TextUtil::FormatThousands(std::max(score, best))});
  co_await Seconds(0.5f);

  ShowCoins();
  if (!newWeek_.empty()) {
    click();
    std::string songs;
    for (const SongPtr& each : newWeek_) songs += (songs.empty() ? "" : " - ") + each->songName;
    txtResult2->text = "<color=#FBEF73>" + ToUpper(newWeek_[0]->singer) + "</color>\n" + songs;
    gUnlockWeek->SetActive(true);
    co_await Seconds(0.5f);
  }
  isShown = true;
}

void VeskWeekClear::ShowCoins() {
  GameResultSceneController::ins->ClearWeek();
  if (!coinRewardInfo) return;
  const int bonus = LevelController::ins->GetCoinBonusWhenClearWeek();
  coinRewardInfo->Object()->SetActive(bonus > 0);
  if (bonus < 1) return;
  coinRewardInfo->SetInfo(bonus, 1);
  if (coinAnimationController) coinAnimationController->ShowReward(*coinRewardInfo);
}

void VeskWeekClear::OnBtnHomeClick() {
  GameResultSceneController::ins->ClearWeek();
  GameResultSceneController::ins->OnBtnHomeClick();
}

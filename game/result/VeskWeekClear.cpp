/*
 * Tells the end of a story week piece by piece: title, score, coins, then the songs of newly
 * opened weeks, with a pause after each text. Enabling the panel starts the routine, which copies
 * the song, the score and the opened weeks before its first wait. isShown turns true at the end
 * and keeps a later Enable from telling it all again. Both buttons hand the press on to
 * GameResultSceneController.
 */
#include "game/result/VeskWeekClear.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/weeks/WeekProgressionUI.h"
#include "game/result/CoinAnimationController.h"
#include "game/result/GameResultSceneController.h"
#include "game/rewards/CoinRewardInfo.h"
#include "game/save/SaveStore.h"

REGISTER(VeskWeekClear);

void VeskWeekClear::Enable() {
  if (!isShown) StartRoutine(ShowWeek());
}

Routine<> VeskWeekClear::ShowWeek() {
  const LevelController& level = *LevelController::ins;
  const auto click = [] { AudioManager2::Instance()->PlaySFX("confirmMenu"); };
  // Whoever goes on at once changes them.
  const SongPtr song = level.GetCurrentSong();
  const int score = level.weekScore;
  const bool isTry = level.isTryWeek;
  const SongList newWeek = DataTransaction::Instance()->openedWeek;
  txtResult->text = "";
  gUnlockWeek->SetActive(false);
  co_await Seconds(1.5f);

  click();
  // A week that was only tried moves nothing on the week display, nor does a scene without one.
  if (const Ref<WeekProgressionUI> way = WeekProgressionUI::ins; way && !isTry)
    newWeek.empty() ? way->PlayAnimClearWeek(song->week) : way->PlayAnimUnlockNextWeek();
  txtResult->text = ToUpper(SingerName(*song)) + " - " + Translated(ToUpper(NameOf(level.gameDifficultMode)));
  co_await Seconds(0.5f);

  // The saved best may be lower than this score, so the larger one is shown: 12000 now against
  // 9000 saved gives 12000 for both.
  const int best = SaveStore::GetHighScore(level.gameMode, level.eventId + "week-" + song->weekId);
  const std::string scores = Translated("\nScore:{0} - <color=#FBEF73>High score: {1}</color>");
  click();
  txtResult->text += TextUtil::Fill(
      scores, {TextUtil::FormatThousands(score), TextUtil::FormatThousands(std::max(score, best))});
  co_await Seconds(0.5f);

  ShowCoins();
  if (!newWeek.empty()) {
    click();
    std::string weeks;
    int last = -1;
    // Songs of one week must stand next to each other, since a heading is written at every change
    // of week. Songs A and B of week 3, then C of week 4, give heading 3, "A - B", heading 4, "C".
    for (const SongPtr& each : newWeek) {
      const std::string heading = "<color=#FBEF73>" + ToUpper(SingerName(*each)) + "</color>\n";
      weeks += each->week == last ? " - " : (weeks.empty() ? "" : "\n") + heading;
      weeks += each->songName;
      last = each->week;
    }
    txtResult2->text = weeks;
    gUnlockWeek->SetActive(true);
    co_await Seconds(0.5f);
  }
  isShown = true;
}

void VeskWeekClear::ShowCoins() {
  if (!coinRewardInfo) return;
  const int bonus = DataTransaction::Instance()->weekCoinBonus;
  coinRewardInfo->Object()->SetActive(bonus > 0);
  // Without a bonus the coin display stays hidden and no animation runs.
  if (bonus < 1) return;
  coinRewardInfo->SetInfo(bonus, 1);
  if (coinAnimationController) coinAnimationController->ShowReward(*coinRewardInfo);
}

void VeskWeekClear::OnBtnHomeClick() { GameResultSceneController::ins->OnBtnHomeClick(); }
void VeskWeekClear::OnBtnClearWeekClick() { GameResultSceneController::ins->OnBtnClearWeekClick(); }

/*
 * Works out figures from the last play's results and can fill them with made-up ones.
 */
#include "game/catalogue/songs/DataTransaction.h"

#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/GameActivities.h"

REGISTER(DataTransaction);

int DataTransaction::ClearPercent() const {
  const int total = TotalNote();
  // Rounded down: of 200 notes with 10 bad and 5 missed, 185 * 100 / 200 gives 92. The long long
  // keeps the product from overflowing an int, and no notes at all give 0 instead of a division by
  // zero.
  return total < 1 ? 0 : int((total - hits.badCount - hits.missCount) * 100LL / total);
}

bool DataTransaction::IsDefault() const {
  // These values must match the initial ones in the class, including 1 for `xCoinTimes`.
  return gameAccuracy == 0 && topPercent == 0 && TotalNote() == 0 && ratingFC.empty() &&
         gameResult == GameResultType::LOSE && coinBonus == 0 && xCoinTimes == 1;
}

void DataTransaction::InitDataForTestCase() {
  gameResult = GameResultType::WIN;
  gameAccuracy = 100;
  topPercent = 1;
  hits = {100, 212, 123, 121, 121};
  ratingFC = "FC";
  ratingLevel = RatingLevel::Good;
  coinBonus = 100;
  xCoinTimes = 1;

  matchRecorder = std::make_shared<PlayRecord>("1", 1, "1", DifficultyMode::normal);
  matchRecorder->accuracy = 60;
  matchRecorder->hits = hits;
  matchRecorder->score = 123;
  matchRecorder->date = DateTime::Now();
  matchRecorder->clearWeek = true;
  onFinishedSongActivity = std::make_shared<FinishedSongActivity>(matchRecorder);
  if (LevelController::ins) LevelController::ins->currentScore = 123;
}

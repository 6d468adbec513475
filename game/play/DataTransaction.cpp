/*
 * Derives a clear percentage and tells whether a result still has its initial values.
 */
#include "game/play/DataTransaction.h"

REGISTER(DataTransaction);

int DataTransaction::ClearPercent() const {
  const int total = TotalNote();
  // 100LL widens the product before it can overflow int; division truncates, so 2 of 3 gives 66.
  return total < 1 ? 0 : int((perfectCount + goodCount + coolCount) * 100LL / total);
}

bool DataTransaction::IsDefault() const {
  return gameAccuracy == 0 && topPercent == 0 && TotalNote() == 0 && ratingFC.empty() &&
         gameResult == GameResultType::LOSE && coinBonus == 0 && xCoinTimes == 1;
}

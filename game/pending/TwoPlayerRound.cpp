/*
 * Hits and misses are not counted, so score and percentages stay 0 and the balance does not move.
 */
#include "game/play/TwoPlayerRound.h"

ChartNoteTotals ChartNoteTotals::Of(const LevelData&) { return {}; }
// Reads none of its arguments; members keep whatever default initialisation gives them.
PlayStatistics::PlayStatistics(int, int, int, Ref<Sprite>, float) {}
void PlayStatistics::RegisterHit(int, TouchGrade) {}
void PlayStatistics::RegisterMiss() {}
int PlayStatistics::GetBaseScore() const { return 0; }
float PlayStatistics::GetHitPercent() const { return 0; }
float PlayStatistics::GetPerfectPercent() const { return 0; }
std::string PlayStatistics::ToText() const { return {}; }
void TwoPlayerRound::DecideResult() {}
float TwoPlayerRound::GetBalance() const { return 0; }

/*
 * Weighs the two sides of a chart, keeps the tally of each player and compares them.
 * ChartNoteTotals::Of measures the notes in units and derives a score multiplier for each side;
 * PlayStatistics is built from such totals and then fed by RegisterHit and RegisterMiss. The
 * winner goes by score alone, while the balance bar goes by units hit and by the grades without
 * multiplier or combo bonus, so the two can disagree.
 */
#include "game/play/rules/TwoPlayerRound.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"
#include "engine/core/Numbers.h"
#include "game/basis/GameConfig.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"

// ---- The chart ---------------------------------------------------------------------------------------

ChartNoteTotals ChartNoteTotals::Of(const LevelData& chart) {
  const GameController* game = GameController::THIS.Get();
  const float speed = game ? game->clock.boxSpeed : GameConfig::DEFAULT_BOX_SPEED;
  const float size = GameConfig::DEFAULT_BOX_SIZE;
  ChartNoteTotals totals;
  for (const NotePtr& note : chart.boxes) {
    // A long note counts one unit for each box size it covers, rounded up and at least 1: at speed
    // 2 and size 1, a length of 1.2 covers 2.4 and gives 3 units.
    const int units =
        note->IsLongNote() ? TruncToInt(std::ceil(std::max(note->length * speed, size) / size)) : 1;
    totals.totalUnits += units;
    ++totals.totalNotes;
    (note->mustHitSection ? totals.playerUnits : totals.opponentUnits) += units;
    ++(note->mustHitSection ? totals.playerNotes : totals.opponentNotes);
  }
  // An empty chart keeps both multipliers at 1 and avoids the division by zero below.
  if (totals.totalUnits == 0) return totals;
  const auto twoDecimals = [](float value) { return *ParseFloat(WithDecimals(value, 2)); };
  // Each side's multiplier comes from the other side's units, so the side with less to hit earns
  // more for it: 30 units against 10 give 0.5 and 1.5, and both products are 15.
  totals.playerMultiplier = twoDecimals(totals.opponentUnits * 2.f / totals.totalUnits);
  totals.opponentMultiplier = twoDecimals(2 - totals.playerMultiplier);
  return totals;
}

// ---- One player --------------------------------------------------------------------------------------

PlayStatistics::PlayStatistics(int number, int totalUnits, int noteCount, Ref<Sprite> avatar,
                               float scoreMultiplier)
    : playerName("Player " + std::to_string(number)),
      shortName("P" + std::to_string(number)),
      avatar(avatar),
      totalUnits(totalUnits),
      noteCount(noteCount),
      scoreMultiplier(scoreMultiplier) {
  // Hitting all units adds up to the full health. Without units or notes the factors stay 0.
  if (totalUnits > 0) unitHealth = float(GameConfig::TWO_VESKER_MAX_HEALTH) / totalUnits;
  if (noteCount > 0) noteWeight = float(GameConfig::TWO_VESKER_MAX_HEALTH) / noteCount * 0.25f;
}

void PlayStatistics::RegisterHit(int units, TouchGrade grade) {
  hitCount += units;
  ++combo;
  Judge::Count(grade, hits);
  int points = GameController::SCORE_TOUCHED_COOL;
  if (grade == TouchGrade::GOOD) points = GameController::SCORE_TOUCHED_GOOD;
  // The combo already includes this hit, so the first perfect in a row brings a bonus of 1.
  if (grade == TouchGrade::PERFECT)
    points = GameController::SCORE_TOUCHED_PERFECT + std::min(combo, GameConfig::MAX_COMBO_SCORE_BONUS);
  score += RoundToInt(scoreMultiplier * points);
}

void PlayStatistics::RegisterMiss() {
  combo = 0;
  ++hits.missCount;
  // A miss takes back one unit however long the note was, so hitCount can fall below 0;
  // GetHitPercent clamps that.
  --hitCount;
}

int PlayStatistics::GetBaseScore() const {
  return hits.perfectCount * GameController::SCORE_TOUCHED_PERFECT +
         hits.goodCount * GameController::SCORE_TOUCHED_GOOD +
         hits.coolCount * GameController::SCORE_TOUCHED_COOL;
}

float PlayStatistics::GetHitPercent() const {
  return totalUnits == 0 ? 0 : Clamp01(float(hitCount) / totalUnits) * 100;
}

float PlayStatistics::GetPerfectPercent() const {
  return noteCount == 0 ? 0 : Clamp01(float(hits.perfectCount) / noteCount) * 100;
}

std::string PlayStatistics::ToText() const {
  return "miss: " + std::to_string(hits.missCount) + ", hit: " + std::to_string(hitCount) +
         ", perfect: " + std::to_string(hits.perfectCount) + ", total notes: " + std::to_string(totalUnits) +
         ", note score: " + ::ToText(unitHealth);
}

// ---- Both --------------------------------------------------------------------------------------------

void TwoPlayerRound::DecideResult() {
  result = firstPlayer.score == secondPlayer.score  ? TwoPlayerOutcome::Draw
           : firstPlayer.score < secondPlayer.score ? TwoPlayerOutcome::SecondPlayerWin
                                                    : TwoPlayerOutcome::FirstPlayerWin;
}

float TwoPlayerRound::GetBalance() const {
  if (firstPlayer.totalUnits == 0 || secondPlayer.totalUnits == 0) return 0.5f;
  const auto healthOf = [](const PlayStatistics& player) { return player.hitCount * player.unitHealth; };
  const auto weightOf = [](const PlayStatistics& player) {
    return player.GetBaseScore() * player.noteWeight;
  };
  const float start = float(GameConfig::TWO_VESKER_START_HEALTH);
  // What one side gains the other loses, so first and second always add up to twice the start:
  // from 50 each, 20 against 10 gives 60 and 40, a share of 0.6 before the weights.
  const float first = start + healthOf(firstPlayer) - healthOf(secondPlayer);
  const float second = start + healthOf(secondPlayer) - healthOf(firstPlayer);
  const float weights = weightOf(firstPlayer) + weightOf(secondPlayer);
  const float share = (first + weightOf(firstPlayer)) / (first + second + weights);
  // A lead greater than the start health would push the share out of 0 to 1, hence the clamp.
  return float(RoundTo(Clamp01(share), 2));
}

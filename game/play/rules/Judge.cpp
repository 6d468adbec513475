/*
 * Judges touches and adds up what they are worth. Positions are first turned into the way a note's
 * head still has to go, so one set of comparisons serves both directions. IsOn and IsNear find a
 * note, Grade rates the height of the hit, and Bonus feeds the points. The song's results are then
 * worked out from the counted hits. Nothing is stored here; Count changes the Hits it is given.
 */
#include "game/play/rules/Judge.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "game/basis/GameConfig.h"

namespace Judge {
namespace {

constexpr float kHalfWidth = 0.79f;
constexpr float kNearWidth = 0.3f;  // at both sides

bool IsWithin(float value, float low, float high) { return low <= value && value <= high; }

float HalfNote() { return GameConfig::DEFAULT_BOX_SIZE * 0.5f; }
// How far it reaches behind the middle of its head.
float Tail(const Body& note) { return std::max(HalfNote(), note.length - HalfNote()); }
// What its head still has to go; below 0 beyond.
float WayTo(float height, const Body& note) {
  // Positive before the height and negative beyond it, whichever way the note runs.
  return note.isUpward ? height - note.place.y : note.place.y - height;
}

// Cuts off and doesn't round: a share of 0.98765 gives 98.76 percent.
float TwoDecimals(float share) { return float(TruncToInt(share * 10000)) / 100; }

}  // namespace

float TouchArea(float boxSpeed, float baseBoxSpeed) {
  // At half the usual speed the area is 0.5, if the cap isn't lower still.
  return std::min(GameConfig::MAX_MULTI_TOUCH_AREA, boxSpeed / baseBoxSpeed);
}

// ---- Which note ----

bool IsOn(Vec2 point, const Body& note) {
  return std::abs(point.x - note.place.x) <= kHalfWidth &&
         IsWithin(WayTo(point.y, note), -Tail(note), HalfNote());
}

bool IsNear(Vec2 point, const Body& note, float area, Late late, bool isHold) {
  const float reach = GameConfig::OFFSET_BOX_TOUCHED * area, tail = Tail(note);
  // With a reach of 2 and a tail of 3, Longer allows 3 beyond the note and Both allows 5, or 3 for
  // a hold.
  const float after = late == Late::Longer ? std::max(reach, tail) : isHold ? tail : reach + tail;
  return std::abs(point.x - note.place.x) <= kHalfWidth + kNearWidth &&
         IsWithin(WayTo(point.y, note), -after, reach);
}

bool IsPassed(const Body& note, float line, float area) {
  // Reach and tail together are the widest that IsNear allows, so with the same area no note is
  // given up while a touch could still find it.
  return WayTo(line, note) < -(Tail(note) + GameConfig::OFFSET_BOX_TOUCHED * area);
}

bool IsOver(const Body& note, float line, float margin) { return WayTo(line, note) <= -margin; }

// The length is counted from the middle of the head, so the end of the tail has to reach the exit
// as well.
bool HasLeft(const Body& note, float exit) { return WayTo(exit, note) <= -note.length; }

// ---- What a hit is worth ----

TouchGrade Grade(float height, float line, float area) {
  const auto isWithin = [=](float share) {
    return IsWithin(height, line - share * area, line + share * area);
  };
  // From the narrowest window to the widest, since the wider ones contain the narrower. With an
  // area of 0.8 these reach 0.4, 0.6 and 0.72 from the line. BAD has no limit, so whether the note
  // was hit at all must be settled before.
  if (isWithin(0.5f)) return TouchGrade::PERFECT;
  if (isWithin(0.75f)) return TouchGrade::GOOD;
  if (isWithin(0.9f)) return TouchGrade::COOL;
  return TouchGrade::BAD;
}

void Count(TouchGrade grade, Hits& hits) {
  // The choice yields the counter itself, not a copy, so the increment lands in hits.
  ++(grade == TouchGrade::PERFECT ? hits.perfectCount
     : grade == TouchGrade::GOOD  ? hits.goodCount
     : grade == TouchGrade::COOL  ? hits.coolCount
                                  : hits.badCount);
}

int Bonus(TouchGrade grade, int combo) {
  switch (grade) {
    // The first hit of a combo gives 3, the tenth 12; the other grades don't grow.
    case TouchGrade::PERFECT: return combo + kPerfectPoints - 1;
    case TouchGrade::GOOD: return kGoodPoints;
    case TouchGrade::COOL: return kCoolPoints;
    case TouchGrade::BAD: return 0;
  }
  return 0;
}

int PointsOfTap(int bonus, DifficultyMode difficulty, float speedRate) {
  // The rate applies to the whole sum before the fraction is cut: bonus 3, difficulty 2 and rate
  // 1.25 make 7.5, so 7 points.
  return TruncToInt(float(bonus + int(difficulty) + 1) * speedRate);
}

int PointsOfHold(float held, int bonus, DifficultyMode difficulty) {
  return UnitsOfHold(held) + bonus + int(difficulty);
}

int UnitsOfHold(float held) { return TruncToInt(std::ceil(held / GameConfig::DEFAULT_BOX_SIZE)); }

int HealthOfHold(float held) {
  // One for every two boxes held, rounded up: five boxes give 3. The result is at least 1, even
  // for nothing held.
  const int health = TruncToInt(std::ceil(held / GameConfig::DEFAULT_BOX_SIZE * 0.5f));
  return std::max(1, std::min(health, GameConfig::MAX_HEALTH_LONG_NOTE_CHANGE));
}

// ---- How the song went ----

float Accuracy(const Hits& hits) {
  const int judged = hits.Total();
  if (judged == 0) return 100;
  const float worth =
      hits.perfectCount + 0.75f * hits.goodCount + 0.5f * hits.coolCount + 0.25f * hits.badCount;
  return TwoDecimals(worth / judged);
}

float PerfectPercent(int perfect, int passed) {
  return passed == 0 ? 0 : TwoDecimals(float(perfect) / passed);
}

int TopPercent(const Hits& hits, int passed) {
  // Lower is better: accuracy 80 and 40 percent perfect give 200 - 160 - 20 = 20. Very good songs
  // would fall below 0, hence the clamp.
  const float top = 200 - 2 * Accuracy(hits) - 0.5f * PerfectPercent(hits.perfectCount, passed);
  return std::clamp(TruncToInt(top), 1, 99);
}

std::string ComboRating(const Hits& hits) {
  // The order matters: each line counts on the ones above having ruled out worse results, so "SFC"
  // is left only where nothing but perfect hits were counted.
  if (hits.missCount > 9) return "Clear";
  if (hits.missCount > 0) return "SDCB";
  if (hits.coolCount > 0 || hits.badCount > 0) return "FC";
  if (hits.goodCount > 0) return "GFC";
  return hits.perfectCount > 0 ? "SFC" : "?";
}

RatingLevel RatingOfWin(int clearPercent, const std::string& comboRating) {
  // Compares with the text that ComboRating returns, so the two must change together.
  if (clearPercent >= 100) return comboRating == "SFC" ? RatingLevel::PerfectGold : RatingLevel::Perfect;
  if (clearPercent >= 90) return RatingLevel::Excellent;
  if (clearPercent >= 70) return RatingLevel::Great;
  return clearPercent >= 50 ? RatingLevel::Good : RatingLevel::Bad;
}

}  // namespace Judge

#pragma once
// The rules of a song, for every way to play: which note a touch finds, how good it was, and what it counts
// for. Heights and lengths are in world units; `line` is the height of the perfect line, and `area` how much
// of the full distances counts.

#include <string>

#include "engine/core/Math.h"
#include "game/basis/GameMode.h"
#include "game/foundation/activity/PlayRecord.h"
#include "game/play/rules/TouchGrade.h"

namespace Judge {

// Slow notes are judged more strictly.
float TouchArea(float boxSpeed, float baseBoxSpeed);

// ---- Which note ----

// A note as touches see it: the middle of its head, and how long it is drawn from there, against its way.
struct Body {
  Vec2 place;
  float length;
  bool isUpward = false;
};

// How long after a note a touch beside it still counts: as long as the reach or the note, whichever is
// longer; or as both together (to hold: the note).
enum class Late { Longer, Both };

bool IsOn(Vec2 point, const Body& note);
// Good enough where no note is touched.
bool IsNear(Vec2 point, const Body& note, float area, Late late = Late::Longer, bool isHold = false);
bool IsPassed(const Body& note, float line, float area);  // no touch can find it any more
bool IsOver(const Body& note, float line, float margin = 0);
bool HasLeft(const Body& note, float exit);  // with its tail

// ---- What a hit is worth ----

constexpr int kPerfectPoints = 3, kGoodPoints = 2, kCoolPoints = 1;  // also where two play

TouchGrade Grade(float height, float line, float area);
void Count(TouchGrade grade, Hits& hits);
int Bonus(TouchGrade grade, int combo);  // `combo`: with this hit
int PointsOfTap(int bonus, DifficultyMode difficulty, float speedRate);
int PointsOfHold(float held, int bonus, DifficultyMode difficulty);
int UnitsOfHold(float held);   // as many hits as taps would have been
int HealthOfHold(float held);  // also what it costs to miss

// ---- How the song went ----

float Accuracy(const Hits& hits);  // in percent, with two decimals
// `passed`: of the player's notes.
float PerfectPercent(int perfect, int passed);
int TopPercent(const Hits& hits, int passed);  // 1 to 99
// "SFC", "GFC", "FC", "SDCB", "Clear" or "?".
std::string ComboRating(const Hits& hits);
RatingLevel RatingOfWin(int clearPercent, const std::string& comboRating);

}  // namespace Judge

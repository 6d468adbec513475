/*
 * Splits matrices into position, rotation and scale, and brings several kinds of colour effect to
 * one form, a multiplier and an offset for each channel. ComputeDecomposedMat lets numbers that
 * are not finite run through its steps and has ValidateVector replace them at the end. ToAdvanced
 * picks the conversion by mode, and BlendColor joins two results into one.
 */
#include "game/singers/atlas/AtlasTransforms.h"

#include <cmath>

#include "engine/core/ColorText.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"

namespace Atlas {

namespace {

constexpr float kQuarterTurn = 1.5707964f, kHalfTurn = 3.1415927f;

struct Row {
  float x, y, z, w;

  Row operator-(Row o) const { return {x - o.x, y - o.y, z - o.z, w - o.w}; }
  Row operator*(float k) const { return {x * k, y * k, z * k, w * k}; }
  float Dot(Row o) const { return x * o.x + y * o.y + z * o.z + w * o.w; }
  float Length() const { return std::sqrt(Dot(*this)); }
  Row Unit(float length) const { return {x / length, y / length, z / length, w / length}; }
};

std::string Said(Vec3 v) {
  return "(" + WithDecimals(v.x, 2) + ", " + WithDecimals(v.y, 2) + ", " + WithDecimals(v.z, 2) + ")";
}

}  // namespace

// ---- Places ------------------------------------------------------------------------------------------

decomposedMat ComputeDecomposedMat(const Matrix3& matrix, const std::string& name, bool isQuiet) {
  const auto& m = matrix.rows;
  const auto row = [&m](int i) { return Row{m[i][0], m[i][1], m[i][2], m[i][3]}; };
  Vec3 scale;
  scale.x = row(0).Length();
  const Row right = row(0).Unit(scale.x);
  // A row loses what lies along the earlier ones, and the length left is its scale: rows (2, 0, 0)
  // and (1, 3, 0) give scales 2 and 3, and the 1 is dropped. A first row of zeros is divided by
  // its length 0, so the rows after it become no numbers too.
  const Row up = row(1) - right * right.Dot(row(1));
  scale.y = up.Length();
  const Row unitUp = up.Unit(scale.y);
  const Row front = row(2) - right * right.Dot(row(2)) - unitUp * unitUp.Dot(row(2));
  scale.z = front.Length();
  const Row unitFront = front.Unit(scale.z);

  const Vec3 rows[3] = {
      {right.x, right.y, right.z}, {unitUp.x, unitUp.y, unitUp.z}, {unitFront.x, unitFront.y, unitFront.z}};
  Vec3 turn = ConvertToEulerAngles(rows);
  // A row mirrored in x looks like a large turn: (-1, 0, 0) gives 180 degrees, which becomes a
  // scale of -1 and a turn of 0.
  if (turn.z > kQuarterTurn) {
    if (!isQuiet) Log::Info("Rotation Z > 90:  -- " + name + " -- " + ToText(Degrees(turn.z)));
    scale.x = -scale.x;
    turn.z = kHalfTurn - turn.z;
  }
  decomposedMat place{{m[3][0], m[3][1], m[3][2]}, turn, scale};
  ValidateVector(place.Position, "position", name, 0, isQuiet);
  ValidateVector(place.Scaling, "scale", name, 1, isQuiet);
  ValidateVector(place.Rotation, "rotation", name, 0, isQuiet);
  return place;
}

Vec3 ConvertToEulerAngles(const Vec3 (&rows)[3]) {
  const float y = -std::asin(rows[0].z);
  if (std::isnan(std::acos(y))) return {std::atan2(rows[1].x, rows[1].y), y, 0};
  return {std::atan2(rows[1].z, rows[2].z), y, std::atan2(rows[0].y, rows[0].x)};
}

void ValidateVector(Vec3& vector, const char* label, const std::string& name, float fallback, bool isQuiet) {
  // Parts are checked one by one, so a broken one does not cost the others. Infinite ones are
  // replaced as well.
  for (float* part : {&vector.x, &vector.y, &vector.z}) {
    if (std::isfinite(*part)) continue;
    if (!isQuiet)
      Log::Error("Invalid " + std::string(label) + " detected: " + Said(vector) + " name: " + name);
    *part = fallback;
  }
}

// ---- Colours -----------------------------------------------------------------------------------------

ColourTransform AlphaToAdvanced(const Colour& colour) { return {{1, 1, 1, colour.multiplier.a}}; }

ColourTransform Advanced(const Colour& colour) {
  const Color& steps = colour.offset;
  return {colour.multiplier, {steps.r / 255, steps.g / 255, steps.b / 255, steps.a / 255}};
}

std::optional<ColourTransform> TintToAdvanced(const Colour& colour) {
  // The first character is dropped unseen, and what follows the six digits is ignored.
  const std::optional<Color> tint =
      colour.tintColor.size() >= 7 ? ParseColor("#" + colour.tintColor.substr(1, 6)) : std::nullopt;
  if (!tint) return {};
  // Mixes channel and tint: at 0.25 three quarters of the channel stay. Alpha is left as it is.
  const float much = colour.tintMultiplier, rest = 1 - much;
  return ColourTransform{{rest, rest, rest, 1}, {much * tint->r, much * tint->g, much * tint->b, 0}};
}

ColourTransform BrightnessToAdvanced(const Colour& colour) {
  // 0.4 gives 0.6 * channel + 0.4, towards white; -0.4 gives 0.6 * channel, towards black.
  const float rest = 1 - std::abs(colour.brightness), light = std::max(0.f, colour.brightness);
  return {{rest, rest, rest, 1}, {light, light, light, 0}};
}

std::optional<ColourTransform> ToAdvanced(const Colour& colour) {
  const std::string& mode = colour.mode;
  if (mode == "Alpha" || mode == "CA") return AlphaToAdvanced(colour);
  if (mode == "Advanced" || mode == "AD") return Advanced(colour);
  if (mode == "Tint" || mode == "T") return TintToAdvanced(colour);
  if (mode == "Brightness" || mode == "CBRT") return BrightnessToAdvanced(colour);
  return ColourTransform{{0, 0, 0, 0}};
}

ColourTransform BlendColor(const ColourTransform& own, const ColourTransform& owner) {
  // The owner multiplies the inner offset too: 0.5 * c + 0.2 inside 0.5 * c + 0.1 gives 0.25 * c +
  // 0.2.
  const Color moved = owner.multiplier * own.offset, &by = owner.offset;
  return {owner.multiplier * own.multiplier,
          {by.r + moved.r, by.g + moved.g, by.b + moved.b, by.a + moved.a}};
}

}  // namespace Atlas

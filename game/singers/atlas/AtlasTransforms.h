#pragma once
// Places and colours in atlas animations. Matrices are as in their files: rows that points are multiplied
// with from the left, y growing downwards.

#include <optional>
#include <string>

#include "engine/core/Math.h"

namespace Atlas {

struct Matrix3 {
  float rows[4][4] = {};  // the last one is the place
};

struct decomposedMat {
  Vec3 Position;
  Vec3 Rotation;  // radians
  Vec3 Scaling;
};

// Shear is lost. What is no number becomes that of a thing at rest. Unless it is quiet, the log hears what is
// odd, and whose it is.
decomposedMat ComputeDecomposedMat(const Matrix3& matrix, const std::string& name, bool isQuiet = false);
Vec3 ConvertToEulerAngles(const Vec3 (&rows)[3]);
void ValidateVector(Vec3& vector, const char* label, const std::string& name, float fallback,
                    bool isQuiet = false);

// A channel becomes multiplier * channel + offset.
struct ColourTransform {
  Color multiplier;
  Color offset{0, 0, 0, 0};

  bool operator==(const ColourTransform&) const = default;
};

// A colour effect, as one may be put on whatever is placed.
struct Colour {
  std::string mode;
  std::string tintColor;  // "#ff8800"
  float tintMultiplier = 0;
  Color multiplier{0, 0, 0, 0};
  Color offset{0, 0, 0, 0};  // in steps of 1/255
  float brightness = 0;
};

ColourTransform AlphaToAdvanced(const Colour& colour);
ColourTransform Advanced(const Colour& colour);
std::optional<ColourTransform> TintToAdvanced(const Colour& colour);  // none if its colour is none
ColourTransform BrightnessToAdvanced(const Colour& colour);
// By the mode, in either way to write it. An unknown one hides everything.
std::optional<ColourTransform> ToAdvanced(const Colour& colour);
// First `own`, then that of whatever it is in.
ColourTransform BlendColor(const ColourTransform& own, const ColourTransform& owner);

}  // namespace Atlas

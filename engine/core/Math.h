/*
 * Small value types for 2D geometry and colour, with Affine carrying points and rectangles from
 * one space to another. Vec2 and Vec3 convert into each other without a cast. A transform acts on
 * points through Apply, on directions through ApplyVector and on rectangles through Bounds, and
 * transforms chain by multiplication. The functions at the end convert angles and blend numbers,
 * vectors and colours.
 */
#pragma once
// Vectors, colours, rectangles and the 2D transform. Single precision, evaluated as written.

#include <algorithm>
#include <cmath>

struct Vec2 {
  float x = 0, y = 0;

  constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
  constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  constexpr bool operator==(const Vec2&) const = default;
  float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  // Implicit, so a Vec3 handed to something that takes a Vec2 silently loses its z.
  constexpr operator Vec2() const { return {x, y}; }
  constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
  constexpr Vec3 operator/(float k) const { return {x / k, y / k, z / k}; }
  constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
  constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
  constexpr bool operator==(const Vec3&) const = default;
  float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

// Channels from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr bool operator==(const Color&) const = default;
  // Alpha is multiplied too; the default colour, all ones, leaves the other unchanged.
  constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// x and y are the lower left corner; y points up, in the world and on the screen.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  constexpr bool operator==(const Rect&) const = default;
  constexpr float Right() const { return x + width; }
  constexpr float Top() const { return y + height; }
  constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr Vec2 Size() const { return {width, height}; }
  // Strict: a point on the border is outside.
  constexpr bool Contains(Vec2 p) const { return p.x > x && p.x < Right() && p.y > y && p.y < Top(); }
  Rect Union(const Rect& o) const {
    const float left = std::min(x, o.x), bottom = std::min(y, o.y);
    // Sizes are measured from the new corner: 0 to 2 joined with 5 to 6 gives x 0, width 6. An
    // empty rectangle still counts with its corner.
    return {left, bottom, std::max(Right(), o.Right()) - left, std::max(Top(), o.Top()) - bottom};
  }
  // Empty (width or height 0) when they do not meet.
  Rect Intersection(const Rect& o) const {
    const float left = std::max(x, o.x), bottom = std::max(y, o.y);
    // 0 to 4 and 2 to 6 meet in x 2, width 2. For 0 to 2 and 5 to 6 the difference is 2 - 5 = -3,
    // which max turns into width 0.
    return {left, bottom, std::max(0.f, std::min(Right(), o.Right()) - left),
            std::max(0.f, std::min(Top(), o.Top()) - bottom)};
  }
};

// Maps p to (a·x + c·y + tx, b·x + d·y + ty).
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  constexpr bool operator==(const Affine&) const = default;
  constexpr Vec2 Apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  // Leaves out tx and ty: a direction turns and scales but does not move.
  constexpr Vec2 ApplyVector(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }
  // First `inner`, then this.
  constexpr Affine operator*(const Affine& inner) const {
    // The new translation is that of `inner` sent through this transform, so order matters: a
    // doubling times a shift by 3 shifts by 6, the reverse by 3.
    return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
            b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
  }
  // Scaled to nothing, also if only along one axis.
  bool IsFlat() const { return std::abs(a * d - b * c) < 1e-12f; }
  // A flat transform has no inverse: its points all map to the origin.
  Affine Inverse() const {
    // Keeps the division below away from a determinant near zero. Scaling both axes by 1e-7 gives
    // 1e-14, which already counts as flat.
    if (IsFlat()) return {0, 0, 0, 0, 0, 0};
    const float k = 1 / (a * d - b * c);
    // The translation is undone in the inverted axes: for a = d = 2 and tx = 6, k is 1/4, the new
    // a is 0.5 and the new tx is -3, so 1 goes to 8 and back to 1.
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
  }
  // The smallest upright rectangle around the mapped one.
  Rect Bounds(const Rect& r) const {
    // After a rotation any corner may be the outermost, so all four are mapped. A quarter turn (a
    // 0, b 1, c -1, d 0) takes a 2 by 1 rectangle at the origin to x -1, y 0, width 1, height 2.
    const Vec2 p[4] = {Apply({r.x, r.y}), Apply({r.Right(), r.y}), Apply({r.x, r.Top()}),
                       Apply({r.Right(), r.Top()})};
    Vec2 low = p[0], high = p[0];
    for (Vec2 q : p) {
      low = {std::min(low.x, q.x), std::min(low.y, q.y)};
      high = {std::max(high.x, q.x), std::max(high.y, q.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }
};

constexpr float kPi = 3.14159265f;
constexpr float Radians(float degrees) { return degrees * (kPi / 180); }
constexpr float Degrees(float radians) { return radians * (180 / kPi); }
// t is not clamped: from 0 to 10 with t 1.5 gives 15.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * t; }
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
constexpr Vec3 Lerp(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }
constexpr Color Lerp(Color p, Color q, float t) {
  return {Lerp(p.r, q.r, t), Lerp(p.g, q.g, t), Lerp(p.b, q.b, t), Lerp(p.a, q.a, t)};
}
// NaN fails both comparisons and comes back as it is.
constexpr float Clamp01(float v) { return v < 0 ? 0.f : v > 1 ? 1.f : v; }

// Vectors, rotations, matrices, colours and rectangles.
//
// Space is left-handed: x right, y up, z forward. Angles are degrees; Euler angles turn about z, then x,
// then y, and read back as 0 to 360. Colours are plain (not premultiplied) sRGB values from 0 to 1.
#pragma once
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

// Multiply by it to get radians, divide by it to get degrees: 180 times this is about 3.14159.
constexpr float DegreesToRadians = 0.017453292519943295f;

struct Vector2 {
  float x = 0, y = 0;
  // Compares exactly, without tolerance, so two results of different calculations may differ in
  // the last bit.
  friend bool operator==(const Vector2&, const Vector2&) = default;
};
inline Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
inline Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
inline Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
// Multiplies x with x and y with y, as for scaling; the product that gives one number is Dot.
inline Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
inline Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
inline Vector2 operator*(float s, Vector2 a) { return a * s; }
// Zero isn't checked for; callers who may have it must test first, as Normalized does.
inline Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
inline Vector2& operator+=(Vector2& a, Vector2 b) { return a = a + b; }
inline Vector2& operator-=(Vector2& a, Vector2 b) { return a = a - b; }
inline float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Length(Vector2 a) { return std::sqrt(Dot(a, a)); }

struct Vector3 {
  float x = 0, y = 0, z = 0;
  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vector3(Vector2 v) : x(v.x), y(v.y) {}
  // Both conversions happen without a cast. Going to two dimensions drops z, and coming back sets
  // it to 0, so a round trip loses depth.
  constexpr operator Vector2() const { return {x, y}; }
  friend bool operator==(const Vector3&, const Vector3&) = default;
};
inline Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
inline Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
inline Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
inline Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
inline Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
inline Vector3 operator*(float s, Vector3 a) { return a * s; }
inline Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
inline Vector3& operator+=(Vector3& a, Vector3 b) { return a = a + b; }
inline Vector3& operator-=(Vector3& a, Vector3 b) { return a = a - b; }
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline float Length(Vector3 a) { return std::sqrt(Dot(a, a)); }
Vector3 Cross(Vector3 a, Vector3 b);
Vector3 Normalized(Vector3 a);  // the zero vector stays as it is
float AngleBetween(Vector3 a, Vector3 b);

struct Vector4 {
  float x = 0, y = 0, z = 0, w = 0;
  friend bool operator==(const Vector4&, const Vector4&) = default;
};

// A rotation, meant to have length 1. The default is no rotation, with w = 1.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;
  static Quaternion Euler(Vector3 degrees);
  static Quaternion AngleAxis(float degrees, Vector3 axis);
  static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});
  Vector3 EulerAngles() const;
  // Turning the axis round undoes the rotation. This is the inverse only for length 1, as nothing
  // is divided here.
  Quaternion Inverse() const { return {-x, -y, -z, w}; }
  // Compares the four numbers, so a quaternion and its negative count as different though they
  // rotate alike.
  friend bool operator==(const Quaternion&, const Quaternion&) = default;
};
Quaternion operator*(Quaternion a, Quaternion b);  // b first, then a
Vector3 operator*(Quaternion rotation, Vector3 v);
// t is held to 0 to 1, and the result has length 1 again.
Quaternion Slerp(Quaternion a, Quaternion b, float t);

// Reflection names the plane before its definition further down.
struct Plane;
struct Matrix4 {  // columns; points are columns too
  // Starts as the identity. Column c and row r are at m[c * 4 + r], so the translation is in 12,
  // 13 and 14.
  float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
  static Matrix4 Placement(Vector3 position, Quaternion rotation, Vector3 scale);
  static Matrix4 Perspective(float verticalFieldOfView, float aspect, float near, float far);
  static Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far);
  static Matrix4 Reflection(const Plane& mirror);
  Matrix4 Inverse() const;
  // Drops w without dividing by it, so perspective needs Project and a division by the caller.
  Vector3 Point(Vector3 p) const;
  Vector3 Direction(Vector3 d) const;
  Vector4 Project(Vector3 p) const;  // before the division by w
};
Matrix4 operator*(const Matrix4& a, const Matrix4& b);

// White and opaque unless told otherwise.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  static bool Parse(std::string_view text, Color& out);  // "#RRGGBB" or "#RRGGBBAA"; false when neither
  std::string ToHex() const;                             // "RRGGBB"
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend bool operator==(const Color&, const Color&) = default;
};
// Tints one colour with another, alpha included: two halves give a quarter.
inline Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

struct Rect {  // y grows upward, as everywhere
  float x = 0, y = 0, width = 0, height = 0;
  float Right() const { return x + width; }
  float Top() const { return y + height; }
  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  Vector2 Size() const { return {width, height}; }
  // The left and bottom edges belong to it, the right and top ones don't. Of two rectangles side
  // by side, just one contains a point on their common edge: from x = 0 with width 10, 0 is inside
  // and 10 is not.
  bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
  // Rectangles that merely touch don't overlap.
  bool Overlaps(const Rect& o) const { return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top(); }
  friend bool operator==(const Rect&, const Rect&) = default;
};
// The corner is the larger x and the larger y of the two, even when the size is 0.
Rect Intersection(const Rect& a, const Rect& b);  // of size 0 when they are apart

struct Ray {
  Vector3 origin, direction;
  // Counts in lengths of the direction, so it is a true distance only when that length is 1.
  Vector3 At(float distance) const { return origin + direction * distance; }
};
// Holds the points p where Dot(normal, p) + distance is 0. A floor at height 3 with its normal up
// therefore has a distance of -3.
struct Plane {
  Vector3 normal{0, 1, 0};
  float distance = 0;  // of the origin to the plane, along the normal
  bool Raycast(const Ray& ray, float& distanceAlongRay) const;
};

// NaN fails both comparisons and comes through unchanged.
inline float Clamp01(float t) { return t < 0 ? 0 : t > 1 ? 1 : t; }
// Goes on beyond the ends: from 10 to 20 with t = 1.5 gives 25.
inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
inline float Lerp(float a, float b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
Color Lerp(Color a, Color b, float t);
// The share of the way from a to b, held to 0 to 1; b may be the smaller one, so 10, 0 and 8 give
// 0.2. Equal ends give 0 instead of a division by zero.
float InverseLerp(float a, float b, float value);

// Follows a moving target without overshooting; keeps its speed in `velocity` between calls.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maximumSpeed = INFINITY);

// The rounded value has to fit an int, as it is cast without a check.
int RoundToInt(float value);                 // halves go to the even neighbour
std::int32_t WrapInt32(std::int64_t value);  // keeps the low 32 bits
// Stops at the nearest end where WrapInt32 would come round: 3000000000 gives 2147483647.
std::int32_t ClampToInt32(std::int64_t value);

/*
 * Carries out the longer calculations for vectors, rotations, matrices, colours and planes, along
 * with a few helpers for numbers. Rotations are quaternions of length 1, built from half angles
 * and combined right to left; matrices store their columns one after another and combine in the
 * same order. Most functions take values and return new ones, with no shared state. Rounding can
 * push a cosine or sine slightly out of range, so it is clamped before the inverse function where
 * that matters.
 */
#include "engine/base/math.h"

#include <algorithm>
#include <cstdio>
#include <limits>

Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

Vector3 Normalized(Vector3 a) {
  const float length = Length(a);
  return length > 0 ? a / length : a;
}

float AngleBetween(Vector3 a, Vector3 b) {
  const float lengths = Length(a) * Length(b);
  if (lengths <= 0) return 0;
  // Rounding can give 1.0000001 for parallel vectors, and acos would answer that with NaN.
  return std::acos(std::clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) / DegreesToRadians;
}

Quaternion operator*(Quaternion a, Quaternion b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
          a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

// Gives the same as q * v * inverse of q with fewer multiplications, provided q has length 1.
Vector3 operator*(Quaternion q, Vector3 v) {
  const Vector3 axis{q.x, q.y, q.z};
  const Vector3 t = Cross(axis, v) * 2;
  return v + t * q.w + Cross(axis, t);
}

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
  // Quaternions hold half the angle: 90 degrees about y gives y and w of about 0.7071.
  const float half = degrees * DegreesToRadians / 2;
  const Vector3 v = Normalized(axis) * std::sin(half);
  return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
  return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) * AngleAxis(degrees.z, {0, 0, 1});
}

Vector3 Quaternion::EulerAngles() const {
  const auto angle = [](float radians) {
    const float degrees = radians / DegreesToRadians;
    // Brings the result of atan2 and asin into the promised range: -30 becomes 330.
    return degrees < 0 ? degrees + 360 : degrees;
  };
  const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
  // Within about a quarter of a degree of vertical the two turns can't be told apart, so z is set
  // to 0 and y takes both: Euler angles (90, 30, 10) read back as about (90, 20, 0).
  if (std::abs(sine) > 0.99999f)  // looking straight up or down: the turn about z is part of the one about y
    return {angle(std::asin(sine)), angle(std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z))), 0};
  return {angle(std::asin(sine)), angle(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
          angle(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
  const Vector3 z = Normalized(forward);
  // Without a direction there is nothing to look at, so the result is no rotation.
  if (z == Vector3()) return {};
  Vector3 x = Normalized(Cross(up, z));
  // Forward lies along up, so their cross product is zero and another axis has to help. The test
  // on z.y picks one that isn't parallel to forward as well: looking straight up uses the x axis.
  if (x == Vector3()) x = Normalized(Cross(std::abs(z.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0), z));
  const Vector3 y = Cross(z, x);
  // The three axes are the columns of a rotation matrix, and trace + 1 is four times w squared.
  // Above 0, w is more than a half and fit to divide by. Otherwise the largest of x, y and z is
  // found first, which is then at least a half, so no branch divides by something close to zero.
  const float trace = x.x + y.y + z.z;
  if (trace > 0) {
    const float s = std::sqrt(trace + 1) * 2;
    return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
  }
  if (x.x > y.y && x.x > z.z) {
    const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
    return {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
  }
  if (y.y > z.z) {
    const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
    return {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
  }
  const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
  return {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
  t = Clamp01(t);
  float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
  if (cosine < 0) {  // the shorter way round
    // A quaternion and its negative are the same rotation, so turning the sign changes the way but
    // not the goal.
    b = {-b.x, -b.y, -b.z, -b.w};
    cosine = -cosine;
  }
  float fromWeight = 1 - t, toWeight = t;
  // For nearly equal rotations the sine comes close to 0, so plain linear weights are kept. This
  // also keeps a cosine rounded above 1 away from acos.
  if (cosine < 0.9995f) {
    const float angle = std::acos(cosine), sine = std::sin(angle);
    fromWeight = std::sin(fromWeight * angle) / sine;
    toWeight = std::sin(toWeight * angle) / sine;
  }
  const Quaternion q{a.x * fromWeight + b.x * toWeight, a.y * fromWeight + b.y * toWeight,
                     a.z * fromWeight + b.z * toWeight, a.w * fromWeight + b.w * toWeight};
  // Linear weights cut across the arc and leave the result a little short.
  const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
  return {q.x / length, q.y / length, q.z / length, q.w / length};
}

// Scales first, then rotates, then moves. The first three columns are where the scaled axes end
// up, the last is the position.
Matrix4 Matrix4::Placement(Vector3 position, Quaternion rotation, Vector3 scale) {
  const Vector3 x = rotation * Vector3(scale.x, 0, 0), y = rotation * Vector3(0, scale.y, 0),
                z = rotation * Vector3(0, 0, scale.z);
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

// Puts z into w, so the later division makes far things small. Depth runs from -1 at near to 1 at
// far: with 1 and 3 the factors are 2 and -3, so z = 3 gives 3 / 3 = 1.
Matrix4 Matrix4::Perspective(float verticalFieldOfView, float aspect, float near, float far) {
  const float f = 1 / std::tan(verticalFieldOfView * DegreesToRadians / 2);
  return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0,
           -2 * far * near / (far - near), 0}};
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float near, float far) {
  return {{2 / (right - left), 0, 0, 0, 0, 2 / (top - bottom), 0, 0, 0, 0, 2 / (far - near), 0,
           -(right + left) / (right - left), -(top + bottom) / (top - bottom), -(far + near) / (far - near),
           1}};
}

// Moves a point by twice its distance to the plane, back along the normal, which must have length
// 1. For the plane y = 3 the distance is -3 and the shift 6, so y = 5 lands on -5 + 6 = 1.
Matrix4 Matrix4::Reflection(const Plane& mirror) {
  const auto [n, distance] = mirror;
  const auto column = [&n](Vector3 axis) { return axis - 2 * Dot(n, axis) * n; };
  const Vector3 x = column({1, 0, 0}), y = column({0, 1, 0}), z = column({0, 0, 1}),
                shift = -2 * distance * n;
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, shift.x, shift.y, shift.z, 1}};
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
  Matrix4 out;
  for (int column = 0; column < 4; ++column)
    for (int row = 0; row < 4; ++row) {
      float sum = 0;
      // Row of a times column of b, so the product applies b first.
      for (int i = 0; i < 4; ++i) sum += a.m[i * 4 + row] * b.m[column * 4 + i];
      out.m[column * 4 + row] = sum;
    }
  return out;
}

Vector4 Matrix4::Project(Vector3 p) const {
  const auto row = [&](int r) { return m[r] * p.x + m[4 + r] * p.y + m[8 + r] * p.z + m[12 + r]; };
  return {row(0), row(1), row(2), row(3)};
}
Vector3 Matrix4::Point(Vector3 p) const {
  const Vector4 v = Project(p);
  return {v.x, v.y, v.z};
}
// Taking off the translation leaves a direction unaffected by where the matrix places things.
Vector3 Matrix4::Direction(Vector3 d) const { return Point(d) - Vector3(m[12], m[13], m[14]); }

Matrix4 Matrix4::Inverse() const {
  // By elimination, with the largest pivot first. A matrix without an inverse gives the identity.
  double a[4][8];
  for (int r = 0; r < 4; ++r)
    for (int c = 0; c < 8; ++c) a[r][c] = c < 4 ? m[c * 4 + r] : c - 4 == r;
  // The left four columns start as the matrix and become the identity; the same steps turn the
  // right four from the identity into the inverse.
  for (int c = 0; c < 4; ++c) {
    int pivot = c;
    for (int r = c + 1; r < 4; ++r)
      if (std::abs(a[r][c]) > std::abs(a[pivot][c])) pivot = r;
    if (a[pivot][c] == 0) return {};
    std::swap_ranges(a[c], a[c] + 8, a[pivot]);
    const double scale = 1 / a[c][c];
    for (double& value : a[c]) value *= scale;
    for (int r = 0; r < 4; ++r) {
      // Copied first, since the loop below changes a[r][c] itself.
      const double factor = r == c ? 0 : a[r][c];
      if (factor != 0)
        for (int i = 0; i < 8; ++i) a[r][i] -= factor * a[c][i];
    }
  }
  Matrix4 out;
  for (int r = 0; r < 4; ++r)
    for (int c = 0; c < 4; ++c) out.m[c * 4 + r] = static_cast<float>(a[r][c + 4]);
  return out;
}

bool Color::Parse(std::string_view text, Color& out) {
  if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
  unsigned parts[4] = {0, 0, 0, 255};
  for (std::size_t i = 1; i < text.size(); ++i) {
    const char c = text[i];
    const int digit = c >= '0' && c <= '9'                 ? c - '0'
                      : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10
                                                           : -1;
    if (digit < 0) return false;
    unsigned& part = parts[(i - 1) / 2];
    // Odd positions hold the high digit: "#80" at the start gives 8 * 16, then + 0, so 128. `out`
    // is set only after all digits proved valid.
    part = i % 2 == 1 ? digit * 16 : part + digit;
  }
  out = {parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, parts[3] / 255.0f};
  return true;
}

std::string Color::ToHex() const {
  // Rounds rather than cuts, so a byte read by Parse comes back the same.
  const auto byte = [](float v) { return static_cast<unsigned>(std::lround(Clamp01(v) * 255)); };
  char text[8];
  std::snprintf(text, sizeof text, "%02X%02X%02X", byte(r), byte(g), byte(b));
  return text;
}

Color Lerp(Color a, Color b, float t) {
  t = Clamp01(t);
  return {LerpUnclamped(a.r, b.r, t), LerpUnclamped(a.g, b.g, t), LerpUnclamped(a.b, b.b, t),
          LerpUnclamped(a.a, b.a, t)};
}

Rect Intersection(const Rect& a, const Rect& b) {
  const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x),
          std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

bool Plane::Raycast(const Ray& ray, float& distanceAlongRay) const {
  const float toward = Dot(ray.direction, normal);
  // The ray runs along the plane, and the division would give a huge or infinite distance.
  if (std::abs(toward) < 1e-6f) return false;
  distanceAlongRay = -(Dot(ray.origin, normal) + distance) / toward;
  // Planes behind the origin or through it don't count as hit, though the distance has been
  // written by then.
  return distanceAlongRay > 0;
}

float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime,
                 float maximumSpeed) {
  if (deltaTime <= 0) return current;
  smoothTime = std::max(0.0001f, smoothTime);
  const float omega = 2 / smoothTime, x = omega * deltaTime;
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float limit = maximumSpeed * smoothTime;
  // Limits speed by pretending the target is no farther away than can be covered; `reachable` is
  // that nearer target.
  const float change = std::clamp(current - target, -limit, limit);
  const float reachable = current - change;
  const float step = (velocity + omega * change) * deltaTime;
  velocity = (velocity - omega * step) * decay;
  const float next = reachable + (change + step) * decay;
  if ((target > current) != (next > target)) return next;
  velocity = 0;  // it would have passed the target
  return target;
}

int RoundToInt(float value) { return static_cast<int>(std::nearbyint(value)); }
std::int32_t WrapInt32(std::int64_t value) {
  // 4294967297 becomes 1, and 2147483648 becomes -2147483648.
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(value));
}
std::int32_t ClampToInt32(std::int64_t value) {
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(value, std::numeric_limits<std::int32_t>::min(),
                                                            std::numeric_limits<std::int32_t>::max()));
}

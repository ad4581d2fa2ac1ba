/*
 * Works out how far something loose lags behind a moving carrier, in place and in turning. Step
 * cuts the way since the last call into short pieces, and StepOnce turns the carrier's change of
 * speed in a piece into a push the other way. StayOut corrects the same state afterwards, so it
 * belongs between Step and Lag, which only reads.
 */
#include "engine/space/loose_spring.h"

#include <algorithm>

constexpr float stiffness = 95, damping = 9;

void LooseSpring::Rest() { *this = {}; }

void LooseSpring::Step(Vector3 place, float turned, float seconds) {
  constexpr float longest = 0.35f, step = 1 / 90.f;
  const Vector3 way = place - place_;
  // Read as a movement, such a leap would give a huge speed and throw the spring far out, so it
  // starts from rest at the new place.
  const bool isElsewhere = Length(way) > 1 || seconds > longest;  // put there, or the game stood still
  if (!isMoving_ || isElsewhere) {
    Rest();
    place_ = place;
    turned_ = turned;
    isMoving_ = true;
    return;
  }
  if (seconds <= 0) return;
  // No piece is longer than 1/90 s, which keeps the stiff spring steady: 0.05 s gives 4.5, so 5
  // pieces of 0.01 s.
  const int count = std::max(1, int(std::ceil(seconds / step)));
  const Vector3 from = place_;
  // The shorter way around: from 350 to 10 degrees it is 20, not -340.
  const float before = turned_, around = std::remainder(turned - before, 360.f);
  for (int i = 1; i <= count; ++i) {
    const float share = float(i) / float(count);
    StepOnce(from + way * share, before + around * share, seconds / float(count));
  }
}

void LooseSpring::StepOnce(Vector3 place, float turned, float dt) {
  const Vector3 now = (place - place_) / dt;
  const float spin = (turned - turned_) * DegreesToRadians / dt;
  const Vector3 push = (now - placeSpeed_) / dt * -0.55f;
  const float pushAround = (spin - spin_) / dt * -0.6f;
  place_ = place;
  placeSpeed_ = now;
  turned_ = turned;
  spin_ = spin;
  // Eases towards a height that grows with the square of the spin and ends at 0.124, reached at
  // about 9.4 radians a second.
  fly_ += (std::min(0.124f, spin * spin * 0.0014f) - fly_) * std::min(1.f, 7 * dt);
  const auto follow = [dt](float& at, float& speed, float by) {
    // The speed comes first and the place uses the new one; the other way round the swing would
    // gain energy.
    speed += (by - at * stiffness - speed * damping) * dt;
    at += speed * dt;
  };
  follow(at_.x, speed_.x, push.x);
  follow(at_.y, speed_.y, push.y);
  follow(at_.z, speed_.z, push.z);
  follow(at_.w, speed_.w, pushAround);
}

void LooseSpring::StayOut(Vector3 rest, std::span<const Obstacle> obstacles) {
  for (const Obstacle& obstacle : obstacles) {
    const Vector3 lag(at_.x, at_.y, at_.z), axis = obstacle.to - obstacle.from, end = rest + lag;
    const float length = Dot(axis, axis);
    // A sphere has from equal to to; the test avoids a division by zero.
    const float along = length > 0 ? std::clamp(Dot(end - obstacle.from, axis) / length, 0.f, 1.f) : 0;
    const Vector3 away = end - obstacle.from - axis * along, out = Normalized(away);
    const float missing = obstacle.radius - Length(away);
    if (missing <= 0 || out == Vector3()) continue;
    const Vector3 moved = lag + out * missing;
    // Only the part of the speed that leads into the obstacle is taken away; sliding along it goes
    // on.
    const float inwards = std::min(0.f, speed_.x * out.x + speed_.y * out.y + speed_.z * out.z);
    at_ = {moved.x, moved.y, moved.z, at_.w};
    speed_ = {speed_.x - out.x * inwards, speed_.y - out.y * inwards, speed_.z - out.z * inwards, speed_.w};
  }
}

Vector4 LooseSpring::Lag() const {
  // The limits hold for the answer alone; the spring itself may be further out and swings back
  // from there.
  constexpr float most = 0.078f;
  return {std::clamp(at_.x, -most, most), fly_ + std::clamp(at_.y, -0.026f, 0.033f),
          std::clamp(at_.z, -most, most), std::clamp(at_.w, -0.4f, 0.4f)};
}

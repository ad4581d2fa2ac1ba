/*
 * Turns the movement of the hips into a lag that can be read at any time. Step cuts a frame into
 * short equal steps for StepOnce, where a change of hip speed pushes the other way and a spin also
 * builds up `fly_`.
 */
#include "game/characters/figure/swing.h"

#include <algorithm>

constexpr float stiffness = 95, damping = 9;

void Swing::Rest() { *this = {}; }

void Swing::Step(Vector3 hips, float turned, float seconds) {
  constexpr float longest = 0.35f, step = 1 / 90.f;
  const Vector3 way = hips - hips_;
  const bool isElsewhere = Length(way) > 1 || seconds > longest;  // put there, or the game stood still
  if (!isMoving_ || isElsewhere) {
    Rest();
    hips_ = hips;
    turned_ = turned;
    isMoving_ = true;
    return;
  }
  // `hips_` stays as it was, so this movement counts in the next call, and StepOnce never divides
  // by zero.
  if (seconds <= 0) return;
  // For example, 0.02 seconds make 2 steps of 0.01.
  const int count = std::max(1, int(std::ceil(seconds / step)));
  // Copied, because StepOnce overwrites both members.
  const Vector3 from = hips_;
  const float before = turned_;
  for (int i = 1; i <= count; ++i) {
    const float share = float(i) / float(count);
    StepOnce(from + way * share, before + (turned - before) * share, seconds / float(count));
  }
}

void Swing::StepOnce(Vector3 hips, float turned, float dt) {
  const Vector3 now = (hips - hips_) / dt;
  const float spin = (turned - turned_) * DegreesToRadians / dt;
  const Vector3 push = (now - hipSpeed_) / dt * -0.55f;
  const float pushAround = (spin - spin_) / dt * -0.6f;
  hips_ = hips;
  hipSpeed_ = now;
  turned_ = turned;
  spin_ = spin;
  fly_ += (std::min(0.124f, spin * spin * 0.0014f) - fly_) * std::min(1.f, 7 * dt);
  const auto follow = [dt](float& at, float& speed, float by) {
    speed += (by - at * stiffness - speed * damping) * dt;
    at += speed * dt;
  };
  follow(at_.x, speed_.x, push.x);
  follow(at_.y, speed_.y, push.y);
  follow(at_.z, speed_.z, push.z);
  follow(at_.w, speed_.w, pushAround);
}

Vector4 Swing::Lag() const {
  // Only the result is limited; the spring itself may swing further.
  constexpr float most = 0.078f;
  return {std::clamp(at_.x, -most, most), fly_ + std::clamp(at_.y, -0.026f, 0.033f),
          std::clamp(at_.z, -most, most), std::clamp(at_.w, -0.4f, 0.4f)};
}

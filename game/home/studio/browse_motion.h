// How a finger moves the camera of a BrowseTarget: CameraMovement to the sides, CameraZoom towards it. Both stretch at
// their bounds and come back, and glide on when the finger lifts.
#pragma once
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/record.h"
#include "engine/base/ref.h"
#include "game/home/studio/browse_target.h"

struct BrowseMotionSettings {
  bool elastic = true;                 // else it stops hard
  float elasticity = 0.1f;             // seconds in which it springs back
  float elasticRubber = 0.1f;          // how far it stretches
  bool inertia = true;                 // glides on
  float inertiaDeceleration = 0.135f;  // the share of its speed that is left after a second
  float viewportUnitRatio = 3;         // its way for a finger's way of a whole screen's height
  RECORD(elastic, elasticity, elasticRubber, inertia, inertiaDeceleration, viewportUnitRatio)
};

// What both have: a finger holds it, and when that lets go it runs out by itself.
class BrowseMotion {
 public:
  Event<> onBegan, onEnded;

  void End();   // the finger has let go
  void Stop();  // at once
  bool IsActive() const { return isHeld_ || isUpdating_; }

 protected:
  void Rest();  // it has run out
  bool isHeld_ = false, isUpdating_ = false;
};

class CameraMovement : public BrowseMotion {
 public:
  bool Init(BrowseTarget* target, const BrowseMotionSettings& settings);
  void Begin();
  void Move(Vector2 pixels);
  void Tick(float seconds);
  Vector3 Corrected(Vector3 position) const { return position + bounds_.OffsetOf(position); }
  int Flags() const { return target_ ? bounds_.FlagsOf(target_->Position()) : BrowsableNone; }

 private:
  Vector3 Next(Vector3 position, float seconds);

  Ref<BrowseTarget> target_;
  BrowseMotionSettings settings_;
  BrowseBounds bounds_;
  Vector3 now_, start_, before_, speed_;
  Vector2 pixels_;  // since it began
};

class CameraZoom : public BrowseMotion {
 public:
  bool Init(BrowseTarget* target, const BrowseMotionSettings& settings);
  void Begin(Vector2 pixel);
  void Move(Vector2 pixel, float pixels);  // above 0 it comes nearer
  void Tick(float seconds);

 private:
  void Aim(Vector3 position, Vector2 pixel);
  Vector3 At(float depth) const;
  float Next(float depth, float seconds);

  Ref<BrowseTarget> target_;
  BrowseMotionSettings settings_;
  Ray in_, outAcross_, outUp_;  // its ways to what lies between the fingers, and back to the middle
  bool isNearing_ = false;
  Vector3 now_;
  float start_ = 0, before_ = 0, speed_ = 0, pixels_ = 0;
};

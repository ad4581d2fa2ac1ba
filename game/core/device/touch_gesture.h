// What handlers of gestures receive. Positions are screen pixels, origin bottom left.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"

ENUM(GestureType, int, None = 0, Tap = 1, Drag = 2, Swipe = 3, Pinch = 8, TwoFingerDrag = 9, Twist = 10,
     FingerDown = 16, FingerUp = 17)

// After Cancelled, which comes when a gesture that excludes this one begins, nothing more follows.
ENUM(GestureContinuousPhase, int, None = 0, Started = 1, Updated = 2, Ended = 3, Cancelled = 4)

struct FGGesture {
  Vector2 Position, StartPosition;
};
struct FGTapGesture : FGGesture {
  static constexpr GestureType Type = GestureType::Tap;
};
struct FGSwipeGesture : FGGesture {
  static constexpr GestureType Type = GestureType::Swipe;
  Vector2 Move;        // the whole of it
  float Velocity = 0;  // pixels a second
};
struct FGFingerDownGesture : FGGesture {
  static constexpr GestureType Type = GestureType::FingerDown;
};
struct FGFingerUpGesture : FGGesture {
  static constexpr GestureType Type = GestureType::FingerUp;
};

struct FGContinuousGesture : FGGesture {
  GestureContinuousPhase Phase = GestureContinuousPhase::None;
};
struct FGDragGesture : FGContinuousGesture {
  static constexpr GestureType Type = GestureType::Drag;
  Vector2 DeltaMove;  // since the last call
  bool IsUpright() const { return std::abs(DeltaMove.y) > std::abs(DeltaMove.x); }
};
struct FGTwoFingerDragGesture : FGContinuousGesture {
  static constexpr GestureType Type = GestureType::TwoFingerDrag;
  Vector2 DeltaMove;
};
struct FGPinchGesture : FGContinuousGesture {
  static constexpr GestureType Type = GestureType::Pinch;
  float Delta = 0;  // by which the fingers came apart since the last call
};
struct FGTwistGesture : FGContinuousGesture {
  static constexpr GestureType Type = GestureType::Twist;
};

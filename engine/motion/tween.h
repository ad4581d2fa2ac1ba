// Tweens: values that move to a goal over time, and calls that come later.
//
//   Tween::Move(panel, {0, 300}, 0.32f).Easing(Ease::CubicOut).OnDone([=] { Unlock(); });
//   int id = Tween::Value(counter, 10, 250, 0.4f, [=](float v) { Show(v); });
//   Tween::After(popup, 2, [=] { popup->Close(); });
//
// A tween first moves in the frame after the call, and ends when the clock reaches the call's time plus its
// length: one of length 0 ends in the next frame, never inside the call. The last step delivers the exact goal,
// then comes OnDone. Tweens go on while their object is inactive and die silently with it; a cancelled one never
// calls OnDone unless it is told to finish. Ids are never 0 or below.
#pragma once
#include <functional>

#include "engine/base/curve.h"
#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/scene_object.h"

struct BezierPath;

class Tween {
 public:
  // ---- targets. Each starts from the value found when it begins to move.
  static Tween Move(SceneObject* object, Vector3 position, float seconds);  // in the world
  static Tween MoveLocal(SceneObject* object, Vector3 position, float seconds);
  static Tween MoveAnchored(SceneObject* object, Vector2 position, float seconds);
  static Tween MoveAnchoredX(SceneObject* object, float x, float seconds);
  static Tween MoveAnchoredY(SceneObject* object, float y, float seconds);
  static Tween Rotate(SceneObject* object, Vector3 localDegrees, float seconds);
  static Tween Scale(SceneObject* object, Vector3 scale, float seconds);
  static Tween Scale(SceneObject* object, float scale, float seconds) {
    return Scale(object, {scale, scale, scale}, seconds);
  }
  static Tween Resize(SceneObject* object, Vector2 size, float seconds);
  static Tween Fade(SceneObject* object, float alpha, float seconds);  // its CanvasGroup, else its graphic
  static Tween Tint(SceneObject* object, Color color, float seconds);
  static Tween AlongPath(SceneObject* object, const BezierPath& path, float seconds);  // in the world

  // ---- free values, bound to an object or to nothing
  static Tween Value(SceneObject* owner, float from, float to, float seconds,
                     std::function<void(float)> step);
  static Tween Value(SceneObject* owner, Vector3 from, Vector3 to, float seconds,
                     std::function<void(Vector3)> step);
  static Tween Value(SceneObject* owner, Color from, Color to, float seconds,
                     std::function<void(Color)> step);
  static Tween After(SceneObject* owner, float seconds, std::function<void()> call);
  static Tween Every(SceneObject* owner, float firstAfter, float interval, std::function<void()> call);

  // ---- how it moves: also later, as long as it runs
  Tween& Easing(Ease ease);
  Tween& Easing(Curve curve);
  Tween& Delay(float seconds);
  Tween& Repeat(int times);  // from the start; below 0 without end
  Tween& BackAndForth(int times);
  Tween& RealTime();  // not slowed or stopped with the game's time
  Tween& OnDone(std::function<void()> call);

  int Id() const { return id_; }
  operator int() const { return id_; }
  static Tween Find(int id) { return Tween(id); }

  // ---- ending
  static void Cancel(int id);
  static void CancelAll(const SceneObject* object);  // delayed calls included
  static void Finish(int id);                        // jumps to the goal and calls OnDone inside this call
  static void FinishAll(const SceneObject* object);
  static bool IsRunning(int id);
  static bool IsRunning(const SceneObject* object);

  static void AdvanceAll();  // the frame's tween step
  static void Clear();

 private:
  explicit Tween(int id) : id_(id) {}
  int id_;
};

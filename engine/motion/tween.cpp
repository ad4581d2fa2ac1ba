/*
 * Keeps the running tweens in one list and moves them once a frame. A target such as Move or Value
 * packs its work into closures, Start appends them under a new id, and the Tween handed back
 * carries only that id; its setters look the tween up again and do nothing once it has ended.
 * AdvanceAll takes each one through Advance, StepTo and End. An ended tween is only marked as
 * cancelled and erased after the pass, so that the pass can go by index while calls add tweens.
 */
#include "engine/motion/tween.h"

#include <algorithm>
#include <memory>
#include <ranges>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/motion/bezier_path.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace {

struct RunningTween {
  int id = 0;
  bool bound = false;
  Ref<SceneObject> object;
  double start = 0;
  std::int64_t frame = FrameClock::Current().frame;  // of the call: it moves from the next one on
  float delay = 0, length = 0;
  bool realTime = false, backAndForth = false;
  int repeats = 1;
  int round = 0;
  Ease ease = Ease::Linear;
  std::shared_ptr<Curve> curve;
  std::function<std::function<void(float)>()> begin;  // reads the start value, answers the step
  std::function<void(float)> step;
  std::function<void()> done, eachRound;
  bool cancelled = false;

  double Now() const { return realTime ? FrameClock::Current().realTime : FrameClock::Current().time; }
  // An unbound tween has no owner to lose; a bound one whose reference is empty counts as gone.
  bool IsOwnerGone() const { return bound && (!object || object->IsDying()); }
  void StepTo(float t) {
    // The start value is read at the first step, thus after the delay. Calls without a begin, as
    // from After and Every, have nothing to step.
    if (!step && begin) step = begin();
    // A curve wins over the ease, and t is stretched to its duration: 0.5 on a curve of 2 seconds
    // reads it at 1.
    if (step) step(curve ? curve->At(t * curve->Duration()) : Eased(ease, t));
  }
};

using TweenPointer = std::shared_ptr<RunningTween>;
std::vector<TweenPointer>& All() {
  static std::vector<TweenPointer> all;
  return all;
}

TweenPointer FindTween(int id) {
  for (const TweenPointer& tween : All() | std::views::reverse)  // most are asked for just after their start
    if (tween->id == id && !tween->cancelled) return tween;
  return nullptr;
}

int Start(SceneObject* owner, float seconds, std::function<std::function<void(float)>()> begin) {
  static int lastId = 0;
  // Starts again at 1 after the largest number, so that ids stay above 0.
  lastId = lastId == INT32_MAX ? 1 : lastId + 1;
  auto tween = std::make_shared<RunningTween>();
  tween->id = lastId;
  tween->bound = owner != nullptr;
  tween->object = owner;
  tween->start = tween->Now();
  tween->length = std::max(0.0f, seconds);
  tween->begin = std::move(begin);
  All().push_back(tween);
  return lastId;
}

// A tween of the object itself: of one that is gone already, it ends as silently as with it.
int StartOn(SceneObject* object, float seconds, std::function<std::function<void(float)>()> begin) {
  const int id = Start(object, seconds, std::move(begin));
  // Start leaves a tween without an owner unbound, and it would run on with a null object. Bound,
  // it counts as gone and is dropped before its first step.
  All().back()->bound = true;
  return id;
}

// A tween of one value of an object, between what it is at the beginning and a goal.
template <class Value, class Get, class Set>
int StartBetween(SceneObject* object, Value goal, float seconds, Get get, Set set) {
  // The closures hold a plain pointer to the object; AdvanceAll and Finish ask IsOwnerGone before
  // they step.
  return StartOn(object, seconds, [=]() -> std::function<void(float)> {
    const Value from = get(object);
    // At exactly 1 the goal itself is set, free of rounding. Eases of the Back family leave the
    // range from 0 to 1, so the value may pass the goal or fall behind the start for a while.
    return [=](float t) { set(object, t == 1 ? goal : Value(from + (goal - from) * t)); };
  });
}

// One step; true when the tween has ended.
bool Advance(RunningTween& tween) {
  // Times are counted from the start and not added up frame by frame, so rounds don't drift. With
  // begin 10, length 1 and 2 repeats, now 11.3 closes round 0 and goes on in round 1 with t = 0.3,
  // or 0.7 on the way back.
  const double begin = tween.start + tween.delay;
  const double now = tween.Now();
  if (now < begin || tween.frame == FrameClock::Current().frame) return false;
  const bool endless = tween.repeats < 0;
  // A long frame may close several rounds, and eachRound is called for each: a length of 0.1 and
  // 0.35 seconds passed make three calls.
  while (now >= begin + double(tween.length) * (tween.round + 1)) {
    const bool last = !endless && tween.round + 1 >= tween.repeats;
    const bool isInstant = tween.length <= 0;
    // A round in the middle isn't stepped to its end, since the step below the loop sets the value
    // for this frame anyway. Odd rounds of a movement back and forth end at the start value.
    if (last || isInstant) tween.StepTo(tween.backAndForth && tween.round % 2 == 1 ? 0 : 1);
    if (last) return true;
    ++tween.round;
    if (tween.eachRound) tween.eachRound();
    // The call may have cancelled its own tween, which must then get no further calls or steps. A
    // length of 0 would keep the loop going for ever; as it always leaves from within the loop,
    // the division below never meets a 0.
    if (tween.cancelled || isInstant) return false;  // what repeats without a length moves once a frame
  }
  const float t = static_cast<float>((now - begin - double(tween.length) * tween.round) / tween.length);
  tween.StepTo(tween.backAndForth && tween.round % 2 == 1 ? 1 - t : t);
  return false;
}

void End(RunningTween& tween) {
  // Marked before the call, so that IsRunning is already false inside OnDone.
  tween.cancelled = true;
  // The call is taken out first and so can't come twice.
  if (tween.done) std::exchange(tween.done, {})();
}

}  // namespace

Tween Tween::Move(SceneObject* object, Vector3 position, float seconds) {
  return Tween(StartBetween(
      object, position, seconds, [](SceneObject* o) { return o->Position(); },
      [](SceneObject* o, Vector3 v) { o->SetPosition(v); }));
}
Tween Tween::MoveLocal(SceneObject* object, Vector3 position, float seconds) {
  return Tween(StartBetween(
      object, position, seconds, [](SceneObject* o) { return o->LocalPosition(); },
      [](SceneObject* o, Vector3 v) { o->SetLocalPosition(v); }));
}
Tween Tween::MoveAnchored(SceneObject* object, Vector2 position, float seconds) {
  return Tween(StartBetween(
      object, position, seconds, [](SceneObject* o) { return Vector2(o->Rect()->anchoredPosition); },
      [](SceneObject* o, Vector2 v) { o->Rect()->anchoredPosition = v; }));
}
Tween Tween::MoveAnchoredX(SceneObject* object, float x, float seconds) {
  return Tween(StartBetween(
      object, x, seconds, [](SceneObject* o) { return o->Rect()->anchoredPosition.x; },
      [](SceneObject* o, float v) { o->Rect()->anchoredPosition.x = v; }));
}
Tween Tween::MoveAnchoredY(SceneObject* object, float y, float seconds) {
  return Tween(StartBetween(
      object, y, seconds, [](SceneObject* o) { return o->Rect()->anchoredPosition.y; },
      [](SceneObject* o, float v) { o->Rect()->anchoredPosition.y = v; }));
}
Tween Tween::Rotate(SceneObject* object, Vector3 localDegrees, float seconds) {
  // The angles move one by one and not along the shortest turn: from 0 to 360 the object makes a
  // full round.
  return Tween(StartBetween(
      object, localDegrees, seconds, [](SceneObject* o) { return o->LocalRotation().EulerAngles(); },
      [](SceneObject* o, Vector3 v) { o->SetLocalRotation(Quaternion::Euler(v)); }));
}
Tween Tween::Scale(SceneObject* object, Vector3 scale, float seconds) {
  return Tween(StartBetween(
      object, scale, seconds, [](SceneObject* o) { return o->LocalScale(); },
      [](SceneObject* o, Vector3 v) { o->SetLocalScale(v); }));
}
Tween Tween::Resize(SceneObject* object, Vector2 size, float seconds) {
  return Tween(StartBetween(
      object, size, seconds, [](SceneObject* o) { return o->Rect()->Size(); },
      [](SceneObject* o, Vector2 v) { o->Rect()->SetSize(v); }));
}

Tween Tween::Fade(SceneObject* object, float alpha, float seconds) {
  return Tween(StartBetween(
      object, alpha, seconds,
      [](SceneObject* o) {
        const float* shown = FindAlpha(*o);
        return shown ? *shown : 0;
      },
      [](SceneObject* o, float v) {
        // Looked up anew at each step, so no pointer into a component is kept between frames.
        if (float* shown = FindAlpha(*o)) *shown = v;
      }));
}
Tween Tween::Tint(SceneObject* object, Color color, float seconds) {
  return Tween(StartOn(object, seconds, [=]() -> std::function<void(float)> {
    const Ref<Graphic> graphic = object->Get<Graphic>();
    if (!graphic) return [](float) {};
    return [=, from = graphic->color](float t) {
      // The graphic may go while its object lives on, so the reference is asked each time.
      if (graphic) graphic->color = Lerp(from, color, t);
    };
  }));
}
Tween Tween::AlongPath(SceneObject* object, const BezierPath& path, float seconds) {
  return Tween(StartOn(object, seconds, [=]() -> std::function<void(float)> {
    // The closures hold a copy of the path, not the caller's reference.
    return [=](float t) { object->SetPosition(path.AtDistance(t)); };
  }));
}

Tween Tween::Value(SceneObject* owner, float from, float to, float seconds, std::function<void(float)> step) {
  return Tween(Start(owner, seconds, [=, step = std::move(step)]() -> std::function<void(float)> {
    return [=](float t) { step(t == 1 ? to : from + (to - from) * t); };
  }));
}
Tween Tween::Value(SceneObject* owner, Vector3 from, Vector3 to, float seconds,
                   std::function<void(Vector3)> step) {
  // Runs on the number version from 0 to 1, so easing is applied once, to t.
  return Value(owner, 0, 1, seconds, [=](float t) { step(t == 1 ? to : from + (to - from) * t); });
}
Tween Tween::Value(SceneObject* owner, Color from, Color to, float seconds, std::function<void(Color)> step) {
  return Value(owner, 0, 1, seconds, [=](float t) { step(Lerp(from, to, t)); });
}
Tween Tween::After(SceneObject* owner, float seconds, std::function<void()> call) {
  // An empty begin means no steps; only the end of the length matters.
  return Tween(Start(owner, seconds, {})).OnDone(std::move(call));
}
Tween Tween::Every(SceneObject* owner, float firstAfter, float interval, std::function<void()> call) {
  Tween tween(Start(owner, interval, {}));
  FindTween(tween)->eachRound = std::move(call);
  // The delay puts the end of the first round at firstAfter, and may be negative: firstAfter 1 and
  // interval 5 give -4, and calls at 1, 6 and 11 seconds.
  return tween.Delay(firstAfter - interval).Repeat(-1);
}

Tween& Tween::Easing(Ease ease) {
  if (const TweenPointer tween = FindTween(id_)) tween->ease = ease;
  return *this;
}
Tween& Tween::Easing(Curve curve) {
  if (const TweenPointer tween = FindTween(id_)) tween->curve = std::make_shared<Curve>(std::move(curve));
  return *this;
}
Tween& Tween::Delay(float seconds) {
  if (const TweenPointer tween = FindTween(id_)) tween->delay = seconds;
  return *this;
}
Tween& Tween::Repeat(int times) {
  if (const TweenPointer tween = FindTween(id_)) tween->repeats = times;
  return *this;
}
Tween& Tween::BackAndForth(int times) {
  if (const TweenPointer tween = FindTween(id_)) {
    // There and back are two rounds, so 3 times become 6 rounds, and the last, odd one ends at the
    // start value.
    tween->repeats = times < 0 ? -1 : times * 2;
    tween->backAndForth = true;
  }
  return *this;
}
Tween& Tween::RealTime() {
  if (const TweenPointer tween = FindTween(id_)) {
    tween->realTime = true;
    // The start was taken from the other clock and can't be compared with this one.
    tween->start = tween->Now();
  }
  return *this;
}
Tween& Tween::OnDone(std::function<void()> call) {
  if (const TweenPointer tween = FindTween(id_)) tween->done = std::move(call);
  return *this;
}

void Tween::Cancel(int id) {
  if (const TweenPointer tween = FindTween(id)) tween->cancelled = true;
}
void Tween::CancelAll(const SceneObject* object) {
  // Unbound tweens hold a null object too; without the test for null, a null argument would cancel
  // them all.
  for (const TweenPointer& tween : All())
    if (tween->object.Get() == object && object) tween->cancelled = true;
}
void Tween::Finish(int id) {
  const TweenPointer tween = FindTween(id);
  if (!tween) return;
  tween->cancelled = true;  // its own step may have asked for this
  // Back and forth, the end is the start value.
  if (!tween->IsOwnerGone()) tween->StepTo(tween->backAndForth ? 0 : 1);
  End(*tween);
}
void Tween::FinishAll(const SceneObject* object) {
  // A copy, since OnDone may start tweens and so move the list's memory; those new ones aren't
  // finished here.
  const std::vector<TweenPointer> all = All();
  for (const TweenPointer& tween : all)
    if (tween->object.Get() == object && object && !tween->cancelled) Finish(tween->id);
}
bool Tween::IsRunning(int id) { return FindTween(id) != nullptr; }
bool Tween::IsRunning(const SceneObject* object) {
  return object && std::ranges::any_of(All(), [&](const TweenPointer& tween) {
           return !tween->cancelled && tween->object.Get() == object;
         });
}

void Tween::AdvanceAll() {
  const std::size_t count = All().size();  // those started meanwhile wait for the next frame
  for (std::size_t i = 0; i < count; ++i) {
    // Its own pointer, not a reference into the list, which may be reallocated when a call starts
    // a tween.
    const TweenPointer tween = All()[i];
    if (tween->cancelled || tween->IsOwnerGone()) {
      tween->cancelled = true;
      continue;
    }
    const bool alive = Guarded("tween", [&] {
      // The step may have cancelled or finished its own tween, and then End must not follow.
      if (Advance(*tween) && !tween->cancelled) End(*tween);
    });
    // When Guarded answers false, this tween is dropped without OnDone and the rest go on.
    if (!alive) tween->cancelled = true;
  }
  std::erase_if(All(), [](const TweenPointer& tween) { return tween->cancelled; });
}

void Tween::Clear() { All().clear(); }

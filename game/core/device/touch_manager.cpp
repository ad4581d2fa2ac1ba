/*
 * Turns the fingers of each frame into typed gesture records and calls the handlers registered for
 * them. An update first settles which kinds are still wanted and what lay under new fingers, then
 * passes whatever the recognizer finds through Process to Deliver. Deliver asks MayBegin once,
 * when a gesture begins, and keeps the answer as bits in active_ and processing_, which decide
 * over the later phases. An accepted beginning also cancels the gestures that rank below it,
 * directly or through others.
 */
#include "game/core/device/touch_manager.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"

REGISTER_TYPE(GestureExclusion)
REGISTER_TYPE(TouchManager)

static constexpr float smallestDistance = 12;  // that a finger can mean, in units of the screen

// Twist, 10, becomes 1 << 10 = 1024. The masks have a bit for each value, so values of GestureType
// must stay below 32.
static unsigned BitOf(GestureType type) { return 1u << static_cast<int>(type); }

// Collects the layers of all hits, not just the topmost: hits on layers 2 and 5 give 4 | 32 = 36.
// Zero means that nothing was hit.
static int LayersAt(Vector2 point) {
  std::vector<UiHit> hits;
  EventSystem::Raycast(point, hits);
  int layers = 0;
  for (const UiHit& hit : hits) layers |= 1 << hit.layer;
  return layers;
}

void TouchManager::OnUpdate() {
  SwitchMultiTouch();
  ForgetUnheard();
  // Must come before Process, since MayBegin looks up the layers of a finger that went down in
  // this very frame.
  RememberPresses();
  // The recognizer gets pixels: at a screen scale of 2 the 12 units become 24.
  const float unit = smallestDistance * Canvas::ScreenScale();
  for (const Gesture& gesture : recognizer_.Process(Input::Fingers(), FrameClock::Current().realTime, unit))
    Process(gesture);
}

// Otherwise nothing would end what has started, and what it excludes could never start again.
void TouchManager::OnDisabled() {
  for (const Gesture& gesture : recognizer_.Cut()) Process(gesture);
  if (needsMultiTouch_) Input::SetMultiTouch(wasMultiTouch_);
  // Cleared so that the next SwitchMultiTouch notes the setting afresh instead of relying on an
  // old one.
  needsMultiTouch_ = false;
}

// The interface has had this frame's touches already. A popup that closed with one of them is gone by now,
// but the tap that closed it must not reach the scene.
void TouchManager::RememberPresses() {
  for (const Finger& finger : Input::Fingers()) {
    if (!finger.wentDown) continue;
    // Finger ids come back, so a new press replaces the one stored under its id. Nothing is
    // removed when a finger lifts, so a gesture reported after that still finds its press.
    std::erase_if(presses_, [&](const Press& press) { return press.finger == finger.id; });
    int layers = LayersAt(finger.start);
    const EventSystem* events = EventSystem::Current();
    // With all bits set the press meets every ignore mask except 0.
    if (layers == 0 && events && events->WasOverUi(finger.id)) layers = ~0;
    presses_.push_back({finger.id, layers});
  }
}

// Gestures are judged by what lay under the finger when it went down, even if the interface has
// changed since. FingerUp, and a finger without a stored press, get a new cast at the start point.
int TouchManager::LayersUnder(const Gesture& gesture) const {
  if (gesture.kind != GestureKind::FingerUp)
    for (const Press& press : presses_)
      if (press.finger == gesture.finger) return press.layers;
  const EventSystem* events = EventSystem::Current();
  const int layers = LayersAt(gesture.start);
  return layers == 0 && events && events->WasOverUi(gesture.finger) ? ~0 : layers;
}

// An entry in ignoreLayers replaces the default mask, it does not add to it. With the default, a
// hit on layer 2 alone gives 4 & ~4 = 0 and lets the gesture through, while one on layer 5 stops
// it.
int TouchManager::GetIgnoreLayers(GestureType type) const {
  const int* layers = ignoreLayers.Find(type);
  return layers ? *layers : defaultIgnoreLayers;
}

void TouchManager::SetExclusion(GestureType type, std::vector<GestureType> lowerGestures) {
  // The former list of this type goes, so an empty lowerGestures lifts its exclusion. Gestures
  // under way are left alone; the new list counts from the next beginning.
  std::erase_if(exclusions, [&](const GestureExclusion& exclusion) { return exclusion.type == type; });
  exclusions.push_back({type, std::move(lowerGestures)});
}

bool TouchManager::MayBegin(GestureType type, const Gesture& gesture) const {
  if (LayersUnder(gesture) & GetIgnoreLayers(type)) return false;
  // Tests active_, not processing_, so a gesture that was refused at its start still keeps its
  // lower ones from beginning until it ends.
  return std::none_of(exclusions.begin(), exclusions.end(), [&](const GestureExclusion& exclusion) {
    return active_ & BitOf(exclusion.type) && std::ranges::count(exclusion.excludeTos, type) > 0;
  });
}

// Picks the record type for the recognizer's kind. Each lambda fills only what its record has
// beyond the positions and the phase, which Deliver sets itself.
void TouchManager::Process(const Gesture& gesture) {
  switch (gesture.kind) {
    case GestureKind::Tap:
      return Deliver<FGTapGesture>(gesture, [](auto&) {});
    case GestureKind::FingerDown:
      return Deliver<FGFingerDownGesture>(gesture, [](auto&) {});
    case GestureKind::FingerUp:
      return Deliver<FGFingerUpGesture>(gesture, [](auto&) {});
    case GestureKind::Twist:
      return Deliver<FGTwistGesture>(gesture, [](auto&) {});
    case GestureKind::Drag:
      return Deliver<FGDragGesture>(gesture, [&](auto& record) { record.DeltaMove = gesture.movement; });
    case GestureKind::TwoFingerDrag:
      return Deliver<FGTwoFingerDragGesture>(gesture,
                                             [&](auto& record) { record.DeltaMove = gesture.movement; });
    case GestureKind::Pinch:
      return Deliver<FGPinchGesture>(gesture, [&](auto& record) { record.Delta = gesture.amount; });
    case GestureKind::Swipe:
      return Deliver<FGSwipeGesture>(gesture, [&](auto& record) {
        record.Move = gesture.movement;
        record.Velocity = gesture.amount;
      });
  }
}

template <class T, class Fill>
void TouchManager::Deliver(const Gesture& gesture, Fill fill) {
  if (HandlersOf<T>().Count() == 0) return;
  const unsigned bit = BitOf(T::Type);
  const bool begins = gesture.phase == Gesture::Once || gesture.phase == Gesture::Started;
  // Decided before the kind's own bit is set, or a kind listed among its own lower gestures would
  // block itself.
  const bool isAccepted = begins && MayBegin(T::Type, gesture);
  if (gesture.phase == Gesture::Started) active_ |= bit;
  if (isAccepted && gesture.phase == Gesture::Started) processing_ |= bit;
  // Later phases go by processing_ alone, so a gesture refused or cancelled stays silent to its
  // end. An accepted Drag sets bit 4 at Started, is heard at Updated through that bit, and at
  // Ended is found heard here before the bit is cleared below.
  const bool isHeard = isAccepted || (!begins && processing_ & bit);
  if (gesture.phase == Gesture::Ended) {  // before the handlers, which may begin something that it excludes
    active_ &= ~bit;
    processing_ &= ~bit;
  }
  if (isHeard) {
    T record;
    record.Position = gesture.position;
    record.StartPosition = gesture.start;
    // Records of single gestures have no Phase. The cast relies on the recognizer's phases having
    // the same numbers as GestureContinuousPhase.
    if constexpr (requires { record.Phase; })
      record.Phase = static_cast<GestureContinuousPhase>(gesture.phase);
    fill(record);
    HandlersOf<T>()(record);
  }
  std::vector<GestureType> visited{T::Type};
  // Lower gestures hear Cancelled only after this gesture's own handlers have run.
  if (isAccepted) CancelLower(T::Type, visited);
}

// Follows the exclusions depth first. The visited list ends cycles: if Pinch excludes Drag and
// Drag excludes Pinch, a starting Pinch cancels Drag and stops there. Kinds without phases have
// nothing to cancel, but their own lists are followed too.
void TouchManager::CancelLower(GestureType type, std::vector<GestureType>& visited) {
  // Walks a copy, because a handler called by Cancel may use SetExclusion and change the vector.
  for (const GestureExclusion& exclusion : std::vector(exclusions)) {
    if (exclusion.type != type) continue;
    for (const GestureType lower : exclusion.excludeTos) {
      if (std::ranges::count(visited, lower) > 0) continue;
      visited.push_back(lower);
      if (lower == GestureType::Drag) Cancel<FGDragGesture>();
      if (lower == GestureType::Pinch) Cancel<FGPinchGesture>();
      if (lower == GestureType::TwoFingerDrag) Cancel<FGTwoFingerDragGesture>();
      if (lower == GestureType::Twist) Cancel<FGTwistGesture>();
      CancelLower(lower, visited);
    }
  }
}

template <class T>
void TouchManager::Cancel() {
  if (!(processing_ & BitOf(T::Type))) return;
  // Both bits go before the handlers run, so one of them may begin something without being blocked
  // by this gesture. The record carries only the phase; its positions keep their defaults.
  active_ &= ~BitOf(T::Type);
  processing_ &= ~BitOf(T::Type);
  T record;
  record.Phase = GestureContinuousPhase::Cancelled;
  HandlersOf<T>()(record);
}

// A gesture whose last handler has gone excludes nothing any more.
void TouchManager::ForgetUnheard() {
  std::apply(
      [this](auto&... handlers) {
        // With the bits gone, a handler that joins while the gesture goes on hears nothing until
        // the next start.
        const auto forget = [this]<class T>(const Event<const T&>& event) {
          if (event.Count() > 0) return;
          active_ &= ~BitOf(T::Type);
          processing_ &= ~BitOf(T::Type);
        };
        (forget(handlers), ...);
      },
      handlers_);
}

// A game that allows one finger only gets the second one while somebody waits for it.
void TouchManager::SwitchMultiTouch() {
  const int count = HandlersOf<FGPinchGesture>().Count() + HandlersOf<FGTwoFingerDragGesture>().Count() +
                    HandlersOf<FGTwistGesture>().Count();
  const bool needs = count > 0;
  if (needs == needsMultiTouch_) return;
  needsMultiTouch_ = needs;
  // The setting is noted only when the need arises and comes back when it ends: false becomes true
  // with the first handler and false again after the last, while true stays true throughout.
  if (needs) wasMultiTouch_ = Input::IsMultiTouch();
  Input::SetMultiTouch(needs || wasMultiTouch_);
}

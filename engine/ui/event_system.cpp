/*
 * Turns the fingers of a frame into calls on UI handlers. Process pairs each finger with a Touch,
 * kept in touches_ from frame to frame, and takes it through Press, Move and Release in that
 * order, all three within one frame if a tap was that quick. Wheel events go their own way,
 * without a Touch. Handlers are looked up from the topmost object that the display list reports at
 * the point; while no event system is enabled, that hit test finds nothing.
 */
#include "engine/ui/event_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/display_list.h"

REGISTER_TYPE(EventSystem)

static EventSystem* current = nullptr;

EventSystem* EventSystem::Current() { return current; }
void EventSystem::OnEnabled() { current = this; }
void EventSystem::OnDisabled() {
  // The list is emptied before the first handler hears of it, so a handler that gets here again
  // finds no touch to end twice. Cancelled touches get their "up" and end of drag, but no click.
  for (const std::shared_ptr<Touch>& touch : std::exchange(touches_, {})) Release(*touch, true);
  // Another event system may have been enabled in the meantime; its registration stays.
  if (current == this) current = nullptr;
}

void ReportHandlerError(const SceneObject& object) {
  // To be called inside a catch block: elsewhere std::current_exception() is null.
  EngineLog::WriteException(std::current_exception(), object.Path());
}

void EventSystem::Raycast(Vector2 point, std::vector<UiHit>& hits) {
  hits.clear();
  if (current) DisplayList::Current().HitTest(point, hits);
}

bool EventSystem::IsOverUi(Vector2 point) {
  std::vector<UiHit> hits;
  Raycast(point, hits);
  return !hits.empty();
}

bool EventSystem::WasOverUi(int finger) const {
  for (const std::shared_ptr<Touch>& touch : touches_)
    if (touch->event.finger == finger) return touch->overUi;
  return false;
}

static SceneObject* TopmostAt(Vector2 point) {
  std::vector<UiHit> hits;
  EventSystem::Raycast(point, hits);
  return hits.empty() ? nullptr : hits.front().object.Get();
}

bool EventSystem::IsOver(const SceneObject& object, Vector2 point) {
  const SceneObject* topmost = TopmostAt(point);
  return topmost && topmost->IsBelow(&object);
}

void EventSystem::Process() {
  // Touches of fingers that are gone stayed for the last frame's gestures, which still asked where they were.
  std::erase_if(touches_, [](const std::shared_ptr<Touch>& touch) {
    // A finger that went down anew under a known number counts as gone too, so that its old touch
    // is dropped.
    return std::ranges::none_of(Input::Fingers(),
                                [&](const Finger& f) { return f.id == touch->event.finger && !f.wentDown; });
  });
  for (const Finger& finger : Input::Fingers()) {
    // A reference of its own keeps the Touch alive when a handler empties touches_ during Press or
    // Move.
    std::shared_ptr<Touch> touch;
    for (const std::shared_ptr<Touch>& known : touches_)
      if (known->event.finger == finger.id) touch = known;
    // A finger that was already down when the event system was enabled is ignored until its next
    // press.
    if (!touch && !finger.wentDown) continue;
    if (finger.wentDown) {  // it may have gone up and down again since the last frame
      std::erase(touches_, touch);
      touch = touches_.emplace_back(std::make_shared<Touch>());
      touch->event.finger = finger.id;
      // The press is tested where the finger landed. If it started at (100, 100) and is now at
      // (130, 100), Press sees the first point and Move follows at once with a movement of (30,
      // 0).
      touch->event.position = touch->event.pressPosition = finger.start;
    }
    // Asked before any handler runs, since a press may close what lies under the finger.
    touch->overUi = IsOverUi(touch->event.position);
    if (finger.wentDown) Press(*touch);
    if (finger.position != touch->event.position) {
      touch->event.movement = finger.position - touch->event.position;
      touch->event.position = finger.position;
      Move(*touch);
    }
    if (finger.wentUp) Release(*touch, finger.isLost);
  }
  for (const InputEvent& event : Input::OtherEvents())
    if (event.kind == InputEvent::Wheel) Wheel(event.position, event.amount);
}

void EventSystem::Press(Touch& touch) {
  PointerEvent& event = touch.event;
  event.hit = TopmostAt(event.position);
  // The Touch stays in the list even so, and WasOverUi can answer for it.
  if (!event.hit) return;
  event.eligibleForClick = true;
  touch.clicked = FindHandler<PointerClickHandler>(event.hit.Get());
  event.dragged = FindHandler<DragHandler>(event.hit.Get());
  event.pressed = FindHandler<PointerDownHandler>(event.hit.Get());
  Dispatch<&PotentialDragHandler::OnPotentialDrag>(event.dragged.Get(), event);
  Dispatch<&PointerDownHandler::OnPointerDown>(event.pressed.Get(), event);
  // Without a down handler the click handler counts as pressed. Otherwise Move would find nothing
  // pressed when a drag begins on another object, and the click would survive the swipe. It is set
  // after the dispatch, so it gets no "down".
  if (!event.pressed) event.pressed = touch.clicked;
}

void EventSystem::Move(Touch& touch) {
  PointerEvent& event = touch.event;
  if (!event.dragged) return;
  if (!event.dragging) {
    // Measured from the press and not from the last frame, so a slow drag gets there too. With a
    // threshold of 12 and a screen scale of 2 it takes 24 screen units.
    if (Length(event.position - event.pressPosition) < dragThreshold * Canvas::ScreenScale()) return;
    event.dragging = true;
    // An object that is both pressed and dragged keeps its press, and a click can still follow its
    // drag.
    if (event.pressed && event.pressed != event.dragged) {
      Dispatch<&PointerUpHandler::OnPointerUp>(event.pressed.Get(), event);
      event.pressed = nullptr;
      event.eligibleForClick = false;
    }
    Dispatch<&BeginDragHandler::OnBeginDrag>(event.dragged.Get(), event);
  }
  Dispatch<&DragHandler::OnDrag>(event.dragged.Get(), event);
}

void EventSystem::Release(Touch& touch, bool cancelled) {
  PointerEvent& event = touch.event;
  event.hit = TopmostAt(event.position);
  Dispatch<&PointerUpHandler::OnPointerUp>(event.pressed.Get(), event);
  // The finger may end on another child than it pressed, as long as both lead to the same click
  // handler.
  if (!cancelled && event.eligibleForClick && touch.clicked &&
      FindHandler<PointerClickHandler>(event.hit.Get()) == touch.clicked.Get())
    Dispatch<&PointerClickHandler::OnPointerClick>(touch.clicked.Get(), event);
  if (event.dragging) Dispatch<&EndDragHandler::OnEndDrag>(event.dragged.Get(), event);
  event.dragging = event.eligibleForClick = false;
  event.pressed = event.dragged = nullptr;
}

void EventSystem::Wheel(Vector2 position, float amount) {
  PointerEvent event;
  event.position = event.pressPosition = position;
  event.wheel = amount;
  event.hit = TopmostAt(position);
  Dispatch<&WheelHandler::OnWheel>(FindHandler<WheelHandler>(event.hit.Get()), event);
}

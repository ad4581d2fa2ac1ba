// What a finger, the mouse or the wheel does to the UI, and the interfaces of components that answer it.
//
// An event goes to the nearest object, from the one hit upward, that handles its kind, and there to every
// component that does. A handler may clear `eligibleForClick`, or hand the event on to another object.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/scene_object.h"

struct PointerEvent {
  int finger = 0;
  Vector2 position;  // screen pixels, origin bottom left
  Vector2 pressPosition;
  Vector2 movement;  // since the last event
  float wheel = 0;   // up is positive
  bool dragging = false;
  bool eligibleForClick = false;
  Ref<SceneObject> hit;      // the topmost object under the pointer
  Ref<SceneObject> pressed;  // that took the press
  Ref<SceneObject> dragged;  // that takes the drag
};

struct PointerDownHandler {
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct PointerUpHandler {
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct PointerClickHandler {
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
struct PotentialDragHandler {  // whoever would take the drag learns of the press, whatever takes that
  virtual void OnPotentialDrag(PointerEvent& event) = 0;
};
struct BeginDragHandler {
  virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct DragHandler {
  virtual void OnDrag(PointerEvent& event) = 0;
};
struct EndDragHandler {
  virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct WheelHandler {
  virtual void OnWheel(PointerEvent& event) = 0;
};

// The nearest object from this one upward with a running component that handles the kind.
template <class Handler>
SceneObject* FindHandler(SceneObject* from) {
  for (; from; from = from->Parent())
    for (const Ref<Component>& component : from->Components())
      if (component->IsRunning() && !component->IsDying() && dynamic_cast<Handler*>(component.Get()))
        return from;
  return nullptr;
}

// Calls every component of the object that handles the kind: Dispatch<&DragHandler::OnDrag>(object, event).
template <auto Method, class Handler>
void DispatchTo(SceneObject* object, PointerEvent& event, void (Handler::*)(PointerEvent&));
template <auto Method>
void Dispatch(SceneObject* object, PointerEvent& event) {
  DispatchTo<Method>(object, event, Method);
}

void ReportHandlerError(const SceneObject& object);  // of the exception being handled

template <auto Method, class Handler>
void DispatchTo(SceneObject* object, PointerEvent& event, void (Handler::*)(PointerEvent&)) {
  if (!object) return;
  const std::vector<Ref<Component>> components = object->Components();
  for (const Ref<Component>& component : components) {
    Handler* handler =
        component->IsRunning() && !component->IsDying() ? dynamic_cast<Handler*>(component.Get()) : nullptr;
    if (!handler) continue;
    try {
      (handler->*Method)(event);
    } catch (...) {
      ReportHandlerError(*object);
    }
  }
}

// ScrollView: content that is larger than the window it shows through. Fingers drag it, it glides on, and
// springs back beyond its ends; the wheel moves it too.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/pointer_event.h"

class RectTransform;
class Slider;

class ScrollView : public Component,
                   public PotentialDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public WheelHandler {
 public:
  Ref<RectTransform> content, viewport;  // the viewport is the object itself when none is named
  bool horizontal = false, vertical = true;
  bool elastic = true;      // off: it stops hard at its ends
  bool endless = false;     // it has no ends: for strips whose entries come round again
  float elasticity = 0.1f;  // seconds to spring back
  bool inertia = true;
  float slowing = 0.135f;  // what is left of the speed after a second
  float wheelStep = 120;
  Ref<SceneObject> bar;       // the moving part of a scroll bar, placed by its anchors
  Vector2 velocity;           // of the content, units a second
  Event<Vector2> onScrolled;  // with the position

  // 0 is the left and lower end, 1 the right and upper one. Set, the content moves at once.
  Vector2 Position() const;
  void SetPosition(Vector2 position);
  void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }
  void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }
  // With the entry in the middle, as far as the list goes. HasInSight: all of it can be seen, or as much as fits.
  Vector2 PositionOf(const RectTransform& entry) const;
  bool HasInSight(const RectTransform& entry) const;
  void StopMoving() { velocity = {}; }
  bool IsDragging() const { return dragging_; }
  Vector2 HiddenSize() const;  // by how much the content is larger than the window; never below 0
  Vector2 ViewSize() const;

  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;
  COMPONENT(Component, content, viewport, horizontal, vertical, elastic, endless, elasticity, inertia,
            slowing, wheelStep, bar, onScrolled)

 protected:
  void OnCreated() override;
  void OnDisabled() override;  // stops its movement
  void OnLateUpdate() override;

 private:
  const RectTransform& View() const;
  Vector2 Excess() const;  // how far the content has left its ends; 0 inside them
  Vector2 Allowed(Vector2 movement) const;
  void MoveContent(Vector2 movement);

  bool dragging_ = false;
  Vector2 grabbed_, contentAtGrab_, lastPlace_;
};

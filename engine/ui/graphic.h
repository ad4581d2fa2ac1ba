// Graphic: a component that draws something in its object's rectangle and can be touched there.
#pragma once
#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

struct DisplayItem;
class Batch2D;

class Graphic : public Component {
 public:
  Color color;
  bool takesInput = true;  // touches stop here; off: they reach what lies behind
  bool grey = false;       // without colour: things that are locked or over

  virtual void Draw(Batch2D& batch, const DisplayItem& item) = 0;                    // in its own space
  virtual Vector2 PreferredSize(float room) const { return (void)room, Vector2(); }  // what layouts give it
  virtual bool Contains(Vector2 localPoint) const;
  // The colour with the object's transparency.
  Color ShownColor(const DisplayItem& item) const;

  COMPONENT(Component, color, takesInput, grey)
  void Display(DisplayNode& node) override;
};

std::uint8_t EffectsOf(const Graphic& graphic);  // for the batch

// The transparency of an object: that of its CanvasGroup, else of what it draws. Null when it has neither.
float* FindAlpha(const SceneObject& object);

// An invisible area that takes touches, larger than what is drawn below it.
class TouchArea : public Graphic {
 public:
  void Draw(Batch2D&, const DisplayItem&) override {}
  COMPONENT(Graphic)
};

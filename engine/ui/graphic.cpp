/*
 * Holds what graphics have in common unless they override it: they enter themselves in the display
 * node's list and can be touched anywhere in their local rectangle.
 */
#include "engine/ui/graphic.h"

#include "engine/base/type_info.h"
#include "engine/draw/vertex_2d.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/display_list.h"

REGISTER_TYPE(Graphic)
REGISTER_TYPE(TouchArea)

void Graphic::Display(DisplayNode& node) { node.graphics->push_back(this); }

bool Graphic::Contains(Vector2 localPoint) const {
  const RectTransform* rect = Owner()->Rect();
  return rect && rect->LocalRect().Contains(localPoint);
}

// Transparencies multiply: 0.5 of its own in an item of 0.5 shows as 0.25.
Color Graphic::ShownColor(const DisplayItem& item) const { return color.WithAlpha(color.a * item.alpha); }

std::uint8_t EffectsOf(const Graphic& graphic) { return graphic.grey ? GreyEffect : 0; }

// The pointer leads into the component itself, so it must not be kept longer than that lives.
float* FindAlpha(const SceneObject& object) {
  if (CanvasGroup* group = object.Get<CanvasGroup>()) return &group->alpha;
  Graphic* graphic = object.Get<Graphic>();
  return graphic ? &graphic->color.a : nullptr;
}

#include "engine/ui/layout.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

Vector2 AlignmentPoint(Alignment alignment) {
  const int index = static_cast<int>(alignment);
  return {(index % 3) * 0.5f, 1 - (index / 3) * 0.5f};
}

bool ParseText(std::string_view text, Padding& out) {
  float all;
  Vector4 sides;
  if (ParseFloat(text, all)) {
    out = {all, all, all, all};
    return true;
  }
  if (!ParseText(text, sides)) return false;
  out = {sides.x, sides.y, sides.z, sides.w};
  return true;
}
std::string PrintText(const Padding& p) { return Format("{0}, {1}, {2}, {3}", p.left, p.top, p.right, p.bottom); }

REGISTER_TYPE(LayoutElement)
REGISTER_TYPE(LayoutGroup)
REGISTER_TYPE(LinearLayout)
REGISTER_TYPE(HorizontalLayout)
REGISTER_TYPE(VerticalLayout)
REGISTER_TYPE(GridLayout)
REGISTER_TYPE(SizeFitter)

static const LayoutElement* ElementOf(const SceneObject& object) {
  const LayoutElement* element = object.Get<LayoutElement>();
  return element && element->IsEnabled() ? element : nullptr;
}

std::vector<SceneObject*> LayoutGroup::ActiveChildren() const {
  std::vector<SceneObject*> children;
  for (const Ref<SceneObject>& child : Owner()->Children()) {
    if (!child->IsActiveSelf() || child->IsDying() || !child->Rect()) continue;
    const LayoutElement* element = ElementOf(*child);
    if (!element || !element->ignoreLayout) children.push_back(child.Get());
  }
  return children;
}

// Puts a child's lower left corner at a point counted from the parent's lower left corner.
static void Place(SceneObject& child, Vector2 corner, Vector2 size) {
  RectTransform& rect = *child.Rect();
  rect.anchorMin = rect.anchorMax = {0, 0};
  rect.sizeDelta = size;
  rect.anchoredPosition = Vector3(corner + rect.pivot * size);
}

// ---- rows and columns. "Along" is the direction in which children follow one another.

Vector2 LinearLayout::PreferredSize() const {
  float along = 0, across = 0;
  const std::vector<SceneObject*> children = ActiveChildren();
  for (const SceneObject* child : children) {
    Vector2 size = Layout::PreferredSize(*child);
    if (!fitWidth) size.x = child->Rect()->Width();
    if (!fitHeight) size.y = child->Rect()->Height();
    along += vertical_ ? size.y : size.x;
    across = std::max(across, vertical_ ? size.x : size.y);
  }
  along += spacing * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
  const Vector2 inner = vertical_ ? Vector2{across, along} : Vector2{along, across};
  return inner + Vector2{padding.left + padding.right, padding.top + padding.bottom};
}

void LinearLayout::PlaceChildren() {
  std::vector<SceneObject*> children = ActiveChildren();
  if (children.empty()) return;
  if (reverse) std::reverse(children.begin(), children.end());
  const Vector2 outer = Owner()->Rect()->Size();
  const Vector2 inner{outer.x - padding.left - padding.right, outer.y - padding.top - padding.bottom};
  const float room = vertical_ ? inner.y : inner.x;
  const bool fillAlong = vertical_ ? fillHeight : fillWidth;

  std::vector<Vector2> sizes;
  float used = spacing * static_cast<float>(children.size() - 1), shares = 0;
  for (const SceneObject* child : children) {
    Vector2 size = child->Rect()->Size();
    // The width first: the height of a text depends on it.
    if (vertical_ && fillWidth && child->Rect()->sizeDelta.x != inner.x) child->Rect()->SetWidth(inner.x);
    const Vector2 preferred = Layout::PreferredSize(*child);
    if (fitWidth) size.x = preferred.x;
    if (fitHeight) size.y = preferred.y;
    if (fillWidth && vertical_) size.x = inner.x;
    if (fillHeight && !vertical_) size.y = inner.y;
    sizes.push_back(size);
    used += vertical_ ? size.y : size.x;
    const LayoutElement* element = ElementOf(*child);
    shares += element ? (vertical_ ? element->flexibleHeight : element->flexibleWidth) : 0;
  }
  const float left = room - used;
  for (std::size_t i = 0; i < children.size(); ++i) {
    const LayoutElement* element = ElementOf(*children[i]);
    const float share = element ? (vertical_ ? element->flexibleHeight : element->flexibleWidth) : 0;
    float& along = vertical_ ? sizes[i].y : sizes[i].x;
    if (shares > 0 && left > 0)
      along += left * share / shares;
    else if (fillAlong)
      along = std::max(0.0f, along + left / static_cast<float>(children.size()));
  }

  const Vector2 align = AlignmentPoint(alignment);
  const float free = shares > 0 || fillAlong ? 0 : left;
  float x = padding.left + (vertical_ ? 0 : free * align.x);
  float top = outer.y - padding.top - (vertical_ ? free * (1 - align.y) : 0);
  for (std::size_t i = 0; i < children.size(); ++i) {
    const Vector2 size = sizes[i];
    if (vertical_) {
      Place(*children[i], {padding.left + (inner.x - size.x) * align.x, top - size.y}, size);
      top -= size.y + spacing;
    } else {
      Place(*children[i], {x, padding.bottom + (inner.y - size.y) * align.y}, size);
      x += size.x + spacing;
    }
  }
}

// ---- grid

int GridLayout::Columns() const {
  if (columns > 0) return columns;
  const float room = Owner()->Rect()->Width() - padding.left - padding.right;
  return std::max(1, static_cast<int>((room + spacing.x + 0.01f) / (cellSize.x + spacing.x)));
}

Vector2 GridLayout::PreferredSize() const {
  const int count = static_cast<int>(ActiveChildren().size()), across = Columns();
  const int rows = (count + across - 1) / across;
  return {padding.left + padding.right + across * (cellSize.x + spacing.x) - spacing.x,
          padding.top + padding.bottom + std::max(0.0f, rows * (cellSize.y + spacing.y) - spacing.y)};
}

void GridLayout::PlaceChildren() {
  const std::vector<SceneObject*> children = ActiveChildren();
  const int across = Columns(), count = static_cast<int>(children.size());
  const int rows = (count + across - 1) / across;
  const Vector2 outer = Owner()->Rect()->Size(), align = AlignmentPoint(alignment);
  const float height = rows * (cellSize.y + spacing.y) - spacing.y;
  const float top = outer.y - padding.top - (outer.y - padding.top - padding.bottom - height) * (1 - align.y);
  for (int i = 0; i < count; ++i) {
    const int row = i / across, inRow = std::min(across, count - row * across);
    const float width = inRow * (cellSize.x + spacing.x) - spacing.x;
    const float left = padding.left + (outer.x - padding.left - padding.right - width) * align.x;
    Place(*children[i], {left + (i % across) * (cellSize.x + spacing.x), top - row * (cellSize.y + spacing.y) - cellSize.y},
          cellSize);
  }
}

void SizeFitter::Fit() {
  const Vector2 preferred = Layout::PreferredSize(*Owner());
  if (width) Owner()->Rect()->SetWidth(std::clamp(preferred.x, minimum.x, maximum.x));
  if (height) Owner()->Rect()->SetHeight(std::clamp(preferred.y, minimum.y, maximum.y));
}

namespace Layout {

Vector2 PreferredSize(const SceneObject& object) {
  Vector2 size;
  bool known = false;
  for (const Ref<Component>& component : object.Components()) {
    if (!component->IsEnabled() || component->IsDying()) continue;
    Vector2 wanted;
    if (const auto* group = dynamic_cast<const LayoutGroup*>(component.Get()))
      wanted = group->PreferredSize();
    else if (const auto* graphic = dynamic_cast<const Graphic*>(component.Get()))
      wanted = graphic->PreferredSize();
    else
      continue;
    known = known || wanted != Vector2();
    size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
  }
  if (!known && object.Rect()) size = object.Rect()->Size();
  if (const SizeFitter* fitter = object.Get<SizeFitter>()) {
    size = size + fitter->margin;
    size = {std::clamp(size.x, fitter->minimum.x, fitter->maximum.x), std::clamp(size.y, fitter->minimum.y, fitter->maximum.y)};
  }
  if (const LayoutElement* element = ElementOf(object)) {
    if (element->preferredWidth >= 0) size.x = element->preferredWidth;
    if (element->preferredHeight >= 0) size.y = element->preferredHeight;
  }
  return size;
}

static void Update(SceneObject& object) {
  if (!object.IsActiveSelf() || object.IsDying() || !object.Rect()) return;
  for (const Ref<Component>& component : object.Components()) {
    if (!component->IsEnabled() || component->IsDying()) continue;
    if (auto* fitter = dynamic_cast<SizeFitter*>(component.Get())) fitter->Fit();
  }
  for (const Ref<Component>& component : object.Components()) {
    if (!component->IsEnabled() || component->IsDying()) continue;
    if (auto* group = dynamic_cast<LayoutGroup*>(component.Get())) group->PlaceChildren();
  }
  object.Rect()->NotifyIfChanged();
  const std::vector<Ref<SceneObject>> children = object.Children();
  for (const Ref<SceneObject>& child : children) Update(*child);
}

void Rebuild(SceneObject& object) { Update(object); }

void RebuildAll() {
  Canvas::FitAllToScreen();
  for (SceneObject* root : Scenes::AllRoots())
    for (Canvas* canvas : root->GetAllInChildren<Canvas>())
      if (canvas->IsRoot()) Update(*canvas->Owner());
}

}  // namespace Layout

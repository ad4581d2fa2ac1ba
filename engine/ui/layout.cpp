/*
 * Finds the sizes of UI objects and places the children of layout groups. Measuring gathers sizes
 * from below: MeasureNow asks an object's groups and graphics what they want, groups ask their
 * children in turn, and Measured remembers the answers for the current pass. Placing goes down:
 * Update fits an object, lets its groups place their children and only then visits these, so a
 * group works with a rectangle that its parent has already set. The functions in Layout that start
 * this work begin a new pass, because older answers may no longer hold.
 */
#include "engine/ui/layout.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

// Relies on the alignments being numbered in rows of three from the top left: index 5 gives (1,
// 0.5), the middle of the right side. The y axis points up.
Vector2 AlignmentPoint(Alignment alignment) {
  const int index = static_cast<int>(alignment);
  return {(index % 3) * 0.5f, 1 - (index / 3) * 0.5f};
}

bool ParseText(std::string_view text, Padding& out) {
  float all;
  Vector4 sides;
  // A single number stands for all four sides: "8" is 8 everywhere. Four numbers are left, top,
  // right and bottom, the order in which PrintText writes them. On failure the padding is left as
  // it was.
  if (ParseFloat(text, all)) {
    out = {all, all, all, all};
    return true;
  }
  if (!ParseText(text, sides)) return false;
  out = {sides.x, sides.y, sides.z, sides.w};
  return true;
}
std::string PrintText(const Padding& p) {
  return Format("{0}, {1}, {2}, {3}", p.left, p.top, p.right, p.bottom);
}

REGISTER_TYPE(LayoutElement)
REGISTER_TYPE(LayoutGroup)
REGISTER_TYPE(LinearLayout)
REGISTER_TYPE(HorizontalLayout)
REGISTER_TYPE(VerticalLayout)
REGISTER_TYPE(ButtonRow)
REGISTER_TYPE(GridLayout)
REGISTER_TYPE(SizeFitter)

// Groups in groups ask for the same sizes again and again. Within a pass, in which nothing but layouts changes
// anything, each is found out once for each room; two rooms are asked for as a rule: any, and the final one.
struct Measured {
  static inline unsigned pass = 1;
  static Vector2 Get(const SceneObject& object, float room, Vector2 (*measure)(const SceneObject&, float)) {
    // The answers are kept in the rectangle, so without one the object is measured each time.
    if (!object.Rect()) return measure(object, room);
    auto& known = object.Rect()->measurements_;
    for (const RectTransform::Measurement& entry : known)
      if (entry.pass == pass && entry.room == room) return entry.size;
    const Vector2 size = measure(object, room);
    // The newest answer comes first and the older one moves back. After the rooms 400, 300 and 200
    // only those for 200 and 300 are left, and 400 would be measured again.
    known[1] = std::exchange(known[0], {pass, room, size});
    return size;
  }
};
// Declared here because groups measure their children, which may be groups themselves.
static Vector2 Measure(const SceneObject& object, float room = unboundedRoom);

static const LayoutElement* ElementOf(const SceneObject& object) {
  const LayoutElement* element = object.Get<LayoutElement>();
  // A disabled element counts as none in everything that follows.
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
  // With both anchors in the parent's corner, sizeDelta is the size itself and the position counts
  // from that corner to the pivot. A corner of (10, 20), a size of (100, 40) and a pivot in the
  // middle give (60, 40). Whatever anchors the child had are overwritten.
  RectTransform& rect = *child.Rect();
  rect.anchorMin = rect.anchorMax = {0, 0};
  rect.sizeDelta = size;
  rect.anchoredPosition = Vector3(corner + rect.pivot * size);
}

// ---- rows and columns. "Along" is the direction in which children follow one another.

static float Share(const SceneObject& child, bool vertical) {
  const LayoutElement* element = ElementOf(child);
  return element ? (vertical ? element->flexibleHeight : element->flexibleWidth) : 0;
}

// The widths come first: the height of a text depends on its width.
std::vector<Vector2> LinearLayout::Sizes(const std::vector<SceneObject*>& children, Vector2 room) const {
  // The room is what remains inside the padding. A side of unboundedRoom means that the group is
  // only being measured, and nothing is shared out along it.
  std::vector<Vector2> sizes;
  for (const SceneObject* child : children) {
    // A child keeps its present size in each direction in which it is neither filled nor fitted.
    const Vector2 own = child->Rect()->Size();
    float width = own.x;
    if (vertical_ && fillWidth && room.x < unboundedRoom)
      width = room.x;
    else if (fitWidth || child->Get<SizeFitter>())
      width = Measure(*child, room.x).x;
    sizes.push_back({width, own.y});
  }
  const auto spread = [&](float Vector2::* along, float whole, bool fills) {
    if (whole >= unboundedRoom || children.empty()) return;
    // Three children of 80 with a spacing of 10 in 300 leave 40. Shares of 1, 1 and 2 get 10, 10
    // and 20 of it; without shares, filling gives a third to each. If too little room makes the
    // rest negative, the same sum shrinks them.
    float left = whole - spacing * static_cast<float>(children.size() - 1), shares = 0;
    for (std::size_t i = 0; i < children.size(); ++i) {
      left -= sizes[i].*along;
      shares += Share(*children[i], vertical_);
    }
    for (std::size_t i = 0; i < children.size(); ++i) {
      const float part = shares > 0 ? Share(*children[i], vertical_) / shares
                         : fills    ? 1 / static_cast<float>(children.size())
                                    : 0;
      sizes[i].*along = std::max(0.0f, sizes[i].*along + left * part);
    }
    // Children of 250 and 100 in 300 without spacing become 200 and 100. Only one child gives way,
    // and not below zero, so a very narrow group can still overflow.
    if (left < 0 && shares == 0 && !fills) {  // the largest gives way, which is a text as a rule
      float& largest = *std::ranges::max_element(sizes, {}, along).*along;
      largest = std::max(0.0f, largest + left);
    }
  };
  // A row must settle its widths here, before the heights are measured with them. A column has its
  // widths already and shares out its heights last.
  if (!vertical_) spread(&Vector2::x, room.x, fillWidth);
  for (std::size_t i = 0; i < children.size(); ++i) {
    if (!vertical_ && fillHeight && room.y < unboundedRoom)
      sizes[i].y = room.y;
    else if (fitHeight || children[i]->Get<SizeFitter>())
      sizes[i].y = Measure(*children[i], sizes[i].x).y;
  }
  if (vertical_) spread(&Vector2::y, room.y, fillHeight);
  return sizes;
}

Vector2 LinearLayout::PreferredSize(float room) const {
  const Vector2 around{padding.left + padding.right, padding.top + padding.bottom};
  const std::vector<SceneObject*> children = ActiveChildren();
  Vector2 inner;
  // The height is always left open, so that a narrow room can make the group taller. The gaps are
  // added afterwards; counting at least one child keeps the unsigned subtraction from wrapping
  // around when there is none.
  for (const Vector2 size : Sizes(children, {room < unboundedRoom ? room - around.x : room, unboundedRoom}))
    inner = vertical_ ? Vector2{std::max(inner.x, size.x), inner.y + size.y}
                      : Vector2{inner.x + size.x, std::max(inner.y, size.y)};
  (vertical_ ? inner.y : inner.x) +=
      spacing * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
  return inner + around;
}

void LinearLayout::PlaceChildren() {
  std::vector<SceneObject*> children = ActiveChildren();
  if (children.empty()) return;
  // Turned round before the sizes are found, as sizes and children are matched by index.
  if (reverse) std::reverse(children.begin(), children.end());
  const Vector2 outer = Owner()->Rect()->Size(), align = AlignmentPoint(alignment);
  const Vector2 inner{outer.x - padding.left - padding.right, outer.y - padding.top - padding.bottom};
  const std::vector<Vector2> sizes = Sizes(children, inner);
  // Only the part along the group is used below. In the other direction the children do not add
  // up, and the number means nothing.
  Vector2 left = inner;
  for (const Vector2 size : sizes) left = left - size;
  const float gaps = spacing * static_cast<float>(children.size() - 1);
  float x = padding.left + (vertical_ ? 0 : (left.x - gaps) * align.x);
  // A column is filled from the top down, while y counts up. With 40 left over it starts at the
  // top edge when aligned to the top, 20 lower when centred and 40 lower at the bottom. Children
  // that are too large give a negative rest, and a centred column then sticks out equally on both
  // ends.
  float top = outer.y - padding.top - (vertical_ ? (left.y - gaps) * (1 - align.y) : 0);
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

// ---- buttons

static Vector2 LargestOf(const std::vector<SceneObject*>& children) {
  Vector2 largest;
  for (const SceneObject* child : children) {
    // Without a limit on the room, so this is the width that a button would like best.
    const Vector2 size = Measure(*child);
    largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
  }
  return largest;
}

bool ButtonRow::FitsInRow(const std::vector<SceneObject*>& children, float room) const {
  const auto count = static_cast<float>(children.size());
  // Buttons may each lose up to "squeeze" of their width before they are stacked. Three of 200
  // with a squeeze of 20 and a spacing of 10 need 180 * 3 + 20 = 560 inside the padding; with 559
  // they go below one another.
  return (LargestOf(children).x - squeeze) * count + spacing * (count - 1) <=
         room - padding.left - padding.right;
}

Vector2 ButtonRow::PreferredSize(float room) const {
  const std::vector<SceneObject*> children = ActiveChildren();
  const Vector2 largest = LargestOf(children),
                around{padding.left + padding.right, padding.top + padding.bottom};
  // An empty row is counted as one button of no size, so that only the padding remains.
  const float gaps = static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1), count = gaps + 1;
  // A row asks for its full width, not the squeezed one: a parent that has more room to give can
  // avoid the squeeze.
  return around + (FitsInRow(children, room) ? Vector2{largest.x * count + spacing * gaps, largest.y}
                                             : Vector2{largest.x, largest.y * count + spacingDown * gaps});
}

void ButtonRow::PlaceChildren() {
  const std::vector<SceneObject*> children = ActiveChildren();
  const Vector2 outer = Owner()->Rect()->Size();
  const float width = outer.x - padding.left - padding.right, height = LargestOf(children).y;
  const auto count = static_cast<float>(children.size());
  // The same test as in PreferredSize, so a row that gets the width it was measured with keeps the
  // shape for which its height was found.
  const bool isRow = FitsInRow(children, outer.x);
  for (std::size_t i = 0; i < children.size(); ++i) {
    // Cells divide the whole width evenly, so they may be wider or narrower than the largest
    // button. The division is not reached without children.
    const float cell = isRow ? (width - spacing * (count - 1)) / count : width;
    // A row runs from the left, but a stack grows upwards: its first child is the lowest.
    const Vector2 corner = isRow ? Vector2{padding.left + i * (cell + spacing), padding.bottom}
                                 : Vector2{padding.left, padding.bottom + i * (height + spacingDown)};
    Place(*children[i], corner, {cell, height});
  }
}

// ---- grid

int GridLayout::Columns() const {
  if (columns > 0) return columns;
  const float room = Owner()->Rect()->Width() - padding.left - padding.right;
  // Each column but the last is followed by a gap, so one gap is added to the room: 320 with cells
  // of 100 and a spacing of 10 gives 330 / 110 = 3. The 0.01 keeps rounding errors from costing a
  // column. A grid narrower than one cell still has one column, which also keeps the divisions by
  // it valid.
  return std::max(1, static_cast<int>((room + spacing.x + 0.01f) / (cellSize.x + spacing.x)));
}

Vector2 GridLayout::PreferredSize(float) const {
  // Unless the number of columns is set, it follows from the present width and not from the room
  // asked about.
  const int count = static_cast<int>(ActiveChildren().size()), across = Columns();
  // Rounds up: 7 children in 3 columns take (7 + 2) / 3 = 3 rows.
  const int rows = (count + across - 1) / across;
  // The width is that of all columns, even if the children do not fill one row. Without rows the
  // height would be a negative gap, hence the lower limit of zero.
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
    // Each row is aligned by the cells it really has: the seventh of 7 children in 3 columns
    // stands alone, in the middle if the grid is centred.
    const int row = i / across, inRow = std::min(across, count - row * across);
    const float width = inRow * (cellSize.x + spacing.x) - spacing.x;
    const float left = padding.left + (outer.x - padding.left - padding.right - width) * align.x;
    Place(*children[i],
          {left + (i % across) * (cellSize.x + spacing.x), top - row * (cellSize.y + spacing.y) - cellSize.y},
          cellSize);
  }
}

void SizeFitter::Fit() {
  RectTransform& rect = *Owner()->Rect();
  // If the width is to be fitted, the object may take up to its maximum; otherwise the present
  // width stays and the height is found for it.
  const Vector2 preferred = Measure(*Owner(), width ? maximum.x : rect.Width());
  if (width) rect.SetWidth(preferred.x);
  if (height) rect.SetHeight(preferred.y);
}

// What the components want comes first, then the fitter's margin and limits, and the element's
// preferred sizes have the last word, even over those limits. A negative preferred size means that
// none is set.
static Vector2 MeasureNow(const SceneObject& object, float room) {
  const LayoutElement* element = ElementOf(object);
  const SizeFitter* fitter = object.Get<SizeFitter>();
  const Vector2 margin = fitter ? fitter->margin : Vector2();
  if (fitter) room = std::clamp(room, fitter->minimum.x, fitter->maximum.x);
  // The contents are measured at the width the object will get, or a text would report the height
  // for other line breaks.
  if (element && element->preferredWidth >= 0) room = element->preferredWidth;
  Vector2 size;
  bool known = false;
  for (const Ref<Component>& component : object.Components()) {
    if (!component->IsEnabled() || component->IsDying()) continue;
    Vector2 wanted;
    if (const auto* group = As<LayoutGroup>(component.Get()))
      wanted = group->PreferredSize(room - margin.x);
    else if (const auto* graphic = As<Graphic>(component.Get()))
      wanted = graphic->PreferredSize(room - margin.x);
    else
      continue;
    // A size of zero means that the component does not care, as with plain areas and sliced
    // images. If none cares, the present size of the rectangle is used, so a background keeps its
    // size instead of vanishing.
    known = known || wanted != Vector2();
    size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
  }
  if (!known && object.Rect()) size = object.Rect()->Size();
  // The margin counts towards the limits: a wanted width of 100 with a margin of 20 and a maximum
  // of 110 gives 110.
  if (fitter)
    size = {std::clamp(size.x + margin.x, fitter->minimum.x, fitter->maximum.x),
            std::clamp(size.y + margin.y, fitter->minimum.y, fitter->maximum.y)};
  if (element && element->preferredWidth >= 0) size.x = element->preferredWidth;
  if (element && element->preferredHeight >= 0) size.y = element->preferredHeight;
  return size;
}

static Vector2 Measure(const SceneObject& object, float room) {
  return Measured::Get(object, room, &MeasureNow);
}

namespace Layout {

Vector2 PreferredSize(const SceneObject& object, float room) {
  ++Measured::pass;  // whoever asks may just have changed something
  return Measure(object, room);
}

// A group asks its children for their sizes and places them; they must not take another one then.
static bool IsPlacedByParent(const SceneObject& object) {
  const LayoutGroup* group = object.Parent() ? object.Parent()->Get<LayoutGroup>() : nullptr;
  const LayoutElement* element = ElementOf(object);
  return group && group->IsEnabled() && !(element && element->ignoreLayout);
}

static void Update(SceneObject& object) {
  // What is skipped here is skipped with everything below it.
  if (!object.IsActiveSelf() || object.IsDying() || !object.Rect()) return;
  SizeFitter* fitter = object.Get<SizeFitter>();
  // Fitting comes before placing, since PlaceChildren reads the size of this rectangle. In rows
  // and columns a child's fitter still counts, because Sizes measures every child that has one.
  if (fitter && fitter->IsEnabled() && !IsPlacedByParent(object)) fitter->Fit();
  for (const Ref<Component>& component : object.Components()) {
    if (!component->IsEnabled() || component->IsDying()) continue;
    if (auto* group = As<LayoutGroup>(component.Get())) group->PlaceChildren();
  }
  // Whoever is told of the new size may change texts or children, so sizes remembered up to now
  // can no longer be used.
  if (object.Rect()->NotifyIfChanged()) ++Measured::pass;
  for (std::size_t i = 0; i < object.Children().size(); ++i) {  // who hears of a new size may add some
    // A copy of the reference, because the list of children may change while this child is
    // updated.
    const Ref<SceneObject> child = object.Children()[i];
    Update(*child);
  }
}

void Rebuild(SceneObject& object) {
  // Only this object and what is below it are laid out; a parent group does not learn here of a
  // new size.
  ++Measured::pass;
  Update(object);
}

void RebuildAll() {
  // Done before the walk, which takes the root rectangles as given and lays out everything else
  // inside them.
  Canvas::FitAllToScreen();
  ++Measured::pass;
  for (const Canvas* canvas : Canvas::AllRoots()) Update(*canvas->Owner());
}

}  // namespace Layout

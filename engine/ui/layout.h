// Layout: groups that place their children, and the sizes that components ask for.
//
// Sizes are asked for when they are needed, so a text that changes is measured right in the same call
// (Layout::PreferredSize), and every group is brought up to date once a frame, outer ones first. Whoever asks
// says how much room there is across: a text that wraps is as high as it gets in that room.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

constexpr float unboundedRoom = 1e6f;

ENUM(Alignment, int, TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft,
     BottomCenter, BottomRight)
Vector2 AlignmentPoint(Alignment alignment);  // 0 to 1 from the bottom left

struct Padding {
  float left = 0, top = 0, right = 0, bottom = 0;
  friend bool operator==(const Padding&, const Padding&) = default;
};
bool ParseText(std::string_view text, Padding& out);  // "20" or "left, top, right, bottom"
std::string PrintText(const Padding& value);

// What an object should measure, whatever its graphic says. Values below 0 say nothing.
class LayoutElement : public Component {
 public:
  float preferredWidth = -1, preferredHeight = -1;
  float flexibleWidth = 0, flexibleHeight = 0;  // shares of the room that is left
  bool ignoreLayout = false;
  COMPONENT(Component, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight, ignoreLayout)
};

class LayoutGroup : public Component {
 public:
  Padding padding;
  Alignment alignment = Alignment::TopLeft;

  virtual Vector2 PreferredSize(float room) const = 0;
  virtual void PlaceChildren() = 0;
  COMPONENT(Component, padding, alignment)

 protected:
  std::vector<SceneObject*> ActiveChildren() const;
};

// Children in a row or a column.
class LinearLayout : public LayoutGroup {
 public:
  float spacing = 0;
  bool fitWidth = true, fitHeight = true;  // children get their preferred size; off: they keep their own
  // Children take the room that is left; across, all of it. Those with a flexible size take it before others, and
  // give way when there is too little.
  bool fillWidth = false, fillHeight = false;
  bool reverse = false;

  Vector2 PreferredSize(float room) const override;
  void PlaceChildren() override;
  COMPONENT(LayoutGroup, spacing, fitWidth, fitHeight, fillWidth, fillHeight, reverse)

  explicit LinearLayout(bool vertical = false) : vertical_(vertical) {}

 private:
  std::vector<Vector2> Sizes(const std::vector<SceneObject*>& children, Vector2 room) const;
  bool vertical_;
};
class HorizontalLayout : public LinearLayout {
 public:
  HorizontalLayout() : LinearLayout(false) {}
  COMPONENT(LinearLayout)
};
class VerticalLayout : public LinearLayout {
 public:
  VerticalLayout() : LinearLayout(true) {}
  COMPONENT(LinearLayout)
};

// Buttons side by side, all as wide as the widest, as long as their texts fit; else one above the other, the last
// one, which is the main one, on top.
class ButtonRow : public LayoutGroup {
 public:
  float spacing = 24, spacingDown = 24;
  float squeeze = 32;  // so much narrower than it likes a button may be before they stack
  Vector2 PreferredSize(float room) const override;
  void PlaceChildren() override;
  COMPONENT(LayoutGroup, spacing, spacingDown, squeeze)

 private:
  bool FitsInRow(const std::vector<SceneObject*>& children, float room) const;
};

// Cells of one size, row by row. With 0 columns as many as fit.
class GridLayout : public LayoutGroup {
 public:
  Vector2 cellSize{100, 100}, spacing;
  int columns = 0;
  int Columns() const;

  Vector2 PreferredSize(float room) const override;
  void PlaceChildren() override;
  COMPONENT(LayoutGroup, cellSize, spacing, columns)
};

// Gives its object the size that the object's content asks for.
class SizeFitter : public Component {
 public:
  bool width = false, height = false;
  Vector2 margin;  // beyond the content, both sides together
  Vector2 minimum, maximum{1e6f, 1e6f};
  void Fit();
  COMPONENT(Component, width, height, margin, minimum, maximum)
};

namespace Layout {
Vector2 PreferredSize(const SceneObject& object, float room = unboundedRoom);
void Rebuild(SceneObject& object);  // now, with all below it
void RebuildAll();                  // the frame's layout step
}  // namespace Layout

/*
 * Flattens the UI hierarchy into one list from back to front. Rebuild starts a group for each
 * outermost canvas, and Visit goes down from there, passing a copy of the DisplayNode to each
 * child and filling the groups with items. The groups are then sorted and joined. Items and
 * HitTest rebuild first when the list is stale, so both work from the same order.
 */
#include "engine/ui/display_list.h"

#include <algorithm>

#include "engine/device/screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/graphic.h"

DisplayList& DisplayList::Current() {
  static DisplayList list;
  return list;
}

void DisplayList::Clear() {
  items_.clear();
  groups_.clear();
  masks_.clear();
  stale_ = true;
}

static Rect ScreenBounds(const Rect& local, const Matrix4& world) {
  const Vector2 corners[] = {world.Point({local.x, local.y}), world.Point({local.Right(), local.y}),
                             world.Point({local.x, local.Top()}), world.Point({local.Right(), local.Top()})};
  Vector2 low = corners[0], high = corners[0];
  // The upright box around the corners: for a turned rectangle it is larger than the rectangle
  // itself.
  for (const Vector2 corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void DisplayList::Visit(const SceneObject& object, DisplayNode node, std::size_t group) {
  if (!object.IsActive() || object.IsDying()) return;
  const RectTransform* rect = object.Rect();
  node.world = node.world * object.LocalMatrix();
  node.clipsChildren = false;
  node.childMask = nullptr;
  // Taken before the components speak, since a RectMask on this object overwrites it with the fade
  // meant for its children.
  const Insets outerFade = node.fade;
  node.startsGroup = false;
  const std::int64_t outerKey = node.sortKey;
  // graphics_ serves as scratch space: what the components add lies from here on, and is cut off
  // again before the children are visited.
  const std::size_t first = graphics_.size();
  for (const Ref<Component>& component : object.Components())
    if (component->IsRunning() && !component->IsDying()) component->Display(node);
  if (!rect) graphics_.resize(first);  // it has no place to be drawn in
  if (node.startsGroup || node.sortKey != outerKey) {
    // Kept as an index, because deeper calls add groups and may move the vector.
    group = groups_.size();
    groups_.push_back({node.cameraPlace, node.sortKey, {}});
  }
  // Made before the mask and clip below are applied, so an object's own masks cut its children but
  // not itself. Its alpha and input settings do count for itself.
  for (std::size_t i = first; i < graphics_.size(); ++i)
    groups_[group].items.push_back({graphics_[i], node.world, node.clip, outerFade, node.mask, node.alpha,
                                    node.interactable, node.takesInput && graphics_[i]->takesInput,
                                    node.isBehindScene});
  graphics_.resize(first);
  if (node.childMask && rect) {
    // Masks link to the one around them, and items point at them; a deque lets more be added at
    // the end without moving those.
    masks_.push_back({node.childMask, node.world, rect->LocalRect(), node.mask});
    node.mask = &masks_.back();
  }
  if (node.clipsChildren && rect) {
    const float scale = Canvas::ScreenScale();
    node.fade = {node.fade.left * scale, node.fade.bottom * scale, node.fade.right * scale,
                 node.fade.top * scale};
    node.clip = Intersection(node.clip, ScreenBounds(rect->LocalRect(), node.world));
    // With no area left, the whole branch is skipped, nested canvases included.
    if (node.clip.width <= 0 || node.clip.height <= 0) return;
  }
  for (const Ref<SceneObject>& child : object.Children()) Visit(*child, node, group);
}

void DisplayList::Rebuild() {
  stale_ = false;
  groups_.clear();
  items_.clear();
  masks_.clear();
  graphics_.clear();
  const Vector2 screen = Screen::Size();
  for (const Canvas* canvas : Canvas::AllRoots()) {
    DisplayNode node;
    // Visit multiplies by the canvas's own local matrix, so the start is its parent's world.
    node.world = canvas->Owner()->Parent() ? canvas->Owner()->Parent()->WorldMatrix() : Matrix4();
    node.clip = {0, 0, screen.x, screen.y};
    node.graphics = &graphics_;
    node.cameraPlace = canvas->CameraPlace();
    node.isBehindScene = canvas->IsBehindScene();
    node.sortKey = canvas->SortKey();
    const std::size_t group = groups_.size();
    groups_.push_back({node.cameraPlace, node.sortKey, {}});
    Visit(*canvas->Owner(), node, group);
  }
  // Sorted by camera first, then by key. Being stable, it keeps equal groups in the order in which
  // they were visited, which is what startsGroup relies on.
  std::ranges::stable_sort(groups_, {},
                           [](const Group& group) { return std::pair(group.cameraPlace, group.sortKey); });
  for (Group& group : groups_)
    items_.insert(items_.end(), std::make_move_iterator(group.items.begin()),
                  std::make_move_iterator(group.items.end()));
}

const std::vector<DisplayItem>& DisplayList::Items() {
  if (stale_) Rebuild();
  return items_;
}

void DisplayList::HitTest(Vector2 point, std::vector<UiHit>& hits) {
  if (stale_) Rebuild();
  for (auto item = items_.rbegin(); item != items_.rend(); ++item) {
    if (!item->takesInput || !item->clip.Contains(point) || !item->graphic) continue;
    const SceneObject* object = item->graphic->Owner();
    // Objects may have been switched off since the list was made.
    if (!object || !object->IsActive() || object->IsDying()) continue;
    // The point is taken into the graphic's own space, so turned and scaled ones are tested by
    // their true shape.
    if (!item->graphic->Contains(item->world.Inverse().Point(point))) continue;
    hits.push_back({item->graphic->Owner(), object->layer});
  }
}

/*
 * Gives canvases their place in the drawing order and fits the outermost ones to the screen. The
 * Display methods of canvases, groups and masks write into the DisplayNode that DisplayList hands
 * down the hierarchy; they draw nothing themselves. SortKey and CameraPlace supply the numbers by
 * which the list is sorted.
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <limits>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/ui/display_list.h"

REGISTER_TYPE(Canvas)
REGISTER_TYPE(CanvasGroup)
REGISTER_TYPE(RectMask)
REGISTER_TYPE(SpriteMask)

constexpr Vector2 authoredSize{886, 1575};

static std::vector<std::string>& SortingLayers() {
  static std::vector<std::string> layers;
  return layers;
}
void Canvas::SetSortingLayers(std::vector<std::string> names) { SortingLayers() = std::move(names); }

Canvas* Canvas::Nearest(const SceneObject* object) {
  return object ? object->GetInParents<Canvas>() : nullptr;
}
static void CollectRoots(const SceneObject& object, std::vector<Canvas*>& roots) {
  if (!object.IsActive() || object.IsDying()) return;
  // The search ends at the first canvas on each branch, so nested ones are not collected.
  if (Canvas* canvas = object.Get<Canvas>()) return roots.push_back(canvas);
  for (const Ref<SceneObject>& child : object.Children()) CollectRoots(*child, roots);
}
std::vector<Canvas*> Canvas::AllRoots() {
  std::vector<Canvas*> roots;
  for (const SceneObject* object : Scenes::AllRoots()) CollectRoots(*object, roots);
  return roots;
}
bool Canvas::IsRoot() const { return !Nearest(Owner()->Parent()); }
Canvas* Canvas::Root() {
  Canvas* canvas = this;
  while (Canvas* above = Nearest(canvas->Owner()->Parent())) canvas = above;
  return canvas;
}

std::int64_t Canvas::SortKey() const {
  const auto& layers = SortingLayers();
  const auto layer = std::ranges::find(layers, sortingLayer) - layers.begin();
  // The layer outweighs any order, even a negative one: layer 2 with order -5 gives 8589934587,
  // still above all of layer 1. A name that is not in the list counts as layer 0.
  return (layer == static_cast<std::ptrdiff_t>(layers.size()) ? 0 : layer) * (std::int64_t(1) << 32) + order;
}

bool Canvas::IsBehindScene() const {
  return mode == CanvasMode::Camera && camera && camera->visibleLayers != 0;
}

int Canvas::CameraPlace() const {
  // The largest number puts overlays, and canvases without a camera, after those of every camera.
  if (mode == CanvasMode::Overlay || !camera) return std::numeric_limits<int>::max();
  const std::vector<Camera*> cameras = Camera::InDrawingOrder();
  // A camera that is not among those drawing gets their count, and so comes after them.
  return static_cast<int>(std::ranges::find(cameras, camera.Get()) - cameras.begin());
}

float Canvas::ScreenScale() {
  const Vector2 screen = Screen::Size();
  // A screen of 1772 by 4000 gives 2 and about 2.54; the smaller, 2, lets the authored area fit,
  // and FitToScreen makes the canvas 886 by 2000 units.
  return std::min(screen.x / authoredSize.x, screen.y / authoredSize.y);
}
Vector2 Canvas::AuthoredScreenSize() { return Screen::Size() / ScreenScale(); }

void Canvas::FitToScreen() {
  RectTransform* rect = Owner()->Rect();
  if (!rect) return;
  const float scale = ScreenScale();
  const Vector2 screen = Screen::Size();
  rect->sizeDelta = screen / scale;
  rect->pivot = {0.5f, 0.5f};
  Owner()->SetLocalScale({scale, scale, scale});
  Owner()->SetLocalPosition({screen.x / 2, screen.y / 2, 0});
}

void Canvas::OnEnabled() {
  if (IsRoot()) FitToScreen();
}

void Canvas::FitAllToScreen() {
  static Vector2 fitted;
  // The search through the scenes is made only when the size has changed; a canvas switched on in
  // between fits itself in OnEnabled.
  if (fitted == Screen::Size()) return;
  fitted = Screen::Size();
  for (Canvas* canvas : Scenes::FindComponents<Canvas>(true))
    if (canvas->IsRoot()) canvas->FitToScreen();
}

void Canvas::Display(DisplayNode& node) {
  // Only ever takes input away, so a canvas inside one without input cannot win it back here.
  if (!takesInput) node.takesInput = false;
  if (!overrideSorting) return;
  node.sortKey = SortKey();
  node.startsGroup = true;
}

void CanvasGroup::Display(DisplayNode& node) {
  // Alpha 0.5 inside a group of 0.5 shows at 0.25; with ignoreParents it stays 0.5.
  node.alpha = ignoreParents ? alpha : node.alpha * alpha;
  node.interactable = interactable && (ignoreParents || node.interactable);
  node.takesInput = blocksInput && (ignoreParents || node.takesInput);
}

void RectMask::Display(DisplayNode& node) {
  node.clipsChildren = true;
  // In authored units; DisplayList::Visit turns them into pixels.
  node.fade = {fadeLeft, fadeBottom, fadeRight, fadeTop};
}

void SpriteMask::Display(DisplayNode& node) { node.childMask = sprite.sprite; }

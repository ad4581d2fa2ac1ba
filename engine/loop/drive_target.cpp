/*
 * Finds visible objects by path and works out whether a finger at their middle would reach them.
 * Searching, listing texts and printing the tree all rest on one measure, the opacity that an
 * object has together with its parents. TouchPlace gets a screen point from the object's
 * rectangle, or through the camera for what stands in space, and then asks the event system what
 * lies there. A refusal is an exception whose text tells the reason, which a script prints or,
 * while it waits, swallows and tries again.
 */
#include "engine/loop/drive_target.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/loop/drive.h"
#include "engine/physics/collider.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/space/visible.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

// Multiplies the alphas of the running groups from the object up to its root: 0.5 inside 0.5 gives
// 0.25. Inactive or dying objects count as 0.
float DriveTarget::Opacity(const SceneObject& object) {
  if (!object.IsActive() || object.IsDying()) return 0;
  float opacity = 1;
  for (const SceneObject* at = &object; at; at = at->Parent())
    if (const CanvasGroup* group = at->Get<CanvasGroup>(); group && group->IsRunning())
      opacity *= Clamp01(group->alpha);
  return opacity;
}

static bool IsVisible(const SceneObject& object) { return DriveTarget::Opacity(object) > 0; }

// Adds the visible objects of a name at or below `from`, in hierarchy order.
static void Collect(SceneObject* from, std::string_view name, std::vector<SceneObject*>& found) {
  // Ends the whole branch, as nothing below such an object can be visible.
  if (!from->IsActive() || from->IsDying()) return;
  // Matches of the part before may lie inside each other, so the same object can be reached twice.
  // It is kept once, or the numbers in brackets would count it double.
  if (from->name == name && IsVisible(*from) && std::ranges::find(found, from) == found.end())
    found.push_back(from);
  for (const Ref<SceneObject>& child : from->Children()) Collect(child.Get(), name, found);
}

// Narrows the matches part by part. For `panel/row[2]/buy` it takes all visible panels, then the
// rows at any depth below them, keeps the second, and looks for `buy` below that. A part without a
// match leaves nothing for the parts behind it, and the answer is null.
SceneObject* Drive::FindVisible(const std::string& path) {
  std::vector<SceneObject*> found;
  bool isFirst = true;
  for (const std::string& part : Split(path, '/')) {
    const std::size_t bracket = part.find('[');
    // Without a bracket the position is npos, and the whole part is the name.
    const std::string name = part.substr(0, bracket);
    std::vector<SceneObject*> next;
    if (isFirst)
      for (SceneObject* root : Scenes::AllRoots()) Collect(root, name, next);
    for (const SceneObject* above : found)
      for (const Ref<SceneObject>& child : above->Children()) Collect(child.Get(), name, next);
    if (bracket != part.npos) {  // only one of them is meant
      std::int64_t wanted = 0;
      ParseInt(part.substr(bracket + 1, part.find(']') - bracket - 1), wanted);
      // Numbers start at 1: with two rows, `row[2]` is the last, and `row[0]` and `row[3]` find
      // nothing.
      const bool exists = wanted >= 1 && wanted <= std::ssize(next);
      next = exists ? std::vector{next[static_cast<std::size_t>(wanted - 1)]} : std::vector<SceneObject*>();
    }
    found = std::move(next);
    isFirst = false;
  }
  return found.empty() ? nullptr : found.front();
}

namespace DriveTarget {

// Climbs to the highest part that can't be found, so that the message names the cause: when `card`
// isn't visible, asking for `card/close` tells about `card`.
std::string WhyMissing(const std::string& path) {
  const std::size_t slash = path.rfind('/');
  // Without a slash, npos + 1 wraps to 0 and the name is the whole path.
  const std::string name = path.substr(slash + 1);
  const SceneObject* above = slash == path.npos ? nullptr : Drive::FindVisible(path.substr(0, slash));
  if (slash != path.npos && !above) return WhyMissing(path.substr(0, slash));
  const SceneObject* hidden = above ? above->Find(name) : Scenes::FindObject(name);
  return path + (hidden ? " is hidden" : " is not there");
}

// Of what stands in space, the middle of its collider, else of what it shows.
static Vector3 MiddleInSpace(const SceneObject& object) {
  if (const Collider* body = object.Get<Collider>()) return object.ToWorld(body->center);
  Bounds bounds;
  for (const Visible* visible : object.GetAllInChildren<Visible>()) {
    // What isn't running gives an empty box and is passed over, so it doesn't pull the middle
    // aside.
    const Bounds box = visible->IsRunning() ? visible->WorldBounds() : Bounds();
    if (box.isEmpty) continue;
    bounds.Add(box.low);
    bounds.Add(box.high);
  }
  if (bounds.isEmpty) throw std::runtime_error(object.Path() + " can't be touched");
  return bounds.Middle();
}

// As the camera sees it, when nothing stands before it.
static Vector2 PlaceInSpace(const SceneObject& object) {
  const Camera* camera = Camera::Main();
  if (!camera) throw std::runtime_error("There is no camera");
  const Vector3 middle = MiddleInSpace(object), place = camera->WorldToScreen(middle);
  // `place.z` is the depth before the camera; at 0 or less the screen point means nothing.
  if (place.z <= 0) throw std::runtime_error(object.Path() + " is behind the camera");
  RayHit hit;
  const Ray ray = camera->ScreenRay(place);
  // The ray ends at the object's middle, so only what stands before that can be in the way.
  if (Physics::Raycast(ray, hit, Length(middle - ray.origin))) {
    const SceneObject& other = *hit.collider->Owner();
    // A hit on a part of the object, or on what holds it, doesn't cover it.
    if (!other.IsBelow(&object) && !object.IsBelow(&other))
      throw std::runtime_error(object.Path() + " stands behind " + other.Path());
  }
  return place;
}

static Vector2 MiddleOf(const SceneObject& object) {
  const RectTransform* rect = object.Rect();
  // The bounds of a rectangle already serve as screen coordinates; only what has none goes through
  // the camera.
  return rect ? Vector2(rect->WorldBounds().Center()) : PlaceInSpace(object);
}

// The checks run from the object outwards: switched on, on the screen, then not covered.
Vector2 TouchPlace(const SceneObject& object) {
  const Selectable* control = object.Get<Selectable>();
  if (control && !control->IsInteractable()) throw std::runtime_error(object.Path() + " is switched off");
  const Vector2 place = MiddleOf(object);
  const Vector2 screen = Screen::Size();
  if (!Rect{0, 0, screen.x, screen.y}.Contains(place))
    throw std::runtime_error(object.Path() + " is off the screen");
  std::vector<UiHit> hits;
  EventSystem::Raycast(place, hits);
  // What stands in space needs no hit in the UI, but a UI object above it can still cover it
  // below.
  if (!object.Rect() && hits.empty()) return place;
  if (hits.empty()) throw std::runtime_error(object.Path() + " takes no touches");
  // Only the foremost hit counts, since it would take the touch.
  SceneObject* hit = hits.front().object.Get();
  // What lies on a button belongs to it; a button around the object answers for it.
  const bool reaches = hit->IsBelow(&object) || object.IsBelow(hit) ||
                       (FindHandler<PointerClickHandler>(hit) &&
                        FindHandler<PointerClickHandler>(hit) ==
                            FindHandler<PointerClickHandler>(const_cast<SceneObject*>(&object)));
  if (!reaches) throw std::runtime_error(object.Path() + " is covered by " + hit->Path());
  return place;
}

// Leaves out texts that are switched off or faded to 0, so that a script reads only what is on the
// screen.
static std::vector<Text*> VisibleTexts(const SceneObject& object) {
  std::vector<Text*> texts = object.GetAllInChildren<Text>();
  std::erase_if(texts, [](const Text* text) { return !text->IsRunning() || !IsVisible(*text->Owner()); });
  return texts;
}

// One single text must match in full: "Buy" doesn't match "Buy now", and two texts side by side
// aren't joined.
bool Shows(const SceneObject& object, const std::string& text) {
  for (const Text* shown : VisibleTexts(object))
    if (shown->text == text) return true;
  return false;
}

std::string ShownTexts(const SceneObject& object) {
  std::vector<std::string> texts;
  for (const Text* shown : VisibleTexts(object)) texts.push_back("\"" + shown->text + "\"");
  return texts.empty() ? "no text" : Join(texts, ", ");
}

// Indents by two spaces a level, printed as an empty string of that width. Stopping at an
// invisible object loses nothing, as its children are invisible with it.
static void Print(const SceneObject& object, int depth) {
  if (!IsVisible(object)) return;
  const Text* text = object.Get<Text>();
  std::printf("%*s%s%s\n", depth * 2, "", object.name.c_str(),
              text ? ("  \"" + text->text + "\"").c_str() : "");
  for (const Ref<SceneObject>& child : object.Children()) Print(*child, depth + 1);
}

void PrintTree(const SceneObject* from) {
  if (from) return Print(*from, 0);
  for (const SceneObject* root : Scenes::AllRoots()) Print(*root, 0);
}

}  // namespace DriveTarget

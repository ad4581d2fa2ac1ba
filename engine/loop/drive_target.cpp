#include "engine/loop/drive_target.h"

#include <cstdio>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/loop/drive.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

static bool IsVisible(const SceneObject& object) {
  if (!object.IsActive() || object.IsDying()) return false;
  for (const SceneObject* at = &object; at; at = at->Parent())
    if (const CanvasGroup* group = at->Get<CanvasGroup>(); group && group->IsRunning() && group->alpha <= 0) return false;
  return true;
}

// The n-th object of a name at or below `from`, in hierarchy order.
static SceneObject* FindNth(SceneObject* from, std::string_view name, int& left, bool atItself) {
  if (!from->IsActive() || from->IsDying()) return nullptr;
  if (atItself && from->name == name && IsVisible(*from) && --left == 0) return from;
  for (const Ref<SceneObject>& child : from->Children())
    if (SceneObject* found = FindNth(child.Get(), name, left, true)) return found;
  return nullptr;
}

SceneObject* Drive::FindVisible(const std::string& path) {
  SceneObject* from = nullptr;
  for (const std::string& part : Split(path, '/')) {
    std::int64_t wanted = 1;
    const std::size_t bracket = part.find('[');
    if (bracket != part.npos) ParseInt(std::string_view(part).substr(bracket + 1, part.size() - bracket - 2), wanted);
    const std::string name = part.substr(0, bracket);
    int left = static_cast<int>(wanted);
    SceneObject* found = nullptr;
    if (from) {
      found = FindNth(from, name, left, false);
    } else {
      for (SceneObject* root : Scenes::AllRoots())
        if (!found) found = FindNth(root, name, left, true);
    }
    if (!found) return nullptr;
    from = found;
  }
  return from;
}

namespace DriveTarget {

std::string WhyMissing(const std::string& path) {
  const std::vector<std::string> parts = Split(path, '/');
  const SceneObject* hidden = Scenes::FindObject(parts.back());
  return path + (hidden ? " is hidden" : " is not there");
}

Vector2 TouchPlace(const SceneObject& object) {
  const Selectable* control = object.Get<Selectable>();
  if (control && !control->IsInteractable()) throw std::runtime_error(object.Path() + " is switched off");
  const RectTransform* rect = object.Rect();
  const Vector2 place = rect ? rect->WorldBounds().Center() : Vector2(object.Position());
  const Vector2 screen = Screen::Size();
  if (!Rect{0, 0, screen.x, screen.y}.Contains(place)) throw std::runtime_error(object.Path() + " is off the screen");
  std::vector<UiHit> hits;
  EventSystem::Raycast(place, hits);
  if (!rect) return place;
  if (hits.empty()) throw std::runtime_error(object.Path() + " takes no touches");
  SceneObject* hit = hits.front().object.Get();
  // What lies on a button belongs to it; a button around the object answers for it.
  const bool reaches = hit->IsBelow(&object) || object.IsBelow(hit) ||
                       (FindHandler<PointerClickHandler>(hit) &&
                        FindHandler<PointerClickHandler>(hit) == FindHandler<PointerClickHandler>(const_cast<SceneObject*>(&object)));
  if (!reaches) throw std::runtime_error(object.Path() + " is covered by " + hit->Path());
  return place;
}

static std::vector<Text*> VisibleTexts(const SceneObject& object) {
  std::vector<Text*> texts = object.GetAllInChildren<Text>();
  std::erase_if(texts, [](const Text* text) { return !text->IsRunning() || !IsVisible(*text->Owner()); });
  return texts;
}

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

static void Print(const SceneObject& object, int depth) {
  if (!IsVisible(object)) return;
  const Text* text = object.Get<Text>();
  std::printf("%*s%s%s\n", depth * 2, "", object.name.c_str(), text ? ("  \"" + text->text + "\"").c_str() : "");
  for (const Ref<SceneObject>& child : object.Children()) Print(*child, depth + 1);
}

void PrintTree(const SceneObject* from) {
  if (from) return Print(*from, 0);
  for (const SceneObject* root : Scenes::AllRoots()) Print(*root, 0);
}

}  // namespace DriveTarget

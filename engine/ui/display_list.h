// DisplayList: everything of the UI that shows in this frame, from back to front, with its place, transparency
// and clipping. Drawing walks it forward, a touch walks it backward; so what the player sees is what she hits.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_event.h"

class Canvas;
class Graphic;
class RectTransform;
struct UiHit;

struct DisplayItem {
  Ref<Graphic> graphic;
  Matrix4 world;
  Rect clip;           // screen pixels
  float alpha = 1;
  bool interactable = true;
  bool takesInput = true;
};

// What the components of one object say about it while the list is made (Component::Display).
struct DisplayNode {
  Matrix4 world;
  Rect clip;
  float alpha = 1;
  bool interactable = true;
  bool takesInput = true;
  bool clipsChildren = false;
  Canvas* canvas = nullptr;          // set by a canvas that sorts by itself
  std::vector<Graphic*>* graphics;   // in the order in which they are drawn
};

class DisplayList {
 public:
  static DisplayList& Current();

  void Rebuild();
  void MarkStale() { stale_ = true; }  // each frame: the next question rebuilds it
  const std::vector<DisplayItem>& Items();
  void HitTest(Vector2 point, std::vector<UiHit>& hits);  // the topmost first
  void Clear();

 private:
  struct Group {  // what one canvas draws, in its place among the others
    Canvas* canvas;
    std::vector<DisplayItem> items;
  };
  void Visit(const SceneObject& object, DisplayNode node, std::size_t group);

  std::vector<Group> groups_;
  std::vector<DisplayItem> items_;
  std::vector<Graphic*> graphics_;
  bool stale_ = true;
};

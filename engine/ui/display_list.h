// DisplayList: everything of the UI that shows in this frame, from back to front, with its place, transparency
// and clipping. Drawing walks it forward, a touch walks it backward; so what the player sees is what she hits.
#pragma once
#include <deque>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_event.h"

class Graphic;
class RectTransform;
struct UiHit;

struct ShownMask {  // a sprite that cuts others out
  const Sprite* sprite;
  Matrix4 world;
  Rect place;
  const ShownMask* outer;  // that cuts them too
};

struct DisplayItem {
  Ref<Graphic> graphic;
  Matrix4 world;
  Rect clip;    // screen pixels
  Insets fade;  // along the edges of the clip, in pixels too
  const ShownMask* mask = nullptr;
  float alpha = 1;
  bool interactable = true;
  bool takesInput = true;
  bool isBehindScene = false;
};

// What the components of one object say about it while the list is made (Component::Display).
struct DisplayNode {
  Matrix4 world;
  Rect clip;
  float alpha = 1;
  bool interactable = true;
  bool takesInput = true;
  bool clipsChildren = false;
  Insets fade;  // of the clip
  const Sprite* childMask = nullptr;
  const ShownMask* mask = nullptr;  // of those around it
  int cameraPlace = 0;              // of its outermost canvas
  bool isBehindScene = false;       // as that canvas is
  std::int64_t sortKey = 0;         // its place among all canvases of that camera
  bool startsGroup = false;         // it is drawn after all that has the same place so far
  std::vector<Graphic*>* graphics;  // in the order in which they are drawn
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
  struct Group {  // what one canvas, or one effect with a place of its own, draws
    int cameraPlace;
    std::int64_t sortKey;
    std::vector<DisplayItem> items;
  };
  void Visit(const SceneObject& object, DisplayNode node, std::size_t group);

  std::vector<Group> groups_;
  std::vector<DisplayItem> items_;
  std::vector<Graphic*> graphics_;
  std::deque<ShownMask> masks_;  // they keep their addresses
  bool stale_ = true;
};

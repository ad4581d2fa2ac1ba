// Canvas: a part of the UI with a place of its own in the drawing order.
//
// The outermost canvas covers the screen. Screens are authored for a width of 886 and a height from 1575 on;
// the smaller ratio of screen to those sizes scales everything, anchors take the rest. One unit of the world is
// a screen pixel, origin bottom left, so that positions compare across all canvases. In camera mode a canvas keeps
// its place in the world, but shows with its camera: below the canvases of later cameras and all overlay ones. With a
// camera that sees things in space it lies behind them all.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"

class Camera;

ENUM(CanvasMode, int, Overlay, Camera)

class Canvas : public Component {
 public:
  bool overrideSorting = false;  // own place in the order; the outermost canvas always has one
  std::string sortingLayer;      // see SetSortingLayers
  int order = 0;
  CanvasMode mode = CanvasMode::Overlay;
  Ref<Camera> camera;         // in camera mode; an overlay without one
  float planeDistance = 100;  // stored for those who ask; it moves nothing
  bool takesInput = true;     // off: nothing on it can be touched

  bool IsRoot() const;
  Canvas* Root();
  std::int64_t SortKey() const;
  bool IsBehindScene() const;  // asked of the outermost one
  int CameraPlace() const;     // of the outermost canvas: among the cameras, the larger the later it shows

  static Canvas* Nearest(const SceneObject* object);  // at or above it
  static std::vector<Canvas*> AllRoots();             // that are active, in hierarchy order
  static float ScreenScale();                         // pixels per authored unit
  static Vector2 AuthoredScreenSize();
  static void SetSortingLayers(std::vector<std::string> names);  // from back to front
  static void FitAllToScreen();  // the frame's layout step, before everything else

  COMPONENT(Component, overrideSorting, sortingLayer, order, mode, camera, planeDistance, takesInput)
  void Display(DisplayNode& node) override;

 protected:
  void OnEnabled() override;

 private:
  void FitToScreen();
};

// Transparency and input of an object with all below it.
class CanvasGroup : public Component {
 public:
  float alpha = 1;           // multiplies with that of groups above
  bool interactable = true;  // off: buttons below look and act switched off
  bool blocksInput = true;   // off: touches pass through; transparency alone never does that
  bool ignoreParents = false;

  COMPONENT(Component, alpha, interactable, blocksInput, ignoreParents)
  void Display(DisplayNode& node) override;
};

// Nothing below the object shows outside its rectangle; it may fade out along the edges.
class RectMask : public Component {
 public:
  float fadeTop = 0, fadeBottom = 0, fadeLeft = 0, fadeRight = 0;
  COMPONENT(Component, fadeTop, fadeBottom, fadeLeft, fadeRight)
  void Display(DisplayNode& node) override;
};

// What lies below the object shows only as far as a sprite in its rectangle covers it. Touches don't care.
class SpriteMask : public Component {
 public:
  SpriteName sprite;
  COMPONENT(Component, sprite)
  void Display(DisplayNode& node) override;
};

// StudioRoom: one studio in the scene: its walls and floor, and on each place what stands there. A piece is loaded when it is
// wanted, so only what shows is in memory.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/decoration/rules/deco_elements.h"

class RoomRenderer;
class ScenePainter;

class StudioRoom : public Component {
 public:
  // Ends when it can show all of it. Null when there is no such room; a piece that can't be loaded is left out.
  static Task<Ref<StudioRoom>> Create(DecoStudio& studio, SceneObject* parent);

  DecoStudio& Studio() const { return *studio_; }
  SceneObject* PointOf(const DecoPlacement& placement) const;  // null when it has no place in the room

  // From now on this stands there, or nothing. False when it can't be loaded, or somebody asked for another one meanwhile: then
  // the place keeps what it has.
  Task<bool> Put(const DecoPlacement& placement, DecoItem* item, bool withEffect);
  void SetShown(const DecoPlacement& placement,
                bool isShown);  // for a moment; with a bounce when it comes back
  DecoItem* ItemAt(const DecoPlacement& placement) const;
  // From there, furniture of another place stands before a point of this one.
  bool IsHidden(const DecoPlacement& placement, Vector3 point, Vector3 eye) const;
  COMPONENT(Component)

 private:
  struct Place {
    const DecoPlacement* placement;
    Ref<SceneObject> point, piece;
    DecoItem* item = nullptr;
    int paint = -1;  // the painter's process
    int asked = 0;   // the last wish counts
  };
  Place* Find(const DecoPlacement& placement);
  Task<bool> PutPiece(Place& place, DecoItem* item, bool withEffect);
  Task<bool> Paint(Place& place, DecoItem* item);

  DecoStudio* studio_ = nullptr;
  Ref<ScenePainter> painter_;
  std::vector<Place> places_;  // none is added once it is made
};

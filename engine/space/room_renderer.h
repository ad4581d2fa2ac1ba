// RoomRenderer: shows a painted room, loaded when it is first seen. GroundShadow: the soft spot under who stands in it.
#pragma once
#include "engine/space/visible.h"

class RoomRenderer : public Visible {
 public:
  std::string room;  // its asset: "rooms/home"

  bool IsShown() const { return mesh_ != nullptr; }
  Task<bool> Arrival();  // begins to load it; false when it can't be shown
  bool Paint(std::string_view surface, const SurfacePaint& paint);  // false when it has no such surface
  void UnPaint(std::string_view surface);
  Color PaintOf(std::string_view surface) const;  // clear while it shows its own

  void AddTo(MeshBatch& batch) override;
  Bounds WorldBounds() const override;
  Bounds SolidBounds() const;  // of the things themselves, without their shade
  COMPONENT(Visible, room)

 protected:
  void OnEnabled() override;

 private:
  Bounds InWorld(const Bounds& box) const;
  Task<bool> Load();
  Task<bool> arrival_;
  std::shared_ptr<const RoomMesh> mesh_;
  std::vector<SurfacePaint> paints_;
};

class GroundShadow : public Visible {
 public:
  Ref<SceneObject> follows;  // the object whose place it takes, on its own height
  bool isSomebodys = false;  // without anybody to follow there is none
  Vector2 radius{0.3f, 0.2f};
  float strength = 0.42f;
  void AddTo(MeshBatch& batch) override;
  Bounds WorldBounds() const override;
  COMPONENT(Visible, follows, isSomebodys, radius, strength)

 private:
  Vector3 Middle() const;
};

// PiecePreview: a single piece in 3D. It stands on a Picture2D, turns slowly, and follows a finger.
//
//   if (!co_await preview->Show(dress.id)) ...   // its icon shows it better, or it can't be loaded
#pragma once
#include <memory>
#include <string>

#include "engine/base/task.h"
#include "engine/draw/mesh.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

class Picture2D;
class RoleModel;

class PiecePreview : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  float floor = 0.17f;     // of the picture's height, where the piece stands
  float top = 0.05f;       // stays free above it
  float turnSpeed = 20;    // degrees a second
  float dragSpeed = 0.4f;  // degrees for each unit of the finger's way

  Task<bool> Show(std::string id);  // the newest call wins
  void FaceFront();
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(Component, floor, top, turnSpeed, dragSpeed)

 protected:
  void OnLateUpdate() override;

 private:
  void Draw();

  std::shared_ptr<const RoleModel> model_;
  std::shared_ptr<const Mesh> mesh_;
  std::vector<Vector4> bones_;
  Bounds box_;  // in its pose
  std::shared_ptr<RenderTarget> target_;
  float turned_ = 0, front_ = 0;
  bool isDragged_ = false;
  int shows_ = 0;
};

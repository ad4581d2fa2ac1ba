// DecoCamera: how she sees her studio while she furnishes it. Browsing, her finger moves it; at a place, it comes near until that
// stands in the middle of what the sheet leaves free; on a tour it passes along the room by itself.
//
//   co_await camera->Browse(/*isReset*/ true);
//   co_await camera->FocusOn(point, sheet->Rect()->Height());
#pragma once
#include <functional>

#include "engine/base/task.h"
#include "game/common/stage/stage_view.h"
#include "game/core/device/touch_gesture.h"
#include "game/home/studio/browse_camera.h"

class DecoCamera : public Component {
 public:
  Ref<VirtualCamera> browse, tour;
  Ref<StageView> focus, otherFocus;  // in turn, so that one glides to the other
  Ref<BrowseCamera> fingers;
  Event<bool> onMoved;  // false: it has come to rest, and where one can still go may have changed

  static Ref<DecoCamera> Create(SceneObject* parent);
  Task<> Browse(bool isReset);
  Task<> FocusOn(const SceneObject& point, float covered);
  Task<> BeginTour(const SceneObject& point);
  Task<> TourTo(const SceneObject& point, std::function<bool()> isSkipped);  // a metre a second
  Task<> Leave();  // glides back to where the stage looks

  bool IsBrowsing() const { return mode_ == Mode::Browse && switching_ == 0; }
  void SetFingers(bool areOn);
  int Flags() const { return IsBrowsing() ? fingers->Flags() : BrowsableNone; }
  COMPONENT(Component, browse, tour, focus, otherFocus, fingers)

 protected:
  void OnCreated() override;
  void OnDestroyed() override { SetFingers(false); }

 private:
  enum class Mode { None, Browse, Focus, Tour };
  Task<> Show(VirtualCamera* camera, Mode mode);
  Vector3 TourPlace(const SceneObject& point) const;
  void OnDrag(const FGDragGesture& drag);
  void OnPinch(const FGPinchGesture& pinch);

  Mode mode_ = Mode::None;
  int switching_ = 0;
  bool areFingersOn_ = false, isSideways_ = false;
  Vector3 start_;
};

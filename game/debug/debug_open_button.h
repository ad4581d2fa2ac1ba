// The small button that opens the debug panel. It can be dragged out of the way.
#pragma once
#include <string>

#include "engine/base/dict.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

// An element that a finger can put anywhere on the screen. It hangs from the upper right corner.
class ScreenButtonDrag : public Component,
                         public BeginDragHandler,
                         public DragHandler,
                         public EndDragHandler {
 public:
  bool m_SaveEnable = false;  // it comes back to its place, as long as the game runs
  std::string m_SaveKey;

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override { m_IsDrag = false; }
  COMPONENT(Component, m_SaveEnable, m_SaveKey)

 protected:
  void OnStart() override;
  bool m_IsDrag = false;

 private:
  static inline Dict<std::string, Vector2> savePosDict;
  Vector2 fromFinger_;
};

class GameSettingTestButton : public ScreenButtonDrag {
 public:
  void BtnClick();
  COMPONENT(ScreenButtonDrag)
};

// Whatever else belongs to debugging on the screen, so that it can be hidden for a picture.
class DebugLayerCanvas : public Component {
 public:
  void SetVisible(bool enable);
  COMPONENT(Component)

 protected:
  void OnStart() override;
};

// EventPanel: what all popups of events share: its close button, the back key and a tap beside it lead home. Its template uses
// the part EventPopup. Whoever opened it waits for its end.
#pragma once
#include "game/ui/panels/ui_panel.h"

class QzButton;

class EventPanel : public AnsweredPanel<> {
 public:
  Ref<QzButton> closeBtn;
  Ref<SceneObject> maskBtn;  // all beside it

  Task<bool> End() { return answer_.Task(); }
  COMPONENT(UIPanel, closeBtn, maskBtn)

 protected:
  void OnCreated() override;
};

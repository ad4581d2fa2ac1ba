// EventPanel: what all popups of events share: its close button, the back key and a tap beside it lead home, and its stage shows
// what the event says of itself. Its template uses the part EventPopup. Whoever opened it waits for its end.
#pragma once
#include "game/ui/panels/ui_panel.h"

class EventTimeView;
class LoadablePicture;
class QzButton;
class Text;
struct EventScene;

class EventPanel : public AnsweredPanel<> {
 public:
  Ref<QzButton> closeBtn;
  Ref<SceneObject> maskBtn;  // all beside it
  // ---- of its stage; not every popup has them
  Ref<EventTimeView> time;
  Ref<LoadablePicture> place, person;
  Ref<Text> title, info;

  void ShowScene(const EventScene& scene);  // what is empty there stays as the template has it
  Task<bool> End() { return answer_.Task(); }
  COMPONENT(UIPanel, closeBtn, maskBtn, time, place, person, title, info)

 protected:
  void OnCreated() override;
};

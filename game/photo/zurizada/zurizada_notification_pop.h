// ZurizadaNotificationPop: a new day has begun: three looks, on their line.
#pragma once
#include "game/events/event_panel.h"

class EventTimeView;
class LoadablePicture;
class Text;
class ZurizadaLine;

class ZurizadaNotificationPop : public EventPanel {
 public:
  Ref<ZurizadaLine> line;
  Ref<QzButton> _seeMoreButton;
  COMPONENT(EventPanel, line, _seeMoreButton)

 protected:
  void OnCreated() override;
};

// ZurizadaDressUpInfoPop: while she is dressed: what the day asks for, and how far she is.
#pragma once
#include "game/ui/panels/ui_panel.h"

class EventTimeView;
class QzButton;
class Text;
class ZurizadaLine;
class ZurizadaRoundRow;

class ZurizadaDressUpInfoPop : public UIPanel {
 public:
  Ref<Text> title, info;
  Ref<EventTimeView> time;
  Ref<ZurizadaLine> line;
  std::vector<Ref<ZurizadaRoundRow>> rounds;
  Ref<QzButton> buttonClose;

  static void Open();
  COMPONENT(UIPanel, title, info, time, line, rounds, buttonClose)

 protected:
  void OnCreated() override;
};

// ZurizadaInfoPage: the day's own page in the missions' panel: the line of its looks, what each takes, and the button to the next
// one, or the way past the wait.
#pragma once
#include "game/events/event_info_page.h"

class MissionProgress;
class QzButton;
class WaitView;
class ZurizadaLine;
class ZurizadaRoundRow;

class ZurizadaInfoPage : public EventInfoPage {
 public:
  Ref<ZurizadaLine> line;
  std::vector<Ref<ZurizadaRoundRow>> rounds;
  Ref<WaitView> wait;
  Ref<QzButton> _acceptBtn;
  Ref<MissionProgress> progress;

  void SetEvent(Ref<IEvent> event) override;
  COMPONENT(EventInfoPage, line, rounds, wait, _acceptBtn, progress)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Accept();
};

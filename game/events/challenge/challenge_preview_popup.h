// ChallengePreviewPopup: the level that opens the Look of the Day presents it. It leads to today's theme.
#pragma once
#include "game/events/event_panel.h"

class ChallengePreviewPopup : public EventPanel {
 public:
  Ref<QzButton> goBtn;
  COMPONENT(EventPanel, goBtn)

 protected:
  void OnCreated() override;
};

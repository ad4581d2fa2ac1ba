// FestivalDecoRewardPopup: the furniture that she has just bought, each piece large, as it stands at home.
#pragma once
#include "game/common/festival_furniture.h"
#include "game/events/event_panel.h"

class ScrollRectPage;
class Text;

class FestivalDecoRewardPopup : public EventPanel {
 public:
  Ref<ScrollRectPage> view;
  Ref<SceneObject> page, dots;  // page: the original

  static Task<> Show(std::vector<FestivalPiece> pieces);  // ends when it is closed
  COMPONENT(EventPanel, view, page, dots)

 private:
  void ShowUI(const std::vector<FestivalPiece>& pieces);
};

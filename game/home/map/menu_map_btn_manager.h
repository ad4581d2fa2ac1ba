// MenuMapBtnManager: the columns of round buttons beside the character at home. Features register theirs in
// game/common/map_buttons.h.
#pragma once
#include <vector>

#include "game/common/map_buttons.h"
#include "game/home/map/map_button_view.h"
#include "game/ui/panels/ui_panel.h"

class ScrollView;

class MenuMapBtnManager : public UIPanel {
 public:
  Ref<ScrollView> left, right;

  void Show();  // whatever is due by now; what is new waits for its flight
  Task<PopupShowResult> FlyInNew();
  Task<PopupShowResult> Refresh(const MapButton& button,
                                bool isIntroduced = true);  // it flies in now if it is new
  void Drop(const MapButton& button);
  Task<> FlyInto(const MapButton& button, Ref<SceneObject> from);
  void SetShown(bool isShown);  // at home only
  COMPONENT(UIPanel, left, right)

 protected:
  bool OnBackButtonPress() override { return false; }

 private:
  MapButtonView* Find(const MapButton& button) const;
  MapButtonView* Add(const MapButton& button);
  void MoveIntoSight(const MapButtonView& view);
  bool Update(const MapButton& button);  // true: it is due and waits for its flight
  Task<PopupShowResult> FlyIn(const MapButton& button, bool isIntroduced);
  Task<> Fly(Ref<SceneObject> thing, Ref<MapButtonView> target);

  std::vector<Ref<MapButtonView>> views_;
};

// MenuMapBtnManager: the columns of round buttons beside the character at home. Features register theirs in
// game/common/home_doors.h.
#pragma once
#include <set>
#include <vector>

#include "game/home/map/map_button_view.h"
#include "game/ui/panels/ui_panel.h"

class ScrollView;

class MenuMapBtnManager : public UIPanel {
 public:
  Ref<ScrollView> left, right;

  void Show();  // whatever is due by now; what is new waits for its flight
  Task<PopupShowResult> FlyInNew();
  Task<PopupShowResult> Refresh(const HomeDoor& door,
                                bool isAnnounced = true);       // it flies in now if it is new
  bool Update(const HomeDoor& door);                            // true: it is due and waits for its flight
  void Await(const HomeDoor& door);                             // she has met it: it is new today
  bool IsAwaited(const HomeDoor& door) const { return awaited_.contains(&door); }
  void Drop(const HomeDoor& door);
  Task<> FlyInto(const HomeDoor& door, Ref<SceneObject> from);
  void SetShown(bool isShown);  // at home only
  const std::vector<const HomeDoor*>& Offers() const { return offers_; }  // behind the button that they share
  COMPONENT(UIPanel, left, right)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override { return false; }

 private:
  void GatherOffers();
  bool IsDue(const HomeDoor& door) const;  // a button of its own
  MapButtonView* Find(const HomeDoor& door) const;
  MapButtonView* Add(const HomeDoor& door);
  void Arrange();  // each column anew, by their turns
  void MoveIntoSight(const MapButtonView& view);
  Task<PopupShowResult> FlyIn(const HomeDoor& door, bool isAnnounced);
  Task<> Fly(Ref<SceneObject> thing, Ref<MapButtonView> target);

  std::vector<Ref<MapButtonView>> views_;
  std::set<const HomeDoor*> awaited_;
  std::vector<const HomeDoor*> offers_;
  float looksAgainIn_ = 0;  // seconds
};

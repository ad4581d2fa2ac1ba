// RankPopup: a ranking, ready but for its rows. Her row climbs from the last place to hers, past all others, and then she gets
// her prize. Whoever derives from it fills in the rows, calls Begin, and pays in Claim.
#pragma once
#include <vector>

#include "game/ui/panels/ui_panel.h"

class Image;
class RectTransform;

void ShowRosette(Image& badge, int place);  // the first three have one, each of its own colour

class RankRowView : public Component {
 public:
  virtual void UpdateRank(int place) = 0;  // where it shows just now
  COMPONENT(Component)
};

class RankPopup : public UIPanel {
 public:
  Ref<RectTransform> m_ContentRoot;
  float rowHeight = 127, firstRow = 20;  // how far below the upper edge it begins
  COMPONENT(UIPanel, m_ContentRoot, rowHeight, firstRow)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;  // collects sooner

  void Begin(std::vector<Ref<RankRowView>> others, Ref<RankRowView> own, int place);
  virtual bool CollectsByItself(int place) const = 0;  // else she presses a button
  virtual Task<> Claim() = 0;                          // once, however often it is asked for
  void Collect();

  TaskSource<> end_;  // however it ends

 private:
  Task<> Climb(int place);
  void PlaceRow(RankRowView& row, int place, float seconds);
  void BringIntoSight(int place, float seconds);

  std::vector<Ref<RankRowView>> others_;  // by their places
  Ref<RankRowView> own_;
  int place_ = 1;
  bool isClaimed_ = false;
};

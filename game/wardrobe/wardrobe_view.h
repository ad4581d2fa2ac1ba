// WardrobePopupControl: the wardrobe: all collections below the player's own character. A tap on a piece shows what it is
// worth; a piece that isn't hers can be bought.
#pragma once
#include "engine/base/task.h"
#include "game/common/activities.h"
#include "game/common/wardrobe/wardrobe_collections.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;
class WardrobeList;
class WardrobeTabs;

class WardrobePopupControl : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<WardrobeList> list;
  Ref<WardrobeTabs> tabs;
  Ref<Text> power, collections, pieces;

  void OnShow(const Arguments& args) override;
  void OnHide(std::function<void()> onPlayHideEnd) override;
  COMPONENT(UIPanel, back, list, tabs, power, collections, pieces)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;
  void OnLateUpdate() override;

 private:
  Task<> Tap(const PropBagData& piece, const WardrobeCollection& collection);
  void GoTo(const std::string& id);
  void GoBack();
  void Refresh();  // once a frame, however much has changed
  void ShowTotals();
  ActivityType backTo_ = ActivityType::None;
  bool isOld_ = false, isOpening_ = false;
};

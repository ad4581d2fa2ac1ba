// StylistXpPanel: the track of the stylist's levels, a dressmaker's tape. What waits can be collected here.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/scrolling/loop_list_control.h"

class QzButton;
class Texture;

struct LevelData : ILoopListItemData {
  int level = 1;
  std::string templateName() const override { return level % 2 ? "right" : "left"; }
};

class LevelList : public ILoopListControl<LevelData> {
 public:
  std::function<void(int, Vector3)> onClaim;  // and from where its reward comes
  void ShowLevels();
  const std::vector<LevelData>& dataList() const override { return levels_; }
  void InitItemView(SceneObject& view, const LevelData& data, int index) override;
  COMPONENT(ILoopListControl)

 private:
  void FillTrack(int from);
  int points_ = 0;                           // as the track shows them
  std::vector<LevelData> levels_;            // the highest first
  std::shared_ptr<const Texture> portrait_;  // of the player as she looks now
};

class StylistXpPanel : public UIPanel {
 public:
  Ref<QzButton> closeButton;
  Ref<LevelList> list;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, closeButton, list)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Claim(int level, Vector3 from);
};

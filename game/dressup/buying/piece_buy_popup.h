// PieceBuyPopup: a piece that she tries on, with its price. Others open it by game/common/pieces/piece_offer.h.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class PieceBuyPopup : public UIPanel {
 public:
  Ref<Text> title, info;
  Ref<SceneObject> cell;
  Ref<LoadableImage> icon;
  Ref<QzButton> closeButton, leaveButton, buyButton;

  void Show(const std::string& id, bool isJudged);
  Task<bool> End() { return end_.Task(); }  // true: it was bought
  COMPONENT(UIPanel, title, info, cell, icon, closeButton, leaveButton, buyButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Buy();
  std::string id_;
  bool isBuying_ = false;  // also while she gets what she lacks for it
  TaskSource<bool> end_;
};

// PieceBuyPopup: a piece that she tries on, with its price.
//
//   if (co_await PieceBuyPopup::Ask(id, false)) ...   // it is hers now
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

  // With the look about to be judged, the other button takes the piece off.
  static Task<bool> Ask(std::string id, bool isJudged);
  COMPONENT(UIPanel, title, info, cell, icon, closeButton, leaveButton, buyButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const std::string& id, bool isJudged);
  void Buy();
  std::string id_;
  TaskSource<bool> end_;
};

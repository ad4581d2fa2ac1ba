// WardrobeBoosterPopup: what a booster does, and how many of them she has.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class WardrobeBoosterPopup : public UIPanel {
 public:
  Ref<LoadableImage> imageBooster;
  Ref<Text> textName, textDes, textCount;
  Ref<QzButton> buttonClose, buttonBuy;

  // The id is taken by value because the coroutine needs it after its wait.
  static Task<> Open(std::string id);
  COMPONENT(UIPanel, imageBooster, textName, textDes, textCount, buttonClose, buttonBuy)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const std::string& id);
  void ShowCount();
  // Set by Show before the count is read; the buy and change handlers compare or use it later.
  std::string id_;
};

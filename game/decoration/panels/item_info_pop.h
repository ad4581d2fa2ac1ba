// DecoItemInfoPop: a piece from near: what it is, how many she has, where they stand; she buys one or fetches it from there.
#pragma once
#include "game/decoration/rules/deco_elements.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class LoadablePicture;
class QzButton;
class Text;

class DecoItemInfoPop : public UIPanel {
 public:
  Ref<Text> _title;
  Ref<SceneObject> _categoryBg, _ownedCount, _inUseGo, _sudioItemOne, buttons, collected;
  Ref<LoadableImage> collectedIcon;
  Ref<LoadablePicture> _icon;
  Ref<QzButton> _closeButton, _maskButton, _replaceButton, _removeButton, _priceViewButton;

  // Without its state the popup only informs. With a third argument she leaves the place: she takes the piece there, or takes it out
  // again.
  void OnShow(const Arguments& idAndState) override;
  COMPONENT(UIPanel, buttons, collected, collectedIcon, _title, _categoryBg, _ownedCount, _inUseGo,
            _sudioItemOne, _icon, _closeButton, _maskButton, _replaceButton, _removeButton, _priceViewButton)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override;

 private:
  void ShowCost();
  void ShowCount();
  void ShowStudios();
  Task<> Buy();
  Task<> FlyIntoCell();
  Task<> Fetch();
  DecoItem* item_ = nullptr;
  std::optional<Price> price_;                        // as she sees it
  std::vector<std::pair<DecoStudio*, int>> studios_;  // where others of it stand, and how many
  bool isForSale_ = false, isBusy_ = false;
};

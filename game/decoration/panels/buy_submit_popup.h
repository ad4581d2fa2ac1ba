// DecoBuySubmitPopup: she leaves a place with a piece that isn't hers: she buys it, or the old one comes back.
#pragma once
#include "game/items/inventory/price.h"
#include "game/ui/panels/ui_panel.h"

class DecoItem;
class LoadableImage;
class LoadablePicture;
class QzButton;
class Text;

class DecoBuySubmitPopup : public UIPanel {
 public:
  Ref<Text> _itemNameText;
  Ref<LoadablePicture> _icon;
  Ref<QzButton> _purchaseButton, _removeButton;

  void OnShow(const Arguments& id) override;
  COMPONENT(UIPanel, _itemNameText, _icon, _purchaseButton, _removeButton)

 protected:
  bool OnBackButtonPress() override;

 private:
  Task<> Buy();
  DecoItem* item_ = nullptr;
  std::optional<Price> price_;  // as she sees it
  bool isBuying_ = false;
};

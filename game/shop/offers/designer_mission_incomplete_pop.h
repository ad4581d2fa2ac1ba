// DesignerMissionIncompletePop: a few things of the shop, offered once. It leaves when one of them was sold.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class ShopItemCard;
class Text;

class DesignerMissionIncompletePop : public UIPanel {
 public:
  Ref<Text> title;
  Ref<SceneObject> cards;
  Ref<ShopItemCard> pack;  // the original
  Ref<QzButton> closeButton;
  COMPONENT(UIPanel, title, cards, pack, closeButton)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};

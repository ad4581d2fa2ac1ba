// GroupZPopup: one list of everything that has a store price, for players of the experiment "tiska_ios_all_packs".
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/shop/panel/shop_sell_view.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class GroupZItem : public ShopSellView {
 public:
  Ref<LoadableImage> icon;
  Ref<Text> title, contents;  // what else is in it

  void Show(ShopItem& item) override;
  COMPONENT(ShopSellView, icon, title, contents)
};

class GroupZPopup : public UIPanel {
 public:
  Ref<SceneObject> rows;
  Ref<QzButton> closeButton;

  static std::vector<ShopItem*> Packs();  // one for each product of the store, the latest first
  static Task<> Open();
  COMPONENT(UIPanel, rows, closeButton)

 protected:
  void OnCreated() override;
};

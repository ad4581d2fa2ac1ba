// HomeRvUIPurchaseCurrencyPopup: after a video has brought her something, more of the same.
#pragma once
#include "engine/base/task.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class ShopItemCard;
class Text;

class HomeRvUIPurchaseCurrencyPopup : public UIPanel {
 public:
  Ref<Text> title;
  Ref<LoadableImage> picture;
  Ref<SceneObject> cards, cat, paws;  // the cat looks over the card's edge
  Ref<ShopItemCard> card;             // the original
  Ref<QzButton> closeButton;

  static Task<> Open(Ref<GameReward> reward, bool byCat);  // ends when she has closed it
  COMPONENT(UIPanel, title, picture, cards, cat, paws, card, closeButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const GameReward& reward, const std::vector<Ref<ShopItem>>& packs, bool byCat);
  TaskSource<> end_;
};

// DressupSubmitBuyPopup: a look that is about to be judged has several pieces that aren't hers. She buys those that she marks,
// a page for each currency. Others open it by game/common/pieces/piece_offer.h.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/items/inventory/price.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;

class DressupSubmitBuyPopup : public UIPanel {
 public:
  Ref<Text> title, oldPrice;
  Ref<SceneObject> items, coins, gems, rubies;
  Ref<QzButton> cell;  // the original of the pieces
  Ref<QzButton> closeButton, removeButton, buyButton;
  Color color, tooDearColor;  // of the price

  static Task<> Ask(std::vector<std::string> ids);  // ends when she has decided about all of them
  COMPONENT(UIPanel, title, oldPrice, items, coins, gems, rubies, cell, closeButton, removeButton, buyButton,
            color, tooDearColor)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  struct Piece {
    const PropItemConfig_Dress* dress;
    Ref<QzButton> button;
    bool isChosen = true;
  };
  struct Page {
    std::string currency;  // empty: they can't be bought
    std::vector<Piece> pieces;
  };
  void Show(const std::vector<std::string>& ids);
  void ShowPage();
  void Leave(const char* result = "remove");  // this page: what wasn't bought stays unpaid
  void ShowPrice();
  Price Total() const;
  Task<> Buy();

  std::vector<Page> pages_;  // the first one shows
  Price shown_;              // what her tap agrees to
  bool isBuying_ = false;
  TaskSource<> end_;
};

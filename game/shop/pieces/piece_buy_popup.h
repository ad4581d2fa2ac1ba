// PieceBuyPopup: a piece that isn't hers: what it is worth, and its price, or else where it comes from. Of one that is hers it
// shows only what it is. Others open it by game/common/pieces/piece_offer.h.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/items/inventory/price.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class PiecePreview;
class QzButton;
class Text;
struct PropItemConfig_Dress;

class PieceBuyPopup : public UIPanel {
 public:
  Ref<Text> title, kind, power, info, oldPrice, saleText;
  Ref<SceneObject> frame, kindIcon, about, colours, styles, sale;
  Ref<PiecePreview> preview;
  Ref<LoadableImage> flatIcon;  // of hair and makeup, which have no body of their own
  Ref<SceneObject> buttons, lock, done, coins, gems, rubies;
  Ref<QzButton> closeButton, leaveButton, buyButton;
  Color color, tooDearColor;  // of the price

  // Ends when the popup is gone. True: it was bought.
  static Task<bool> Ask(std::string id, bool isJudged);
  COMPONENT(UIPanel, title, kind, power, info, oldPrice, saleText, frame, kindIcon, about, colours, styles,
            sale, preview, flatIcon, buttons, lock, done, coins, gems, rubies, closeButton, leaveButton,
            buyButton, color, tooDearColor)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const PropItemConfig_Dress& dress, bool isJudged);
  void ShowPrice();  // also after each change of her purse
  void ReadAnew();
  void Leave();
  void ShowSource();
  Task<> ShowPiece();
  Task<> Buy();
  const PropItemConfig_Dress* dress_ = nullptr;
  std::optional<Price> shown_;  // what her tap agrees to
  bool isBuying_ = false;       // also while she gets what she lacks for it
  TaskSource<bool> end_;
};

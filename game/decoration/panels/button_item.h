// DecoButtonItem: a piece of furniture in the sheet: its price, how many she has, and what can be done with the one that stands there.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/decoration/panels/selection_list.h"

class Image;
class LoadableImage;
class QzButton;
class Text;

class DecoButtonItem : public Component {
 public:
  Ref<SceneObject> _selectGo, tick, _priceView, _countGo, _goldBg, elsewhere;
  Ref<Text> price, buyPrice, _count;
  Ref<Image> coin, buyCoin;
  Ref<LoadableImage> _icon;
  Ref<QzButton> _buyButton, _openButton, _replaceButton;

  std::function<void(bool isButton)> onTap;
  void Show(DecoItem& item, DecoPieceState state, bool isChosen);
  DecoItem* Piece() const { return item_; }
  DecoPieceState State() const { return state_; }
  COMPONENT(Component, _selectGo, tick, _priceView, _countGo, _goldBg, elsewhere, price, buyPrice, _count,
            coin, buyCoin, _icon, _buyButton, _openButton, _replaceButton)

 protected:
  void OnCreated() override;

 private:
  DecoItem* item_ = nullptr;
  DecoPieceState state_ = DecoPieceState::Owned;
};

/*
 * Fills one cell of the sheet with a piece and passes taps on through onTap: false for the cell
 * itself, true for one of its three buttons. Whoever makes the cell has to set onTap before she
 * can tap, because calling an empty std::function throws.
 */
#include "game/decoration/panels/button_item.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/tables/number_text.h"
#include "game/decoration/panels/piece_price.h"
#include "game/items/inventory/price.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/ui_grey.h"

REGISTER_TYPE(DecoButtonItem)

void DecoButtonItem::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] { onTap(false); });
  for (const Ref<QzButton>& button : {_buyButton, _openButton, _replaceButton})
    button->onClick.Add(this, [this] { onTap(true); });
}

void DecoButtonItem::Show(DecoItem& item, DecoPieceState state, bool isChosen) {
  item_ = &item;
  state_ = state;
  const int owned = item.Owned();
  _icon->LoadSpriteMaterial(item.GetIcon(), "", {}, {}, Sprites::Find(item.category->row->icon));
  UIGrey::SetUIGrey(_icon->Owner()->Get<Image>(), state == DecoPieceState::Exclusive);
  _goldBg->SetActive(item.category->row->festivalCategory);
  _selectGo->SetActive(isChosen);
  tick->SetActive(isChosen);
  _countGo->SetActive(owned > 0);
  _count->SetText(std::to_string(owned));
  elsewhere->SetActive(state == DecoPieceState::InUse && !isChosen);
  if (const std::optional<Price> cost = item.Cost()) {
    for (Text* text : {price.Get(), buyPrice.Get()}) text->SetText(NumberText(cost->count));
    for (Image* sign : {coin.Get(), buyCoin.Get()}) sign->sprite = CurrencySign(cost->currency);
  }
  // A chosen cell shows exactly one button. With none owned it is buy; with 2 owned and 3 used it
  // is replace; with 2 owned and 2 used it is open, as only more uses than pieces count as taken.
  const bool isMissing = owned == 0, isTaken = owned > 0 && item.Used() > owned;
  // The price stands on the cell until it is chosen; then the buy button takes over.
  _priceView->SetActive(isMissing && !isChosen);
  _buyButton->Owner()->SetActive(isMissing && isChosen);
  _replaceButton->Owner()->SetActive(isTaken && isChosen);
  _openButton->Owner()->SetActive(!isMissing && !isTaken && isChosen);
}

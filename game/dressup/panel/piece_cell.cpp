/*
 * Fills one cell of a list from a DressupPiece. Show stores the piece's address in piece_ before
 * it calls ShowSigns and ShowFooter, because both read the piece from there; the caller has to
 * keep that object alive. Icon, rarity and signs are redone only when the address changes, while
 * the worn marks, stars and footer are set on every call. Hair and makeup take a larger icon and
 * go without rarity, stars and signs.
 */
#include "game/dressup/panel/piece_cell.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/dressup/lists/dressup_lists.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/price.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(PieceCell)

void PieceCell::Show(const DressupPiece& piece, bool isWorn) {
  // Compares addresses, not contents: showing the same object again, say after it was put on,
  // skips the icon load, but a changed dress inside it would go unnoticed.
  const bool isNew = piece_ != &piece;
  piece_ = &piece;
  const bool isLook = ScoreManager::IsHairAndMakeup(piece.dress->clothesType);
  if (isNew) {
    LoadIcon(*icon, piece.dress);
    icon->Owner()->Rect()->SetSize(isLook ? Vector2(158, 158) : Vector2(120, 120));
    ShowRarity(*Owner(), isLook ? DressRarity::None : piece.dress->rarity);
    ShowSigns();
  }
  tick->SetActive(isWorn);
  worn->SetActive(isWorn);
  stars->Owner()->SetActive(!isLook && piece.IsOwned());
  // Runs for pieces she doesn't own too, so bag must be set even where the stars stay hidden.
  stars->SetCount(piece.bag->Star());
  ShowFooter(isWorn);
}

void PieceCell::ShowFooter(bool isWorn) {
  const bool isLook = ScoreManager::IsHairAndMakeup(piece_->dress->clothesType);
  footer->SetActive(!isLook || !piece_->IsOwned());
  // An owned piece never gets a price, so from here on the price alone picks the footer. With a
  // count of 300 that she can't pay, the mark shows and "300" appears in tooDearColor; without a
  // price the label shows the power in the normal colour.
  const std::optional<Price> price = piece_->IsOwned() ? std::nullopt : PriceOf(*piece_->dress);
  mark->SetActive(price.has_value());
  label->color = price && !price->CanPay() ? tooDearColor : color;
  if (!price) {
    const int power = GameEntry::ScoreManager().GetItemTotalPower(*piece_->bag);
    label->SetText(GameMultilingualModule::GetLocalizationText("txt_DressUp_Power", power));
    return;
  }
  mark->Get<Image>()->sprite =
      Sprites::Find(price->currency == PropID::SoftCurrency ? "currency/coin" : "currency/gem");
  footer->Get<Image>()->sprite = Sprites::Find(isWorn ? "ui/chip_honey" : "ui/cell_footer");
  label->SetText(std::to_string(price->count));
}

// Its colour and themes on the left, its styles on the right: what wishes ask for.
void PieceCell::ShowSigns() {
  const PropItemConfig_Dress& dress = *piece_->dress;
  const bool isLook = ScoreManager::IsHairAndMakeup(dress.clothesType);
  // The order must match the children of signs, which needs at least five, each with an Image. A
  // null sprite hides its own slot and moves no other sign to another child.
  const Sprite* shown[] = {
      DressupUIAsset::GetColorSprite(dress.color), DressupUIAsset::GetTag2Sprite(dress.tagB1),
      DressupUIAsset::GetTag2Sprite(dress.tagB2), DressupUIAsset::GetBonusSprite(dress.tagA1, false),
      DressupUIAsset::GetBonusSprite(dress.tagA2, false)};
  signs->SetActive(!isLook);
  for (std::size_t i = 0; i < std::size(shown); ++i) {
    const Ref<SceneObject>& sign = signs->Children()[i];
    sign->SetActive(shown[i] != nullptr);
    sign->Get<Image>()->sprite = shown[i];
  }
}

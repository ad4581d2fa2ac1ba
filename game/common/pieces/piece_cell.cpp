/*
 * Fills one cell of a list from a piece and the state passed in with it. ShowForLook and
 * ShowInWardrobe both start with Show, which remembers the piece and loads its picture only when
 * something has changed, and then set the parts in which they differ. The foot of the cell is
 * shared: ShowPrice, ShowPower, ShowRest and ShowId write the same label, so the order in which
 * they are tried decides what she reads. PulseSigns works on the piece shown last.
 */
#include "game/common/pieces/piece_cell.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/dress_shops.h"
#include "game/common/dressup_switches.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/price.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(PieceCell)

static bool IsLook(const PropBagData& piece) {
  return ScoreManager::IsHairAndMakeup(piece.dress->clothesType);
}

Ref<PieceCell> PieceCell::Find(const SceneObject& list, const PropBagData* piece) {
  // Compared by address, not by id: the caller has to pass the very object that the cell was shown
  // with.
  for (PieceCell* cell : list.GetAllInChildren<PieceCell>())
    if (cell->Piece() == piece) return cell;
  return nullptr;
}

void PieceCell::Show(const PropBagData& piece, const std::string& hairColor) {
  // Only hair styles depend on the hair colour. For the rest it is blanked, so that a new one
  // doesn't load their pictures again.
  const std::string color = piece.dress->clothesType == DressCategory::HairStyle ? hairColor : "";
  const bool isNew = piece_ != &piece || hairColor_ != color;
  // Only the address is kept: the piece has to outlive its time in this cell.
  piece_ = &piece;
  hairColor_ = color;
  // Set before the early return, as stars and ownership can change while the piece stays the same.
  stars->Owner()->SetActive(!IsLook(piece) && piece.IsGained() &&
                            NewFTUESaveData::IsOpen(EFtueStageType::Item_StarDisplay));
  stars->SetCount(piece.Star());
  if (!isNew) return;
  // A tap is for what she sees. Also a picture that can't be had lets her choose the piece.
  const Ref<QzButton> button = Owner()->Get<QzButton>();
  const auto open = [button] { button->SetInteractable(true); };
  button->SetInteractable(GameDebugDressup::IgnoreBadIcon());
  LoadIcon(*icon, piece.dress, color, open, [open](const AsyncResult<>&) { open(); });
  icon->Owner()->Rect()->SetSize(IsLook(piece) ? lookSize : iconSize);
  ShowRarity(*Owner(), piece.dress->rarity);
  if (IsLook(piece)) jewels->SetActive(false);
}

void PieceCell::ShowForLook(const PropBagData& piece, State state) {
  // Asked before Show, which overwrites piece_. The signs depend on the piece alone, so a mere
  // change of hair colour leaves them.
  const bool isShownAnew = piece_ != &piece;
  Show(piece, state.hairColor);
  if (isShownAnew) ShowSigns();
  // Worn but neither gained nor lent, it is for sale and gets the buy button in place of the
  // footer. Lent, the same piece counts as owned here.
  const bool isOwned = piece.IsGained() || state.isLent, isForSale = !isOwned && state.isWorn,
             hasNextStar = state.isWorn && StarUp::IsKnown() && StarUp::CostOf(piece);
  tick->SetActive(state.isWorn);
  worn->SetActive(state.isWorn);
  isNew->SetActive(state.isNew);
  up->SetActive(state.canRise && !state.isNew && !state.isWorn);
  action->Owner()->SetActive(isForSale || hasNextStar);
  buy->SetActive(isForSale);
  if (isForSale) {
    const bool isWon = !PriceOf(*piece.dress) && DressShops::IsWon(piece.ConfigId());
    buyLabel->SetText(
        GameMultilingualModule::GetLocalizationText(isWon ? "txt_DressUp_Win" : "txt_DressUp_Buy"));
    buyIcon->sprite = Sprites::Find(isWon ? "map/gifts" : "menu/shop");
  }
  rise->SetActive(hasNextStar);
  riseStars->SetCount(piece.Star());
  if (hasNextStar) stars->Owner()->SetActive(false);
  sale->SetActive(false);
  inOffer->SetActive(false);
  // Hair and makeup have no power to show, so once owned they need no footer; a coat keeps it.
  footer->SetActive(!isForSale && (!IsLook(piece) || !isOwned));
  icon->image()->color = Color(1, 1, 1, state.wornInRound ? 0.5f : 1);
  label->type = state.wornInRound ? "badge" : "label";
  // The first match wins: debug texts, then the round in which it was worn, then its power if it
  // is owned or given by a client, and the price last.
  if (GameDebugDressup::Dressup_ShowID || GameDebugDressup::SortByID) return ShowId();
  if (GameDebugDressup::Dressup_ShowItemPower) return ShowPower();
  if (state.wornInRound) return ShowRest(state.wornInRound);
  giver->SetActive(!isOwned && !state.giver.empty());
  if (giver->IsActiveSelf()) giverPicture->Show("pictures/" + state.giver + "_half");
  if (isOwned || !state.giver.empty()) return ShowPower(!isOwned);
  if (!isForSale) ShowPrice();
}

void PieceCell::ShowPower(bool isLocked) {
  if (isLocked) footer->SetActive(true);
  usual->Owner()->SetActive(false);
  mark->SetActive(isLocked);
  if (isLocked) mark->Get<Image>()->sprite = Sprites::Find("glyph/lock");
  mark->Get<Image>()->color = color;
  label->color = color;
  const int power = GameEntry::GetModule<ScoreManager>().GetItemTotalPower(*piece_);
  label->SetText(GameMultilingualModule::GetLocalizationText("txt_DressUp_Power", NumberText(power)));
}

void PieceCell::ShowRest(int round) {
  footer->SetActive(true);
  usual->Owner()->SetActive(false);
  mark->SetActive(false);
  up->SetActive(false);
  label->color = color;
  label->SetText(
      GameMultilingualModule::GetLocalizationText("txt_TopStylist_General_ClothUsedInRound", round));
}

void PieceCell::ShowId() {
  footer->SetActive(true);
  mark->SetActive(false);
  label->color = color;
  label->SetText(piece_->ConfigId());
}

void PieceCell::ShowInWardrobe(const PropBagData& piece, State state) {
  Show(piece);
  // Cleared before ShowPrice, which turns the offer, footer and sale back on where this piece
  // needs them.
  inOffer->SetActive(false);
  signs->SetActive(false);
  footer->SetActive(false);
  sale->SetActive(false);
  isNew->SetActive(state.isNew && !state.isLocked);
  up->SetActive(state.canRise && !state.isNew && !state.isLocked);
  icon->image()->grey = state.isLocked;
  Owner()->Get<CanvasGroup>()->alpha = state.isLocked ? 0.5f : 1;
  if (state.isLocked)
    stars->Owner()->SetActive(false);
  else if (!piece.IsGained())
    ShowPrice();
  if (GameDebugDressup::Dressup_ShowID) ShowId();
}

void PieceCell::ShowPrice() {
  // The first is what she pays now, the second the price without the sale, looked up by lockId.
  const std::optional<Price> price = PriceOf(*piece_->dress), usualPrice = PriceOf(piece_->dress->lockId);
  inOffer->SetActive(!price && DressShops::IsActiveShopItem(piece_->dress->id));
  if (inOffer->IsActiveSelf() && IsLook(*piece_)) return footer->SetActive(false);  // it has no power
  if (inOffer->IsActiveSelf()) return ShowPower(true);
  footer->SetActive(price.has_value());
  mark->SetActive(price.has_value());
  if (!price) return;
  // With 80 now and 100 usually, the 100 and the discount both appear; at equal prices neither
  // does.
  const bool isCheaper = price->count < usualPrice->count;
  mark->Get<Image>()->sprite = Sprites::Find(SpriteOfCurrency(price->currency));
  // ShowPower tints this same image for its lock; white gives the currency its own colours back.
  mark->Get<Image>()->color = Color(1, 1, 1);
  footer->Get<Image>()->sprite = Sprites::Find("ui/cell_footer");
  label->SetText(NumberText(price->count));
  label->color = price->CanPay() ? color : tooDearColor;
  usual->Owner()->SetActive(isCheaper);
  usual->SetText(NumberText(usualPrice->count));
  sale->SetActive(isCheaper);
  saleText->SetText(Format("−{0}%", PercentOff(*piece_->dress)));
}

// What a mission asks for: a colour, both themes of a wish, a style.
void PieceCell::PulseSigns(const std::vector<RequirementConfig>& wishes,
                           const std::vector<DressTag1>& bonusTags) {
  if (!piece_ || IsLook(*piece_)) return;
  const PropItemConfig_Dress& dress = *piece_->dress;
  const auto isWished = [&](auto&& fits) { return std::ranges::any_of(wishes, fits); };
  // The whole wish has to fit: one for a red coat doesn't make the colour of a red skirt pulse.
  // The themes below are matched without category or colour.
  const bool color = isWished(
      [&](const RequirementConfig& wish) { return wish.color != DressColor::None && wish.IsFit(dress); });
  const bool themes = isWished([&](const RequirementConfig& wish) {
    return (wish.tag != DressTag2::None || wish.tag2 != DressTag2::None) &&
           dress.IsFitTags(wish.tag, wish.tag2);
  });
  const auto isLiked = [&](DressTag1 tag) { return std::ranges::count(bonusTags, tag) > 0; };
  // In the order of the children of signs, as ShowSigns fills them. Both themes share one answer,
  // so they pulse together.
  const bool isMeant[] = {color, themes, themes, isLiked(dress.tagA1), isLiked(dress.tagA2)};
  for (std::size_t i = 0; i < std::size(isMeant); ++i) {
    SceneObject* const sign = signs->Children()[i].Get();
    Tween::CancelAll(sign);  // of the list before
    // A pulse cancelled halfway leaves its sign at some size in between; the next has to start
    // from 1.
    sign->SetLocalScale({1, 1, 1});
    if (isMeant[i]) Tween::Scale(sign, 1.5f, 0.2f).BackAndForth(4);
  }
}

// Its colour and themes on the left, its styles on the right.
void PieceCell::ShowSigns() {
  const PropItemConfig_Dress& dress = *piece_->dress;
  const Sprite* shown[] = {
      DressupUIAsset::GetColorSprite(dress.color), DressupUIAsset::GetTag2Sprite(dress.tagB1),
      DressupUIAsset::GetTag2Sprite(dress.tagB2), DressupUIAsset::GetBonusSprite(dress.tagA1, false),
      DressupUIAsset::GetBonusSprite(dress.tagA2, false)};
  signs->SetActive(!IsLook(*piece_));
  for (std::size_t i = 0; i < std::size(shown); ++i) {
    const Ref<SceneObject>& sign = signs->Children()[i];
    // A trait without a sprite hides its sign but keeps the place, so that the indices still match
    // those in PulseSigns.
    sign->SetActive(shown[i] != nullptr);
    sign->Get<Image>()->sprite = shown[i];
  }
}

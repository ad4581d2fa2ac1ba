/*
 * Shows one piece and lets a tap choose it or put it back, telling the owner through onChosen.
 * Being complete is final: from then on Select can't light the piece up.
 */
#include "game/events/collection_offers/offer_piece_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "game/common/pieces/piece_offer.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(OfferPieceView)

void OfferPieceView::OnCreated() {
  button->onClick.Add(this, [this] {
    // The state changes first, so onChosen can read the new one from IsSelected. It is called for
    // a complete piece too, which stays unselected.
    Select(!isSelected_);
    if (onChosen) onChosen();
  });
  buttonTip->onClick.Add(this, [] {
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_DynamicOffer_Tip_001"));
  });
  buttonDetail->onClick.Add(this, [this] { PieceOffer::ShowInfo(piece_.reward->ID()).Forget(); });
}

void OfferPieceView::Show(const PickOffer::Piece& piece, bool isBought) {
  piece_ = piece;
  LoadIcon(*rewardView->GetInChildren<LoadableImage>(true), piece.reward->propConfig());
  Select(false);
  if (isBought) SetComplete();
}

void OfferPieceView::Select(bool isSelected) {
  if (isComplete_) isSelected = false;
  isSelected_ = isSelected;
  for (const Ref<SceneObject>& part : {bg_select, tick, selectLight}) part->SetActive(isSelected);
  bg_normal2->SetActive(!isSelected);
  buttonDetail->Owner()->SetActive(isSelected && IsDressAsset(piece_.reward->GetCategory()));
  if (!isComplete_) Owner()->Get<Animator>()->Play(isSelected ? "select" : "standby");
}

void OfferPieceView::SetComplete() {
  // A second call does nothing. The flag is set before Select, which therefore skips "standby" and
  // leaves the animator to "complete".
  if (std::exchange(isComplete_, true)) return;
  Select(false);
  completeView->SetActive(true);
  buttonTip->Owner()->SetActive(true);
  Owner()->Get<Animator>()->Play("complete");
}

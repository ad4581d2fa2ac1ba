/*
 * Lets her choose pieces of an offer, shows what they cost together and sells them. Fill binds the
 * panel to the offer and gives each piece a view; from then on a choice, a return from trying on
 * or a purchase leads to ShowPrice, which reads the selection from the views. What a price is and
 * how it is paid is left to the derived popups. isSelling_ holds back the end of the countdown
 * while Buy is at work, and Buy then closes the popup itself.
 */
#include "game/events/collection_offers/pick_offer_popup.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_offers/offer_piece_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/preview/try_on_button.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PickOfferPopup)

Task<> PickOfferPopup::Show(PickOfferModule& offer, std::string source) {
  const auto popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<PickOfferPopup>(Format("ui/{0}", offer.Form().popup));
  if (!popup) co_return;
  popup->Fill(offer, source);
  co_await popup->answer_.Task();
}

void PickOfferPopup::OnCreated() {
  closeBtn->onClick.Add<&PickOfferPopup::Leave>(this);
  maskBtn->onClick.Add<&PickOfferPopup::Leave>(this);
  BuyButton().onClick.Add(this, [this] { Buy().Forget(); });
  m_ButtonDressTry->onTry = [this] { popupResult = "try it"; };
  // Trying on deals in the ids of rewards, while Chosen() returns pack ids for the sale; the two
  // must not be mixed.
  m_ButtonDressTry->chosen = [this] {
    Ids dressIds;
    for (const Ref<OfferPieceView>& view : pieces_)
      if (view->IsSelected()) dressIds.push_back(view->Piece().reward->ID());
    return dressIds;
  };
  m_ButtonDressTry->onBack = [this](const Ids& kept) { Choose(kept); };
}

void PickOfferPopup::Fill(PickOfferModule& offer, const std::string& source) {
  if (!offer.IsActive()) return ClosePanel();  // it has ended while this was loading
  offer_ = &offer;
  source_ = source;
  popupOpenType = source == "auto" ? "auto" : "requiredClick";
  const PickOffer& shown = *offer.Current();
  ShowOffer(shown);

  RewardList goods;
  for (const PickOffer::Piece& piece : shown.Pieces()) goods.push_back(piece.reward);
  pieces_.clear();
  // The places are children of items and are reused: with six places and four pieces the last two
  // are hidden. There must be at least as many places as pieces.
  for (std::size_t i = 0; i < items->Children().size(); ++i) {
    SceneObject& place = *items->Children()[i];
    place.SetActive(i < goods.size());
    if (i >= goods.size()) continue;
    const PickOffer::Piece& piece = shown.Pieces()[i];
    const Ref<OfferPieceView> view = place.Get<OfferPieceView>();
    view->Show(piece, offer.IsBought(piece));
    view->onChosen = [this] { ShowPrice(); };
    pieces_.push_back(view);
  }
  m_ButtonDressTry->Offer(shown.Row().CollectionID, goods);

  GameTimeText& time = *m_TextTime->GetInChildren<GameTimeText>(true);
  time.OnTimeEndAction = [this] {
    // During a purchase the popup has to stay for its outcome, so the end is merely noted and Buy
    // acts on it.
    isOver_ = true;
    if (!isSelling_) Leave();
  };
  time.SetCountDown(shown.endTime());
  ShowPrice();
}

PickOfferPopup::Ids PickOfferPopup::Chosen() const {
  Ids packIds;
  for (const Ref<OfferPieceView>& view : pieces_)
    if (view->IsSelected()) packIds.push_back(view->Piece().packId);
  return packIds;
}

void PickOfferPopup::Choose(const Ids& dressIds) {
  for (const Ref<OfferPieceView>& view : pieces_) {
    const bool isKept = std::ranges::find(dressIds, view->Piece().reward->ID()) != dressIds.end();
    // What is hers already keeps its state, and a view that is as it should be isn't selected
    // anew.
    if (!view->IsComplete() && view->IsSelected() != isKept) view->Select(isKept);
  }
  ShowPrice();
}

void PickOfferPopup::ShowPrice() {
  if (!offer_) return;  // it closes again
  const Ids chosen = Chosen();
  // With nothing chosen, ShowPriceOf isn't asked at all, so derived popups get at least one pack
  // id.
  const bool hasPrice = !chosen.empty() && ShowPriceOf(chosen);
  BuyButton().Owner()->SetActive(hasPrice);
  m_IAPDisable->SetActive(!hasPrice);
  m_TextTip->SetText(GameMultilingualModule::GetLocalizationText(TextFor(hasPrice), offer_->CountLeft()));
}

// One purchase at a time: its price, and what she lacks for it, belong to what she had chosen then.
Task<> PickOfferPopup::Buy() {
  const Ids chosen = Chosen();
  // An empty choice returns before the exchange, or isSelling_ would stay set and block later
  // purchases.
  if (chosen.empty() || std::exchange(isSelling_, true)) co_return;
  const Ref<PickOfferPopup> self = this;
  const RewardList bought = co_await Sell(chosen);
  // Paying may outlast the popup; self tells whether it is still there before members are used.
  if (!self || IsDying()) co_return;
  if (!bought.empty()) {
    SetResult("buy");
    for (const Ref<OfferPieceView>& view : pieces_)
      if (offer_->IsBought(view->Piece())) view->SetComplete();
    ShowPrice();
    co_await MultiplyRewardPop::Show(
        bought, {.GetSourcePositionFunc = [self](const GameReward& reward) -> SceneObject* {
                   if (self)
                     for (const Ref<OfferPieceView>& view : self->pieces_)
                       if (view->Piece().reward->ID() == reward.ID()) return view->rewardView.Get();
                   return nullptr;
                 },
                 .hidesSource = false})
        .Ended();
    if (!self || IsDying()) co_return;
  }
  isSelling_ = false;
  // Either the countdown ended meanwhile, or this purchase left so few pieces that Give ended the
  // run.
  if (isOver_ || !offer_->IsActive()) co_return Leave();
  ShowPrice();
}

void PickOfferPopup::Leave() { Answer(true); }

bool PickOfferPopup::OnBackButtonPress() {
  Leave();
  return true;
}

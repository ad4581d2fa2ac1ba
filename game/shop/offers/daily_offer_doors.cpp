// The ways to the daily offers: popups and a button at home, and the pieces in them wherever clothes are shown.
#include "game/common/analytics/mission_attempt.h"
#include "game/common/home_doors.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"

// The module is looked up at each call, so the doors registered below before the game has started
// hold no reference to it.
static DailyOffers& Offers() { return GameEntry::GetModule<ShopModule>().DailyOffers(); }

// The timer call comes first, before EndDate() is read for the popup's clock. The card is counted
// as shown before the popup opens, so NextUnseen() passes over it from then on. The task ends when
// the popup is closed.
static Task<> Show(Ref<ShopItemBigCard> offer, std::string source, OfferTurn turn = {},
                   std::string name = {}) {
  offer->StartTimerIfNeed();
  Offers().CountShown(*offer);
  co_await ShopOfferPopup::Show(offer, "ui/" + offer->Offer().popup, offer->EndDate(), source, turn,
                                {.shop = name, .reason = name});
}

// The next of them that she hasn't seen, or all, when she asks for them.
static Task<PopupShowResult> ShowOffers(std::string source) {
  // An automatic opening shows one card at most and leaves the others for later ones. Any other
  // source goes through up to three.
  if (source == "auto") {
    if (const Ref<ShopItemBigCard> next = Offers().NextUnseen()) co_await Show(next, source);
    co_return PopupShowResult::Ended;
  }
  const DailyOffers::Cards offers = Offers().LeastSeenFirst();
  // The list is fixed before the loop, so the counts that Show() raises don't reorder it. Waiting
  // for each popup keeps them one after the other: three offers get the turns 1/3, 2/3 and 3/3.
  for (std::size_t i = 0; i < offers.size(); ++i) co_await Show(offers[i], source, {i + 1, offers.size()});
  co_return PopupShowResult::Ended;
}

static Task<PopupShowResult> ShowNextOffer() {
  // Asked beforehand, so that the door isn't opened when nothing unseen is left.
  if (!Offers().NextUnseen()) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open("DailyOffer");
}
static const bool areOthersRegistered = Registry<HomePopup>::Add({"Special_Deal_InActive", ShowNextOffer}) &&
                                        Registry<HomePopup>::Add({"Special_Offer_InActive", ShowNextOffer});

Task<> DailyOffers::ShowWhenever(Ref<ShopItemBigCard> offer, std::string source, std::string name) {
  if (!offer->IsExpired()) co_return co_await Show(offer, source, {}, name);
  // The card itself carries this flag, so it has to be taken back after the popup, or the card
  // would go on ignoring its time. The empty end date leaves the popup without a clock. This path
  // neither starts the timer nor counts the card as shown.
  offer->_ignoreTimeExpired = true;
  co_await ShopOfferPopup::Show(offer, "ui/" + offer->Offer().popup, {}, source, {},
                                {.shop = name, .reason = name})
      .Ended();
  offer->_ignoreTimeExpired = false;
}

// IsSelling() has already found a card for this piece, so the offer below isn't null. True is
// returned at once, while the popup still runs by itself.
static bool ShowOfferOf(std::string_view dressId) {
  if (!Offers().IsSelling(dressId)) return false;
  const Ref<ShopItemBigCard> offer = Offers().FindByDress(dressId);
  const bool isDressing = GameStateMgr::Instance().CurState == GameStateType::Dressup;
  if (isDressing)
    SendUIInteraction("button", "iap_locked_item", "requiredClick", AnalyticsKey::SceneLocation(),
                      {{"mission_id", MissionAttempt::Current().id}});
  else
    SendUIInteraction("icon", offer->Offer().id, "click");
  DailyOffers::ShowWhenever(offer, "requiredClick", isDressing ? "daily_offer_dressup" : "").Forget();
  return true;
}

// Asking isOn is more than a question: GetShopItems(1) also calls StartTimerIfNeed() on the card
// it returns.
static const bool hasDoor = HomeDoors::Register(
    {.name = "DailyOffer",
     .isOn = [] { return !Offers().GetShopItems(1).empty(); },
     .open = &ShowOffers,
     .isKnown = [] { return &ShopSaveData::Read().dailyOfferMapButtonFlied; },
     .popup = "Exclusive_Pack_InActive",
     .introduce = &ShowNextOffer,
     .pieces = {.isActive = [](std::string_view dressId) { return Offers().IsSelling(dressId); },
                .showPopup = &ShowOfferOf,
                .isHidingPieces = true,
                .isListedIfWished = true},
     .report = "daily_offer",
     .source = "requiredClick"});

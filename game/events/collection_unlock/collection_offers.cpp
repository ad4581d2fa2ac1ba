/*
 * Brings offers for collections she hasn't completed onto the screen, by a tap or by themselves at
 * home. Several collections go through the multi panel first, and the first one it hands back gets
 * a single panel; one alone goes straight there. The functions return true if something was shown,
 * so that a caller can fall back on something else or count a sale. At the end the file registers
 * its popups and its door with the home screen, and the door leads back to ShowNew.
 */
#include "game/events/collection_unlock/collection_offers.h"

#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/events/collection_unlock/collection_unlock_multi_panel.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"
#include "game/events/collection_unlock/collection_unlock_single_panel.h"
#include "game/missions/mission_manager.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"

static CollectionUnlockPopModule& Module() { return GameEntry::GetModule<CollectionUnlockPopModule>(); }

Task<bool> CollectionOffers::ShowNew(std::string openType) {
  // Expired offers go first, or they would still be among the offered ones.
  Module().DropExpired();
  CollectionUnlockPopModule::Ids collections = Module().Offered();
  if (collections.empty()) co_return false;
  // All of them are marked before the panel opens, because its answer replaces the list below.
  Module().MarkSeen(collections);
  if (collections.size() > 1)
    collections =
        co_await CollectionUnlockMultiPanel::Show(CollectionUnlockMultiPanel::path, collections, openType);
  // An empty answer from the multi panel means that no single one follows.
  if (!collections.empty())
    co_await CollectionUnlockSinglePanel::Show(CollectionUnlockSinglePanel::path, collections.front(),
                                               Module().EndOf(collections.front()), openType);
  co_return true;
}

Task<bool> CollectionOffers::ShowRest() {
  CollectionUnlockPopModule::Ids collections = Module().Begun();
  if (collections.empty()) co_return false;
  if (collections.size() > 1)
    collections = co_await CollectionUnlockMultiPanel::Show(CollectionUnlockMultiPanel::pathOfRest,
                                                            collections, "auto");
  if (!collections.empty())
    co_await CollectionUnlockSinglePanel::Show(CollectionUnlockSinglePanel::pathOfRest, collections.front(),
                                               {}, "auto");
  // Cleared after the panels have closed, so that the same rest doesn't come again; the early
  // return above has nothing to clear.
  Module().ClearBegun();
  co_return true;
}

Task<bool> CollectionOffers::ShowOne(std::string collection, std::string openType) {
  // If she lacks nothing of the collection there is nothing to sell, and false lets
  // OfferWhatWasLent try the daily offers.
  if (CollectionUnlockPopModule::MissingOf(collection).empty()) co_return false;
  co_await CollectionUnlockSinglePanel::Show(CollectionUnlockSinglePanel::path, collection, {}, openType);
  co_return true;
}

Task<> CollectionOffers::ShowForDebugging(std::size_t pieces, bool isSeveral) {
  CollectionUnlockPopModule::Ids collections;
  for (const auto& [id, row] :
       StaticDataService<CollectionUnlockPopConfigJson>::Instance().GameData.collectionUnlockPopConfig)
    if (collections.size() < 2) collections.push_back(id);
  // A static value that the panels share: it has to stay set until they have closed, and goes back
  // to 0 afterwards so that later panels aren't affected.
  CollectionUnlockPanel::pieces = pieces;
  if (isSeveral)
    co_await CollectionUnlockMultiPanel::Show(CollectionUnlockMultiPanel::path, collections, "requiredClick");
  else
    co_await ShowOne(collections.front(), "requiredClick");
  CollectionUnlockPanel::pieces = 0;
}

// ---- at home

static Task<PopupShowResult> Introduce() {
  if (!Module().IsDueByItself()) co_return PopupShowResult::NotShow;
  Module().DropExpired();
  // Marked before looking at what is offered, so this turn is used up even if nothing is left
  // after the expired ones have gone.
  Module().MarkCameByItself();
  co_return Module().Offered().empty() ? PopupShowResult::NotShow
                                       : co_await HomeDoors::Open("CollectionUnlockPop");
}

static Task<PopupShowResult> ShowRestByItself() {
  // MaySell is asked first: ShowRest would already open panels and clear what was begun. The sale
  // is counted after something has really been shown.
  if (!HomePopups::MaySell() || !co_await CollectionOffers::ShowRest()) co_return PopupShowResult::NotShow;
  HomePopups::CountSale();
  co_return PopupShowResult::Ended;
}
HOME_POPUP("CollectionPurchase", ShowRestByItself)

// What the collection's own offer doesn't sell may be in a daily one.
static Task<bool> OfferWhatWasLent(std::string collection) {
  if (co_await CollectionOffers::ShowOne(collection, "auto")) co_return true;
  const Ref<ShopItemBigCard> offer =
      GameEntry::GetModule<ShopModule>().DailyOffers().FindByCollection(collection);
  if (!offer) co_return false;
  co_await DailyOffers::ShowWhenever(offer, "auto");
  co_return true;
}

// She has just seen herself in it: it comes even after another offer.
static Task<PopupShowResult> ShowWhatWasLent() {
  // Taking the id also empties it, so one selfie mission leads to one attempt, even when neither
  // offer has anything for her.
  const std::string collection =
      std::exchange(GameEntry::GetModule<MissionManager>().LastSelfieMissionCollectionId, {});
  if (collection.empty() || !co_await OfferWhatWasLent(collection)) co_return PopupShowResult::NotShow;
  HomePopups::CountSale();
  co_return PopupShowResult::Ended;
}
HOME_POPUP("SelfieMissionOffer", ShowWhatWasLent)

static Task<PopupShowResult> Open(std::string source) {
  // She has tapped the door, so when there is nothing new she gets a popup that says so instead of
  // no response.
  if (!co_await CollectionOffers::ShowNew(std::move(source)))
    co_await HomePopups::UntilClosed("ui/CollectionUnlockNonePop");
  co_return PopupShowResult::Ended;
}

// The initializer of this static registers the door while the program starts. The module is
// therefore asked inside the functions, when they are called, and not here. isKnown hands out the
// address of the flag itself, so HasButton() must return a reference to something that lasts.
static const bool hasDoor = HomeDoors::Register({.name = "CollectionUnlockPop",
                                                 .isOn = [] { return Module().HasOffer(); },
                                                 .open = &Open,
                                                 .isKnown = [] { return &Module().HasButton(); },
                                                 .popup = "CollectionUnlockPop_InActive",
                                                 .introduce = &Introduce,
                                                 .hasDot = [] { return Module().HasDot(); },
                                                 .report = "collection_offer",
                                                 .source = "requiredClick"});

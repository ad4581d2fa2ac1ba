#include "game/events/collection_unlock/collection_offers.h"

#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/events/collection_unlock/collection_unlock_multi_panel.h"
#include "game/events/collection_unlock/collection_unlock_panel.h"
#include "game/events/collection_unlock/collection_unlock_single_panel.h"
#include "game/missions/mission_manager.h"
#include "game/ui/panels/ui_manager.h"

static CollectionUnlockPopModule& Module() { return GameEntry::GetModule<CollectionUnlockPopModule>(); }

Task<bool> CollectionOffers::ShowNew(std::string openType) {
  Module().DropExpired();
  CollectionUnlockPopModule::Ids collections = Module().Offered();
  if (collections.empty()) co_return false;
  Module().MarkSeen(collections);
  if (collections.size() > 1)
    collections =
        co_await CollectionUnlockMultiPanel::Show(CollectionUnlockMultiPanel::path, collections, openType);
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
  Module().ClearBegun();
  co_return true;
}

Task<bool> CollectionOffers::ShowOne(std::string collection, std::string openType) {
  if (CollectionUnlockPopModule::MissingOf(collection).empty()) co_return false;
  co_await CollectionUnlockSinglePanel::Show(CollectionUnlockSinglePanel::path, collection, {}, openType);
  co_return true;
}

Task<> CollectionOffers::ShowForDebugging(std::size_t pieces, bool isSeveral) {
  CollectionUnlockPopModule::Ids collections;
  for (const auto& [id, row] :
       StaticDataService<CollectionUnlockPopConfigJson>::Instance().GameData.collectionUnlockPopConfig)
    if (collections.size() < 2) collections.push_back(id);
  CollectionUnlockPanel::pieces = pieces;
  if (isSeveral)
    co_await CollectionUnlockMultiPanel::Show(CollectionUnlockMultiPanel::path, collections, "requiredClick");
  else
    co_await ShowOne(collections.front(), "requiredClick");
  CollectionUnlockPanel::pieces = 0;
}

// ---- at home

static Task<PopupShowResult> ShowNewByItself() {
  if (!Module().IsDueByItself()) co_return PopupShowResult::NotShow;
  Module().DropExpired();
  const bool hasOffer = !Module().Offered().empty();
  Module().MarkCameByItself(hasOffer);
  if (!hasOffer) co_return PopupShowResult::NotShow;
  co_await CollectionOffers::ShowNew("auto");
  co_await MapButtons::Refresh("CollectionUnlockPop");  // it flies to its place
  co_return PopupShowResult::Ended;
}
HOME_POPUP("CollectionUnlockPop_InActive", ShowNewByItself)

static Task<PopupShowResult> ShowRestByItself() {
  co_return co_await CollectionOffers::ShowRest() ? PopupShowResult::Ended : PopupShowResult::NotShow;
}
HOME_POPUP("CollectionPurchase", ShowRestByItself)

// She has just seen herself in it.
static Task<PopupShowResult> ShowWhatWasLent() {
  const std::string collection =
      std::exchange(GameEntry::GetModule<MissionManager>().LastSelfieMissionCollectionId, {});
  if (collection.empty()) co_return PopupShowResult::NotShow;
  co_return co_await CollectionOffers::ShowOne(collection, "auto") ? PopupShowResult::Ended
                                                                   : PopupShowResult::NotShow;
}
HOME_POPUP("SelfieMissionOffer", ShowWhatWasLent)

static Task<> ShowByTap() {
  SendUIInteraction("icon", "collection_offer", "click");
  if (!co_await CollectionOffers::ShowNew("requiredClick"))
    GameEntry::GetModule<UIManager>().OpenUI("ui/CollectionUnlockNonePop").Forget();
}

static const bool isButtonRegistered =
    MapButtons::Register({.name = "CollectionUnlockPop",
                          .path = [] { return std::string("ui/CollectionUnlockMapButton"); },
                          .isDue = [] { return Module().HasButton(); },
                          .onClick = [] { ShowByTap().Forget(); },
                          .hasDot = [] { return Module().HasDot(); },
                          .isNew = [] { return Module().isButtonNew; },
                          .markSeen = [] { Module().isButtonNew = false; }});

/*
 * Sells a pack beside the running festival and gives her a further piece with it. Current() picks
 * the offer and turns null once it is bought or the festival is over; the door to the popup, the
 * marks on clothes and the card all ask it, so they end together. The purchase takes its own path:
 * Follow hooks OnPurchased to the packs, which grants the piece and saves the purchase, while the
 * popup only shows her what she has got.
 */
#include "game/events/festival/festival_special_offer.h"

#include "engine/base/type_info.h"
#include "engine/scene/component.h"
#include "game/common/home_doors.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/festival/festival_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_transaction.h"

REGISTER_TYPE(FestivalSpecialOfferConfig)
TABLE_HOLDER(FestivalSpecialOfferConfigJson)
REGISTER_TYPE(FestivalSpecialOfferItemSaveData)
REGISTER_TYPE(FestivalSpecialOfferSaveData)

static constexpr const char *packs = "FestivalSpecialOffer", *report = "thematic_event_special_offer";

static FestivalModule& Festivals() { return GameEntry::GetModule<FestivalModule>(); }
static const FestivalSpecialOfferSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().festivalSpecialOfferSaveData;
}
// Makes the entry when there is none, with both flags false. IsKnown relies on this.
static FestivalSpecialOfferItemSaveData& Edit(const std::string& offer) {
  return GameEntry::GetModule<StorageManager>().Edit().festivalSpecialOfferSaveData->Dict[offer];
}
static const auto& Offers() {
  return StaticDataService<FestivalSpecialOfferConfigJson>::Instance().GameData.festivalSpecialOfferConfig;
}

// ---- the offer

const FestivalSpecialOfferConfig* FestivalSpecialOffer::Current() {
  if (!Festivals().IsActive()) return nullptr;
  const FestivalSpecialOfferConfig* offer = Offers().Find(Festivals().CurEvent()->Config().specialOfferId);
  const FestivalSpecialOfferItemSaveData* saved = offer ? Read().Dict.Find(offer->id) : nullptr;
  // An offer without a saved entry counts as not bought yet.
  return saved && saved->isPurchased ? nullptr : offer;
}

ShopItem* FestivalSpecialOffer::Pack() {
  return Current() ? GameEntry::GetModule<ShopModule>().GetShopItemById(Current()->ShopId) : nullptr;
}

// Builds the list anew at each call and grants nothing: that is left to DoReward in OnPurchased.
// So the popup and the card can call it just to show the piece.
RewardList FestivalSpecialOffer::Extra(const FestivalSpecialOfferConfig& offer) {
  if (offer.AdditionalReward.empty()) return {};
  return GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store,
                                                              {{offer.AdditionalReward, 1}});
}

static void OnPurchased(const ShopPurchaseResult& result) {
  if (!result.success) return;
  // Searches all offers by the pack that was bought, and doesn't ask Current(): a result that
  // arrives after the festival has ended still brings its piece.
  for (const auto& [id, offer] : Offers()) {
    if (offer.ShopId != result.shopItem->PackID()) continue;
    const RewardList extra = FestivalSpecialOffer::Extra(offer);
    GameEntry::GetModule<RewardModule>().DoReward(extra);
    Edit(id).isPurchased = true;
    SendWithPurchase(result, extra);
  }
}

void FestivalSpecialOffer::Follow() {
  // Reaches the packs that the shop has in this group at the time of the call, so the shop must
  // have them by then.
  if (const ShopModule::Items* items = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(packs))
    for (const Ref<ShopItem>& pack : *items) pack->OnPurchaseResultAction.Add(&OnPurchased);
}

// ---- the way to it

static Task<PopupShowResult> Show(std::string source) {
  // Both are fetched before the wait and kept, since Current() is null after a purchase and
  // couldn't name the offer any more. Pack() is null whenever Current() is, so the test of pack
  // covers offer too.
  const FestivalSpecialOfferConfig* offer = FestivalSpecialOffer::Current();
  const Ref<ShopItem> pack = FestivalSpecialOffer::Pack();
  if (!pack) co_return PopupShowResult::NotShow;
  co_await ShopOfferPopup::Show(pack, "ui/Festival/Festival_SpecialOfferPopup",
                                Festivals().CurEvent()->endTime(), std::move(source), {},
                                {.shop = report, .reason = report});
  // The save decides whether she bought it, not the way the popup was closed. The piece is hers
  // already, from OnPurchased.
  const FestivalSpecialOfferItemSaveData* saved = Read().Dict.Find(offer->id);
  if (saved && saved->isPurchased) co_await ClothRewardPopup::OpenAsync(FestivalSpecialOffer::Extra(*offer));
  co_return PopupShowResult::Ended;
}

static const bool* IsKnown() {
  const FestivalSpecialOfferConfig* offer = FestivalSpecialOffer::Current();
  if (!offer) return nullptr;
  // The entry is made first, because the result points to the flag inside it. Null is kept for the
  // case that there is no offer.
  if (!Read().Dict.Find(offer->id)) Edit(offer->id);
  return &Read().Dict.Find(offer->id)->isButtonFlyPlayed;
}

static bool IsSelling(std::string_view id) {
  const FestivalSpecialOfferConfig* offer = FestivalSpecialOffer::Current();
  // A piece belongs to the offer when its collection is the one the offer names. Without an offer
  // the dress isn't even looked up, and the answer is false.
  const PropItemConfig_Dress* dress =
      offer ? GameEntry::GetModule<GamePropManager>().GetDressConfigById(id) : nullptr;
  return dress && dress->collectionId == offer->CollectionId;
}

// Registered while the program starts, when no festival can be asked yet. So the state, the end
// and the kind are given as functions that look them up at each call.
static const bool hasDoor = HomeDoors::Register(
    {.name = "FestivalSpecialOffer",
     .isOn = [] { return bool(FestivalSpecialOffer::Pack()); },
     .open = &Show,
     .isKnown = &IsKnown,
     .popup = "FestivalSpecialOfferPopup",
     .endTime = [] { return Festivals().CurEvent() ? Festivals().CurEvent()->endTime() : DateTime(); },
     .kind = [] { return Festivals().Kind(); },
     .pieces = {.isActive = &IsSelling},
     .report = report});

// ---- its card

class FestivalOfferExtra : public Component {  // the piece that comes with the pack
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override {
    const FestivalSpecialOfferConfig* offer = FestivalSpecialOffer::Current();
    const RewardList extra = offer ? FestivalSpecialOffer::Extra(*offer) : RewardList();
    // Extra() holds one piece at most, so the first is the whole of it. With none, the card hides
    // its own object; this is decided once, when it is created.
    if (!extra.empty()) Owner()->GetInChildren<GameRewardItemView>()->InitUI(extra.front());
    Owner()->SetActive(!extra.empty());
  }
};
REGISTER_TYPE(FestivalOfferExtra)

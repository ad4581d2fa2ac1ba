/*
 * Sells the jewels of one birthstone run for gems, on top of the choosing and giving that
 * PickOfferModule does. AllRows, Read and Edit hand the base its table and its saved record.
 * CostOf prices a choice by what she has not bought yet; Buy takes that sum, then gives the
 * jewels, then reports them, in that order.
 */
#include "game/events/collection_offers/birthstone_offer.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/analytics/transaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(BirthstoneOfferConfig)
TABLE_HOLDER(BirthstoneOfferConfigJson)
REGISTER_TYPE(BirthstoneOfferSaveData)
GAME_MODULE(BirthstoneOfferModule)

static constexpr CollectionOfferForm form = {.type = GameEventType::Birthstone,
                                             .feature = FeatureID::Birthstone,
                                             .name = "BirthstoneOffer",
                                             .popup = "BirthstoneOffer_ActivityPopup",
                                             .collectionTitle = "txt_Wardrobe_Title_Birthstone",
                                             .report = "BirthstoneIcon"};

// This runs during static initialisation, so the module is fetched inside the lambda, when
// somebody asks for it. The && adds the second entry only if the first registration returned true.
static const bool hasDoors = CollectionOfferDoors<BirthstoneOfferModule>::Register(form) &&
                             Registry<FirstRun>::Add({[]() -> IEventFirstTimeHandle& {
                               return GameEntry::GetModule<BirthstoneOfferModule>();
                             }});

static const bool areJudged = Registry<MomentJudge>::Add(
    {[](StorageData& document, SavedMoments& moments) { document.birthstoneOfferData->Judge(moments); }});

BirthstoneOfferModule::BirthstoneOfferModule() : PickOfferModule(form) {}

const PickOfferSaveData& BirthstoneOfferModule::Read() const {
  return *GameEntry::GetModule<StorageManager>().StorageData().birthstoneOfferData;
}
PickOfferSaveData& BirthstoneOfferModule::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().birthstoneOfferData;
}

std::vector<const PickOfferConfig*> BirthstoneOfferModule::AllRows() const {
  std::vector<const PickOfferConfig*> rows;
  // The binding is a reference, so &row points into the static table and not at a copy that ends
  // with the loop.
  for (const auto& [id, row] :
       StaticDataService<BirthstoneOfferConfigJson>::Instance().GameData.birthstoneOfferConfig)
    rows.push_back(&row);
  return rows;
}

// Until her level is high enough the first date is the largest there is, so it can't be reached.
DateTime BirthstoneOfferModule::FirstDate() const {
  return GameEntry::GetModule<GameEventManager>().IsEnoughLevelForActivity2Open() ? GetFirstActivityEndTime()
                                                                                  : DateTime::Largest();
}

// Zero means that no gem price applies: the dress is unknown, is priced by another function, or
// costs another currency.
int BirthstoneOfferModule::PriceOf(const GameReward& jewel) {
  const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(jewel.ID());
  if (!dress || dress->priceFunc != PriceFunc::BirthStoneOffer) return 0;
  const std::optional<Price> price = ::PriceOf(dress->collectionUnlockMultiPrice);
  return price && price->currency == PropID::HardCurrency ? price->count : 0;
}

Price BirthstoneOfferModule::CostOf(const std::vector<std::string>& packIds) const {
  Price cost{.currency = std::string(PropID::HardCurrency)};
  // Bought pieces and ids that the current offer doesn't hold add nothing. With jewels of 100, 150
  // (bought) and 250 the sum is 350; without a current offer it stays 0.
  for (const std::string& packId : packIds)
    if (const PickOffer::Piece* piece = Current() ? Current()->FindPiece(packId) : nullptr;
        piece && !IsBought(*piece))
      cost.count += PriceOf(*piece->reward);
  return cost;
}

static void Report(const RewardList& jewels, const Price& cost, bool isTried) {
  AnalyticsTransaction({.button = isTried ? "try it" : "popup_birthstone_offer",
                        .shop = "birthstone_offer",
                        .reason = Format("birthstone_offer_{0:000}", jewels.size())})
      .Add(jewels)
      .AddPrice(cost)
      .Tell();
}

RewardList BirthstoneOfferModule::Buy(const std::vector<std::string>& packIds, bool isTried) {
  // The cost is taken before Give, because CostOf leaves out what is already bought and the report
  // needs the sum she paid.
  const Price cost = CostOf(packIds);
  if (!Current() || !Pay({cost})) return {};
  RewardList jewels = Give(packIds);
  if (!jewels.empty()) Guarded("BirthstoneTransaction", [&] { Report(jewels, cost, isTried); });
  return jewels;
}

/*
 * Builds the analytics events for one action that changes what a player owns. Each Add looks an
 * item up, chooses the event by its category and stores a Change with its parameters; Tell() joins
 * every Change with the fields of the Deed and logs one event for each. Balances are read in Add,
 * not in Tell(), so the goods must have changed hands before Add is called. Give() keeps that
 * order: it hands the rewards out first and builds the transaction afterwards.
 */
#include "game/common/analytics/transaction.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/prop_analytics.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/wardrobe_save_data.h"

namespace {

constexpr const char *itemEvent = "item_transaction", *currencyEvent = "currency_transaction",
                     *boosterEvent = "booster_transaction", *packEvent = "iap_transaction";

// Empty for what is told by no event.
std::string EventOf(PropCategory category) {
  using enum PropCategory;
  if (IsDressAsset(category) || category == RoomDecoItem) return itemEvent;
  if (category == WardrobeBooster) return boosterEvent;
  const bool isCounted = IsPriceCurrency(category) || IsSpecialCurrency(category) || category == SkipAds ||
                         category == StylistPoint || category == WardrobePoint || category == Energy ||
                         category == RoomDecoKey;
  // The empty name makes Add skip the item silently, so whole reward lists can be passed without
  // sorting them first.
  return isCounted ? currencyEvent : "";
}

// Experience and wardrobe points are not counted as items in the bag: the first comes from
// StylistXpControl, the second from the saved wardrobe.
int Balance(const IPropItemConfig& currency) {
  if (currency.GetCategory() == PropCategory::StylistPoint)
    return GameEntry::GetModule<StylistXpControl>().GetXP();
  if (currency.GetCategory() == PropCategory::WardrobePoint)
    return GameEntry::GetModule<StorageManager>().StorageData().wardrobe->wardrobeAllExp;
  // Where the category has an id of its own, that one is counted, even if the item's id differs;
  // the item's id serves only for categories without one.
  const std::string_view id = GetPropId(currency.GetCategory());
  return GameEntry::GetModule<GamePropManager>().GetItemCount(id.empty() ? currency.ConfigId() : id);
}

// Themes follow a slash and are joined by underscores: "Dress_TieredBoho" with Romantic and Casual
// becomes "Dress_TieredBoho/Romantic_Casual". With no theme set, the slash is left out too.
std::string NameWithThemes(const PropItemConfig_Dress& dress) {
  std::string themes;
  for (const DressTag2 theme : {dress.tagB1, dress.tagB2})
    if (theme != DressTag2::None) themes += (themes.empty() ? "" : "_") + NameOf(theme);
  return themes.empty() ? dress.id : dress.id + "/" + themes;
}

void DescribePiece(GameAnalytics::Parameters& parameters, const PropItemConfig_Dress& dress,
                   const std::string& reason) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const PropBagData* owned = props.GetItemBagData(&dress);
  parameters["item_id"] = dress.id;
  // A piece without bag data is told with one star.
  parameters["star_number"] = owned ? owned->Star() : 1;
  parameters["item_name"] = NameWithThemes(dress);
  parameters["item_status"] = IsUpgradeEnable(dress.clothesType) ? "upgradable" : "simple";
  parameters["reason"] = reason;
  parameters["item_type"] = GetItemType(dress);
  // Level 0 leaves the parameter out instead of reporting a zero.
  if (const int level = GetLevelNumber(dress.rarity)) parameters["rarity_level"] = level;
  const std::string booster = WardrobeDefine::GetBoosterID(dress.clothesType);
  // Only clothes types that have a booster id carry its balance.
  if (!booster.empty()) parameters["booster_balance"] = props.GetItemCount(booster);
}

// Fills the same keys as DescribePiece, since both go into one event; the category and type from
// Kind() stand in for name and status, and the stars are always 0.
void DescribeFurniture(GameAnalytics::Parameters& parameters, const IPropItemConfig& piece,
                       const std::string& reason) {
  parameters["item_id"] = piece.ConfigId();
  parameters["star_number"] = 0;
  parameters["item_name"] = piece.Kind().category;
  parameters["item_status"] = piece.Kind().type;
  parameters["reason"] = reason;
  parameters["item_type"] = GetItemType(piece);
}

}  // namespace

// Gaps are filled here rather than in Tell(), so all changes share one id, and the location is the
// scene in which the transaction was created, even if another one is showing by the time it is
// told.
AnalyticsTransaction::AnalyticsTransaction(Deed deed) : deed_(std::move(deed)) {
  if (deed_.id.empty()) deed_.id = NewUniqueId();
  if (deed_.location.empty()) deed_.location = AnalyticsKey::SceneLocation();
}

AnalyticsTransaction& AnalyticsTransaction::Add(std::string_view id, int change,
                                                const std::string& ownReason) {
  const IPropItemConfig* item = GameEntry::GetModule<GameConfigManager>().GetItemConfig(id);
  const std::string event = item ? EventOf(item->GetCategory()) : "";
  // An unknown id or a category that no event tells of leaves the transaction as it was, and the
  // chain goes on.
  if (event.empty()) return *this;
  // The sign decides: -30 is a use, while 30 and also 0 count as collected.
  const std::string why = change < 0 ? AnalyticsKey::Reason_Use : AnalyticsKey::Reason_Collect;
  GameAnalytics::Parameters parameters;
  if (event == itemEvent) {
    parameters["item_delta"] = change;
    // The item event covers pieces to wear as well as furniture; the cast tells which of the two
    // this is.
    if (const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(item))
      DescribePiece(parameters, *dress, why);
    else
      DescribeFurniture(parameters, *item, why);
  } else if (event == boosterEvent) {
    parameters["booster_delta"] = change;
    parameters["booster_balance"] = GameEntry::GetModule<GamePropManager>().GetItemCount(item->ConfigId());
    parameters["booster_name"] = item->ConfigId();
    parameters["reason"] = why;
  } else {
    parameters["currency_delta"] = change;
    parameters["currency_balance"] = Balance(*item);
    parameters["currency_name"] = GetEventName(item->GetCategory());
    parameters["reason"] = why;
  }
  // The caller's reason is kept apart from the parameters: it goes out as "reason_extra", while
  // "reason" holds use or collect.
  changes_.push_back({event, std::move(parameters), ownReason});
  return *this;
}

AnalyticsTransaction& AnalyticsTransaction::Add(const RewardList& rewards) {
  for (const Ref<GameReward>& reward : rewards) {
    if (!reward) continue;
    // A gift pack is not told itself, only its contents. For other rewards both the reward and any
    // parts it has are added.
    if (!reward->IsGiftPack()) Add(reward->ID(), reward->Count());
    for (const RewardConfig& part : reward->giftPackProps()) Add(part.rewardId, part.count);
  }
  return *this;
}

AnalyticsTransaction& AnalyticsTransaction::AddPrice(const Price& price, const std::string& ownReason) {
  // Prices hold what is to be paid as a positive count: 30 is added as -30 and so told as a use.
  return Add(price.currency, -price.count, ownReason);
}

AnalyticsTransaction& AnalyticsTransaction::AddStorePack(const std::string& shopId,
                                                         const std::string& product,
                                                         const std::string& source) {
  // A store pack needs no lookup and has neither balance nor "reason"; Tell() relies on its event
  // name to leave "reason_extra" out as well.
  changes_.push_back(
      {packEvent, {{"shop_id", shopId}, {"button_source", source}, {"product_name", product}}, ""});
  return *this;
}

// The changes are kept afterwards, so a second call would log them all again.
void AnalyticsTransaction::Tell() const {
  for (const Change& change : changes_) {
    GameAnalytics::Parameters parameters{{"transaction_id", deed_.id},
                                         {"button_id", deed_.button},
                                         {"location_source", deed_.location},
                                         {"shop_name", deed_.shop}};
    if (change.event != packEvent)
      parameters["reason_extra"] = change.reason.empty() ? deed_.reason : change.reason;
    // Written after the shared fields, so that a change's own value wins if the names meet.
    for (const auto& [name, value] : change.parameters) parameters[name] = value;
    // The check for "reason" keeps `kind` out of store packs, which have none.
    if (!deed_.kind.empty() && parameters.contains("reason")) parameters["reason"] = deed_.kind;
    // The mission under way is looked up now, not when the transaction was created; if there is
    // none, the parameter is left out.
    const std::string& mission = deed_.mission.empty() ? MissionAttempt::Current().id : deed_.mission;
    if (!mission.empty()) parameters["mission_id"] = mission;
    GameAnalytics::LogEvent(change.event, std::move(parameters));
  }
}

RewardList Give(RewardList rewards, Deed deed) {
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  Guarded("Give", [&] { Tell(rewards, std::move(deed)); });
  return rewards;
}

void Tell(const RewardList& rewards, Deed deed) { AnalyticsTransaction(std::move(deed)).Add(rewards).Tell(); }

/*
 * Remembers what a player is about to acquire and which prices were shown for it, so that a
 * purchase that falls through can be logged as one event. Start opens an intention, the update
 * calls add prices to it, and Commit takes it out and reports it unless it succeeded. They share a
 * single static intention, so a new start drops the one before, prices included.
 */
#include "game/common/analytics/intention.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/prop_analytics.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/items/catalogue/game_config_manager.h"

namespace {

constexpr const char *currencyKind = "currency_transaction", *itemKind = "item_transaction",
                     *packKind = "iap_transaction", *boosterKind = "booster_transaction";

struct ShownPrice {
  std::string currency, kind, value;
};

struct Intention {
  std::string itemId, itemType, purpose, missionId, location;
  std::vector<ShownPrice> prices;
};
Intention& Current() {
  static Intention current;
  return current;
}

std::string Digits(double value) {
  std::string text = Format("{0:0.00}", value);
  while (text.ends_with('0')) text.pop_back();
  if (text.ends_with('.')) text.pop_back();
  return text;
}

// Each currency is recorded once, with the price that was shown first.
void Record(const std::vector<ShownPrice>& parts) {
  // Parts that are passed together become one entry: "coins" at 5 and "gems" at 2 give the
  // currency "coins, gems" with the value "5, 2".
  ShownPrice joined;
  const auto join = [](std::string& all, const std::string& part) {
    all += (all.empty() ? "" : ", ") + part;
  };
  for (const ShownPrice& part : parts) {
    join(joined.currency, part.currency);
    join(joined.kind, part.kind);
    join(joined.value, part.value);
  }
  std::vector<ShownPrice>& prices = Current().prices;
  // Compares the joined text, so "coins, gems" is recorded beside an earlier "coins", while a
  // second "coins" with another price is ignored. Without parts the currency is empty and nothing
  // is recorded.
  if (!joined.currency.empty() && std::ranges::count(prices, joined.currency, &ShownPrice::currency) == 0)
    prices.push_back(joined);
}

ShownPrice PriceOfProp(const AnalyticsDressUp::Cost& cost) {
  const std::string value = Digits(cost.count);
  if (cost.id.starts_with("Booster_")) return {cost.id, boosterKind, value};
  // Currencies are recognised by their prop id and logged under their event name; whatever matches
  // none of them counts as an item and keeps its id.
  for (const PropCategory currency :
       {PropCategory::SoftCurrency, PropCategory::HardCurrency, PropCategory::ContestCurrency})
    if (cost.id == GetPropId(currency)) return {GetEventName(currency), currencyKind, value};
  return {cost.id, itemKind, value};
}

}  // namespace

void AnalyticsDressUp::StartTransactionIntention(const std::string& itemId, const std::string& purpose) {
  RuntimeResetter::Register("AnalyticsDressUp", &ClearTransactionIntention);
  const IPropItemConfig* item = GameEntry::GetModule<GameConfigManager>().GetItemConfig(itemId);
  Current() = {.itemId = itemId,
               .itemType = item ? GetItemType(*item) : itemId,
               .purpose = purpose,
               .missionId = MissionAttempt::Current().id,
               .location = AnalyticsKey::SceneLocation()};
}

void AnalyticsDressUp::UpdateTransactionIntention(GameLockType lockType, double value) {
  // Prices of zero or less are left out, so an intention with no other price has nothing to report
  // at the commit.
  if (value <= 0) return;
  switch (lockType) {
    case GameLockType::SoftCurrency:
      return Record({{"coins", currencyKind, Digits(value)}});
    case GameLockType::HardCurrency:
      return Record({{"gems", currencyKind, Digits(value)}});
    case GameLockType::ContestCurrency:
      return Record({{"rubies", currencyKind, Digits(value)}});
    case GameLockType::Store:
      return Record({{"iap", packKind, Digits(value)}});
    // Other locks have no currency of their own here, so the lock's name stands in for it.
    default:
      return Record({{NameOf(lockType), itemKind, Digits(value)}});
  }
}

void AnalyticsDressUp::UpdateTransactionIntention(const std::vector<Cost>& costs) {
  std::vector<ShownPrice> parts;
  for (const Cost& cost : costs)
    if (cost.count > 0 && !cost.id.empty()) parts.push_back(PriceOfProp(cost));
  Record(parts);
}

void AnalyticsDressUp::UpdateStorePrice(const std::string& currency, double value) {
  if (value > 0) Record({{currency.empty() ? "iap" : currency, packKind, Digits(value)}});
}

void AnalyticsDressUp::CommitTransactionIntention(const std::string& result) {
  // Empties the shared intention whatever the result, so a second commit finds no prices and logs
  // nothing.
  const Intention intention = std::exchange(Current(), {});
  if (result == TRANSACTION_RESULT_SUCCESS || intention.prices.empty() || intention.itemId.empty()) return;
  // Only the price recorded first is reported, even when several ways to pay were shown.
  const ShownPrice& price = intention.prices.front();
  GameAnalytics::LogEvent("transaction_failed", {{"transaction_name", price.kind},
                                                 {"location", intention.location},
                                                 {"mission_id", intention.missionId},
                                                 {"transaction_purpose", intention.purpose},
                                                 {"reason", result},
                                                 {"item_id", intention.itemId},
                                                 {"item_type", intention.itemType},
                                                 {"currency", price.currency},
                                                 {"value", price.value}});
}

void AnalyticsDressUp::ClearTransactionIntention() { Current() = {}; }

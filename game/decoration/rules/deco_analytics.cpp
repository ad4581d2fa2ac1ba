/*
 * Turns what happens in the studios into analytics events. Unlocks, uses and moves are logged
 * directly with their fields, while purchases and income go through a transaction that is filled
 * first and sent by its closing Tell. Nothing is remembered here, so a caller that reports twice
 * is counted twice.
 */
#include "game/decoration/rules/deco_analytics.h"

#include "game/common/analytics/transaction.h"
#include "game/core/analytics/analytics_key.h"
#include "game/decoration/rules/deco_elements.h"

// A studio has no parent, so its own id fills all three fields.
void DecoAnalytics::SendUnlock(const DecoStudio& studio) {
  const std::string& id = studio.row->id;
  GameAnalytics::LogEvent("unlock_items", {{"placement", id}, {"parent_item", id}, {"location", id}});
}

// The name sent is the first category the place asks for, or its type when it asks for none. A
// place wanting two categories reports just the first.
void DecoAnalytics::SendUnlock(const DecoPlacement& placement) {
  const std::string& studio = placement.studio->row->id;
  const std::vector<std::string> wanted = SplitIds(placement.row->specificDecoCategory);
  GameAnalytics::LogEvent("unlock_items",
                          {{"placement", placement.row->id},
                           {"parent_item", studio},
                           {"location", studio},
                           {"type", placement.row->decoType},
                           {"item_name", wanted.empty() ? placement.row->decoType : wanted[0]}});
}

// `item_name` carries the category and `item_id` the piece itself; `type` is found by going from
// the category up to its type.
void DecoAnalytics::SendUse(const DecoItem& item, const DecoPlacement& placement, const char* how) {
  const std::string& studio = placement.studio->row->id;
  GameAnalytics::LogEvent("use_item", {{"item_name", item.category->row->id},
                                       {"parent_item", studio},
                                       {"type", item.category->type->row->id},
                                       {"item_id", item.row->id},
                                       {"placement", placement.row->id},
                                       {"use_type", how},
                                       {"location", studio}});
}

// It shares the event name with pieces; type "studio" and use type "room change" tell them apart,
// and no placement is sent.
void DecoAnalytics::SendRoomChange(const DecoStudio& studio) {
  const std::string& id = studio.row->id;
  GameAnalytics::LogEvent("use_item", {{"item_name", id},
                                       {"parent_item", id},
                                       {"type", "studio"},
                                       {"item_id", id},
                                       {"use_type", "room change"},
                                       {"location", id}});
}

// Without a destination nothing is logged; without a start the main scene stands in for it.
void DecoAnalytics::SendWay(const DecoStudio* from, const DecoStudio* to) {
  if (!to) return;
  GameAnalytics::LogEvent("scene_exit",
                          {{"scene_exit_location", from ? from->row->id : AnalyticsKey::Location_MainScene},
                           {"scene_enter_location", to->row->id}});
}

// The piece gained and the price paid go into one transaction, whose reason ends with the piece's
// id.
void DecoAnalytics::SendPurchase(const DecoItem& item, const Price& price) {
  AnalyticsTransaction({.button = "buy", .reason = "decoration_purchase_" + item.row->id})
      .Add(item.row->id, 1)
      .AddPrice(price)
      .Tell();
}

// `button` is passed on, so the same income can be told apart by where it was collected.
void DecoAnalytics::SendIncome(const std::string& currency, int count, const char* button) {
  AnalyticsTransaction({.button = button, .reason = "passive_income"}).Add(currency, count).Tell();
}

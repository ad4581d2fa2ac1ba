/*
 * Turns the steps of the treasure into analytics events. Board and field numbers become fixed
 * names, which the senders share so that a sweep and the find it leads to carry the same button
 * and location. Sweeps and boxes go out as item transactions, while a find is logged directly.
 */
#include "game/events/treasure/hidden_analytics.h"

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/common/analytics/transaction.h"
#include "game/items/catalogue/prop_id.h"

// Two digits at least: stage 3 gives "hidden_treasure_board_03".
std::string HiddenAnalytics::LocationOf(int stage) { return Format("hidden_treasure_board_{0:00}", stage); }
std::string HiddenAnalytics::BoxOf(int stage) { return Format("hidden_treasure_reward_{0:00}", stage); }

static std::string ButtonOf(HiddenField field) {
  // The code counts fields from 0, the reports from 1: column 0, row 4 becomes "board_001_005".
  return Format("board_{0:000}_{1:000}", field.x + 1, field.y + 1);
}

void HiddenAnalytics::SendSweep(int stage, HiddenField field, int brushes) {
  // The caller passes the price as a positive number; the minus makes it a loss.
  AnalyticsTransaction({.button = ButtonOf(field), .location = LocationOf(stage), .reason = "board_move"})
      .Add(PropID::Brush, -brushes)
      .Tell();
}

// It is no good of hers, so no transaction knows it.
void HiddenAnalytics::SendFind(int stage, HiddenField field, const HiddenThing& thing) {
  // The same fields as a transaction, filled in by hand, with a new id for each find.
  GameAnalytics::LogEvent("item_transaction", {{"transaction_id", NewUniqueId()},
                                               {"button_id", ButtonOf(field)},
                                               {"location_source", LocationOf(stage)},
                                               {"reason_extra", "uncover_hidden_treasure_board"},
                                               {"item_id", thing.config->id},
                                               {"item_name", thing.config->id},
                                               {"item_delta", 1},
                                               {"reason", "uncover"}});
}

void HiddenAnalytics::SendBox(int stage, const RewardList& rewards) {
  Tell(rewards, {.button = BoxOf(stage),
                 .location = LocationOf(stage),
                 .reason = "reward_ hidden_treasure_board"});  // with its blank: old reports have it
}

/*
 * Settle books her place and pays on the first call only; later calls return the same kept list,
 * even an empty one.
 */
#include "game/events/top_stylist/top_stylist_battle.h"

#include "game/core/basics/game_global_util.h"
#include "game/events/top_stylist/top_stylist_record.h"

const RewardList& TopStylistBattle::Settle() {
  if (!presents_)
    presents_ = TopStylistRecord::Finish(
        {.eventId = eventId, .battleId = config->id, .place = player->place, .end = GameGlobalUtil::Now()});
  return *presents_;
}

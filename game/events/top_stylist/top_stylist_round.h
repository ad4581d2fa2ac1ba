// A round of the evening show: she dresses against the clock, her rivals get ready, and all are judged on the stage.
#pragma once
#include "game/events/top_stylist/top_stylist_battle.h"

enum class TopStylistRoundEnd {
  Judged,
  Failed,  // she has left, or came back too late: the last place
  Left     // from the first round: there was no battle
};
Task<TopStylistRoundEnd> PlayTopStylistRound(Ref<TopStylistBattle> battle);

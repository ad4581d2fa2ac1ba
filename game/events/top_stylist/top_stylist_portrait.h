// The pictures of a stylist: she greets from her mirror, and looks out of her card.
#pragma once
#include "game/events/top_stylist/top_stylist_competitor.h"

struct TopStylistPortrait {
  static void TakeFace(TopStylistCompetitor& one);    // as she looks now
  static Task<> Take(Ref<TopStylistCompetitor> one);  // ends when both are there
};

// Her rivals of a battle: who they are, and what they wear in each round.
#pragma once
#include <string>
#include <vector>

#include "game/events/top_stylist/top_stylist_competitor.h"

struct TopStylistRoundConfig;

struct TopStylistRivals {
  static TopStylists Invite(int count);  // each with a name and a face of her own; nobody is there yet
  static Task<bool> Come(Ref<TopStylistCompetitor> rival);  // in her own clothes
  // Dresses all who are still in the battle, so that the player ends at `place`. `player` has her points already.
  static void Dress(const TopStylists& all, const TopStylistRoundConfig& round, int number, int place);
  static Task<> Change(TopStylists all);  // into what they wear in this round
  static void Leave(TopStylists& all);    // for good
};

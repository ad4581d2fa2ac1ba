// TopStylistBattle: the battle that she is in: its rounds, and who is on the stage. It lives from its start to her way home.
#pragma once
#include <optional>

#include "game/events/top_stylist/top_stylist_competitor.h"
#include "game/events/top_stylist/top_stylist_tables.h"
#include "game/items/rewards/reward_module.h"

class TopStylistBattleScene;
class TopStylistBattleView;
class TopStylistSearchOpponentView;

struct TopStylistBattle : Object {
  std::string eventId;
  const TopStylistBattleConfig* config = nullptr;
  TopStylistTables::Rounds rounds;
  const TopStylistWinRateConfig* rates = nullptr;

  TopStylists all;  // the player first
  Ref<TopStylistCompetitor> player;
  int round = 0;           // from 0
  float secondsLeft = 0;   // of the clock, when she was ready
  bool wasPaying = false;  // when the time of a round was up
  double clockEnd = 0;     // in real seconds since the start

  Ref<TopStylistSearchOpponentView> mirrors;  // until the first round begins
  Ref<TopStylistBattleScene> scene;           // of the round that has been judged last
  Ref<TopStylistBattleView> view;

  const TopStylistRoundConfig& Round() const { return *rounds[std::size_t(round)]; }
  bool IsLastRound() const { return round + 1 == int(rounds.size()); }
  int GoingOn() const { return IsLastRound() ? 1 : rounds[std::size_t(round) + 1]->competitors; }
  bool IsOver() const {
    return player->status == TopStylistCompetitor::Out || player->status == TopStylistCompetitor::Winner;
  }
  const RewardList& Settle();  // once: books her place, and pays its presents

 private:
  std::optional<RewardList> presents_;
};

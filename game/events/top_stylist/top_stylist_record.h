// TopStylistRecord: the rules behind what is saved of the evening show (top_stylist_save_data.h): which events and battles
// follow one another, when the next one can be played, and what a finished one brings.
#pragma once
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "game/events/top_stylist/top_stylist_save_data.h"
#include "game/events/top_stylist/top_stylist_tables.h"
#include "game/items/rewards/reward_module.h"

struct TopStylistOutcome {
  std::string eventId, battleId;
  int place = 0;  // from 0
  DateTime end;   // the wait for the next battle begins then
};

struct TopStylistRecord {
  static const TopStylistSaveData& Read();
  static TopStylistSaveData& Edit();
  static const TopStylistCurrentData* Event();      // that runs; null: none
  static const TopStylistNextBattleData* Battle();  // that she can play, or waits for; null: all are played

  // ---- events
  // Those of the tables, each once; then new ones of four battles, drawn from all. Empty: there are no battles.
  static std::string EventAfter(const std::string& eventId);
  static TopStylistTables::Battles BattlesOf(const TopStylistCurrentData& event);
  static void BeginEvent(const std::string& eventId, DateTime start, int minutes);
  static void EndEvent();
  static std::int64_t PlayedEver();  // battles, of all events

  // ---- battles
  static void EnterRound(const TopStylistRoundConfig& round, int index);
  static void EndWait();
  // Her presents, her place and the next battle are one change.
  static RewardList Finish(const TopStylistOutcome& outcome);
  // The game has ended in a battle: beyond its first round she has come last in it, else she can play it anew.
  static void SettleInterrupted();
};

// TopStylistCompetitor: one of those who stand on the stage, the player among them. Places count from 0.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "game/characters/role/role.h"
#include "game/items/scoring/mission_score.h"

class Texture;

struct TopStylistCompetitor : Object {
  // Out: she goes home after this round. Winner: nobody is left but her.
  enum Status { Waiting, InBattle, Out, Winner };

  bool isPlayer = false;
  bool hasLeft = false;  // the battle is over for everybody
  std::string id;        // of a rival: the person whose face she has
  std::string name;
  Ref<Role> role;
  std::shared_ptr<const Texture> face, greeting;  // of her card, of her mirror

  int place = -1;  // -1: nobody has been counted yet
  Status status = Waiting;
  int total = 0;                   // of all rounds that have been counted
  Dict<std::string, int> resting;  // what she wore, and in which round

  // ---- this round
  MissionScore score;
  std::vector<std::string> dressIds;
  bool isDressed = false;

  int TotalWithRound() const { return total + score.totalScore; }
  void BeginRound();
  void SubmitRound(int round, MissionScore points, std::vector<std::string> ids);  // from 1
  void CountRound();                                                               // once
 private:
  bool isCounted_ = true;
};

using TopStylists = std::vector<Ref<TopStylistCompetitor>>;

struct TopStylistRanking {
  // The highest first; among equals those who are still in the battle, then as they came.
  static TopStylists ByTotal(const TopStylists& all, int (*points)(const TopStylistCompetitor&));
  static void Refresh(const TopStylists& all);                // their places, by what has been counted
  static void SendHome(const TopStylists& all, int goingOn);  // all but the first ones
  static void MakeLast(TopStylistCompetitor& player, const TopStylists& all);  // and out
  static void Separate(const TopStylists& all);  // nobody ends with the same total
};

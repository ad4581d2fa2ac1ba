// TopStylistBotGenerator: dresses all rivals of a round, so that as many as wished end before the player. No two
// wear the same, and now and then somebody hasn't finished dressing at all.
#pragma once
#include "engine/base/dict.h"
#include "game/bots/ootd_bot_generator.h"

struct TopStylistRoundRequirement {
  struct BotInfo {
    std::string botId;
    int startScore = 0;                    // before this round
    std::set<std::string> excludeItemIds;  // what she wore in earlier ones
  };
  int playerFinalScore = 0;       // after this round
  int playerExpectedRanking = 0;  // how many rivals end before her
  float botNakedChance = 0;       // that one isn't dressed, from 0 to 1
  float expandFactor = ScoreRequirement().expandFactor;
  float leastApart = 0;  // so far from the player everybody stays, as a share of her points
  std::vector<BotInfo> botInfos;
};

struct TopStylistBotRequirement {
  std::vector<BasicRequirement> basics;
  ExcludeRequirement exclude;
  std::vector<DressTag1> bonusTags;
  TopStylistRoundRequirement roundRequirement;
};

struct TopStylistBotResult {
  struct BotInfo {
    int startScore = 0;
    OOTDBotResult botResult;  // without pieces and points: not dressed
    int FinalScore() const { return startScore + botResult.finalScore; }
  };
  BotResultStatus status = BotResultStatus::Success;  // the worst of all
  Dict<std::string, BotInfo> botInfos;                // by their ids
};

class TopStylistBotGenerator {
 public:
  bool Initialize(const BotDataModel& wardrobe);  // it must stay
  TopStylistBotResult GenerateBot(const TopStylistBotRequirement& requirement) const;
  static bool MetRandomChance(float chance);

 private:
  const BotDataModel* wardrobe_ = nullptr;
  OOTDBotGenerator subGenerator_;
};

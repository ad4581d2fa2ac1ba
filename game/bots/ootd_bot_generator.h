// OOTDBotGenerator: dresses one rival who scores just above or just below the player.
//
//   OOTDBotGenerator generator;
//   generator.Initialize(BotDataInitializer::DataModel());
//   const OOTDBotResult rival = generator.GenerateBot({.basics = {ToBotMultiRequirement(wish)},
//                                                      .exclude = FromRequirementConfigs({wish}),
//                                                      .bonusTags = {DressTag1::Cute},
//                                                      .score = {.benchmark = 640, .expectHigher = true}});
#pragma once
#include "game/bots/bot_taste.h"

// What one more try may drop when nobody can be dressed at all; of both together, the pieces.
ENUM(FailStrategy, int, None = 0, RetryWithoutExcludingItems = 1, RetryWithoutExcludingCategories = 2)

struct OOTDBotRequirement {
  std::vector<BasicRequirement> basics;  // none: anything
  ExcludeRequirement exclude;
  std::set<std::string> unwanted;  // pieces that she rather doesn't wear: others have been seen in them
  std::vector<DressTag1> bonusTags;
  ScoreRequirement score;
  int maxTries = 3;
  FailStrategy failStrategy = FailStrategy::RetryWithoutExcludingItems;
  std::string Text() const;
};

struct OOTDBotResult {
  struct Item {
    std::string itemId;
    int basicScore = 0, bonusScore = 0;
    std::string basicTag, bonusTag;  // "Red|Party|Street", "Cute"
  };
  BotResultStatus status = BotResultStatus::Failed;
  int finalScore = 0;
  std::string tierId;  // which wishes her garments meet: "tier_0_met_2"
  std::vector<Item> items;

  bool IsSucceed() const { return status < BotResultStatus::FailedWithBackup; }
  std::string Text() const;
};

class OOTDBotGenerator : public ILogTarget {
 public:
  bool Initialize(const BotDataModel& wardrobe);  // it must stay. False when it is empty
  OOTDBotResult GenerateBot(const OOTDBotRequirement& requirement) const;

 private:
  OOTDBotResult Generate(const OOTDBotRequirement& requirement, const ExcludeRequirement& exclude,
                         int tries) const;
  const BotDataModel* wardrobe_ = nullptr;
};

// ContestBotGenerator: dresses the two rivals between whom the player chooses. They meet the contest's wishes, and their
// points don't matter.
#pragma once
#include "game/bots/bot_taste.h"

// So many of these kinds an outfit has; what is missing is added.
struct ContestRequirement {
  int expectAmount = 0;
  BotKinds categories = 0;
};
ContestRequirement AccessoryRequirement();  // up to four, without a bag
ContestRequirement MakeupRequirement();     // up to three

struct ContestBotRequirement {
  std::vector<BasicRequirement> basics;
  ExcludeRequirement exclude;
  std::vector<ContestRequirement> contests;
};

struct ContestBotResult {
  BotResultStatus status = BotResultStatus::Failed;
  std::vector<std::vector<std::string>>
      players;  // what each of the two wears; none when nobody can meet the wishes
};

class ContestBotGenerator : public ILogTarget {
 public:
  bool Initialize(const BotDataModel& wardrobe);  // it must stay
  ContestBotResult GenerateBot(const ContestBotRequirement& requirement) const;

 private:
  const BotDataModel* wardrobe_ = nullptr;
};

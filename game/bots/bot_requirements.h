// What a mode asks of a rival's outfit: wishes that it meets, pieces that it keeps away from, and the score to be above or below.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "game/bots/bot_data_model.h"

struct RequirementConfig;

// One piece of this kind, colour and themes. One that names nothing asks for anything.
struct BasicRequirement {
  DressCategory category = DressCategory::None;
  DressColor color = DressColor::None;
  DressTag2 tag = DressTag2::None, tag2 = DressTag2::None;
  bool isTheme = false;  // the theme of the whole event: only shoes and what covers her count

  friend bool operator==(const BasicRequirement&, const BasicRequirement&) = default;
  std::string Id() const;  // "Dress_Red_Party", for the log
  // The places of the pieces that meet it. When none meets a part of it, the next part begins anew.
  std::vector<int> Matching(const BotDataModel& wardrobe) const;
};
std::string NamesOf(const std::vector<BasicRequirement>& wishes);
BasicRequirement ToBotMultiRequirement(const RequirementConfig& wish);
BasicRequirement FromThemeStyle(DressTag2 theme);

struct ExcludeRequirement {
  std::set<DressCategory> categoryIds;  // no outfit has them
  std::set<std::string> itemIds;        // nor these pieces
  std::string Text() const;
};
// No bag, and no coat unless a wish asks for one.
ExcludeRequirement FromRequirementConfigs(const std::vector<RequirementConfig>& wishes);

struct ScoreRequirement {
  int benchmark = 0;  // the player's
  bool expectHigher = false;
  float expandFactor = 0.1f;  // how far from it she may be, and how much further with each try
};

// With a retry she is further from the player than was asked for, with a backup as near as it gets. FailedWithBackup: she
// is dressed, but on the wrong side. Failed: nobody can meet these wishes.
ENUM(BotResultStatus, int, Success = 0, SuccessWithRetry = 1, SuccessWitchBackup = 2, FailedWithBackup = 3,
     Failed = 4)

// Rivals from the wardrobe that ships. Whoever brings a table with wishes for rivals lets ExpectRivals see each of its rows.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/device/files.h"
#include "game/bots/bot_data_initializer.h"
#include "game/bots/ootd_bot_generator.h"
#include "game/common/mission/requirement.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "tests/source_folder.h"

// The order in the constructor matters. The singletons are reset first, then the folder is set
// from which the content is read, then the configurations are loaded, and the generator comes
// last, as its data is made from them. The fixed seed makes a failure come back in the next run.
class RivalsTest : public testing::Test {
 protected:
  RivalsTest() {
    RuntimeResetter::InitOnLoad();
    GameFolders().readOnly = SourceFile("/build/content");
    GameEntry::GetModule<GameConfigManager>().InitModule();
    GameEntry::GetModule<ScoreManager>().InitModule();
    GameEntry::GetModule<GamePropManager>();
    GameRandom().Seed(7);
    generator.Initialize(BotDataInitializer::DataModel());
  }

  // For ids that the catalogue has: what is found is dereferenced at once.
  static const PropItemConfig_Dress& Piece(const std::string& id) {
    return *GameEntry::GetModule<GameConfigManager>().GetItemConfig<PropItemConfig_Dress>(id);
  }
  // Each wish becomes a requirement of its own, and the theme one more unless it is None. What the
  // wishes rule out goes into the exclusions.
  static OOTDBotRequirement Request(const std::vector<RequirementConfig>& wishes, DressTag2 theme,
                                    int benchmark, bool expectHigher) {
    OOTDBotRequirement request{.exclude = FromRequirementConfigs(wishes),
                               .score = {.benchmark = benchmark, .expectHigher = expectHigher}};
    for (const RequirementConfig& wish : wishes) request.basics.push_back(ToBotMultiRequirement(wish));
    if (theme != DressTag2::None) request.basics.push_back(FromThemeStyle(theme));
    return request;
  }
  // On both sides of the player somebody can wear what this row wishes for.
  void ExpectRivals(const std::string& row, const std::vector<RequirementConfig>& wishes,
                    DressTag2 theme = DressTag2::None) const {
    // Anything but Failed will do, including a rival who misses the 700. The question here is
    // whether the wishes can be worn together, not whether the score is right.
    for (const bool expectHigher : {false, true})
      EXPECT_NE(generator.GenerateBot(Request(wishes, theme, 700, expectHigher)).status,
                BotResultStatus::Failed)
          << "the wishes of " << row << " can't be met together";
  }

  OOTDBotGenerator generator;
};

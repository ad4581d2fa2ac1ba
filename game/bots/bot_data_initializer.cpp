/*
 * Turns rows of the dress table into BotItems and keeps one wardrobe of them for all who ask.
 * DataModel() takes the full dress list, drops the pieces that aren't here and passes the rest
 * through Initialize(), which replaces whatever the model held. The wardrobe is made anew when the
 * number of downloaded assets differs from the one remembered, because more pieces may then be
 * here. A runtime reset drops it, and the next call builds another.
 */
#include "game/bots/bot_data_initializer.h"

#include <memory>

#include "game/assets/game/game_asset_logic.h"
#include "game/common/asset_moments.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

static BotItem ToBotItem(const PropItemConfig_Dress& dress) {
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  BotItem item{.id = dress.id,
               .category = dress.clothesType,
               .color = dress.color,
               .styles = {dress.tagA1, dress.tagA2},
               .themes = {dress.tagB1, dress.tagB2}};
  // Kinds that can't be upgraded get a single power. Stars count from 1 for the score manager but
  // from 0 in powers, so powers[0] is the worth with one star.
  const int stars = IsUpgradeEnable(dress.clothesType) ? WardrobeDefine::MaxStar() : 1;
  for (int star = 1; star <= stars; ++star) item.powers.push_back(scores.GetItemTotalPower(dress, star));
  // A piece without a row keeps a bonus of 0 for each style.
  if (const ItemPowerTagConfig* row = scores.TagConfigOf(dress))
    for (const DressTag1 style : AllStyles) item.bonus[static_cast<int>(style)] = row->Coefficient(style);
  return item;
}

void BotDataInitializer::Initialize(BotDataModel& wardrobe,
                                    const std::vector<const PropItemConfig_Dress*>& dresses) {
  std::vector<BotItem> items;
  items.reserve(dresses.size());
  for (const PropItemConfig_Dress* dress : dresses) items.push_back(ToBotItem(*dress));
  wardrobe.Initialize(std::move(items));
}

static std::unique_ptr<BotDataModel> shared;
static int assetsOfShared = 0;
static const bool isResetRegistered = [] {
  RuntimeResetter::Register("BotDataInitializer", [] { shared = nullptr; });
  return true;
}();

const BotDataModel& BotDataInitializer::DataModel() {
  const int assets = GameAssetLogic::Instance().DownloadedCount();
  if (shared && assets == std::exchange(assetsOfShared, assets)) return *shared;
  std::vector<const PropItemConfig_Dress*> dresses =
      GameEntry::GetModule<GamePropManager>().GetAllDressConfigList();
  std::erase_if(dresses,
                [](const PropItemConfig_Dress* dress) { return !AssetMoments::IsPieceHere(dress->id); });
  auto wardrobe =
      std::make_unique<BotDataModel>();  // beside the old one: generators know them by their place
  Initialize(*wardrobe, dresses);
  // The old wardrobe dies here, and references from earlier calls die with it. Ready() therefore
  // asks for the model each time and compares addresses.
  shared = std::move(wardrobe);
  return *shared;
}

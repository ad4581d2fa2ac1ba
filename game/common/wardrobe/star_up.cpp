/*
 * Works out what a piece's next stars cost and carries out the upgrade. CostOf adds up the table
 * rows for the stars asked for, and both CanPay and Buy rest on its answer. Buy takes the payment
 * first, then raises the piece and the wardrobe's points, and last tells the game's events and the
 * analytics. Whether the player could pay or not, an empty result means that no star was given.
 */
#include "game/common/wardrobe/star_up.h"

#include "engine/base/type_info.h"
#include "game/common/analytics/intention.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/transaction.h"
#include "game/common/deeds.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(WardrobeStarUpConfig)
TABLE_HOLDER(WardrobeStarUpJson)

std::vector<Price> StarUpCost::Prices() const {
  return {{booster, boosters}, {std::string(PropID::SoftCurrency), coins}};
}

bool StarUpCost::CanPay() const {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  return props.SoftCurrencyCount() >= coins && props.GetItemCount(booster) >= boosters;
}

bool StarUp::IsKnown() { return NewFTUESaveData::IsOpen(EFtueStageType::Wardrobe_StarUpgradePopupDisplay); }
bool StarUp::IsOpen() { return NewFTUESaveData::IsOpen(EFtueStageType::Wardrobe_StarUpgradeDisplay); }

// The cost covers the whole step from the present star, and the step is refused as a whole if it
// would pass the highest one.
std::optional<StarUpCost> StarUp::CostOf(const PropBagData& piece, int stars) {
  if (!piece.IsGained() || !piece.dress || piece.Star() + stars > WardrobeDefine::MaxStar())
    return std::nullopt;
  const DressCategory kind = piece.dress->clothesType;
  StarUpCost cost{.booster = WardrobeDefine::GetBoosterID(kind)};
  // A kind without a booster can't be upgraded.
  if (cost.booster.empty()) return std::nullopt;
  const auto& rows = StaticDataService<WardrobeStarUpJson>::Instance().GameData.wardrobeStarUpConfig;
  // Rows are keyed by kind and the star they lead to. A dress with 2 stars that is to gain 2 adds
  // up "Dress_3" and "Dress_4"; if either is missing, there is no price at all.
  for (int star = piece.Star() + 1; star <= piece.Star() + stars; ++star) {
    const WardrobeStarUpConfig* row = rows.Find(Format("{0}_{1}", NameOf(kind), star));
    if (!row) return std::nullopt;
    cost.boosters += row->booster;
    cost.coins += row->softCurrency;
    cost.points += row->points;
  }
  return cost;
}

bool StarUp::CanPay(const PropBagData& piece) {
  const std::optional<StarUpCost> cost = CostOf(piece);
  return cost && cost->CanPay();
}

std::optional<WardrobeGain> StarUp::Buy(const PropBagData& piece, int stars, const std::string& buttonId) {
  const std::optional<StarUpCost> cost = CostOf(piece, stars);
  if (!cost || !Pay(cost->Prices())) return std::nullopt;
  // Kept from before AddItem, since the new star and the events below count from the old one.
  const int before = piece.Star();
  GameEntry::GetModule<GamePropManager>().AddItem(piece.config, 1, before + stars, piece.SaveData()->source);
  WardrobeGain gain = WardrobeLevel::AddExp(pointsForTest.value_or(cost->points));

  // Each star gets its own event: from 2 stars by 2, one for 3 and one for 4. The attempt's
  // upgrades below go up by one for the whole purchase.
  for (int star = before + 1; star <= before + stars; ++star)
    GlobalEvent::DispatchEvent(EEventMisType::UpgradeItem, piece.ConfigId(), star);
  ++MissionAttempt::Current().upgrades;
  AnalyticsDressUp::CommitTransactionIntention(AnalyticsDressUp::TRANSACTION_RESULT_SUCCESS);
  AnalyticsTransaction({.button = buttonId, .reason = "star_upgrade"})
      .Add(piece.ConfigId(), 1)
      .Add(cost->booster, -cost->boosters)
      .Add(PropID::SoftCurrency, -cost->coins)
      .Add(PropID::WardrobePoint, cost->points)
      .Tell();
  Tell(gain.rewards, {.button = "auto_reward", .reason = "SU_reward"});
  return gain;
}

/*
 * Hands out the gift and starts its wait again. The saved start date is the time of the last
 * grant; CoolDown joins it with the configured duration, and NextTime and IsReady are worked out
 * from that at each call.
 */
#include "game/shop/items/shop_item_gift_card.h"

#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/shop/shop_save_data.h"

static Ref<GameReward> DrawGift() {
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  std::vector<const ShopGiftGachaConfig*> rows;
  std::vector<float> weights;
  for (const auto& [id, row] : ShopTables::Get().shopGiftGachaConfigs) {
    if (row.unlockLevel > level) continue;
    rows.push_back(&row);
    // Both lists grow together, since the drawn index into the weights picks the row.
    weights.push_back(row.weight);
  }
  const int drawn = RandomTool::GetRandomByWeight(weights);
  if (drawn < 0) return {};
  return GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward,
                                                             rows[drawn]->rewardConfig);
}

Timer ShopItemGiftCard::CoolDown() const {
  const ShopItemSaveData* saved = ShopSaveData::Read().Find(PackID());
  return Timer(Config().duration, saved ? saved->_startDate : JsonDateTime(GameGlobalUtil::DATE_MIN_VALUE));
}

DateTime ShopItemGiftCard::NextTime() const { return CoolDown().EndDate(); }
bool ShopItemGiftCard::IsReady() const { return NextTime() < GameGlobalUtil::Now(); }

bool ShopItemGiftCard::Grant() {
  if (PurchaseType() == EPurchaseType::Free) {
    const Ref<GameReward> gift = DrawGift();
    // With nothing drawn the date below stays unwritten, so the gift can still be taken.
    if (!gift) return false;
    Give({gift});
    GameEntry::GetModule<StylistXpControl>().MarkShown();
  } else {
    ShopItem::Grant();
  }
  // Paid and free gifts alike wait from here.
  ShopSaveData::Edit().Record(PackID())._startDate = GameGlobalUtil::Now();
  return true;
}

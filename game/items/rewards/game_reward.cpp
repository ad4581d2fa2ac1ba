/*
 * Turns a reward record into what the player gets, and grants it. The constructor resolves the id:
 * a plain item stands for itself, an unknown id or a random item is drawn at once, a gift pack is
 * opened into its parts, and a mystery box waits for DoReward(). Draws come from the groups of
 * RewardModule, and Recycle() releases the locks on what was drawn. itemGroupConfig_ keeps what
 * the record named, propConfig_ what is given, and the display methods choose between the two.
 */
#include "game/items/rewards/game_reward.h"

#include <algorithm>

#include "engine/base/math.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_module.h"
#include "game/items/rewards/stylist_points.h"

static RewardConfigGroup& Sources() { return GameEntry::GetModule<RewardModule>().RewardConfigGroup(); }
static const IPropItemConfig* Find(std::string_view id) {
  return GameEntry::GetModule<GameConfigManager>().GetItemConfig(id);
}
static PropCategory CategoryOf(const IPropItemConfig* item) {
  return item ? item->GetCategory() : PropCategory::None;
}
// A cast of null gives null, so an unknown id ends as None too.
static ERewardType TypeOf(const IPropItemConfig* item) {
  const auto* group = dynamic_cast<const RewardGroupData*>(item);
  return group ? group->rewardType : ERewardType::None;
}

// It counts as granted from the start, so Recycle() leaves it alone unless forced. The amount is
// in count_ alone; the record behind it says 1.
GameReward::GameReward(const IPropItemConfig& config, int count, PropSource source)
    : rewardConfig_{config.ConfigId(), 1},
      count_(count),
      itemGroupConfig_(&config),
      propConfig_(&config),
      source_(source),
      rewarded_(true) {}

GameReward::GameReward(const RewardConfig& config, PropSource source)
    : rewardConfig_(config), count_(config.count), itemGroupConfig_(Find(config.rewardId)), source_(source) {
  const PropCategory category = CategoryOf(itemGroupConfig_);
  const ERewardType type = TypeOf(itemGroupConfig_);
  // An id without a catalogue row is taken as the name of a reward type to draw from.
  if (!itemGroupConfig_ || category == PropCategory::RandomItem) {
    propConfig_ = Find(Sources().GetRewardByRewardType(config.rewardId));
  } else if (category != PropCategory::RewardGroup) {
    propConfig_ = itemGroupConfig_;
  } else if (type != ERewardType::MysteryItem && type != ERewardType::MysteryBooster) {
    OpenGiftPack();
  } else {
    isMysteryReward_ = true;
    // With no piece left, the box gets its boosters already here. Otherwise propConfig_ stays null
    // until the grant.
    if (type == ERewardType::MysteryItem && !Sources().HasMysteryItem()) DrawBooster();
  }
}

Ref<GameReward> GameReward::RewardConfigSpecificItem(const RewardConfig& config, PropSource source,
                                                     std::string_view rewardId) {
  auto reward = Ref<GameReward>(new GameReward(source));
  reward->rewardConfig_ = config;
  reward->count_ = config.count;
  reward->itemGroupConfig_ = Find(config.rewardId);
  const ERewardType type = TypeOf(reward->itemGroupConfig_);
  reward->isMysteryReward_ = type == ERewardType::MysteryItem || type == ERewardType::MysteryBooster;
  // The given id counts for a box or an unknown id; packs and plain items are resolved from the
  // record as in the constructor.
  if (!reward->itemGroupConfig_ || reward->isMysteryReward_)
    reward->propConfig_ = Find(rewardId);
  else if (reward->itemGroupConfig_->GetCategory() == PropCategory::RewardGroup)
    reward->OpenGiftPack();
  else
    reward->propConfig_ = reward->itemGroupConfig_;
  return reward;
}

void GameReward::OpenGiftPack() {
  isGiftPack_ = true;
  // The pack stands for itself in name and icon, while its parts are what DoReward() grants.
  propConfig_ = itemGroupConfig_;
  giftPackProps_ = Sources().GetRewardsByRewardType(rewardConfig_.rewardId);
}

void GameReward::DrawBooster() {
  propConfig_ = Find(Sources().GetRewardByRewardType(RewardConfigGroup::MYSTERY_BOOSTER_REWARD));
  // Replaces the amount in count_ but not the one in the record, from which DoReward() can restore
  // it.
  count_ = DEFAULT_BOOSTER_COUNT;
}

void GameReward::DoReward() {
  rewarded_ = true;
  if (isMysteryReward_) {
    count_ = rewardConfig_.count;  // that of the boosters in place of a piece may still stand there
    propConfig_ = Find(Sources().GetRewardByRewardType(rewardConfig_.rewardId));
    // The draw found nothing, so boosters take its place: count_ is then 5, whatever the record
    // says.
    if (!propConfig_) DrawBooster();
  }
  std::vector<Grant> grants;
  if (isGiftPack_)
    for (const RewardConfig& part : giftPackProps_)
      grants.push_back({GameEntry::GetModule<GamePropManager>().GetItemConfig(part.rewardId), part.count});
  else
    grants.push_back({propConfig_, count_});

  // Switched off ahead of the grants, so that the counters are already held when the amounts
  // change. In a pack, one currency that flies is enough. Nothing in this class switches it on
  // again.
  if (IsEnableChangeCurrencyUI &&
      std::ranges::any_of(grants, [](const Grant& grant) { return IsFlyToCurrency(CategoryOf(grant.item)); }))
    CurrencyMenuTool::SetAutoChange(false);
  for (const Grant& grant : grants) Give(grant);
}

void GameReward::Give(const Grant& grant) const {
  // An id without a catalogue row leaves a null item here; it is skipped and the other parts are
  // still granted.
  if (!grant.item) return;
  GameEntry::GetModule<GamePropManager>().AddItem(grant.item, grant.count, 1, source_);
  // Stylist points are also passed on to their own count, besides being added to the inventory.
  if (grant.item->GetCategory() == PropCategory::StylistPoint) AddStylistPoints(grant.count);
}

void GameReward::DoRvMultiReward() {
  // Without an attached offer the difference is 0 and nothing is given.
  if (const int extra = RvMultiplyCount()) Give({propConfig_, extra});
}

void GameReward::Recycle(bool isForceRecycle) {
  // What was granted keeps its lock, or the same thing could be drawn again.
  if (rewarded_ && !isForceRecycle) return;
  if (isGiftPack_)
    for (const RewardConfig& part : giftPackProps_) Sources().RecycleRewardLock(part.rewardId);
  else if (propConfig_)
    Sources().RecycleRewardLock(propConfig_->ConfigId());
}

int GameReward::GetFinalCountByRvMultiply(int count) const {
  return rvMultiplyInfo_ ? rvMultiplyInfo_->config.Of(count) : count;
}

bool GameReward::IsReward() const {
  const auto isOwned = [](const std::string& id) {
    const IPropItemConfig* item = Find(id);
    // An id without a catalogue row counts as owned.
    return !item || IsStackable(item->GetCategory()) ||
           GameEntry::GetModule<GamePropManager>().GetItemCount(id) > 0;
  };
  // False for a box that hasn't been drawn, as there is no item to ask about.
  if (!isGiftPack_) return propConfig_ && isOwned(propConfig_->ConfigId());
  return std::ranges::any_of(giftPackProps_, isOwned, &RewardConfig::rewardId);
}

// ---- what is shown

const std::string& GameReward::ID() const {
  static const std::string none;
  return propConfig_ ? propConfig_->ConfigId() : none;
}
std::string GameReward::Desc() const { return propConfig_ ? propConfig_->GetDescription() : ""; }

std::string GameReward::Name() const {
  if (!propConfig_) return {};
  // Beside other rewards a booster says what it is for.
  const auto booster = std::ranges::find(PropID::BoosterIds, propConfig_->ConfigId());
  if (booster == PropID::BoosterIds.end()) return propConfig_->GetName();
  // The number is the place in BoosterIds counted from 1: the third booster reads
  // txt_Reward_ItemName_003.
  return GameMultilingualModule::GetLocalizationText(
      Format("txt_Reward_ItemName_{0:000}", booster - PropID::BoosterIds.begin() + 1));
}

std::string GameReward::IconName() const {
  // Before the draw there is no item yet, so the box lends its icon.
  const IPropItemConfig* shown = propConfig_ ? propConfig_ : itemGroupConfig_;
  return shown ? shown->GetIcon() : "";
}

std::string GameReward::GetItemIconWhenDisplay() const {
  // The box shows itself even after the draw. isMysteryReward_ is set only when the record's item
  // was found, so itemGroupConfig_ isn't null here.
  return isMysteryReward_ ? itemGroupConfig_->GetIcon() : IconName();
}
std::string GameReward::GetItemNameWhenDisplay() const {
  return isMysteryReward_ ? itemGroupConfig_->GetName() : Name();
}
PropCategory GameReward::GetCategory() const {
  return CategoryOf(isMysteryReward_ ? itemGroupConfig_ : propConfig_);
}

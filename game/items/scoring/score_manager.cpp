/*
 * Turns the config tables into the power of a piece and the score of an outfit. InitModule has to
 * run first: it indexes the rows and reads the rarity factors that the other methods look up. An
 * outfit goes from ids to bag entries, from these to one ItemPowerData per piece, and
 * MissionScore::Add sums them up. Of the scoring methods here, only CalculateTotalPower keeps its
 * result, in current_.
 */
#include "game/items/scoring/score_manager.h"

#include "engine/base/math.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

GAME_MODULE(ScoreManager)

void ScoreManager::InitModule() {
  // Cleared first, so that a second InitModule doesn't list the tag rows twice. The rows stay in
  // StaticDataService and only pointers to them are kept, so its tables must outlive these lists.
  powers_.clear();
  for (const auto& [id, row] : StaticDataService<ItemPowerConfigJson>::Instance().GameData.itemPowerConfig)
    powers_[row.category] = &row;
  tagPowers_.clear();
  for (const auto& [id, row] :
       StaticDataService<ItemPowerTagConfigJson>::Instance().GameData.itemPowerTagConfig)
    tagPowers_.push_back(&row);
  // Index 0 reads the key that ends in None, 1 to 5 the keys that end in their number.
  for (std::size_t rarity = 0; rarity < rarityFactors_.size(); ++rarity)
    rarityFactors_[rarity] =
        GeneralDataMgr::GetFloat("ScoreValue_DressRarity_" + (rarity == 0 ? "None" : std::to_string(rarity)));
}

const ItemPowerConfig* ScoreManager::GetPowerConfig(DressCategory category) const {
  const auto* row = powers_.Find(category);
  return row ? *row : nullptr;
}

// The order of the tags counts: a row for trendy and cute is not found by cute and trendy.
const ItemPowerTagConfig* ScoreManager::GetPowerTagConfig(DressTag1 tag1, DressTag1 tag2) const {
  for (const ItemPowerTagConfig* row : tagPowers_)
    if (row->tag1 == tag1 && row->tag2 == tag2) return row;
  return nullptr;
}

// Star 1 takes starCoeff1 and star 8 takes starCoeff8; a star outside 1 to 8 leaves the power as
// it is.
float ScoreManager::GetStarValue(int star, const ItemPowerConfig& config) {
  const float values[] = {config.starCoeff1, config.starCoeff2, config.starCoeff3, config.starCoeff4,
                          config.starCoeff5, config.starCoeff6, config.starCoeff7, config.starCoeff8};
  return star >= 1 && star <= 8 ? values[star - 1] : 1;
}

float ScoreManager::GetRarityValue(DressRarity rarity) const {
  // A negative value turns into a huge unsigned index, so it gets the factor 1 just like one past
  // the end.
  const auto index = static_cast<std::size_t>(rarity);
  return index < rarityFactors_.size() ? rarityFactors_[index] : 1;
}

// Rounds once, after all factors: 200 with a star factor of 1.5 and a rarity factor of 1.2 gives
// 360. A kind without a row is worth 0.
int ScoreManager::GetItemTotalPower(const PropItemConfig_Dress& config, int star) const {
  const ItemPowerConfig* row = GetPowerConfig(config.clothesType);
  if (!row || IsHairAndMakeup(config.clothesType)) return row ? row->defaultPower : 0;
  return RoundToInt(GetStarValue(star, *row) * static_cast<float>(row->defaultPower) *
                    GetRarityValue(config.rarity));
}

ScoreManager::ItemPowerDetail ScoreManager::GetItemPowerData(const PropItemConfig_Dress& config,
                                                             int star) const {
  const ItemPowerConfig* row = GetPowerConfig(config.clothesType);
  if (!row) return {};
  ItemPowerDetail detail{.itemPower = row->defaultPower, .totalPower = GetItemTotalPower(config, star)};
  if (IsHairAndMakeup(config.clothesType)) return detail;
  // The rarity's share is reckoned without stars: a factor of 1.2 on 200 gives 40. It is negative
  // for a factor below 1.
  detail.rarityPower =
      RoundToInt((GetRarityValue(config.rarity) - 1) * static_cast<float>(row->defaultPower));
  // The stars get the remainder, so the three parts add up to totalPower however they were
  // rounded: 360 - 40 - 200 leaves 120.
  detail.upgradePower = detail.totalPower - detail.rarityPower - detail.itemPower;
  return detail;
}

int ScoreManager::GetItemTotalPower(const PropBagData& bagData) const {
  return bagData.dress ? GetItemTotalPower(*bagData.dress, bagData.Star()) : 0;
}

// Without a dress config the result is the default one: no kind, no power and no tag row.
ItemPowerData ScoreManager::GetItemPowerData(const PropBagData& bagData) const {
  if (!bagData.dress) return {};
  return {bagData.dress->clothesType, GetItemTotalPower(bagData), TagConfigOf(*bagData.dress)};
}

const ItemPowerTagConfig* ScoreManager::TagConfigOf(const PropItemConfig_Dress& config) const {
  if (IsHairAndMakeup(config.clothesType)) return nullptr;
  // A single style is looked up as the first of its pair with None as the second, whether it
  // stands in tagA1 or in tagA2.
  const bool hasFirst = config.tagA1 != DressTag1::None;
  const ItemPowerTagConfig* row =
      GetPowerTagConfig(hasFirst ? config.tagA1 : config.tagA2, hasFirst ? config.tagA2 : DressTag1::None);
  // Asked beforehand, so that the text is not built for each piece while debug lines are hidden.
  if (row && LogUtil::IsShown(LogLevel::Debug))
    LogUtil::LogDebug(
        this, "GetItemPowerData",
        Format("id : {0}, Tag : {1} {2}, Trendy {3}, Simple {4}, Fresh {5}, Cute {6}, Sexy {7}", config.id,
               config.tagA1, config.tagA2, row->trendy, row->simple, row->fresh, row->cute, row->sexy));
  return row;
}

MissionScore ScoreManager::GetCalculateTotalPowerByBagList(const std::vector<PropBagData*>& bagList,
                                                           const std::vector<DressTag1>& bonusTags) const {
  MissionScore score;
  for (const PropBagData* entry : bagList)
    if (entry)
      score.Add(GetItemPowerData(*entry), bonusTags);
    else
      LogUtil::LogError(this, "GetCalculateTotalPower", "config is null");
  return score;
}

// Null entries stay in the list; GetCalculateTotalPowerByBagList logs and skips them.
static std::vector<PropBagData*> BagEntries(const std::vector<std::string>& dressIds) {
  std::vector<PropBagData*> entries;
  for (const std::string& id : dressIds)
    entries.push_back(GameEntry::GetModule<GamePropManager>().GetItemBagData(id));
  return entries;
}

MissionScore ScoreManager::GetCalculateTotalPower(const std::vector<std::string>& dressIds,
                                                  const std::vector<DressTag1>& bonusTags) const {
  return GetCalculateTotalPowerByBagList(BagEntries(dressIds), bonusTags);
}

// Overwrites the score in place, so a pointer that CurClientMisScore gave out earlier for a kept
// score now shows the new one.
void ScoreManager::CalculateTotalPower(const std::vector<std::string>& dressIds,
                                       const std::vector<DressTag1>& bonusTags) {
  current_ = GetCalculateTotalPower(dressIds, bonusTags);
}

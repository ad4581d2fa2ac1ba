// ScoreManager: what a piece of clothing and a whole outfit are worth.
//
// A piece has a power: that of its kind, times a factor for its stars and one for its rarity. Hair, makeup
// and the body count alike for everybody. Where the mission gives a bonus for a style, a piece adds a part of
// its power once more, depending on its own styles. All products are rounded to the nearest whole number,
// halves to the even one.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "game/core/log/log_util.h"
#include "game/core/start/framework_module.h"
#include "game/items/catalogue/dress_rarity.h"
#include "game/items/scoring/item_power_config.h"
#include "game/items/scoring/mission_score.h"

class IPropItemConfig;
class PropBagData;
struct PropItemConfig_Dress;

class ScoreManager : public FrameworkModule, public ILogTarget {
 public:
  struct ItemPowerDetail {
    int itemPower = 0, rarityPower = 0, upgradePower = 0;  // of its kind, by its rarity, by its stars
    int totalPower = 0;
  };

  void InitModule() override;

  // Hair, makeup and the body: their power depends on nothing but their kind.
  static bool IsHairAndMakeup(DressCategory category) { return category > static_cast<DressCategory>(300); }
  const ItemPowerConfig* GetPowerConfig(DressCategory category) const;
  const ItemPowerTagConfig* GetPowerTagConfig(DressTag1 tag1, DressTag1 tag2) const;
  const ItemPowerTagConfig* TagConfigOf(const PropItemConfig_Dress& config) const;  // null: no style adds to it
  static float GetStarValue(int star, const ItemPowerConfig& config);
  float GetRarityValue(DressRarity rarity) const;

  ItemPowerDetail GetItemPowerData(const PropItemConfig_Dress& config, int star) const;
  int GetItemTotalPower(const PropItemConfig_Dress& config, int star) const;
  int GetItemTotalPower(const PropBagData& bagData) const;  // at its own star; 0 for what can't be worn
  ItemPowerData GetItemPowerData(const PropBagData& bagData) const;

  // Ids that nobody knows are logged and left out.
  MissionScore GetCalculateTotalPower(const std::vector<std::string>& dressIds,
                                      const std::vector<DressTag1>& bonusTags) const;
  MissionScore GetCalculateTotalPowerByBagList(const std::vector<PropBagData*>& bagList,
                                               const std::vector<DressTag1>& bonusTags) const;

  // The score of the current client's mission, kept for the screens that show it.
  void CalculateTotalPower(const std::vector<std::string>& dressIds, const std::vector<DressTag1>& bonusTags);
  const MissionScore& CalculateFTUETotalPower(const std::vector<std::string>& dressIds);  // fixed scores
  const MissionScore* CurClientMisScore() const { return current_ ? &*current_ : nullptr; }
  void ClearScoreData() { current_.reset(); }

  // How the power of a piece comes about, for the log: at these stars, and at stars 1 to 5.
  void DebugLogScore(const IPropItemConfig& config, const std::vector<int>& stars) const;
  void DebugLogScoreAll(const IPropItemConfig& config) const;

 private:
  void LogPower(const IPropItemConfig& config, const std::vector<int>& stars, std::string_view starLine,
                bool showsGain) const;

  Dict<DressCategory, const ItemPowerConfig*> powers_;
  std::vector<const ItemPowerTagConfig*> tagPowers_;
  std::array<float, 6> rarityFactors_{};  // by DressRarity
  std::optional<MissionScore> current_;
};

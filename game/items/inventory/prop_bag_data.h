// PropBagData: a prop as lists show it: what it is, and what the player has of it. It follows the inventory.
#pragma once
#include "game/items/inventory/game_prop_save_data.h"

class IPropItemConfig;
struct PropItemConfig_Dress;

class PropBagData {
 public:
  PropBagData() = default;
  PropBagData(const IPropItemConfig* config, const GamePropSaveData* goods);

  const IPropItemConfig* config = nullptr;
  const PropItemConfig_Dress* dress = nullptr;  // the same, when it can be worn

  const std::string& ConfigId() const;
  const GamePropSaveItem* SaveData() const {  // null while the player never had it
    if (!saved_ && goods_ && searched_ != goods_->propList.size()) Search();
    return saved_;
  }
  bool IsGained() const { return SaveData() && SaveData()->count > 0; }
  int Star() const { return SaveData() ? SaveData()->star : 1; }

  // It is offered cheaper because the mission recommends it.
  void SetRecommendDiscount(bool isDiscount) { recommendDiscount_ = isDiscount; }
  bool IsDiscount() const { return recommendDiscount_; }

 private:
  void Search() const;

  const GamePropSaveData* goods_ = nullptr;
  mutable const GamePropSaveItem* saved_ = nullptr;  // found once, it stays where it is
  mutable std::size_t searched_ = 0;                 // entries; only new ones are worth another search
  bool recommendDiscount_ = false;
};

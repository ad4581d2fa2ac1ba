// GamePropManager: the player's goods. Everything is counted, granted, spent and looked up here, by its id.
//
//   props.AddItem("Dress_Red", 1);
//
// It never refuses a change, and a count never falls below 0: whoever sells lets her Pay (price.h) first.
#pragma once
#include <vector>

#include "engine/base/event.h"
#include "game/core/log/log_util.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/prop_bag_data.h"

struct WardrobeCollectionConfig;

class GamePropManager : public FrameworkModule, public ILogTarget {
 public:
  // After every change, with the amount as it was asked for, negative when something was spent.
  Event<PropCategory, const std::string&, int> OnPropChanged;  // under the id that it is saved by
  Event<const IPropItemConfig&, int> OnPropChangedWithConfig;

  void InitModule() override {}

  int GetItemCount(std::string_view id) const;
  int SoftCurrencyCount() const { return GetItemCount(PropID::SoftCurrency); }
  int HardCurrencyCount() const { return GetItemCount(PropID::HardCurrency); }

  // Adds to what stacks. Of anything else the count and the source are set, and the star only rises.
  void AddItem(std::string_view id, int count, int star = 1, PropSource source = PropSource::Default);
  void AddItem(const IPropItemConfig* config, int count, int star, PropSource source);
  void SetItem(std::string_view id, int count, int star);

  const IPropItemConfig* GetItemConfig(std::string_view id) const;  // logs an id that is unknown
  template <class T>
  const T* GetItemConfig(std::string_view id) const {
    return GameEntry::GetModule<GameConfigManager>().GetItemConfig<T>(id);
  }
  template <class T>
  std::vector<const T*> GetItemConfigList(const std::vector<std::string>& ids) const {
    return GameEntry::GetModule<GameConfigManager>().GetItemConfigList<T>(ids);
  }

  // These read the tables and work before this module has started, as the next ones do.
  std::vector<const PropItemConfig_Dress*> GetDressConfigData(DressCategory category) const;
  std::vector<const PropItemConfig_Dress*> GetAllDressConfigList() const;
  std::vector<const WardrobeCollectionConfig*> GetAllCollectionConfigList() const;
  std::vector<const IPropItemConfig*> GetAllBoosterConfigList() const;
  const PropItemConfig_Dress* GetDressConfigById(std::string_view id) const;
  const WardrobeCollectionConfig* GetCollectionConfigById(std::string_view id) const;

  const GamePropSaveItem* GetItemSaveData(std::string_view id) const;
  int GetSaveIndex(std::string_view id) const;  // sorts by the order in which things came; -1: never

  // One for each prop, as long as the game runs. Null when there is no such prop.
  PropBagData* GetItemBagData(std::string_view id);
  PropBagData* GetItemBagData(const IPropItemConfig* config);
  std::vector<PropBagData*> GetDressBagData(DressCategory category);

 private:
  void RaiseChanged(const IPropItemConfig& config, const GamePropSaveItem& item, int count);

  Dict<std::string, PropBagData> bag_;
};

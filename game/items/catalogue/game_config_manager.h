// GameConfigManager: loads the static tables when the game starts, before the saved document is read, and
// keeps the catalogue: everything that can be owned, by its id.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dict.h"
#include "game/core/start/framework_module.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/prop_item_config.h"

struct PropItemConfig_Dress;

class GameConfigManager : public FrameworkModule {
 public:
  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 2; }
  void InitModule() override;

  void Init();  // from the tables as they are now

  // The rows must stay where they are. One of a known id takes the place of what was there.
  template <class T>
  void AddConfigDict(const Dict<std::string, T>& rows) {
    for (const auto& [id, row] : rows) configs_[row.ConfigId()] = &row;
  }

  const IPropItemConfig* GetItemConfig(std::string_view id) const {  // null when there is none
    const auto* found = configs_.Find(id);
    return found ? *found : nullptr;
  }
  template <class T>
  const T* GetItemConfig(std::string_view id) const {  // null, too, when it is of another kind
    return dynamic_cast<const T*>(GetItemConfig(id));
  }
  template <class T>
  std::vector<const T*> GetItemConfigList(const std::vector<std::string>& ids) const {
    std::vector<const T*> list;
    for (const std::string& id : ids)
      if (const T* config = GetItemConfig<T>(id)) list.push_back(config);
    return list;
  }
  // All that fills this place, in the order of the table.
  std::vector<const PropItemConfig_Dress*> GetDressConfigData(DressCategory category) const;

 private:
  void InitDressData();

  Dict<std::string, const IPropItemConfig*> configs_;
  Dict<DressCategory, std::vector<const PropItemConfig_Dress*>> dressConfigs_;
};

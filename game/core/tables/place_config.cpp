/*
 * Looks up a name's number in the list that a member pointer chooses. Of pairs it with the name,
 * so that sorting goes by number, then name: 20 comes before a name without a row, which gets
 * 1000000.
 */
#include "game/core/tables/place_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(PlaceConfig)
TABLE_HOLDER(PlaceConfigJson)

static const bool isOrderNew = StaticTableHolders::Register([] { ++RegistryOrder::tables; });

static const auto& Rows() { return StaticDataService<PlaceConfigJson>::Instance().GameData.placeConfig; }

std::pair<int, std::string> PlaceConfig::Of(std::string name, List list) {
  const PlaceConfig* const row = Rows().Find(name);
  return {row ? row->*list : none, std::move(name)};
}

std::vector<std::string> PlaceConfig::NamesIn(List list) {
  std::vector<std::string> names;
  for (const auto& [name, row] : Rows())
    if (row.*list != none) names.push_back(name);
  return names;
}

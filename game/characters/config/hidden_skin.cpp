#include "game/characters/config/hidden_skin.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(BodyHiddenIdConfig)
TABLE_HOLDER(BodyHiddenIdConfigJson)

std::vector<std::string> SkinHiddenBy(const std::vector<std::string>& clothes) {
  const auto& rows = StaticDataService<BodyHiddenIdConfigJson>::Instance().GameData.bodyHiddenIdConfig;
  std::vector<std::string> pieces;
  for (const std::string& id : clothes)
    if (const BodyHiddenIdConfig* row = rows.Find(id))
      pieces.insert(pieces.end(), row->HiddenBodyIds.begin(), row->HiddenBodyIds.end());
  return pieces;
}

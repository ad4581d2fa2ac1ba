/*
 * Names the pieces of skin and collects those that an outfit hides. A tester's list, once set,
 * replaces the collected one, even when it is empty.
 */
#include "game/characters/config/hidden_skin.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(BodyHiddenIdConfig)
TABLE_HOLDER(BodyHiddenIdConfigJson)

const std::vector<std::string>& SkinPieces() {
  static const std::vector<std::string> pieces = [] {
    std::vector<std::string> names;
    // 3 + 3 + 5 + 5 + 5 makes 21 names, from L_Arm_0100 to UpperBody_0500.
    for (const auto& [limb, count] :
         {std::pair("L_Arm", 3), {"R_Arm", 3}, {"L_Leg", 5}, {"R_Leg", 5}, {"UpperBody", 5}})
      for (int i = 1; i <= count; ++i) names.push_back(Format("{0}_0{1}00", limb, i));
    return names;
  }();
  return pieces;
}

std::vector<std::string> SkinHiddenBy(const std::vector<std::string>& clothes) {
  if (skinHiddenByTester) return *skinHiddenByTester;
  const auto& rows = StaticDataService<BodyHiddenIdConfigJson>::Instance().GameData.bodyHiddenIdConfig;
  std::vector<std::string> pieces;
  for (const std::string& worn : clothes)
    for (const auto& [id, row] : rows)
      if (row.ClothId == worn) {
        pieces.insert(pieces.end(), row.HiddenBodyIds.begin(), row.HiddenBodyIds.end());
        // One row counts for each garment, but a piece hidden by two garments is listed twice.
        break;
      }
  return pieces;
}

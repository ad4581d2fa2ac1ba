/*
 * Finds the hair colour piece whose paint lies nearest to the hair of a role, by the straight
 * distance between red, green and blue.
 */
#include "game/common/pieces/hair_color.h"

#include <cmath>

#include "engine/base/type_info.h"
#include "game/characters/role/role.h"
#include "game/characters/role/role_colours.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"

std::string HairColorOf(const Role& role) {
  const Color hair = RoleColours(role.Person(), role.Look()).Face().hair;
  std::string nearest;
  float least = INFINITY;
  for (const PropBagData* piece :
       GameEntry::GetModule<GamePropManager>().GetDressBagData(DressCategory::HairColor)) {
    Color color;
    // A piece whose paint isn't a colour is passed over; if none is left, the result stays empty.
    if (!ParseText(piece->dress->paint, color)) continue;
    const float apart = std::hypot(color.r - hair.r, color.g - hair.g, color.b - hair.b);
    // On a tie the earlier piece stays.
    if (apart >= least) continue;
    least = apart;
    nearest = piece->ConfigId();
  }
  return nearest;
}

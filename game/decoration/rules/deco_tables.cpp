/*
 * Registers the studio tables and settings types, reads the room settings from JSON and splits
 * comma-separated id lists.
 */
#include "game/decoration/rules/deco_tables.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"

REGISTER_TYPE(DecoTypeConfig)
REGISTER_TYPE(DecoCategoryConfig)
REGISTER_TYPE(DecoStudioConfig)
REGISTER_TYPE(DecoPlacementConfig)
REGISTER_TYPE(DecoItemConfig)
REGISTER_TYPE(DecoUnlockConfig)
REGISTER_TYPE(DecoDefaultPlacementConfig)
REGISTER_TYPE(DecoPassiveIncomeConfig)
TABLE_HOLDER(DecoConfigJson)
REGISTER_TYPE(ScenePointInfo)
REGISTER_TYPE(DecoStudioPoints)
REGISTER_TYPE(DecoStudioSettings)
REGISTER_TYPE(DecoPaint)
REGISTER_TYPE(DecoPaintSettings)
REGISTER_TYPE(RoomDecoSettings)

RoomDecoSettings RoomDecoSettings::Load() {
  const std::string file = GameFolders().readOnly + "/config/room_deco/room_deco_settings.json";
  RoomDecoSettings settings;
  std::string text, error;
  try {
    // A failed read is thrown so that it ends in the same handler as a parse error, and both are
    // logged with the file name.
    if (!Files::Read(file, text, &error)) throw std::runtime_error(error);
    ReadJson(text, settings);
  } catch (const std::exception& mistake) {
    LogError("Studios: {0}: {1}", file, mistake.what());
  }
  return settings;
}

std::vector<std::string> SplitIds(std::string_view ids) {
  std::vector<std::string> list;
  for (const std::string& part : Split(ids, ',')) {
    const std::string id(Trim(part));
    // Trimming comes first, so that " sofas" and "sofas" count as one id. "sofas, lamps,,sofas"
    // gives sofas and lamps, in the order of their first appearance.
    if (!id.empty() && std::ranges::find(list, id) == list.end()) list.push_back(id);
  }
  return list;
}

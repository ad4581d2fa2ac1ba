/*
 * Translates the short form of the remote configuration into patches by table, row and field, the
 * form that PatchTable takes. The records below mirror the service's JSON; only ReadGameConfig
 * uses them. What can't be read gives no patches at all.
 */
#include "game/services/patches/game_config.h"

#include <vector>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"

struct RemoteItemPowerConfig {
  std::string id;
  int defaultPower = 0;
  RECORD(id, defaultPower)
};
REGISTER_TYPE(RemoteItemPowerConfig)

struct RemoteNormalMissionConfig {  // an empty text or 0 leaves the table's value
  std::string id, missionName, missionDes;
  int requireScore = 0;
  RECORD(id, missionName, missionDes, requireScore)
};
REGISTER_TYPE(RemoteNormalMissionConfig)

struct RemoteConfigData {
  std::vector<RemoteItemPowerConfig> powerConfigs;
  std::vector<RemoteNormalMissionConfig> missionConfigs;
  RECORD(powerConfigs, missionConfigs)
};
REGISTER_TYPE(RemoteConfigData)

JsonValue ReadGameConfig(const std::string& text) {
  JsonValue tables(JsonValue::Record);
  RemoteConfigData data;
  if (text.empty() || !Guarded("the game's remote configuration", [&] { ReadJson(text, data); }))
    return tables;
  // A power is taken even when it is 0, unlike a mission's score.
  for (const RemoteItemPowerConfig& power : data.powerConfigs)
    tables["itemPowerConfig"][power.id]["defaultPower"] =
        JsonValue(JsonValue::Number, std::to_string(power.defaultPower));
  for (const RemoteNormalMissionConfig& mission : data.missionConfigs) {
    // Only what was sent enters the row, since each field in it would overwrite the table's.
    // Mission 0003 with empty texts and a score of 400 becomes a row with requireScore alone.
    JsonValue row(JsonValue::Record);
    if (mission.requireScore != 0)
      row["requireScore"] = JsonValue(JsonValue::Number, std::to_string(mission.requireScore));
    if (!mission.missionName.empty()) row["missionName"] = JsonValue(JsonValue::Text, mission.missionName);
    if (!mission.missionDes.empty())
      row["missionDescription"] = JsonValue(JsonValue::Text, mission.missionDes);
    // If an id comes twice, the later row replaces the earlier one whole.
    tables["clientMissionConfig"][mission.id] = std::move(row);
  }
  return tables;
}

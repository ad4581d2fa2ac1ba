/*
 * Registers the records of people and moods, and finds a person in the loaded table.
 */
#include "game/characters/config/avatar_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(AvatarConfig)
REGISTER_TYPE(EyePlaces)
REGISTER_TYPE(MoodConfig)
TABLE_HOLDER(AvatarConfigJson)

const AvatarConfig* FindAvatar(std::string_view id) {
  return StaticDataService<AvatarConfigJson>::Instance().GameData.avatarConfig.Find(id);
}

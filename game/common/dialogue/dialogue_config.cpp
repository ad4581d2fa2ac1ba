/*
 * Registers the records of the dialogues and their table holder.
 */
#include "game/common/dialogue/dialogue_config.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(DialogSelectionData)
REGISTER_TYPE(DialogConfigData)
TABLE_HOLDER(DialogConfigDataJson)

#include "game/common/event_schedule.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(ActivityScheduleConfig)
TABLE_HOLDER(ActivityScheduleConfigJson)

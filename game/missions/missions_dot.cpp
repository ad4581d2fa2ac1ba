/*
 * Switches its dot on or off at every update, as Activities::HasPresents answers.
 */
#include "game/missions/missions_dot.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/activities.h"

REGISTER_TYPE(MissionsDot)

void MissionsDot::OnUpdate() { dot->SetActive(Activities::HasPresents()); }

/*
 * Registers the listener and its OnAnimationEvent operation with the engine's type information.
 */
#include "game/characters/role/animation_event_listener.h"

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"

REGISTER_TYPE(AnimationEventListener)
OPERATIONS(AnimationEventListener, OnAnimationEvent)

/*
 * Registers the base class of the event cards as a type.
 */
#include "game/events/event_card.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(EventItemViewBase)

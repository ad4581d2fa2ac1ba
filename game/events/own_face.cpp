/*
 * Draws the player's portrait into the picture on the same object at creation; without a player,
 * the picture is left alone.
 */
#include "game/events/own_face.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"

REGISTER_TYPE(OwnFace)

void OwnFace::OnCreated() {
  if (Home::Player())
    Owner()->Get<Picture2D>()->texture = DrawPortrait(*Home::Player(), {.middle = 1.43f, .half = 0.2f});
}

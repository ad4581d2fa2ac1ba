/*
 * Shows the row's picture and hides the usual objects, or leaves all as it is; it doesn't switch
 * them back on for a later row.
 */
#include "game/events/board_ground.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/events/currency_run.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(BoardGround)

void BoardGround::Show(const CurrencyEventConfig& row) {
  if (!row.boardAtPlace) return;
  place->Show(row.place);
  for (const Ref<SceneObject>& object : usual) object->SetActive(false);
}

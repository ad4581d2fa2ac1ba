/*
 * Gives the full sprite to the first count images found under the owner, the empty one to the
 * rest.
 */
#include "game/ui/widgets/star_row.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(StarRow)

void StarRow::SetCount(int newCount) {
  count = newCount;
  int index = 0;
  for (Image* star : Owner()->GetAllInChildren<Image>(true)) star->sprite = index++ < count ? full : empty;
}

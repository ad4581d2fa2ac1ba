/*
 * Sets a graphic's grey flag; a null graphic is passed over.
 */
#include "game/ui/widgets/ui_grey.h"

#include "engine/ui/graphic.h"

void UIGrey::SetUIGrey(Graphic* graphic, bool isGrey) {
  if (graphic) graphic->grey = isGrey;
}

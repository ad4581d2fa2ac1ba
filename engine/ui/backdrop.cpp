/*
 * Asks for the blur before the image is drawn; blur 5 at alpha 0.5 gives a radius of 2.5.
 */
#include "engine/ui/backdrop.h"

#include "engine/base/type_info.h"
#include "engine/draw/batch_2d.h"
#include "engine/ui/display_list.h"

REGISTER_TYPE(Backdrop)

void Backdrop::Draw(Batch2D& batch, const DisplayItem& item) {
  const float radius = blur * ShownColor(item).a;  // comes and goes with the dimming
  if (radius > 0.1f) batch.BlurBehind(radius);
  Image::Draw(batch, item);
}

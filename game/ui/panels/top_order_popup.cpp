/*
 * Moves the popup's canvas to a given order, or to one above that of the home scene's background.
 */
#include "game/ui/panels/top_order_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/canvas.h"
#include "game/ui/panels/home_scene.h"

REGISTER_TYPE(TopOrderPopup)

void TopOrderPopup::SetTopOrder(int order) {
  // A background of order 5 gives 6; without one the popup keeps its order.
  if (order == -1) {
    const CanvasGroup* scene = HomeScene::Current().background.Get();
    const Canvas* background = scene ? Canvas::Nearest(scene->Owner()) : nullptr;
    if (!background) return;
    order = background->order + 1;
  }
  if (Canvas* canvas = PanelCanvas()) canvas->order = order;
}

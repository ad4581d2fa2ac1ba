/*
 * Gives the popup's canvas the order asked for, where -1 means one above the home background, such
 * as 6 over 5; without that background, -1 changes nothing.
 */
#include "game/ui/top_order_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/canvas.h"
#include "game/home/game_main_manager.h"

REGISTER_TYPE(TopOrderPopup)

void TopOrderPopup::SetTopOrder(int order) {
  if (order == -1) {
    const GameMainManager* home = GameMainManager::Instance();
    const Canvas* background =
        home && home->m_BgCanvas ? Canvas::Nearest(home->m_BgCanvas->Owner()) : nullptr;
    if (!background) return;
    order = background->order + 1;
  }
  if (Canvas* canvas = PanelCanvas()) canvas->order = order;
}

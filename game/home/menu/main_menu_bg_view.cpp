#include "game/home/menu/main_menu_bg_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(MainMenuBgView)

// As fast as the panels before it come and go.
void MainMenuBgView::SetShown(bool isShown) {
  Tween::CancelAll(m_Root.Get());
  if (isShown) m_Root->SetActive(true);
  Tween::Fade(m_Root.Get(), isShown ? 1 : 0, isShown ? 0.16f : 0.2f).OnDone([this, isShown] {
    m_Root->SetActive(isShown);
  });
}

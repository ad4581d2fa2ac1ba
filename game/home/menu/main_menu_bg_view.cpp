#include "game/home/menu/main_menu_bg_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_state.h"

REGISTER_TYPE(MainMenuBgView)

void MainMenuBgView::OnCreated() {
  m_Root->SetActive(false);
  GlobalEvent::AddEvent<&MainMenuBgView::OnStateChanged>(GameStateEvent::CHANGE_STATE, this);
}

static bool IsList(GameStateType state) {
  return state == GameStateType::Store || state == GameStateType::Mission;
}

void MainMenuBgView::OnStateChanged(const Arguments& states) {
  const bool isBetween = IsList(states.Get<GameStateType>(0)) && IsList(states.Get<GameStateType>(1));
  Tween::CancelAll(m_Root.Get());
  m_Root->SetActive(isBetween);
  if (!isBetween) return;
  constexpr float untilTheNextIsThere = 0.4f;
  Tween::Fade(m_Root.Get(), 1, 0);
  Tween::Fade(m_Root.Get(), 0, 0.2f).Delay(untilTheNextIsThere).OnDone([this] { m_Root->SetActive(false); });
}

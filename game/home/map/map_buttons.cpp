// What features say of their round buttons: it reaches them while the home is there.
#include "game/common/map_buttons.h"

#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/ui/panels/ui_manager.h"

// Null while the panel isn't there, which each caller checks.
static MenuMapBtnManager* Panel() {
  return GameEntry::GetModule<UIManager>().GetUIByType<MenuMapBtnManager>();
}

Task<> MapButtons::Refresh(std::string name) {
  const HomeDoor* door = HomeDoors::Find(name);
  // Held as a Ref because the coroutine may wait while the panel goes.
  const Ref<MenuMapBtnManager> panel = Panel();
  if (!door || !panel) co_return;
  // Elsewhere only the state is brought up to date. A new button stays awaited, and FlyInNew
  // brings it later.
  const bool isHome = GameStateMgr::Instance().CurState == GameStateType::Home;
  if (isHome)
    co_await panel->Refresh(*door);
  else
    panel->Update(*door);  // it flies in when she is back
}

void MapButtons::Update(std::string name) {
  const HomeDoor* door = HomeDoors::Find(name);
  if (door && Panel()) Panel()->Update(*door);
}

// The old button starts to leave, which already hides it from the panel's Find. Await then marks
// the door as new, so Refresh flies in a second button instead of updating the first.
Task<> MapButtons::Replace(std::string name) {
  const HomeDoor* door = HomeDoors::Find(name);
  if (!door || !Panel()) co_return;
  Panel()->Drop(*door);
  Panel()->Await(*door);
  co_await Refresh(std::move(name));
}

Task<> MapButtons::FlyInto(std::string name, Ref<SceneObject> from) {
  const HomeDoor* door = HomeDoors::Find(name);
  const Ref<MenuMapBtnManager> panel = Panel();
  if (door && panel) co_await panel->FlyInto(*door, from);
}

// Also false when the door is unknown or the panel isn't there.
bool MapButtons::IsAwaited(std::string_view name) {
  const HomeDoor* door = HomeDoors::Find(name);
  return door && Panel() && Panel()->IsAwaited(*door);
}

static Task<PopupShowResult> FlyInNewButtons() {
  const Ref<MenuMapBtnManager> panel = Panel();
  // Without the panel the popup counts as not shown.
  co_return panel ? co_await panel->FlyInNew() : PopupShowResult::NotShow;
}
HOME_POPUP("Event_Feature_Icon_Fly_Home", FlyInNewButtons)

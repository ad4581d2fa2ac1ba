// What other features ask of the home, while there is one.
#include "game/common/home.h"

#include "engine/base/log.h"
#include "game/core/start/game_entry.h"
#include "game/home/game_main_manager.h"
#include "game/home/menu/game_menu_view.h"
#include "game/ui/panels/ui_manager.h"

// Returns without waiting for the home; Welcome below is the one whose task lasts as long as the
// home's own.
Task<> Home::Enter(TriggerTiming timing) {
  if (GameMainManager* home = GameMainManager::Instance()) home->Enter(timing);
  co_return;
}
Task<> Home::Welcome(TriggerTiming timing) {
  if (GameMainManager* home = GameMainManager::Instance()) co_await home->Welcome(timing);
}
// Call it once the play has ended. Any status other than Succeeded counts as an error, so a play
// that is still running would close both layers and yield MissionExit too.
TriggerTiming Home::TimingAfter(const Task<TriggerTiming>& play, std::string_view name) {
  if (play.Status() == TaskStatus::Succeeded) return play.Result();
  LogError("{0} has ended with an error", name);
  for (const char* layer : {"ScreenLayer", "PopupLayer"})
    GameEntry::GetModule<UIManager>().CloseAllUIByLayer(layer);
  return TriggerTiming::MissionExit;
}
// With no home there is nothing to leave, so the answer is true and the caller may go on.
bool Home::Leave() {
  GameMainManager* home = GameMainManager::Instance();
  return !home || home->Leave();
}
void Home::Open(GameStateType place) {
  GameMainManager* home = GameMainManager::Instance();
  if (home && home->Menu()) home->Menu()->Open(place);
}
// The opposite default to Leave: a missing home is not idle.
bool Home::IsIdle() {
  const GameMainManager* home = GameMainManager::Instance();
  return home && home->IsIdle();
}
Role* Home::Player() {
  GameMainManager* home = GameMainManager::Instance();
  return home ? home->Player() : nullptr;
}
Task<> Home::DressPlayer() {
  if (GameMainManager* home = GameMainManager::Instance()) co_await home->DressPlayer();
}
// Pairs with FreeTouch by the key, so both calls must pass the same one.
void Home::LockTouch(const std::string& key) {
  if (GameMainManager* home = GameMainManager::Instance()) home->LockTouch(key, true);
}
void Home::FreeTouch(const std::string& key) {
  if (GameMainManager* home = GameMainManager::Instance()) home->LockTouch(key, false);
}

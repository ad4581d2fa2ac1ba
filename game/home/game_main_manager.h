// GameMainManager: the home: the room with the player's own character, the menu and the bar at the top. There is one
// while the scene "Main" is loaded. Other features reach it by game/common/home.h.
#pragma once
#include "game/characters/role/role.h"
#include "game/common/home.h"
#include "game/core/basics/arguments.h"
#include "game/ui/panels/ui_back_service.h"

class CanvasGroup;
class GameMenuView;
class MenuMapBtnManager;
class MenuRoleInfoView;
class Stage;

class GameMainManager : public BackKeyBehaviour {
 public:
  Ref<CanvasGroup> m_BgCanvas;  // the scene behind all panels

  static GameMainManager* Instance();  // null outside the home scene

  // What she has earned runs into the ring. If a present waits for her then, it comes with all that follows it: what has
  // opened with her level, or the popups. False when none does.
  Task<bool> ShowProgress();

  // Ends when she stands there, or can't be made: then the next time home tries again.
  Task<> CreatePlayer();
  Task<> DressPlayer();
  Role* Player() const { return player_.Get(); }

  void Enter(TriggerTiming timing);
  Task<> Welcome(TriggerTiming timing);  // what comes by itself
  bool Leave();
  void ReloadMainScene();  // all of it begins anew
  bool IsIdle() const;
  GameMenuView* Menu() const { return menu_.Get(); }
  MenuRoleInfoView* TopBar() const { return topBar_.Get(); }

  void LockTouch(const std::string& key, bool isLocked);
  bool HandleBackButtonPress() override;  // nobody else wanted the key: the game ends
  COMPONENT(BackKeyBehaviour, m_BgCanvas)

 protected:
  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  Task<> Open();
  Task<> OpenPanels();
  Task<bool> RunProgress();
  void OnStateChanged(const Arguments& states);
  bool IsTouchLocked() const { return !touchLocks_.empty(); }

  Ref<Role> player_;
  Ref<GameMenuView> menu_;
  Ref<MenuRoleInfoView> topBar_;
  Ref<MenuMapBtnManager> mapButtons_;
  std::vector<std::string> touchLocks_;
  bool isSeen_ = false;  // the loading screen has gone
  bool isAway_ = false;  // somebody is talked to or dressed
  bool isReloading_ = false;
  int creating_ = 0;
  Task<bool> progress_;  // under way
  TriggerTiming cameHome_ = TriggerTiming::GameStart;  // how she did, the last time
  float freeFor_ = 0;    // seconds, while a feature waits to present itself
};

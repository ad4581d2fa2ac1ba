/*
 * Runs the home: it opens the panels and makes the player's character side by side, then answers
 * state changes, touch locks and the back key. Leave and Enter frame the time spent away, through
 * isAway_, and Welcome decides after an arrival which progress, new features or popups come by
 * themselves. Progress is one shared task, so overlapping calls wait for the same run. Since many
 * steps are coroutines, the code asks again after a wait whether the object is dying, the player
 * is away or a guide has begun.
 */
#include "game/home/game_main_manager.h"

#include <algorithm>
#include <array>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/characters/extras/cloth_extra_manager.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/features.h"
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/home/menu/game_menu_view.h"
#include "game/home/scene_switch_control.h"
#include "game/home/top_bar/menu_role_info_view.h"
#include "game/items/flights/fly_effect_root.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/home_scene.h"
#include "game/ui/panels/no_internet_popup.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(GameMainManager)

static Ref<GameMainManager>& Current() {
  static Ref<GameMainManager> current;
  return current;
}

GameMainManager* GameMainManager::Instance() { return Current().Get(); }

void GameMainManager::OnCreated() {
  Current() = this;
  UIBackService::AddDisable<&GameMainManager::IsTouchLocked>(this);
}

void GameMainManager::OnStart() {
  UIBackService::AddLastListener(this);  // panels may have been open before the home was there
  GlobalEvent::AddEvent<&GameMainManager::OnStateChanged>(GameStateEvent::CHANGE_STATE, this);
  GlobalEvent::AddEvent("LoadingScreenClosed", this, [this](const Arguments&) {
    isSeen_ = true;
    if (mapButtons_) mapButtons_->Show();
    Welcome(TriggerTiming::GameStart).Forget();
  });
  GlobalEvent::AddEvent("SavingFails", this, [](const Arguments&) {
    NoInternetPopup::Create({}, [](NoInternetPopup* popup) {
      popup->SetTitle(GameMultilingualModule::GetLocalizationText("txt_Saving_Failed_Title"),
                      GameMultilingualModule::GetLocalizationText("txt_Saving_Failed"));
    });
  });
  GlobalEvent::AddEvent("Key_EnvActive", this, [](const Arguments& isShown) {
    Stage::Current()->rooms->SetActive(isShown.Get<bool>(0));
  });
  // Only she herself: her place is hidden while somebody else is dressed, and has to stay so when a board closes.
  GlobalEvent::AddEvent("Key_RoleActive", this, [this](const Arguments& isShown) {
    if (player_) player_->Owner()->SetActive(isShown.Get<bool>(0));
  });
  HomeScene::Current() = {Stage::Current()->eye->camera, m_BgCanvas, nullptr};
  Open().Forget();
}

void GameMainManager::OnDestroyed() {
  // Undoes AddDisable from OnCreated, so that the service doesn't go on asking an object that is
  // gone.
  UIBackService::RemoveDisable<&GameMainManager::IsTouchLocked>(this);
  BackKeyBehaviour::OnDestroyed();
}

// The loading screen waits for it, with or without her.
Task<> GameMainManager::Open() {
  Stage::Current()->Show(Stage::Client, false);
  Stage::Current()->Look("home", true);
  GameStateMgr::Instance().ChangeState(GameStateType::Home);
  GameEntry::GetModule<GameSoundManager>().PlayBGM("audio/bgm/home");
  // Both tasks are begun before either is awaited, so panels and character load at the same time.
  // Awaiting Ended lets the flow go on to the second when the first has failed.
  const Task<> panels = OpenPanels(), arrival = CreatePlayer();
  co_await panels.Ended();  // what fails is in the log
  co_await arrival.Ended();
  constexpr float untilHairAndClothesRest = 1.3f;
  co_await Seconds(untilHairAndClothesRest);
  GlobalEvent::DispatchEvent("RoleLoadingFinish");
}

Task<> GameMainManager::OpenPanels() {
  UIManager& panels = GameEntry::GetModule<UIManager>();
  // The panels open one after the other. Each member stays null until its panel is there, which is
  // why the other methods test them.
  mapButtons_ = co_await panels.OpenUI<MenuMapBtnManager>("ui/MapBtnManagerView");
  menu_ = co_await panels.OpenUI<GameMenuView>("ui/MenuView");
  topBar_ = co_await panels.OpenUI<MenuRoleInfoView>("ui/MenuRoleView");
  co_await panels.OpenUI("ui/HomeTips");
  co_await panels.OpenUI("ui/AcNotificationMainUI");
  co_await panels.OpenUI("ui/FlyEffectRoot");
}

// Who opens the game wants to play: the present shines beside her head, and the tips speak of it.
Task<> GameMainManager::Welcome(TriggerTiming timing) {
  // None is for callers that want nothing to come by itself; it leaves cameHome_ as it was.
  if (timing == TriggerTiming::None) co_return;
  cameHome_ = timing;
  // At the start of the game progress is skipped. Later, a true result means that ShowProgress has
  // already dealt with what follows, so going on would run the popups a second time.
  if (timing != TriggerTiming::GameStart && co_await ShowProgress()) co_return;
  if (IsDying() || Guides::IsRunning()) co_return;
  {
    // The lock lasts to the end of this block, so touch is free again before a feature or popup
    // appears.
    const TouchLock lock("AutoPop");
    co_await Seconds(0.8f);  // she sees her home first
  }
  if (!co_await Features::Introduce()) co_await HomePopups::Run(timing);
}

Task<bool> GameMainManager::ShowProgress() {
  // While a run is under way, a second caller gets the same task and its result instead of
  // starting another.
  if (progress_.IsDone()) progress_ = RunProgress();  // a reward that landed may have begun it
  return progress_;
}

Task<bool> GameMainManager::RunProgress() {
  if (topBar_) co_await topBar_->RunXp();
  // Other rewards may still fly, and the popups of the morning come one after the other.
  co_await While([] { return GameEntry::GetModule<UIManager>().HasPopup() || HomePopups::IsRunning(); });
  const StylistXpControl& level = GameEntry::GetModule<StylistXpControl>();
  // Checked after the waits, because the player may have left or gone elsewhere. With no level
  // waiting, the false result lets Welcome go on to its usual popups.
  if (IsDying() || isAway_ || level.WaitingLevel() == 0 ||
      !GameStateTool::IsHomeOrMainMenu(GameStateMgr::Instance().CurState))
    co_return false;
  Features::Await(level.Level());
  co_await HomePopups::UntilClosed("ui/StylistLevelupPanel");
  if (IsDying()) co_return true;
  co_await HomePopups::UntilClosed("ui/StylistXpPanel");
  constexpr int popupsFrom = 5;  // on the first levels her new one is enough
  // The tests run from left to right, so Introduce starts only if no guide is running, and when it
  // returns true the popups are left out. Level 4 stops here, level 5 goes on.
  if (IsDying() || Guides::IsRunning() || co_await Features::Introduce() || level.Level() < popupsFrom)
    co_return true;
  // The remembered timing is used because a reward may have begun this run, without a call of
  // Welcome.
  co_await HomePopups::Run(cameHome_);
  co_return true;
}

// A guide that spoke when a feature had opened has ended at last.
void GameMainManager::OnUpdate() {
  const bool isFree = Features::IsAwaited() && IsIdle() && !Guides::IsRunning() && !HomePopups::IsRunning() &&
                      progress_.IsDone();
  // Counts unbroken free time only: after 0.6 seconds a single busy frame sets it back to 0, and
  // the full second starts over.
  freeFor_ = isFree ? freeFor_ + FrameClock::Current().delta : 0;
  constexpr float moment = 1;  // longer than what lies between two popups, or two guides
  if (freeFor_ < moment) return;
  // Cleared before the call, so that another try needs a further second.
  freeFor_ = 0;
  Features::Introduce().Forget();
}

// Shop, missions and wardrobe lie over the home, which goes on behind them.
void GameMainManager::OnStateChanged(const Arguments& states) {
  const GameStateType now = states.Get<GameStateType>(0), before = states.Get<GameStateType>(1);
  if (mapButtons_) mapButtons_->SetShown(now == GameStateType::Home);
  if (now == GameStateType::Home) MissionStart::Forget();
  // Popups run here only on the way back from a place that counts as main menu; Enter calls
  // Welcome itself.
  if (now != GameStateType::Home || !GameStateTool::IsMainMenu(before)) return;
  HomePopups::Run(before == GameStateType::Store      ? TriggerTiming::ShopViewClose
                  : before == GameStateType::Wardrobe ? TriggerTiming::WardrobeViewClose
                                                      : TriggerTiming::ActivityViewClose)
      .Forget();
}

bool GameMainManager::IsIdle() const {
  const UIManager& panels = GameEntry::GetModule<UIManager>();
  // The home isn't idle before the loading screen has closed, and a missing menu or bar counts as
  // busy, so a half-built home never passes.
  return isSeen_ && !isAway_ && GameStateMgr::Instance().CurState == GameStateType::Home && menu_ &&
         menu_->IsHome() && topBar_ && !topBar_->IsRunning() && !IsTouchLocked() && !panels.HasPopup() &&
         !panels.ContainsUIByLayer("PageLayer");
}

Task<> GameMainManager::CreatePlayer() {
  // Each call takes a number, and only the latest may place its character. If call 1 is still
  // loading when call 2 starts, creating_ is 2, and call 1 deletes its own role instead of putting
  // it in place of the newer one.
  const int creating = ++creating_;
  co_await ClothExtraManager::Instance().InitializeAsync();
  const AvatarDressData& saved = AvatarDressData::Load();
  const Ref<Role> role = co_await RoleFactory::Create(saved.configId, saved.AllIds(), saved.morphyType);
  if (creating != creating_ || IsDying()) co_return RoleFactory::Delete(role);
  if (!role) {
    LogError("The player's character can't be made; the home does without her");
    co_return;
  }
  // The old character goes only when the new one is ready, so a failure above keeps whoever was
  // there.
  RoleFactory::Delete(player_);
  player_ = role;
  saved.HideOrnaments(*role);
  role->Owner()->name = "player";  // whoever she is
  Stage::Current()->Enter(Stage::Player, role);
  GlobalEvent::DispatchEvent("OnPlayerChange");
}

Task<> GameMainManager::DressPlayer() {
  const AvatarDressData& saved = AvatarDressData::Load();
  // Another person needs a whole new character; the same one only changes shape and clothes.
  if (!player_ || player_->Person() != saved.configId) co_return co_await CreatePlayer();
  co_await player_->SetShape(saved.morphyType);
  co_await player_->WearOnly(saved.AllIds());
  // Tested again because the character may have gone during the waits.
  if (player_) saved.HideOrnaments(*player_);
  GlobalEvent::DispatchEvent("OnPlayerChange");
}

void GameMainManager::Enter(TriggerTiming timing) {
  // Has to come before Welcome, because RunProgress gives up while the player counts as away.
  isAway_ = false;
  GameStateMgr::Instance().ChangeState(GameStateType::Home);
  GameEntry::GetModule<GameSoundManager>().PlayBGM("audio/bgm/home");
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Client, false);
  stage.Show(Stage::Player, true);
  stage.Look("home");
  if (player_)
    player_->Play("standby");
  else
    CreatePlayer().Forget();
  stage.Uncover();
  if (menu_) menu_->Appear();
  if (mapButtons_) mapButtons_->Show();
  Welcome(timing).Forget();
}

bool GameMainManager::Leave() {
  // On false nothing has changed, and the caller must not take the stage. Otherwise isAway_ stays
  // set until Enter.
  if (isAway_ || (menu_ && menu_->IsSwitching())) return false;
  isAway_ = true;
  MissionStart::Leave();
  if (menu_) menu_->Disappear();
  return true;
}

void GameMainManager::ReloadMainScene() {
  // std::exchange sets the flag and gives back the old value: the first call gets false and goes
  // on, later ones stop here. The flag stays set for the rest of this object's life.
  if (std::exchange(isReloading_, true)) return;
  GameStateMgr::Instance().ChangeState(GameStateType::None);
  GameEntry::GetModule<UIManager>().CloseWhenJumpScene();
  SceneSwitchControl::SwitchTo("Main").Forget();
}

void GameMainManager::LockTouch(const std::string& key, bool isLocked) {
  // Locks are counted by repeated entries: with "AutoPop" held twice, one release leaves one entry
  // and touch stays locked. Releasing a key that isn't held removes nothing.
  const auto found = std::ranges::find(touchLocks_, key);
  if (isLocked)
    touchLocks_.push_back(key);
  else if (found != touchLocks_.end())
    touchLocks_.erase(found);  // another may hold a lock of the same name
  const UIInspector* root = GameEntry::GetModule<UIManager>().UIRoot();
  // The mask follows whether any lock is left, not the one that has just changed.
  if (root && root->topMask) root->topMask->SetActive(IsTouchLocked());
}

// Whatever lies over the home has the key to itself, also while it comes or goes.
static bool IsCovered() {
  const UIManager& panels = GameEntry::GetModule<UIManager>();
  return std::ranges::any_of(
      std::array{"ScreenLayer", "PageLayer", "PopupLayer", "MiddlePopupLayer", "TopPopupLayer"},
      [&](const char* layer) { return panels.ContainsUIByLayer(layer); });
}

bool GameMainManager::HandleBackButtonPress() {
  // True uses up the key, so it does nothing while the player is away, the loading screen is up or
  // a panel covers the home.
  if (isAway_ || !isSeen_ || IsCovered()) return true;
  // Back first asks the menu to return to its home; only when GoHome gives false does the game
  // quit.
  if (menu_ && menu_->GoHome()) return true;
  GameEntry::Quit();
  return true;
}

#include "game/home/menu/game_menu_view.h"

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "game/common/activities.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/menu_places.h"
#include "game/common/mission/client_missions.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/home/menu/main_menu_bg_view.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GameMenuView)

void GameMenuView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  for (GameMenuItemView* place : btnParent->GetAllInChildren<GameMenuItemView>(true)) {
    places_.push_back(place);
    const GameStateType state = place->m_GameStateType;
    place->Owner()->Get<QzButton>()->onClick.Add(this, [this, state] { Tap(state).Forget(); });
  }
  NewFTUESaveData::OnOpened.Add<&GameMenuView::ShowPlaces>(this);
  MenuPlaces::OnChanged.Add<&GameMenuView::ShowPlaces>(this);
  GameEntry::GetModule<StylistXpControl>().OnRewardClaimed.Add(this, [this](int) { ShowPlaces(); });
  ShowPlaces();
  Choose(GameStateType::Home);
  FlyTargets::Current().menu = this;
}

void GameMenuView::ShowPlaces() {
  _root->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::Home_ControlPanelDisplay));
  for (const Ref<GameMenuItemView>& place : places_) place->Owner()->SetActive(place->Exists());
  // In the first days there is always a client who waits.
  constexpr int lastOfFirstDays = 6;
  const StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  missionDot->SetActive(stylist.Level() > lastOfFirstDays || stylist.RewardClaimed(lastOfFirstDays));
}

// Who rests at home is reminded of her next client.
void GameMenuView::OnUpdate() {
  UIPanel::OnUpdate();
  if (!IsHome() || Input::AnyTouch()) return SetPulse(false);
  constexpr float untilPulse = 4;
  rested_ += FrameClock::Current().delta;
  if (!isPulsing_ && rested_ >= untilPulse)
    SetPulse(NewFTUESaveData::IsOpen(EFtueStageType::Home_ShowMissionTips) && ClientMissions::IsAnyWaiting());
}

void GameMenuView::SetPulse(bool isOn) {
  rested_ = 0;
  if (isOn == std::exchange(isPulsing_, isOn)) return;
  missionBtnAni->Play(isOn ? "mission_inactivity_pulse" : "mission_idle");
}

SceneObject* GameMenuView::wardrobeRewardView() const {
  const GameMenuItemView* wardrobe = Owner()->IsActive() ? Find(GameStateType::Wardrobe) : nullptr;
  return wardrobe ? wardrobe->Owner()->Find("icon") : nullptr;
}

GameMenuItemView* GameMenuView::Find(GameStateType state) const {
  for (const Ref<GameMenuItemView>& place : places_)
    if (place->m_GameStateType == state) return place.Get();
  return nullptr;
}

void GameMenuView::Choose(GameStateType state) {
  chosen_ = state;
  for (const Ref<GameMenuItemView>& place : places_) place->SetSelect(place->m_GameStateType == state);
}

void GameMenuView::SetDot(GameStateType state, bool isShown) {
  GameMenuItemView* place = Find(state);
  if (place && place->dot) place->dot->SetActive(isShown);
}

// Whatever a day that has just ended brings comes before new missions.
Task<> GameMenuView::Tap(GameStateType state) {
  const Ref<GameMenuView> self = this;
  if (state == GameStateType::Mission && state == chosen_) {  // from another page of theirs
    MissionStart::From(AnalyticsKey::Location_ActivityMainView);
    co_return Activities::Open(ActivityType::Mission);
  }
  if (state == GameStateType::Mission && Home::IsIdle())
    co_await HomePopups::RunOne("OOTD_Leaderboard", SingleShowMode::Force);
  if (!self || IsDying()) co_return;
  if (state == GameStateType::Mission) MissionStart::From(AnalyticsKey::Location_ActivityMainView);
  Open(state, true);
}

void GameMenuView::Open(GameStateType state, bool isTapped) {
  GameMenuItemView* place = Find(state);
  if (!place || !place->Exists() || isGone_ || isSwitching_ || state == chosen_) return;
  if (MenuPlaces::IsHere(state)) return Switch(place, isTapped).Forget();
  NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Addressable_Tooltip_002"));
}

bool GameMenuView::GoHome() {
  if (chosen_ == GameStateType::Home) return false;
  Open(GameStateType::Home);
  return true;
}

static bool IsList(GameStateType place) {  // the wardrobe shows her in her room
  return place == GameStateType::Store || place == GameStateType::Mission;
}

Task<> GameMenuView::Switch(Ref<GameMenuItemView> item, bool isTapped) {
  isSwitching_ = true;
  Choose(item->m_GameStateType);
  UIManager& panels = GameEntry::GetModule<UIManager>();
  const bool isBetweenLists = IsList(GameStateMgr::Instance().CurState) && IsList(item->m_GameStateType);
  const Ref<MainMenuBgView> veil = isBetweenLists ? Scenes::FindComponent<MainMenuBgView>() : nullptr;
  if (veil) veil->SetShown(true);
  if (const Ref<UIPanel> before = std::exchange(open_, nullptr)) {
    if (!before->InHide()) panels.CloseUI(before.Get());
    co_await Until([before] { return !before || before->IsDying(); });
  }
  if (!item->panel.empty()) {
    GameStateMgr::Instance().ChangeState(item->m_GameStateType);
    if (item->leavesHome) isSwitching_ = false;  // what opens now has the screen
    open_ = co_await panels.OpenUI(item->panel);
    if (open_ && item->leavesHome) {
      open_->popupOpenType = AnalyticsKey::GetOpenType(!isTapped);
      open_ = nullptr;
      co_return;
    }
    if (open_) {
      open_->popupOpenType = AnalyticsKey::GetOpenType(!isTapped);
      open_->OnCloseAction.Add<&GameMenuView::OnPanelClosed>(this);
    } else {
      Choose(GameStateType::Home);
    }
  }
  isSwitching_ = false;
  if (veil) veil->SetShown(false);
  if (!open_) GameStateMgr::Instance().ChangeState(GameStateType::Home);
}

// It was left by its own button or the back key.
void GameMenuView::OnPanelClosed(UIPanel* panel) {
  if (open_.Get() != panel) return;
  open_ = nullptr;
  Choose(GameStateType::Home);
  if (GameStateTool::IsMainMenu(GameStateMgr::Instance().CurState))
    GameStateMgr::Instance().ChangeState(GameStateType::Home);
}

void GameMenuView::Appear() {
  isGone_ = false;
  Choose(GameStateType::Home);
  Slide(true);
}

void GameMenuView::Disappear() {
  isGone_ = true;
  if (open_) GameEntry::GetModule<UIManager>().CloseUI(std::exchange(open_, nullptr).Get());
  Slide(false);
}

void GameMenuView::Slide(bool isShown) {
  constexpr float below = -330;
  Tween::CancelAll(_root.Get());
  if (isShown) Owner()->SetActive(true);
  Tween::MoveAnchoredY(_root.Get(), isShown ? 0 : below, isShown ? 0.32f : 0.22f)
      .Easing(isShown ? Ease::CubicOut : Ease::CubicIn)
      .OnDone([this, isShown] { Owner()->SetActive(isShown); });
}

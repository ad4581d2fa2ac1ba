// GameMenuView: the row of places at the lower edge of the home. It stays in sight while their panels are open.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/home/menu/game_menu_item_view.h"
#include "game/items/flights/fly_targets.h"
#include "game/ui/panels/ui_panel.h"

class Animator;

class GameMenuView : public UIPanel, public IRewardMenu {
 public:
  Ref<SceneObject> btnParent;  // the places are below it
  Ref<SceneObject> _root;      // slides out with all that shows
  Ref<Animator> missionBtnAni;
  Ref<SceneObject> missionDot;  // below it is the missions' red point

  void Open(GameStateType place, bool isTapped = false);
  bool GoHome();  // false when she is there
  bool IsHome() const { return chosen_ == GameStateType::Home && !isSwitching_; }
  bool IsSwitching() const { return isSwitching_; }  // she is on her way to one of them
  void Appear();                                     // with the home chosen
  void Disappear();
  void SetDot(GameStateType place, bool isShown);

  SceneObject* wardrobeRewardView() const override;

  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, btnParent, _root, missionBtnAni, missionDot)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override { return false; }

 private:
  Task<> Tap(GameStateType state);
  Task<> Switch(Ref<GameMenuItemView> item, bool isTapped);
  GameMenuItemView* Find(GameStateType place) const;
  void Choose(GameStateType place);
  void OnPanelClosed(UIPanel* panel);
  void Slide(bool isShown);
  void ShowPlaces();
  void SetPulse(bool isOn);

  std::vector<Ref<GameMenuItemView>> places_;
  GameStateType chosen_ = GameStateType::Home;
  Ref<UIPanel> open_;
  bool isGone_ = false;  // or on its way out: it answers nobody
  bool isSwitching_ = false, isPulsing_ = false;
  float rested_ = 0;  // seconds since the last touch, at home
};

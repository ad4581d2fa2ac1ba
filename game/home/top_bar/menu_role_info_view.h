// MenuRoleInfoView: the bar at the top: the player's head with her level and the way to the next, the present that waits
// for her, and the counters. Which counters show depends on where she is (content/tables/currencyBarConfig.txt).
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "game/core/basics/arguments.h"
#include "game/core/start/game_state.h"
#include "game/home/top_bar/currency_item_view.h"
#include "game/ui/panels/ui_panel.h"

class Animator;
class Image;
class Picture2D;
class QzButton;
class Text;

class MenuRoleInfoView : public UIPanel, public IRewardBars {
 public:
  Ref<SceneObject> settings, bars;  // settings: all but the counters
  Ref<Picture2D> _icon;
  Ref<Text> _level, _xpCountText;
  Ref<Image> _xpBar;
  Ref<SceneObject> _claimHalo;  // something waits for her
  Ref<Animator> _giftAnimator;
  Ref<QzButton> _headerButton, _xpButton, openSettingsButton;

  void ShowSettings(bool isShown);

  Task<> RunXp();  // what she has earned since she was here last runs into the ring
  bool IsRunning() const { return isRunning_; }

  // ---- where rewards fly to
  Ref<IBarItemBase> GetCurrencyView(CurrencyBarType type) override;
  Ref<IBarItemBase> SetXpFlyTarget(ParticleEmitter& emitter) override;
  Ref<IBarItemBase> SetKeysFlyTarget(ParticleEmitter&) override {
    return GetCurrencyView(CurrencyBarType::RoomDecoKey);
  }
  void PlaySeProgressAnim() override;
  int Raise(const std::vector<Incoming>& incoming, const UIPanel* panel) override;
  void ShowRow(std::string row) override;
  void Lower(int raise) override;
  bool IsCounting() const override;

  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, settings, bars, _icon, _level, _xpCountText, _xpBar, _claimHalo, _giftAnimator,
            _headerButton, _xpButton, openSettingsButton)

 protected:
  bool OnBackButtonPress() override { return false; }

 private:
  void OnStateChanged(const Arguments& states);
  void ShowBars(GameStateType place);
  void ShowXp(int xp);
  Task<> TakePortrait();
  void OpenLevels();

  struct Raised {  // counters that show above something, until it is over
    std::vector<CurrencyBarType> types;
    int order;
  };
  void OnLayerChanged(const Arguments& panelAndIsTop);
  void ShowRaised();
  CurrencyItemView& CounterOf(CurrencyBarType type);

  std::vector<Ref<CurrencyItemView>> counters_;
  Dict<int, Raised> raises_;
  int lastRaise_ = 0;
  std::string row_;                                            // of the counters, while a page has its own
  std::vector<std::pair<Ref<SceneObject>, int>> panelsBelow_;  // and the raise that each asked for
  bool isRunning_ = false;
};

// FreeGiftPopup: in its guide, a game hands over the first of what its moves cost. Its template is ui/event/FreeGift, or one like
// it.
//
//   co_await FreeGiftPopup::Open("ui/MazeFreeGift", {"MazeCoin", 20}, [event] { event->EndGuide(); });
#pragma once
#include <functional>
#include <string>

#include "engine/base/task.h"
#include "game/items/rewards/reward_config.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class FreeGiftPopup : public AnsweredPanel<> {
 public:
  Ref<QzButton> loseClaimBtn;
  Ref<Text> count;
  Ref<SceneObject> rewardRoot;
  std::vector<Ref<LoadableImage>> icons;  // of the present, where the template doesn't draw it
  std::string reason, button = "claim";   // how analytics call them

  // Ends when it has flown home. `onGiven` comes with the grant: whenever the game ends, she has it once.
  static Task<> Open(std::string panel, RewardConfig present, std::function<void()> onGiven);
  COMPONENT(UIPanel, loseClaimBtn, count, rewardRoot, icons, reason, button)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Claim();

  RewardConfig present_;
  std::function<void()> onGiven_;
};

// TopStylistBubbleMiniGameView: she is ready before the others: meanwhile soap bubbles float around her. Nothing is won here.
#pragma once
#include "game/events/top_stylist/top_stylist_battle.h"
#include "game/ui/panels/ui_panel.h"

class BubbleSpawner;
class TopStylistDressViewTitle;

class TopStylistBubbleMiniGameView : public UIPanel {
 public:
  Ref<TopStylistDressViewTitle> title;
  Ref<BubbleSpawner> bubbleSpawner;
  Ref<SceneObject> hand;  // shows what to do, once, when she rests

  // For so many real seconds, and never beyond the end of the clock.
  static Task<> Play(Ref<TopStylistBattle> battle, float seconds);
  COMPONENT(UIPanel, title, bubbleSpawner, hand)

 protected:
  void OnCreated() override { hand->SetActive(false); }
  void OnUpdate() override;
  bool OnBackButtonPress() override { return true; }  // it ends by itself

 private:
  Routine ShowHand();
  Ref<SceneObject> pointed_;
};

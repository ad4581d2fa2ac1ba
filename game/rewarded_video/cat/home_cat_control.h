// HomeCatControl: the bubble over the ears of the cat that visits her: a video for a present.
#pragma once
#include "game/rewarded_video/home/home_rv_offer.h"
#include "game/ui/panels/ui_panel.h"

class HomeCatPlayer;
class QzButton;

class HomeCatControl : public UIPanel {
 public:
  Ref<QzButton> offer;
  Ref<SceneObject> reward, tail;

  // Ends when the cat has left, and all has been shown that follows a watched video.
  static Task<HomeRvEndType> OpenOffer(const HomeRvConfig& config, float seconds);
  COMPONENT(UIPanel, offer, reward, tail)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override { return false; }

 private:
  struct Visit {  // outlives the panel: a video may end after it
    HomeRvOffer offered;
    Ref<HomeCatPlayer> cat;
    bool isWatched = false;
    Task<> payOut;  // what she sees after a watched video
  };
  void Show(std::shared_ptr<Visit> visit, float seconds);
  void Ask();
  void ShowOffer(bool isShown);
  void FollowCat();
  RvStrategyUIHelper& Helper() const;
  static Task<> PayOut(HomeRvOffer offered, Ref<HomeCatControl> panel);

  std::shared_ptr<Visit> visit_;
  bool isShown_ = false, isPaying_ = false;  // isPaying_: the present flies out of it
};

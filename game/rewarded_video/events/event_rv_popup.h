// EventRvPopup: some of an event's currency for a video, from the event's map button.
#pragma once
#include <optional>

#include "game/common/rewarded_video/event_videos.h"
#include "game/rewarded_video/home/home_rv_offer.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class LoadablePicture;
class QzButton;
class Text;

class EventRvPopup : public UIPanel {
 public:
  Ref<LoadablePicture> picture;
  Ref<LoadableImage> icon;
  Ref<Text> title, count;
  Ref<QzButton> getButton, closeButton;

  // Ends when it has closed: whether she has watched. More of the same is offered after.
  static Task<bool> Open(const EventVideo& video, const HomeRvConfig& config);
  COMPONENT(UIPanel, picture, icon, title, count, getButton, closeButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Show(const EventVideo& video, const HomeRvOffer& offer);
  void Ask();
  void Leave();
  Task<> TakeHome();

  std::optional<HomeRvOffer> offer_;
  TaskSource<bool> end_;
  bool isWatched_ = false;
};

// An event's picture with a gap in it, cut to the player's size: above the clients' missions, on a page of its own, and once as
// a popup at home.
#pragma once
#include "game/events/event_info_page.h"
#include "game/events/event_panel.h"
#include "game/missions/list/mission_guest.h"

class EventSelfiePage;
class MissionProgress;
class StarRow;

class EventSelfieRow : public MissionGuestRow {
 public:
  Ref<QzButton> btn;
  Ref<LoadablePicture> place;
  Ref<Text> title;
  Ref<EventTimeView> time;
  Ref<StarRow> stars;

  void Show() override;
  void Open();  // its page
  COMPONENT(MissionGuestRow, btn, place, title, time, stars)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  Ref<EventSelfiePage> page_;
};

class EventSelfiePage : public EventInfoPage {
 public:
  Ref<SceneObject> rewards, scissors;
  Ref<QzButton> accept;
  Ref<MissionProgress> progress;

  void Show() override;
  COMPONENT(EventInfoPage, rewards, scissors, accept, progress)

 protected:
  void OnCreated() override;
};

class EventSelfieNotificationPopup : public EventPanel {
 public:
  Ref<SceneObject> scissors;
  Ref<Image> eventSign;
  Ref<Text> eventName;
  Ref<QzButton> _playButton;
  COMPONENT(EventPanel, scissors, eventSign, eventName, _playButton)

 protected:
  void OnCreated() override;
};

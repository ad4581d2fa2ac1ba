// TopStylistActivePopup: the poster of the show. It leads to its battles.
#include "engine/base/type_info.h"
#include "game/common/analytics/mission_start.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_panel.h"
#include "game/events/event_time_view.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/ui/widgets/qz_button.h"

class TopStylistActivePopup : public EventPanel {
 public:
  Ref<QzButton> playButton;
  COMPONENT(EventPanel, playButton)

 protected:
  void OnCreated() override {
    EventPanel::OnCreated();
    time->Follow(GameEntry::GetModule<TopStylistModule>().BaseEvent());
    // The result and the origin of the mission are noted first, before the popup is answered and
    // the page opens.
    playButton->onClick.Add(this, [this] {
      popupResult = "play_now";
      MissionStart::From("popup_top_stylist");
      Answer(true);
      GameEntry::GetModule<TopStylistModule>().OpenPage();
    });
  }
  // Its event is over.
  void OnUpdate() override {
    // Asked at every update, so the popup also goes when play ends while it is open. InHide keeps
    // ClosePanel from being called again while it is already leaving.
    if (!GameEntry::GetModule<TopStylistModule>().CanPlay() && !InHide()) ClosePanel();
  }
};
REGISTER_TYPE(TopStylistActivePopup)

// The level that opens the contests presents them by a popup, which leads there.
#include "engine/base/type_info.h"
#include "game/common/activities.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_module.h"
#include "game/events/event_panel.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/widgets/qz_button.h"

// A popup with one button of its own, goBtn, beside what EventPanel brings.
class ContestPreviewPopup : public EventPanel {
 public:
  Ref<QzButton> goBtn;
  COMPONENT(EventPanel, goBtn)

 protected:
  void OnCreated() override {
    EventPanel::OnCreated();
    // The result is set before Answer, which settles the popup, and the contests open after that.
    goBtn->onClick.Add(this, [this] {
      popupResult = "see more";
      StepReport{"Tutorial Fashion Contest"}(2);
      Answer(true);
      Activities::Open(ActivityType::Contest);
    });
  }
};
REGISTER_TYPE(ContestPreviewPopup)

static Task<PopupShowResult> Introduce() {
  // Asked when the popup's turn comes; while the contests are closed it reports NotShow instead of
  // opening.
  if (!GameEntry::GetModule<ContestModule>().IsOpen()) co_return PopupShowResult::NotShow;
  // The module is brought up to date before the popup can lead her there.
  GameEntry::GetModule<ContestModule>().Tick();
  co_return co_await HomePopups::UntilClosed("ui/ContestPreviewPopup");
}
HOME_POPUP("Contest_Preview", Introduce)

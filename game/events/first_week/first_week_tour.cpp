/*
 * Tells her about the window in three lines and then points at the claim button, with a numbered
 * report before each step. Steps 4 to 7 come from Tell; step 8 follows when the popup calls
 * OnFirstPresent after her first claim.
 */
#include "game/events/first_week/first_week_tour.h"

#include "game/common/guides.h"
#include "game/tutorial/step_reports.h"

static constexpr StepReport told{"Tutorial step Accesories"};

static Task<> Tell(FTUEUI& screen) {
  told(4);
  co_await screen.Say("txt_7Day_FTUE_dialog_001", "SevenDayPopup/voucherGraphic");
  told(5);
  co_await screen.Say("txt_7Day_FTUE_dialog_002", "SevenDayPopup/street");
  told(6);
  co_await screen.Say("txt_7Day_FTUE_dialog_003", "SevenDayPopup/day1");
  told(7);
  co_await screen.Point("SevenDayPopup/m_BtnClaim");
}

Task<> FirstWeekTour::Show(Ref<UIPanel> popup) { co_await FeatureTour::Run(popup, Tell); }

void FirstWeekTour::OnFirstPresent() {
  told(8);
  FTUETrigger::Dispatch(EFtueTriggerType::WeekReward_Claimed);
}

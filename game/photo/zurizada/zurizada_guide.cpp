// Her first day of What I wear today: what the line means, what a look takes, and that it rests afterwards.
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial step #WiW"};
static const std::string popup = "ZurizadaNotificationPop/_seeMoreButton", page = "ZurizadaEventInfoCard/";

// Past once she has finished it, or once the days have gone beyond index 0, whether she saw it or
// not.
static bool IsPast() {
  return GameEntry::GetModule<StorageManager>().StorageData().zurizadaSaveData->tutorialComplete ||
         GameEntry::GetModule<ZurizadaModule>().LastIndex() > 0;
}
// The popup's button is reason enough by itself; the page counts only while the guide isn't past.
static bool IsDue() {
  return FTUEUI::FindThing(popup) || (!IsPast() && FTUEUI::FindThing(page + "_acceptBtn"));
}

static Task<> Run(FTUEUI& screen) {
  // She may come by the popup or straight to the page. From the popup she is led to the page
  // first; otherwise the reports begin with step 3.
  if (FTUEUI::FindThing(popup)) {
    told(2);
    co_await screen.Point(popup);
    co_await screen.Until(page + "_acceptBtn");
  }
  screen.StayOn(FTUEUI::FindThing("ZurizadaEventInfoCard"));
  co_await screen.Say("txt_FTUE_Zurizada_001");
  told(3);
  co_await screen.Say("txt_FTUE_Zurizada_002", page + "line");
  told(4);
  co_await screen.Say("txt_FTUE_Zurizada_003", page + "round_1");
  told(5);
  co_await screen.Point(page + "_acceptBtn", "txt_FTUE_Zurizada_004");
  told(6);
  // Saved at the very end, so a guide that was broken off doesn't count as completed.
  GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData->tutorialComplete = true;
}
EVENT_GUIDE("ZurizadaGuide", IsDue, IsPast, Run)

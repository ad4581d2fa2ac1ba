// The first treasure: what is won, what a brush does, and where the first thing lies. The first brushes are a present.
#include "game/core/tables/general_data.h"
#include "game/events/board_guide.h"
#include "game/events/stage_boxes.h"
#include "game/events/stage_guide.h"
#include "game/events/treasure/hidden_main_pop.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/catalogue/prop_id.h"

constexpr StepReport told{"Tutorial step Hidden treasure"};
static constexpr BoardGuide<HiddenMainPop> way{"Hidden_PreviewPopup/goBtn"};
static const char* const firstBox = "HiddenMainPop/box1";

static HiddenMainPop* Board() { return way.Board(); }
// Fetched anew at each call, because the current treasure can change while the guide waits.
static HiddenEvent* Treasure() { return GameEntry::GetModule<HiddenModule>().CurEvent(); }

// The order matters: without a treasure the later checks aren't reached.
static bool IsDue() { return Treasure() && !Treasure()->IsGuideOver() && way.IsDue(); }
static bool IsPast() {
  // A later run counts as past even when no treasure is on now.
  return GameEntry::GetModule<HiddenModule>().LastIndex() > 1 || (Treasure() && Treasure()->IsGuideOver());
}

// The step is saved as soon as the brushes are given. If she leaves after that, the next run takes
// GoOn in place of Begin and doesn't start the present over.
static StageGuide FirstSteps() {
  return {.name = "Hidden",
          .panel = "HiddenMainPop",
          .board = "board",
          .present = {std::string(PropID::Brush), GeneralDataMgr::GetInt("Hidden_First_Free_Brush")},
          .told = told,
          .onGiven = [] { Treasure()->ChangeGuideStep(HiddenGuideStep::Gift); }};
}

static Task<> Sweep(FTUEUI& screen, HiddenField field, std::string key) {
  // A resumed guide passes over what she has already swept, so it doesn't ask her to pay for a
  // clear field.
  if (Treasure()->IsOpenTile(1, field)) co_return;
  co_await screen.Point(Format("HiddenMainPop/{0}_{1}", field.x, field.y), std::move(key));
}

static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen, [] { told(1); });
  // None means that the present hasn't been given yet.
  if (Treasure()->Data().GuideStep == HiddenGuideStep::None)
    co_await FirstSteps().Begin(screen);
  else
    FirstSteps().GoOn();
  told(9);
  // Both fields are fixed, {1, 1} and then {0, 1}, so they fit the first board as the tables draw
  // it: the first thing has to come free with these two.
  co_await Sweep(screen, {1, 1}, "txt_Hidden_Guide_009");
  told(10);
  co_await Sweep(screen, {0, 1}, {});
  Treasure()->ChangeGuideStep(HiddenGuideStep::Finish);  // she knows enough if she is called away now
  co_await Seconds(2.4f);                                // it flies to its place
  told(11);
  co_await screen.Say("txt_Hidden_Guide_012", "HiddenMainPop/head");
  told(12);
  co_await screen.Say("txt_Hidden_Guide_013", "HiddenMainPop/head");
  told(13);
  co_await screen.Say("txt_Hidden_Guide_014", firstBox);
  // The panel may have closed during the talk, and its boxes are read next.
  if (!Board()) co_return;
  told(14);
  co_await StageGuide::ShowBoxes(screen, Board()->m_GiftItemViews, "txt_Hidden_Guide_015");
}
EVENT_GUIDE("HiddenGuide", IsDue, IsPast, Run)

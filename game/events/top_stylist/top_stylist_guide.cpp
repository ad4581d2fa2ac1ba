// Her first evening show: what it is about, what can be won, and where it begins. The rest is the show's own.
#include "engine/base/text.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

// Leads her from the announcement, if it is there, to the start button on the event's page, with a
// line of text for each thing on it. It is due as soon as either button can be found, and past
// once a battle was entered or the flag is saved.
static const char* const poster = "TopStylistActivePopup/playButton";
static const char* const start = "TopStylistEventInfoPop/normalButton";

static bool IsDue() { return FTUEUI::FindThing(poster) || FTUEUI::FindThing(start); }
static bool IsPast() {
  const TopStylistSaveData& saved = TopStylistRecord::Read();
  return saved.hasBattleEntered || saved.ftueStepFlags == TopStylistFtueStepFlags::GuideInfoView;
}

static Task<> Run(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial step top stylist"};
  constexpr const char* shown[] = {"", "TopStylistEventInfoPop/titleRoot", "TopStylistEventInfoPop/titleRoot",
                                   "TopStylistEventInfoPop/rank1"};
  if (FTUEUI::FindThing(poster)) co_await screen.Point(poster);
  co_await screen.Until(start);
  screen.StayOn(FTUEUI::FindThing("TopStylistEventInfoPop"));
  // Index 0 says Dialog_001 and points at nothing; the last, index 3, says Dialog_004 at rank1.
  // The fifth line belongs to the start button below.
  for (int line = 0; line < int(std::size(shown)); ++line) {
    co_await screen.Say(Format("txt_TopStylist_FTUE_InfoView_Dialog_{0:000}", line + 1), shown[line]);
    told(line + 1);
  }
  co_await screen.Point(start, "txt_TopStylist_FTUE_InfoView_Dialog_005");
  told(5);
  // Written only after the last step, so a guide that breaks off earlier doesn't count as seen.
  TopStylistRecord::Edit().ftueStepFlags = TopStylistFtueStepFlags::GuideInfoView;
}
EVENT_GUIDE("TopStylistGuide", IsDue, IsPast, Run)

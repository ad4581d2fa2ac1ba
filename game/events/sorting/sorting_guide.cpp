// The first sorting table: three alike go away, and a move costs a spool. The first ones are a present. On the second table she
// learns that more stands behind: the move that shows it costs nothing.
#include "engine/base/text.h"
#include "game/core/tables/general_data.h"
#include "game/events/board_guide.h"
#include "game/events/sorting/sorting_main_pop.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/stage_boxes.h"
#include "game/events/stage_guide.h"
#include "game/items/catalogue/prop_id.h"

constexpr StepReport told{"Tutorial sorting event"};
static constexpr BoardGuide<SortingMainPop> way{"Sorting_PreviewPopup/goBtn"};

static SortingMainPop* Board() { return way.Board(); }
static SortingEvent* Table() { return GameEntry::GetModule<SortingModule>().CurEvent(); }

// Only this move can be made meanwhile: any other would show nothing of what she is told.
static Task<> AskFor(FTUEUI& screen, int from, int to, std::function<bool()> isMade) {
  const Ref<SortingMainPop> board = Board();
  // Without a board there is nothing to ask on, so the guide breaks off here.
  if (!board) throw GuideLater();
  board->Ask(from, to);
  co_await screen.HelpUntil(std::move(isMade), [from] { return Format("SortingMainPop/{0}", from); });
  // 0 and 0 free the board again; it may have been closed during the wait, so the Ref is tested
  // once more.
  if (board) board->Ask(0, 0);
}

static StageGuide FirstSteps() {
  return {.name = "Sorting",
          .panel = "SortingMainPop",
          .board = "m_BoardRoot",
          .present = {std::string(PropID::SortingPiece), GeneralDataMgr::GetInt("Sorting_First_Free_Piece")},
          .told = told,
          .tellsOfBox = true,
          .onGiven = [] { Table()->ChangeGuideStep(SortingGuideStep::Gift); }};
}

namespace first_table {
static bool IsDue() { return Table() && !Table()->IsGuideOver() && way.IsDue(); }
static bool IsPast() {
  // A guide that was broken off also counts as past once a later event or the second table has
  // been reached.
  return GameEntry::GetModule<SortingModule>().LastIndex() > 1 ||
         (Table() && (Table()->IsGuideOver() || Table()->Stage() > 1));
}

static bool IsAt(SortingGuideStep step) { return Table() && Table()->Data().guideStep == step; }

static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen, [] { told(1); });
  // guideStep is saved, so a guide that was broken off takes up where it stood: None still gives
  // the present, Gift goes on without it, and Stage2 goes straight to step 12.
  if (IsAt(SortingGuideStep::None))
    co_await FirstSteps().Begin(screen);
  else if (IsAt(SortingGuideStep::Gift))
    FirstSteps().GoOn();
  // Asked anew, since onGiven may have turned None into Gift by now.
  if (IsAt(SortingGuideStep::Gift)) {
    told(10);
    co_await screen.Say("txt_Sorting_Guide_009", "SortingMainPop/302", "SortingMainPop/501");
    // MovePiece turns Gift into Stage2 with her first move, and that ends the wait.
    co_await AskFor(screen, 302, 502, [] { return !IsAt(SortingGuideStep::Gift); });
    told(11);
    co_await Seconds(2);  // they go
  }
  told(12);
  co_await screen.Say("txt_Sorting_Guide_011", "SortingMainPop/m_BoardRoot");
  told(13);
  co_await screen.Say("txt_Sorting_Guide_012", "SortingMainPop/m_BoardRoot");
  // The board may have been closed during the talk.
  if (!Board()) co_return;
  told(14);
  co_await StageGuide::ShowBoxes(screen, Board()->m_GiftItemViews, "txt_Sorting_Guide_013");
}
EVENT_GUIDE("SortingGuide", IsDue, IsPast, Run)
}  // namespace first_table

namespace second_table {
static bool IsDue() {
  // Goes by the table that is shown: the event's own Stage() is already 2 while the first box is
  // still being presented.
  return Board() && Board()->ShownStage() == 2 && Table() && !Table()->IsGuideOver() &&
         FTUEUI::FindThing("SortingMainPop/200");
}
static bool IsPast() {
  return GameEntry::GetModule<SortingModule>().LastIndex() > 1 ||
         (Table() && (Table()->IsGuideOver() || Table()->Stage() > 2));
}

static Task<> Run(FTUEUI& screen) {
  screen.StayOn(Board() ? Board()->Owner() : nullptr);
  told(15);
  co_await screen.Say("txt_Sorting_Guide_014", "SortingMainPop/200");
  told(16);
  co_await screen.Say("txt_Sorting_Guide_015", "SortingMainPop/200", "SortingMainPop/4");
  // A move from 200 on table 2 with guideStep at Stage2 is free, and MovePiece then sets Finish,
  // which IsGuideOver waits for here.
  co_await AskFor(screen, 200, 400, [] { return Table()->IsGuideOver(); });
}
EVENT_GUIDE("SortingGuideBehind", IsDue, IsPast, Run)
}  // namespace second_table

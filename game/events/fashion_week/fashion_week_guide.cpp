// Her first Fashion Week: what brings buttons, what each side of the coat holds, and later the first present that waits.
#include "engine/scene/scene_object.h"
#include "game/events/board_guide.h"
#include "game/events/fashion_week/fashion_week_info_pop.h"
#include "game/events/fashion_week/fashion_week_item_view.h"
#include "game/events/fashion_week/fashion_week_module.h"

constexpr StepReport told{"Tutorial Fashion Week"};
static constexpr BoardGuide<FashionWeekInfoPop> way{"FashionWeek_PreviewPopup/goBtn"};
static const std::string coat = "FashionWeek_InfoPop/";

static FashionWeekEvent* Week() { return GameEntry::GetModule<FashionWeekModule>().CurEvent(); }
static FashionWeekInfoPop* Coat() { return way.Board(); }
// Both ends count. It is false when no week is running or this isn't the first one, so a false
// answer doesn't mean that the step is past.
static bool IsAt(FWGuideStep from, FWGuideStep to) {
  return Week() && Week()->IsGuideEnable() && Week()->Data().GuideStep >= from &&
         Week()->Data().GuideStep <= to;
}
// The index is asked first because IsAt can't answer once the first week is gone.
static bool IsPast() {
  return GameEntry::GetModule<FashionWeekModule>().LastIndex() > 1 ||
         IsAt(FWGuideStep::Finish, FWGuideStep::Finish);
}

namespace sides {
static bool IsDue() { return IsAt(FWGuideStep::None, FWGuideStep::FeedItem) && way.IsDue(); }
static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen, [] { told(1); });
  const struct {
    int step;
    const char *text, *side;
  } words[] = {{2, "txt_FashionWeek_Guide_001", ""},
               {3, "txt_FashionWeek_Guide_002", "free"},
               {4, "txt_FashionWeek_Guide_003", "premium"}};
  // An empty side gives the words no place to point to; "free" becomes "FashionWeek_InfoPop/free".
  for (const auto& [step, text, side] : words) {
    told(step);
    co_await screen.Say(text, *side ? coat + side : "");
  }
  // The week is asked for again, as it may have ended while she was reading. The step is saved
  // only after the last words, so a guide broken off earlier is still due.
  if (Week()) Week()->ChangeGuideStep(FWGuideStep::FeedInfo);
}
EVENT_GUIDE(
    "FashionWeekGuide", IsDue, [] { return IsPast() || IsAt(FWGuideStep::FeedInfo, FWGuideStep::Finish); },
    Run)
}  // namespace sides

namespace first_present {
static bool IsDue() {
  // Needs the open panel and a free present in it, since Run uses both without asking again.
  return IsAt(FWGuideStep::FeedInfo, FWGuideStep::FeedInfo) && Coat() && Coat()->FirstWaiting();
}
static Task<> Run(FTUEUI& screen) {
  screen.StayOn(Coat()->Owner());
  // This guide saves no step itself: FashionWeekInfoPop::Claim sets Finish when she takes a free
  // present, and that makes IsPast true.
  told(5);
  co_await screen.Point(coat + Coat()->FirstWaiting()->Owner()->name + "/free", "txt_FashionWeek_Guide_004");
}
EVENT_GUIDE("FashionWeekGuideClaim", IsDue, IsPast, Run)
}  // namespace first_present

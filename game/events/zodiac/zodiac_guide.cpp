// Her first sign: a sky of her own, and later the first star that she reaches. What she misses of it isn't told under another
// sign.
#include "engine/scene/scene_object.h"
#include "game/events/board_guide.h"
#include "game/events/zodiac/zodiac_main_popup.h"
#include "game/events/zodiac/zodiac_module.h"

constexpr StepReport told{"Tutorial Zodiac"};
static constexpr BoardGuide<ZodiacMainPopup> way{"Zodiac_PreviewPopup/goBtn"};

static ZodiacEvent* Sign() { return GameEntry::GetModule<ZodiacModule>().CurEvent(); }
static ZodiacMainPopup* Sky() { return way.Board(); }

static bool IsPast() {
  const std::string& first = ZodiacModule::Read().firstGuideId;
  return Sign() && !first.empty() && first != Sign()->eventId();
}

namespace sky {
static bool IsDue() { return Sign() && way.IsDue(); }

static Task<> Run(FTUEUI& screen) {
  ZodiacModule::Edit().firstGuideId = Sign()->eventId();
  co_await way.Begin(screen);
  co_await screen.Say("txt_Zodiac_Guide_001");
  told(1);
  co_await screen.Say("txt_Zodiac_Guide_002", Sky()->Owner()->name + "/scroll");
  told(2);
}
EVENT_GUIDE("ZodiacGuide", IsDue, IsPast, Run)
}  // namespace sky

namespace first_star {
static std::string Star() {
  if (Sky())
    for (const Ref<ZodiacRewardView>& star : Sky()->m_RewardViews)
      if (star->State() == ZodiacRewardView::Claim) return Sky()->Owner()->name + "/" + star->Owner()->name;
  return {};
}
static bool IsDue() { return Sign() && !Star().empty(); }

static Task<> Run(FTUEUI& screen) {
  screen.StayOn(Sky()->Owner());
  co_await screen.Point(Star(), "txt_Zodiac_Guide_004");
  told(3);
}
EVENT_GUIDE("ZodiacGuideClaim", IsDue, IsPast, Run)
}  // namespace first_star

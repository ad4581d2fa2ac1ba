// Her first sign: a sky of her own, and later the first star that she reaches. What she misses of it isn't told under another
// sign.
#include "engine/base/task_wait.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/zodiac/zodiac_main_popup.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

constexpr StepReport told{"Tutorial Zodiac"};
static const char* const preview = "Zodiac_PreviewPopup/goBtn";

static ZodiacEvent* Sign() { return GameEntry::GetModule<ZodiacModule>().CurEvent(); }
static ZodiacMainPopup* Sky() {  // null also while it closes
  ZodiacMainPopup* sky = GameEntry::GetModule<UIManager>().GetUIByType<ZodiacMainPopup>();
  return sky && sky->isShowEnd() && !sky->InHide() ? sky : nullptr;
}

static bool IsPast() {
  const std::string& first = ZodiacModule::Read().firstGuideId;
  return Sign() && !first.empty() && first != Sign()->eventId();
}

namespace sky {
static bool IsDue() { return Sign() && (FTUEUI::FindThing(preview) || Sky()); }

static Task<> Run(FTUEUI& screen) {
  ZodiacModule::Edit().firstGuideId = Sign()->eventId();
  if (FTUEUI::FindThing(preview)) {
    co_await screen.Point(preview);
    co_await screen.Until(GameEntry::GetModule<ZodiacModule>().Sign()->IsSun() ? "Zodiac_MainPopup_A/step1"
                                                                               : "Zodiac_MainPopup_B/step1");
    co_await Until([] { return Sky() || !GameEntry::GetModule<ZodiacModule>().IsBoardOpen(); });
  }
  screen.StayOn(Sky() ? Sky()->Owner() : nullptr);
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

// The first treasure: what is won, what a brush does, and where the first thing lies. The first brushes are a present.
#include "engine/base/task_wait.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/events/free_gift_popup.h"
#include "game/events/treasure/hidden_main_pop.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

constexpr StepReport told{"Tutorial step Hidden treasure"};
static const char* const preview = "Hidden_PreviewPopup/goBtn";
static const char* const firstBox = "HiddenMainPop/box1";

static HiddenMainPop* Board() { return GameEntry::UIManager().GetUIByType<HiddenMainPop>(); }
static HiddenEvent* Treasure() { return GameEntry::HiddenModule().CurEvent(); }

static bool IsDue() {
  return Treasure() && !Treasure()->IsGuideOver() &&
         (FTUEUI::FindThing(preview) || (Board() && Board()->isShowEnd()));
}
static bool IsPast() {
  return GameEntry::HiddenModule().LastIndex() > 1 || (Treasure() && Treasure()->IsGuideOver());
}

static Task<> GiveFirstBrushes(FTUEUI& screen) {
  told(2);
  co_await screen.Say("txt_Hidden_Guide_Welcome");
  told(3);
  co_await screen.Say("txt_Hidden_Guide_002");
  told(4);
  co_await screen.Point(firstBox, "txt_Hidden_Guide_003");
  co_await Seconds(2);  // she sees what is in it
  told(5);
  co_await screen.Say("txt_Hidden_Guide_005", "HiddenMainPop/board");
  told(6);
  co_await screen.Say("txt_Hidden_Guide_006", "MenuRoleView/Brush");
  told(7);
  co_await screen.Say("txt_Hidden_Guide_007", "MenuRoleView/Brush");
  const RewardConfig brushes{std::string(PropID::Brush), GeneralDataMgr::GetInt("Hidden_First_Free_Brush")};
  co_await FreeGiftPopup::Open("ui/HiddenFreeGift", brushes, [] {
    Treasure()->ChangeGuideStep(HiddenGuideStep::Gift);
    told(8);
  });
}

static Task<> Sweep(FTUEUI& screen, HiddenField field, std::string key) {
  if (Treasure()->IsOpenTile(1, field)) co_return;
  co_await screen.Point(Format("HiddenMainPop/{0}_{1}", field.x, field.y), std::move(key));
}

static Task<> Run(FTUEUI& screen) {
  if (FTUEUI::FindThing(preview)) {
    co_await screen.Point(preview);
    told(1);
    if (!co_await screen.Until("HiddenMainPop/0_1")) co_return;
  }
  if (!Board()) co_return;
  if (Treasure()->Data().GuideStep == HiddenGuideStep::None) co_await GiveFirstBrushes(screen);
  if (!Board() || Treasure()->Data().GuideStep == HiddenGuideStep::None) co_return;
  told(9);
  co_await Sweep(screen, {1, 1}, "txt_Hidden_Guide_009");
  told(10);
  co_await Sweep(screen, {0, 1}, {});
  Treasure()->ChangeGuideStep(HiddenGuideStep::Finish);  // she knows enough if she is called away now
  co_await Seconds(2.4f);                                // it flies to its place
  if (!Board()) co_return;
  told(11);
  co_await screen.Say("txt_Hidden_Guide_012", "HiddenMainPop/head");
  if (!Board()) co_return;
  told(12);
  co_await screen.Say("txt_Hidden_Guide_013", "HiddenMainPop/head");
  if (!Board()) co_return;
  told(13);
  co_await screen.Say("txt_Hidden_Guide_014", firstBox);
  if (!Board()) co_return;
  told(14);
  co_await screen.Say("txt_Hidden_Guide_015", "HiddenMainPop/m_GiftItemViews");
}
GUIDE("HiddenGuide", IsDue, IsPast, Run)

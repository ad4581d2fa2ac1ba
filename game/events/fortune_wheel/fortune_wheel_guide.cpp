// Her first fortune wheel: on it everybody wins, tokens turn it, and the first ones are a present.
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/free_gift_popup.h"
#include "game/items/catalogue/prop_id.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

constexpr StepReport told{"Tutorial step Fortune wheel"};
static const char* const preview = "FortuneWheelEventOpenPopup/spin";
static const char* const turn = "FortuneWheelPopup_Normal/spin";

static FortuneWheelPopup_Normal* Popup() {  // null also while it closes
  auto* const popup = GameEntry::GetModule<UIManager>().GetUIByType<FortuneWheelPopup_Normal>();
  return popup && !popup->InHide() ? popup : nullptr;
}

static bool IsPast() { return FortuneWheelModule::Read().tutorialComplete; }
static bool IsDue() {
  return GameEntry::GetModule<FortuneWheelModule>().IsRunning() && !IsPast() &&
         (FTUEUI::FindThing(preview) || (Popup() && Popup()->isShowEnd()));
}

static Task<> Run(FTUEUI& screen) {
  if (FTUEUI::FindThing(preview)) {
    co_await screen.Point(preview);
    told(1);
    co_await screen.Until(turn);
  }
  screen.StayOn(Popup() ? Popup()->Owner() : nullptr);
  co_await screen.Say("txt_FTUE_FortuneWheel_01");
  told(2);
  co_await screen.Say("txt_FTUE_FortuneWheel_02", "MenuRoleView/SpinCoin");
  told(3);
  const RewardConfig tokens{std::string(PropID::FortuneWheelCoin),
                            GeneralDataMgr::GetInt("FortuneWheel_First_Free_Spinner")};
  co_await screen.Say(Format(
      GameMultilingualModule::GetDialogLocalizationText("txt_FTUE_FortuneWheel_freereward"), tokens.count));
  told(4);
  co_await FreeGiftPopup::Open("ui/FortuneWheel/FortuneWheelFreeGift", tokens, [] {
    FortuneWheelModule::Edit().tutorialComplete = true;
    told(5);
  });
  co_await screen.Point(turn, "txt_FTUE_FortuneWheel_play");
  told(6);
}
EVENT_GUIDE("FortuneWheelGuide", IsDue, IsPast, Run)

// Her first fortune wheel: on it everybody wins, tokens turn it, and the first ones are a present.
#include "engine/base/text.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/board_guide.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/free_gift_popup.h"
#include "game/items/catalogue/prop_id.h"

constexpr StepReport told{"Tutorial step Fortune wheel"};
static constexpr BoardGuide<FortuneWheelPopup_Normal> way{"FortuneWheelEventOpenPopup/spin"};
static const char* const turn = "FortuneWheelPopup_Normal/spin";

static bool IsPast() { return FortuneWheelModule::Read().tutorialComplete; }
static bool IsDue() {
  // IsRunning needs a saved wheel, so before its start date the guide is not due, whatever the
  // board guide answers.
  return GameEntry::GetModule<FortuneWheelModule>().IsRunning() && !IsPast() && way.IsDue();
}

static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen, [] { told(1); });
  co_await screen.Say("txt_FTUE_FortuneWheel_01");
  told(2);
  co_await screen.Say("txt_FTUE_FortuneWheel_02", "MenuRoleView/SpinCoin");
  told(3);
  // One RewardConfig feeds both the spoken text and the gift, so the number she reads is the
  // number handed to the popup.
  const RewardConfig tokens{std::string(PropID::FortuneWheelCoin),
                            GeneralDataMgr::GetInt("FortuneWheel_First_Free_Spinner")};
  co_await screen.Say(Format(
      GameMultilingualModule::GetDialogLocalizationText("txt_FTUE_FortuneWheel_freereward"), tokens.count));
  told(4);
  co_await FreeGiftPopup::Open("ui/FortuneWheel/FortuneWheelFreeGift", tokens, [] {
    // The flag is set in the gift's callback, before the button is pointed at. From then on IsPast
    // holds, so a guide broken off at the last step is not due again and does not offer the tokens
    // twice.
    FortuneWheelModule::Edit().tutorialComplete = true;
    told(5);
  });
  co_await screen.Point(turn, "txt_FTUE_FortuneWheel_play");
  told(6);
}
EVENT_GUIDE("FortuneWheelGuide", IsDue, IsPast, Run)

// The first minute: she chooses a face, dresses herself, comes home in just these clothes and is paid for it.
#include "game/common/mission/first_play.h"
#include "engine/base/task_wait.h"
#include "game/common/choose_yourself.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/tables/multilingual_module.h"
#include "game/tutorial/ftue_module.h"

// As soon as the home stands, while the loading screen still hides it.
static bool IsDue() { return Guides::IsFirstPlayDue() && Home::Player(); }

static Task<> Run(FTUEUI& screen) {
  co_await ChooseYourself();
  co_await Until([] { return Home::IsIdle(); });
  co_await screen.Say("txt_Dialog_FTUE_001");
  co_await screen.Say("txt_Dialog_FTUE_002");
  const RewardList rewards = FinishFirstPlay();
  FTUEModule::MarkDone("DirectorNode_Step1");
  co_await ClothRewardPopup::OpenAsync(
      rewards,
      {.title = GameMultilingualModule::GetLocalizationText("txt_FTUE_FirstReward"), .isForced = true});
  co_await Home::Enter(TriggerTiming::MissionComplete);  // the ring fills: her second level
  co_await screen.Point("StylistXpPanel/claim");
  co_await screen.Point("ClothRewardPopup/collectButton");
  co_await screen.Point("StylistXpPanel/closeButton");
}
GUIDE("DirectorNode_Step1", IsDue, Run)

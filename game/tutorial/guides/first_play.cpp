// The first minute: she chooses a face, dresses herself, comes home in just these clothes and is paid for it.
#include "game/common/mission/first_play.h"

#include "engine/base/task_wait.h"
#include "engine/loop/drive.h"
#include "game/characters/role/role.h"
#include "game/common/choose_yourself.h"
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/analytics/level_events.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"

// Runs the player's first minutes: she chooses and dresses herself, is greeted at home, gets her
// first clothes and claims her first level. Follow listens from the start and reports clicks as
// they come, while Run walks the fixed path and opens parts of the home between the steps. The
// waits for an idle home keep one step from starting over another. The last steps already count
// towards the report of the first client.
constexpr StepReport told{"Tutorial step Initial Start"},
    toldOfClient{"Tutorial step XP, First Client, First Mission"};

// As soon as the home stands, while the loading screen still hides it.
static bool IsDue() { return Guides::IsFirstPlayDue() && Home::Player(); }
// Nothing here marks it as past; whether it still has to run rests on IsFirstPlayDue alone.
static bool IsPast() { return false; }

static int StepOf(const std::string& piece) {
  constexpr std::pair<std::string_view, int> kinds[] = {
      {"hair", 10}, {"eyeshadow", 11}, {"pants", 8}, {"skirt", 8}, {"shoes", 9}, {"shirt", 7}, {"dress", 7}};
  // The first kind found anywhere in the name wins. "skirt_0009_01" fails hair, eyeshadow and
  // pants, matches skirt and gives 8. A name with none of them gives 0, which Follow doesn't
  // report.
  for (const auto& [kind, step] : kinds)
    if (piece.find(kind) != piece.npos) return step;
  return 0;
}

static void Follow(FTUEUI& screen) {
  GlobalEvent::AddEvent("DressupButtonItemClick", &screen, [](const Arguments& piece) {
    if (const int step = StepOf(piece.Get<std::string>(0))) told(step);
  });
  // hasFace lives inside the handler and remembers that Next was clicked before. The first click
  // finds it false and reports 6 and 12, ending the face; each later one finds it true and reports
  // 13.
  GlobalEvent::AddEvent("FTUE_EVENT_TRIGGER", &screen, [hasFace = false](const Arguments& moment) mutable {
    if (moment.Get<EFtueTriggerType>(0) != EFtueTriggerType::OnDressUpNextButtonClicked) return;
    if (std::exchange(hasFace, true)) return told(13);
    told(6);
    told(12);
  });
}

static Task<> Introduce(FTUEUI& screen) {
  const Ref<FTUEUI> self = &screen;
  told(14);
  // The player is looked up anew before each gesture, as she may be gone or replaced after a wait.
  if (Home::Player()) Home::Player()->Play("guide");
  co_await screen.Remark("txt_Dialog_FTUE_001");
  if (!self) co_return;
  told(15);
  if (Home::Player()) Home::Player()->Play("guide3");
  co_await screen.Remark("txt_Dialog_FTUE_002");
  if (Home::Player()) Home::Player()->Play("standby");
}

static Task<> Run(FTUEUI& screen) {
  told(1);
  // Before the choosing starts, so that not even the first click is missed.
  Follow(screen);
  // Kept rather than awaited at once: the choosing goes on while the guide reports its steps and
  // lets the hand help.
  const Task<> choosing = ChooseYourself();
  told(2);
  AnalyticsStylistXP::SendLevelUpToOne();
  if (co_await screen.Until("selectionItemParent")) told(4);
  co_await screen.HelpUntil([&] { return choosing.IsDone(); },
                            [] {
                              // This runs when a hint is asked for, so step 5 is reported only if
                              // the selection is still there at that moment.
                              if (FTUEUI::FindThing("selectionItemParent")) told(5);
                              return std::string("DressView_ftue_step1/nextButton");
                            });
  co_await choosing;
  // The home opens in two parts: currency and home icon before she is greeted, control panel and
  // missions after it. So she can't run off to a mission during the greeting.
  StageGates::Open({EFtueStageType::Home_CurrencyInfoDisplay, EFtueStageType::Home_HomeIconDisplay});
  co_await Until([] { return Home::IsIdle(); });
  co_await Introduce(screen);
  StageGates::Open({EFtueStageType::Home_ControlPanelDisplay, EFtueStageType::Home_MissionIconDisplay});
  co_await Until([] { return Home::IsIdle(); });
  // Finishing the first play yields the rewards that the popup shows, so it has to come before the
  // popup.
  const RewardList rewards = FinishFirstPlay();
  co_await ClothRewardPopup::OpenAsync(
      rewards, {.title = GameMultilingualModule::GetLocalizationText("txt_FTUE_FirstReward"),
                .panel = "ui/MissionRewardUI_NoTopLayer",
                .isForced = true});
  told(16);
  co_await Until([] { return Home::IsIdle(); });  // she may have gone to change
  // Must come before Claim, which reads her level once as it starts and then waits for the reward
  // of just that level.
  co_await Home::Enter(TriggerTiming::MissionComplete);  // the ring fills: her second level
  co_await LevelReward::Claim(screen, true);
  toldOfClient(1);
  co_await Until([] { return Home::IsIdle(); });
  toldOfClient(3);
  co_await HomePopups::UntilClosed("ui/popup_reward_client", Arguments(std::string("Client_01")));
}
GUIDE("DirectorNode_Step1", IsDue, IsPast, Run)

/*
 * Leads her through the popup once and then reports the tutorial as complete, which today's tour
 * task waits for. Finish can be reached from Tell and from Show, but its saved flag lets it act a
 * single time.
 */
#include "game/events/daily_quest/daily_quest_tour.h"

#include "engine/base/task_wait.h"
#include "game/common/deeds.h"
#include "game/core/start/game_entry.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/tutorial/step_reports.h"

static void Finish() {
  DailyQuestModule& quests = GameEntry::GetModule<DailyQuestModule>();
  if (quests.Record().isFtuePlayed) return;
  // Set before the event goes out, so listeners already see the tour as played.
  quests.Edit().isFtuePlayed = true;
  GlobalEvent::DispatchEvent(EEventMisType::CompleteTutorial, std::string("DailyQuest"));
}

static Task<> Tell(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial daily reward"};
  co_await Seconds(0.6f);
  told(1);
  co_await screen.Say("txt_DailyQuest_FTUE_01", "DailyQuestPopup/missionRoot");
  told(2);
  co_await screen.Say("txt_DailyQuest_FTUE_02", "DailyQuestPopup/dailyRewardView");
  told(3);
  co_await screen.Say("txt_DailyQuest_FTUE_03", "DailyQuestPopup/weeklyRewardScrollRect");
  told(4);
  Finish();
  co_await Seconds(0.4f);
  co_await screen.Say("txt_DailyQuest_FTUE_04", "DailyQuestPopup/mission1");
}

Task<> DailyQuestTour::Show(Ref<UIPanel> popup) {
  if (GameEntry::GetModule<DailyQuestModule>().Record().isFtuePlayed) co_return;
  co_await FeatureTour::Run(popup, Tell);
  // If the popup goes before Tell reaches Finish, the tour comes again next time.
  if (popup) Finish();
}

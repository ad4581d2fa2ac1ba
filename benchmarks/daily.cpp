// What brings her back each day: the first week, the album, the tasks and the trunk.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/album/album.h"
#include "game/events/album/album_popup.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/daily_quest/daily_quest_popup.h"
#include "game/events/first_week/first_week.h"
#include "game/events/trunk/trunk.h"
#include "game/services/experiments/s43_ab_test.h"

// Times the making of the daily modules, the refresh of the open task list and the opening of the
// album. StartDailyModules makes fresh modules beside those of the running game, while the other
// two unlock the game's own before they show a popup. The task list keeps its popup open
// throughout; the album is opened anew in each round.
static void StartDailyModules(benchmark::State& state) {
  StartWholeGame();
  for (auto _ : state) {
    MakeRef<SevenDayModule>()->InitModule();
    MakeRef<DailyActivityRewardsModule>()->InitModule();
    MakeRef<DailyQuestModule>()->InitModule();
    MakeRef<EngagementOfferModule>()->InitModule();
  }
  EndAllFrames();
}
BENCHMARK(StartDailyModules)->Unit(benchmark::kMillisecond);  // under 1 ms

static void LookAtTodaysTasks(benchmark::State& state) {
  StartWholeGame();
  ABTestValue::Result_S43 = ABTestGroup::D;
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  GameEntry::GetModule<DailyQuestModule>().Unlock();
  DailyQuestPopup::Show("auto").Forget();
  // The popup is not awaited, so frames are run to give it time to appear; the line below needs it
  // to be there.
  RunFrames(60);
  DailyQuestPopup& list = *GameEntry::GetModule<UIManager>().GetUIByType<DailyQuestPopup>();
  for (auto _ : state) list.LookAgain();
  EndAllFrames();
}
BENCHMARK(LookAtTodaysTasks)->Unit(benchmark::kMillisecond);  // under 0.05 ms

// The page of the day and those beside it; the game behind it included.
static void OpenAlbum(benchmark::State& state) {
  StartWholeGame();
  // One past the last day, set before the album is unlocked.
  GameEntry::GetModule<StorageManager>().Edit().sevenDayData->claimDay = SevenDayModule::days + 1;
  GameEntry::GetModule<DailyActivityRewardsModule>().Unlock();
  for (auto _ : state) {
    DARRewardView::Show("auto").Forget();
    // These 14 frames are part of the measure; closing and the 60 frames after it are not.
    RunFrames(14);
    state.PauseTiming();
    GameEntry::GetModule<UIManager>().GetUIByType<DARRewardView>()->HandleBackButtonPress();
    RunFrames(60);
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenAlbum)->Unit(benchmark::kMillisecond);

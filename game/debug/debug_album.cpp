// The debug panel's rows for the album of postcards. "Next Day" moves all other features to their next day, too.
#include "engine/device/preferences.h"
#include "game/common/map_buttons.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/album/album.h"

// Keeps the game's clock as an offset in seconds from the device's time and saves it at once, so
// it outlasts a restart.
static void SetOffset(int seconds) {
  Preferences::SetInt(GameGlobalUtil::SAVE_DATETIME, seconds);
  Preferences::Save();
}
// Adds to the stored offset instead of counting from now, so presses add up: two of them from 0
// give 172800 seconds.
static void GoToNextDay() {
  constexpr int day = 86400;
  SetOffset(Preferences::GetInt(GameGlobalUtil::SAVE_DATETIME) + day);
}

// The offset goes back to 0 for the whole game, not just for the album, whose saved record is
// replaced by an empty one.
static void Reset() {
  SetOffset(0);
  *GameEntry::GetModule<StorageManager>().Edit().dailyActivityRewardsSaveData = {};
  // Comes last, so that the button on the map is drawn from the emptied record.
  MapButtons::Refresh("DailyActivityReward").Forget();
}

// Goes through a copy of the stamps, because the other branch of the choice is a temporary. The
// action may therefore change the album without disturbing the loop. Without an album it runs zero
// times.
template <class Action>
static void WithEachStamp(Action action) {
  const Album* album = GameEntry::GetModule<DailyActivityRewardsModule>().Current();
  for (const AlbumStamp& stamp : album ? album->stamps : std::vector<AlbumStamp>()) action(stamp);
}

START_UP_STEP("DailyActivityControl.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Daily Reward")
      ->AddButtons({{"Reset", &Reset},
                    {"Next Day", &GoToNextDay},
                    {"Finish All",
                     [] {
                       // Each stamp gets a day of its own before it is finished, so an album of 7
                       // stamps leaves the clock 7 days further on.
                       WithEachStamp([](const AlbumStamp&) {
                         GoToNextDay();
                         GameEntry::GetModule<DailyActivityRewardsModule>().FinishStamp();
                       });
                     }},
                    {"Claim All", [] {
                       WithEachStamp([](const AlbumStamp& stamp) {
                         GameEntry::GetModule<DailyActivityRewardsModule>().Claim(stamp);
                       });
                     }}});
})

// The debug panel's rows for the first week.
#include "engine/base/text.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/first_week/first_week.h"

// Clears the time of the last claim and the disable flag along with the day, so that nothing of an
// earlier run stays behind. The day isn't checked here: callers pass 1 or a value already tested.
static void SetDay(int day) {
  SevenDaySaveData& saved = *GameEntry::GetModule<StorageManager>().Edit().sevenDayData;
  saved.claimDay = day;
  saved.lastClaimTime = 0;
  saved.disable = false;
}

static std::string SaveDay(const std::string& typed) {
  std::int64_t day = 0;
  if (!ParseInt(Trim(typed), day)) return "value is null";
  // The limit comes from the module, but the message has its 7 written in, so both have to change
  // together.
  if (day < 1 || day > SevenDayModule::days) return "value >= 1 and value <= 7";
  SetDay(int(day));
  return Format("{0} - Finish", day);
}

START_UP_STEP("SevenDayModule.AddDebug", [] {
  DebugLayerConfig* const page = DebugLayer::Config().GetTab(GameDebugTabs::Home);
  page->AddDefaultPrefabs("First Week Reward")->AddButton("Reset Data", [] { SetDay(1); });
  page->AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Set Claim Day",
      [] {
        return std::to_string(GameEntry::GetModule<StorageManager>().StorageData().sevenDayData->claimDay);
      },
      SaveDay));
})

// The debug panel's rows for the tasks of the day.
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/game_event_manager.h"

static void FinishTask(std::size_t index) {
  const std::vector<Ref<EventMission>>& tasks = GameEntry::DailyQuestModule().Tasks();
  DebugLayer::Close();
  if (index >= tasks.size()) return;
  const Ref<EventMission> task = tasks[index];
  task->SetComplete();
  GameEntry::GameEventManager().OnEventProgressChangedAction(*task);
}

static std::string SetDay(const std::string& typed) {
  std::int64_t day = 0;
  if (!ParseInt(Trim(typed), day)) return "Not a number";
  GameEntry::DailyQuestModule().BeginDay(int(day));
  return Format("{0} - Completed", day);
}

START_UP_STEP("DailyQuestModule.AddDebug", [] {
  DebugLayerConfig* const page = DebugLayer::Config().GetTab(GameDebugTabs::Home);
  page->AddDefaultPrefabs("Daily Quest")
      ->AddButtons({{"Finish First Mission", [] { FinishTask(0); }},
                    {"Finish Second Mission", [] { FinishTask(1); }},
                    {"Finish Third Mission", [] { FinishTask(2); }},
                    {"Reset", [] { GameEntry::DailyQuestModule().BeginDay(1); }}});
  page->AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Last Day Index", [] { return std::to_string(GameEntry::DailyQuestModule().Record().completedDays); },
      &SetDay));
})

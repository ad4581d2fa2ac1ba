// The debug panel's rows for the tasks of the day.
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/game_event_manager.h"

// Index counts from 0. The panel closes even when there is no such task.
static void FinishTask(std::size_t index) {
  const std::vector<Ref<EventMission>>& tasks = GameEntry::GetModule<DailyQuestModule>().Tasks();
  DebugLayer::Close();
  if (index >= tasks.size()) return;
  // A reference of its own, because completing the task and telling the others may change the list
  // that it came from.
  const Ref<EventMission> task = tasks[index];
  task->SetComplete();
  // Told after the task is complete, so that listeners find it in its final state.
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(*task);
}

// Begins the typed day at once; text that isn't a number leaves the running day alone.
static std::string SetDay(const std::string& typed) {
  std::int64_t day = 0;
  if (!ParseInt(Trim(typed), day)) return "Not a number";
  GameEntry::GetModule<DailyQuestModule>().BeginDay(int(day));
  return Format("{0} - Completed", day);
}

// Drawn when the next day begins, or after "Reset".
static void AddTask(DebugLayerConfig& page, int group, const std::string& which) {
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      which + " Mission Id", [] { return std::string(); },
      [group, which](const std::string& typed) {
        // Checked before it is stored, so a wrong id leaves the earlier choice in place. Blanks
        // around it don't matter.
        const std::string id(Trim(typed));
        if (!DailyQuestModule::IsTask(id)) return std::string("Invalid mission id");
        DailyQuestModule::DebugMissionIndexToIdDict[group] = id;
        return Format("{0} - Set as {1} Mission Id", id, which);
      }));
}

START_UP_STEP("DailyQuestModule.AddDebug", [] {
  DebugLayerConfig* const page = DebugLayer::Config().GetTab(GameDebugTabs::Home);
  DebugLayer2PrefabsData* const rows = page->AddDefaultPrefabs("Daily Quest");
  rows->AddToggle({DebugSwitch("Enable Debug", DailyQuestModule::EnableDebug)});
  rows->AddButtons({{"Finish First Mission", [] { FinishTask(0); }},
                    {"Finish Second Mission", [] { FinishTask(1); }},
                    {"Finish Third Mission", [] { FinishTask(2); }},
                    {"Reset", [] { GameEntry::GetModule<DailyQuestModule>().BeginDay(1); }}});
  // Shows the completed days of the record, while what is typed goes to BeginDay as the day to
  // start.
  page->AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Last Day Index",
      [] { return std::to_string(GameEntry::GetModule<DailyQuestModule>().Record().completedDays); },
      &SetDay));
  // The groups count from 1, unlike the indices that FinishTask takes.
  AddTask(*page, 1, "First");
  AddTask(*page, 2, "Second");
  AddTask(*page, 3, "Third");
})

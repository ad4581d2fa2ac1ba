// The debug panel's tab "Events": what each event shows of itself, and what holds for all.
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/debug_rows.h"
#include "game/events/event_mission.h"
#include "game/events/game_event_manager.h"

namespace {

// Lets events add rows through the DebugRows interface without knowing the panel's own types.
// Everything lands in the shared description's Event tab, which is looked up when the object is
// made.
struct PanelRows : DebugRows {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Event);

  // Turns a pair of int functions into a text field. Typing "12" calls set(12) and answers "12";
  // typing "abc" answers "abc error" and leaves the value as it was.
  void AddNumber(std::string name, std::function<int()> get, std::function<void(int)> set) override {
    tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
        name, [get = std::move(get)] { return std::to_string(get()); },
        [set = std::move(set)](const std::string& typed) {
          std::int64_t number = 0;
          if (!ParseInt(typed, number)) return typed + " error";
          set(int(number));
          return typed;
        }));
  }
  void AddButtons(std::string title,
                  std::vector<std::pair<std::string, std::function<void()>>> buttons) override {
    tab.AddDefaultPrefabs(title)->AddButtons(std::move(buttons));
  }
};

}  // namespace

// The popups that would come home with her from a mission.
static Task<> ShowPopups() {
  DebugLayer::Close();
  // The panel is closed before this wait, and nothing is generated until the home is idle.
  co_await Until([] { return Home::IsIdle(); });
  // Events are brought up to date before the visit begins, so that one that has just become due
  // can still take part in it.
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  HomePopups::BeginVisit();
  co_await HomePopups::Run(TriggerTiming::MissionComplete);
}

// What holds back all runs of the calendar.
static void AddGeneral(DebugLayerConfig& tab) {
  // Hands the typed text back and stores nothing, so the two fields below only show their values.
  const auto keep = [](const std::string& typed) { return typed; };
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "All first runs end",
      [] { return GameEntry::GetModule<GameEventManager>().GetActivity1EndTime().ToString(); }, keep));
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Minimum level", [] { return std::to_string(GeneralDataMgr::GetInt("Activity2_Open_Level")); }, keep));
}

START_UP_STEP("GameEventManager.AddDateDebug", [] {
  // Lives only as long as this step. An event may hand its functions over to the rows, but must
  // not keep the reference to them.
  PanelRows rows;
  DebugLayer2PrefabsData* tasks = rows.tab.AddDefaultPrefabs("Tasks of events");
  tasks->AddToggle(
      {DebugSwitch("set claim mission debug", EventMission::isDebugEventMission, "DebugEventMission"),
       DebugSwitch("Show Id", EventMission::isDebugShowId, "DebugEventMission_ShowId")});
  tasks->AddButtons({{"After a mission", [] { ShowPopups().Forget(); }}});
  for (const EventDebugRows& event : Registry<EventDebugRows>::All()) event.add(rows);
  AddGeneral(rows.tab);
})

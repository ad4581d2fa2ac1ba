// The debug panel's tab "Events".
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/common/deeds.h"
#include "game/common/home_popups.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_module.h"
#include "game/events/sample/sample_event.h"
#include "game/events/sample/sample_popups.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/treasure/hidden_module.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/photo/zurizada/zurizada_module.h"

static void AddNumber(DebugLayerConfig& tab, const std::string& name, std::function<int()> get,
                      std::function<void(int)> set) {
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      name, [get = std::move(get)] { return std::to_string(get()); },
      [set = std::move(set)](const std::string& typed) {
        std::int64_t number = 0;
        if (!ParseInt(typed, number)) return typed + " error";
        set(int(number));
        return typed;
      }));
}

// An event with a currency of its own: how much she has of that, and after which of its runs she stands.
static void AddCurrencyEvent(DebugLayerConfig& tab, CurrencyEventModule& event) {
  const std::string name(event.Form().name);
  AddNumber(
      tab, name + " coins",
      [&event] { return GameEntry::GetModule<GamePropManager>().GetItemCount(event.Currency()); },
      [&event](int count) { GameEntry::GetModule<GamePropManager>().SetItem(event.Currency(), count, 1); });
  AddNumber(
      tab, name + " last index", [&event] { return event.LastIndex(); },
      [&event](int index) {
        event.ResetForDebugging(index);
        GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
      });
}

// Each of its runs takes another map of boards: this one begins on its first board.
template <class Game, class Run>
static void AddMap(DebugLayerConfig& tab, Game& game, int maps) {
  AddNumber(
      tab, std::string(game.Form().name) + " map",
      [&game] { return game.CurEvent() ? game.CurEvent()->Data().mapIndex : 0; },
      [&game, maps](int map) {
        if (!game.CurEvent() || map < 1 || map > maps) return;
        Run& run = static_cast<Run&>(game.EditRun(game.CurEvent()->key));
        Run anew;
        static_cast<CurrencyRun&>(anew) = run;
        anew.mapIndex = map;
        run = std::move(anew);
      });
}

static void FinishTask() {
  if (GTLEvent* look = GetTheLookModule::Get().Current()) look->FinishTaskForDebugging();
}

// The popups that would come home with her from a mission.
static Task<> ShowPopups() {
  DebugLayer::Close();
  co_await Until([] { return Home::IsIdle(); });
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  co_await HomePopups::Run(TriggerTiming::MissionComplete);
}

static void ResetLook(int lastIndex) {
  GetTheLookModule::Get().ResetForDebugging(lastIndex);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

static void AddGetTheLook(DebugLayerConfig& tab) {
  DebugLayer2PrefabsData* row = tab.AddDefaultPrefabs("Get the look");
  row->AddToggle(
      {DebugSwitch("set claim mission debug", EventMission::isDebugEventMission, "DebugEventMission"),
       DebugSwitch("Show Id", EventMission::isDebugShowId, "DebugEventMission_ShowId")});
  row->AddButtons({{"Finish a task", &FinishTask},
                   {"After a mission", [] { ShowPopups().Forget(); }},
                   {"Reset GTL Data", [] { ResetLook(0); }},
                   {"StepGo", [] { GetTheLookModule::Edit().guideStep = GTLGuideStep::TapGo; }},
                   {"StepClaim", [] { GetTheLookModule::Edit().guideStep = GTLGuideStep::Claim; }}});
  AddNumber(
      tab, "Look last index", [] { return GetTheLookModule::Get().LastIndex(); }, &ResetLook);
}

static void AddFortuneWheel(DebugLayerConfig& tab) {
  constexpr auto setTokens = [](int count) {
    GameEntry::GetModule<GamePropManager>().SetItem(PropID::FortuneWheelCoin, count, 1);
  };
  AddNumber(
      tab, "Wheel tokens",
      [] { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin); },
      setTokens);
  AddNumber(
      tab, "Wheels that she has seen", [] { return FortuneWheelModule::Read().lastIndex; },
      [setTokens](int index) {
        setTokens(0);
        FortuneWheelModule::Edit() = {.lastIndex = index, .tutorialComplete = index > 0};
        GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
      });
  AddNumber(
      tab, "Wheel stops at field", [] { return WheelTurn::fieldForDebugging; },
      [](int field) { WheelTurn::fieldForDebugging = field; });
}

// What holds back all runs of the calendar.
static void AddGeneral(DebugLayerConfig& tab) {
  const auto keep = [](const std::string& typed) { return typed; };
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "All first runs end",
      [] { return GameEntry::GetModule<GameEventManager>().GetActivity1EndTime().ToString(); }, keep));
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Minimum level", [] { return std::to_string(GeneralDataMgr::GetInt("Activity2_Open_Level")); }, keep));
}

START_UP_STEP("GameEventManager.AddDateDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  tab.AddDefaultPrefabs("Sample event")
      ->AddButtons(
          {{"Sample event", [] { GameEntry::GetModule<SampleEventModule>().Announce(); }},
           // What its only task asks for. It counts once the event runs.
           {"Sample task", [] { GlobalEvent::DispatchEvent(EEventMisType::CompleteAnyClientMission); }},
           {"Sample preview", &SamplePopups::Announce},
           {"Sample shop", &SamplePopups::Sell},
           {"Sample exchange", &SamplePopups::Exchange}});
  AddCurrencyEvent(tab, GameEntry::GetModule<MazeModule>());
  AddCurrencyEvent(tab, GameEntry::GetModule<HiddenModule>());
  AddMap<HiddenModule, HiddenItemSaveData>(tab, GameEntry::GetModule<HiddenModule>(), HiddenBoard::MAPS);
  AddCurrencyEvent(tab, GameEntry::GetModule<SortingModule>());
  AddMap<SortingModule, SortingItemSaveData>(tab, GameEntry::GetModule<SortingModule>(), SortingLayout::MAPS);
  AddGetTheLook(tab);
  AddNumber(
      tab, "What I wear today last index", [] { return GameEntry::GetModule<ZurizadaModule>().LastIndex(); },
      [](int index) { GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(index); });
  AddCurrencyEvent(tab, GameEntry::GetModule<ZodiacModule>());
  AddCurrencyEvent(tab, GameEntry::GetModule<FashionWeekModule>());
  AddFortuneWheel(tab);
  AddGeneral(tab);
})

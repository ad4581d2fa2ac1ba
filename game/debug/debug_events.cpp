// The debug panel's tab "Events".
#include "game/common/deeds.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/sample/sample_event.h"
#include "game/events/sample/sample_popups.h"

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
})

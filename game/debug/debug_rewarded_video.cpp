// The debug panel's rows for rewarded videos.
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/debug/debug_layer.h"

START_UP_STEP("RvStrategyModule.AddDebug", [] {
  DebugLayer::Config()
      .AddDefaultPrefabs("Rv Strategy")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "Skip Rv Show", [] { return RvStrategyModule::IsDebugSkipRvShow; },
          [](bool isOn) { RvStrategyModule::IsDebugSkipRvShow = isOn; })});
})

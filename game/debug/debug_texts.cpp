// The debug panel's rows for what the game reads: which texts come from the tables, and whether remote values count.
#include "engine/device/preferences.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/debug/debug_layer.h"
#include "game/services/patches/game_remote_fetch_module.h"

static void Store(const char* key, bool value) {
  Preferences::SetInt(key, value);
  Preferences::Save();
}

START_UP_STEP("DebugMultilingual.AddDebug", [] {
  constexpr const char* key = "DebugMultilingual_UseDebugMode";
  DebugMultilingual::UseDebugMode = Preferences::GetInt(key) == 1;
  DebugLayer::Config()
      .AddDefaultPrefabs("Multilingual")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "DebugMode", [] { return DebugMultilingual::UseDebugMode; },
          [](bool isOn) { Store(key, DebugMultilingual::UseDebugMode = isOn); })});
})

// It counts from the next start: nothing changes in the middle of a mission.
START_UP_STEP("GameDebugRemoteConfig.AddConfig", [] {
  constexpr const char* key = GameRemoteFetchModule::SAVE_KEY_DISABLED;
  DebugLayer::Config()
      .AddDefaultPrefabs("RemoteConfig")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "RC enable", [] { return Preferences::GetInt(key) != 1; }, [](bool isOn) { Store(key, !isOn); })});
})

// The page on which a tester chooses the groups of experiments before the game starts, and the same choice later on the
// debug panel's tab "ABTest".
#include "engine/device/preferences.h"
#include "game/common/notices.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_services.h"
#include "game/services/experiments/game_ab_test_module.h"
#include "game/services/experiments/game_segment_module.h"
#include "game/services/external/external_settings.h"

static constexpr int aboveLoadingScreen = 20010;

// A row of values of which at most one is chosen.
static void AddChoice(DebugLayerConfig& page, const std::string& title,
                      const std::vector<std::string>& values, std::function<std::string()> chosen,
                      std::function<void(const std::string&)> choose) {
  // Each toggle asks `chosen` anew and compares, so choosing one value makes the others read as
  // off without their being told. Switching off passes an empty value on, and each caller decides
  // what that means.
  std::vector<Ref<DebugLayerToggleData>> toggles;
  for (const std::string& value : values) {
    const auto toggle = MakeRef<DebugLayerToggleData>(
        value, [chosen, value] { return chosen() == value; },
        [choose, value](bool isOn) { choose(isOn ? value : ""); });
    toggle->toggleButtonType = DebugLayerButtonType::ToggleButton;
    toggles.push_back(toggle);
  }
  page.AddDefaultPrefabs(title)->AddToggle(toggles);
}

Task<> Notices::AskTester() {
  if (!GameABTestModule::AsksTester()) co_return;
  const auto page = MakeRef<DebugLayerConfig>();
  page->sortingOrder = aboveLoadingScreen;
  // Shared by the toggles' lambdas and this task. The choices are only collected here and reach
  // the module after the panel has gone, so the tester can change her mind until then.
  const auto choices = std::make_shared<Dict<std::string, std::string>>();
  for (const TestTermKey& term : ExternalSettings::Get().Tests())
    AddChoice(
        *page, term.testKey, term.validValues, [choices, key = term.testKey] { return (*choices)[key]; },
        [choices, key = term.testKey](const std::string& value) { (*choices)[key] = value; });
  AddServiceRows(*page);
  const Ref<DebugLayer> panel = DebugLayer::Create(page);
  // Closing the panel is how the tester says that she has finished. It may be gone already when
  // this looks, or still on its way out, so both are asked.
  co_await Until([panel] { return !panel || panel->IsDying(); });
  // Merely reading a term through its toggle puts an empty entry into the map, and switching off
  // leaves one too. Such terms are passed over.
  for (const auto& [key, value] : *choices)
    if (!value.empty()) GameABTestModule::Choose(key, value);
  // Written even if nothing was chosen, because closing the page counts as an answer.
  Preferences::SetInt(GameABTestModule::KEY_ASKED, 1);
  Preferences::Save();
}

START_UP_STEP("GameABTestDebug.AddDebugLayer", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::ABTest);
  tab.AddDefaultPrefabs("Setting")->AddToggle({MakeRef<DebugLayerToggleData>(
      "Show Launch", [] { return Preferences::GetInt(GameABTestModule::SAVEKEY_SHOW_LAUNCH) == 1; },
      [](bool isOn) {
        Preferences::SetInt(GameABTestModule::SAVEKEY_SHOW_LAUNCH, isOn);
        Preferences::Save();
      })});
  for (const TestTermKey& term : ExternalSettings::Get().Tests())
    AddChoice(
        tab, term.testKey, term.validValues,
        [key = term.testKey] {
          // A term that the module doesn't have gives no info, and then none of its values is
          // shown as chosen.
          const TestTermInfo* info = GameEntry::GetModule<GameABTestModule>().Find(key);
          return info ? info->testValue : "";
        },
        [key = term.testKey](const std::string& value) {
          // Switching a toggle off is no choice here: the present group stays, and the game isn't
          // ended.
          if (value.empty()) return;
          GameABTestModule::Choose(key, value);
          GameEntry::Quit();  // the next start plays with it
        });
  // A group gives up to two rows, one for its own key and one for its test; a side with an empty
  // key gets none. The key is copied into the lambdas, because the pairs live only as long as the
  // loop. Unlike a test above, a choice here doesn't quit the game.
  for (const SegmentGroupConfig& group : ExternalSettings::Get().segmentKeys)
    for (const auto& [key, values] :
         {std::pair(group.key, group.validValues), std::pair(group.test, group.testValues)})
      if (!key.empty())
        AddChoice(
            tab, key, values,
            [key = key] { return GameEntry::GetModule<GameSegmentModule>().GetSegmentInfo(key); },
            [key = key](const std::string& value) { GameSegmentModule::SetDebugSegment(key, value); });
})

/*
 * Checks where settings modules get their values: defaults in the record, an asset under settings,
 * or an override file that is used when the asset is absent. It also checks that simulation
 * settings are kept out of a release and that the debug clock needs debugging to be on. Each test
 * writes just the files it needs and then asks for the settings, which loads them.
 */
#include "game/core/tables/settings.h"

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "tests/game/core/core_test.h"

struct HatTestSettings : GameSettingsModule<HatTestSettings> {
  int brim = 3;
  std::string colour = "red";
  std::vector<int> sizes{1, 2};
  RECORD_OF(SettingsModule, brim, colour, sizes)
};
REGISTER_TYPE(HatTestSettings)
struct GloveTestSettings : SimulationSettingsModule<GloveTestSettings> {
  int fingers = 5;
  RECORD_OF(SettingsModule, fingers)
};
REGISTER_TYPE(GloveTestSettings)

namespace {

using SettingsTest = CoreTest;

TEST_F(SettingsTest, AnAssetOverlaysTheDefaultsAndHidesTheOverrideFile) {
  Files::Write(folder + "/settings/qz/game_settings.json",
               R"({"HatTestSettings": {"colour": "blue", "sizes": [7]}, "OfALaterFeature": {"a": 1}})");
  // The override would set brim to 9. The expected 3 shows that the file isn't used at all once
  // the asset exists.
  Files::Write(folder + "/qz/game_settings.json", R"({"HatTestSettings": "{\"settings\":{\"brim\":9}}"})");
  const HatTestSettings* settings = HatTestSettings::SettingsInstance();
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->brim, 3);
  EXPECT_EQ(settings->colour, "blue");
  // A list in the asset replaces the default one: {7}, not {1, 2, 7}.
  EXPECT_EQ(settings->sizes, std::vector{7});
  EXPECT_TRUE(log.messages.empty());
}

TEST_F(SettingsTest, WithoutTheAssetAnOverrideFileFillsTheGroup) {
  Files::Write(
      folder + "/qz/game_settings.json",
      R"({"Odd": {"settings": {}}, "HatTestSettings": "{\"settings\":{\"brim\":9}}", "Missing": "{}"})");
  const HatTestSettings* settings = HatTestSettings::SettingsInstance();
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->brim, 9);
  EXPECT_EQ(settings->colour, "red");
  EXPECT_TRUE(log.Has("can NOT get module data json: Odd"));
  EXPECT_TRUE(log.Has("load failed from streaming path failed, exception: "));

  SettingsGroup copy;
  // What ToJson writes must be readable as an override, so the 9 survives the way out and back.
  copy.OverrideFromJson(GameSettings::Instance().ToJson());
  EXPECT_EQ(copy.GetModule<HatTestSettings>()->brim, 9);
}

TEST_F(SettingsTest, WithoutAnyFileAModuleIsMissing) {
  // Without a file the result is null, not a module with its defaults, so callers have to check
  // it.
  EXPECT_FALSE(HatTestSettings::SettingsInstance());
  EXPECT_TRUE(log.Has("can NOT load from resource path: qz/game_settings, provide default"));
  EXPECT_TRUE(log.Has("SingletonUtil->Create: can NOT create singleton [HatTestSettings]"));
}

TEST_F(SettingsTest, SimulationSettingsAreEmptyOnAPhone) {
  Files::Write(folder + "/settings/qz/simulation_settings.json", R"({"GloveTestSettings": {"fingers": 4}})");
  EXPECT_EQ(GloveTestSettings::SettingsInstance()->fingers, 4);
  // Drops the settings loaded above, so that the next request is decided anew under the changed
  // option.
  RuntimeResetter::InitOnLoad();
  Options().isDevelopment = false;
  EXPECT_FALSE(GloveTestSettings::SettingsInstance());
  EXPECT_TRUE(log.Has("simulation setting can NOT use on runtime platform"));
}

TEST_F(SettingsTest, TheClockIsShiftedOnlyWhileDebugging) {
  // The offset is in seconds: 86400 moves the clock by one day. It is stored before debugging is
  // on, to show that the value alone changes nothing.
  Preferences::SetInt("DateNowOff", 86400);
  EXPECT_EQ(GameGlobalUtil::Now(), now);
  DebugSettings::Instance().isEnabled = true;
  EXPECT_EQ(GameGlobalUtil::Now(), now.AddDays(1));
  Preferences::Delete("DateNowOff");
  EXPECT_EQ(GameGlobalUtil::Now(), now);
}

}  // namespace

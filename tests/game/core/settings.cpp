/*
 * Checks where a settings module gets its values: from an asset, from an override file, or from
 * nowhere, in which case there is no module. The name of a registered type is the key for its
 * values in the JSON. An instance once made is kept until the runtime is reset, so the files must
 * be written before it is first asked for.
 */
#include "game/core/settings.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "game/core/game_global_util.h"
#include "tests/game/core/log_capture.h"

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

class SettingsTest : public testing::Test {
 protected:
  void SetUp() override {
    // The process number keeps test runs side by side out of each other's files.
    folder = testing::TempDir() + "settings-" + std::to_string(getpid());
    GameFolders().readOnly = GameFolders().persistent = folder;
    // Forgets the instances of the test before, which would otherwise answer without reading the
    // new files.
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
  }
  void TearDown() override {
    Files::DeleteFolder(folder);
    Options() = {};
  }
  std::string folder;
  LogCapture log;
};

TEST_F(SettingsTest, AnAssetOverlaysTheDefaultsAndHidesTheOverrideFile) {
  // Brim is not named here and keeps its 3, while the list is replaced as a whole: [7], not [1, 2,
  // 7]. The key without a registered type passes without a message.
  Files::Write(folder + "/settings/qz/game_settings.json",
               R"({"HatTestSettings": {"colour": "blue", "sizes": [7]}, "OfALaterFeature": {"a": 1}})");
  // Would make brim 9 if it were read, but the asset comes first.
  Files::Write(folder + "/qz/game_settings.json", R"({"HatTestSettings": "{\"settings\":{\"brim\":9}}"})");
  const HatTestSettings* settings = HatTestSettings::SettingsInstance();
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->brim, 3);
  EXPECT_EQ(settings->colour, "blue");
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
  // Writing the group out and reading it into an empty one has to bring the 9 across.
  copy.OverrideFromJson(GameSettings::Instance().ToJson());
  EXPECT_EQ(copy.GetModule<HatTestSettings>()->brim, 9);
}

TEST_F(SettingsTest, WithoutAnyFileAModuleIsMissing) {
  EXPECT_FALSE(HatTestSettings::SettingsInstance());
  EXPECT_TRUE(log.Has("can NOT load from resource path: qz/game_settings, provide default"));
  EXPECT_TRUE(log.Has("SingletonUtil->Create: can NOT create singleton [HatTestSettings]"));
}

TEST_F(SettingsTest, SimulationSettingsAreEmptyOnAPhone) {
  Files::Write(folder + "/settings/qz/simulation_settings.json", R"({"GloveTestSettings": {"fingers": 4}})");
  EXPECT_EQ(GloveTestSettings::SettingsInstance()->fingers, 4);
  // Without this reset the instance made above would be returned again, whatever the options say.
  // The file is still there, so only the option makes the module null.
  RuntimeResetter::InitOnLoad();
  Options().isDevelopment = false;
  EXPECT_FALSE(GloveTestSettings::SettingsInstance());
  EXPECT_TRUE(log.Has("simulation setting can NOT use on runtime platform"));
}

TEST_F(SettingsTest, TheClockIsShiftedOnlyWhileDebugging) {
  DateTime::SetSource([] { return DateTime(2026, 3, 1, 9); });
  // The shift is in seconds: 86400 is one day and turns the 1st of March, 9:00, into the 2nd. It
  // has no effect until debugging is enabled, nor once the key is deleted.
  Preferences::SetInt("DateNowOff", 86400);
  EXPECT_EQ(GameGlobalUtil::Now(), DateTime(2026, 3, 1, 9));
  DebugSettings::Instance().isEnabled = true;
  EXPECT_EQ(GameGlobalUtil::Now(), DateTime(2026, 3, 2, 9));
  Preferences::Delete("DateNowOff");
  EXPECT_EQ(GameGlobalUtil::Now(), DateTime(2026, 3, 1, 9));
  // The source is shared by the process, so it is handed back for the tests that follow.
  DateTime::SetSource(nullptr);
}

}  // namespace

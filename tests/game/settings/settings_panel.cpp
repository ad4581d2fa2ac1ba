/*
 * Opens the settings panel in the whole game and works it as a player would, with taps on
 * switches, clicks on buttons and text in the input field. The effects are read where they arrive:
 * in the saved document, in the application's frame rate and clipboard, and through listeners for
 * haptics, opened pages and analytics. Opening, closing and the switches' movement take time, so
 * frames are run between the steps.
 */
#include "game/settings/settings_panel.h"

#include "engine/device/browser.h"
#include "engine/device/haptics.h"
#include "engine/device/window.h"
#include "engine/loop/application.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/missions/mission_manager.h"
#include "game/services/settings_util.h"
#include "game/settings/settings_name_view.h"
#include "game/settings/settings_user_id.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/settings_toggle.h"
#include "tests/game/whole_game.h"

class SettingsPanelTest : public WholeGame {
 protected:
  SettingsPanelTest() {
    Panels().OpenUI("ui/SettingsPanel").Forget();
    Frames(30);
    panel = Panels().GetUIByType<SettingsPanel>();
  }
  // The listeners refer to this fixture or to variables of a test that has ended, so they are
  // taken off before the game is shut down.
  ~SettingsPanelTest() override {
    GameAnalytics::OnEvent().Remove(listener_);
    Haptics::OnPlayed().Clear();
    Browser::OnOpened().Clear();
  }
  static void Tap(SettingsToggle& toggle) {
    PointerEvent tap;
    toggle.OnPointerClick(tap);
  }
  const StorageData& Document() { return GameEntry::GetModule<StorageManager>().StorageData(); }

  Ref<SettingsPanel> panel;
  std::vector<std::string> told;  // the five states after each change

 private:
  // As a member's initial value this runs before the constructor's body, so it listens before the
  // panel opens. It stands below told, which it fills, and the number is kept to remove just this
  // listener. An event becomes a line like "music=off sound=off ".
  unsigned listener_ = GameAnalytics::OnEvent().Add([this](const std::string& name, const auto& values) {
    if (name != "settings_change") return;
    told.emplace_back();
    for (const auto& [key, value] : values) told.back() += key + "=" + value.Text() + " ";
  });
};

TEST_F(SettingsPanelTest, EachSwitchActsAtOnceAndIsSaved) {
  std::string felt;
  Haptics::OnPlayed().Add([&](const std::string& clip) { felt += clip; });
  // These two depend on what the game chose at its start, so the old state is noted and the
  // opposite expected.
  const bool wasSaving = SettingsUtil::IsBatterySaveModeOn(), wasFine = SettingsUtil::IsHighQualityOn();
  for (const auto& toggle : {panel->musicToggle, panel->soundToggle, panel->vibrationToggle,
                             panel->batterySaveToggle, panel->highQualityToggle})
    Tap(*toggle);
  EXPECT_FALSE(Document().Music || Document().Sound || Document().Vibration);
  // Saving the battery means 30 frames a second, so leaving that mode gives 60.
  EXPECT_EQ(Application::TargetFrameRate(), wasSaving ? 60 : 30);
  EXPECT_EQ(Document().TargetFPS, Application::TargetFrameRate());
  EXPECT_EQ(Document().QualityLevel, wasFine ? QualityLevel::Low : QualityLevel::High);
  ASSERT_EQ(told.size(), 5u);
  // The third event follows the third tap, on vibration. The 33 characters end with the first
  // letter of the next name, because the values after it depend on the start.
  EXPECT_EQ(told[2].substr(0, 33), "music=off sound=off haptics=off b");
  // Switching vibration off is not felt, nor are the taps after it.
  EXPECT_EQ(felt, "");

  // A switch ignores taps until its movement has ended, so the value stays off; after 30 frames
  // the same tap counts and is felt at once.
  Tap(*panel->vibrationToggle);  // while its knob still moves
  EXPECT_FALSE(Document().Vibration);
  Frames(30);
  Tap(*panel->vibrationToggle);
  EXPECT_EQ(felt, "LightImpact");

  const int chosen = Document().TargetFPS;  // the next start keeps it
  // Wipes the rate out, so that InitSettings has to bring it back from the document.
  Application::SetTargetFrameRate(0);
  SettingsUtil::InitSettings();
  EXPECT_EQ(Application::TargetFrameRate(), chosen);
}

TEST_F(SettingsPanelTest, LeadsToUsAndCopiesTheWholeId) {
  std::vector<std::string> opened;
  Browser::OnOpened().Add([&](const std::string& address) { opened.push_back(address); });
  for (const auto& button : {panel->privacyPolicyButton, panel->termsOfUseButton, panel->contactUsButton})
    button->onClick();
  ASSERT_EQ(opened.size(), 3u);
  EXPECT_TRUE(Files::Exists(opened[0].substr(7))) << opened[0];
  EXPECT_TRUE(Files::Exists(opened[1].substr(7))) << opened[1];
  EXPECT_TRUE(opened[2].starts_with("mailto:")) << opened[2];

  const std::string& id = GameEntry::GetModule<StorageManager>().UserID();
  SettingsUserId& view = *panel->Owner()->GetInChildren<SettingsUserId>();
  // The screen shows ten characters and two dots, while the button copies the id in full.
  EXPECT_TRUE(view.textID->text.ends_with(id.substr(0, 10) + ".."));
  view.buttonCopy->onClick();
  EXPECT_EQ(Window::ClipboardText(), id);
}

TEST_F(SettingsPanelTest, TakesANameThatEveryScreenCanShow) {
  EXPECT_FALSE(panel->changeNameGo->IsActive());
  GameEntry::GetModule<StorageManager>().Edit().missionData->firstSelfieMission =
      false;  // she has been asked for one
  // The panel is closed and opened once more with the mission changed, and the reference is
  // fetched again because it belonged to the old one.
  panel->ClosePanel();
  Frames(60);
  Panels().OpenUI("ui/SettingsPanel").Forget();
  Frames(30);
  panel = Panels().GetUIByType<SettingsPanel>();
  ASSERT_TRUE(panel->changeNameGo->IsActive());
  SettingsNameView& view = *panel->changeNameGo->Get<SettingsNameView>();
  view.buttonEditName->onClick();
  // Neither character is accepted, so nothing remains and there is nothing to confirm.
  view.inputField->SetValue("é🌸");
  EXPECT_EQ(view.inputField->Value(), "");
  EXPECT_FALSE(view.buttonConfirm->IsInteractable());
  // The é is dropped first and the rest cut to 16 characters: 9 for the tag and 7 for "Zo of t".
  // Cut first, it would end one letter earlier.
  view.inputField->SetValue("<size=90>Zoé of the far hills");
  EXPECT_EQ(view.inputField->Value(), "<size=90>Zo of t");
  view.buttonConfirm->onClick();
  EXPECT_EQ(Document().playerData->roleName, "<size=90>Zo of t");
  // The tag is kept as part of the name, so the text must show it as plain letters and not obey
  // it.
  EXPECT_FALSE(view.textName->rich);
}

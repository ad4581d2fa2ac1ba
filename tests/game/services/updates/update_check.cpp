/*
 * Runs the update check against a local service whose answers are files that the tests write.
 * StartWith plays one start of the game: it resets what lives in memory, asks for the
 * configuration, starts the check and runs frames until the check has ended. What the preferences
 * have on the disk passes from one start to the next, so the order of the starts within a test is
 * part of what is tested.
 */
#include "game/services/updates/update_check.h"

#include "game/services/external/remote_config_module.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/services/external/service_test.h"

class UpdateCheckTest : public ServiceTest {
 protected:
  // A start of the game with this version, until the check has ended: "Optional", or "nothing" if nothing was learnt.
  std::string StartWith(const std::string& version = "1.0.0") {
    // Comes first because it resets the runtime; the instances used below are fetched after it.
    StartAgain();
    // Cleared for each start, so that what a test reads from told afterwards belongs to the last
    // start alone.
    told.all.clear();
    ExternalManager::Instance().remoteConfig->Setup();
    UpdateCheck& check = UpdateCheck::Instance();
    check.Start(version);
    // These are 20 seconds of the game: 2000 frames of 0.01, each after a pause of 2 ms, so at
    // least 4 real seconds before it gives up.
    EXPECT_TRUE(RunUntil([&] { return check.HasEnded(); }, 20));
    return check.Data() ? NameOf(UpdateRequirement(check.Data()->updateRequirement)) : "nothing";
  }
  EventsTold told;
};

TEST_F(UpdateCheckTest, AHintComesAgainAfterSomeHoursAndACommandAlways) {
  Set("update.json", R"({"updateType": "Optional", "cooldownHours": 24})");
  EXPECT_EQ(StartWith(), "Optional");
  // 10 hours are within the cooldown of 24, so the hint stays away; the 14 hours added below make
  // it exactly 24, and it is shown again.
  now = now.AddSeconds(10 * 3600);
  EXPECT_EQ(StartWith(), "None");
  now = now.AddSeconds(14 * 3600);
  EXPECT_EQ(StartWith(), "Optional");
  Set("update.json", R"({"updateType": "mandatory", "cooldownHours": 24})");
  // No time has passed since the last hint, yet the command gets through: the cooldown doesn't
  // hold for it.
  EXPECT_EQ(StartWith(), "Mandatory");
  EXPECT_EQ(told.Last("forceUpdateResponse").Text("cached"), "False");
}

TEST_F(UpdateCheckTest, ASwitchMayHoldItBack) {
  Set("update.json", R"({"updateType": "mandatory", "useSegmentation": true})");
  // With useSegmentation the command waits for the switch enableForceUpdate, for which the service
  // has no value yet.
  EXPECT_EQ(StartWith(), "None");
  Set("values/enableForceUpdate.txt", "TRUE");
  EXPECT_EQ(StartWith(), "Mandatory");
}

TEST_F(UpdateCheckTest, TellsWhomItWaitedForInVain) {
  Set("update.json", R"({"updateType": "mandatory", "useSegmentation": true})");
  UpdateCheck::Instance().Start("1.0.0");  // without a request for the configuration, which has the switch
  EXPECT_TRUE(RunUntil([] { return UpdateCheck::Instance().HasEnded(); }, 20));
  EXPECT_EQ(told.Names(), "quorlTimeout");
}

TEST_F(UpdateCheckTest, WhatIsNoAnswerHoldsNobodyUp) {
  EXPECT_EQ(StartWith(), "nothing");  // 404
  EXPECT_EQ(told.Last("invalidForceUpdateResponse").Text("responseCode"), "404");
  for (const std::string text : {"<html>", "{}", R"({"updateType": "perhaps"})"}) {
    Set("update.json", text);
    EXPECT_EQ(StartWith(), "nothing") << text;
  }
  EXPECT_EQ(StartWith("1.2"), "nothing");
  service.server.Close();
  EXPECT_EQ(StartWith(), "nothing");
  EXPECT_EQ(told.Names(), "failedToSendRequest");
}

TEST_F(UpdateCheckTest, ALateAnswerCountsForTheNextStart) {
  Set("update.json", R"({"updateType": "mandatory"})");
  // RunUntil pauses 2 ms for each 0.01 seconds of the game, so the game's clock runs up to five
  // times as fast as the service's.
  service.server.delay = 2.5f;  // 12 seconds of the game
  EXPECT_EQ(StartWith(), "nothing");
  EXPECT_EQ(told.Count("gameServerTimeout"), 1);
  // The check has already ended without an answer; frames go on until the late one has been stored
  // for the next start.
  EXPECT_TRUE(RunUntil([] { return Preferences::Has("jq_service_force_update_persisted_data"); }, 60));
  const std::string late = Preferences::GetText("jq_service_force_update_persisted_data");
  // From here on only the stored answer can tell anything, as the service is gone.
  service.server.Close();
  EXPECT_EQ(StartWith("1.0.1"), "nothing");  // of another version
  // Put back and saved, because the next start forgets the preferences in memory and reads them
  // from the disk.
  Preferences::SetText("jq_service_force_update_persisted_data", late);
  Preferences::Save();
  EXPECT_EQ(StartWith(), "Mandatory");
  EXPECT_EQ(told.Last("forceUpdateResponse").Text("cached"), "True");
  // The stored answer serves one start: the one before has used it up.
  EXPECT_EQ(StartWith(), "nothing");
}

TEST(UpdateCheck, VersionsHaveThreeParts) {
  for (const auto& [version, parts] : std::map<std::string, std::string>{
           {"1.2.3", "1.2.3"}, {"1.2.3.4", "1.2.3"}, {"1.2", ""}, {"1.2.b", ""}, {"", ""}})
    EXPECT_EQ(UpdateCheck::ThreeParts(version), parts) << version;
}

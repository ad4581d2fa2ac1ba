/*
 * Writes a small table of tutorial steps to disk, sends steps by tutorial name and number, and
 * checks the events made of its rows. The table must be there before the first SendStep.
 */
#include "game/common/analytics/tutorial.h"

#include "tests/game/common/analytics/events_told.h"
#include "tests/game/core/core_test.h"

class AnalyticsTutorialTest : public CoreTest {
 protected:
  // AnalyticsTutorial keeps its state in statics, so it is dropped on both sides: this test reads
  // its own table and the next one doesn't inherit it.
  AnalyticsTutorialTest() { AnalyticsTutorial::Forget(); }
  ~AnalyticsTutorialTest() override { AnalyticsTutorial::Forget(); }
  EventsTold told;
};

TEST_F(AnalyticsTutorialTest, TellsTheStepsOfTheTable) {
  // Both rows have stepId 5, so only the tutorial name can tell them apart.
  Files::Write(folder + "/_GameData/FTUEEventConfig.json", R"([
      {"stepId": 5, "tutorialName": "Shop", "stepName": "Tip 3", "stepType": "dialog", "tutorialType": "main"},
      {"stepId": 5, "tutorialName": "Scoring", "stepName": "Submit"}])");
  AnalyticsTutorial::SendStep("Scoring", 5);
  // There is no step 6 in the table, so nothing is told: three calls, two events.
  AnalyticsTutorial::SendStep("Scoring", 6);
  // The callback has the last word over the values from the table: "OK button" replaces "Tip 3",
  // while step_type stays "dialog".
  AnalyticsTutorial::SendStep("Shop", 5, [](GameAnalytics::Parameters& parameters) {
    parameters["tutorial_step_name"] = "OK button";
  });
  ASSERT_EQ(told.all.size(), 2);
  EXPECT_EQ(told.all[0].Text("tutorial_step_name"), "Submit");
  EXPECT_EQ(told.all[1].Text("tutorial_step_name"), "OK button");
  EXPECT_EQ(told.all[1].Text("step_type"), "dialog");
}

/*
 * Follows an experiment from the service's answer to the numbers the game plays by. TestTerm turns
 * a response into a result, judges it against the one kept before, and decides whether to ask
 * again at all. The later tests run this through GameABTestModule, whose groups S43_ABTest then
 * translates into levels and counts.
 */
#include "game/services/experiments/test_term.h"

#include <gtest/gtest.h>

#include "game/services/experiments/game_ab_test_module.h"
#include "game/services/experiments/game_segment_module.h"
#include "game/services/experiments/s43_ab_test.h"
#include "tests/game/whole_game.h"

using enum TestTermFetchStatus;

static ConfigResponse Says(const std::string& value, ResponseStatus status = ResponseStatus::Succeed) {
  return {status, {{"test", value}}};
}

TEST(TestTerm, TheAnswerCountsOnlyWithAValueThatExists) {
  const TestTermKey term{.testKey = "test", .defaultValue = "0", .validValues = {"A", "B"}};
  const struct {
    ConfigResponse response;
    TestTermFetchStatus status;
    std::string stored;
  } cases[] = {{Says("B"), Success_FetchRemote, "B"},
               {Says("X"), Failure_InvalidValue, "0"},
               {Says(""), Failure_NoValue, "0"},
               {Says("B", ResponseStatus::Timeout), Failure_RequestTimeout, "0"},
               {Says("B", ResponseStatus::Failed), Failure_RequestFailed, "0"}};
  for (const auto& [response, status, stored] : cases) {
    // There is no earlier result here, so even a failure counts as new and stores the default "0";
    // the status still tells why.
    const TestTermResult first = TestTerm::Judge(term, nullptr, TestTerm::FromResponse(term, response));
    EXPECT_EQ(first.info.status, status);
    EXPECT_EQ(first.info.testValue, stored);
    EXPECT_TRUE(first.isNew);
  }
}

TEST(TestTerm, EachRuleKeepsAGroupInItsOwnWay) {
  using enum TestTermFetchMode;
  TestTermKey term{.testKey = "test", .validValues = {"A", "B"}};
  const TestTermInfo last{Success_FetchRemote, "test", "A", "{}"},
      now{Success_FetchRemote, "test", "B", "{}"}, lost{Failure_RequestFailed, "test", "", "{}"},
      chosen{Success_ForceLocal, "test", "C", "{}"};

  term.fetchMode = KeepOnceFetched;
  EXPECT_FALSE(TestTerm::NeedFetch(term, &last, false));
  // Under this rule even a failed earlier result is enough to stop asking.
  EXPECT_FALSE(TestTerm::NeedFetch(term, &lost, false));
  term.fetchMode = UpdateIfChanged;
  EXPECT_TRUE(TestTerm::NeedFetch(term, &last, false));
  EXPECT_TRUE(TestTerm::Judge(term, &last, now).isNew);
  // A failed request must not throw her out of the group she has: A stays.
  EXPECT_EQ(TestTerm::Judge(term, &last, lost).info.testValue, "A");
  EXPECT_FALSE(TestTerm::NeedFetch(term, &chosen, true));  // a tester's choice holds while she debugs
  EXPECT_TRUE(TestTerm::NeedFetch(term, &chosen, false));
  term.fetchMode = KeepUnlessWon;
  EXPECT_FALSE(TestTerm::NeedFetch(term, &last, false));
  // With a winner named, A no longer counts as settled and is asked for again, while B is kept.
  term.winningValue = "B";
  EXPECT_TRUE(TestTerm::NeedFetch(term, &last, false));
  EXPECT_FALSE(TestTerm::NeedFetch(term, &now, false));
  // Even an empty response gives the winner, so this value doesn't depend on the service.
  EXPECT_EQ(TestTerm::FromResponse(term, {}).testValue, "B");
}

class ExperimentsTest : public WholeGame {
 protected:
  void Group(const std::string& value) {
    // The choice and the debug switch have to be set before the request, which reads them. Take
    // then hands the result to the place where S43_ABTest looks.
    GameABTestModule::Choose("tiska_s43_param", value);
    DebugSettings::Instance().isEnabled = true;
    const Ref<GameABTestModule> module = MakeRef<GameABTestModule>();
    module->RequestABTest(0).Forget();
    ABTestValue::Take(*module);
  }
};

TEST_F(ExperimentsTest, WithoutAServiceNobodyIsInAGroup) {
  EXPECT_EQ(S43_ABTest::CurrentTestGroup(), ABTestGroup::None);
  EXPECT_EQ(S43_ABTest::GetIAPOfferUnlockLevel(), 8);
  EXPECT_EQ(S43_ABTest::GetMaxIAPOfferCount() + S43_ABTest::GetHairMaxIAPOfferCount(), 3);
  EXPECT_EQ(S41_Segment::SegmentResult(), S41ExclusiveSegment::None);
}

TEST_F(ExperimentsTest, EachGroupPlaysByItsOwnNumbers) {
  // Spaces and small letters don't matter: this is group B, whose level is 10 instead of the usual
  // 8.
  Group(" b ");
  EXPECT_EQ(S43_ABTest::GetIAPOfferUnlockLevel(), 10);
  Group("C");
  EXPECT_EQ(S43_ABTest::GetMaxIAPOfferCount(), 3);
  Group("D");
  // Group D goes by the first number, from 10 on, and E by the second, from 7 on. The 99 shows
  // that the other number can't make up for it.
  EXPECT_TRUE(S43_ABTest::IsDailyQuestUnlocked(10, 0) && !S43_ABTest::IsDailyQuestUnlocked(9, 99));
  Group("E");
  EXPECT_TRUE(S43_ABTest::IsDailyQuestUnlocked(0, 7) && !S43_ABTest::IsDailyQuestUnlocked(99, 6));
  // F is no known group, so she is treated as being in none.
  Group("F");
  EXPECT_EQ(S43_ABTest::CurrentTestGroup(), ABTestGroup::None);
}

TEST_F(ExperimentsTest, OneOfAnOlderGameIsKnownByItsName) {
  Preferences::SetText(GameABTestModule::KEY_SAVE, R"({"groupInfos": [
    {"status": 0, "testName": "tiska_s43_param", "testGroup": "D", "extraJson": "{}"}], "keyInfos": []})");
  GameABTestModule::Choose("tiska_s41_param", "1");
  const Ref<GameABTestModule> module = MakeRef<GameABTestModule>();
  module->RequestABTest(0).Forget();
  Frames(10);
  EXPECT_EQ(S43_ABTest::CurrentTestGroup(), ABTestGroup::D);
  // The text stored above has a space after the colon and this one has none, so finding it proves
  // that the module saved anew and kept the group.
  EXPECT_TRUE(Preferences::GetText(GameABTestModule::KEY_SAVE).contains(R"("testGroup":"D")"));
}

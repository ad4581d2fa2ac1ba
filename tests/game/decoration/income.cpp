// What finished studios earn.
#include "tests/game/decoration/decoration_test.h"

class StudioIncome : public StudiosTest {
 protected:
  DecoIncome& income = studios.income;
  void Finish(DecoStudio& studio) {
    Furnish(studio);
    RoomDecoSaveData::Edit().Studio(studio.row->id).isDone = true;
    income.OpenIfDue();
    income.BeginStudio(studio);
  }
};

TEST_F(StudioIncome, GrowsByTheMinuteUpToItsLimit) {
  EXPECT_EQ(income.Value(), 0);
  EXPECT_FALSE(income.IsFull());  // nothing of nothing
  Finish(first);
  Pass(1);
  EXPECT_EQ(income.Value(), 20);
  Pass(0.5);
  EXPECT_EQ(income.Value(), 30);
  Pass(24);
  EXPECT_EQ(income.Value(), 240);
  EXPECT_TRUE(income.IsFull());
  const int coins = GameEntry::PropManager().SoftCurrencyCount();
  EXPECT_EQ(income.Claim(ClaimSource::Jar)->BasicCount(), 240);
  EXPECT_EQ(GameEntry::PropManager().SoftCurrencyCount(), coins + 240);
  EXPECT_EQ(income.Value(), 0);
  EXPECT_FALSE(income.Claim(ClaimSource::Jar));  // it rests for a minute
}

TEST_F(StudioIncome, KeepsTheFractionOfACoin) {
  Finish(first);
  Pass(8 / 60.0);  // 2.67 coins
  EXPECT_EQ(income.Claim(ClaimSource::Jar)->BasicCount(), 2);
  Pass(1 / 60.0);
  EXPECT_EQ(income.Value(), 1);
}

TEST_F(StudioIncome, StandsStillWhileAFinishedStudioMissesAPiece) {
  Finish(first);
  Pass(2);
  DecoPlacement& sofa = *first.Placement("sofa");
  DecoItem* piece = sofa.Item();
  sofa.PutIn(nullptr, true);
  EXPECT_TRUE(income.IsPaused());
  EXPECT_EQ(income.Lacking(), std::vector<DecoStudio*>{&first});
  Pass(3);
  EXPECT_EQ(income.Value(), 40);
  // What is paid in the meantime is paid once.
  EXPECT_EQ(income.Claim(ClaimSource::Banner)->BasicCount(), 40);
  Pass(1);
  EXPECT_EQ(income.Value(), 0);
  sofa.PutIn(piece, true);
  Pass(1);
  EXPECT_EQ(income.Value(), 20);
}

// A pause before a studio was finished doesn't count against it.
TEST_F(StudioIncome, CountsOnlyPausesOfItsOwnTime) {
  Finish(first);
  DecoPlacement& sofa = *first.Placement("sofa");
  DecoItem* piece = sofa.Item();
  sofa.PutIn(nullptr, true);
  Pass(2);
  sofa.PutIn(piece, true);
  Finish(second);
  Pass(1);
  EXPECT_EQ(income.Value(), 20 + 25);
}

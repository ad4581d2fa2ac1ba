// What finished studios earn.
#include "tests/game/decoration/decoration_test.h"
#include "tests/game/items/items_test.h"
#include "tests/source_folder.h"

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
  const int coins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
  EXPECT_EQ(income.Claim(ClaimSource::Jar)->BasicCount(), 240);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(), coins + 240);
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

// What stands there on trial isn't saved, so nothing that follows from it may be.
TEST_F(StudioIncome, ATrialNeitherBeginsNorEndsAPause) {
  Finish(first);
  DecoPlacement& sofa = *first.Placement("sofa");
  DecoItem* piece = sofa.Item();
  const auto isPausing = [] { return RoomDecoSaveData::Read().passiveIncomeSaveData.IsPausing(); };
  sofa.PutIn(nullptr, false);
  EXPECT_FALSE(isPausing());
  sofa.PutIn(nullptr, true);
  EXPECT_TRUE(isPausing());
  sofa.PutIn(piece, false);
  EXPECT_TRUE(isPausing());
  sofa.PutIn(piece, true);
  EXPECT_FALSE(isPausing());
}

// Only what her studios need, so that the game can die many times.
class StudioIncomeSaved : public ItemsTest {
 protected:
  RoomDecoModule& Begin() {
    GameFolders().readOnly = SourceFile("/build/content");
    Start();
    RoomDecoModule& studios = Make<RoomDecoModule>();
    studios.InitModule();
    return studios;
  }
  static void Finish(RoomDecoModule& studios) {
    DecoStudio& first = *studios.elements.Studio("studio_001");
    first.Mark(DecoUnlockStatus::FullyUnlocked);
    for (DecoPlacement* place : first.placements) {
      place->Mark(DecoUnlockStatus::FullyUnlocked);
      if (!place->Item()) place->PutIn(place->categories[0]->items[0], true);
    }
    first.MarkDone();
    studios.income.OpenIfDue();
    studios.income.BeginStudio(first);
  }
};

// Whichever file operation is the last one before the plug is pulled: the coins are hers, or still in the jar.
TEST_F(StudioIncomeSaved, APulledPlugNeitherTakesNorDoublesIt) {
  int cut = 1;
  for (bool isCut = true; isCut; ++cut) {
    SCOPED_TRACE(cut);
    ASSERT_LT(cut, 100);
    Files::DeleteFolder(folder + "/storage_backup");
    Preferences::SetText(StorageManager::DOCUMENT_KEY, "");
    Preferences::Save();
    Finish(Begin());
    now = now.AddSeconds(24 * 3600);
    Frame();
    const int coins = Count(PropID::SoftCurrency);
    Files::FailOperation(cut, true);
    EXPECT_EQ(GameEntry::GetModule<RoomDecoModule>().income.Claim(ClaimSource::Jar)->BasicCount(), 240);
    Frame();
    isCut = !Files::Write(folder + "/probe", "");
    Files::FailOperation(0);
    const int inJar = Begin().income.Value();
    EXPECT_EQ(Count(PropID::SoftCurrency) + inJar, coins + 240);
    if (!isCut) EXPECT_EQ(inJar, 0);
  }
}

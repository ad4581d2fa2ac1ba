// She tries a piece, buys it or lets it go.
#include "game/decoration/flows/fitting.h"

#include "game/core/saving/storage_manager.h"
#include "game/decoration/room/home_studio.h"
#include "game/items/inventory/price.h"
#include "tests/game/decoration/decoration_test.h"

// Each test begins with studio_001 open, entered and a fitting started at its sofa. Try and End
// wait for their tasks, so a test sees the finished state.
class StudioFitting : public StudiosTest {
 protected:
  void SetUp() override {
    StudiosTest::SetUp();
    Open(first);
    // The room exists only once the studio has been entered, and Begin needs it.
    const Task<bool> arrival = HomeStudio::Current()->Enter(first);
    ASSERT_TRUE(FramesUntil([&] { return arrival.IsDone(); }));
    fitting = MakeRef<DecoFitting>();
    fitting->Begin(*HomeStudio::Current()->Room(), place);
  }
  void Try(DecoItem* item) {
    const Task<bool> fit = fitting->Try(item);
    ASSERT_TRUE(FramesUntil([&] { return fit.IsDone(); }));
  }
  void End() {
    const Task<> end = fitting->End();
    ASSERT_TRUE(FramesUntil([&] { return end.IsDone(); }));
  }
  // Runs 200 frames at most, then asks once more, so a wait that never ends fails the test instead
  // of hanging it.
  bool FramesUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 200 && !isOver(); ++i) Frames(1);
    return isOver();
  }
  const std::string& Saved() const {
    return RoomDecoSaveData::Read().FindPlacement("studio_001", "sofa")->placedItemId;
  }

  DecoPlacement& place = *first.Placement("sofa");
  DecoItem& sofa = *Piece("s_sofa_001");
  Ref<DecoFitting> fitting;
};

TEST_F(StudioFitting, WhatSheOnlyTriedGoesAgain) {
  Try(&sofa);
  EXPECT_EQ(place.Item(), &sofa);
  // The place already holds the sofa, but the saved data must not know of it while it is only
  // tried.
  EXPECT_NE(Saved(), "s_sofa_001");
  End();
  EXPECT_EQ(place.Item(), nullptr);
  EXPECT_EQ(sofa.Owned(), 0);
}

TEST_F(StudioFitting, WithoutWhatSheTriedHerOwnIsBack) {
  DecoItem* own = Piece("s_sofa_002");
  Give("s_sofa_002", 1);
  // Taps her own piece, then one she doesn't own, then takes that away. The cast gives the list
  // one type, which a bare nullptr would prevent.
  for (DecoItem* tapped : {own, &sofa, static_cast<DecoItem*>(nullptr)}) Try(tapped);
  EXPECT_EQ(place.Item(), nullptr);
  End();
  // Taking away a tried piece doesn't count as taking away her own, which returns at the end.
  EXPECT_EQ(place.Item(), own);
  // The room has to agree with the data, or she would see something other than what is saved.
  EXPECT_EQ(HomeStudio::Current()->Room()->ItemAt(place), own);

  // The second fitting starts with her own piece in place, so now the empty place is her wish and
  // is saved.
  fitting->Begin(*HomeStudio::Current()->Room(), place);
  Try(nullptr);  // her own she may take away
  End();
  EXPECT_EQ(place.Item(), nullptr);
  EXPECT_EQ(Saved(), "");
}

TEST_F(StudioFitting, PriceAndPieceChangeInOneStep) {
  Give(PropID::SoftCurrency, 5000);
  Try(&sofa);
  const int before = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
  // Buying takes the coins, adds the piece and saves its place within this one call.
  ASSERT_TRUE(fitting->Buy(sofa));
  // No frame has passed: whatever happens now, the document holds all of it or nothing.
  EXPECT_EQ(before - GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(),
            PriceOf(sofa.row->storeLockId)->count);
  EXPECT_EQ(sofa.Owned(), 1);
  EXPECT_EQ(Saved(), "s_sofa_001");
  End();
  EXPECT_EQ(place.Item(), &sofa);
}

TEST_F(StudioFitting, FurnitureHidesASignThatPointsBehindIt) {
  Try(&sofa);
  const StudioRoom& room = *HomeStudio::Current()->Room();
  // The line of sight runs from 0.6 behind the sofa to 3 in front of it, at a height of 0.4. At
  // four times that height, 1.6, it passes over the sofa.
  const Vector3 sofaAt = room.PointOf(place)->Position(), up(0, 0.4f, 0), before(0, 0, 3),
                behind(0, 0, -0.6f);
  const DecoPlacement& other = *first.Placement("picture");
  EXPECT_TRUE(room.IsHidden(other, sofaAt + up + behind, sofaAt + up + before));
  EXPECT_FALSE(room.IsHidden(place, sofaAt + up + behind, sofaAt + up + before)) << "its own sign";
  EXPECT_FALSE(room.IsHidden(other, sofaAt + up * 4 + behind, sofaAt + up * 4 + before)) << "above it";
  // With the sofa taken away, the same line must be free again.
  Try(nullptr);
  EXPECT_FALSE(room.IsHidden(other, sofaAt + up + behind, sofaAt + up + before));
}

TEST_F(StudioFitting, OfThreeQuickTapsTheLastStands) {
  std::vector<Task<bool>> taps;
  // The three tries start without waiting for each other, so they overlap. Whichever finishes
  // last, the data and the room must both show the third.
  for (const char* id : {"s_sofa_001", "s_sofa_002", "s_sofa_003"}) taps.push_back(fitting->Try(Piece(id)));
  ASSERT_TRUE(FramesUntil([&] { return std::ranges::all_of(taps, &Task<bool>::IsDone); }));
  EXPECT_EQ(place.Item(), Piece("s_sofa_003"));
  EXPECT_EQ(HomeStudio::Current()->Room()->ItemAt(place), Piece("s_sofa_003"));
}

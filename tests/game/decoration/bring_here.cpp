// A piece that stands in one studio is asked for in another.
#include "game/common/level/stylist_xp_control.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/item_info_pop.h"
#include "game/decoration/panels/selection_list.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/decoration/decoration_test.h"

TEST_F(StudiosTest, APieceFromAnotherStudioIsBroughtHere) {
  GameEntry::GetModule<StylistXpControl>().AddXP(100000);
  // Marks the guides as played, so that none of them steps in between the taps of this test.
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::Menu, DecoGuideName::FirstKeys,
                            DecoGuideName::FirstPiece, DecoGuideName::NewStudio})
    RoomDecoSaveData::SetPlayed(guide);
  Open(first);
  Open(second);
  DecoItem& sofa = *Piece("s_sofa_001");
  // She owns a single sofa, so putting it here has to empty the place in the other studio.
  Give("s_sofa_001", 1);
  DecoPlacement &there = *second.Placement("sofa"), &here = *first.Placement("sofa");
  there.PutIn(&sofa, true);

  Panels().OpenUI("ui/room_deco/DecoMainView").Forget();
  // Opening and closing take an unknown number of frames, so this waits for a condition, but for
  // 1200 frames at most, and returns whether it was met.
  const auto until = [](auto isOver) {
    for (int i = 0; i < 1200 && !isOver(); ++i) Frames(1);
    return isOver();
  };
  ASSERT_TRUE(until([] { return StudioVisit::Current() && StudioVisit::Current()->IsBrowsing(); }));
  StudioVisit::Current()->Tap(here);
  ASSERT_TRUE(until([&] { return StudioVisit::Current()->Fitting().Placement() == &here; }));
  Frames(60);
  Panels()
      .OpenUI("ui/room_deco/DecoItemInfoPop", Arguments(sofa.row->id, int(DecoPieceState::InUse)))
      .Forget();
  Frames(60);
  // The reference turns null when the popup is destroyed, which is how the wait below sees it
  // close.
  const Ref<DecoItemInfoPop> popup = Panels().GetUIByType<DecoItemInfoPop>();
  ASSERT_TRUE(popup);
  popup->_replaceButton->onClick();
  EXPECT_TRUE(until([&] { return !popup; }));
  EXPECT_EQ(here.Item(), &sofa);
  EXPECT_EQ(there.Item(), nullptr);
  // The move must also leave no unexpected entry in the log.
  EXPECT_EQ(log.Unexpected(), "");
}

// Places, pieces and what is saved of them.
#include "game/core/saving/storage_manager.h"
#include "tests/game/decoration/decoration_test.h"

// Until a status is marked, it is worked out from the keys she has at the moment, so it can also
// go back. Once marked, it stays, whatever the number of keys.
TEST_F(StudiosTest, KeysDecideWhatOpensUntilItIsStored) {
  DecoPlacement& plant = *first.Placement("plant");
  EXPECT_EQ(first.Status(), DecoUnlockStatus::ShouldUnlocked);  // it takes no keys
  EXPECT_EQ(plant.Status(), DecoUnlockStatus::Locked);
  GiveKeys(3);
  EXPECT_EQ(plant.Status(), DecoUnlockStatus::ShouldUnlocked);
  GiveKeys(-1);
  EXPECT_EQ(plant.Status(), DecoUnlockStatus::Locked);
  // She has too few keys again at this point, so only the stored mark can account for the status.
  plant.Mark(DecoUnlockStatus::JustUnlocked);
  EXPECT_EQ(plant.Status(), DecoUnlockStatus::JustUnlocked);
  const std::vector<DecoPlacement*> toReveal = studios.elements.NewPlacements();
  EXPECT_TRUE(std::ranges::count(toReveal, &plant)) << "it was announced, and she has still to see it open";
}

TEST_F(StudiosTest, SomePiecesKeepOffSomePlaces) {
  // The row is copied, so the exclusion never reaches the shared table.
  DecoItemConfig row = *Piece("s_sofa_001")->row;
  // The space after the comma must not hide "sofa" from the comparison.
  row.excludedPlacementIds = "rug, sofa";
  DecoItem item;
  item.row = &row;
  EXPECT_FALSE(item.MayStandAt(*first.Placement("sofa")));
  EXPECT_TRUE(item.MayStandAt(*first.Placement("table")));
}

TEST_F(StudiosTest, WhatStoodThereBecomesHersWithThePlace) {
  DecoPlacement& plant = *first.Placement("plant");
  DecoItem* palm = plant.Shown();
  ASSERT_TRUE(palm);
  // The palm is shown but isn't hers yet: Shown gives what can be seen, Item what she has put
  // there.
  EXPECT_FALSE(plant.Item());
  // The second round makes sure that marking the place again doesn't give her a second palm.
  for (int i = 0; i < 2; ++i) {
    plant.Mark(DecoUnlockStatus::FullyUnlocked);
    EXPECT_EQ(plant.Item(), palm);
    EXPECT_EQ(palm->Owned(), 1);
  }
}

TEST_F(StudiosTest, OnlyHerOwnPiecesAreSaved) {
  DecoPlacement& sofa = *first.Placement("sofa");
  DecoItem *cloud = Piece("s_sofa_001"), *velvet = Piece("s_sofa_008");
  const auto saved = [&] { return RoomDecoSaveData::Read().FindPlacement("studio_001", "sofa"); };
  sofa.PutIn(cloud, true);
  // The false marks a trial: the velvet sofa takes the place and counts as used, but the saved id
  // stays that of the cloud sofa.
  sofa.PutIn(velvet, false);
  EXPECT_EQ(saved()->placedItemId, "s_sofa_001");
  EXPECT_EQ(velvet->Used(), 1);
  EXPECT_EQ(cloud->Used(), 0);
  // With true, an empty place is saved as well, as an empty id.
  sofa.PutIn(nullptr, true);
  EXPECT_EQ(saved()->placedItemId, "");
}

// A table may miss a piece for a day: her room is as it was when it comes back.
TEST_F(StudiosTest, APieceThatNoTableKnowsStaysSaved) {
  // The saved data is edited directly, and a second set of elements is then built from it, as at a
  // new start of the game.
  RoomDecoSaveData::Edit().Placement("studio_001", "sofa").placedItemId = "s_sofa_gone";
  RoomDecoSaveData::Edit().Placement("studio_001", "rug").placedItemId = "s_rug_002";
  DecoEvents events;
  DecoElements anew(events);
  anew.Build(StaticDataService<DecoConfigJson>::Instance().GameData, RoomDecoSettings::Load());
  EXPECT_FALSE(anew.Placement("studio_001", "sofa")->Shown());
  EXPECT_EQ(anew.Placement("studio_001", "rug")->Item()->row->id, "s_rug_002");
  // The unknown id leaves the place empty, but building must not write that emptiness back.
  EXPECT_EQ(RoomDecoSaveData::Read().FindPlacement("studio_001", "sofa")->placedItemId, "s_sofa_gone");
}

TEST_F(StudiosTest, PiecesOpenWithTheirStudioAndHerLevel) {
  EXPECT_TRUE(Piece("s_sofa_001")->IsUnlocked());
  EXPECT_FALSE(Piece("s_dressing_002")->IsUnlocked());  // from level 10
  EXPECT_FALSE(Piece("s_sofa_006")->IsUnlocked());
  second.Mark(DecoUnlockStatus::JustUnlocked);
  // A studio that has just been unlocked doesn't open its pieces; only the full unlock does.
  EXPECT_FALSE(Piece("s_sofa_006")->IsUnlocked());
  second.Mark(DecoUnlockStatus::FullyUnlocked);
  EXPECT_TRUE(Piece("s_sofa_006")->IsUnlocked());
  EXPECT_FALSE(Piece("s_picture_004")->MayStandIn(first));  // it stays on the roof
}

TEST_F(StudiosTest, OfSeveralEqualPiecesTheFurthestMoves) {
  std::vector<DecoPlacement*> places = {first.Placement("plant"), first.Placement("sofa"),
                                        second.Placement("sofa")};
  // Only places in the given studio count, and of those the last in the list is chosen: here the
  // sofa, not the plant. If the studio has none, the result is null.
  EXPECT_EQ(DecoElements::Choose(first, places), first.Placement("sofa"));
  EXPECT_EQ(DecoElements::Choose(second, places), second.Placement("sofa"));
  EXPECT_EQ(DecoElements::Choose(first, {second.Placement("sofa")}), nullptr);
}

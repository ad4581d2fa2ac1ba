// The track of keys.
#include "engine/ui/text.h"
#include "game/decoration/panels/reward_panel.h"
#include "game/events/ac_notification.h"
#include "game/items/rewards/extra_rewards.h"
#include "tests/game/decoration/decoration_test.h"

// Rows open at running totals of 0, 5, 12, 20 and 30 keys, so a step is reached once the keys she
// owns are at least its number. What is still pending lies between the count last shown and the
// count owned now.
TEST_F(StudiosTest, TheTrackCountsItsSteps) {
  DecoConfigJson tables;
  const auto add = [&](const char* id, int keys, const char* studio, const char* places) {
    DecoUnlockConfig& row = tables.decoUnlockConfig[id];
    row.id = id, row.cumulativeKeys = keys, row.studioId = studio, row.placementId = places;
  };
  add("a0", 0, "studio_001", "wall, floor");
  add("a5", 5, "studio_001", "plant");
  // The second name belongs to no place: the batch below holds only plant, sofa and wall.
  add("a12", 12, "studio_001", "sofa, nothing");
  add("b20", 20, "studio_002", "wall");
  add("b30", 30, "studio_002", "sofa");
  DecoKeys keys;
  keys.Build(tables, studios.elements);
  std::string indexes;
  for (const DecoKeyStep& step : keys.Steps()) indexes += Format("{0}/{1} ", step.index, step.last);
  // The step that opens a studio continues the numbers of the studio before it, and the count then
  // starts again. So a5 and a12 are 1 and 2 of 2, b20 is 3 (one past those two, but with its own
  // studio's last, 1), and b30 is 1 of 1.
  EXPECT_EQ(indexes, "1/2 1/2 2/2 3/1 1/1 ");
  EXPECT_EQ(keys.ComingSoon().keys, 40);

  // With 4 keys already shown and 21 owned, the steps at 5, 12 and 20 are pending; a0 lies below
  // the range and b30 above it.
  RoomDecoSaveData::Edit().shownKeyCount = 4;
  GiveKeys(21);
  EXPECT_EQ(keys.PendingStep()->id, "b20");  // a studio before places
  const DecoKeyBatch batch = keys.Pending();
  EXPECT_EQ(batch.studio, &second);
  // Both can hold in one batch: a12 is the last step of the first studio and b20 opens the second.
  EXPECT_TRUE(batch.opensStudio && batch.hasLastPlacement);
  EXPECT_EQ(batch.placements.size(), 3u);
  EXPECT_FALSE(keys.HasAll());
  keys.MarkShown();
  EXPECT_EQ(keys.PendingStep(), nullptr);
  // Showing a batch records each of its steps by id, which the next test relies on when the
  // numbers change.
  const auto& taken = RoomDecoSaveData::Read().decoItemUnlockStatus;
  EXPECT_TRUE(taken.Find("a5") && taken.Find("b20") && !taken.Find("a0") && !taken.Find("b30"));
  GiveKeys(100);
  EXPECT_EQ(keys.Owned(), 35);  // no more than the track has
  EXPECT_TRUE(keys.HasAll());
}

// Steps that were shown are remembered by id and not only by their key count, so a table with
// higher numbers doesn't announce them again.
TEST_F(StudiosTest, ALongerTrackClosesNoRoomThatSheHas) {
  DecoConfigJson tables;
  const auto add = [&](const char* id, int keys, const char* studio) {
    DecoUnlockConfig& row = tables.decoUnlockConfig[id];
    row.id = id, row.cumulativeKeys = keys, row.studioId = studio, row.placementId = "wall";
  };
  add("a", 0, "studio_001");
  add("b", 20, "studio_002");
  GiveKeys(25);
  DecoKeys before;
  before.Build(tables, studios.elements);
  before.MarkShown();
  // The same id overwrites its row, so b moves from 20 to 90 keys although she was shown it at 25.
  add("b", 90, "studio_002");
  add("c", 120, "studio_003");
  DecoKeys after;
  after.Build(tables, studios.elements);
  // 25 and 70 make 95 keys, which pass b at its new place but not c at 120; the next 25 reach c
  // exactly.
  GiveKeys(70);
  EXPECT_EQ(after.PendingStep(), nullptr) << "it was told already";
  EXPECT_FALSE(after.HasAll());
  GiveKeys(25);
  ASSERT_NE(after.PendingStep(), nullptr);
  EXPECT_EQ(after.PendingStep()->id, "c");
}

// A win pays one key for each star above her earlier best, and a single key of the other kind when
// it brings no new star.
TEST_F(StudiosTest, StarsBringKeysOnceSheKnowsTheStudios) {
  const auto keys = [](Win win) {
    const std::vector<RewardConfig> rewards = ExtraRewards::For(win);
    return rewards.empty() ? std::string("none") : Format("{0} {1}", rewards[0].count, rewards[0].rewardId);
  };
  EXPECT_EQ(keys({.stars = 3}), "none");
  Preferences::SetInt("DebugKey_RoomDeco_ForceUnlock", 1);
  // All three guides are marked as played before the first win that is expected to pay.
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::FirstKeys, DecoGuideName::FirstPiece})
    RoomDecoSaveData::SetPlayed(guide);
  EXPECT_EQ(keys({.stars = 3}), "3 RoomDecoKey");
  // She had one star of the three before, so 3 - 1 = 2 are new.
  EXPECT_EQ(keys({.stars = 3, .starsBefore = 1}), "2 RoomDecoKey");
  // Two stars after three are no gain, yet the win still pays its one small reward; no stars at
  // all pay nothing.
  EXPECT_EQ(keys({.stars = 2, .starsBefore = 3}), "1 RoomDecoKey_1");
  EXPECT_EQ(keys({.stars = 0}), "none");
  EXPECT_EQ(keys({.kind = WinKind::Battle}), "1 RoomDecoKey_1");
  GiveKeys(studios.keys.ComingSoon().keys);
  EXPECT_EQ(keys({.stars = 3}), "none");  // they would open nothing
}

// The banner's data only says that there is something to tell. Whether it may show, and with which
// icon, is worked out from the pending keys when it is asked.
TEST_F(StudiosTest, ABannerTellsWhatHerKeysOpened) {
  ActivityManager& banners = GameEntry::GetModule<ActivityManager>();
  banners.ClearNotificationData();
  GiveKeys(1);  // she doesn't know her studios yet
  EXPECT_FALSE(banners.HasNotification());
  Preferences::SetInt("DebugKey_RoomDeco_ForceUnlock", 1);
  RoomDecoSaveData::SetPlayed(DecoGuideName::Opening);
  // Two gifts before the banner is taken share one notification, so taking it leaves none behind.
  GiveKeys(2);
  GiveKeys(1);
  ASSERT_TRUE(banners.HasNotification());
  const NotificationData data = banners.TakeNotification();
  EXPECT_FALSE(banners.HasNotification());  // one for both
  const auto banner = AcNotificationBase::Make(data);
  ASSERT_TRUE(banner && banner->IsCanShow());
  EXPECT_EQ(banner->GetTitle(), "A new place!");
  EXPECT_EQ(banner->GetIconConfig()->GetIcon(), "room_deco/icon/icon_gift_01");
  studios.keys.MarkShown();
  // The same data is used again, but once the keys are marked as shown nothing is pending and the
  // banner stays away.
  EXPECT_FALSE(AcNotificationBase::Make(data)->IsCanShow());
  GiveKeys(12);  // with the house by the sea
  EXPECT_EQ(AcNotificationBase::Make(data)->GetIconConfig()->GetIcon(), "room_deco/icon/icon_gift_02");
}

// Many keys at once may open the last places of one studio and the first of the next.
TEST_F(StudiosTest, NewPlacesAreNamedWithTheirStudios) {
  // Opens the panel, lets it settle for 60 frames, and joins its sentence with the names on its
  // chips. The chips are copies beside the first one, hence the search from two parents up and the
  // check of the name.
  const auto tell = [](std::vector<DecoPlacement*> places, bool isLast) {
    Panels().OpenUI("ui/room_deco/DecoRewardPanel", Arguments("studio_002", places, isLast)).Forget();
    Frames(60);
    const auto panel = Panels().GetUIByType<DecoRewardPanel>();
    std::string told = panel->_placesTips->text + ":";
    for (const Text* name : panel->chip->Parent()->Parent()->GetAllInChildren<Text>())
      if (name->Owner()->Parent()->name == "chip") told += " " + name->text;
    // The panel is closed and given time to go, so that the next call finds its own panel by type.
    panel->ClosePanel();
    Frames(60);
    return told;
  };
  DecoPlacement *wall = second.Placement("wall"), *rug = first.Placement("rug");
  EXPECT_EQ(tell({wall}, false), "A new place in House by the Sea: Wall");
  // The studio handed to the panel is named first and its places lead, although the rug came first
  // in the list. With two studios in the sentence, the wording for last places isn't used.
  EXPECT_EQ(tell({rug, wall}, true), "New places in House by the Sea, Morning Studio: Wall Rug");
  EXPECT_EQ(tell({wall, wall}, true), "The last places in House by the Sea: Wall Wall");
  // Five of the seven places get a chip, and the other two are counted as +2.
  EXPECT_EQ(tell({wall, wall, wall, wall, wall, wall, wall}, false),
            "New places in House by the Sea: Wall Wall Wall Wall Wall +2");
  EXPECT_EQ(tell({}, false), "House by the Sea:") << "a studio whose places come later";
}

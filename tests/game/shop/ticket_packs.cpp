// When tickets are introduced to her, and when more of them are offered.
#include "game/shop/tickets/ticket_packs.h"

#include "engine/scene/scene_object.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_save_data.h"
#include "game/shop/tickets/skip_ticket_pack_popup.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

using enum SkipTicketPackPopupType;

// Asks which ticket popup is due, shows it and taps it, with the install date, the videos watched
// and the tickets spent arranged beforehand. Due only tells the kind, while ShowWhatIsDue opens
// the popup, which needs frames to come up. The main shop is unlocked from the start, since
// without it nothing is due.
class TicketPacksGame : public WholeGame {
 protected:
  TicketPacksGame() { ShopSaveData::Edit().mainShopUnlocked = true; }
  // Moves the installation back rather than the clock forward, so 1 makes today her second day.
  static void InstalledBefore(int days) {
    GameEntry::GetModule<StorageManager>().Edit().installationData->installTimeTicks =
        GameGlobalUtil::Now().AddDays(-days).ticks;
  }
  static SkipTicketPackPopupType Due() { return TicketPacks::DetectPackPopupType(); }
  static SkipTicketPackPopup* Popup() { return Panels().GetUIByType<SkipTicketPackPopup>(); }
  static int Tickets() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SkipAds); }
};

TEST_F(TicketPacksGame, AreIntroducedOnTheSecondDayOrAfterTwoVideos) {
  InstalledBefore(0);
  EXPECT_EQ(Due(), None);
  // One video isn't enough on the first day. With a day more it is an introduction for those who
  // watch less; a second video brings the one for watchers even on the first day.
  SkipTickets::RecordWatched();
  EXPECT_EQ(Due(), None);
  InstalledBefore(1);
  EXPECT_EQ(Due(), IntroForLessWatcher);
  InstalledBefore(0);
  SkipTickets::RecordWatched();
  EXPECT_EQ(Due(), IntroForWatcher);
  ShopSaveData::Edit().mainShopUnlocked = false;
  EXPECT_EQ(Due(), None);
}

TEST_F(TicketPacksGame, ComeOnceAsAPresent) {
  InstalledBefore(1);
  ASSERT_EQ(Due(), IntroForNonWatcher);
  TicketPacks::ShowWhatIsDue().Forget();
  Frames(60);
  ASSERT_TRUE(Popup());
  // Tickets are compared with this count, as she may own some already.
  const int before = Tickets();
  Popup()->actionButton->onClick();
  EXPECT_EQ(Tickets(), before + 2);
  EXPECT_TRUE(SkipTickets::Record().featureUnlocked);  // in the same call
  // Neither a second tap nor closing while the popup leaves may bring the 2 tickets again.
  Popup()->actionButton->onClick();
  Popup()->closeButton->onClick();
  Frames(60 * 8);
  EXPECT_FALSE(Popup());
  EXPECT_EQ(Tickets(), before + 2);
  EXPECT_EQ(Due(), None);
}

TEST_F(TicketPacksGame, AreOfferedOnceADayToWhoUsesThem) {
  // With the introduction behind her, only the offers are left to be due.
  SkipTickets::MarkIntroduced();
  SkipTickets::RecordWatched();
  EXPECT_EQ(Due(), None);
  // One more video and a ticket spent make her someone who uses them; the video alone, above, did
  // not.
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::SkipAds, 2);
  SkipTickets::RecordWatched();
  SkipTickets::Spend();
  ASSERT_EQ(Due(), OfferForFreeUser);
  TicketPacks::ShowWhatIsDue().Forget();
  Frames(60);
  ASSERT_TRUE(Popup());
  // Closing without buying uses up the day's offer as well.
  Popup()->closeButton->onClick();
  Frames(60);
  EXPECT_FALSE(Popup());
  EXPECT_EQ(Due(), None);  // not again today
  // The last showing is moved back a day, which makes the offer due again without touching the
  // clock.
  GameEntry::GetModule<StorageManager>().Edit().rvStrategySaveData->skipTicket.cycleData.lastOfferShowTicks =
      GameGlobalUtil::Now().AddDays(-1).ticks;
  EXPECT_EQ(Due(), OfferForFreeUser);
}

}  // namespace

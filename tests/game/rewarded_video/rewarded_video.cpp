// One gate for all videos: every request is answered once, and a ticket and what it pays for change together.
#include "engine/device/disk_writer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/rewarded_video/ads/rewarded_ad_view.h"
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/ui/panels/ui_inspector.h"
#include "tests/game/whole_game.h"

namespace {

// Answers and readiness changes are collected as text, so one comparison checks their number,
// their order and their kind together.
class RewardedVideo : public WholeGame {
 protected:
  RewardedVideo() {
    // Reported before the listener is added, so that changes starts out empty. The destructor
    // reports it again because one test leaves the videos unavailable.
    RewardedAds::ReportReady(true);
    Gate().OnRvReadyChanged.Add([this](bool isReady) { changes += isReady ? "ready " : "none "; });
  }
  ~RewardedVideo() override { RewardedAds::ReportReady(true); }

  static RvStrategyModule& Gate() { return GameEntry::GetModule<RvStrategyModule>(); }
  static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }
  static int Tickets() { return Props().GetItemCount(PropID::SkipAds); }
  static const SkipTicketSaveData& Saved() {
    return GameEntry::GetModule<StorageManager>().StorageData().rvStrategySaveData->skipTicket;
  }
  // She gets 100 coins for it.
  void Ask() {
    Gate().ShowRv("rv_Test", [this](const RvWatchResult& result) {
      answers += NameOf(result.watchStatus) + std::string(" ");
      if (result.IsPaid()) Props().AddItem(PropID::SoftCurrency, 100);
      // Read inside the answer itself: it shows whether the ticket was already gone at the moment
      // the coins were paid.
      ticketsThen = Tickets();
    });
  }
  static RewardedAdView* Ad() { return Scenes::FindComponent<RewardedAdView>(); }
  static void CloseTicketPopup() { Panels().CloseUI("ui/rv_strategy/SkipTicketConfirmPopup"); }

  std::string answers, changes;
  // No real count is negative, so -1 means that no answer has come yet.
  int ticketsThen = -1;
};

TEST_F(RewardedVideo, PaysWhenWatchedToTheEnd) {
  Ask();
  Ask();  // while the first one waits
  // The refusal belongs to the second request, which is answered at once. The first stays open
  // until its video is skipped, and then gets a None of its own.
  EXPECT_EQ(answers, "None ");
  Frames(60);
  Ad()->skip->onClick();
  Frames(2);
  EXPECT_EQ(answers, "None None ");
  EXPECT_EQ(Saved().totalData.watchRvCount, 0);

  Ask();
  Frames(310);
  const Ref<RewardedAdView> ad = Ad();
  ad->close->onClick();
  // A second tap on the same video must add neither an answer nor a count.
  ad->close->onClick();
  Frames(2);
  EXPECT_EQ(answers, "None None Watched ");
  EXPECT_EQ(Saved().totalData.watchRvCount, 1);

  Ask();
  // The video vanishes without either of its buttons being used, and the request must still get
  // its answer.
  Ad()->Owner()->Destroy();
  Frames(2);
  EXPECT_EQ(answers, "None None Watched None ");
}

TEST_F(RewardedVideo, ATicketIsSpentInItsPlace) {
  RewardedAds::ReportReady(false);
  Ask();
  EXPECT_EQ(answers, "None ");
  EXPECT_EQ(changes, "none ");
  Props().AddItem(PropID::SkipAds, 1);
  // A ticket alone makes the gate ready, although there is no video to show.
  EXPECT_EQ(changes, "none ready ");
  Ask();
  Ask();  // a hasty second tap must not share the ticket
  EXPECT_EQ(answers, "None None ");
  // The ticket stays in her inventory while the popup is open; it is taken and the answer given
  // after the popup has closed.
  EXPECT_EQ(Tickets(), 1);
  CloseTicketPopup();
  Frames(30);
  EXPECT_EQ(answers, "None None Skipped ");
  EXPECT_EQ(changes, "none ready none ");
  EXPECT_EQ(ticketsThen, 0);  // taken in the same call that pays: they are saved together
  EXPECT_EQ(Saved().cycleData.useTicketCount, 1);
  Props().AddItem(PropID::SkipAds, 2);
  // New tickets begin a new cycle, so its count of used ones returns to 0, while the total keeps
  // the 1.
  EXPECT_EQ(Saved().cycleData.useTicketCount, 0);
  EXPECT_EQ(Saved().totalData.useTicketCount, 1);
}

// Whichever file operation is the last one before the plug is pulled: the next start finds the ticket, or what it paid.
TEST_F(RewardedVideo, ATicketIsNeverLostToAPulledPlug) {
  DiskWriter::SetImmediate(true);
  int cut = 1;
  // Round after round the failure comes one file operation later: first at operation 1, then at 2,
  // and so on. The loop ends with the first round that finishes before its cut is reached, so the
  // number of operations needn't be known here.
  for (bool isCut = true; isCut; ++cut) {
    SCOPED_TRACE(cut);
    ASSERT_LT(cut, 100);
    Props().AddItem(PropID::SkipAds, 1);
    // The ticket has to be saved before the failures begin, or the next start would have nothing
    // to find.
    Frames(60);
    const int coins = Props().SoftCurrencyCount();
    Files::FailOperation(cut, true);
    Ask();
    Frames(30);
    CloseTicketPopup();
    Frames(60);
    // The probe is a file operation too. If it fails, the plug was pulled in this round; if it
    // succeeds, the round ran through whole.
    isCut = !Files::Write(folder + "/probe", "");
    Files::FailOperation(0);
    ASSERT_EQ(Tickets(), 0);

    // Drops what is held in memory, so that the new StorageManager has to read what was really
    // written, as after a restart.
    Preferences::Forget();
    const Ref<StorageManager> next = MakeRef<StorageManager>();
    next->InitModule();
    const GamePropSaveData& found = *next->StorageData().propData;
    const int paid = found.GetItemCount(PropID::SoftCurrency) - coins;
    // A ticket that is still there must have paid nothing, and one that is gone must have paid
    // 100. Both together, or neither, would mean that the two were saved apart.
    EXPECT_EQ(paid, found.GetItemCount(PropID::SkipAds) == 1 ? 0 : 100);
    if (!isCut) EXPECT_EQ(paid, 100);
  }
  // The count goes up after the last round as well, so more than 3 means at least three rounds, of
  // which at least two were cut.
  EXPECT_GT(cut, 3);
  DiskWriter::SetImmediate(false);
}

TEST_F(RewardedVideo, DoublesMoneyOnce) {
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::Default, {{"dress_0001_01", 1}, {"SoftCurrency", 100}, {"Booster_Bag", 2}});
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  // Counted after the rewards were given once, so doubling 100 coins may add only the second 100.
  // In the same way the two bags become four.
  const int coins = Props().SoftCurrencyCount();
  const auto button = Instantiate<RvMultiplyUIClaimButton>("parts/DoubleButton", Panels().UIRoot()->Owner());
  int claimed = 0;
  const auto offer = [&](float coefficient) {
    button->Init(
        {.config = {true, coefficient}, .rewards = rewards, .origin = "0001", .type = "mission3Star"},
        [&] { ++claimed; });
  };
  int shared = 0;
  ExtraRewards::OnPaid.Add(button.Get(), [&](const RewardList& paid, bool isMultiplied) {
    if (isMultiplied && paid == rewards) ++shared;
  });
  // A factor of 1 would add nothing, so the button hides. The next offer calls Init on the same
  // button and must bring it back.
  offer(1);
  EXPECT_FALSE(button->Owner()->IsActive());
  offer(2);
  EXPECT_TRUE(button->Owner()->IsActive());
  EXPECT_EQ(button->label->text, "Double rewards");
  Props().AddItem(PropID::SkipAds, 2);
  // There are two tickets for two taps, so a second payment would be possible. One claim and one
  // ticket left show that the button pays once.
  for (int i = 0; i < 2; ++i) {
    button->Owner()->Get<Button>()->onClick();
    CloseTicketPopup();
    Frames(30);
  }
  EXPECT_EQ(claimed, 1);
  EXPECT_EQ(shared, 1);
  EXPECT_EQ(Tickets(), 1);
  EXPECT_EQ(Props().SoftCurrencyCount(), coins + 100);
  EXPECT_EQ(Props().GetItemCount("Booster_Bag"), 4);
  // The list that was handed in is changed itself, 100 becoming 200, so whoever shows it
  // afterwards shows the doubled count.
  EXPECT_EQ(rewards[1]->Count(), 200);
}

TEST_F(RewardedVideo, FactorsAreNamed) {
  const auto names = [](float factor) {
    const RvMultiplyUIInfo info = RvMultiplyUtil::GetUIInfo(factor);
    return info.badgeText + ", " + info.labelText + ", " + info.eventVariant;
  };
  EXPECT_EQ(names(2), "x2, Double rewards, double");
  EXPECT_EQ(names(3), "x3, Triple rewards, triple");
  EXPECT_EQ(names(2.5f), "x2.5, x2.5 rewards, 2.5");
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::French);
  // The texts she reads follow the language and take a decimal comma; the value for the events
  // keeps its point, so reports don't split by language.
  EXPECT_EQ(names(2.5f), "x2,5, Récompenses x2,5, 2.5");
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::English);
}

TEST_F(RewardedVideo, ReportsHowLongAnOfferStays) {
  const auto time = [](double seconds, bool isExact) {
    return RvStrategyAnalytics::GetRvTimeLimitedParam(TimeSpan::FromSeconds(seconds), isExact);
  };
  EXPECT_EQ(time(0.5, true), "no");
  EXPECT_EQ(time(90, false), "yes");
  // 90 seconds are one minute and 30 seconds. Parts that are zero are left out, as the plain "1
  // days" for 86400 seconds shows.
  EXPECT_EQ(time(90, true), "1 minutes 30 seconds");
  EXPECT_EQ(time(86400, true), "1 days");
  // With a ticket, the "rv" in the name becomes "ticket", whether it stands at the front or at the
  // end.
  EXPECT_EQ(RvStrategyUtil::GetEventParamValue("rv_golden_wheel", true), "ticket_golden_wheel");
  EXPECT_EQ(RvStrategyUtil::GetEventParamValue("vip_offer_rv", true), "vip_offer_ticket");
  EXPECT_EQ(RvStrategyUtil::GetEventParamValue("rv_golden_wheel", false), "rv_golden_wheel");
}

}  // namespace

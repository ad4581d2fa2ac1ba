// The piggy takes her share, opens for her price, and makes room for the next one.
#include "game/common/home_popups.h"
#include "game/events/piggy_bank/piggy_bank_module.h"
#include "game/events/piggy_bank/piggy_bank_popup.h"
#include "game/events/piggy_bank/piggy_bank_views.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/shop/items/purchase.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

class PiggyBank : public WholeGame {
 protected:
  ~PiggyBank() override { StorePurchase::IsDeclined = false; }
  static PiggyBankModule& Bank() { return GameEntry::GetModule<PiggyBankModule>(); }
  static int Gems() { return GameEntry::GetModule<GamePropManager>().HardCurrencyCount(); }
  static void GoOn(int days) {
    now = now.AddDays(days);
    Bank().CheckGenerateEvent();
  }
  static void Earn(int coins) {
    ExtraRewards::OnPaid({GameEntry::GetModule<RewardModule>().GenerateReward(
                             PropSource::MissionReward, {.rewardId = "SoftCurrency", .count = coins})},
                         false);
  }
};

TEST_F(PiggyBank, ComesOnTheFourthDayAndTakesHerShare) {
  GoOn(2);
  EXPECT_FALSE(Bank().Current());
  GoOn(1);
  PiggyBankEvent* piggy = Bank().Current();
  ASSERT_TRUE(piggy);
  struct {
    int coins, gems;
    PiggyBankStatus status;
  } const steps[] = {{0, 0, PiggyBankStatus::Empty},        {1, 1, PiggyBankStatus::NotFull},
                     {1080, 109, PiggyBankStatus::NotFull}, {10, 110, PiggyBankStatus::Break},
                     {890, 199, PiggyBankStatus::Break},    {500, 200, PiggyBankStatus::Full}};
  for (const auto& step : steps) {
    Earn(step.coins);
    EXPECT_EQ(piggy->Amount(), step.gems);
    EXPECT_EQ(piggy->Status(), step.status) << step.gems;
  }
  const PiggyBankEvent::Gain gain = piggy->TakeGain();
  EXPECT_EQ(gain.added, 249);
  EXPECT_EQ(gain.kept, 200);
  EXPECT_EQ(piggy->TakeGain().added, 0);
  EXPECT_FLOAT_EQ(PiggyBankUIProgress::ShareOf(piggy->Config(), 55), 0.25f);
  EXPECT_FLOAT_EQ(PiggyBankUIProgress::ShareOf(piggy->Config(), 155), 0.75f);
}

TEST_F(PiggyBank, IsOpenedOnceAndOnlyForHerPrice) {
  GoOn(3);
  Earn(1000);
  EXPECT_FALSE(Bank().Open()) << "there isn't enough in her";
  Earn(500);
  const int before = Gems();
  StorePurchase::IsDeclined = true;
  EXPECT_FALSE(Bank().Open());
  EXPECT_EQ(Bank().Current()->Amount(), 150);
  StorePurchase::IsDeclined = false;
  ASSERT_TRUE(Bank().Open());
  EXPECT_EQ(Gems(), before + 150);
  EXPECT_EQ(Bank().Current()->Config().id, "piggy_002");
  EXPECT_EQ(Bank().Current()->Amount(), 0);
  EXPECT_FALSE(Bank().Open());
  EXPECT_EQ(Gems(), before + 150);
}

// The store may answer when her popup is long closed: what was paid then opens no other piggy.
TEST_F(PiggyBank, OpensWheneverTheStoreAnswers) {
  GoOn(3);
  Earn(1500);
  const int before = Gems();
  GameEntry::GetModule<ShopModule>().GetShopItemById("PiggyBank_001")->Buy();
  EXPECT_EQ(Gems(), before + 150);
  ASSERT_EQ(Bank().Current()->Config().id, "piggy_002");
  Earn(1500);
  StorePurchase::IsDeclined = true;
  EXPECT_FALSE(Bank().Open());
}

TEST_F(PiggyBank, HasALastChanceAndThenWaitsForTheCalendar) {
  GoOn(3);
  now = now.AddDays(2.5);
  EXPECT_EQ(Bank().Current()->state(), EventState::Active) << "there is nothing to open";
  Earn(1200);
  EXPECT_EQ(Bank().Current()->state(), EventState::EndOfSale);
  GoOn(1);
  EXPECT_FALSE(Bank().Current());
  EXPECT_FALSE(Bank().Open());
  GoOn(10);
  EXPECT_FALSE(Bank().Current());
  EXPECT_EQ(Bank().LastIndex(), 1);
}

TEST_F(PiggyBank, SeriesEndsWithItsFifthPiggy) {
  GoOn(3);
  for (int i = 0; i < 5; ++i) {
    ASSERT_TRUE(Bank().Current()) << i;
    Earn(10000);
    EXPECT_TRUE(Bank().Open()) << i;
  }
  EXPECT_FALSE(Bank().Current());
  GoOn(0);
  EXPECT_FALSE(Bank().Current());
}

TEST_F(PiggyBank, HerPopupStaysWhileSheBreaks) {
  GoOn(3);
  Earn(1500);
  const Task<bool> shown = PiggyBankPopup::Show(Bank().Current(), false);
  Frames(120);
  const Ref<PiggyBankPopup> popup = Panels().GetUIByType<PiggyBankPopup>();
  const int before = Gems();
  for (int i = 0; i < 3; ++i) popup->action2Button->onClick();
  Frames(30);
  popup->ClosePanel();
  popup->HandleBackButtonPress();
  Frames(30);
  EXPECT_TRUE(popup && !popup->InHide());
  for (int i = 0; i < 1200 && !shown.IsDone(); ++i) Frames(1);
  EXPECT_TRUE(shown.IsDone());
  EXPECT_EQ(Gems(), before + 150);
}

TEST_F(PiggyBank, HasADotAgainWithEachGainOnceSheCanBeOpened) {
  GoOn(3);
  PiggyBankSaveData::Edit().isButtonFlyPlayed = true;
  for (const auto& [coins, isTold] : {std::pair(500, false), {700, true}, {100, true}}) {
    Bank().Current()->hasNews = false;  // she has looked
    Earn(coins);
    const Task<PopupShowResult> filling =
        HomePopups::RunOne("Piggy_Bank_Animation_Fill_In", SingleShowMode::Force);
    for (int i = 0; i < 3000 && !filling.IsDone(); ++i) Frames(1);
    EXPECT_EQ(Bank().Current()->hasNews, isTold) << coins;
  }
}

// She has just presented herself, and other offers would rest now. But she lives for three days.
TEST_F(PiggyBank, ComesAgainAsSoonAsSheCanBeOpened) {
  GoOn(3);
  for (const int coins : {0, 200, 1300}) {
    Earn(coins);
    HomePopups::BeginVisit();
    const Task<PopupShowResult> popups = HomePopups::Run(TriggerTiming::MissionComplete);
    bool hasCome = false;
    for (int i = 0; i < 3000 && !popups.IsDone(); ++i) {
      Frames(1);
      PiggyBankPopup* const popup = Panels().GetUIByType<PiggyBankPopup>();
      hasCome |= popup != nullptr;
      if (i % 60 == 59)
        for (UIPanel* panel : Panels().GetUIByLayer("PopupLayer")) panel->HandleBackButtonPress();
    }
    EXPECT_EQ(hasCome, coins != 200) << coins;
  }
}

TEST_F(PiggyBank, TheNextOneWaitsUntilThePiecesAreGone) {
  GoOn(3);
  Earn(1500);
  const Task<PopupShowResult> popups = HomePopups::Run(TriggerTiming::MissionComplete);
  const Ref<PiggyBankPopup> first = Until<PiggyBankPopup>();
  ASSERT_TRUE(first);
  Frames(120);
  first->action2Button->onClick();
  for (int i = 0; i < 1200 && first && !first->InHide(); ++i) Frames(1);
  const Task<PopupShowResult> others = HomePopups::Run(TriggerTiming::MissionComplete);
  Frames(300);
  const Ref<PiggyBankPopup> next = Panels().GetUIByType<PiggyBankPopup>();
  ASSERT_TRUE(next);
  EXPECT_TRUE(next->card->IsActive());
  EXPECT_EQ(next->iconParent->Children().size(), 1u);
}

}  // namespace

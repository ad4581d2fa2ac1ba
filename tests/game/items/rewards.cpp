/*
 * Checks how rewards are made, granted, multiplied, taken back and saved, with the small tables of
 * ItemsTest. The fixture starts the game in its constructor, so a test can use Make and Grant at
 * once. Making a reward can already take things out of a source, while the inventory changes when
 * DoReward runs. The tests then compare item counts, experience and the contents of packs. The
 * last test starts the game many times over one folder and lets the disk fail at a different step
 * each time.
 */
#include "engine/base/json.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/global_event.h"
#include "game/items/rewards/in_game_special_reward_module.h"
#include "game/items/rewards/reward_group_config.h"
#include "tests/game/items/items_test.h"

namespace {

class Rewards : public ItemsTest {
 protected:
  Rewards() {
    Start();
    // The handler writes into the fixture, and areCountersFree holds the last value that was sent.
    GlobalEvent::AddEvent(MenuEventType::CurrencyAutoChange, &owner_,
                          [this](const Arguments& values) { areCountersFree = values.Get<bool>(0); });
  }
  // Hides the template of the same name in ItemsTest, which Start still uses for the modules. The
  // result is null for an id that leads to nothing.
  static Ref<GameReward> Make(const std::string& id, int count = 1) {
    return GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward, {id, count});
  }
  // Uses the reward without a check, so the id must be one that yields something.
  static Ref<GameReward> Grant(const std::string& id, int count = 1) {
    Ref<GameReward> reward = Make(id, count);
    reward->DoReward();
    return reward;
  }
  // Lists the parts in their order, so comparing two of these strings compares the order too.
  static std::string Contents(const Ref<GameReward>& pack) {
    std::string text;
    for (const RewardConfig& part : pack->giftPackProps())
      text += Format("{0} {1}, ", part.rewardId, part.count);
    return text;
  }
  // Attaches the offer and gives nothing yet; DoRvMultiReward pays the difference.
  static void Multiply(const Ref<GameReward>& reward, float coefficient) {
    RvMultiplyInfo info;
    info.config = {true, coefficient};
    reward->SetRvMultiplyInfo(std::make_shared<const decltype(info)>(info));
  }
  static int Experience() { return GameEntry::GetModule<StylistXpControl>().GetXP(); }

  // Starts as true, so false proves that an event has come.
  bool areCountersFree = true;

 private:
  Object owner_;
};

TEST_F(Rewards, APlainItemIsGivenAsItSays) {
  const Ref<GameReward> coins = Make("SoftCurrency", 30);
  // Making the reward has left the 100 coins of bagDefaultConfig alone. The two grants below then
  // give 100 + 30 + 30 = 160.
  EXPECT_EQ(Count("SoftCurrency"), 100);
  EXPECT_EQ(coins->Count(), 30);
  coins->DoReward();
  coins->DoReward();  // shops sell one reward many times
  EXPECT_EQ(Count("SoftCurrency"), 160);
  EXPECT_FALSE(areCountersFree);  // until the coins have flown to them

  EXPECT_FALSE(Make("Dress_Blue")->IsReward());
  Grant("Dress_Blue");
  EXPECT_TRUE(Make("Dress_Blue")->IsReward());
  EXPECT_EQ(Props().GetItemSaveData("Dress_Blue")->source, PropSource::MissionReward);
}

TEST_F(Rewards, CountersAreFreeAgainWhenNothingIsShown) {
  for (const ERewardEffectType effect : {ERewardEffectType::None, ERewardEffectType::Single_Reward_Popup}) {
    // Each round grants anew and so blocks the counters again; otherwise the second effect would
    // pass on the work of the first.
    const Ref<GameReward> coins = Grant("SoftCurrency");
    EXPECT_FALSE(areCountersFree);
    GameEntry::GetModule<RewardModule>().DoRewardEffect(effect, {coins});
    EXPECT_TRUE(areCountersFree);
  }
}

TEST_F(Rewards, AVideoAddsTheRestOfTheMultipliedAmount) {
  // Halves go up: 3 times 1.5 is 4.5 and gives 5, and 5 times 2.5 is 12.5 and gives 13. As a
  // float, 1.1 is slightly more than 1.1, yet 10 of it must stay 11 and not become 12.
  const std::pair<std::pair<int, float>, int> cases[] = {{{3, 1.5f}, 5}, {{10, 1.1f}, 11}, {{5, 2.5f}, 13}};
  for (const auto& [offer, total] : cases) {
    const int before = Count("SoftCurrency");
    const Ref<GameReward> coins = Grant("SoftCurrency", offer.first);
    Multiply(coins, offer.second);
    EXPECT_EQ(coins->Count(), total);
    // Grant has already given the plain amount, so for the first case this adds 2 to the 3.
    coins->DoRvMultiReward();
    EXPECT_EQ(Count("SoftCurrency") - before, total);
  }
}

TEST_F(Rewards, ExperienceIsThePointsThatWereGranted) {
  const Ref<GameReward> points = Grant("StylistPoint", 20);
  EXPECT_EQ(Experience(), 20);
  Multiply(points, 2);
  points->DoRvMultiReward();
  EXPECT_EQ(Experience(), 40);
  // A reward built without RewardModule must raise the experience as well.
  MakeRef<GameReward>(*Props().GetItemConfig("StylistPoint"), 5, PropSource::Default)->DoReward();
  EXPECT_EQ(Experience(), 45);
  Grant("Gift_Party");  // with 30 points in it
  EXPECT_EQ(Experience(), 75);
  EXPECT_EQ(Count("StylistPoint"), 75);
}

TEST_F(Rewards, AGiftPackTakesWhatIsLeftOfItsSource) {
  // Both packs are made before either is granted. The first reserves the two clients and the
  // shoes, so the second has just the fixed rewards of the group. The clients come by sourceIndex,
  // Client_Bea with 1 before Client_Ann with 2.
  const Ref<GameReward> first = Make("Gift_Party"), second = Make("Gift_Party");
  EXPECT_EQ(Contents(first), "Client_Bea 1, Client_Ann 1, Shoes_Party 1, SoftCurrency 50, StylistPoint 30, ");
  EXPECT_EQ(Contents(second), "SoftCurrency 50, StylistPoint 30, ");
  first->DoReward();
  EXPECT_EQ(Count("Client_Ann") + Count("Client_Bea") + Count("Shoes_Party"), 3);
  EXPECT_EQ(Count("SoftCurrency"), 150);
  EXPECT_EQ(Count("Gift_Party"), 0);
  first->Recycle(false);  // too late
  EXPECT_EQ(Contents(Make("Gift_Party")), Contents(second));
  // With true, even a granted pack returns its things to the source, and the next pack holds them
  // again.
  first->Recycle(true);
  EXPECT_EQ(Contents(Make("Gift_Party")), Contents(first));
}

TEST_F(Rewards, ASourceHandsOutOneThingAfterTheOther) {
  // Making the reward is enough to take Autumn out of the source; nothing is granted between these
  // two lines.
  EXPECT_EQ(Make("Season")->ID(), "Autumn");
  EXPECT_EQ(Make("Season")->ID(), "Booster_Dress");  // it is empty: a booster for the one dress that she owns
  EXPECT_FALSE(Make("No such source"));              // a slip of the pen gives nothing
  EXPECT_TRUE(log.Has("No such source"));
}

TEST_F(Rewards, AMysteryBoxGivesAPieceThatSheLacks) {
  std::set<std::string> drawn;
  for (int i = 0; i < 2; ++i) {
    const Ref<GameReward> box = Make("Mystery_Item");
    // The piece is chosen by DoReward, so until then the box has no id and shows its own icon.
    EXPECT_EQ(box->ID(), "");
    EXPECT_EQ(box->GetItemIconWhenDisplay(), "icons/box");
    box->DoReward();
    EXPECT_EQ(Count(box->ID()), 1);
    EXPECT_EQ(box->GetCategory(), PropCategory::RewardGroup);
    drawn.insert(box->ID());
  }
  // Not the coat, whose collection she lacks, nor the shoes, which have a source.
  EXPECT_EQ(drawn, (std::set<std::string>{"Bag_Straw", "Dress_Blue"}));

  // No piece is left that she could get, so the box turns into five boosters but keeps the look of
  // a box.
  const Ref<GameReward> last = Make("Mystery_Item");
  EXPECT_TRUE(last->ID().starts_with("Booster_"));
  EXPECT_EQ(last->Count(), 5);
  EXPECT_EQ(last->GetItemIconWhenDisplay(), "icons/box");
  last->DoReward();
  // She starts with 2 Booster_Bag, hence 7 for that one.
  EXPECT_EQ(Count(last->ID()), last->ID() == "Booster_Bag" ? 7 : 5);

  // In the meantime the other collection came: one coat, not five.
  Props().AddItem("Autumn", 1);
  // Granting the same reward again chooses again. Autumn has made the coat available, and the
  // count must fall back from 5 to 1.
  last->DoReward();
  EXPECT_EQ(last->ID(), "Coat_Wool");
  EXPECT_EQ(Count("Coat_Wool"), 1);
}

TEST_F(Rewards, AKnownMysteryIsShownBeforeItIsGranted) {
  // The third argument is the piece already known. It replaces a mystery or a source and is
  // ignored for a plain item.
  const auto shown = [](const std::string& id) {
    return GameReward::RewardConfigSpecificItem({id, 1}, PropSource::Default, "Bag_Straw")->ID();
  };
  EXPECT_EQ(shown("Mystery_Item"), "Bag_Straw");
  EXPECT_EQ(shown("Season"), "Bag_Straw");
  EXPECT_EQ(shown("SoftCurrency"), "SoftCurrency");
}

TEST_F(Rewards, RecordsOfOneIdAreMerged) {
  // The sum takes the place of the first record of its id, so SoftCurrency stays in front with
  // 150.
  const std::vector<RewardConfig> merged =
      MergeReward({{"SoftCurrency", 100}, {"Booster_Dress", 1}, {"SoftCurrency", 50}});
  ASSERT_EQ(merged.size(), 2u);
  EXPECT_EQ(WriteJson(merged[0]) + WriteJson(merged[1]),
            R"({"rewardId":"SoftCurrency","count":150}{"rewardId":"Booster_Dress","count":1})");
}

TEST_F(Rewards, GroupsKeepTheOrderOfTheTable) {
  std::string ids;
  // The table has Step_2 before Step_1 although their index values say the opposite: the order of
  // the rows decides.
  for (const RewardGroupConfig* row : RewardConfigControl::GetGroupList("Track")) ids += row->id + " ";
  EXPECT_EQ(ids, "Step_2 Step_1 ");
  RewardList rewards;
  EXPECT_TRUE(InGameSpecialRewardModule().GenerateRewards("Step_2", rewards));
  EXPECT_EQ(rewards.size(), 1u);  // the record without an id is left out
  // The list still holds the reward from the call before; a group that does not exist must empty
  // it.
  EXPECT_FALSE(InGameSpecialRewardModule().GenerateRewards("Step_9", rewards));
  EXPECT_TRUE(rewards.empty());
}

// A price and what it buys change in one call, and the document is written as a whole between two frames:
// however the process ends, the player has both or neither. Here it dies at each step on the disk.
TEST_F(Rewards, AGrantIsSavedWholeOrNotAtAll) {
  Frame();
  std::set<std::string> outcomes;
  // Step 0 runs no Frame, so the purchase is lost. Each later step makes another disk operation
  // fail, and a step beyond the last operation lets the save succeed. A whole save becomes the
  // starting point of the next round.
  for (int step = 0; step < 12; ++step) {
    Start();
    // The purchase changes the coins by -10 + 50 = 40 and the points by 30, so the old and new
    // states cannot be confused.
    const int coins = Count("SoftCurrency"), points = Count("StylistPoint");
    Props().AddItem("SoftCurrency", -10);
    Grant("Gift_Party");
    const int newCoins = Count("SoftCurrency"), newPoints = Count("StylistPoint");
    if (step > 0) {
      Files::FailOperation(step, true);
      Frame();
      // Turned off before the new Start, which must read the disk as the failure left it.
      Files::FailOperation(0);
    }
    Start();  // after the process has died
    // Experience is compared as well, because it belongs to another module than the item counts
    // and has to agree with them.
    const bool isWhole =
        Count("SoftCurrency") == newCoins && Count("StylistPoint") == newPoints && Experience() == newPoints;
    const bool isNothing =
        Count("SoftCurrency") == coins && Count("StylistPoint") == points && Experience() == points;
    EXPECT_TRUE(isWhole || isNothing) << "at step " << step;
    outcomes.insert(isWhole ? "whole" : "nothing");
  }
  // Both outcomes must occur, or the steps would not have covered the moment at which the save
  // becomes valid.
  EXPECT_EQ(outcomes.size(), 2u);
}

}  // namespace

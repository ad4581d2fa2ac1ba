/*
 * Binds each button to one way of presenting rewards. A press builds a list of rewards, hands it
 * to Grant, which generates and really pays it out, and then opens a popup on the list that Grant
 * returns, so what is shown is what was given. The buttons for missing coins, unpaid pieces,
 * boosters and the star lead into purchases instead. The popups run as tasks that no handler waits
 * for.
 */
#include "game/gallery/gallery_presents.h"

#include "engine/base/type_info.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/common/rewards/ftue_reward_popup.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/panel/star_up_store_popup.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/star_up_play_effect_submit.h"

REGISTER_TYPE(GalleryPresents)

static RewardList Grant(const std::vector<RewardConfig>& configs) {
  RewardModule& rewards = GameEntry::GetModule<RewardModule>();
  const RewardList granted = rewards.GenerateRewards(PropSource::Default, configs);
  // Paid before any popup opens, so closing the popup early doesn't take the reward back.
  rewards.DoReward(granted);
  return granted;
}

// The arguments are taken by value because the coroutine outlives the click that starts it.
// PlayMultiRewardAsync runs only if the popup opened and WaitForCollectAsync gave true.
static Task<> Present(RewardList rewards, Ref<SceneObject> target) {
  const Ref<RewardPresentationPopup> popup = co_await RewardPresentationPopup::OpenAsync(rewards);
  if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync(target);
}

static Task<> PresentOfGuide(RewardList rewards) {
  const auto popup =
      co_await FTUERewardPopup::Create(rewards, "A present", "From the one who shows you around.");
  if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync();
}

void GalleryPresents::OnCreated() {
  static const std::vector<RewardConfig> some = {
      {"Coat_EasyBlazer", 1}, {"SoftCurrency", 600}, {"HardCurrency", 15}, {"Bag_StrawSun", 1},
      {"Booster_Dress", 3},   {"SkipAds", 2},        {"Booster_Bag", 1},   {"StylistPoint", 20},
      {"dress_0001_01", 1},   {"Booster_Coat", 2},   {"Booster_Ring", 4}};
  // The parentheses matter: they copy a range, while braces would make a vector of two iterators.
  // A count may go up to 11, the length of the list. Since the list is static, handlers can call
  // this after OnCreated has returned.
  const auto first = [](int count) { return std::vector(some.begin(), some.begin() + count); };
  const auto present = [this](const Ref<QzButton>& button, std::vector<RewardConfig> configs) {
    // The configs are captured by value and Grant runs inside the handler, so nothing is paid when
    // the page is built and each press pays again.
    button->onClick.Add(
        this, [configs] { ClothRewardPopup::OpenAsync(Grant(configs), {.isForced = true}).Forget(); });
  };
  present(piece, {{"dress_0001_01", 1}});
  present(two, {some[1], some[2]});
  present(six, first(6));
  present(eleven, first(11));
  // Wraps a single config in a list; the title says Level 5 whatever level the player has.
  const auto presentLevel = [this](const Ref<QzButton>& button, RewardConfig config) {
    button->onClick.Add(
        this, [config] { StylistXpRewardPanel::Present(Grant({config}), {.title = "Level 5"}).Forget(); });
  };
  presentLevel(mystery, {"Mystery_Item", 1});
  presentLevel(level, {"SoftCurrency", 400});
  missing->onClick.Add(this, [] {  // 100 coins more than she has
    // Read at the press and not when the page opens, so the gap stays the same: with 250 coins the
    // cost is 350.
    const int coins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount() + 100;
    NoEnough::Cover({{std::string(PropID::SoftCurrency), coins}}).Forget();
  });
  home->onClick.Add(this, [first] { MultiplyRewardPop::Show(Grant(first(11))).Forget(); });
  calendar->onClick.Add(this, [this, first] { Present(Grant(first(1)), calendar->Owner()).Forget(); });
  guide->onClick.Add(this, [first] { PresentOfGuide(Grant(first(3))).Forget(); });
  event->onClick.Add(this, [first] {
    EventRewardSettlementPop2::Open("ui/popup_event_reward_settlement",
                                    {.rewards = Grant(first(8)), .eventExtra = "gallery"})
        .Forget();
  });
  unpaid->onClick.Add(this, [] {
    PieceOffer::AskAll({"Coat_PrincessSwing", "Bag_StrawSun", "Bag_VelvetKiss"}).Forget();
  });
  boosters->onClick.Add(this, [] {
    StarUpStorePopup::Ask(GameEntry::GetModule<ShopModule>().GetShopItemById("boosterPack_Dress")).Forget();
  });
  star->onClick.Add(this, [this] {
    GamePropManager& props = GameEntry::GetModule<GamePropManager>();
    // Coins and boosters are added first so that the purchase has something to spend. The effect
    // plays only when Buy returns true.
    props.AddItem(PropID::SoftCurrency, 10'000);
    props.AddItem("Booster_Dress", 100);
    const PropBagData& dress = *props.GetItemBagData("dress_0001_01");
    if (StarUp::Buy(dress)) newStar->Play(dress).Forget();
  });
}

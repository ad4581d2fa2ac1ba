/*
 * Runs the popup that sells what the player lacks, from the first question to the flight of the
 * goods. Cover repeats page after page until nothing is missing; Sell opens a popup for one page
 * and waits on end_. Inside it, Press leads through GetCurrency, Purchase and ShowBought. page_
 * keeps the offers as they were shown, while left_ counts down to what is still to be bought.
 * isBusy_ shuts out further presses and closing in the meantime.
 */
#include "game/shop/no_enough/no_enough_pop.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/analytics/intention.h"
#include "game/common/analytics/transaction.h"
#include "game/common/no_enough.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/shop_save_data.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(NoEnoughPop)

static const char* const subPopup = "ui/NoEnoughResPopSubPop";

Task<bool> NoEnough::Cover(std::vector<Price> costs, std::string button) {
  for (;;) {  // each purchase changes what is missing
    const std::vector<Price> missing = NoEnoughOffers::Missing(costs);
    if (missing.empty()) co_return true;
    // Takes all the costs, not just what is missing, since the page also notes what she will pay
    // in its currency afterwards.
    std::optional<NoEnoughPopTask> page = NoEnoughOffers::NextPage(costs);
    if (!page) {
      for (const Price& price : missing)
        if (const CurrencyWay* way = Registry<CurrencyWay>::Find(price.currency, &CurrencyWay::currency)) {
          // The answer stays false even if that way helps her; the caller has to ask anew.
          co_await way->lead();
          co_return false;
        }
      NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_NoEnough_NotOnSale"));
      co_return false;
    }
    page->button = button;
    // Leaving one page gives up the rest, but what earlier pages sold stays hers.
    if (!co_await NoEnoughPop::Sell(*page)) co_return false;
  }
}

Task<bool> NoEnoughPop::Sell(NoEnoughPopTask page, std::string path) {
  const Ref<NoEnoughPop> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<NoEnoughPop>(path);
  if (!popup) co_return false;
  popup->ShowPop(std::move(page));
  // Press answers true after a purchase; OnDestroyed answers false for a popup that goes in
  // another way.
  const bool isBought = co_await popup->end_.Task();
  co_return isBought;
}

NoEnoughPop::NoEnoughPop() = default;
NoEnoughPop::~NoEnoughPop() = default;

void NoEnoughPop::OnCreated() {
  _closeBtn->onClick.Add<&NoEnoughPop::Close>(this);
  _hardCurrencyButton->onClick.Add(this, [this] { Press().Forget(); });
  _iapButton->onClick.Add(this, [this] { Press().Forget(); });
  // The price may become payable or too dear while the popup is open, so its colour follows the
  // inventory.
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { ShowPrice(); });
}

void NoEnoughPop::OnDestroyed() {
  counters_.reset();
  end_.Succeed(false);  // unless it was bought
  UIPanel::OnDestroyed();
}

void NoEnoughPop::Close() {
  if (!isBusy_) ClosePanel();
}

bool NoEnoughPop::OnBackButtonPress() {
  Close();
  return true;
}

// ---- a page

static std::string TitleOf(const NoEnoughPopTask& page) {
  // Needs an offer whose pack has a reward. Pages from PagesFor have both, as their packs were
  // chosen for what they hold.
  const GameReward& goods = *page.offers.front().item->Rewards().front();
  const auto text = [](std::string_view key, const auto&... values) {
    return GameMultilingualModule::GetLocalizationText(key, values...);
  };
  if (page.offers.size() > 1) return text("txt_ConditionalShop_Tittle_004");
  switch (goods.GetCategory()) {
    case PropCategory::SoftCurrency:
      return text("txt_ConditionalShop_Tittle_001");
    case PropCategory::HardCurrency:
      return text("txt_ConditionalShop_Tittle_002");
    case PropCategory::WardrobeBooster:
      return text("txt_ConditionalShop_Tittle_003", goods.Name());
    case PropCategory::Energy:
      return text("txt_ConditionalShop_Tittle_005");
    case PropCategory::ContestCurrency:
      return text("txt_ConditionalShop_Tittle_006");
    default:
      return text("txt_ConditionalShop_Tittle_004");
  }
}

// "Missing Booster_Dress and Coins"
static std::string Lacking(const NoEnoughPopTask& page) {
  std::string names;
  for (const NoEnoughOffer& offer : page.offers) {
    const GameReward& goods = *offer.item->Rewards().front();
    const std::string name = goods.GetCategory() == PropCategory::WardrobeBooster ? goods.ID()
                             : goods.GetCategory() == PropCategory::HardCurrency  ? "Gems"
                             : goods.GetCategory() == PropCategory::SoftCurrency  ? "Coins"
                                                                                  : "";
    // Goods without a name here are passed over, so they leave no stray " and ".
    if (!name.empty()) names += (names.empty() ? "" : " and ") + name;
  }
  return "Missing " + names;
}

// What she was last offered when she lacked gems, and whether she took it, stays in her document.
static void RememberGems(const NoEnoughPopTask& page, bool isBought) {
  const GameReward& goods = *page.offers.front().item->Rewards().front();
  if (goods.GetCategory() != PropCategory::HardCurrency) return;
  GemConditionalHistory& history = ShopSaveData::Edit().gemConditionalHistory;
  // Counts all the packs: two of 100 gems are remembered as 200.
  history.gemsCount = page.offers.front().count * goods.Count();
  history.isPurchased = isBought;
  // Once true it stays true, while isPurchased tells only of the latest offer.
  history.isFirstPurchased |= isBought;
}

void NoEnoughPop::ShowPop(NoEnoughPopTask page) {
  page_ = left_ = std::move(page);
  // Noted as not taken at first; Purchase overwrites it when the page is bought, so walking away
  // needs no step of its own.
  RememberGems(page_, false);
  popupOpenType = "requiredClick";
  lacking = Lacking(page_);
  _title->SetText(TitleOf(page_));
  for (const NoEnoughOffer& offer : page_.offers)
    for (const Ref<GameReward>& reward : offer.item->RewardsForHer()) {
      // Asked before the new cell becomes a child, so the first cell of the popup gets no plus,
      // and all later ones do.
      const bool isFurther = !offers->Children().empty();
      const Ref<SceneObject> cell = Instantiate("parts/NoEnoughReward", offers.Get());
      if (isFurther) Instantiate("parts/NoEnoughPlus", cell.Get());
      // ShowBought finds the cell by this name.
      cell->name = reward->ID();
      const bool isFirst = reward == offer.item->Rewards().front();
      cell->GetInChildren<LoadableImage>()->LoadSprite(isFirst ? offer.item->GetIcon() : reward->IconName());
      cell->GetInChildren<Text>()->SetText(NumberText(offer.count * reward->Count()));
    }
  const bool isCurrency = page_.IsPaidInCurrency();
  _hardCurrencyButton->Owner()->SetActive(isCurrency);
  _iapButton->Owner()->SetActive(!isCurrency);
  if (!isCurrency) {
    const ShopItem& pack = *page_.offers.front().item;
    pack.TellPrice();
    // The rest is for gems and coins only; a page of the store waits for her own press.
    return _iapValue->SetText(pack.GetPriceDisplay());
  }
  const Price price = page_.TotalPrice();
  currencySign->sprite =
      Sprites::Find(price.currency == PropID::HardCurrency ? "currency/gem" : "currency/coin");
  counters_ = std::make_unique<RaisedCounters>(
      std::vector<IRewardBars::Incoming>{{ToCurrencyBarType(std::string_view(price.currency)), 0}});
  AnalyticsDressUp::UpdateTransactionIntention({{price.currency, double(price.count)}});
  ShowPrice();
  // The inner popup is left out, because GetCurrency opens no third one and would close it at
  // once.
  if (!price.CanPay() && PanelName() != subPopup) Press().Forget();  // the way to the gems opens by itself
}

void NoEnoughPop::ShowPrice() {
  // Props can change before ShowPop has filled the page, when there is no first offer to ask.
  // During a purchase the price would jump with each pack.
  if (isBusy_ || page_.offers.empty() || !page_.IsPaidInCurrency()) return;
  // After a purchase that stopped halfway, only the remaining packs are priced.
  const Price price = left_.TotalPrice();
  _hardCurrencyValue->SetText(NumberText(price.count));
  _hardCurrencyValue->color = price.CanPay() ? color : tooDearColor;
}

// ---- buying

Task<> NoEnoughPop::Press() {
  if (std::exchange(isBusy_, true)) co_return;
  // Kept from before GetCurrency, which changes the balance; it also decides below how the goods
  // are shown.
  const bool hasToGetCurrency = left_.IsPaidInCurrency() && !left_.TotalPrice().CanPay();
  // isBusy_ stays set on this way out, as the popup is already closing.
  if (hasToGetCurrency && !co_await GetCurrency()) co_return;
  // The popup may have gone while the inner one was open.
  if (IsDying()) co_return;
  const Paying paying;
  if (!Purchase()) {
    // Frees the button for another try, and must come before ShowPrice, which does nothing while
    // busy.
    isBusy_ = false;
    co_return ShowPrice();
  }
  popupResult = "ResourceBuy";
  // After two popups she wants to go on, not to watch coins.
  if (hasToGetCurrency)
    CurrencyMenuTool::SetAutoChange(true);
  else
    co_await ShowBought();
  // Has to come before ClosePanel, or OnDestroyed could answer false first.
  end_.Succeed(true);
  if (!IsDying()) ClosePanel();
}

// False: she has left that popup, and this one goes too.
Task<bool> NoEnoughPop::GetCurrency() {
  // With a page of 80 gems, 50 more to pay besides and 60 owned, the inner popup offers a pack for
  // the missing 70, so she isn't asked again for the 50.
  std::vector<Price> costs = left_.besides;
  costs.push_back(left_.TotalPrice());
  const auto pages =
      PanelName() == subPopup ? std::nullopt : NoEnoughOffers::PagesFor(NoEnoughOffers::Missing(costs));
  const bool isSold = pages && co_await Sell(pages->front(), subPopup);
  if (!isSold && !IsDying()) ClosePanel();
  co_return isSold;
}

static bool BuyOnce(ShopItem& item, const std::string& button, bool isMixed) {
  bool isBought = false;
  const unsigned listener = item.OnPurchaseResultAction.Add(
      [&isBought](const ShopPurchaseResult& result) { isBought = result.success; });
  // The result must arrive before Buy returns: the listener writes to a local and is removed right
  // after.
  item.Buy({.source = "buy", .button = button, .isToldApart = isMixed});
  item.OnPurchaseResultAction.Remove(listener);
  return isBought;
}

// Several packs are one transaction: all that they gave, for one price.
static void TellMixedPurchase(const NoEnoughPopTask& page) {
  const Price price = page.TotalPrice();
  AnalyticsTransaction transaction(
      {.button = page.button.empty() ? "mixPack_buy" : page.button,
       .reason = price.currency == PropID::SoftCurrency ? "coins_purchase" : "gems_purchase"});
  transaction.AddPrice(price, "mixPack_bought");
  Dict<std::string, int> goods;
  // FinalRewards holds what one purchase gave, hence the factor: three packs of 5 are told as 15.
  for (const auto& [item, count] : page.offers)
    for (const Ref<GameReward>& reward : item->FinalRewards()) goods[reward->ID()] += reward->Count() * count;
  for (const auto& [id, count] : goods) transaction.Add(id, count);
  transaction.Tell();
}

// All in this call, so that price and goods are saved together. What fails can be tried again by itself.
bool NoEnoughPop::Purchase() {
  // Checked for the whole remainder first, so that a page she can't afford isn't bought in part.
  if (left_.IsPaidInCurrency() && !left_.TotalPrice().CanPay()) return false;
  // Judged by page_, not left_, so a second try with one pack remaining still belongs to the mixed
  // purchase.
  const bool isMixed = page_.offers.size() > 1 || page_.offers.front().count > 1;
  // A failure ends the tries for that pack only; the next offer still gets its turn. The lowered
  // counts keep a later press from buying anything twice.
  for (NoEnoughOffer& offer : left_.offers)
    while (offer.count > 0 && BuyOnce(*offer.item, page_.button, isMixed)) --offer.count;
  const bool isDone =
      std::ranges::all_of(left_.offers, [](const NoEnoughOffer& offer) { return offer.count == 0; });
  if (isDone) RememberGems(page_, true);
  // Told once, when the last pack is bought, with the counts of the whole page.
  if (isDone && isMixed) TellMixedPurchase(page_);
  return isDone;
}

Task<> NoEnoughPop::ShowBought() {
  RewardList bought;
  Dict<std::string, Ref<SceneObject>> cells;  // by what flies out of them
  for (const auto& [item, count] : page_.offers)
    for (const Ref<GameReward>& reward : item->RewardsForHer()) {
      // New rewards carry the multiplied count, so those of the pack stay as they are.
      bought.push_back(new GameReward(*reward->propConfig(), reward->Count() * count, reward->Source()));
      cells[reward->ID()] = offers->Find(reward->ID());
    }
  const auto fade = [self = Ref<NoEnoughPop>(this)] {
    if (!self) return;
    Tween::Fade(self->uiMainRoot.Get(), 0, 0.3f);
    Tween::Fade(self->bgMask.Get(), 0, 0.5f);
  };
  co_await MultiplyRewardPop::Show(
      bought,
      {.GetSourcePositionFunc = [cells](const GameReward& reward) { return cells.Find(reward.ID())->Get(); },
       .onFinalMoveStartAction = fade});
}

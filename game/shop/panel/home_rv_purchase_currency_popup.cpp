/*
 * Offers her more of what a reward has just given. Shop::OfferMore asks HomePopups whether selling
 * is allowed, has Open gather the packs and waits until the panel is destroyed, then may go on to
 * the ticket packs. The popup copies its card once for each pack and puts its name on a
 * ShopCounter, so that sales on it can be told apart.
 */
#include "game/shop/panel/home_rv_purchase_currency_popup.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/analytics/prop_analytics.h"
#include "game/common/home_popups.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/flights/fly_targets.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_item_card.h"
#include "game/shop/shop_module.h"
#include "game/shop/tickets/ticket_packs.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(HomeRvUIPurchaseCurrencyPopup)

Task<> Shop::OfferMore(Ref<GameReward> reward, bool byCat) {
  if (!HomePopups::MaySell()) co_return;
  co_await HomeRvUIPurchaseCurrencyPopup::Open(std::move(reward), byCat);
  // Asked again, since much can change while the popup is open, and showing it has itself been
  // counted as a sale.
  if (!Home::IsIdle() || !HomePopups::MaySell()) co_return;
  if (co_await TicketPacks::ShowWhatIsDue() != PopupShowResult::NotShow) HomePopups::CountSale();
}

// Up to three packs that begin with the same thing; of boosters the smallest.
static std::vector<Ref<ShopItem>> PacksOf(const GameReward& reward) {
  std::vector<Ref<ShopItem>> packs;
  const EventCurrency* currency = Registry<EventCurrency>::Find(reward.ID(), &EventCurrency::id);
  // An event's currency brings its own group of packs, searched after the four fixed ones.
  const std::string_view ofEvent = currency ? currency->packs : "";
  // A pack matches by its first reward alone, and a group that isn't found is skipped. The order
  // matters for the cut below: two matches in Coins and two in the event's packs leave both of the
  // former and one of the latter.
  for (const std::string_view group :
       {std::string_view("Coins"), std::string_view("Gems"), std::string_view("Boosters"),
        std::string_view("Boosters_HomeRv"), ofEvent})
    if (const ShopModule::Items* items =
            GameEntry::GetModule<ShopModule>().GetShopItemByPackId(std::string(group)))
      for (const Ref<ShopItem>& item : *items)
        if (!item->Rewards().empty() && item->Rewards().front()->ID() == reward.ID()) packs.push_back(item);
  // Must come before the cut, or small packs found late would be lost: counts of 10, 3, 5 and 1
  // become 1, 3 and 5. Packs of equal count keep the order of their groups.
  if (reward.GetCategory() == PropCategory::WardrobeBooster)
    std::ranges::stable_sort(packs, {},
                             [](const Ref<ShopItem>& pack) { return pack->Rewards().front()->Count(); });
  if (packs.size() > 3) packs.resize(3);
  return packs;
}

Task<> HomeRvUIPurchaseCurrencyPopup::Open(Ref<GameReward> reward, bool byCat) {
  const std::vector<Ref<ShopItem>> packs = PacksOf(*reward);
  if (packs.empty()) co_return;
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<HomeRvUIPurchaseCurrencyPopup>(
      "ui/rv_strategy/HomeRvPurchaseCurrencyPopup");
  if (!popup) co_return;
  HomePopups::CountSale();
  popup->Show(*reward, packs, byCat);
  popup->Owner()->GetOrAdd<ShopCounter>()->visit.shop = popup->popupName;
  // Lives in the coroutine's frame, so it lasts through the wait below and goes when the popup has
  // ended.
  const RaisedCounters gems({{CurrencyBarType::HardCurrency, 0}});  // she pays with them, or buys them
  co_await popup->end_.Task();
}

void HomeRvUIPurchaseCurrencyPopup::OnCreated() {
  card->Owner()->SetActive(false);
  closeButton->onClick.Add<&HomeRvUIPurchaseCurrencyPopup::ClosePanel>(this);
}

void HomeRvUIPurchaseCurrencyPopup::OnDestroyed() {
  // Ends the wait in Open. Tied to the panel's destruction and not to a button, it doesn't depend
  // on how she left.
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool HomeRvUIPurchaseCurrencyPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void HomeRvUIPurchaseCurrencyPopup::Show(const GameReward& reward, const std::vector<Ref<ShopItem>>& packs,
                                         bool byCat) {
  const EventCurrency* currency = Registry<EventCurrency>::Find(reward.ID(), &EventCurrency::id);
  title->SetText(GameMultilingualModule::GetLocalizationText(
      currency                              ? currency->moreTitle
      : reward.ID() == PropID::SoftCurrency ? "txt_ConditionalShop_Tittle_010"
      : reward.ID() == PropID::HardCurrency ? "txt_ConditionalShop_Tittle_011"
                                            : "txt_ConditionalShop_Tittle_012"));
  lacking = reward.GetCategory() == PropCategory::WardrobeBooster ? reward.ID()
                                                                  : GetEventName(reward.GetCategory());
  for (const Ref<SceneObject>& part : {cat, paws}) part->SetActive(byCat);
  picture->Owner()->SetActive(!byCat);
  if (!byCat) picture->LoadSprite(reward.IconName());
  for (const Ref<ShopItem>& pack : packs) {
    const Ref<ShopItemCard> shown = Instantiate(card.Get(), cards.Get());
    // The original was hidden in OnCreated, so its copies have to be switched on.
    shown->Owner()->SetActive(true);
    shown->Show(*pack);
  }
}

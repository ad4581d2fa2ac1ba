/*
 * Decides whether the packs of the current look are on sale, and shows up to two of them in a
 * popup. LookPacks::Show opens the popup, hands the packs to its views and waits until it is
 * closed. Meanwhile the popup asks AreOnSale again at every update and closes itself when the sale
 * is over, unless a purchase is still running. A view sorts a pack's rewards into clothes and
 * gems, and later finds the same places again as the starting points for bought goods.
 */
#include "game/events/get_the_look/look_packs.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/event_time_view.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/services/analytics/shop_events.h"
#include "game/services/external/events_toggle.h"
#include "game/shop/items/shop_item_special_card.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLCardPackView)
REGISTER_TYPE(ShopGTLOfferPopup)

static const ShopModule::Items* Packs() {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  // Null when there is no look or its row names no pack, so a result also proves that there is a
  // look.
  return look && !look->Row().shopPackId.empty()
             ? GameEntry::GetModule<ShopModule>().GetShopItemByPackId(look->Row().shopPackId)
             : nullptr;
}

// The name carries the run's index: beDataIndex 3 gives "GetTheLook_3", so each run is told apart.
[[maybe_unused]] static const bool hasSwitch = Registry<SwitchedEvent>::Add(
    {ToggleFeature::GTL, [] {
       const GTLEvent* look = GetTheLookModule::Get().Current();
       return look ? Format("GetTheLook_{0}", look->Bean().beDataIndex) : std::string();
     }});

bool LookPacks::AreOnSale() {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  const ShopModule::Items* packs = Packs();
  // Packs() is checked first, and that covers look as well. After the phase and the switch, at
  // least one pack must still be buyable; an empty list is not on sale.
  return packs && look->state() == EventState::Active && look->uiState() != CommonUIState::Complete &&
         EventsToggle::IsEnableSubFeature(ToggleFeature::GTL, FeatureSubType::PacksPopup) &&
         std::ranges::any_of(*packs, [](const Ref<ShopItem>& pack) { return pack->CanBuy(); });
}

Task<> LookPacks::Show(std::string source) {
  if (!AreOnSale()) co_return;
  const auto popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ShopGTLOfferPopup>("ui/ShopOfferPopup04");
  if (!popup) co_return;
  popup->popupOpenType = AnalyticsKey::GetOpenType(source == "auto");
  popup->Owner()->GetOrAdd<ShopCounter>()->visit = {.shop = Packs()->front()->Config().groupId,
                                                    .source = source};
  // Here "auto" stays and every other source becomes "button_click", while the visit above keeps
  // the source as it was given.
  AnalyticsShop::SendShopEnter(popup->popupName, source == "auto" ? source : "button_click");
  popup->event_ = GetTheLookModule::Get().Current();
  popup->time->Follow(popup->event_);
  std::size_t next = 0;
  // The two views take the packs in order. With one pack the second view is hidden; a third pack
  // would not be shown.
  for (const Ref<GTLCardPackView>& view : {popup->pack1, popup->pack2}) {
    view->Owner()->SetActive(next < Packs()->size());
    if (next < Packs()->size()) view->Show(*(*Packs())[next++]);
  }
  co_await popup->End();
}

void GTLCardPackView::OnCreated() {
  ShopSellView::OnCreated();
  // The callback may be called when the view is already gone, so it holds a reference it can check
  // and then names no starting place.
  present = [self = Ref<GTLCardPackView>(this)](RewardList goods) {
    return MultiplyRewardPop::Show(
        std::move(goods), {.GetSourcePositionFunc =
                               [self](const GameReward& one) { return self ? self->PlaceOf(one) : nullptr; },
                           .hidesSource = false});
  };
}

void GTLCardPackView::Show(ShopItem& item) {
  ShopSellView::Show(item);
  packTitle->SetText(GameMultilingualModule::GetLocalizationText(item.Config().title));
  seal->SetActive(item.Config().extraBadge.discount > 0);
  discount->SetText(item.Config().extraBadge.DiscountText());
  // next counts the clothes alone; gems have a place of their own. For dress A, gems and dress B,
  // A goes to dress1, B to dress2, the gems are shown and dress3 is hidden. A fourth dress finds
  // no place.
  std::size_t next = 0;
  const Ref<SceneObject> places[] = {dress1, dress2, dress3};
  currency->SetActive(false);
  for (const Ref<GameReward>& reward : item.Rewards()) {
    if (reward->GetCategory() == PropCategory::HardCurrency) {
      currency->SetActive(true);
      gems->SetText(std::to_string(reward->Count()));
    } else if (next < std::size(places)) {
      LoadIcon(*places[next++]->Get<LoadableImage>(), reward->propConfig());
    }
  }
  for (; next < std::size(places); ++next) places[next]->SetActive(false);
}

void GTLCardPackView::ShowButton(bool isShown) {
  ShopSellView::ShowButton(isShown);
  // The curtain follows the buy button: tied back while there is one, drawn when it goes.
  tied->SetActive(isShown);
  drawn->SetActive(!isShown);
}

SceneObject* GTLCardPackView::PlaceOf(const GameReward& reward) const {
  std::size_t next = 0;
  const Ref<SceneObject> places[] = {dress1, dress2, dress3};
  // Has to count just as Show does, skipping gems, or a piece would fly out of the wrong place. In
  // the example of A, gems and B, B is found at dress2. Gems, and clothes beyond the third, start
  // from currency.
  for (const Ref<GameReward>& one : item_->Rewards()) {
    if (one->GetCategory() == PropCategory::HardCurrency) continue;
    if (next < std::size(places) && one->ID() == reward.ID()) return places[next].Get();
    ++next;
  }
  return currency.Get();
}

bool ShopGTLOfferPopup::IsSelling() const { return pack1->IsSelling() || pack2->IsSelling(); }

void ShopGTLOfferPopup::OnUpdate() {
  UIPanel::OnUpdate();
  // This also closes the popup once the last pack is bought, since AreOnSale wants one that can be
  // bought. During a purchase it stays, as its views are still needed.
  if (!InHide() && !IsSelling() && !LookPacks::AreOnSale()) ClosePanel();
}

bool ShopGTLOfferPopup::OnBackButtonPress() {
  if (!IsSelling()) ClosePanel();
  // The answer is the same when a purchase keeps the popup open, so the press counts as dealt with
  // either way.
  return true;
}

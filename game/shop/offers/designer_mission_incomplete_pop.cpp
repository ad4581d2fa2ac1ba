/*
 * Opens a popup with a handful of shop items and waits until it has gone. Shop::OfferOnce() looks
 * up the items, fills the popup with one card for each and gives each card a handler that records
 * the result and closes the panel. The popup class itself only hides the card that serves as the
 * pattern and ties the close button and the back button to closing. The answer tells whether the
 * popup was shown, not whether something was bought.
 */
#include "game/shop/offers/designer_mission_incomplete_pop.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_strategy_analytics.h"
#include "game/common/shop.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/flights/fly_targets.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_item_card.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DesignerMissionIncompletePop)

static ShopVisit VisitOf(const std::string& shop, const std::string& missionId) {
  return {.shop = shop,
          .source = "one_time_offer",
          .button = "buy",
          .video = {.origin = missionId,
                    .type = "one_type_offer",
                    .variant = "gems_missing",
                    .timeLimited = "one time",
                    .button = "rv_collect",
                    .reason = "rv_reward",
                    .ticket = {.buttonId = "buy", .reasonExtra = "ticket_reward", .shopName = shop}}};
}

Task<bool> Shop::OfferOnce(std::string titleKey, std::vector<std::string> ids, std::string missionId) {
  std::vector<Ref<ShopItem>> items;
  for (const std::string& id : ids)
    if (ShopItem* item = GameEntry::GetModule<ShopModule>().GetShopItemById(id)) items.push_back(item);
  // One unknown id is enough to call the whole offer off, and this is settled before any panel
  // opens.
  if (items.size() != ids.size()) co_return false;
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<DesignerMissionIncompletePop>(
      "ui/DesignerMissionIncompletePop");
  if (!popup) co_return false;
  popup->title->SetText(GameMultilingualModule::GetLocalizationText(titleKey));
  const ShopVisit visit = VisitOf(popup->popupName, missionId);
  // The visit is set on the popup before the cards are made and shown, so it is in place before
  // she can press one.
  popup->Owner()->GetOrAdd<ShopCounter>()->visit = visit;
  for (const Ref<ShopItem>& item : items) {
    const bool isVideo = item->PurchaseType() == EPurchaseType::RV;
    // Only a video that can be had right now is reported as available.
    if (isVideo && item->CanPay()) RvStrategyAnalytics::SendRvAvailableEvent(visit.video.Report());
    const Ref<ShopItemCard> shown = Instantiate(popup->pack.Get(), popup->cards.Get());
    // The pattern was switched off in OnCreated(), so its copy has to be switched on.
    shown->Owner()->SetActive(true);
    shown->Show(*item);
    shown->onSold = [popup, isVideo] {
      popup->popupResult = isVideo ? AnalyticsKey::PopupResult_RvWatch : AnalyticsKey::PopupResult_Buy;
      popup->cards->GetOrAdd<CanvasGroup>()->blocksInput = false;  // one of them is all she gets
      popup->ClosePanel();
    };
  }
  // This lives in the coroutine's frame, so it lasts until the wait below is over and goes when
  // the task ends.
  const RaisedCounters gems({{CurrencyBarType::HardCurrency, 0}});
  // Both tests are needed: the popup may be on its way out or gone already when this is asked.
  co_await Until([popup] { return !popup || popup->IsDying(); });
  co_return true;
}

void DesignerMissionIncompletePop::OnCreated() {
  pack->Owner()->SetActive(false);
  closeButton->onClick.Add<&DesignerMissionIncompletePop::ClosePanel>(this);
}

bool DesignerMissionIncompletePop::OnBackButtonPress() {
  ClosePanel();
  return true;
}

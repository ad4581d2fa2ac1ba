/*
 * Opens the popups of a currency event and holds the conditions for those that come unasked. These
 * return NotShow if nothing is to be opened, and a mark in HomePopups or a flag in the run keeps
 * them from repeating. What the player opens herself skips these marks. All state lies in the
 * module, its runs and HomePopups, so each function gets the module as an argument.
 */
#include "game/events/currency_event_doors.h"

#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/general_data.h"
#include "game/events/special_currency_exchange_popup.h"
#include "game/events/special_currency_preview_popup.h"
#include "game/events/special_currency_sale_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/analytics/shop_events.h"

// Once since the start of the game, and once more for the next run.
static bool IsFirstTime(const CurrencyEventModule& event, std::string_view popup) {
  const std::string name = Format("{0}_{1}", event.Form().name, popup);
  if (HomePopups::WasShown(name)) return false;
  // Asking uses the chance up, so callers put this after every other condition. For a form named
  // Maze the mark is Maze_Progress or Maze_Shop.
  HomePopups::SetShown(name);
  return true;
}

static bool IsReady(const CurrencyEventModule& event) {
  // The order matters: CurEvent() is used only once the event is known to be active.
  return event.IsRealActive() && event.CurEvent()->IsAssetReady();
}

Task<PopupShowResult> CurrencyEventWays::Announce(CurrencyEventModule& event) {
  if (!IsReady(event) || event.CurEvent()->Run().previewPopupPlayed) co_return PopupShowResult::NotShow;
  // Set before the popup opens: the home popup and the button's announce both lead here, and a
  // second call must find it set.
  event.EditRun(event.CurEvent()->key).previewPopupPlayed = true;
  // Called for its mark alone, so that Remind doesn't follow the announcement with a second popup.
  IsFirstTime(event, "Progress");  // there is none yet
  co_return co_await SpecialCurrencyPreviewPopop::Show(
      event.PathOf("PreviewPopup"), event.CurEvent(), "see more", [&event] { event.OpenEventLayer(); },
      event.Form().reports.preview);
}

Task<PopupShowResult> CurrencyEventWays::Remind(CurrencyEventModule& event) {
  if (!IsReady(event) || !IsFirstTime(event, "Progress")) co_return PopupShowResult::NotShow;
  co_return co_await ShowProgress(event);
}

// She plays first: on an event's first day nothing of it is sold unasked.
Task<PopupShowResult> CurrencyEventWays::IntroduceShop(CurrencyEventModule& event) {
  // The mark comes last, so a call on the first day doesn't use it up. An event that starts at
  // 10:00 can introduce its shop from 10:00 the next day.
  if (!event.IsOfferPackEnable() || GameGlobalUtil::Now() < event.CurEvent()->startTime().AddDays(1) ||
      !IsFirstTime(event, "Shop"))
    co_return PopupShowResult::NotShow;
  // Goes through the registered shop button, whose open function leads to Sell.
  co_return co_await HomeDoors::Open(event.Form().NameOfShopButton());
}

Task<PopupShowResult> CurrencyEventWays::ShowProgress(CurrencyEventModule& event) {
  co_return co_await SpecialCurrencyPreviewPopop::Show(
      event.PathOf("ProgressPopup"), event.CurEvent(), "play",
      [&event] {
        // The board's intro button shows this popup too; the board is open then and mustn't be
        // opened a second time.
        if (!event.IsBoardOpen()) event.OpenEventLayer();
      },
      event.Form().reports.progress);
}

Task<PopupShowResult> CurrencyEventWays::Sell(CurrencyEventModule& event, std::string source) {
  co_await OpenShop(event, std::move(source));
  co_return PopupShowResult::Ended;
}

Task<> CurrencyEventWays::OpenShop(CurrencyEventModule& event, std::string source, bool closesWithPurchase) {
  if (!event.IsOfferPackEnable()) co_return;
  const std::string shop(event.Form().reports.shop);
  if (event.Form().reports.tellsVisits) AnalyticsShop::SendShopEnter(shop, source);
  co_await SpecialCurrencySalePopup::Show(event.PathOf("ShopPopup"), std::string(event.Packs()),
                                          {.shop = shop, .source = std::move(source)}, event.CurEvent(),
                                          closesWithPurchase);
}

// While a video offers some, nobody is sent to the shop.
void CurrencyEventWays::GetMore(CurrencyEventModule& event, std::string source) {
  // Not awaited: GetMore returns while the shop goes on by itself.
  if (!EventVideos::Open(event.Form().name)) OpenShop(event, std::move(source), true).Forget();
}

Task<PopupShowResult> CurrencyEventWays::Exchange(CurrencyEventModule& event) {
  if (!GameEntry::GetModule<RvStrategyModule>().RvIsReady())
    co_return PopupShowResult::NotShow;  // later, then
  // This run needn't be the current one, so all that follows is looked up by its key and not
  // through CurEvent().
  const std::optional<std::string> key = event.WaitingExchange();
  if (!key) co_return PopupShowResult::NotShow;
  const CurrencyEventForm& form = event.Form();
  // The run counts as exchanged only once settle is called; until then endExchanged stays as it
  // was.
  co_return co_await SpecialCurrencyExchangePopup::Show(
      event.PathOf("ExchangePopup"),
      {.popName = std::string(form.reports.exchange),
       .rvVariant =
           std::string(form.reports.exchangeVideo.empty() ? form.reports.name : form.reports.exchangeVideo),
       .isNamedButton = form.reports.isExchangeNamed,
       .isNamedTicket = form.reports.isTicketNamed,
       .currency = std::string(event.CurrencyOf(*event.FindRun(*key))),
       .count = event.FindRun(*key)->exchangedCount,
       .rate = GeneralDataMgr::GetFloat(form.exchangeRate),
       .scene = event.SceneAtEnd(*key),
       .settle = [&event, key = *key] { event.EditRun(key).endExchanged = true; }});
}

std::vector<RewardConfig> CurrencyEventWays::Pay(const CurrencyEventModule& event, const Win& win) {
  // RewardFor is asked only while the currency is paid. A count below 1 becomes an empty list, so
  // no reward of zero is handed on.
  const int count = event.IsCurrencyPaid() ? event.CurEvent()->RewardFor(win) : 0;
  if (count < 1) return {};
  return {{std::string(event.Currency()), count}};
}

// How much she has of its currency, and after which of its runs she stands.
void CurrencyEventWays::AddDebugRows(CurrencyEventModule& event, DebugRows& rows) {
  const std::string name(event.Form().name);
  rows.AddNumber(
      name + " coins",
      [&event] { return GameEntry::GetModule<GamePropManager>().GetItemCount(event.Currency()); },
      [&event](int count) { GameEntry::GetModule<GamePropManager>().SetItem(event.Currency(), count, 1); });
  rows.AddNumber(
      name + " last index", [&event] { return event.LastIndex(); },
      [&event](int index) {
        // First the reset, then the check, so that the manager generates events from the new
        // index.
        event.ResetForDebugging(index);
        GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
      });
}

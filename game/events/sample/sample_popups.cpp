/*
 * Opens the three currency popups with the sample event's data, and puts buttons for them and for
 * the event into the debug panel. Current() is null before the first announcement and again once
 * the finished event has been removed. Each popup runs on by itself, as its task is let go with
 * Forget().
 */
#include "game/events/sample/sample_popups.h"

#include "game/common/deeds.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/events/debug_rows.h"
#include "game/events/game_event_manager.h"
#include "game/events/sample/sample_event.h"
#include "game/events/special_currency_exchange_popup.h"
#include "game/events/special_currency_preview_popup.h"
#include "game/events/special_currency_sale_popup.h"

static IEvent* Current() { return GameEntry::GetModule<SampleEventModule>().BaseEvent(); }

void SamplePopups::Announce() {
  SpecialCurrencyPreviewPopop::Show("ui/Sample_PreviewPopup", Current(), "see more", [] {
    // The event may be over by the time she presses the button, so it is looked up again here
    // instead of being captured.
    if (Current()) GameEntry::GetModule<GameEventManager>().OpenEventList(Current()->eventId());
  }).Forget();
}

void SamplePopups::Sell() {
  SpecialCurrencySalePopup::Show("ui/Sample_ShopPopup", "Gems", {.shop = "sample_packoffer"}, Current())
      .Forget();
}

// Without an event the popup gets an empty scene, as there is nobody to ask for one.
void SamplePopups::Exchange() {
  SpecialCurrencyExchangePopup::Show(
      "ui/Sample_ExchangePopup", {.popName = "sample_conversion",
                                  .rvVariant = "sample",
                                  .currency = "FestivalCoin_A",
                                  .count = 7,
                                  .rate = 20,
                                  .scene = Current() ? Current()->GetScene(EventMoment::Ends) : EventScene()})
      .Forget();
}

// The variable only serves to run the registration while statics are initialized.
static const bool hasDebugRows = Registry<EventDebugRows>::Add(
    {"", [](DebugRows& rows) {  // the first of all
       rows.AddButtons(
           "Sample event",
           {{"Sample event", [] { GameEntry::GetModule<SampleEventModule>().Announce(); }},
            // What its only task asks for. It counts once the event runs.
            {"Sample task", [] { GlobalEvent::DispatchEvent(EEventMisType::CompleteAnyClientMission); }},
            {"Sample preview", &SamplePopups::Announce},
            {"Sample shop", &SamplePopups::Sell},
            {"Sample exchange", &SamplePopups::Exchange}});
     }});

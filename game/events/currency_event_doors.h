// The ways that lead to an event with a currency of its own: its popups, its two buttons at home, its card, what missions pay
// for it, its pieces wherever clothes are shown, and videos for its currency. All come by one line in the .cpp file of its
// module:
//
//   static const bool hasDoors = CurrencyEventDoors<MazeModule>::Register(mazeForm);
#pragma once
#include <string>

#include "game/common/home_doors.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/events/currency_banner.h"
#include "game/events/currency_event_module.h"
#include "game/events/debug_rows.h"
#include "game/events/event_card.h"
#include "game/events/game_event_manager.h"

// Holds the behaviour that is the same for each currency event. It takes the module as an argument
// and needs no template; CurrencyEventDoors below ties it to one module type. NotShow as a result
// means that nothing was opened.
struct CurrencyEventWays {
  // What comes by itself when she gets her home back.
  static Task<PopupShowResult> Announce(CurrencyEventModule& event);
  // Shares its mark with Announce, so it stays away after an announcement until the mark is gone.
  static Task<PopupShowResult> Remind(CurrencyEventModule& event);  // how far she is
  static Task<PopupShowResult> IntroduceShop(CurrencyEventModule& event);
  static Task<PopupShowResult> Exchange(CurrencyEventModule& event);

  // What the player opens.
  static Task<PopupShowResult> ShowProgress(CurrencyEventModule& event);
  // Does nothing while no offer pack is enabled.
  static Task<> OpenShop(CurrencyEventModule& event, std::string source, bool closesWithPurchase = false);
  static void GetMore(CurrencyEventModule& event, std::string source);  // she lacks some for a move
  // OpenShop with a result for the shop button; it is Ended even if no shop could be opened.
  static Task<PopupShowResult> Sell(CurrencyEventModule& event, std::string source);

  // Empty if the currency isn't paid now or the win earns none.
  static std::vector<RewardConfig> Pay(const CurrencyEventModule& event, const Win& win);
  static void AddDebugRows(CurrencyEventModule& event, DebugRows& rows);
};

// Enters one module in the registries. The lambdas need no captures, because Event() finds the
// module by its type. Register is meant to run while static variables are initialised, so it reads
// only the form, which must be ready by then; the module is first asked when a lambda is called.
template <class Module>
struct CurrencyEventDoors {
  static CurrencyEventModule& Event() { return GameEntry::GetModule<Module>(); }
  // Null without a current event; the isKnown functions below pass that on.
  static const CurrencyRun* Run() { return Event().CurEvent() ? &Event().CurEvent()->Run() : nullptr; }

  // The bool lets a static variable make the call; it says nothing about the event.
  static bool Register(const CurrencyEventForm& form) {
    // Each Module has its own copy, set by the first call.
    static const std::string name(form.name);
    Registry<TimedEvent>::Add({form.type, []() -> IEventControl& { return Event(); }});
    Registry<EventCard>::Add({.type = form.type, .open = [](IEvent&) { Event().OpenEventLayer(); }});
    Registry<SwitchedEvent>::Add({form.toggle, [] { return Event().ScheduleId(); }});
    // Registered for good, and Pay decides at each win whether there is anything to give.
    Registry<ExtraReward>::Add(
        {form.name, [](const Win& win) { return CurrencyEventWays::Pay(Event(), win); }});

    Registry<BannerKind>::Add({form.banner, []() -> std::unique_ptr<AcNotificationBase> {
                                 return std::make_unique<CurrencyBanner>(Event());
                               }});
    Registry<MazeFollower>::Add({form.type, []() -> IMazeEarlier& { return Event(); }});

    // For a form named Maze these are Maze_Preview, Maze_Progress and Maze_Exchange. The second is
    // also the name that IsFirstTime marks.
    Registry<HomePopup>::Add({name + "_Preview", [] { return CurrencyEventWays::Announce(Event()); }});
    Registry<HomePopup>::Add({name + "_Progress", [] { return CurrencyEventWays::Remind(Event()); }});
    Registry<HomePopup>::Add({name + "_Exchange", [] { return CurrencyEventWays::Exchange(Event()); }});

    // The button to the board. isKnown points to a flag inside the run, so each run has its own,
    // and hasDot looks at CurEvent() only after IsRealActive().
    HomeDoors::Register(
        {.name = name,
         .isOn = [] { return Event().IsRealActive(); },
         .go = [] { Event().OpenEventLayer(); },
         .isKnown = [] { return Run() ? &Run()->isButtonFlyPlayed : nullptr; },
         .announce = [] { return CurrencyEventWays::Announce(Event()); },
         .hasDot = [] { return Event().IsRealActive() && Event().CurEvent()->IsCanClaim(); },
         .endTime = &EndTime,
         .kind = [] { return Event().Kind(); },
         .pieces = {.isActive = [](std::string_view id) { return Event().IsOwnPiece(id); }, .isGiving = true},
         .report = std::string(form.reports.button)});
    // The shop's button, on only while packs are offered. IntroduceShop opens it by
    // NameOfShopButton(), and its popup name equals the mark set there, such as Maze_Shop; change
    // them together.
    HomeDoors::Register(
        {.name = form.NameOfShopButton(),
         .isOn = [] { return Event().IsOfferPackEnable(); },
         .open = [](std::string source) { return CurrencyEventWays::Sell(Event(), std::move(source)); },
         .isKnown = [] { return Run() ? &Run()->isOfferFlyPlayed : nullptr; },
         .popup = name + "_Shop",
         .introduce = [] { return CurrencyEventWays::IntroduceShop(Event()); },
         .endTime = &EndTime,
         .kind = [] { return Event().Kind(); },
         .report = std::string(form.reports.shopButton)});
    Registry<EventDebugRows>::Add(
        {form.name, [](DebugRows& rows) { CurrencyEventWays::AddDebugRows(Event(), rows); }});
    // The form decides once whether there is an entry at all; Sale() decides at each call whether
    // the sale is on.
    if (form.sale != StoreSaleType::None) Registry<GemSale>::Add({form.name, &Sale});
    // The entry stands for the form's currency alone, so it is closed while the module uses
    // another one.
    Registry<EventCurrency>::Add(
        {.id = form.currency,
         .isOpen = [] { return Event().IsCurrencyPaid() && Event().Currency() == Event().Form().currency; },
         .packs = form.packs,
         .moreTitle = form.currencyTitle});
    // Without a report name of its own for videos, the form's general one is used. Empty text from
    // currency or coin means none at present: the first depends on being paid, the second on
    // IsActive().
    return Registry<EventVideo>::Add(
        {.mapButton = name,
         .reportName = form.reports.video.empty() ? form.reports.name : form.reports.video,
         .currency = [] { return Event().IsCurrencyPaid() ? Event().Currency() : ""; },
         .title = form.currencyTitle,
         .picture = [] { return Event().CurEvent()->Row().place; },
         .feature = form.toggle,
         .coin = [] { return Event().IsActive() ? Event().Currency() : ""; }});
  }

 private:
  // A default DateTime stands for no current event.
  static DateTime EndTime() { return Event().CurEvent() ? Event().CurEvent()->endTime() : DateTime(); }
  static StoreSaleType Sale() {
    const CurrencyEventForm& form = Event().Form();
    // Both must hold: an active shop and the StoreSale part of the event's toggle. Otherwise the
    // answer is None, whatever the module's own sale is.
    const bool isOn =
        Event().IsShopActive() && EventsToggle::IsEnableSubFeature(form.toggle, FeatureSubType::StoreSale);
    return isOn ? Event().Sale() : StoreSaleType::None;
  }
};

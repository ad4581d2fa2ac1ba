// SpecialCurrencyExchangePopup: an event is over, and for a video what is left of its currency becomes coins.
//
//   co_return co_await SpecialCurrencyExchangePopup::Show("ui/Maze_ExchangePopup", {.popName = "maze_conversion", ...});
#pragma once
#include <functional>
#include <string>

#include "game/common/home_popups.h"
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/events/event_panel.h"
#include "game/events/timed_event.h"

class LoadableImage;

struct CurrencyExchange {
  std::string popName, rvVariant;  // in analytics: "sorting_conversion", "sorting"
  bool isNamedButton = false;      // there, the button is called like the reason, and a ticket like the popup
  bool isNamedTicket = false;      // and so is the ticket's button; the popup ends with "convert"
  std::string currency;            // its id
  int count = 0;                   // what is left of it
  float rate = 0;                  // coins for one
  EventScene scene;                // its goodbye
  std::function<void()>
      settle;  // takes it out of the saved game. Called once: with the payment, or as she leaves

  int Coins() const;  // halves go to the even neighbour
};

class SpecialCurrencyExchangePopup : public EventPanel {
 public:
  Ref<QzButton> rvButton;
  Ref<Text> m_TextCount_Source, m_TextCount_SoftCurrency;
  Ref<LoadableImage> coin;       // what is left over
  Ref<SceneObject> m_RewarRoot;  // the coins fly from there

  // What isn't worth a coin is settled without a word.
  static Task<PopupShowResult> Show(std::string panel, CurrencyExchange exchange);
  void ClosePanel() override;
  COMPONENT(EventPanel, rvButton, m_TextCount_Source, m_TextCount_SoftCurrency, coin, m_RewarRoot)

 protected:
  void OnCreated() override;

 private:
  void Init(CurrencyExchange exchange);
  void AskForVideo();
  Task<> Pay(RvWatchResult result);
  std::string TicketReason() const { return (exchange_.isNamedButton ? "" : "ticket_") + exchange_.popName; }
  void Settle();

  CurrencyExchange exchange_;
  bool isPaid_ = false;
};

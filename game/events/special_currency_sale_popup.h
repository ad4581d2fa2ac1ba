// SpecialCurrencySalePopup: the shop of an event, below its awning: the packs of one group of the shop. Its template is a copy of
// ui/SpecialCurrencySalePopup, with as many cards as the largest group has packs.
#pragma once
#include "game/events/event_panel.h"
#include "game/events/timed_event.h"
#include "game/shop/items/shop_visit.h"

class EventTimeView;
class ShopSellView;

class SpecialCurrencySalePopup : public EventPanel {
 public:
  Ref<SceneObject> m_PackList;  // the cards are below it
  Ref<EventTimeView> time;

  // Ends when it is closed, or over with the event.
  static Task<> Show(std::string panel, std::string group, ShopVisit visit, Ref<IEvent> event,
                     bool closesWithPurchase = false);
  COMPONENT(EventPanel, m_PackList, time)

 protected:
  virtual void ShowEvent(IEvent&) {}  // of a class that shows more of it
  void OnUpdate() override;

 private:
  void ShowPacks(const std::string& group, bool closesWithPurchase);
  Ref<IEvent> event_;
};

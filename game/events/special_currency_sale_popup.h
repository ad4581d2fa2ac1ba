// SpecialCurrencySalePopup: the shop of an event, below its awning: the packs of one group of the shop. Its template has as many
// cards as the largest group has packs.
#pragma once
#include "game/events/event_panel.h"
#include "game/events/timed_event.h"
#include "game/shop/items/shop_visit.h"

class ShopSellView;

class SpecialCurrencySalePopup : public EventPanel {
 public:
  Ref<SceneObject> m_PackList;  // the cards are below it

  // Ends when it is closed, or over with the event.
  static Task<> Show(std::string panel, std::string group, ShopVisit visit, Ref<IEvent> event,
                     bool closesWithPurchase = false);
  COMPONENT(EventPanel, m_PackList)

 protected:
  void OnUpdate() override;

 private:
  void ShowPacks(const std::string& group, bool closesWithPurchase);
  Ref<IEvent> event_;
};

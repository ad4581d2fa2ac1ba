// CurrencyBanner: she has enough of an event's currency for something that waits there.
#pragma once
#include "game/events/ac_notification.h"
#include "game/events/currency_event_module.h"

class CurrencyBanner : public AcNotificationBase {
 public:
  explicit CurrencyBanner(CurrencyEventModule& event) : event_(event) {}
  bool IsCanShow() const override;
  std::string GetTitle() const override;
  std::string GetDes() const override;
  std::string GetButtonText() const override;
  const IPropItemConfig* GetIconConfig() const override;
  void JumpGo() override { event_.OpenEventLayer(); }

 private:
  CurrencyEventModule& event_;
};

// PiggyBankEvent: the piggy that the player fills now. A share of the coins that she earns falls into it as gems; once there
// are enough it opens, for a price. Its last day is its last chance, if it can be opened.
#pragma once
#include "game/events/piggy_bank/piggy_bank_config.h"
#include "game/events/timed_event.h"

ENUM(PiggyBankStatus, int, Empty = 0, NotFull = 1, Full = 2, Break = 3)  // Break: it opens, and takes more

class PiggyBankEvent : public IEvent {
 public:
  explicit PiggyBankEvent(const PiggyBankConfig& config);

  const PiggyBankConfig& Config() const { return config_; }
  int Amount() const;
  PiggyBankStatus Status() const { return StatusOf(Amount()); }
  PiggyBankStatus StatusOf(int amount) const;
  bool IsOpening() const { return Amount() >= config_.MinAmount; }  // for its price
  void Add(int gems);                                               // what doesn't fit is lost

  // What has fallen in since she last saw it fall.
  struct Gain {
    int added = 0, kept = 0;  // kept: what it had room for
    PiggyBankStatus before = PiggyBankStatus::Empty, after = PiggyBankStatus::Empty;
  };
  Gain TakeGain();

  bool hasNews = false;     // its button has a dot
  bool hasChanged = false;  // its popup plays what has become of it

  std::string eventId() const override { return {}; }
  GameEventType eventType() const override { return GameEventType::PiggyBank; }
  std::string GetEventName() const override { return config_.id; }
  DateTime startTime() const override;
  DateTime endTime() const override;
  EventState state() const override;
  bool IsShow() const override;
  CommonUIState uiState() const override { return CommonUIState::Active; }

 private:
  const PiggyBankConfig& config_;
  Gain gain_;
};

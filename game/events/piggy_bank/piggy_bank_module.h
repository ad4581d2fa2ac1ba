// PiggyBankModule: from her fourth day on the player has a piggy, and a better dressed one for each that she opens, up to five
// in a series. The first series has its own days, later ones come by the calendar.
#pragma once
#include <memory>

#include "game/core/start/framework_module.h"
#include "game/events/event_control.h"
#include "game/events/piggy_bank/piggy_bank_event.h"
#include "game/items/rewards/reward_module.h"
#include "game/shop/items/purchase.h"

class ShopItem;

class PiggyBankModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;

  void MeetPiggy();                 // that her document remembers
  PiggyBankEvent* Current() const;  // null when there is none, or its time is over
  std::string Price() const;        // as its button says it

  // Takes its price. The gems, the broken piggy and the next one are one change. Null: it was not bought.
  Ref<GameReward> Open();

  // What falls into it. After a video has multiplied the rewards only what that added counts.
  void Collect(const RewardList& rewards, bool isMultiplied);
  static int ShareOf(const RewardList& rewards, bool isMultiplied, const PiggyBankConfig& piggy);

  IEvent* BaseEvent() const override { return piggy_.get(); }
  bool CheckGenerateEvent() override;
  int LastIndex() const override { return PiggyBankSaveData::Read().lastIndex; }

 private:
  bool BeginSeries();
  void OnBought(const ShopPurchaseResult& result);
  ShopItem* Pack() const;

  std::unique_ptr<PiggyBankEvent> piggy_;
  Ref<GameReward> gems_;  // that the last one held
  ShopPurchaseResult paid_;
};

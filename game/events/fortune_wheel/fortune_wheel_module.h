// FortuneWheelModule: every fourth weekend her missions and battles bring tokens, and ten of them turn a wheel on which every
// field is a present. What is left in the end becomes coins.
#pragma once
#include <optional>
#include <vector>

#include "game/core/saving/storage_manager.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_control.h"
#include "game/events/fortune_wheel/fortune_wheel_config.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/shop/items/shop_item.h"

struct ScheduledRun;

ENUM(FortuneWheelEventState, int, Ready = 0, Active = 1, Completed = 2)  // Active: she has turned it

struct FortuneWheelItemEventBean {
  std::string id;  // of the calendar's row: it stays until its end, whatever other events begin
  FortuneWheelEventState state = FortuneWheelEventState::Ready;
  bool firstOpen = true;  // it has not yet presented itself
  SAVED_RECORD(id, state, firstOpen)
};
struct FortuneWheelSaveData {
  std::optional<FortuneWheelItemEventBean> _eventBean;  // none while no wheel stands there
  int lastIndex = 0;                                    // wheels that have ended
  std::vector<int> endedRuns;                           // their numbers in the calendar
  bool isPlayedBtnAni = false;                          // its button has come to its place
  bool tutorialComplete = false;
  int exchangeCount = 0;  // tokens that wait to become coins
  bool inExchanged = false, endExchanged = true;
  SAVED_RECORD(_eventBean, lastIndex, endedRuns, isPlayedBtnAni, tutorialComplete, exchangeCount, inExchanged,
               endExchanged)
};

class FortuneWheelEvent : public IEvent {
 public:
  explicit FortuneWheelEvent(const ScheduledRun& run) : run_(run) {}
  const ScheduledRun& Run() const { return run_; }
  std::string eventId() const override;
  GameEventType eventType() const override { return GameEventType::FortuneWheel; }
  DateTime startTime() const override;
  int durationDay() const override;
  std::string name() const override;
  std::string GetIconPath() const override { return "pictures/wheel_card"; }
  std::string GetGuestPath() const override { return "pictures/wheel_half"; }
  std::vector<std::string> GetPieces() const override;  // all that can be won for tokens, each once
  bool IsAssetReady() const override;
  CommonUIState uiState() const override;

 private:
  const ScheduledRun& run_;
};

class FortuneWheelModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;  // whoever buys a golden turn gets it with the purchase
  static const FortuneWheelSaveData& Read() {
    return *GameEntry::GetModule<StorageManager>().StorageData().fortuneWheelSaveData;
  }
  static FortuneWheelSaveData& Edit() {
    return *GameEntry::GetModule<StorageManager>().Edit().fortuneWheelSaveData;
  }

  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;  // nothing begins or ends while she stands before the wheel
  int LastIndex() const override { return Read().lastIndex; }

  bool IsRunning() const { return event_ && event_->IsShow() && Read()._eventBean; }
  bool IsCanSpin() const;                      // she has the tokens for a turn
  int GetMissionReward(const Win& win) const;  // in tokens
  void OpenWheelPopup(bool autoSpin = false);
  ShopItem* GoldenTurn() const;  // null when the shop has none
  void SetStateActive();

 private:
  void EndEvent();

  std::unique_ptr<FortuneWheelEvent> event_;
};

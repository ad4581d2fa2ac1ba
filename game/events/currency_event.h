// CurrencyEvent: one run of an event with a currency of its own. Missions, battles and contests pay it, a board takes it, and what
// is left in the end becomes coins. Its control is a CurrencyEventModule; docs/events.md tells how such an event is added.
#pragma once
#include "game/events/currency_run.h"
#include "game/events/event_selfie_handle.h"
#include "game/items/rewards/extra_rewards.h"

class CurrencyEventModule;

class CurrencyEvent : public IEvent, public IEventSelfieHandle {
 public:
  CurrencyEvent(CurrencyEventModule& module, std::string key, const CurrencyEventConfig& row);
  CurrencyEventModule& Module() const { return module_; }

  const std::string key;  // of its run in the saved game
  const CurrencyRun& Run() const;
  const CurrencyEventConfig& Row() const { return row_; }
  int CurrencyCount() const;  // what she has of it

  // ---- what each event answers
  virtual bool IsAllRewarded() const = 0;           // nothing is left to win
  virtual bool IsShopEnable() const = 0;            // she needs more of its currency: it is paid, and sold
  virtual bool IsCanClaim() const = 0;              // she can afford a move
  virtual float GetProgress() const = 0;            // 0 to 1
  virtual int RewardFor(const Win& win) const = 0;  // of its currency; 0: nothing
  // What a banner tells as soon as she can pay it.
  struct Goal {
    int price = 0;
    std::string piece;  // shown on the banner; empty: the currency
  };
  virtual std::vector<Goal> GetGoals() const = 0;
  virtual void OnTold(const Goal&) {}
  // In analytics the place of popups over its board; empty: the scene.
  virtual std::string BoardPlace() const { return {}; }

  std::string eventId() const override { return row_.id; }
  GameEventType eventType() const override;
  std::string GetEventName() const override { return row_.id; }
  DateTime startTime() const override;
  DateTime endTime() const override;
  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override { return row_.card; }
  std::string GetGuestPath() const override { return row_.half; }
  EventScene GetScene(EventMoment moment) const override;
  std::vector<std::string> GetPieces() const override;  // the rarest first
  bool HasAllPieces() const;
  bool IsLastPiece(std::string_view id) const;  // it has made her collection complete
  CommonUIState uiState() const override;
  bool IsAssetReady() const override;

  // ---- what it lends to a photo shoot
  bool IsOpen() const override;
  std::string CollectionID() const override { return row_.CollectionId; }
  std::string MissionBg() const override { return row_.place; }
  std::string Sign() const override;
  bool IsPopupShown() const override { return Run().selfiePopupPlayed; }
  void SetPopupShown() override;

 protected:
  // Without them it doesn't open.
  virtual std::vector<std::string> Pictures() const { return row_.Pictures(); }

 private:
  CurrencyEventModule& module_;
  const CurrencyEventConfig& row_;
};

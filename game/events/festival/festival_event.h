// FestivalEvent: one festival, and its twelve closed cards. She pays for one first, and chooses it then: what lies behind it is
// drawn from the presents that are left.
#pragma once
#include "game/events/currency_event_module.h"
#include "game/events/festival/festival_save_data.h"

class FestivalModule;

class FestivalEvent : public CurrencyEvent {
 public:
  FestivalEvent(FestivalModule& module, std::string key, const FestivalEventConfig& row);

  const FestivalEventConfig& Config() const { return config_; }
  const FestivalPresents& Presents() const { return presents_; }
  const FestivalItemSaveData& Data() const;

  static int Price();                                                     // of a card
  int OpenCount() const { return int(Data().playedList.size()); }         // of its cards
  const FestivalRewardConfig* GetPlayedRewardConfig(int position) const;  // null: it is closed
  bool IsAllOpen() const { return OpenCount() >= FestivalTables::MAP_SIZE; }
  bool IsPaid() const { return Data().inPick && !IsAllOpen(); }  // only the choice is missing

  bool PayCard();  // false, and nothing changes, when she can't, or has paid already
  // Null, and nothing changes, without a paid card, or for one that is open.
  Ref<GameReward> OpenCard(int position);

  bool IsAllRewarded() const override { return IsAllOpen(); }
  bool IsShopEnable() const override;
  bool IsCanClaim() const override { return CurrencyCount() >= Price(); }
  float GetProgress() const override { return float(OpenCount()) / float(FestivalTables::MAP_SIZE); }
  int RewardFor(const Win& win) const override;
  std::vector<Goal> GetGoals() const override { return {{Price(), {}}}; }
  std::vector<RewardConfig> GetPresents() const override;
  CommonUIState uiState() const override;

 protected:
  std::vector<std::string> Pictures() const override;

 private:
  const FestivalEventConfig& config_;
  const FestivalPresents presents_;
};

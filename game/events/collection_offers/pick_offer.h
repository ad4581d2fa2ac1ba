// PickOffer: an offer of which she takes what she likes: clothes for an occasion, the jewels of a stone. The first one comes to each
// player in her own time, later ones by the calendar. What she leaves has its own price from then on.
//
// PickOfferModule is its control, and does all that both have in common. Which row comes next, who is paid and when it closes say
// dynamic_offer.h and birthstone_offer.h.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/common/event_runs.h"
#include "game/core/saving/saved_moments.h"
#include "game/events/collection_offers/collection_offer.h"
#include "game/items/rewards/reward_module.h"

struct PickOfferConfig : GameStaticData {
  int Index = 0;
  std::string CollectionID;
  std::string rewardGroupId;    // a row for each piece
  std::string BgImage;          // its place, or who wears it
  std::string BgColor;          // of a stone
  std::string SceneDecoration;  // what stands beside her podium
  RECORD_OF(GameStaticData, Index, CollectionID, rewardGroupId, BgImage, BgColor, SceneDecoration)
};

struct PickOfferRun {
  std::string id;
  int configIndex = 1, targetIndex = 0;  // of its row, and of its run in the calendar
  bool isButtonFlyPlayed = false;
  bool isEnd = false;          // she has bought enough of it
  std::int64_t startTime = 0;  // of a first run, in ticks of the game's clock
  SAVED_RECORD(id, configIndex, targetIndex, isButtonFlyPlayed, isEnd, startTime)
  operator SavedRun() const { return {targetIndex, DateTime(startTime), isEnd}; }
};

struct PickOfferSaveData {
  std::vector<PickOfferRun> list;           // the present one is the last
  int lastIndex = 0;                        // of the row that came last
  std::vector<std::string> purchasedPacks;  // in the newest run
  SAVED_RECORD(list, lastIndex, purchasedPacks)
  void Judge(SavedMoments& moments) {
    for (PickOfferRun& run : list) moments.Began(run.startTime);
  }
};

class PickOfferModule;

class PickOffer : public IEvent {
 public:
  struct Piece {
    std::string packId;  // as it is remembered when she buys it
    Ref<GameReward> reward;
  };
  PickOffer(const PickOfferModule& module, const PickOfferConfig& row, const PickOfferRun& run);

  const PickOfferConfig& Row() const { return row_; }
  const std::vector<Piece>& Pieces() const { return pieces_; }
  const Piece* FindPiece(std::string_view packId) const;
  bool HasPiece(std::string_view dressId) const;  // asked for thousands

  std::string eventId() const override { return row_.id; }
  GameEventType eventType() const override;
  std::string GetEventName() const override { return row_.id; }
  DateTime startTime() const override { return start_; }
  DateTime endTime() const override { return end_; }

 private:
  const PickOfferModule& module_;
  const PickOfferConfig& row_;
  DateTime start_, end_;
  std::vector<Piece> pieces_;
  std::vector<std::string_view> ids_;  // of their rewards
};

class PickOfferModule : public CollectionOffer, public IEventFirstTimeHandle {
 public:
  using CollectionOffer::CollectionOffer;
  void LaterInit() override;
  Task<> Open(std::string source) override;

  PickOffer* Current() const { return offer_.get(); }  // also an announced one, or one that is sold out
  const PickOfferRun* CurrentRun() const;
  bool IsSelling(std::string_view dressId) const override;
  bool IsBought(const PickOffer::Piece& piece) const;  // or hers in another way
  int CountLeft() const;
  const bool* IsKnown() const override { return CurrentRun() ? &CurrentRun()->isButtonFlyPlayed : nullptr; }

  IEvent* BaseEvent() const override { return offer_.get(); }
  bool CheckGenerateEvent() override;
  bool IsActive() const override;
  std::vector<EventCollection> GetCollectionList() const override;
  int LastIndex() const override { return Read().lastIndex; }
  DateTime GetFirstActivityEndTime() const override;

  void ResetForDebugging(int lastIndex) override;
  void PassFirstForDebugging();

 protected:
  virtual const PickOfferSaveData& Read() const = 0;
  virtual PickOfferSaveData& Edit() = 0;
  virtual std::vector<const PickOfferConfig*> AllRows() const = 0;
  virtual bool IsSound(
      const PickOfferConfig& row) const;  // all that it sells is there; else the log says why

  virtual bool IsEnable() const;  // she may have it
  virtual int NextIndex(
      const ScheduledRun& run) const = 0;  // of the row that this run of the calendar would bring
  virtual DateTime FirstDate() const = 0;  // no run of the calendar that begins before it comes to her
  virtual int MostLeft() const = 0;        // with so few pieces left it closes

  // They are hers, in one step with whatever she has paid. Those that she has already are left out.
  RewardList Give(const std::vector<std::string>& packIds);

 private:
  const PickOfferConfig* FindRow(int index) const;
  const PickOfferRun* FindOrBeginRun();
  bool EndOffer();

  std::vector<const PickOfferConfig*> rows_;  // the sound ones
  std::unique_ptr<PickOffer> offer_;
};

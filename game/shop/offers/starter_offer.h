// StarterOfferModule: up to three cheap packs for new players, one after the other. The days of a pack begin when she
// first sees it. Who has bought one gets no further one; the second and third are for those who never paid.
#pragma once
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/dict.h"
#include "engine/base/record.h"
#include "game/core/start/framework_module.h"

class ShopItem;

struct StarterOfferItemSaveData {
  std::string packId;
  std::int64_t startTime = 0;  // in ticks of the game's clock
  int targetIndex = 0;         // its place among the packs
  bool isButtonFlyPlayed = false, isEnd = false, isStart = false;
  SAVED_RECORD(packId, startTime, targetIndex, isButtonFlyPlayed, isEnd, isStart)
};

struct StarterOfferSaveData {
  std::vector<StarterOfferItemSaveData> list;
  int lastIndex = 0, playedCount = 0;
  bool isPurchased = false, ignoreNextPack = false;
  SAVED_RECORD(list, lastIndex, playedCount, isPurchased, ignoreNextPack)
};

class StarterOfferModule : public FrameworkModule {
 public:
  static constexpr std::string_view packs = "StarterOfferPack";  // their group in the shop

  void InitModule() override {}
  void LaterInit() override;

  ShopItem* Current() const;  // null when nothing is on offer
  bool IsSelling(std::string_view dressId) const;
  bool HasStarted() const;   // she has seen the current one
  DateTime EndTime() const;  // of it
  void CreateEvent();        // the next pack, if she may have one and there is none
  void SetStart();           // she sees it

 private:
  void EndWhatIsOver();
  void OnBought(const std::string& packId);
  Dict<std::string, ShopItem*> byDress_;  // the packs, by what is in them to wear
};

// ExclusiveVipModule: offers for some players. The publisher's service puts players into groups, and each group has its own:
// a pack of gems, three packs of clothes, a trail of presents. Once an offer has shown itself it runs to its end, whatever
// group she is in by then.
#pragma once
#include "engine/base/date_time.h"
#include "game/core/start/framework_module.h"
#include "game/events/offer_trail.h"
#include "game/events/vip/exclusive_vip_data.h"
#include "game/services/experiments/game_segment_module.h"

struct EventCollection;

// A pack of gems and coins.
class ExclusivePack {
 public:
  std::string_view shopId;
  S41ExclusiveSegment segment;
  std::optional<ExclusivePopData> ExclusiveVipSaveData::* saved;

  ShopItem* Item() const;
  bool Begin() const;      // its time begins, if she may have it. True: it is on offer
  bool IsRunning() const;  // it has shown itself, and she hasn't bought it
  DateTime End() const;
  static const ExclusivePack hatBox, hatful;
};

// Packs of clothes: each gives way to the next one when it is bought, or its time is over.
struct ExclusiveClothes {
  static ShopItem* Current();  // null: all have passed, or none has begun
  static int Index();
  static bool Begin();  // as above
  static bool IsRunning();
  static DateTime End();
  static bool IsSelling(std::string_view dressId);
  static void SkipBought();
  static void SkipOver();  // also one that ran out
};

struct ExclusiveTrail {
  static bool Begin();
  static bool IsRunning();
  static OfferTrail Trail();
};

class ExclusiveVipModule : public FrameworkModule {
 public:
  void InitModule() override {}
  void LaterInit() override;
  void OnApplicationPause(bool isPaused) override;

  static std::vector<EventCollection> Collections();  // of the clothes that are, or were, on offer
  static bool IsSelling(std::string_view dressId);

 private:
  void OnBought(const ShopPurchaseResult& result);
};

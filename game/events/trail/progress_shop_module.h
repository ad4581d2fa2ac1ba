// ProgressShopModule: a trail of presents, one for each player. It comes with her thirteenth level, and waits until she has
// taken them all.
#pragma once
#include <vector>

#include "engine/base/record.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"
#include "game/events/offer_trail.h"
#include "game/items/catalogue/prop_item_config.h"

struct ProgressShopItemConfig : PropItemConfig {  // her level's present
  std::string shopGroupId;
  int index = 0, duration = 0;
  RECORD_OF(PropItemConfig, shopGroupId, index, duration)
};
struct ProgressShopJson {
  Dict<std::string, ProgressShopItemConfig> shopProgressConfig;
  RECORD(shopProgressConfig)
};

struct ProgressShopStatusData {
  std::string guid, shopID;
  int step = 0;               // presents that she has taken
  bool isShowButton = false;  // it has its place at home
  bool guideComplete = false;
  SAVED_RECORD(guid, shopID, step, isShowButton, guideComplete)
};
struct ProgressShopSaveData {
  std::vector<ProgressShopStatusData> historyList, currentList;
  int lastIndex = 0;
  bool guideComplete = false;
  SAVED_RECORD(historyList, currentList, lastIndex, guideComplete)
};

class ProgressShopModule : public FrameworkModule {
 public:
  void InitModule() override;
  void LaterInit() override;

  bool IsActive() const;
  const OfferTrail& Trail() const { return trail_; }
  void CreateEvent();  // the trail, if her level is high enough and she has had none
  void Finish();       // all is taken, or a tester says so
  const ProgressShopStatusData* Status() const;  // null: there is no trail, or it is over
  static ProgressShopStatusData& EditStatus();
  bool IsSelling(std::string_view dressId) const;
  bool IsNextFree() const;

  bool inGuide = false;  // the next time that it opens, she is shown how to take a present
  void CompleteGuide();

 private:
  void Load();
  void OnBought(const ShopPurchaseResult& result);
  OfferTrail trail_;
  std::vector<std::string> pieces_;  // that it brings
};

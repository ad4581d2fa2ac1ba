// RvStrategyModule: the one gate for rewarded videos. Who asks the player to watch one asks here, and gives her what
// she was promised as soon as the answer says so:
//
//   GameEntry::GetModule<RvStrategyModule>().ShowRv("rv_DailyGift", [=](const RvWatchResult& result) {
//     if (result.IsPaid()) GrantGift();
//   });
//
// If she holds a ticket, it is spent in place of a video. The answer comes in the very call that takes the ticket, so
// that a grant inside it is saved together with the ticket or not at all. Buttons use RvStrategyUIHelper.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_category.h"

ENUM(RvWatchStatus, int, None = 0, Watched = 1, Skipped = 2)  // skipped: a ticket was spent

struct RvWatchResult {
  RvWatchStatus watchStatus = RvWatchStatus::None;
  std::string transactionId;  // of the spent ticket, in analytics
  bool IsPaid() const { return watchStatus != RvWatchStatus::None; }
};

struct SkipTicketExtraInfo {  // what analytics learn when a ticket is spent
  std::string buttonId, locationSource, reasonExtra, shopName;
};

struct RewardedAdsRevenueInfo {
  std::string id;
  double revenue = 0;
};

class RvStrategyModule : public FrameworkModule {
 public:
  using EndAction = std::function<void(const RvWatchResult&)>;

  static inline bool IsDebugSkipRvShow = false;  // a request counts as watched at once

  Event<bool> OnRvReadyChanged;
  Event<const RewardedAdsRevenueInfo&> OnRvRevenuePaidEvent;

  RvStrategyModule();
  ~RvStrategyModule() override;
  void InitModule() override {}
  void LaterInit() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;
  void Shutdown() override;

  bool RvIsReady() const;  // a video can be shown, or a ticket spent
  bool HasSkipTicket() const;

  // The answer comes once. While one request waits, any other is answered None at once.
  void ShowRv(const std::string& location, EndAction endAction,
              std::optional<SkipTicketExtraInfo> extraInfo = {});

 private:
  void RefreshReady();
  void OnPropChanged(PropCategory category, const std::string& id, int amount);

  std::unique_ptr<class HomeRvUnit> home_;
  bool lastReady_ = false, isRequesting_ = false;
};

struct RvStrategyUtil {
  static constexpr const char *RV_LOCATION_MISSION_CLAIM = "rv_MissionClaim",
                              *RV_LOCATION_HOME_RV_OFFER = "rv_HomeRvOffer",
                              *RV_LOCATION_HOME_RV_MOVING_OFFER = "rv_homeMovingRVOffer";
  static bool IsActualRvReady();  // whatever tickets she holds
  // An analytics value as it reads when a ticket was spent: "rv_reward" becomes "ticket_reward".
  static std::string GetEventParamValue(const std::string& eventValue, bool useSkipTicket);
};

// Coupons: hands out what a coupon holds, and shows it. `CouponPresent` is a coupon as this player gets it.
#pragma once
#include "engine/base/task.h"
#include "game/items/rewards/reward_module.h"
#include "game/settings/coupons/coupon_list.h"

class UIPanel;

struct CouponPresent {
  CouponInfoStatus status = CouponInfoStatus::Invalid;
  int id = 0;
  std::string name, title, message;
  RewardList rewards;       // that are granted: what she doesn't have yet
  RewardList shownRewards;  // a collection shows its pieces, not itself

  explicit CouponPresent(const Coupon& coupon);
  std::string NameForAnalytics() const { return "coupon_" + name; }
};

struct Coupons {
  static CouponList List();     // as the service named them last
  static std::string UserId();  // of this installation, or that of a tester

  // From the settings, which close when the code is good.
  static Task<> EnterCode(Ref<UIPanel> settings);
  static bool Grant(const CouponPresent& present);  // false: there was nothing to grant

  // For testers, from the next question on.
  static constexpr const char *SkipRewardKey = "qz_services_coupons_skip_do_reward",
                              *SkipConsumedKey = "qz_services_coupons_skip_mark_consumed",
                              *DebugUserIdKey = "qz_services_coupons_debug_user_id";
};

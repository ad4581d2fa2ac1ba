// CouponList: the presents that the publisher hands out. An open one has a code that players type; a closed one is for
// the players whose ids it names, and comes by itself. Each can be had once on a device.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"

// Owned: she has everything in it. Invalid: there is nothing in it that this version of the game knows.
ENUM(CouponInfoStatus, int, Valid = 0, Ineligible = 1, Expired = 2, Consumed = 3, Owned = 4, Invalid = 5,
     Unreachable = 6)  // nobody can be asked whether there is such a code

struct CouponReward {
  std::string type;  // of a prop
  int amount = 0;
  RECORD(type, amount)
};

struct Coupon {
  int couponID = 0;
  std::string couponName;      // for analytics
  std::string couponType;      // "Closed", or else an open one
  std::string couponCode;      // exactly as it is to be typed
  std::string expirationDate;  // with a zone, or else in universal time
  std::string title, message;  // of the present; empty: as usual
  std::vector<CouponReward> rewards;
  std::vector<std::string> targetUsers;
  RECORD(couponID, couponName, couponType, couponCode, expirationDate, title, message, rewards, targetUsers)

  bool IsClosed() const;
  bool IsExpired() const;                      // also when its date can't be read
  bool Replaces(const Coupon& earlier) const;  // one id, or one code, can't stand for two presents
  std::string Name() const;
};

class CouponList {
 public:
  explicit CouponList(const std::string& json);  // the publisher's file; empty: there are none

  std::vector<const Coupon*> ClosedFor(const std::string& userId) const;  // that can be had now
  CouponInfoStatus FindOpen(const std::string& code, const Coupon*& found) const;

  static std::set<int> ConsumedIds();
  // In memory: the next save of the player's document writes it too, so that both are kept or neither.
  static void MarkConsumed(int couponId);

 private:
  std::vector<Coupon> coupons_;
};

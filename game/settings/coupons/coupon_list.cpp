/*
 * Reads the publisher's coupons and finds those that a player can have. The constructor settles
 * duplicates, so that the searches meet at most one coupon per code or closed id. What has been
 * used is kept apart from the list, as ids in the preferences, and is read again for each search.
 */
#include "game/settings/coupons/coupon_list.h"

#include <algorithm>

#include "engine/base/date_time.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"

struct CouponListWrapper {
  std::vector<Coupon> coupons;
  RECORD(coupons)
};
REGISTER_TYPE(CouponReward)
REGISTER_TYPE(Coupon)
REGISTER_TYPE(CouponListWrapper)

static const char* const consumedKey = "jq_consumed_coupon_ids";

// "2026-03-01T09:00:00+02:00" is 7 o'clock in universal time.
static bool ReadMoment(const std::string& text, DateTime& universal) {
  if (!ParseText(text, universal)) return false;
  // The search starts behind the date, whose own hyphens would pass for a sign. In the example
  // "+02:00" gives 120 minutes, which are taken off 09:00; a minus adds them. Without a sign the
  // time is already universal.
  const std::size_t sign = text.find_first_of("+-", std::string_view("2026-03-01").size());
  int hours = 0, minutes = 0;
  if (sign == std::string::npos) return true;
  if (std::sscanf(text.c_str() + sign + 1, "%2d:%2d", &hours, &minutes) < 1) return false;
  const TimeSpan ahead = TimeSpan::FromMinutes(hours * 60 + minutes);
  universal = text[sign] == '+' ? universal - ahead : universal + ahead;
  return true;
}

bool Coupon::IsClosed() const {
  // Capitals don't matter, and the lengths have to agree; any other word makes the coupon an open
  // one.
  return std::ranges::equal(couponType, std::string_view("closed"),
                            [](char a, char b) { return std::tolower(a) == b; });
}

bool Coupon::IsExpired() const {
  DateTime end;
  // The end itself is already too late. A date that can't be read counts as expired, so a typing
  // error never makes a coupon last forever.
  if (ReadMoment(expirationDate, end)) return DateTime::UniversalNow() >= end;
  LogWarning("Coupons: Failed to parse date: {0}", expirationDate);
  return true;
}

bool Coupon::Replaces(const Coupon& earlier) const {
  // Closed coupons are compared by id and open ones by code, so one of each kind may share an id.
  if (IsClosed() != earlier.IsClosed()) return false;
  return IsClosed() ? couponID == earlier.couponID : couponCode == earlier.couponCode;
}

std::string Coupon::Name() const {
  return couponName.empty() ? "coupon_" + std::to_string(couponID) : couponName;
}

CouponList::CouponList(const std::string& json) {
  CouponListWrapper list;
  if (json.empty() || !Guarded("the coupons", [&] { ReadJson(json, list); })) return;
  for (Coupon& coupon : list.coupons) {
    if (!coupon.IsClosed() && coupon.couponCode.empty()) {
      LogWarning("Coupons: {0} is open and has no code", coupon.couponID);
      continue;
    }
    // The later entry wins and takes its place at the end. This has to come before the move, which
    // would empty the code that Replaces compares.
    std::erase_if(coupons_, [&coupon](const Coupon& earlier) { return coupon.Replaces(earlier); });
    coupons_.push_back(std::move(coupon));
  }
}

// The pointers lead into this list and are good only as long as it lives.
std::vector<const Coupon*> CouponList::ClosedFor(const std::string& userId) const {
  const std::set<int> consumed = ConsumedIds();
  std::vector<const Coupon*> found;
  for (const Coupon& coupon : coupons_)
    if (coupon.IsClosed() && std::ranges::find(coupon.targetUsers, userId) != coupon.targetUsers.end() &&
        !consumed.contains(coupon.couponID) && !coupon.IsExpired())
      found.push_back(&coupon);
  return found;
}

CouponInfoStatus CouponList::FindOpen(const std::string& code, const Coupon*& found) const {
  found = nullptr;
  for (const Coupon& coupon : coupons_)
    if (!coupon.IsClosed() && coupon.couponCode == code) found = &coupon;
  // Expiry is checked before use, so a code that is both reports Expired. The coupon is handed out
  // in either case; only Ineligible leaves it null.
  if (!found) return CouponInfoStatus::Ineligible;
  if (found->IsExpired()) return CouponInfoStatus::Expired;
  return ConsumedIds().contains(found->couponID) ? CouponInfoStatus::Consumed : CouponInfoStatus::Valid;
}

std::set<int> CouponList::ConsumedIds() {
  std::set<int> ids;
  for (const std::string& piece : Split(Preferences::GetText(consumedKey), ','))
    if (std::int64_t id; ParseInt(piece, id)) ids.insert(static_cast<int>(id));
  return ids;
}

void CouponList::MarkConsumed(int couponId) {
  // Goes through a set, so marking twice changes nothing: "3,7" with 5 becomes "3,5,7".
  std::set<int> ids = ConsumedIds();
  ids.insert(couponId);
  std::vector<std::string> texts;
  for (const int id : ids) texts.push_back(std::to_string(id));
  Preferences::SetText(consumedKey, Join(texts, ","));
}

/*
 * Checks how a list of coupons is read from JSON and what it answers for a code, a player and a
 * date. The ids of used coupons lie in the preferences and not in the list, so MarkConsumed
 * changes the answers of a list that was read before. That is why the tests ask the same list
 * again after it.
 */
#include "game/settings/coupons/coupon_list.h"

#include "tests/game/core/core_test.h"

class CouponListTest : public CoreTest {
 protected:
  // Expires in 2099, so that the outcome hangs on the other fields. What is passed as more must
  // hold at least one field, since a comma stands before it.
  static std::string Coupon(int id, const std::string& more) {
    return "{\"couponID\": " + std::to_string(id) + ", \"expirationDate\": \"2099-01-01T00:00:00Z\", " +
           more + "}";
  }
};

TEST_F(CouponListTest, ACodeWorksAsItIsWrittenUntilItIsUsed) {
  const CouponList list("{\"coupons\": [" + Coupon(1, "\"couponCode\": \"HELLO\"") + "," +
                        Coupon(2, "\"couponName\": \"without a code\"") +
                        "," +  // is no reason to drop the others
                        Coupon(3, "\"couponCode\": \"SUMMER\", \"couponType\": \"anything\"") + "," +
                        R"({"couponID": 4, "couponCode": "OLD", "expirationDate": "2020-01-01"}]})");
  const auto status = [&list](const std::string& code) {
    const ::Coupon* found;
    return list.FindOpen(code, found);
  };
  EXPECT_EQ(status("HELLO"), CouponInfoStatus::Valid);
  // The code is compared letter by letter: a space at the end or small letters make it another
  // code.
  EXPECT_EQ(status("HELLO "), CouponInfoStatus::Ineligible);
  EXPECT_EQ(status("hello"), CouponInfoStatus::Ineligible);
  EXPECT_EQ(status("OLD"), CouponInfoStatus::Expired);
  // The empty entry and abc are skipped when the ids are read; 12 and 15 survive the marking of 3.
  Preferences::SetText("jq_consumed_coupon_ids", "12,,abc,15");
  CouponList::MarkConsumed(3);
  EXPECT_EQ(CouponList::ConsumedIds(), (std::set{3, 12, 15}));
  EXPECT_EQ(status("SUMMER"), CouponInfoStatus::Consumed);
}

TEST_F(CouponListTest, ClosedOnesAreForThoseWhomTheyName) {
  const CouponList list(
      "{\"coupons\": [" + Coupon(1, R"("couponType": "CLOSED", "targetUsers": ["a", "b"])") + "," +
      Coupon(2, R"("couponType": "Closed", "targetUsers": ["a", "b"])") + "," +
      Coupon(2, R"("couponType": "Closed", "targetUsers": ["b"])") + "]}");  // the last counts
  // Only coupon 1 is left for a, because the second entry with id 2 replaces the first and names b
  // alone.
  EXPECT_EQ(list.ClosedFor("a").size(), 1u);
  EXPECT_EQ(list.ClosedFor("b").size(), 2u);
  CouponList::MarkConsumed(1);
  EXPECT_EQ(list.ClosedFor("a").size(), 0u);
  EXPECT_TRUE(CouponList("<html>").ClosedFor("a").empty());
}

TEST_F(CouponListTest, DatesAreMomentsWhateverTheZone) {
  // Given in local time, as the game's clock is, so the cases must hold in whatever zone the
  // machine is.
  now = DateTime(2026, 3, 1, 9).ToLocal();  // 9 o'clock in universal time
  // An offset is taken off to get universal time: 10:30+02:00 is 08:30 and has passed, while
  // 04:30-05:00 is 09:30 and is still to come. A coupon is expired at the very moment of its date,
  // and so is one whose date can't be read.
  const struct {
    std::string date;
    bool isExpired;
  } cases[] = {{"2026-03-01T09:00:00Z", true},
               {"2026-03-01T09:00:01Z", false},
               {"2026-03-01T09:00:00", true},
               {"2026-03-01T10:30:00+02:00", true},
               {"2026-03-01T11:30:00+02:00", false},
               {"2026-03-01T03:30:00-05:00", true},
               {"2026-03-01T04:30:00-05:00", false},
               {"2026-03-02", false},
               {"soon", true},
               {"", true}};
  for (const auto& [date, isExpired] : cases)
    EXPECT_EQ((::Coupon{.expirationDate = date}.IsExpired()), isExpired) << date;
}

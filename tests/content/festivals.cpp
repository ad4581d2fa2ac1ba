// A festival can be played from its first day to its last card.
#include <gtest/gtest.h>

#include <set>

#include "tables.h"

TEST(Festivals, HaveADateTwelveCardsAndTheirWholeCollectionBehindThem) {
  for (const auto& [id, festival] : ReadTable("festivalEventConfig")) {
    const std::string place = PlaceOf("festivalEventConfig", id);
    // A set, so the same thing on two cards counts once: 13 cards with one repeat still make 12
    // presents.
    std::set<std::string> presents;
    for (const auto& [card, present] : ReadTable("festivalRewardConfig"))
      if (present.Text("eventId") == id) {
        // Each card must have a reward with a rewardId, as both are read without a check.
        const std::string thing = present.json.Find("reward")->Find("rewardId")->text;
        EXPECT_TRUE(IsItem(thing)) << PlaceOf("festivalRewardConfig", card) << thing;
        EXPECT_GT(present.Number("weights"), 0) << PlaceOf("festivalRewardConfig", card);
        presents.insert(thing);
      }
    EXPECT_GE(presents.size(), 12u) << place;
    // Looks from the collection to the cards: every piece needs a card, though cards may also hold
    // things from elsewhere.
    for (const auto& [piece, row] : ReadTable("propConfigDress"))
      if (row.Text("collectionId") == festival.Text("CollectionId"))
        EXPECT_TRUE(presents.contains(piece)) << place << piece << " can't be won";
    // One run with the festival's number and a start date is enough; a run whose date is empty
    // doesn't count.
    bool hasDate = false;
    for (const auto& [day, run] : ReadTable("activityScheduleConfig"))
      hasDate |= run.Text("eventType") == "Festival" &&
                 run.Number("ActivityIndex") == festival.Number("Index") && !run.Text("StartDate").empty();
    EXPECT_TRUE(hasDate) << place;
    const std::string offer = festival.Text("specialOfferId");
    // A festival may go without an offer, but one that it names must exist.
    EXPECT_TRUE(offer.empty() || Has("festivalSpecialOfferConfig", offer)) << place << offer;
  }
  for (const auto& [id, offer] : ReadTable("festivalSpecialOfferConfig"))
    EXPECT_TRUE(Has("shopItemConfigs", offer.Text("ShopId")) && IsItem(offer.Text("AdditionalReward")))
        << PlaceOf("festivalSpecialOfferConfig", id);
}

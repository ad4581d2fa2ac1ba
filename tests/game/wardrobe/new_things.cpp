// What comes into the wardrobe is new until it was looked at, and never again. Collections of events come and go by the
// calendar.
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

// The modules are the game's own. Give goes through the props, so the wardrobe has to notice a new
// thing by itself.
struct NewThings : WholeGame {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  GameWardrobeModule& wardrobe = GameEntry::GetModule<GameWardrobeModule>();
  void Give(const char* id) { props.AddItem(id, 1); }
};

TEST_F(NewThings, AreMarkedOnceInALife) {
  const std::string id = "Coat_PrincessSwing";
  EXPECT_FALSE(wardrobe.HasMenuDot());
  EXPECT_FALSE(wardrobe.IsNew("dress_0001_01")) << "the first day's clothes";
  Give(id.c_str());
  EXPECT_TRUE(wardrobe.HasMenuDot());
  EXPECT_TRUE(wardrobe.IsNew(id));
  EXPECT_TRUE(wardrobe.HasDot(WardrobeCollectionType::Basic));
  wardrobe.RemoveNew(id);
  // The piece is given a second time after it was looked at, and must not be marked again.
  Give(id.c_str());
  EXPECT_FALSE(wardrobe.IsNew(id));
  EXPECT_FALSE(wardrobe.HasDot(WardrobeCollectionType::Basic));
}

TEST_F(NewThings, NeedNoDotInTheMenuWhileSheIsThere) {
  // What comes in during a visit sets no dot in the menu, but the piece itself is still marked as
  // new.
  wardrobe.BeginVisit();
  Give("Coat_PrincessSwing");
  wardrobe.EndVisit();
  EXPECT_FALSE(wardrobe.HasMenuDot());
  EXPECT_TRUE(wardrobe.IsNew("Coat_PrincessSwing"));
}

TEST_F(NewThings, APieceBringsItsCollection) {
  // The test needs a collection not owned yet, so that the first of its pieces is what brings it
  // in.
  const WardrobeCollection& collection = *wardrobe.Collections().Find("collection_32");
  ASSERT_FALSE(collection.IsGained());
  const std::size_t listed = wardrobe.Collections().Of(WardrobeCollectionType::Basic).size();
  // A copy, so it keeps the old numbers while the totals change.
  const WardrobeTotals before = wardrobe.Collections().Totals();
  Give(collection.pieces.front()->ConfigId().c_str());
  EXPECT_TRUE(collection.IsGained());
  EXPECT_TRUE(wardrobe.IsNew("collection_32"));
  EXPECT_EQ(wardrobe.Collections().Of(WardrobeCollectionType::Basic).size(), listed + 1)
      << "shown once it is owned";
  EXPECT_EQ(wardrobe.Collections().Totals().pieces, before.pieces + 1);
  EXPECT_GT(wardrobe.Collections().Totals().power, before.power);
}

// Both live outside the test because the two sources below capture nothing and read them afresh at
// each call.
static DateTime today;
static std::vector<EventCollection> events;

TEST_F(NewThings, EventsFollowTheCalendar) {
  today = DateTime(2026, 5, 1);
  DateTime::SetSource([] { return today; });
  // The registration stays for the rest of the program, so it is made just once. The source hands
  // out whatever events holds at the time, nothing once it is emptied.
  static const bool isListed = Registry<CollectionSource>::Add({[] { return events; }});
  ASSERT_TRUE(isListed);
  events = {{.eventId = "pearls",
             .collectionId = "collection_40",
             .startTime = today.AddDays(1),
             .endTime = today.AddDays(2),
             .saleTime = today.AddDays(3)}};
  // Moves the clock to so many days after the first of May, then has the events updated, since
  // what is gained or new changes there.
  const auto statusAt = [&](double days) {
    today = DateTime(2026, 5, 1).AddDays(days);
    wardrobe.UpdateEvents();
    return wardrobe.Collections().Find("collection_40")->event->Status();
  };
  EXPECT_EQ(statusAt(0.5), CollectionEventStatus::ComingSoon);
  EXPECT_FALSE(wardrobe.Collections().Find("collection_40")->IsGained());
  // Each limit belongs to what follows it: exactly at the start the event is active, at its end
  // the sale begins, and at saleTime all is over.
  EXPECT_EQ(statusAt(1), CollectionEventStatus::Active);
  EXPECT_TRUE(wardrobe.Collections().Find("collection_40")->IsGained());
  EXPECT_TRUE(wardrobe.IsNew("collection_40"));
  EXPECT_EQ(statusAt(2), CollectionEventStatus::Sale);
  // The mark goes with the end of the event, though nobody looked at the collection.
  EXPECT_FALSE(wardrobe.IsNew("collection_40"));
  EXPECT_EQ(statusAt(3), CollectionEventStatus::End);
  // Calendar and events are shared with other tests, so the list is emptied and the real clock put
  // back.
  events.clear();
  DateTime::SetSource(nullptr);
}

// An event sends her to a piece: the wardrobe opens with its card.
TEST_F(NewThings, OthersLeadToAPiece) {
  // Each gained piece overwrites the one before, which leaves the last in the list as the target.
  for (const WardrobeCollection* collection : wardrobe.Collections().Of(WardrobeCollectionType::Basic))
    for (const PropBagData* piece : collection->pieces)
      if (piece->IsGained()) wardrobe.JumpTargetID = piece->ConfigId();  // the last one, far down the list
  Home::Open(GameStateType::Wardrobe);
  Frames(60);
  EXPECT_TRUE(Panels().GetUI("ui/popup_starup"));
  // The target is used up by the jump, so the next visit opens without a card.
  EXPECT_TRUE(wardrobe.JumpTargetID.empty());
}

// The buttons beside the character come and go with what they lead to, in the order of the table.
#include "game/common/home_doors.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/map_button_config.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "tests/game/whole_game.h"

namespace {

// The first letter is a button's short name: `due` turns buttons on by it and Shown() lists them
// by it. The index matters too, since known[i] and the special cases for 0 (A) and 6 (G) count
// along this table.
constexpr std::string_view names[] = {"A test", "B test", "C test", "D test",
                                      "E test", "F test", "G test", "H test"};
// A door is on while its letter occurs here. The order of the letters has no effect.
std::string due;  // their letters
// The doors hand out pointers into this array, so the panel can write to it: a flight turns false
// into true.
bool known[std::size(names)];  // as her document remembers them
int announced = 0;
PopupShowResult announcement = PopupShowResult::Ended;  // of each new one

Task<PopupShowResult> Announce() {
  ++announced;
  co_return announcement;
}

// A's door reads the last two, G's door the first. They outlive a test, so whoever sets them has
// to clear them.
bool isGEnding = false, isADone = false, hasADot = false;

// Runs before main, so the doors exist before the first panel is built. The lambdas hold `i` by
// value, because they are called long after the loop has ended.
const bool areRegistered = [] {
  for (std::size_t i = 0; i < std::size(names); ++i)
    HomeDoors::Register({.name = std::string(names[i]),
                         .isOn = [i] { return due.contains(names[i].front()); },
                         .go = [] {},
                         .isKnown = [i] { return &known[i]; },
                         .announce = Announce,
                         .hasDot = [i] { return i == 0 && hasADot; },
                         .isDoneToday = [i] { return i == 0 && isADone; },
                         .endTime =
                             [i] {
                               // With isGEnding set, G ends in 0.1 days, a little under two and a
                               // half hours, while the others keep nine days. That puts it ahead
                               // of them.
                               return GameGlobalUtil::Now().AddDays(i == 6 && isGEnding ? 0.1 : 9);
                             }});
  return true;
}();

bool isBroken = false;
// Off unless isBroken is set, so the other tests don't see it. It has no isKnown or announce,
// unlike the doors above.
const bool isBrokenOneRegistered = HomeDoors::Register({.name = "I test",
                                                        .isOn = []() -> bool {
                                                          if (isBroken)
                                                            throw std::runtime_error("a broken button");
                                                          return false;
                                                        },
                                                        .go = [] {}});

// In a column of their own, whatever else is due at home.
struct MapButtonsTest : WholeGame {
  MenuMapBtnManager& panel = *Panels().GetUIByType<MenuMapBtnManager>();

  // Gives A to H the priorities 1001 to 1008 and I 1009, so equal buttons stand in the order of
  // the alphabet. Whatever is due counts as known already; a test that wants a new button clears
  // its flag after this.
  MapButtonsTest() {
    auto& places = StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
    int priority = 1000;
    for (const std::string_view name : names) places[name].priority = ++priority;
    places["I test"].priority = ++priority;
    std::ranges::fill(known, true);
  }
  // The doors stay registered for the whole program, so an empty `due` switches them off for the
  // tests that follow.
  ~MapButtonsTest() override { due = ""; }
  // Reads the letters in the order of the children, which is the order of the column.
  std::string Shown() const {
    std::string shown;
    // A button that is going away remains a child for a while and must not count. The ending of
    // the name leaves out other buttons in the same column.
    for (const Ref<SceneObject>& button : panel.left->content->Owner()->Children())
      if (!button->IsDying() && button->name.ends_with(" test")) shown += button->name.front();
    return shown;
  }
};

TEST_F(MapButtonsTest, MapButtonsFollowWhatTheyLeadTo) {
  // Given out of order on purpose: the column has to sort them by priority.
  due = "CAH";
  panel.Show();
  EXPECT_EQ(Shown(), "ACH");
  due = "ABH";
  panel.Show();
  Frames(60);  // the column closes up
  EXPECT_EQ(Shown(), "ABH");

  due = "ABCDEFGH";
  panel.Show();
  Frames(2);
  EXPECT_GT(panel.left->HiddenSize().y, 0);  // more than fit: they scroll

  due = "";
  panel.Show();
  Frames(60);
  EXPECT_EQ(Shown(), "");
}

TEST_F(MapButtonsTest, WhatEndsFirstStandsAboveAndWhatIsDoneBelow) {
  due = "ABCDEFGH";
  isGEnding = true;
  isADone = true;
  panel.Show();
  // G leads because it ends soonest and A comes last because it is done today. B to F and H keep
  // their priorities between them.
  EXPECT_EQ(Shown(), "GBCDEFHA");
  Frames(60);
  SceneObject* const news = panel.left->Owner()->Find("newsBelow");
  EXPECT_FALSE(news->IsActiveSelf());
  // A stands last, below what fits in the column, so its dot can't be seen and the hint has to
  // speak for it.
  hasADot = true;
  panel.Show();
  Frames(2);
  EXPECT_TRUE(news->IsActive());
  // Position 0 is the bottom end. With A in sight the hint has nothing left to tell.
  panel.left->SetVerticalPosition(0);
  Frames(2);
  EXPECT_FALSE(news->IsActiveSelf());
  isGEnding = isADone = hasADot = false;
}

TEST_F(MapButtonsTest, OffersShareAButtonFromTheirSecondDayOn) {
  auto& places = StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
  for (const char* offer : {"B test", "C test", "D test"}) places[offer].isOffer = true;
  // B is the new offer, while C and D are known from before. A is no offer and keeps its own
  // button throughout.
  known[1] = false;
  due = "ABCD";
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(240);
  // B comes before A although its priority is 1002 against 1001. C and D are due as well but stand
  // behind the shared button, whose name Shown() leaves out.
  EXPECT_EQ(Shown(), "BA") << "what is new stands in sight";
  const auto isShared = [] { return HomeDoors::Find("Offers")->isOn(); };
  EXPECT_TRUE(isShared());
  // A day later B is no longer new, so it joins C and D and A is left alone.
  now = now.AddDays(1);
  panel.Show();
  Frames(60);
  EXPECT_EQ(Shown(), "A");
  due = "AC";
  panel.Show();
  Frames(60);
  EXPECT_EQ(Shown(), "AC") << "a single one needs no other before it";
  EXPECT_FALSE(isShared());
}

TEST_F(MapButtonsTest, ANewMapButtonFliesToItsPlaceAndFreesTheTouch) {
  due = "AE";
  known[0] = known[4] = false;
  panel.Show();
  // Other tests announce too, so the count starts again here.
  announced = 0;
  announcement = PopupShowResult::Interrupted;  // it has led her away from home
  // The result is there without a single frame, and both buttons stay hidden and unknown, so a
  // later call can bring them.
  EXPECT_EQ(panel.FlyInNew().Result(), PopupShowResult::Interrupted);
  EXPECT_EQ(Shown(), "");
  announcement = PopupShowResult::Ended;
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(90);
  // In the middle of the flight home counts as busy, which keeps other things from starting over
  // it.
  EXPECT_FALSE(Home::IsIdle());
  Frames(120);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(), "AE");
  EXPECT_TRUE(known[0] && known[4]);
  // The count spans both calls of FlyInNew and both new buttons.
  EXPECT_EQ(announced, 1);  // one popup is enough
  EXPECT_TRUE(Home::IsIdle());
}

TEST_F(MapButtonsTest, EachMapButtonHasItsPicture) {
  for (const auto& [id, row] : StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig)
    for (const std::string& icon : row.icon) {
      // Parsing the name is the whole check: a name that stands for no sprite fails here and is
      // reported with its row.
      SpriteName sprite;
      EXPECT_TRUE(ParseText(icon, sprite)) << id << ": " << icon;
    }
}

TEST_F(MapButtonsTest, AColumnBeginsWithItsFirstAgainWhenAllHaveCome) {
  due = "ABCDEFGH";
  std::ranges::fill(known, false);
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  bool hasFollowed = false;
  // Looks in every 10 frames, because the scrolling can be seen only while the flight lasts.
  // Afterwards the column is back at its start and would show nothing of it.
  while (!flight.IsDone()) {
    Frames(10);
    hasFollowed |= panel.left->content->anchoredPosition.y > 0;
  }
  EXPECT_TRUE(hasFollowed);
  Frames(90);
  EXPECT_NEAR(panel.left->content->anchoredPosition.y, 0, 1);
}

TEST_F(MapButtonsTest, ABrokenMapButtonKeepsNobodyAway) {
  isBroken = true;
  known[0] = false;
  due = "A";
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(180);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(), "A");
  // The exception from I's isOn ends up in the log, while A still flies in and the flight comes to
  // its end.
  EXPECT_TRUE(log.Has("a broken button"));
  // I's door outlives this test and would go on throwing in the next ones.
  isBroken = false;
}

}  // namespace

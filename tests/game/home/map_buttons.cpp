// The buttons beside the character come and go with what they lead to, in the order of the table.
#include "game/common/map_buttons.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_view.h"
#include "game/core/tables/map_button_config.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "tests/game/whole_game.h"

namespace {

constexpr std::string_view names[] = {"A test", "B test", "C test", "D test",
                                      "E test", "F test", "G test", "H test"};
std::string due;  // their letters
bool isNew = false;
int seen = 0, introduced = 0;
PopupShowResult introduction = PopupShowResult::Ended;  // of each new one

Task<PopupShowResult> Introduce() {
  ++introduced;
  co_return introduction;
}

template <int place>
bool Register() {
  return Registry<MapButton>::Add({.name = names[place],
                                   .path = [] { return std::string("parts/MapButton"); },
                                   .isDue = [] { return due.contains(names[place].substr(0, 1)); },
                                   .onClick = [] {},
                                   .isNew = [] { return isNew; },
                                   .introduce = Introduce,
                                   .markSeen = [] { ++seen; }});
}
template <int... places>
bool RegisterAll(std::integer_sequence<int, places...>) {
  return (Register<places>() && ...);
}
const bool areRegistered = RegisterAll(std::make_integer_sequence<int, 8>());

bool isBroken = false;
const bool isBrokenOneRegistered =
    Registry<MapButton>::Add({.name = "I test",
                              .path = [] { return std::string("parts/MapButton"); },
                              .isDue = []() -> bool {
                                if (isBroken) throw std::runtime_error("a broken button");
                                return false;
                              },
                              .onClick = [] {}});

// In a column of their own, whatever else is due at home.
struct MapButtonsTest : WholeGame {
  MenuMapBtnManager& panel = *Panels().GetUIByType<MenuMapBtnManager>();

  MapButtonsTest() {
    auto& places = StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig;
    int priority = 1000;
    for (const std::string_view name : names) places[name].priority = ++priority;
    places["I test"].priority = ++priority;
  }
  ~MapButtonsTest() override { due = ""; }
  std::string Shown() const {
    std::string shown;
    for (const Ref<SceneObject>& button : panel.left->content->Owner()->Children())
      if (!button->IsDying() && button->name.ends_with(" test")) shown += button->name.front();
    return shown;
  }
};

TEST_F(MapButtonsTest, MapButtonsFollowWhatTheyLeadTo) {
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

TEST_F(MapButtonsTest, ANewMapButtonFliesToItsPlaceAndFreesTheTouch) {
  due = "AE";
  isNew = true;
  seen = 0;
  panel.Show();
  introduction = PopupShowResult::Interrupted;  // it has led her away from home
  EXPECT_EQ(panel.FlyInNew().Result(), PopupShowResult::Interrupted);
  EXPECT_EQ(Shown(), "");
  introduction = PopupShowResult::Ended;
  introduced = 0;
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(90);
  EXPECT_FALSE(Home::IsIdle());
  Frames(120);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(), "AE");
  EXPECT_EQ(seen, 2);
  EXPECT_EQ(introduced, 1);  // one popup is enough
  EXPECT_TRUE(Home::IsIdle());
  isNew = false;
}

TEST_F(MapButtonsTest, AColumnBeginsWithItsFirstAgainWhenAllHaveCome) {
  due = "ABCDEFGH";
  isNew = true;
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  bool hasFollowed = false;
  while (!flight.IsDone()) {
    Frames(10);
    hasFollowed |= panel.left->content->anchoredPosition.y > 0;
  }
  EXPECT_TRUE(hasFollowed);
  Frames(90);
  EXPECT_NEAR(panel.left->content->anchoredPosition.y, 0, 1);
  isNew = false;
}

TEST_F(MapButtonsTest, ABrokenMapButtonKeepsNobodyAway) {
  isBroken = isNew = true;
  due = "A";
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(180);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(), "A");
  EXPECT_TRUE(log.Has("a broken button"));
  isBroken = isNew = false;
}

}  // namespace

// The buttons beside the character come and go with what they lead to, in the order of the table.
#include "game/common/map_buttons.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_view.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "tests/game/whole_game.h"

namespace {

constexpr std::string_view names[] = {"GTL",  "FashionWeek",  "Hidden",   "Sorting",
                                      "Maze", "FortuneWheel", "Festival", "Zodiac"};
std::string due;  // their first letters
bool isNew = false;
int seen = 0;
PopupShowResult introduction = PopupShowResult::Ended;  // of each new one

Task<PopupShowResult> Introduce() { co_return introduction; }

template <int place>
bool Register() {
  return MapButtons::Register({.name = names[place],
                               .path = [] { return std::string("parts/MapButton"); },
                               .isDue = [] { return due.contains(names[place].substr(0, 2)); },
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
    MapButtons::Register({.name = "SevenDay",
                          .path = [] { return std::string("parts/MapButton"); },
                          .isDue = []() -> bool {
                            if (isBroken) throw std::runtime_error("a broken button");
                            return false;
                          },
                          .onClick = [] {}});

std::string Shown(const MenuMapBtnManager& panel) {
  std::string shown;
  for (const Ref<SceneObject>& button : panel.left->content->Owner()->Children())
    if (!button->IsDying()) shown += button->name.substr(0, 2);
  return shown;
}

TEST_F(WholeGame, MapButtonsFollowWhatTheyLeadTo) {
  MenuMapBtnManager& panel = *Panels().GetUIByType<MenuMapBtnManager>();
  due = "HiGTZo";
  panel.Show();
  EXPECT_EQ(Shown(panel), "GTHiZo");
  due = "GTFaZo";
  panel.Show();
  Frames(60);  // the column closes up
  EXPECT_EQ(Shown(panel), "GTFaZo");

  due = "GTFaHiSoMaFoFeZo";
  panel.Show();
  Frames(2);
  EXPECT_GT(panel.left->HiddenSize().y, 0);  // more than fit: they scroll

  due = "";
  panel.Show();
  Frames(60);
  EXPECT_EQ(Shown(panel), "");
}

TEST_F(WholeGame, ANewMapButtonFliesToItsPlaceAndFreesTheTouch) {
  MenuMapBtnManager& panel = *Panels().GetUIByType<MenuMapBtnManager>();
  due = "GTMa";
  isNew = true;
  seen = 0;
  panel.Show();
  introduction = PopupShowResult::Interrupted;  // it has led her away from home
  EXPECT_EQ(panel.FlyInNew().Result(), PopupShowResult::Interrupted);
  EXPECT_EQ(Shown(panel), "");
  introduction = PopupShowResult::Ended;
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(90);
  EXPECT_FALSE(Home::IsIdle());
  Frames(120);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(panel), "GTMa");
  EXPECT_EQ(seen, 2);
  EXPECT_TRUE(Home::IsIdle());
  due = "";
  isNew = false;
}

TEST_F(WholeGame, ABrokenMapButtonKeepsNobodyAway) {
  MenuMapBtnManager& panel = *Panels().GetUIByType<MenuMapBtnManager>();
  isBroken = isNew = true;
  due = "GT";
  panel.Show();
  const Task<PopupShowResult> flight = panel.FlyInNew();
  Frames(180);
  EXPECT_TRUE(flight.IsDone());
  EXPECT_EQ(Shown(panel), "GT");
  EXPECT_TRUE(log.Has("a broken button"));
  isBroken = isNew = false;
  due = "";
}

}  // namespace

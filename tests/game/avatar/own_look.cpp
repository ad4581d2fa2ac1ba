// The player taps herself, is dressed as a copy, and only what she saves stays.
#include "game/avatar/own_look.h"

#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/device/touch_manager.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

class OwnLookTest : public WholeGame {
 protected:
  // Aims at a point 1.2 above her origin, as the camera of the stage sees it, and hands the
  // gestures straight to their handlers: first the finger that comes down, then the tap. Start and
  // end are the same point, so nothing was dragged. The frames leave time for the dress-up to
  // open.
  static void TapHerself() {
    const Camera& eye = *Stage::Current()->eye->camera;
    const Vector3 place = eye.WorldToScreen(Home::Player()->Owner()->ToWorld({0, 1.2f, 0}));
    FGTapGesture tap;
    tap.Position = tap.StartPosition = {place.x, place.y};
    TouchManager::Instance()->HandlersOf<FGFingerDownGesture>()({});
    TouchManager::Instance()->HandlersOf<FGTapGesture>()(tap);
    Frames(240);
  }
  // Looked up anew at each call, and null once the panel is closed.
  static DressupMainControl* View() { return Panels().GetUIByType<DressupMainControl>(); }
  static std::string Hair() { return Home::Player()->Look().Of(DressCategory::HairStyle); }

  // Adds just what is missing, so she ends exactly at the points where the level begins. Rewards
  // start at level 2; going from 4 to 5 asks for 2 to 4 once more.
  static void ReachLevel(int level) {
    StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
    stylist.AddXP(StylistLevels::XpOf(level) - stylist.GetXP());
    for (int i = 2; i <= level; ++i) stylist.ClaimReward(i);  // or a present would wait for her at home
  }
  // Bobbed in the dress-up, which then ends by that button.
  static void TryABob(Ref<QzButton> DressupMainControl::* end) {
    TapHerself();
    ASSERT_TRUE(View());
    // In the dress-up the stage's client is the copy. The new hair goes on her, while Hair() reads
    // the player at home.
    Role* copy = Stage::Current()->Who(Stage::Client);
    ASSERT_TRUE(copy);
    EXPECT_FALSE(View()->menu->ButtonTo(DressCategory::Earrings).empty()) << "all groups are open";
    copy->Wear({"hair_0026_01"}).Forget();
    Frames(60);
    (View()->*end)->onClick();
    Frames(400);
    EXPECT_FALSE(View());
  }
};

TEST_F(OwnLookTest, OpensAtItsLevelAndKeepsOnlyWhatIsSaved) {
  ReachLevel(4);
  TapHerself();
  EXPECT_FALSE(View());

  ReachLevel(5);
  const std::string before = Hair();
  // If she had this hair from the start, the checks below would prove nothing.
  ASSERT_NE(before, "hair_0026_01");
  std::vector<std::string> events;
  const unsigned listening =
      GameAnalytics::OnEvent().Add([&](const std::string& name, const GameAnalytics::Parameters& told) {
        // Two kinds of events end in one list, so their order can be checked too. The parameters
        // are read only after the name has matched, as other events may not have them.
        if (name.starts_with("avatar_")) events.push_back(name);
        if (name == "ui_interaction" && told.at("ui_type").Text() == "button")
          events.push_back(told.at("ui_name").Text() + " in " + told.at("ui_location").Text());
      });
  // The argument is a pointer to a member, so the same steps serve both buttons. Going back has to
  // leave her as she was.
  TryABob(&DressupMainControl::back);
  EXPECT_EQ(Hair(), before);
  TryABob(&DressupMainControl::submit);
  GameAnalytics::OnEvent().Remove(listening);
  EXPECT_EQ(Hair(), "hair_0026_01");
  // Once, and not added a second time to what she had saved.
  EXPECT_EQ(std::ranges::count(AvatarDressData::Load().clothIds, "hair_0026_01"), 1);
  // Leaving by the back button tells of the button alone; a change of hair is told only after
  // submitting.
  EXPECT_EQ(events, (std::vector<std::string>{"backButton in dressup scene_AvatarCustomization",
                                              "submitButton in dressup scene_AvatarCustomization",
                                              "avatar_hair_submitted"}));
}

// After a mode she may keep what she wore in it. Analytics learn the answer, and of which mission.
#include "game/events/keep_look.h"

#include "game/characters/role/avatar_dress_data.h"
#include "game/common/home.h"
#include "game/ui/panels/confirm_popup.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

namespace {

struct KeepingALook : WholeGame {
  static std::string Ask(void (ConfirmPopup::*answer)()) {
    const EventsTold told;
    const Task<> asking = AskToKeepLook(Home::Player(), "a mission");
    Frames(60);
    (*Panels().GetUIByType<ConfirmPopup>().*answer)();
    Frames(120);
    EXPECT_TRUE(asking.IsDone());
    EXPECT_EQ(told.Count("popup"), 1);
    EXPECT_EQ(told.Last("popup").Text("popup_name"), "keep_look");
    EXPECT_EQ(told.Last("popup").Text("mission_uuid"), "a mission");
    return told.Last("popup").Text("popup_result");
  }
};

TEST_F(KeepingALook, IsHerChoice) {
  for (int i = 0; i < 600 && !Home::Player(); ++i) Frames(1);
  ASSERT_TRUE(Home::Player());
  const std::vector<std::string> before = AvatarDressData::Load().AllIds();
  Home::Player()->WearOnly({"Dress_LagoonParty"}).Forget();
  Frames(60);
  EXPECT_EQ(Ask(&ConfirmPopup::OnCancelButtonClicked), "no");
  EXPECT_EQ(AvatarDressData::Load().AllIds(), before);
  Home::Player()->WearOnly({"Dress_LagoonParty"}).Forget();
  Frames(60);
  EXPECT_EQ(Ask(&ConfirmPopup::OnConfirmButtonClicked), "keep");
  EXPECT_EQ(std::ranges::count(AvatarDressData::Load().AllIds(), "Dress_LagoonParty"), 1);
}

}  // namespace

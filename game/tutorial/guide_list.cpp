/*
 * Holds the fixed order of the guides and adds to it those that events have registered. Listed
 * writes the fixed rows by hand; All joins both kinds once, at its first call, and hands out the
 * same list from then on. The place of a row matters as much as its fields, so moving one changes
 * the game's course.
 */
#include "game/tutorial/guide_list.h"

#include <algorithm>

#include "game/tutorial/guide.h"

static std::vector<GuideEntry> Listed() {
  using enum EFtueStageType;
  // A row names only what differs from the defaults in GuideEntry: a bare key is a guide that is
  // needed, can be skipped, isn't of the first days and opens nothing. The last needed row here is
  // DirectorNode_Step_RoomDecoExitGuide, as MultiRequirement sets isNeeded to false.
  return {
      {.key = "DirectorNode_Step1",
       .isOfFirstDays = true,
       .isAllOrNothing = true,
       .opens = {DressUp_AvatarSelection, Home_CurrencyInfoDisplay, Home_HomeIconDisplay,
                 Home_ControlPanelDisplay, Home_MissionIconDisplay, DressUp_ItemCategoryDisplay,
                 Common_ScoreDisplay, EnterNormalMissionStep, Activity_MissionTabDisplay}},
      {.key = "DirectorNode_Step2",
       .isOfFirstDays = true,
       .isAllOrNothing = true,
       .opens = {Common_NpcWalkOut, DressUp_RequirementDisplay, Home_WardrobeIconDisplay}},
      {.key = "DirectorNode_Step3_PreProgressShop", .isOfFirstDays = true},
      {.key = "DirectorNode_Step3_StarterOffer", .isOfFirstDays = true},
      {.key = "DirectorNode_Step4",
       .isOfFirstDays = true,
       .isAllOrNothing = true,
       .opens = {DressUp_BonusDisplay, Wardrobe_StarUpgradePopupDisplay, Item_StarDisplay}},
      {.key = "DirectorNode_Step5_1",
       .isOfFirstDays = true,
       .isAllOrNothing = true,
       .opens = {DressUp_AccessoriesCategoryDisplay, Common_RewardPanelJump, Home_ShopIconDisplay,
                 Home_ShowMissionTips, Common_EnableMenuNotification}},
      {.key = "DirectorNode_Step6", .isOfFirstDays = true},
      {.key = "DirectorNode_Step7", .isOfFirstDays = true},
      {.key = "DirectorNode_Step9_OOTD", .isOfFirstDays = true, .isNeeded = false},

      {.key = "DirectorNode_Step6_AfterShopViewClose", .isNeeded = false},
      {.key = "DirectorNode_Step6_AnyItemRequirement", .isNeeded = false},
      {.key = "DirectorNode_Step_CustomisationMakeup",
       .isAllOrNothing = true,
       .opens = {DressUp_CustomisationCategoryDisplay, DressUp_MakeupCategoryDisplay}},
      {.key = "DirectorNode_Step9_PreOOTD"},
      {.key = "DirectorNode_Step_BoosterUpgrade",
       .isAllOrNothing = true,
       .opens = {Wardrobe_StarUpgradeDisplay, Wardrobe_BoostersDisplay, DressUp_BackButtonDisplay,
                 DressUp_ShowSkipButton}},
      {.key = "DirectorNode_BreakupEquality"},
      {.key = "DirectorNode_Step_SelfieMission", .isNeeded = false},
      {.key = "DirectorNode_Step_SelfieDressup", .isNeeded = false},
      {.key = "DirectorNode_Step12_PreGTL"},
      {.key = "DirectorNode_Step_PreFashionContest"},
      {.key = "DirectorNode_Step_FashionWeek"},
      {.key = "DirectorNode_Step_Maze"},
      {.key = "DirectorNode_Step_RoomDecoExitGuide", .canSkip = false},
      {.key = "MultiRequirement", .isNeeded = false},
  };
}

const std::vector<GuideEntry>& GuideEntry::All() {
  // Built once: a guide registered after the first call would not get in. So nothing may call this
  // while static objects are still being set up, since the registrations in other files may not
  // have run yet.
  static const std::vector<GuideEntry> all = [] {
    std::vector<GuideEntry> guides = Listed();
    // Taken before the events are added, as it marks where the fixed order ends: with 23 rows,
    // sorting starts at index 23.
    const std::size_t listed = guides.size();
    // Events never count as needed, so the end of the tutorial doesn't move when one comes or
    // goes.
    for (const Guide& guide : Registry<Guide>::All())
      if (guide.isOfEvent) guides.push_back({.key = guide.key, .isNeeded = false});
    // Registration order across files isn't fixed by the language; sorting by key makes the
    // events' order the same in each build.
    std::ranges::sort(guides.begin() + listed, guides.end(), {}, &GuideEntry::key);
    return guides;
  }();
  return all;
}

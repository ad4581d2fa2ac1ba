// What has introduced itself has its button, also when the game dies while she still reads.
#include "game/common/home_doors.h"

#include <filesystem>
#include <set>

#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/tables/map_button_config.h"
#include "game/core/tables/settings.h"
#include "game/events/album/album.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/first_week/first_week.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_module.h"
#include "game/events/vip/exclusive_vip_data.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/experiments/game_segment_module.h"
#include "game/services/experiments/s43_ab_test.h"
#include "tests/game/whole_game.h"

namespace {

namespace fs = std::filesystem;

class HomeDoorsTest : public WholeGame {
 protected:
  HomeDoorsTest() {
    GameEntry::GetModule<StylistXpControl>().AddXP(StylistLevels::XpOf(14));
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);  // first runs hold the others back
    GetTheLookModule::Get().ResetForDebugging(1);
    GameEntry::GetModule<BirthstoneOfferModule>().PassFirstForDebugging();
    GameEntry::GetModule<DynamicOfferModule>().PassFirstForDebugging();
    GameEntry::GetModule<GamePropManager>().AddItem("collection_7", 1);  // of which the rest is offered
    // Offers for some players: the publisher's service says who gets them.
    GameSegmentModule::SetDebugSegment("tiska_value_seg_param", "high_value_lost");
    GameSegmentModule::SetDebugSegment("tiska_s41_segment_test", "1");
    ExclusiveVipSaveData& some = ExclusiveVipSaveData::Edit();
    some.exclusiveOfferPopData = ExclusivePopData{.openTime = now.ticks};
    some.chainOfferPopData = ChainOfferPopData{.openTime = now.ticks};
    Frames(10);
  }

  // What follows the first week, and what some players have in its place.
  static void BeginAlbum() {
    StorageData& saved = GameEntry::GetModule<StorageManager>().Edit();
    saved.sevenDayData->claimDay = SevenDayModule::days + 1;
    saved.dailyActivityRewardsSaveData->IsUnlocked = true;
  }

  // Whatever isn't on the disk is lost.
  void Kill() {
    const std::string copy = folder + "-copy";
    fs::remove_all(copy);
    fs::copy(folder, copy, fs::copy_options::recursive);
    EndAllFrames();
    fs::remove_all(folder);
    fs::rename(copy, folder);
    Preferences::Forget();
    RuntimeResetter::InitOnLoad();
  }
  void Start() {
    Scenes::Load("Init");
    for (int i = 0; i < 2000 && (!Home::Player() || !Scenes::FindComponents<GameLoadingView>().empty()); ++i)
      Frames(1);
  }
  static bool HasButton(const std::string& name) {
    const MenuMapBtnManager* buttons = Panels().GetUIByType<MenuMapBtnManager>();
    return buttons && buttons->Owner()->Find(name);
  }
};

TEST_F(HomeDoorsTest, WhatHasIntroducedItselfHasItsButton) {
  std::set<std::string> left;
  for (const auto& [name, row] : StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig)
    if (!HomeDoors::Find(name)->popup.empty() || HomeDoors::Find(name)->announce) left.insert(name);
  const DateTime end = now.AddDays(700);
  for (; now < end && !left.empty(); now = now.AddDays(2)) {
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    if (!left.contains("SevenDay")) BeginAlbum();
    if (!left.contains("DailyActivityReward")) ABTestValue::Result_S43 = ABTestGroup::D;
    std::set<std::string> opened;
    std::vector<Task<PopupShowResult>> popups;
    for (const std::string& name : left) {
      const HomeDoor& door = *HomeDoors::Find(name);
      if (door.announce && !door.isOn()) continue;  // its button would bring the popup along
      popups.push_back(door.announce ? door.announce()
                                     : HomePopups::RunOne(door.popup, SingleShowMode::Force));
      Frames(3);
      if (!popups.back().IsDone()) opened.insert(name);
    }
    if (opened.empty()) continue;
    Frames(10);
    Kill();
    Start();
    DebugSettings::Instance().isEnabled = true;  // what is chosen for a tester holds
    if (opened.contains("DailyQuest")) ABTestValue::Result_S43 = ABTestGroup::D;
    for (int i = 0; i < 100 && !std::ranges::all_of(opened, &HasButton); ++i) {
      if (Panels().HasPopup()) Input::Feed({.kind = InputEvent::Back});
      Frames(20);
    }
    for (const std::string& name : opened) {
      EXPECT_TRUE(HasButton(name)) << name << " is gone on " << PrintText(now);
      left.erase(name);
    }
  }
  for (const std::string& name : left) ADD_FAILURE() << name << " has never come";
}

}  // namespace

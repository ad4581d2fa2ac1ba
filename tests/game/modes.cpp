// Every mode, on a phone that has nothing but what ships, and no network: it begins whole, or says why it waits. And
// two never begin at once.
#include <set>

#include "engine/scene/scene.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/assets/module/asset_manager.h"
#include "game/bots/bot_data_initializer.h"
#include "game/common/activities.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/contest/contest_main_control.h"
#include "game/events/currency_event_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/rival_clothes.h"
#include "game/home/menu/game_menu_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/list/mission_progress.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/photo/event_selfie/event_selfie_views.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/wardrobe/wardrobe_view.h"
#include "tests/game/whole_game.h"

namespace {

// Opens the missions, the contest, the events and the photo with the services set to a local
// address, and checks that what begins has its pictures and that what doesn't begin gives a
// reason. Begin presses the start buttons in a place, ExpectWholeOrWaiting judges the result
// through SaysWhy and Missing, and GoHome clears the way for the next place. Further tests cover a
// furnished studio, the rivals' faces and clothes, and two places opened at once.
struct NobodyAnswers {
  NobodyAnswers() { Options().services = "http://127.0.0.1:9"; }
};

// The order of the bases matters: NobodyAnswers is constructed first, so the address is already
// set when the construction of WholeGame begins.
class ModesWithoutNetwork : NobodyAnswers, public WholeGame {
 protected:
  ModesWithoutNetwork() {
    RoomDecoSaveData::SetPlayed(DecoGuideName::Opening);  // nobody comes with a parcel meanwhile
    AddStylistPoints(100000);
    Frames(60);
  }

  // One of three signs is enough: an active prepareTip at a start button, a GameTipView in show,
  // or a NormalTipsPanel. The words themselves aren't read.
  static bool SaysWhy() {
    for (const MissionProgress* gate : Scenes::FindComponents<MissionProgress>())
      if (gate->prepareTip->Owner()->IsActive()) return true;
    for (const GameTipView* tip : Scenes::FindComponents<GameTipView>())
      if (tip->InShow()) return true;
    return Panels().GetUIByType<NormalTipsPanel>();
  }
  // The missions' panel shows its pictures as they come; what has begun shows all of them.
  static std::string Missing() {
    for (const UIPanel* panel : Panels().OpenPanels()) {
      if (panel->InHide() || dynamic_cast<const ActivityMainView*>(panel)) continue;
      for (const LoadablePicture* shown : panel->Owner()->GetAllInChildren<LoadablePicture>())
        if (!shown->picture.empty() && !AssetManager::IsAssetPrepared(shown->picture)) return shown->picture;
    }
    return {};
  }
  static void ExpectWholeOrWaiting() {
    // Ten frames give a tip time to appear, and a reason on the screen ends the check. Otherwise
    // something must have begun: home is no longer idle, and the missions' panel is gone or
    // hidden.
    Frames(10);
    if (SaysWhy()) return;
    EXPECT_FALSE(Home::IsIdle()) << "nothing has begun, and nobody says why";
    const ActivityMainView* missions = Panels().GetUIByType<ActivityMainView>();
    EXPECT_TRUE(!missions || missions->InHide()) << "nothing has begun, and nobody says why";
    // Looks ten times, 60 frames apart, so that a panel which opens later within these 600 frames
    // is examined too.
    for (int i = 0; i < 10; ++i) {
      Frames(60);
      EXPECT_EQ(Missing(), "") << "it has begun without it";
    }
  }
  static void GoHome() {
    // At most 20 back presses, 1200 frames: a screen that ignores the key can't hold the test for
    // ever. The caller isn't told whether home was reached.
    for (int i = 0; i < 20 && !Home::IsIdle(); ++i) {
      Input::Feed({.kind = InputEvent::Back});
      Frames(60);
    }
  }
  static EventSelfieRow* OpenPhoto() {  // null: no event lends its clothes
    Activities::Open(ActivityType::Mission);
    Frames(120);
    const std::vector<EventSelfieRow*> rows = Scenes::FindComponents<EventSelfieRow>();
    return rows.empty() ? nullptr : rows.front();
  }
  // Presses every button in sight that begins something. False: there is none.
  static bool Begin() {
    bool isThere = false;
    for (const MissionProgress* gate : Scenes::FindComponents<MissionProgress>()) {
      // A gate without a feature is started by the accept button of the MissionInfoView around it,
      // one with a feature by the button it sits in. onClick is called directly, so a covered
      // button is pressed as well. True means only that a button was there, not that anything
      // began.
      QzButton* start = gate->feature.empty() ? gate->Owner()->GetInParents<MissionInfoView>()->accept.Get()
                                              : gate->Owner()->GetInParents<QzButton>();
      start->onClick();
      isThere = true;
    }
    return isThere;
  }
};

TEST_F(ModesWithoutNetwork, BeginWholeOrSayWhyTheyWait) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (missions.Missions().front()->Config().missionIndex < 40) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    missions.Finish(next, next.Config().ScoreOf(1));
  }
  Activities::OpenMission();
  Frames(120);
  EXPECT_TRUE(Begin());
  ExpectWholeOrWaiting();
  GoHome();

  Activities::Open(ActivityType::Contest);
  Frames(120);
  Scenes::FindComponents<ContestMainControl>().front()->vote->onClick();
  ExpectWholeOrWaiting();
  Scenes::FindComponents<ContestMissionItemView>().front()->accetpButton->onClick();
  Frames(60);
  EXPECT_TRUE(Begin());
  ExpectWholeOrWaiting();
  GoHome();

  GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(0);
  std::set<GameEventType> tried;
  // Thirty rounds, two days apart, let events of different dates come up. A kind enters `tried`
  // once it has been checked; one that showed no start button gets another chance with a later
  // event.
  for (int day = 0; day < 60; day += 2) {
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    for (const Ref<IEvent>& event : GameEntry::GetModule<GameEventManager>().GetActiveEventList()) {
      if (!event->IsShow() || event->IsHeldTeaser() || tried.contains(event->eventType())) continue;
      SCOPED_TRACE(event->eventId());
      GameEntry::GetModule<GameEventManager>().OpenEventExpend(event->eventId());
      Frames(120);
      if (Begin() || dynamic_cast<const CurrencyEvent*>(event.Get())) {
        ExpectWholeOrWaiting();
        tried.insert(event->eventType());
      }
      GoHome();
    }
    // None stands for the photo in `tried`, so that it too is checked only once.
    if (EventSelfieRow* photo = OpenPhoto(); photo && !tried.contains(GameEventType::None)) {
      photo->Open();
      Frames(60);
      EXPECT_TRUE(Begin());
      ExpectWholeOrWaiting();
      tried.insert(GameEventType::None);
    }
    GoHome();
    now = now.AddDays(2);
  }
  // The loop checks only what happens to come. Without this list a mode that stayed away for all
  // 60 days would go unnoticed.
  for (const GameEventType mode : {GameEventType::OOTD, GameEventType::Zurizada, GameEventType::TopStylist,
                                   GameEventType::Maze, GameEventType::None})
    EXPECT_TRUE(tried.contains(mode)) << NameOf(mode) << " has not come";
}

// As on a new phone: what she has furnished isn't there yet.
TEST_F(ModesWithoutNetwork, StudiosWaitForHerFurniture) {
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  studios.elements.Placement(RoomDecoSaveData::Read().MainStudio(), "sofa")
      ->PutIn(studios.elements.Item("s_sofa_001"), true);
  Home::Open(GameStateType::Decoration);
  Frames(30);
  EXPECT_TRUE(SaysWhy());
  EXPECT_TRUE(Home::IsIdle());
}

TEST_F(ModesWithoutNetwork, RivalsAreOnlyPeopleAndClothesThatAreHere) {
  for (const std::string& person : RivalClothes::People(6))
    EXPECT_TRUE(AssetManager::IsAssetPrepared("faces/" + person + "_smile")) << person;
  const std::vector<BotItem>& clothes = BotDataInitializer::DataModel().Items();
  // The lower bound keeps the loop below from passing on an empty list. The upper one shows that
  // pieces were left out: of 300 configured, at most 149 could remain.
  EXPECT_GT(clothes.size(), 20u);
  EXPECT_LT(clothes.size(), GameEntry::GetModule<GamePropManager>().GetAllDressConfigList().size() / 2);
  for (const BotItem& piece : clothes)
    if (GameAssetLogic::Instance().AssetConfigurations()->GetAssetById("models/" + piece.id))
      EXPECT_TRUE(AssetManager::IsAssetPrepared("models/" + piece.id)) << piece.id;
}

// From the first touch on nothing else answers, whatever is pressed in the same moment.
TEST_F(WholeGame, OnePlaceOpensAtATime) {
  GameMenuView& menu = *Panels().GetUIByType<GameMenuView>();
  menu.Open(GameStateType::Mission);
  Frames(60);
  menu.Open(GameStateType::Wardrobe);
  // After two frames the wardrobe is still on its way. PlayMission must give back a task that is
  // already done, and the wardrobe must arrive all the same.
  Frames(2);
  EXPECT_TRUE(PlayMission("0001").IsDone()) << "a client comes while the wardrobe opens";
  Frames(90);
  EXPECT_TRUE(Panels().GetUIByType<WardrobePopupControl>());

  menu.GoHome();
  Frames(60);
  const Task<> mission = PlayMission("0001");
  // Now the mission came first: leaving home is refused, and the menu's attempt to open the store
  // must neither end the mission nor leave a page open.
  Frames(2);
  EXPECT_FALSE(Home::Leave());
  menu.Open(GameStateType::Store);
  Frames(90);
  EXPECT_FALSE(mission.IsDone());
  EXPECT_FALSE(menu.IsSwitching() || Panels().ContainsUIByLayer("PageLayer"));
}

}  // namespace

// The debug panel's row that makes a player of some level: she has passed the missions up to there, has money, and nothing
// waits for her. Scripts begin with her (docs/driving.md).
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_decoration.h"
#include "game/debug/debug_layer.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/activity_manager.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/first_week/first_week.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_module.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/ui/panels/ui_manager.h"

// What would meet her by itself at some level has been there.
static void PassEvents() {
  GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
  GetTheLookModule::Get().ResetForDebugging(1);
  GameEntry::GetModule<BirthstoneOfferModule>().PassFirstForDebugging();
  GameEntry::GetModule<DynamicOfferModule>().PassFirstForDebugging();
  // The event that follows none is begun and ended at once, so that it lies behind her. EndEvent
  // takes no id, so it has to come directly after the BeginEvent that it closes.
  TopStylistRecord::BeginEvent(TopStylistRecord::EventAfter({}), GameGlobalUtil::Now(), 0);
  TopStylistRecord::EndEvent();
  GameEntry::GetModule<ZurizadaModule>().StayAwayForDebugging();
}

// Plays one mission after another until she has the level or no mission is left. The level is
// asked again after each one, because it is the experience from Finish that raises it. A level
// that she has already reached plays none.
static void PassMissions(int level) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (GameEntry::GetModule<StylistXpControl>().Level() < level && !missions.IsAllMissionComplete()) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    // The score is worked out from the mission's own config, as the one for its highest number of
    // stars.
    missions.Finish(next, next.Config().ScoreOf(next.Config().MostStars()));
  }
}

static void TakePresents() {
  StylistXpControl& levels = GameEntry::GetModule<StylistXpControl>();
  // WaitingLevel answers 0 when no reward is left, which ends the loop. A claim that fails would
  // leave the same level waiting, so the loop breaks there instead of turning for ever.
  while (const int level = levels.WaitingLevel())
    if (!levels.ClaimReward(level)) break;
  while (GameEntry::GetModule<ClientManager>().TakeNext()) continue;
  if (GameEntry::GetModule<RoomDecoModule>().IsOpen()) PassStudioGuides();
  GameEntry::GetModule<ClientManager>().MarkSeen();
  GameEntry::GetModule<MissionManager>().MarkSeen();
  GameEntry::GetModule<GameWardrobeModule>().ClearMenuDot();
  // Without a current challenge there is nothing to mark. With one, both its marks and its red tip
  // on the activity are dealt with.
  if (ChallengeMission* day = GameEntry::GetModule<ChallengeManager>().Current()) {
    day->MarkSeen();
    day->MarkBattleSeen();
    GameEntry::GetModule<ActivityManager>().RemoveRedTip(day->eventId());
  }
  GameEntry::GetModule<StorageManager>().Edit().sevenDayData->disable =
      true;  // and so no album, which follows it
  // The money is set after the rewards were claimed, so that she ends with these amounts whatever
  // the claims brought.
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::SoftCurrency, 20000, 1);
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::HardCurrency, 1000, 1);
  CurrencyMenuTool::SetAutoChange(true);  // nothing flies to the counters that the presents have stopped
}

// Whatever comes home with her from a mission comes now, and is closed.
static Task<> SeePopups() {
  // Starting from Ended makes sure of one round at least. Another follows each time that something
  // was shown, until a visit answers NotShow.
  for (PopupShowResult last = PopupShowResult::Ended; last != PopupShowResult::NotShow;) {
    co_await Until([] { return Home::IsIdle(); });
    HomePopups::BeginVisit();
    // Not awaited here, because this task ends only when its popups are closed, and it is the loop
    // below that closes them.
    const Task<PopupShowResult> popups = HomePopups::Run(TriggerTiming::MissionComplete);
    while (!popups.IsDone()) {
      // Once a second each panel on the layer gets a press of the back button, so one that didn't
      // react yet is pressed again a second later.
      co_await Seconds(1);
      for (UIPanel* popup : GameEntry::GetModule<UIManager>().GetUIByLayer("PopupLayer"))
        popup->HandleBackButtonPress();
    }
    last = popups.Result();
  }
}

START_UP_STEP("DebugPlayers.Add", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Mission)
      ->AddInputField(MakeRef<DebugLayerInputFieldData>(
          "Player of level", [] { return std::to_string(GameEntry::GetModule<StylistXpControl>().Level()); },
          [](const std::string& typed) {
            std::int64_t level = 0;
            // A text that isn't a number returns before anything of the player has been changed.
            if (!ParseInt(typed, level)) return typed + " error";
            PassEvents();
            PassMissions(int(level));
            TakePresents();
            if (const Ref<IRewardBars>& bars = FlyTargets::Current().bars) bars->PlaySeProgressAnim();
            DebugLayer::Close();
            // The setter has to answer at once, so the popups are seen to in a task of its own,
            // started after the panel was told to close.
            SeePopups().Forget();
            return typed;
          }));
})

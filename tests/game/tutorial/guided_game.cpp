// What a new player sees of the game grows with what she has been shown, and no guide can take it away again.
#include "engine/input/input.h"
#include "engine/loop/drive.h"
#include "engine/scene/rect_transform.h"
#include "game/common/features.h"
#include "game/common/ftue_node_player.h"
#include "game/common/guides.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/pieces/piece_cell.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/shop/shop_save_data.h"
#include "game/tutorial/checkpoints.h"
#include "game/tutorial/ftue_module.h"
#include "game/tutorial/guide_list.h"
#include "game/tutorial/obedient_player.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

// Runs guides in the whole game and checks when they begin, what they open, and how they end when
// she follows, skips, leaves or a feature fails. Many tests mark all guides but one as done, bring
// missions or levels to where that one is due, and then let the gates be counted. From there a
// test touches the screen itself or leaves that to the obedient player, and counts frames up to a
// limit so that a stuck guide fails. The record of completed guides links the two sides: tests
// write it to choose a guide and read it to see its end.
class GuidedGame : public WholeGame {
 protected:
  GuidedGame() { Options().isGuided = true; }
  static void Tap(const std::string& path) {
    for (int i = 0; i < 600 && !Drive::FindVisible(path); ++i) Frames(1);
    Frames(60);
    // The thing is looked up anew, because the 60 frames that let it settle may also have removed
    // or replaced it.
    SceneObject* thing = Drive::FindVisible(path);
    ASSERT_TRUE(thing) << path;
    const Vector2 place = thing->Rect()->WorldBounds().Center();
    Input::Feed({.kind = InputEvent::FingerDown, .position = place});
    Frames(2);
    Input::Feed({.kind = InputEvent::FingerUp, .position = place});
    Frames(30);
  }
  static NewFTUESaveData& Record() { return *GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData; }
};

TEST_F(GuidedGame, GuidesOpenWhatTheyIntroduce) {
  using enum EFtueStageType;
  // Closed by hand first, so that the check for true further down can only be met by the gates
  // opening the shop.
  ShopSaveData::Edit().mainShopUnlocked = false;
  StageGates::Follow();
  EXPECT_FALSE(NewFTUESaveData::IsOpen(Home_ShopIconDisplay));
  EXPECT_FALSE(ShopSaveData::Read().mainShopUnlocked);
  EXPECT_FALSE(NewFTUESaveData::IsOpen(DressUp_MakeupCategoryDisplay));
  // Finishing this one guide opens the shop and leaves makeup closed: each gate depends on its own
  // guides, not on how many are done.
  Record()._completedFtues.emplace_back("DirectorNode_Step5_1");
  StageGates::Follow();
  EXPECT_TRUE(NewFTUESaveData::IsOpen(Home_ShopIconDisplay));
  EXPECT_TRUE(ShopSaveData::Read().mainShopUnlocked);  // at once: offers wait for it
  EXPECT_FALSE(NewFTUESaveData::IsOpen(DressUp_MakeupCategoryDisplay));
}

TEST_F(GuidedGame, WhoeverSkipsHasEverything) {
  GameEntry::GetModule<FTUEModule>().Skip();
  FTUETrigger::Dispatch(EFtueTriggerType::DressUp_SubmitClick);  // gates are counted anew
  for (const EFtueStageType stage : AllOf<EFtueStageType>()) EXPECT_TRUE(NewFTUESaveData::IsOpen(stage));
  // Skipping marks exactly the guides that may be skipped. The others stay undone in the record,
  // and still every stage is open and no guide runs two seconds later.
  for (const GuideEntry& guide : GuideEntry::All()) EXPECT_EQ(Record().IsDone(guide.key), guide.canSkip);
  Frames(120);
  EXPECT_FALSE(Guides::IsRunning());
}

TEST_F(GuidedGame, SheMaySkipInTheMiddleOfOne) {
  // The skip must hit a guide that is already running, or this would test the same as skipping at
  // the start. Hence the wait, and the ASSERT after it.
  for (int i = 0; i < 300 && !Guides::IsRunning(); ++i) Frames(1);
  ASSERT_TRUE(Guides::IsRunning());
  Frames(120);
  GameEntry::GetModule<FTUEModule>().Skip();
  Tap("DressView_ftue_step1/nextButton");
  Tap("DressView_ftue_step1/nextButton");
  // After the look is handed in, rewards and level panels may come in varying number and order.
  // Each round closes whichever of them is showing, until home is idle or 60 rounds are over.
  for (int i = 0; i < 60 && !Home::IsIdle(); ++i) {
    Frames(60);
    for (const char* button : {"MissionRewardUI_NoTopLayer/winClaimBtn", "StylistRewardPanel/_claimButton",
                               "StylistLevelupPanel/_claimButton", "StylistXpPanel/closeButton",
                               "popup_reward_client/_claimButton"})
      if (Drive::FindVisible(button)) Tap(button);
  }
  EXPECT_TRUE(Home::IsIdle());
}

TEST_F(GuidedGame, EachStepIsToldOnce) {
  const EventsTold told;
  constexpr StepReport report{"Tutorial step Shop"};
  // The same step is reported twice and must give one event. The size is asserted, not just
  // expected, because the next line reads the first element.
  report(2);
  report(2);
  ASSERT_EQ(told.all.size(), 1);
  EXPECT_EQ(told.all[0].Text("tutorial_step_name"), "Free gift");
}

TEST_F(GuidedGame, ALevelIsToldWithWhatItOpens) {
  const EventsTold told;
  // The level is asked from the features instead of written down, so that the test still holds
  // when the maze moves to another level.
  const int level = Features::OpenLevel(FeatureID::Maze);
  StepReports::OnLevelClaimed(level);
  ASSERT_EQ(told.all.size(), 1);
  EXPECT_EQ(told.all[0].Text("tutorial_name"), "Tutorial Maze event");
  EXPECT_EQ(told.all[0].Text("tutorial_step_name"), Format("Level up {0}", level));
}

TEST_F(GuidedGame, WishesWithSeveralConditionsAreExplained) {
  // With all other guides done, the bubble that is tapped below can only belong to the one about
  // several conditions.
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.key != "MultiRequirement") Record()._completedFtues.emplace_back(guide.key);
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  // Finishes the foremost mission with just the score it requires, again and again, until the
  // wanted one is offered. This relies on the list not running empty before that.
  while (!missions.Find("0010")) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  MissionManager::IsSkipMissionAni = true;
  PlayMission("0010").Forget();
  Tap("FTUEUI/bubble");
  MissionManager::IsSkipMissionAni = false;
  // The conditions are hidden until she expands the card. Checking this before the tap proves that
  // the tap is what shows them.
  EXPECT_FALSE(Drive::FindVisible("wishCard/lines"));
  Tap("DressView/expand");
  EXPECT_TRUE(Drive::FindVisible("wishCard/lines"));
  Tap("FTUEUI/bubble");
  Frames(60);
  EXPECT_TRUE(Record().IsDone("MultiRequirement"));
}

// The present opens only at home, and everything else is dark then.
TEST_F(WholeGame, ALevelsPresentIsFoundFromTheMissions) {
  NewFTUESaveData& record = *GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData;
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.key != "DirectorNode_Step3_PreProgressShop") record._completedFtues.emplace_back(guide.key);
  StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  while (stylist.Level() < 3) AddStylistPoints(10);
  // The present of the second level is taken here, so that the third level's is the one left for
  // the guide to lead to.
  stylist.ClaimReward(2);
  Options().isGuided = true;
  StageGates::Follow();
  for (int i = 0; i < 600 && !Guides::IsRunning(); ++i) Frames(1);
  // She goes to the missions while the guide is running, so it has to bring her home before it can
  // show the present.
  Home::Open(GameStateType::Mission);
  Frames(60 * 8);
  for (int i = 0; i < 20 && !stylist.RewardClaimed(3); ++i) {
    // A place is pressed only when the player is given one. Rounds without a place just let time
    // pass, and all 20 rounds together must suffice to claim the present.
    if (const auto place = ObedientPlayer::NextPlace(false)) {
      Input::Feed({.kind = InputEvent::FingerDown, .position = *place});
      Frames(2);
      Input::Feed({.kind = InputEvent::FingerUp, .position = *place});
    }
    Frames(60);
  }
  EXPECT_TRUE(stylist.RewardClaimed(3));
}

// Two of them would point at the same present.
TEST_F(WholeGame, ALevelsPresentIsTakenWithOneGuide) {
  // Counts the guides that are due at this moment. Entries of the list without a playable guide
  // are left out, as the lookup gives null for them.
  const auto due = [] {
    return std::ranges::count_if(GuideEntry::All(), [](const GuideEntry& entry) {
      const Guide* const guide = Guide::Find(entry.key);
      return guide && guide->isDue();
    });
  };
  for (int i = 0; i < 600 && !Home::IsIdle(); ++i) Frames(1);
  StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  int guided = 0;
  for (int level = 2; level <= 14; ++level) {
    while (stylist.Level() < level) AddStylistPoints(10);
    // Taken after the level is reached and before its present is claimed, so the difference shows
    // what the claim alone has changed.
    const auto before = due();
    stylist.ClaimReward(level);
    // With 3 due before and 2 after, the difference is 1, which is allowed; 3 and 1 would mean
    // that two guides pointed at this present. The counts are signed, so guides that become due by
    // the claim give a negative number and pass.
    EXPECT_LE(before - due(), 1) << "level " << level;
    guided += before > due();
  }
  // Without this the loop would also pass if no present had a guide at all.
  EXPECT_GE(guided, 6);
}

// Each parameter pairs the mission at which a guide comes with the key of that guide. A new pair
// needs a mission that can be reached by finishing the ones before it.
class EachGuide : public GuidedGame,
                  public testing::WithParamInterface<std::pair<const char*, const char*>> {};
INSTANTIATE_TEST_SUITE_P(Missions, EachGuide,
                         testing::Values(std::pair("0004", "DirectorNode_Step_CustomisationMakeup"),
                                         std::pair("0005", "DirectorNode_BreakupEquality"),
                                         std::pair("0021", "DirectorNode_Step_BoosterUpgrade")));

TEST_F(GuidedGame, NoGuideFollowsHerHome) {
  MissionManager::IsSkipMissionAni = true;
  for (const GuideEntry& entry : GuideEntry::All())
    if (entry.key != "DirectorNode_Step2") Record()._completedFtues.emplace_back(entry.key);
  StageGates::Follow();
  Tap("MenuView/Mission");
  Tap("ActivityMainView/MissionItemView/accept");
  Tap("ActivityMainView/card/accept");
  for (int i = 0; i < 600 && !Drive::FindVisible("DressView/kinds"); ++i) Frames(1);
  Input::Feed({.kind = InputEvent::Back});  // before the hand has come
  // The guide has up to 600 frames to notice that she has left. Neither it nor its bubble may
  // remain at home.
  for (int i = 0; i < 600 && Guides::IsRunning(); ++i) Frames(1);
  MissionManager::IsSkipMissionAni = false;
  EXPECT_FALSE(Guides::IsRunning());
  EXPECT_FALSE(Drive::FindVisible("FTUEUI/bubble"));
}

// The second client waits, and her guide begins at home.
TEST_F(GuidedGame, ADetourEndsNoGuideAndTakesNothingBack) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (!missions.Find("0002")) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  // Step 4 is the only guide left, so whatever is running from here on is that one.
  for (const GuideEntry& entry : GuideEntry::All())
    if (entry.key != "DirectorNode_Step4") Record()._completedFtues.emplace_back(entry.key);
  MissionManager::IsSkipMissionAni = true;
  StageGates::Follow();
  for (int i = 0; i < 600 && !Guides::IsRunning(); ++i) Frames(1);
  ASSERT_TRUE(Guides::IsRunning());
  // She plays another client than the one the guide is about. The guide must keep silent there,
  // and saving must stay on, but it must not end either.
  PlayMission("0001").Forget();
  for (int i = 0; i < 900 && !Drive::FindVisible("DressView/kinds"); ++i) Frames(1);
  Frames(60);
  EXPECT_FALSE(Guides::IsSpeaking()) << "of a client who isn't there";
  EXPECT_TRUE(GameEntry::GetModule<StorageManager>().IsSaveEnabled()) << "what she does at home stays hers";
  Input::Feed({.kind = InputEvent::Back});
  for (int i = 0; i < 900 && !Home::IsIdle(); ++i) Frames(1);
  EXPECT_TRUE(Guides::IsRunning());
  EXPECT_FALSE(Record().IsDone("DirectorNode_Step4"));
  // Now she follows the guide to its own client. Only there does it speak, and saving is off while
  // it does, the reverse of both checks during the detour.
  const Task<> playing = ObedientPlayer::Play([] { return Drive::FindVisible("DressView/kinds"); });
  for (int i = 0; i < 100 && !playing.IsDone(); ++i) Frames(30);
  Frames(60);
  EXPECT_TRUE(Guides::IsSpeaking());
  EXPECT_FALSE(GameEntry::GetModule<StorageManager>().IsSaveEnabled());
  MissionManager::IsSkipMissionAni = false;
}

TEST_P(EachGuide, CanBeFollowedToItsEnd) {
  const auto [id, guide] = GetParam();
  // The fixture has switched guiding on already. It is off while the missions are finished, so
  // that no guide starts in the middle of the preparation.
  Options().isGuided = false;
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (!missions.Find(id)) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  for (const GuideEntry& entry : GuideEntry::All())
    if (entry.key != guide) Record()._completedFtues.emplace_back(entry.key);
  MissionManager::IsSkipMissionAni = true;
  Options().isGuided = true;
  StageGates::Follow();
  if (std::string(id) != "0021") PlayMission(id).Forget();  // that guide leads there itself
  // Only messages from the play itself are judged below; those of the preparation are dropped.
  log.messages.clear();
  const Task<> playing = ObedientPlayer::Play([&] { return Record().IsDone(guide); });
  // At most 600 times 30, that is 18000 frames. The play ends earlier once the record holds the
  // guide.
  for (int i = 0; i < 600 && !playing.IsDone(); ++i) Frames(30);
  MissionManager::IsSkipMissionAni = false;
  EXPECT_TRUE(Record().IsDone(guide));
  for (const LogMessage& message : log.messages)
    EXPECT_FALSE(message.text.starts_with("A guide ")) << message.text;  // it missed something
}

// A list of another order may ask for these.
TEST_F(GuidedGame, GuidesOutsideOfTheListCanBePlayed) {
  GameEntry::GetModule<FTUEModule>().Skip();
  for (int i = 0; i < 600 && !Home::IsIdle(); ++i) Frames(1);
  for (const char* key : {"DirectorNode_Step6_AfterAnyItemMission", "DirectorNode_Step8"})
    EXPECT_TRUE(Guide::Find(key)) << key;
  const Guide* leadBack = Guide::Find("DirectorNode_Step5_AfterMissionBackHome");
  ASSERT_TRUE(leadBack);
  // The guide is run by hand with a screen of its own. The screen is declared before the task and
  // so destroyed after it, which matters because the guide holds a reference to it.
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  const Task<> playing = leadBack->run(*screen);
  for (int i = 0; i < 300 && !Drive::FindVisible("FTUEUI/hand"); ++i) Frames(1);
  // The guide ends by her doing what the hand shows, so the task must be done as soon as the tap
  // is over.
  Tap("MenuView/Mission");
  EXPECT_TRUE(playing.IsDone());
  EXPECT_TRUE(Drive::FindVisible("ActivityMainView"));
}

TEST_F(WholeGame, TheHandFindsWhatLiesFarDownInAList) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  // She gets one of every dress, to make the list long enough for its last piece to lie outside of
  // what is visible.
  for (const PropItemConfig_Dress* dress : props.GetDressConfigData(DressCategory::Dress))
    props.SetItem(dress->id, 1, 1);
  const Task<DressupResult> dressing = Dressup::Open({.role = Home::Player()});
  DressupMainControl* view = Until<DressupMainControl>();
  ASSERT_TRUE(view);
  view->menu->Choose(DressCategory::Dress);
  Frames(60);
  // The last piece of the last row is the farthest the hand may have to go.
  const std::string last = view->list->dataList().back().pieces.back()->dress->id;
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  screen->Point(FTUEUI::Piece(last)).Forget();
  for (int i = 0; i < 300 && !Drive::FindVisible("FTUEUI/hand"); ++i) Frames(1);
  // The cell is looked up only after the hand has appeared. Its piece is compared too, because a
  // cell at the right place could still show another dress.
  const SceneObject* cell = FTUEUI::FindThing(FTUEUI::Piece(last));
  ASSERT_TRUE(cell);
  EXPECT_EQ(cell->Get<PieceCell>()->Piece()->ConfigId(), last);
  cell->Get<PieceCell>()->isNew->SetActive(true);  // it reaches over the upper edge: a tap there does nothing
  Frames(30);
  const Rect place = cell->Rect()->WorldBounds();
  const float tip = screen->hand->Position().y;
  // The fingertip must lie strictly between the lower and the upper edge of the cell, even with
  // the badge shown.
  EXPECT_TRUE(place.y < tip && tip < place.Top()) << tip;
}

TEST_F(GuidedGame, TheStarsOfAMissionCanBeExplained) {
  GameEntry::GetModule<FTUEModule>().Skip();
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (!missions.Find("0009")) {
    ClientMission* next = missions.Missions().front();
    missions.Accept(*next);
    missions.Finish(*next, next->Config().requireScore);
  }
  for (int i = 0; i < 600 && !Home::IsIdle(); ++i) Frames(1);
  MissionManager::IsSkipMissionAni = true;
  const Guide* stars = Guide::Find("DirectorNode_Step9");
  ASSERT_TRUE(stars && stars->isDue());
  // Listens from before the guide starts, so that its first step is heard as well.
  const EventsTold told;
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  const Task<> guiding = stars->run(*screen);
  // Two tasks run side by side: the guide shows what to do, the player does it, and she stops when
  // the guide is done.
  const Task<> playing = ObedientPlayer::Play([&] { return guiding.IsDone(); });
  for (int i = 0; i < 600 && !playing.IsDone(); ++i) Frames(30);
  MissionManager::IsSkipMissionAni = false;
  EXPECT_TRUE(guiding.IsDone());
  EXPECT_TRUE(stars->isPast());
  // A set, because neither the order of the steps nor a repeated one matters here. Other steps may
  // be among them.
  std::set<std::string> steps;
  for (const auto& event : told.all)
    if (event.Text("tutorial_name") == "Tutorial step Scoring")
      steps.insert(event.Text("tutorial_step_name"));
  for (const char* step : {"Mission Feed Open", "Tip 3", "Score shown", "Collect reward"})
    EXPECT_TRUE(steps.contains(step)) << step;
}

TEST_F(GuidedGame, TheSixthLevelCanBeClaimedWithTheHand) {
  GameEntry::GetModule<FTUEModule>().Skip();
  for (int i = 0; i < 600 && !Home::IsIdle(); ++i) Frames(1);
  StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  while (stylist.Level() < 6) stylist.AddXP(10);
  // Claims the presents of levels 2 to 5. The sixth is left open, which is what makes its guide
  // due and not yet past.
  for (int earlier = 2; earlier < 6; ++earlier) stylist.ClaimReward(earlier);
  const Guide* level = Guide::Find("DirectorNode_Step_WeekReward");
  ASSERT_TRUE(level && level->isDue() && !level->isPast());
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  const Task<> guiding = level->run(*screen);
  // The guide's own test for being past tells the player when to stop.
  const Task<> playing = ObedientPlayer::Play(level->isPast);
  for (int i = 0; i < 300 && !playing.IsDone(); ++i) Frames(30);
  EXPECT_TRUE(level->isPast());
}

TEST_F(GuidedGame, MaintainersComeBackToCheckpoints) {
  // An unknown checkpoint reports false and leaves the record as it was.
  EXPECT_FALSE(Checkpoints::Load("Step_GTL"));  // nobody has made it yet
  EXPECT_FALSE(Record().IsDone("DirectorNode_Step2"));
  // A checkpoint puts her right before its guide: the second step counts as done, the fourth is
  // still to come.
  ASSERT_TRUE(Checkpoints::Load("Step4"));
  EXPECT_TRUE(Record().IsDone("DirectorNode_Step2"));
  EXPECT_FALSE(Record().IsDone("DirectorNode_Step4"));
}

// A tutorial with a single wait, so the test decides when it ends. The failure comes after the
// wait and thus out of a resumed coroutine, where no caller of Play could catch it directly.
struct ShortTutorial : FtueNodePlayer {
  using FtueNodePlayer::FtueNodePlayer;
  bool fails = false;
  bool IsFtuing() const override { return true; }
  Task<> Execute() override {
    co_await UntilMoment(EFtueTriggerType::ShopMainViewOpen);
    if (fails) throw std::runtime_error("no wheel");
  }
};

TEST_F(GuidedGame, AFeaturesTutorialGivesTheBackKeyBack) {
  GameEntry::GetModule<FTUEModule>().Skip();
  Frames(60);
  // Both ways out, the quiet one and the exception, must leave the same state: the task done, and
  // no guide counted as running.
  for (const bool fails : {false, true}) {
    const Ref<SceneObject> panel = SceneObject::Create("panel");
    const Ref<ShortTutorial> tutorial = MakeRef<ShortTutorial>(panel);
    tutorial->fails = fails;
    const Task<> playing = tutorial->Play();
    // The tutorial must have reached its wait before the moment is dispatched, or it would miss it
    // and wait on.
    Frames(2);
    EXPECT_TRUE(tutorial->IsPlaying() && Guides::IsRunning());
    FTUETrigger::Dispatch(EFtueTriggerType::ShopMainViewOpen);
    Frames(2);
    EXPECT_TRUE(playing.IsDone());
    EXPECT_FALSE(tutorial->IsPlaying() || Guides::IsRunning());
  }
  const Ref<SceneObject> panel = SceneObject::Create("panel");
  const Ref<ShortTutorial> tutorial = MakeRef<ShortTutorial>(panel);
  const Task<> playing = tutorial->Play();
  // The third way out: the panel goes while the tutorial still waits. The moment it waits for is
  // not dispatched here, so the task has to end through the loss of the panel alone.
  panel->Destroy();
  Frames(2);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_FALSE(Guides::IsRunning());
}

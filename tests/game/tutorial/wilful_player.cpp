// The obedient player's sister: she presses something else, leaves in the middle, opens presents by herself, and her phone dies.
// Each guide follows her, and in the end she has heard it. WILFUL_SEED=3 lets her have other moods, WILFUL_TALKS=1 tells them.
#include <set>

#include "engine/loop/drive.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_module.h"
#include "game/home/map/map_button_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/mission_manager.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/guide_list.h"
#include "game/tutorial/obedient_player.h"
#include "game/tutorial/stage_gates.h"
#include "tests/game/monkey.h"

namespace {

// Lets a player with moods of her own meet the guides and demands that she hears each to its end
// all the same. A table tells for each test which guides are left and how far she has come; the
// game is prepared from it and saved before guiding starts. Then a seeded die picks in each step
// whether she restarts the game, goes back, presses something or obeys. After the wilful steps she
// only obeys, and the test waits for the record to hold all guides of the row. A last test
// compares the table with the list of guides.
struct Moment {
  // Must not be empty, since the first one names the test. All of them are played in one run and
  // all must be done for it to end.
  std::vector<const char*> guides;
  int level = 1;             // with all presents up to there
  const char* mission = "";  // she has come as far as this client
  const char* button = "";   // beside her at home, or in the menu, that leads to it
  DateTime day = {};         // else the first one
  // Called once the events have been generated and before the state is saved, so it may use the
  // current event, and what it gives survives a restart.
  void (*prepare)() = [] {};
};

static void Give(std::string_view id, int count) {
  GameEntry::GetModule<GamePropManager>().AddItem(id, count);
}
// There has to be a current event, which is why the preparation generates events first.
static void FinishTask() { GetTheLookModule::Get().Current()->FinishTaskForDebugging(); }
static void OpenStudio() { RoomDecoSaveData::SetPlayed(DecoGuideName::Opening); }

// Fields left out keep their defaults. A row with just a level, like 3, leaves the present of that
// level unclaimed for its guide; a row with a mission or a button gets all presents beforehand.
static const Moment moments[] = {
    {{"DirectorNode_Step1"}},
    {{"DirectorNode_Step2"}, 1, "0001"},
    {{"DirectorNode_Step3_PreProgressShop"}, 3},
    {{"DirectorNode_Step3_StarterOffer"}, 3},
    {{"DirectorNode_Step4"}, 1, "0002"},
    {{"DirectorNode_Step5_1"}, 1, "0007"},
    {{"DirectorNode_Step6", "DirectorNode_Step6_AfterShopViewClose", "DirectorNode_Step6_AnyItemRequirement"},
     1,
     "0003"},
    {{"DirectorNode_Step7"}, 6},
    {{"DirectorNode_Step9_PreOOTD"}, 7},
    {{"DirectorNode_Step9_OOTD"}, 7, "", "Challenge"},
    {{"DirectorNode_Step_CustomisationMakeup"}, 1, "0004"},
    {{"DirectorNode_Step_BoosterUpgrade"}, 1, "0021"},
    {{"DirectorNode_BreakupEquality"}, 1, "0005"},
    {{"MultiRequirement"}, 1, "0010"},
    {{"DirectorNode_Step_SelfieMission", "DirectorNode_Step_SelfieDressup"}, 1, "0281"},
    {{"DirectorNode_Step12_PreGTL"}, 9},
    {{"DirectorNode_Step_PreFashionContest"}, 11},
    {{"DirectorNode_Step_FashionWeek"}, 10},
    {{"DirectorNode_Step_Maze"}, 8},
    {{"DecoIntroTutorial", "DirectorNode_Step_RoomDecoExitGuide"}, 6, "", "Decoration", {}, &OpenStudio},
    {{"MazeGuide"}, 8, "", "Maze"},
    {{"ContestGuide", "ContestGuideVotes"}, 11, "", "Contest"},
    {{"GTL_Guide", "GTL_Guide_Claim"}, 9, "", "GTL", {}, &FinishTask},
    {{"HiddenGuide"}, 10, "", "Hidden", DateTime(2027, 1, 20, 9)},
    {{"SortingGuide"}, 10, "", "Sorting", DateTime(2027, 3, 18, 9)},
    {{"FortuneWheelGuide"}, 10, "", "FortuneWheel", DateTime(2027, 1, 29, 9)},
    {{"ZodiacGuide", "ZodiacGuideClaim"},
     10,
     "",
     "Zodiac",
     DateTime(2027, 7, 26, 9),
     [] { Give(PropID::ZodiacCoin_A, 100); }},
    {{"TopStylistGuide"}, 12, "", "TopStylist"},
    {{"ZurizadaGuide"}, 10, "", "Zurizada"},
    {{"FestivalGuide_A"}, 10, "", "Festival", DateTime(2027, 6, 17, 9)},
    {{"FestivalGuide_B"}, 10, "", "Festival", DateTime(2027, 2, 25, 9)},
    {{"FashionWeekGuide", "FashionWeekGuideClaim"},
     10,
     "",
     "FashionWeek",
     DateTime(2027, 1, 13, 9),
     [] { Give(PropID::FWButton, 16); }},
};

// GoogleTest finds this by its name and prints the guide; otherwise a failure would show the raw
// bytes of the row.
void PrintTo(const Moment& moment, std::ostream* out) { *out << moment.guides.front(); }

class WilfulPlayer : public Monkey, public testing::WithParamInterface<Moment> {
 protected:
  WilfulPlayer() {
    // Without the variable the seed is 7, so a failure comes again in the next run. Text that
    // isn't a number becomes seed 0.
    const char* seed = std::getenv("WILFUL_SEED");
    dice.Seed(seed ? std::uint64_t(std::atoi(seed)) : 7);
  }
  // The flag is static and would carry over into later tests. The destructor resets it even when a
  // test stops early.
  ~WilfulPlayer() override { MissionManager::IsSkipMissionAni = false; }

  static NewFTUESaveData& Record() { return *GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData; }
  static bool IsDone(const Moment& moment) {
    return std::ranges::all_of(moment.guides, [](const char* guide) { return Record().IsDone(guide); });
  }

  // The order matters: missions and levels first, then the day, then the events that depend on
  // both, then the record. Guiding is switched on after the save, so no guide sees a half-prepared
  // game.
  static void Begin(const Moment& moment) {
    MissionManager& missions = GameEntry::GetModule<MissionManager>();
    while (*moment.mission && !missions.Find(moment.mission)) {
      ClientMission& next = *missions.Missions().front();
      missions.Accept(next);
      missions.Finish(next, next.Config().requireScore);
    }
    StylistXpControl& levels = GameEntry::GetModule<StylistXpControl>();
    while (levels.Level() < moment.level) AddStylistPoints(10);
    // The present of a level is what its guide is about; all others are hers.
    for (int level = 2; level <= levels.Level(); ++level)
      if (level < moment.level || *moment.mission || *moment.button) levels.ClaimReward(level);
    if (moment.day != DateTime()) {
      GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
      // The clock is set before events are generated, so that those of this day come up.
      now = moment.day;
    }
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
    moment.prepare();
    for (const GuideEntry& entry : GuideEntry::All())
      if (std::ranges::find(moment.guides, entry.key) == moment.guides.end())
        Record()._completedFtues.emplace_back(entry.key);
    // Her phone may die in the very first step, and the game then opens from what was saved here.
    GameEntry::GetModule<StorageManager>().Save();
    Options().isGuided = true;
    StageGates::Follow();
    MissionManager::IsSkipMissionAni = true;
  }

  void Die() {
    // Nothing is saved at this point. She goes on with what the game has saved by itself, which is
    // what the restart is meant to test.
    Say("dies");
    OpenTheGame();
  }
  void PressAnything() {
    const std::vector<QzButton*> buttons = Reachable();
    if (buttons.empty()) return Press(Screen::Size() / 2);  // somebody speaks
    const SceneObject* any = buttons[std::size_t(dice.Range(0, int(buttons.size())))]->Owner();
    // Told before the press, because the press may destroy the button.
    Say("presses " + any->Path());
    Press(any->Rect()->WorldBounds().Center());
  }
  void GoTo(const std::string& name) {
    Say("goes to " + name);
    // A button on the map is clicked directly, wherever it lies on the screen. Only if no door has
    // this name is the menu tried, and if that fails too, nothing happens.
    for (const MapButtonView* view : Scenes::FindComponents<MapButtonView>())
      if (view->Door().name == name) return view->Owner()->GetInChildren<QzButton>()->onClick();
    if (const SceneObject* place = Drive::FindVisible("MenuView/" + name))
      Press(place->Rect()->WorldBounds().Center());
  }
  // A thing of the sorting table goes where its guide wants it.
  bool DragWhatIsAsked() {
    if (!Drive::FindVisible("FTUEUI/hand")) return false;
    for (const auto& [from, to] : {std::pair("302", "5/slot2"), std::pair("200", "4/slot0")}) {
      const SceneObject* thing = Drive::FindVisible(std::string("SortingMainPop/") + from);
      const SceneObject* slot = Drive::FindVisible(std::string("SortingMainPop/") + to);
      // Picks the move that the hand is showing. A thing more than 60 to the right of the hand
      // isn't meant: at 400 with the hand at 300 the difference is 100, and the next pair is
      // tried.
      if (!thing || !slot || (Vector2(thing->Position()) - Vector2(hand()->Position())).x > 60) continue;
      Input::Feed({.kind = InputEvent::FingerDown, .position = Vector2(thing->Position())});
      Frames(2);
      for (int step = 1; step <= 10; ++step) {
        // The finger needs frames in between to count as dragging. The thing's place is read anew
        // in each step, as it may follow the finger; the last step has the factor 1 and ends on
        // the slot in either case.
        Input::Feed(
            {.kind = InputEvent::FingerMove,
             .position = Lerp(Vector2(thing->Position()), Vector2(slot->Position()), float(step) / 10)});
        Frames(1);
      }
      Input::Feed({.kind = InputEvent::FingerUp, .position = Vector2(slot->Position())});
      Frames(30);
      return true;
    }
    return false;
  }
  static const SceneObject* hand() { return Drive::FindVisible("FTUEUI/hand"); }
  void Obey(const Moment& moment) {
    if (Drive::FindVisible("SortingMainPop") && DragWhatIsAsked()) return;
    // Counts calls in a row without a place to press. With a patience of 3 she feels alone at the
    // fourth.
    const bool isAlone = ++rested > patience;
    if (const auto place = ObedientPlayer::NextPlace(isAlone && !*moment.button)) {
      // The raycast only finds out what lies on top at this place, for the text of a failure. The
      // press goes there in any case.
      std::vector<UiHit> hits;
      EventSystem::Raycast(*place, hits);
      Say("obeys at " + (hits.empty() ? std::string("nothing") : hits.front().object->Path()));
      Press(*place);
      rested = 0;
      return;
    }
    if (!isAlone) return;
    if (Home::IsIdle() && *moment.button)
      GoTo(moment.button);
    else if (dice.Range(0, 4) == 0)
      PressAnything();  // somebody asks whether she really wants to leave
    else
      Input::Feed({.kind = InputEvent::Back});
    rested = 0;
  }
  // The last deed is kept even when nothing is printed, because a failed test names it.
  void Say(const std::string& what) {
    if (std::getenv("WILFUL_TALKS")) std::printf("%s\n", what.c_str());
    last = what;
  }

  std::string last;
  int rested = 0, patience = 3;  // steps without a word
};

// The names have to differ within the suite, so two rows must not begin with the same guide.
std::string NameOf(const testing::TestParamInfo<Moment>& info) { return info.param.guides.front(); }
INSTANTIATE_TEST_SUITE_P(Guides, WilfulPlayer, testing::ValuesIn(moments), NameOf);

TEST_P(WilfulPlayer, HearsEachGuideToItsEnd) {
  const Moment& moment = GetParam();
  constexpr int wilful = 60, patient = 600;  // steps; in the end she does as she is told
  Begin(moment);
  // Errors of the preparation are not held against the guides.
  log.messages.clear();
  for (int step = 0; step < wilful + patient && !IsDone(moment); ++step) {
    Frames(40);
    // The clock moves one second per step, however many frames have passed: at most 660 seconds,
    // or eleven minutes, in the whole test.
    now = now.AddSeconds(1);
    // From here on she waits up to 20 steps before leaving, so that slow passages of a guide
    // aren't cut off.
    if (step == wilful) patience = 20;
    // Of the twelve values 0 to 11, one restarts the game, one goes back, two press anything and
    // eight obey. The fixed 12 afterwards always obeys.
    const int mood = step < wilful ? dice.Range(0, 12) : 12;
    if (mood == 0)
      Die();
    else if (mood == 1)
      Say("goes back"), Input::Feed({.kind = InputEvent::Back});
    else if (mood < 4)
      PressAnything();
    else
      Obey(moment);
  }
  for (const char* guide : moment.guides)
    EXPECT_TRUE(Record().IsDone(guide)) << guide << ", after she " << last;
  // Reaching the end isn't enough: an error or exception on the way fails the test too, unless it
  // was marked as expected.
  for (const LogMessage& message : log.messages)
    if (!message.isExpected && (message.kind == LogKind::Error || message.kind == LogKind::Exception))
      ADD_FAILURE() << message.text;
}

// Whoever adds a guide lets her meet it.
TEST(WilfulPlayers, MeetEveryGuide) {
  // These three count as met although no row plays them; the remarks say where they would come.
  std::set<std::string_view> met = {"SortingGuideBehind",          // on the second table
                                    "DecoStudioUnlockTutorial",    // with the second studio
                                    "DecoStudioSetMainTutorial"};  // in one that isn't her home
  for (const Moment& moment : moments) met.insert(moment.guides.begin(), moment.guides.end());
  // An entry may be missing from the table only if there is no guide to play for it.
  for (const GuideEntry& entry : GuideEntry::All())
    EXPECT_TRUE(met.contains(entry.key) || !Guide::Find(entry.key)) << entry.key;
}

}  // namespace

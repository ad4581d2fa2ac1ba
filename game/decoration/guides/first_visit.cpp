// Her own studios: on the first visit she puts up the plant that Noor has brought, and back home she hears where the studio is. When a
// second one opens, she learns to move.
#include <optional>

#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "game/common/home.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/button_item.h"
#include "game/decoration/room_deco_module.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

static bool WasPlayed(const char* guide) { return RoomDecoSaveData::Read().WasPlayed(guide); }

static const char* const studio = "DecoMainView";

// The hand leads there once. If she leaves before it is furnished, she hears the rest at her next visit.
static bool IsFirstDue() {
  // Two ways in: the studios are open on the screen, or she is idle at home and hasn't been led
  // there yet. FurnishFirst notes Menu as soon as the view is open, which closes the second way.
  return GameEntry::GetModule<RoomDecoModule>().IsIntroduced() &&
         (FTUEUI::FindThing(studio) || (Home::IsIdle() && !WasPlayed(DecoGuideName::Menu)));
}
// StudioVisit::CloseSheet notes this once any piece stands in the studio, so a guide that breaks
// off earlier can come again.
static bool IsFirstPast() { return WasPlayed(DecoGuideName::FirstPiece); }

// Among those that are hers already.
static std::string CellOfGift() {
  // Tries piece[1], piece[2] and so on until one holds the gift or there are no more cells. A gift
  // in the third cell gives "RoomDecoSelectionUI/piece[3]"; if it isn't found, the bare name is
  // returned. The cells must have been filled by Show before, as Piece() is null until then.
  const std::string gift = RoomDecoModule::FirstPiece();
  const std::string cells = "RoomDecoSelectionUI/piece";
  for (int i = 1;; ++i) {
    const std::string cell = Format("{0}[{1}]", cells, i);
    const SceneObject* found = FTUEUI::FindThing(cell);
    if (!found) return cells;
    if (found->Get<DecoButtonItem>()->Piece()->row->id == gift) return cell;
  }
}

// WelcomeKeys waits while isGreeted is set. The destructor clears it on every way out of
// FurnishFirst, so a guide that breaks off doesn't hold the keys back.
class Greeting {  // for as long as it lives, her first keys wait
 public:
  Greeting() { GameEntry::GetModule<RoomDecoModule>().isGreeted = true; }
  // A copy would clear the flag at its own end, while the first one still lives.
  Greeting(const Greeting&) = delete;
  ~Greeting() { GameEntry::GetModule<RoomDecoModule>().isGreeted = false; }
};

static Task<> FurnishFirst(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial Room Decoration"};
  constexpr float untilKeysHaveRisen = 90;  // she takes the first ones, and sees what they open
  // Asked before the view opens, since WelcomeKeys notes FirstKeys during the visit. The greeting
  // has to stand by then too: WelcomeKeys looks for it only once, and without it goes straight on
  // to the keys.
  const bool isNew = !WasPlayed(DecoGuideName::FirstKeys);
  std::optional<Greeting> greeting;
  if (isNew) greeting.emplace();
  if (!FTUEUI::FindThing(studio)) {
    co_await screen.Point("MenuView/Decoration");
    told(5);
    co_await screen.Until(studio);
  }
  RoomDecoSaveData::SetPlayed(DecoGuideName::Menu);
  screen.StayOn(FTUEUI::FindThing(studio));
  if (isNew && co_await screen.Until("DecoMainView/root")) {  // of a sign
    int step = 6;
    for (const char* words : {"txt_FTUE_RoomDeco_001", "txt_FTUE_RoomDeco_002", "txt_FTUE_RoomDeco_003"}) {
      // Asked for anew at each line, as she may have left meanwhile. The lines report steps 6, 7
      // and 8; the signs are still during the first and hop during the other two.
      if (StudioVisit* visit = StudioVisit::Current()) visit->CallWithSigns(step > 6);  // she speaks of them
      co_await screen.Say(words);
      told(step++);
    }
    if (StudioVisit* visit = StudioVisit::Current()) visit->CallWithSigns(false);
  }
  // Has to come before the next wait: the visit starts browsing only after WelcomeKeys, which in
  // turn waits for this.
  greeting.reset();
  if (!co_await screen.Until("DecoMainView/_selectStudioRoot", untilKeysHaveRisen)) co_return;
  // Without an open place to point at, the guide ends here. FirstPiece isn't noted yet, so it
  // stays due.
  const DecoPlacement* place = GameEntry::GetModule<RoomDecoModule>().keys.GuidePlacement();
  if (!place || !place->IsOpen()) co_return;
  told(13);
  co_await screen.Point("placement_" + place->row->id + "/button", "txt_FTUE_RoomDeco_006");
  told(14);
  if (!co_await screen.Until("RoomDecoSelectionUI/piece")) co_return;
  told(15);  // its kind is open already
  // Pointed at by what it holds, not by a fixed number, since the gift may stand in any cell.
  co_await screen.Point(CellOfGift(), "txt_FTUE_RoomDeco_007");
  told(16);
  co_await screen.Point("RoomDecoSelectionUI/_closeButton", "txt_FTUE_RoomDeco_008");
  told(17);
  // Closing the sheet runs the news first, so what she hears next waits until the view is back.
  if (!co_await screen.Until("DecoMainView/_selectStudioRoot")) co_return;
  co_await screen.Say("txt_FTUE_RoomDeco_004", "DecoMainView/progress");
  // The step numbers don't follow the order of the scene: 9 is sent between 17 and 18.
  told(9);
  co_await screen.Say("txt_FTUE_RoomDeco_009_01", "DecoMainView/_selectStudioRoot");
  told(18);
  co_await screen.Say("txt_FTUE_RoomDeco_009_02", "DecoMainView/_decoPassiveIncomeRootUI");
  told(19);
  co_await screen.Say("txt_FTUE_RoomDeco_010", "DecoMainView/_decoSeProgress");
}
EVENT_GUIDE("DecoIntroTutorial", IsFirstDue, IsFirstPast, FurnishFirst)

static const DecoStudio* NewHome() {  // the newest, if she lives in another one
  const DecoStudio* newest = GameEntry::GetModule<RoomDecoModule>().keys.GuideStudio();
  // Reveal marks a studio FullyUnlocked when she is about to enter it, so one whose opening she
  // hasn't been shown yet gives null here.
  return newest && newest->Status() == DecoUnlockStatus::FullyUnlocked && !newest->IsMain() ? newest
                                                                                            : nullptr;
}
static bool IsSecondDue() { return NewHome() && FTUEUI::FindThing("DecoMainView/_selectStudioRoot"); }
static bool IsSecondPast() { return WasPlayed(DecoGuideName::NewStudio); }

static Task<> LearnToMove(FTUEUI& screen) {
  constexpr StepReport told{"Tutorial unlock room"};
  // Built once at the start: when she makes this studio her home below, NewHome no longer gives
  // it.
  const std::string house = "DecoMainView/" + NewHome()->row->id;
  screen.StayOn(FTUEUI::FindThing(studio));
  told(1);
  co_await screen.Say("txt_FTUE_RoomDeco_012", house);
  told(2);
  told(3);
  co_await screen.Say("txt_FTUE_RoomDeco_013", "DecoMainView/_selectStudioRoot");
  told(4);
  co_await screen.Point(house + "/_setMainButton", "txt_FTUE_RoomDeco_017");
  // Noted only after she has been led to the button; if she breaks off before, the guide is due
  // again.
  RoomDecoSaveData::SetPlayed(DecoGuideName::NewStudio);
  told(5);
  co_await screen.Say("txt_FTUE_RoomDeco_018");
  told(6);
  co_await screen.Say("txt_FTUE_RoomDeco_014");
  told(7);
}
[[maybe_unused]] static const bool isMoveRegistered =
    Registry<Guide>::Add({DecoGuideName::NewStudio, IsSecondDue, IsSecondPast, LearnToMove, true});

// Later she visits a studio that isn't her home: she hears once how to change that.
static bool IsHomeDue() {
  const StudioVisit* visit = StudioVisit::Current();
  // A browsing visit has a camera, and Begin makes that only once there is a studio, so Studio()
  // isn't null after this test.
  return WasPlayed(DecoGuideName::NewStudio) && visit && visit->IsBrowsing() && !visit->Studio()->IsMain() &&
         FTUEUI::FindThing("DecoMainView/" + visit->Studio()->row->id + "/_setMainButton");
}
static bool IsHomePast() { return WasPlayed(DecoGuideName::Home); }

static Task<> TellOfHome(FTUEUI& screen) {
  screen.StayOn(FTUEUI::FindThing(studio));
  // Noted before the words, unlike in LearnToMove: she hears it once, even if she leaves in the
  // middle.
  RoomDecoSaveData::SetPlayed(DecoGuideName::Home);
  co_await screen.Say("txt_FTUE_RoomDeco_016",
                      "DecoMainView/" + StudioVisit::Current()->Studio()->row->id + "/_setMainButton");
}
[[maybe_unused]] static const bool isHomeRegistered =
    Registry<Guide>::Add({DecoGuideName::Home, IsHomeDue, IsHomePast, TellOfHome, true});

static bool IsHomeAgain() {
  // Waits for the popups too, so that the words don't come up among them.
  return Home::IsIdle() && !HomePopups::IsRunning() && WasPlayed(DecoGuideName::FirstPiece);
}
static bool IsNeverPast() { return false; }

static Task<> ShowWayBack(FTUEUI& screen) {
  co_await screen.Say("txt_FTUE_RoomDeco_011", "MenuView/Decoration");
  StepReport{"Tutorial Room Decoration"}(20);
}
[[maybe_unused]] static const bool isWayRegistered =
    Registry<Guide>::Add({"DirectorNode_Step_RoomDecoExitGuide", IsHomeAgain, IsNeverPast, ShowWayBack});

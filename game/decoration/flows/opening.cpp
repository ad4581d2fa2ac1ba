// The studios open: a client comes with a parcel, and from then on the player's room at home is one that she furnishes herself. It
// comes with the level, or for whoever has that already as soon as she is home.
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "game/characters/role/role_factory.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/home_popups.h"
#include "game/common/menu_places.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room/home_studio.h"
#include "game/decoration/room_deco_module.h"
#include "game/missions/client_mission_config.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/results/mission_ground.h"
#include "game/tutorial/step_reports.h"

constexpr StepReport told{"Tutorial Room Decoration"};

static Task<PopupShowResult> OpenParcel() { return HomePopups::UntilClosed("ui/FTUERewardsPopup_RoomDeco"); }

// Between her hands, until it is opened.
static Ref<SceneObject> GiveParcel(const Role& visitor) {
  // Null when the parcel can't be made; MeetVisitor checks for that before it destroys it. It
  // takes over her layer, children included, so that both are drawn alike.
  const Ref<SceneObject> parcel = Instantiate("attachments/parcel", visitor.Owner());
  if (parcel) parcel->SetLayerWithChildren(visitor.Owner()->layer);
  return parcel;
}

// Plays the scene and returns the result of the parcel's popup. What happens between Cover and
// Uncover is unseen: the guest loads, both take their places and their first animations begin.
static Task<PopupShowResult> MeetVisitor() {
  co_await Stage::Current()->Cover();
  const ClientData* client = GameEntry::GetModule<ClientManager>().GetClient(RoomDecoModule::FirstGuest());
  const Guest guest(co_await RoleFactory::Create(client ? client->config->clientRes : ""));
  const Ref<Role> visitor = guest.role;
  // The stage may have gone while the guest was loading, so it is asked for again. Without guest
  // or stage the parcel still opens, but any cover has to come off first.
  if (!visitor || !Stage::Current()) {
    if (Stage::Current()) Stage::Current()->Uncover();
    co_return co_await OpenParcel();
  }
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters beside them
  const Ref<Role> player = Home::Player();
  const auto talk = [&](const char* dialogue) {
    return DialogPlayControl::Play(
        {.dialogId = dialogue, .leftRole = player, .rightRole = visitor, .canSkip = false});
  };
  MissionGround::Prepare({.backgroundImage = "airystudio"});
  Stage::Current()->Enter(Stage::Client, visitor);
  Stage::Current()->Enter(Stage::Adviser, player);
  Stage::Current()->Show(Stage::Client, true);
  if (player) player->Play("talk_idle", 0);
  visitor->Play("carry", 0);
  const Ref<SceneObject> parcel = GiveParcel(*visitor);
  Stage::Current()->Look("dialog_right1", true);
  Stage::Current()->Uncover();
  co_await CutScenes::Play("bring_parcel");
  co_await talk("RD0002");
  told(2);
  const PopupShowResult result = co_await OpenParcel();
  if (parcel) parcel->Destroy();
  if (visitor) visitor->Play("talk_idle", 0);
  // Whether she has taken it is read from the module, not from the popup's result. Until she has,
  // the second dialogue and step 4 are left out.
  if (GameEntry::GetModule<RoomDecoModule>().IsIntroduced()) {
    co_await talk("RD0003");
    told(4);
  }
  // Asked for again after the awaits above. It is still covered on return: ShowNewHome uncovers it
  // once there is a new room to show.
  if (Stage* stage = Stage::Current()) {
    co_await stage->Cover();
    CutScenes::Clear();
    if (player) stage->Enter(Stage::Player, player);
  }
  co_return result;
}

static Task<> ShowNewHome() {
  const Ref<HomeStudio> home = HomeStudio::Current();
  if (!home) co_return;
  const Ref<Stage> stage = Stage::Current();
  co_await stage->Cover();
  // Ended waits without passing a failure on, so the cover comes off even when the room can't be
  // shown.
  co_await home->ShowHome().Ended();
  if (stage) stage->Uncover();
}

static Task<PopupShowResult> BringPlant() {
  const RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  if (!studios.IsOpen() || studios.IsIntroduced()) co_return PopupShowResult::NotShow;
  // Home::Leave is called only when there is a stage. If either says no, the popup opens alone and
  // Home::Enter is left out below.
  const bool comes = Stage::Current() && Home::Leave();
  const Task<PopupShowResult> visit = comes ? MeetVisitor() : OpenParcel();
  // A visit that failed must still bring her home, so its failure stops here and the last line
  // turns it into PopupShowResult::Ended.
  co_await visit.Ended();
  if (studios.IsIntroduced()) co_await ShowNewHome();  // else she hasn't taken it yet: it comes again
  if (comes) co_await Home::Enter(TriggerTiming::None);
  if (studios.IsIntroduced()) MenuPlaces::OnChanged();
  co_return visit.Status() == TaskStatus::Succeeded ? visit.Result() : PopupShowResult::Ended;
}
HOME_POPUP("RoomDecoration", BringPlant)

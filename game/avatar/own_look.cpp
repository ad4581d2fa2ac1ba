/*
 * Lets the player change her own look, starting from a tap on her figure at home. Each new figure
 * gets a tap target, whose handler starts Change(); that dresses a copy in Dress() and takes over
 * its look only when it was submitted. The single OwnLook registers itself in Current(), where
 * LookInvitation asks whether to point the player to all this.
 */
#include "game/avatar/own_look.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "game/avatar/avatar_picture.h"
#include "game/avatar/look_events.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role_factory.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/deeds.h"
#include "game/common/dressup.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/stage/stage.h"
#include "game/common/stage/tap_target.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(OwnLook)

static Ref<OwnLook>& Current() {
  static Ref<OwnLook> current;
  return current;
}

void OwnLook::OnCreated() {
  Current() = this;
  // Counts down with each client's mission. It starts at 0 and may fall below, which is why
  // IsDue() asks for <= 0.
  GlobalEvent::AddEvent(EEventMisType::CompleteClientMission, this,
                        [this](const Arguments&) { --clientsUntilInvitation_; });
  GlobalEvent::AddEvent<&OwnLook::AnswerTaps>("OnPlayerChange", this);
  GlobalEvent::AddEvent("OnPlayerChange", this, [](const Arguments&) { AvatarPicture::Capture().Forget(); });
}

bool OwnLook::IsOpen() const {
  return isAlwaysOpen ||
         GameEntry::GetModule<StylistXpControl>().Level() >= GeneralDataMgr::GetInt("OwnLook_Level");
}

void OwnLook::AnswerTaps() {
  SceneObject* herself = Home::Player() ? Home::Player()->Owner() : nullptr;
  // A figure that has a tap target is ready; a second one would start Change() twice for one tap.
  if (!herself || herself->Get<TapTarget>()) return;
  Collider* body = herself->Add<Collider>();
  body->shape = ColliderShape::Capsule;
  body->center = {0, 0.85f, 0};
  body->size = {0.6f, 2, 0.6f};
  herself->Add<TapTarget>()->onTap.Add(this, [this] {
    // Asked at each tap and not when the target is added, so reaching the level takes effect at
    // once.
    if (!IsOpen() || !Home::IsIdle()) return;  // or she would go while a client comes
    SendUIInteraction("avatar", "avatar", "Avatar-click");
    Change().Forget();
  });
}

Task<> OwnLook::Change() {
  const Ref<Role> herself = Home::Player();
  if (!herself || !Home::Leave()) co_return;
  // Taken before anything changes, as the look to compare with in Send().
  const LookEvents events(*herself);
  // Started here and awaited only after the cutscene, so the walk hides the time that the copy
  // takes.
  const Task<Ref<Role>> copying = RoleFactory::Copy(herself);  // while she walks
  {
    // Holds touches back until the stage is covered; it must end before the dress-up, which needs
    // them.
    const TouchLock lock("OwnLook");
    co_await CutScenes::Play("avatar_walk_to_dressup");
    if (!Stage::Current()) co_return;
    co_await Stage::Current()->Cover();
    CutScenes::Clear();
  }
  const Ref<Role> copy = co_await copying;
  const bool isChanged = copy && co_await Dress(copy);
  if (!Stage::Current()) co_return;  // the game has ended meanwhile
  if (!copy) LogError("The player can't be dressed: no copy of her could be made");
  co_await Stage::Current()->Cover();
  // Only a submitted look gets here. It is saved before DressPlayer(), which is given no look of
  // its own.
  if (isChanged && copy) {
    wasUsed_ = true;
    events.Send(*copy);
    AvatarDressData::Save(*copy);
    co_await Home::DressPlayer();
  }
  // The copy goes in either case, behind the cover, after its look has been read.
  RoleFactory::Delete(copy);
  // Not awaited, so that entering goes on while the cutscene of her return plays.
  Home::Enter(TriggerTiming::None).Forget();
  co_await CutScenes::Play("avatar_return_home");
  CutScenes::Clear();
  co_await Home::Welcome(isChanged ? TriggerTiming::MissionComplete : TriggerTiming::MissionExit);
}

Task<bool> OwnLook::Dress(Ref<Role> copy) {
  // What she wears on arrival becomes the copy's defaults.
  copy->SetDefaults(copy->Look().Ids());
  Stage& stage = *Stage::Current();
  stage.Enter(Stage::Client, copy);
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Look("dressing", true);
  stage.Uncover();
  const DressupResult look = co_await Dressup::Open({
      .mode = "AvatarCustomization",
      .title = GameMultilingualModule::GetLocalizationText("txt_AvatarCustomization_GeneralContent_002"),
      .requirements = {{}},  // anything
      .role = copy,
      .isHerself = true,
      .tellsLeaving = true,
  });
  co_return look.isSubmitted;
}

// Due when the look can be changed, no change has been saved since the start and enough clients
// were served. After MarkShown() sets 3, three completed missions bring it to 0 and it is due
// again.
bool LookInvitation::IsDue() {
  const OwnLook* look = Current().Get();
  return look && look->IsOpen() && !look->wasUsed_ && look->clientsUntilInvitation_ <= 0;
}
// Needs a living OwnLook, so call it only after IsDue() has returned true.
void LookInvitation::MarkShown() { Current()->clientsUntilInvitation_ = 3; }

/*
 * Creates a character asynchronously, then draws his portrait into the neighbouring picture at
 * most twenty times a second, and deletes him when the component is destroyed.
 */
#include "game/events/contest/contest_boy_role.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_portrait.h"

REGISTER_TYPE(ContestBoyRole)

void ContestBoyRole::OnStart() { Come().Forget(); }

Task<> ContestBoyRole::Come() {
  const Ref<ContestBoyRole> self = this;
  const Ref<Role> himself = co_await RoleFactory::Create("nico");
  // If the component went away while he was being made, OnDestroyed never knew of him, so he has
  // to be deleted here or he would be left behind.
  if (!self || IsDying()) co_return RoleFactory::Delete(himself);
  himself_ = himself;
  if (himself_) himself_->Play("plead", 0);
}

// As often as a phone's camera looks.
void ContestBoyRole::OnLateUpdate() {
  constexpr float apart = 1.0f / 20;
  untilPicture_ -= FrameClock::Current().delta;
  if (!himself_ || untilPicture_ > 0) return;
  untilPicture_ = apart;
  Owner()->Get<Picture2D>()->texture =
      DrawPortrait(*himself_, {.middle = 1.26f, .half = 0.42f, .turn = 0, .width = 640, .height = 640});
}

void ContestBoyRole::OnDestroyed() { RoleFactory::Delete(himself_); }

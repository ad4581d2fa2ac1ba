/*
 * Places people under three roots, shows the room that belongs to the current view, and fades a
 * cover over changes. Look finds a view by name and passes it to the camera, which also answers
 * LooksAt. Cover is to be awaited before people or rooms change; Uncover returns at once and hides
 * the cover when its fade ends.
 */
#include "game/common/stage/stage.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/space/room_renderer.h"
#include "game/common/dressup_switches.h"

REGISTER_TYPE(Stage)

static Ref<Stage>& TheStage() {
  static Ref<Stage> stage;
  return stage;
}
Stage* Stage::Current() { return TheStage().Get(); }
void Stage::OnCreated() { TheStage() = this; }

void Stage::Enter(Place place, const Ref<Role>& role) {
  // Stored before the null check, so entering null empties the place.
  people_[place] = role;
  if (!role) return;
  role->Owner()->SetParent(Root(place), Reparent::Reset);
  role->Owner()->SetLayerWithChildren(Root(place)->layer);
  if (GroundShadow* shadow = Root(place)->GetInChildren<GroundShadow>()) shadow->follows = role->Owner();
}

void Stage::Show(Place place, bool isShown) { Root(place)->SetActive(isShown); }

void Stage::ShowShadows(bool areShown) {
  for (const Place place : {Player, Client, Adviser})
    if (GroundShadow* shadow = Root(place)->GetInChildren<GroundShadow>(true)) shadow->SetEnabled(areShown);
}

void Stage::Look(std::string_view name, bool atOnce) {
  SceneObject* found = views->Find(name);
  const StageView* view = found ? found->Get<StageView>() : nullptr;
  if (!view) {
    LogWarning("The stage has no view {0}", name);
    return;
  }
  if (GameDebugDressup::DisableCamera) return;
  for (const Ref<SceneObject>& room : rooms->Children()) room->SetActive(room.Get() == view->room.Get());
  eye->Look(*view, atOnce);
}

Task<> Stage::Cover() {
  cover->SetActive(true);
  // A fade left over from Uncover would work against this one and switch the cover off at its end.
  Tween::CancelAll(cover.Get());
  Tween::Fade(cover.Get(), 1, 0.25f);
  // Slightly longer than the fade, so the caller goes on behind a full cover.
  co_await Seconds(0.27f);
}

void Stage::Uncover() {
  Tween::CancelAll(cover.Get());
  Tween::Fade(cover.Get(), 0, 0.35f).OnDone([this] { cover->SetActive(false); });
}

std::string_view Stage::LooksAt() const {
  const StageView* view = eye ? eye->View() : nullptr;
  return view ? std::string_view(view->Owner()->name) : std::string_view();
}

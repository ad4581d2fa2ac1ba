/*
 * Stands the competitors side by side along x on the client stage and moves the eye over them.
 * Places are not stored: PlaceOf works them out from the order of the list and from who is Out,
 * and Enter, Focus and LookAt rely on it to agree. Open comes first, because it keeps that list;
 * BringTogether sets two figures around wherever the view is then; Close puts the figures back and
 * destroys the scene. All motion is by tweens, while the coroutines just wait as long as those
 * should take.
 */
#include "game/events/top_stylist/top_stylist_battle_scene.h"

#include <algorithm>
#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/space/room_renderer.h"
#include "engine/ui/canvas.h"
#include "game/common/stage/stage.h"

REGISTER_TYPE(TopStylistBattleScene)

static StageView* View() { return Stage::Current() ? Stage::Current()->eye->Live() : nullptr; }

// Needs a current stage with a live view, and at least one competitor, as the first becomes the
// focus. If the template can't be made, null comes back before the stage has been touched.
Ref<TopStylistBattleScene> TopStylistBattleScene::Open(TopStylists all) {
  Stage& stage = *Stage::Current();
  const Ref<TopStylistBattleScene> scene =
      Instantiate<TopStylistBattleScene>("ui/top_stylist/TopStylistBattleScene", stage.clientRoot.Get());
  if (!scene) return nullptr;
  scene->Owner()->SetLayerWithChildren(stage.clientRoot->layer);
  scene->all_ = std::move(all);
  // Set directly, so onFocus is not raised for the one who is in sight from the start.
  scene->focus_ = scene->all_.front();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Look("topStylist", true);
  const Vector3 eye = View()->Owner()->Position();
  View()->Owner()->SetPosition({scene->PlaceOf(*scene->focus_), eye.y, eye.z});
  return scene;
}

float TopStylistBattleScene::PlaceOf(const TopStylistCompetitor& one) const {
  int after = 0;
  bool isPast = false;
  for (const Ref<TopStylistCompetitor>& each : all_) {
    // Tested before the flag is set in the next line, or she would count herself and nobody would
    // stand at 0.
    if (isPast && each->status != TopStylistCompetitor::Out) ++after;
    isPast |= each.Get() == &one;
  }
  return -spacing * float(after);
}

void TopStylistBattleScene::Enter(const Ref<TopStylistCompetitor>& one) {
  if (!one->role || one->status == TopStylistCompetitor::Out) return;
  SceneObject* const root = Stage::Current()->clientRoot.Get();
  SceneObject& figure = *one->role->Owner();
  figure.SetParent(root, Reparent::Reset);
  figure.SetLayerWithChildren(root->layer);
  figure.SetLocalPosition({PlaceOf(*one), 0, 0});
  figure.SetActive(true);
  one->role->Play("OOTD_standby", 0);
  for (const Ref<GroundShadow>& shadow : shadows) {
    // Passes over shadows that follow somebody else; the first that is free or already hers will
    // do.
    if (shadow->follows && shadow->follows.Get() != &figure) continue;
    shadow->follows = &figure;
    break;
  }
}

void TopStylistBattleScene::Pose(const TopStylistCompetitor& one) {
  // There is no pose 7, hence the table: index 6 gives 8 and plays OOTD_pose08. Its length must
  // match the 11 that poses_ is made with.
  constexpr int numbers[] = {1, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12};
  if (one.role) one.role->Play(Format("OOTD_pose{0:00}", numbers[poses_.RandomId()]), 0.25f);
}

// Whoever is nearest to the middle of the view.
void TopStylistBattleScene::Focus() {
  // Runs at each step of LookAt's glide, so onFocus also comes for those the view passes. From
  // -4.5 towards -1.5 the one at -3 gets it once the eye is beyond -3.75. At equal distance the
  // earlier in the list stays.
  const StageView* view = View();
  if (!view) return;
  const float middle = view->Owner()->Position().x;
  Ref<TopStylistCompetitor> nearest;
  for (const Ref<TopStylistCompetitor>& one : all_) {
    if (one->status == TopStylistCompetitor::Out) continue;
    if (!nearest || std::abs(PlaceOf(*one) - middle) < std::abs(PlaceOf(*nearest) - middle)) nearest = one;
  }
  if (!nearest || nearest == focus_) return;
  // Stored before the event, so a handler that leads back here doesn't raise it again for the same
  // one.
  focus_ = nearest;
  onFocus(nearest);
}

Task<> TopStylistBattleScene::LookAt(Ref<TopStylistCompetitor> one, float seconds) {
  const Ref<TopStylistBattleScene> self = this;
  StageView* const view = View();
  if (!view) co_return;
  const Vector3 from = view->Owner()->Position();
  const Vector3 to{PlaceOf(*one), from.y, from.z};
  const Ref<SceneObject> eye = view->Owner();
  // Two glides would pull the eye to different places. This also stops the change of tall, foot
  // and covered from BringTogether, as that tween runs on the same object.
  Tween::CancelAll(eye.Get());
  Tween::Value(eye.Get(), from, to, seconds, [self, eye](Vector3 place) {
    eye->SetPosition(place);
    if (self) self->Focus();
  }).Easing(Ease::SineInOut);
  // Waits by time and not for the tween, so a glide that another LookAt cancels still takes its
  // full seconds here.
  co_await Seconds(seconds);
}

Task<> TopStylistBattleScene::BringTogether(Ref<TopStylistCompetitor> left, Ref<TopStylistCompetitor> right,
                                            float seconds) {
  StageView* const view = View();
  if (!view) co_return;
  // The pair meets around the x where the eye is now, so a glide should have ended before.
  const float middle = view->Owner()->Position().x;
  // On her step there is room for one: they come down, and stand before it.
  const auto come = [&](const Ref<TopStylistCompetitor>& one, float side) {
    if (!one->role) return;
    SceneObject* const figure = one->role->Owner();
    const Vector3 from = figure->Position();
    // Half the spacing to either side: with 0.7 they end 0.35 left and right of the middle.
    const Vector3 to{middle + side * pairSpacing / 2, from.y - stepHeight, from.z + beforeStep};
    Tween::CancelAll(figure);
    Tween::Value(figure, 0, 1, seconds, [figure, from, to](float way) {
      // Stays 0 for the first half of the way, then grows to 1: at 0.75 she is half down. Sinking
      // from the start would take her feet through the step.
      const float down = std::max(0.0f, 2 * way - 1);  // beyond its edge
      figure->SetPosition(
          {std::lerp(from.x, to.x, way), std::lerp(from.y, to.y, down), std::lerp(from.z, to.z, way)});
    }).Easing(Ease::CubicInOut);
  };
  come(left, 1);  // to the viewer's left is +x
  come(right, -1);
  // Both fit above their cards; on narrow phones the view steps back for that.
  const Vector2 screen = Canvas::AuthoredScreenSize();
  // Above the cards screen.y - cards units are free, and the pair's width has to fit at that
  // ratio. On 750 by 1600 units 1.8 * 1200 / 750 gives 2.88, more than 2.75, so the view widens;
  // on 750 by 1334 it is 2.24 and pairTall holds.
  const float tall = std::max(pairTall, pairWidth * (screen.y - cards) / screen.x);
  // The vectors are no places here: they carry tall, foot and covered, in this order, through one
  // tween.
  const auto turn = [live = Ref<StageView>(view), from = Vector3{view->tall, view->foot, view->covered},
                     to = Vector3{tall, pairFoot, cards}](float way) {
    live->tall = std::lerp(from.x, to.x, way);
    live->foot = std::lerp(from.y, to.y, way);
    live->covered = std::lerp(from.z, to.z, way);
  };
  Tween::Value(view->Owner(), 0, 1, seconds, turn).Easing(Ease::SineInOut);
  co_await Seconds(seconds);
}

void TopStylistBattleScene::Close() {
  for (const Ref<TopStylistCompetitor>& one : all_) {
    if (!one->role) continue;
    SceneObject& figure = *one->role->Owner();
    // Before the reset, or a tween that still runs would move her away again.
    Tween::CancelAll(&figure);
    figure.SetLocalPosition({});
    figure.SetLocalRotation({});
    figure.SetActive(one->isPlayer);
  }
  // The figures hang on the client root and not on this object, so they outlive it; the player's
  // is the one left active.
  Owner()->Destroy();
}

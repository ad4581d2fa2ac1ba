/*
 * Brings a figure onto the stage and lets buttons and gestures act on it. OnCreated ties up the
 * buttons; OnStage starts the gestures, the marker events and the loading of the figure; OnDispose
 * clears up after them. The buttons work before the figure has arrived, so the handlers that use
 * figure_ check it first. The coroutines hold a Ref to the panel and look at it after a wait,
 * before they touch a member.
 */
#include "game/gallery/gallery_3d.h"

#include <array>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "engine/scene/camera.h"
#include "engine/space/light.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_factory.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/cutscene/play_clip_additive.h"
#include "game/common/pieces/piece_preview.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/core/device/input_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(Gallery3D)

static constexpr std::array poses{"standby", "laugh", "hope", "twirl"};
static constexpr std::array pairs{"Shoes_SatinPump", "Shoes_KneeBoot", "Shoes_FluffyMule"};

void Gallery3D::OnCreated() {
  const auto looks = [this](const Ref<QzButton>& button, const char* view) {
    // The stage is looked up at the tap, not here, where there may be none yet.
    button->onClick.Add(this, [view] { Stage::Current()->Look(view); });
  };
  looks(whole, "tryOnOpen");
  looks(shoes, "tryOnFeet");
  looks(face, "tryOnHead");
  light->onClick.Add<&Gallery3D::TurnLight>(this);
  pose->onClick.Add<&Gallery3D::NextPose>(this);
  clothes->onClick.Add(this, [this] { ChangeShoes().Forget(); });
  play->onClick.Add<&Gallery3D::PlayCutScene>(this);
}

void Gallery3D::OnStage(Stage& stage) {
  stage.Look("tryOnOpen", true);
  light_ = stage.Owner()->GetInChildren<Light>()->Owner();
  InputModule::ListenGesture<&Gallery3D::OnDrag>(this);
  InputModule::ListenGesture<&Gallery3D::OnTapped>(this);
  GlobalEvent::AddEvent("GalleryHalf", this, [this](const Arguments&) { half->SetActive(true); });
  GlobalEvent::AddEvent("GalleryEnded", this, [this](const Arguments&) { ended->SetActive(true); });
  BringFigure().Forget();
}

Task<> Gallery3D::BringFigure() {
  const Ref<Gallery3D> self = this;
  const Ref<Role> figure = co_await RoleFactory::Create("mila");
  if (!figure) co_return;
  // The panel or the stage may have gone during the wait. figure_ doesn't hold the role yet, so
  // OnDispose can't delete it and it has to happen here.
  if (!self || IsDying() || !Stage::Current()) {
    RoleFactory::Delete(figure);
    co_return;
  }
  figure_ = figure;
  figure->Owner()->name = "figure";
  // OnTapped sends its ray against this capsule.
  const Ref<Collider> body = figure->Owner()->Add<Collider>();
  body->shape = ColliderShape::Capsule;
  body->center = {0, 0.85f, 0};
  body->size = {0.6f, 1.8f, 0.6f};
  Stage::Current()->Enter(Stage::Client, figure);
  Stage::Current()->Show(Stage::Client, true);
  figure->Play("standby");
  co_await ChangeShoes();
}

void Gallery3D::OnDispose() {
  // light_ is set only in OnStage, so it tells whether there is anything to undo. A panel that
  // closes before its stage came skips all of this.
  if (light_) {
    InputModule::UnListenGesture<&Gallery3D::OnTapped>(this);
    InputModule::UnListenGesture<&Gallery3D::OnDrag>(this);
    // A turn still running would write over the rotation that is set back on the next line. The
    // light hangs under the stage, not under this panel.
    Tween::CancelAll(light_.Get());
    light_->SetLocalRotation({});
    if (scene_) scene_->Owner()->Destroy();
    RoleFactory::Delete(figure_);
    CutScenes::Clear();
  }
  GalleryStage::OnDispose();
}

// Her front follows the finger.
void Gallery3D::OnDrag(const FGDragGesture& drag) {
  constexpr float degreesAcross = 220;
  if (!figure_ || drag.Phase != GestureContinuousPhase::Updated) return;
  // Measured against the width of the screen, so the turn is the same at any resolution: a drag
  // over half the width gives 110 degrees.
  const float degrees = drag.DeltaMove.x / Screen::Size().x * degreesAcross;
  figure_->Owner()->SetLocalRotation(Quaternion::Euler({0, degrees, 0}) * figure_->Owner()->LocalRotation());
}

void Gallery3D::OnTapped(const FGTapGesture& tap) {
  if (!figure_ || !Stage::Current()) return;
  float distance;
  Vector3 normal;
  const Ray ray = Stage::Current()->eye->camera->ScreenRay(tap.Position);
  const bool isMet = figure_->Owner()->Get<Collider>()->Hits(ray, 100, distance, normal);
  // A miss empties the text, so the name from an earlier tap doesn't stay.
  touched->SetText(isMet ? figure_->Owner()->name : "");
}

void Gallery3D::TurnLight() {
  isLitFromRight_ = !isLitFromRight_;
  // The goal is a fixed angle, 0 or 75, so quick taps don't add up.
  Tween::Rotate(light_.Get(), {0, isLitFromRight_ ? 75.f : 0.f, 0}, 0.6f);
}

void Gallery3D::NextPose() {
  // After the last pose, 3, comes (3 + 1) % 4 = 0. The count moves on even while there is no
  // figure.
  pose_ = (pose_ + 1) % poses.size();
  if (figure_) figure_->Play(poses[pose_], 0.4f);
}

Task<> Gallery3D::ChangeShoes() {
  if (!figure_) co_return;
  const Ref<Gallery3D> self = this;
  // pair_ moves on before the wait, so a second tap meanwhile takes the next pair. It is never set
  // back; the remainder picks 0, 1, 2 and then 0 again.
  const std::string pair = pairs[pair_++ % pairs.size()];
  // The order matters: self is checked after the wait and before IsDying() and alone, which need
  // the panel to exist.
  if (co_await figure_->Wear({pair}) && self && !IsDying()) co_await alone->Show(pair);
}

void Gallery3D::PlayCutScene() {
  half->SetActive(false);
  ended->SetActive(false);
  // The scene of an earlier tap goes first, so that scenes don't pile up.
  if (scene_) scene_->Owner()->Destroy();
  scene_ = CutScenes::Load("gallery");
  if (!scene_ || !figure_) return;
  // Her motion is handed over before Play, so the scene has its actor from the start.
  scene_->Owner()->Get<PlayClipAdditive>()->who = figure_->Motion();
  scene_->Play();
}

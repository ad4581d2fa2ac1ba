/*
 * Sends her down the runway and reports whether the look was submitted. Open pairs the panel with
 * a cut-scene; Walk starts Play and waits on end_, while Play goes through walk, pose and buttons
 * by timers. Submit, Back and the end of the panel each complete end_, and isLeft_ lets the first
 * button pressed win and stops Play at its next check. Walk has to come after Open, since Play
 * needs scene_ and herself_.
 */
#include "game/events/contest/contest_runway_view.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/game_standby_tip.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestRunwayView)

Task<Ref<ContestRunwayView>> ContestRunwayView::Open(Ref<Role> herself) {
  const Ref<CutScene> scene = CutScenes::Load("contest/fashion_contest_t_show");
  if (!scene) {
    LogError("The runway has no cut-scene");
    co_return nullptr;
  }
  const Ref<ContestRunwayView> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ContestRunwayView>("ui/ContestRunwayView");
  if (panel) {
    panel->scene_ = scene;
    panel->herself_ = std::move(herself);
  } else if (scene) {
    // The cut-scene was loaded first, so without a panel to own it, it has to go here.
    scene->Owner()->Destroy();
  }
  co_return panel;
}

Task<bool> ContestRunwayView::Walk(std::string pose) {
  Play(std::move(pose)).Forget();
  return end_.Task();
}

void ContestRunwayView::OnCreated() {
  m_BtnSubmit->Owner()->SetActive(false);
  m_ChestParticle->SetActive(false);
  lights->SetActive(false);
  flashes->SetActive(false);
  m_BtnBack->Owner()->SetActive(!GameEntry::GetModule<ContestModule>().IsGuidedToRunway());
  m_BtnBack->onClick.Add<&ContestRunwayView::Back>(this);
  m_BtnSubmit->onClick.Add(this, [this] { Submit().Forget(); });
}

// She stands where she is dressed again.
void ContestRunwayView::OnDestroyed() {
  if (scene_) {
    scene_->Stop();
    scene_->Owner()->Destroy();
  }
  if (herself_) {
    // Root motion goes off before she is moved, or her clip could carry her away from the origin
    // again.
    herself_->Motion()->rootMotion = false;
    herself_->Owner()->SetLocalPosition({});
  }
  // Releases a caller who still waits in Walk when the panel goes without a button.
  end_.Succeed(false);
  UIPanel::OnDestroyed();
}

Task<> ContestRunwayView::Play(std::string pose) {
  constexpr float darkness = 0.5f, toPose = 0.45f;
  const Ref<ContestRunwayView> self = this;
  const Ref<Role> herself = herself_;
  // Asked again after each wait, as she or the panel may be gone by then. self is tested first
  // because the rest reads through it.
  const auto isOver = [self, herself] { return !self || self->IsDying() || self->isLeft_ || !herself; };
  if (isOver() || !Stage::Current()) co_return;
  Stage& stage = *Stage::Current();
  stage.Look("runway", true);
  herself->Owner()->SetLocalRotation({});
  // Her pose follows after walks seconds, not at a measured spot: 4.95 metres in 4.6 seconds,
  // about 1.08 a second, have to suit the stride of the clip.
  herself->Owner()->SetLocalPosition({0, 0, -way});
  herself->Motion()->rootMotion = true;
  herself->Play("walk_fashion_show", 0);
  scene_->Play();
  stage.Uncover();
  Tween::Fade(night.Get(), 0, darkness);
  co_await Seconds(walks);
  if (isOver()) co_return;
  herself->Play(pose, toPose);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::LightImpact);
  lights->SetActive(true);
  lights->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(lights.Get(), 1, toPose);
  flashes->SetActive(true);
  co_await Seconds(poses);
  if (isOver()) co_return;
  m_BtnSubmit->Owner()->SetActive(true);
  m_BtnSubmit->Owner()->SetLocalScale({0.8f, 0.8f, 1});
  Tween::Scale(m_BtnSubmit->Owner(), 1, 0.25f).Easing(Ease::BackOut);
  m_StandbyTip->SetShowEnable(
      !GameEntry::GetModule<ContestModule>().IsGuidedToRunway());  // else her guide's hand points
}

Task<> ContestRunwayView::Submit() {
  constexpr float celebrates = 2;
  // Back shares this flag, so a second press of either button during the two seconds of confetti
  // does nothing.
  if (std::exchange(isLeft_, true)) co_return;
  const Ref<ContestRunwayView> self = this;
  m_StandbyTip->SetShowEnable(false);
  m_BtnBack->Owner()->SetActive(false);
  m_BtnSubmit->Owner()->SetActive(false);
  m_ChestParticle->SetActive(true);
  co_await Seconds(celebrates);
  if (self) end_.Succeed(true);
}

void ContestRunwayView::Back() {
  if (!std::exchange(isLeft_, true)) end_.Succeed(false);
}

bool ContestRunwayView::OnBackButtonPress() {
  // While the button is hidden, on a guided visit or after submitting, the key doesn't lead back
  // either.
  if (m_BtnBack->Owner()->IsActiveSelf()) Back();
  return true;
}

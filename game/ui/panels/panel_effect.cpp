/*
 * Plays a panel's coming and going in three ways: not at all, by scaling, or by animator states.
 * Init binds the effect to its panel and fills in missing parts before the first play. The moving
 * kinds cancel running tweens first, so a new call takes over from an unfinished one.
 */
#include "game/ui/panels/panel_effect.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/ui/panels/ui_panel.h"

REGISTER_TYPE(IPanelEffect)
REGISTER_TYPE(EmptyPanelEffect)
REGISTER_TYPE(ScalePanelEffect)
REGISTER_TYPE(AnimatorPanelEffect)

void IPanelEffect::Init(UIPanel* panel) { _panel = panel; }

// The callback runs inside the call, before PlayShow returns.
void EmptyPanelEffect::PlayShow(std::function<void()> onPlayShowEnd) { onPlayShowEnd(); }
void EmptyPanelEffect::PlayHide(std::function<void()> onPlayHideEnd) { onPlayHideEnd(); }

SceneObject* ScalePanelEffect::ScaleRoot() const { return _mScaleRoot ? _mScaleRoot.Get() : Owner(); }

void ScalePanelEffect::Init(UIPanel* panel) {
  IPanelEffect::Init(panel);
  _mScaleRoot = ScaleRoot();
}

void ScalePanelEffect::PlayShow(std::function<void()> onPlayShowEnd) {
  ScaleRoot()->SetLocalScale({0, 0, 0});
  Tween::CancelAll(ScaleRoot());
  // BackOut swings a little past full size before it settles at 1.
  Tween::Scale(ScaleRoot(), 1, _mScaleTime).Easing(Ease::BackOut).OnDone(std::move(onPlayShowEnd));
}

void ScalePanelEffect::PlayHide(std::function<void()> onPlayHideEnd) {
  // The scale isn't reset here, so a panel closed while still growing shrinks from the size it
  // has.
  Tween::CancelAll(ScaleRoot());
  Tween::Scale(ScaleRoot(), 0, _mScaleTime).Easing(Ease::BackIn).OnDone(std::move(onPlayHideEnd));
}

void AnimatorPanelEffect::Init(UIPanel* panel) {
  IPanelEffect::Init(panel);
  if (!_animator) _animator = Owner()->Get<Animator>();
}

void AnimatorPanelEffect::Play(const std::string& state, std::function<void()> onEnd) {
  Tween::CancelAll(Owner());
  // Without an animator or a state there is nothing to wait for, so the end is told at once.
  if (!_animator || state.empty()) return onEnd();
  _animator->Play(state);
  _animator->Advance(0);  // the first picture is that of the state, not the one before it
  Tween::After(Owner(), _animator->ClipLength(state), std::move(onEnd));
}

void AnimatorPanelEffect::PlayShow(std::function<void()> onPlayShowEnd) {
  Play(OPEN_ANIM, std::move(onPlayShowEnd));
}

void AnimatorPanelEffect::PlayHide(std::function<void()> onPlayHideEnd) {
  // An inactive object gets the empty state, which ends the hiding immediately without playing a
  // clip.
  Play(Owner()->IsActive() ? CLOSE_ANIM : "", std::move(onPlayHideEnd));
}

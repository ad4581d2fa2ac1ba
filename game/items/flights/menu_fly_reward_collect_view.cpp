/*
 * Shows a copy of followTarget on a canvas sorted at the depth of FXLayer, and pulses it as things
 * land. Show builds the copy and places it over the original, so it comes before the other calls.
 * PlayAnimation raises m_InPlayAnimation and the end of its second tween lowers it, which is what
 * WaitToHide waits for before it hides the owner and destroys the copy.
 */
#include "game/items/flights/menu_fly_reward_collect_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(MenuFlyRewardCollectView)

void MenuFlyRewardCollectView::CreateTarget() {
  if (cloneTarget) cloneTarget->Destroy();
  cloneTarget = Instantiate(followTarget.Get(), scaleRoot.Get());
  cloneTarget->SetLocalPosition({});
  cloneTarget->SetLocalRotation({});
  // The copy is only there to be looked at, so its buttons must not react to taps.
  for (Button* button : cloneTarget->GetAllInChildren<Button>(true)) button->SetEnabled(false);
}

void MenuFlyRewardCollectView::Show() {
  CreateTarget();
  Owner()->SetPosition(followTarget->Position());
  canvas->overrideSorting = true;
  canvas->order = GameEntry::GetModule<UIManager>().layerManager()->GetLayerDepth("FXLayer");
  Owner()->SetActive(true);
}

void MenuFlyRewardCollectView::PlayAnimation() {
  m_InPlayAnimation = true;
  // A landing in the middle of a pulse starts it over from scale 1, so that two tweens never pull
  // at the scale together.
  Tween::CancelAll(scaleRoot.Get());
  scaleRoot->SetLocalScale({1, 1, 1});
  const Ref<MenuFlyRewardCollectView> self = this;
  Tween::Scale(scaleRoot.Get(), 1.3f, 0.1f).Easing(Ease::SineIn).OnDone([self] {
    // The view may be gone by the time a tween ends, so both callbacks test their Ref first.
    if (!self) return;
    Tween::Scale(self->scaleRoot.Get(), 1, 0.2f).Easing(Ease::SineIn).OnDone([self] {
      if (self) self->m_InPlayAnimation = false;
    });
  });
}

Routine MenuFlyRewardCollectView::WaitToHide() {
  co_await While([this] { return m_InPlayAnimation; });
  Owner()->SetActive(false);
  if (cloneTarget) cloneTarget->Destroy();
}

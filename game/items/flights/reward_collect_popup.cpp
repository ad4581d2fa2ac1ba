/*
 * Flies a picture of a reward from where it is shown to its target. Fly reuses the open popup or
 * opens one, then waits for Carry, which clones the picture, moves and shrinks it, and destroys
 * the clone. Flights may overlap in the one panel: inAir_ counts them, and CloseLater closes the
 * panel only when none is left.
 */
#include "game/items/flights/reward_collect_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/items/flights/flight_path.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/flights/menu_fly_reward_collect_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(RewardCollectPopup)

static constexpr float landedSize = 76;  // that of the menu's icons

Task<> RewardCollectPopup::Fly(Ref<GameReward> reward, Ref<SceneObject> from,
                               RewardCollectParameter parameter) {
  UIManager& panels = GameEntry::GetModule<UIManager>();
  Ref<RewardCollectPopup> popup = panels.GetUIByType<RewardCollectPopup>();
  if (!popup) popup = co_await panels.OpenUI<RewardCollectPopup>("ui/popup_rewardcollect");
  if (popup && from) co_await popup->Carry(reward, from, std::move(parameter));
}

void RewardCollectPopup::OnCreated() {
  picture->Owner()->SetActive(false);
  landing->Owner()->SetActive(false);
  entrance->SetActive(false);
}

void RewardCollectPopup::ShowLanding() {
  // A landing that is already up stays as it is, so rewards in the air together share one copy of
  // the entrance.
  if (landing->Owner()->IsActive()) return;
  SceneObject* menu = FlyTargets::Current().menu ? FlyTargets::Current().menu->wardrobeRewardView() : nullptr;
  entrance->SetActive(!menu);
  landing->followTarget = menu ? menu : entrance.Get();
  landing->Show();
  entrance->SetActive(false);
}

Task<> RewardCollectPopup::Carry(Ref<GameReward> reward, Ref<SceneObject> from,
                                 RewardCollectParameter parameter) {
  ++inAir_;
  if (!parameter.manualTransform) ShowLanding();
  const Vector3 end =
      (parameter.manualTransform ? parameter.manualTransform.Get() : landing->Owner())->Position();

  // As large as it was shown, and centred on it.
  const Ref<LoadableImage> flying = Instantiate(picture.Get(), picture->Owner()->Parent());
  SceneObject* object = flying->Owner();
  const Rect shown = from->Rect()->WorldBounds();
  // The shorter side makes a square, converted from screen to canvas units: bounds of 300 by 200
  // at a scale of 2 give a size of 100.
  const float size = std::min(shown.width, shown.height) / Canvas::ScreenScale();
  object->Rect()->SetSize({size, size});
  object->SetPosition({shown.x + shown.width / 2, shown.y + shown.height / 2, 0});
  flying->LoadSprite(reward->IconName());
  object->SetActive(true);

  const float seconds = ::Fly(object, BezierPathMode::Wardrobe, end);
  // It shrinks to the landed size but never grows: a size of 152 ends at scale 0.5, while one of
  // 50 stays at 1.
  Tween::Scale(object, std::min(1.0f, landedSize / size), seconds).Easing(Ease::QuadIn);
  co_await Seconds(seconds);
  --inAir_;
  // The panel may have been destroyed during the flight, and then neither the clone nor the
  // landing may be touched.
  if (IsDying()) co_return;
  object->Destroy();
  if (!parameter.manualTransform) landing->PlayAnimation();
  // Not awaited, so that the caller goes on at the moment of arrival and not after the closing
  // delay.
  CloseLater().Forget();
}

Task<> RewardCollectPopup::CloseLater() {
  co_await Seconds(0.6f);  // the entrance settles, and more may come
  // A flight that began during the delay keeps the count above 0, and its own CloseLater closes
  // the panel instead. InHide stops a second close when two landings were near each other.
  if (inAir_ == 0 && !IsDying() && !InHide()) ClosePanel();
}

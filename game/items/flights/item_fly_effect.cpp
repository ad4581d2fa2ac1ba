/*
 * Flies a single icon, its own object, to itemFlyTarget while shrinking it to half size, then
 * hides it.
 */
#include "game/items/flights/item_fly_effect.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/items/rewards/game_reward.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(ItemFlyEffect)

void ItemFlyEffect::PlayFlyAni(const GameReward& reward) {
  SceneObject* item = Owner();
  // The same object serves each call, so tweens left from an earlier flight must not act on this
  // one.
  Tween::CancelAll(item);
  itemIcon->LoadSprite(reward.IconName());
  item->SetLocalScale({1, 1, 1});
  item->SetActive(true);
  Tween::Scale(item, 0.5f, 0.5f).Delay(0.2f).Easing(Ease::QuartOut);
  Tween::Move(item, itemFlyTarget->Position(), 0.5f)
      .Delay(0.15f)
      .Easing(Ease::QuartOut)
      .OnDone([item = Ref<SceneObject>(item)] {
        if (item) item->SetActive(false);
      });
}

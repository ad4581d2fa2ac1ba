// ShopMenuTip: the dot on the menu's shop button, while the free gift waits.
#include "engine/base/routine.h"
#include "engine/base/type_info.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/common/shop.h"

class ShopMenuTip : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnEnabled() override { StartRoutine(Follow()); }

 private:
  Routine Follow() {
    for (;;) {
      dot->SetActive(Shop::HasFreeGift());
      co_await Seconds(1);
    }
  }
};
REGISTER_TYPE(ShopMenuTip)

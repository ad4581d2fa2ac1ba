// StoreSaleTag: a small sign on whatever leads to the shop, while gems are cheaper there.
#include "engine/base/routine.h"
#include "engine/base/type_info.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/common/store_sales.h"

class StoreSaleTag : public Component {
 public:
  Ref<SceneObject> tag;
  COMPONENT(Component, tag)

 protected:
  void OnEnabled() override { StartRoutine(Follow()); }

 private:
  Routine Follow() {
    for (;;) {
      const StoreSaleType sale = StoreSales::Current();
      tag->SetActive(sale == StoreSaleType::StoreSale || sale == StoreSaleType::FashionWeek);
      co_await Seconds(1);
    }
  }
};
REGISTER_TYPE(StoreSaleTag)

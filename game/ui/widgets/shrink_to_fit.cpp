/*
 * Scales the owner each late update by its height over its tallest child's, never above 1: 600 for
 * 800 gives 0.75. Starting at 1 avoids division by zero.
 */
#include "game/ui/widgets/shrink_to_fit.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(ShrinkToFit)

void ShrinkToFit::OnLateUpdate() {
  float highest = 1;
  for (const Ref<SceneObject>& child : Owner()->Children())
    highest = std::max(highest, child->Rect()->Size().y);
  const float scale = std::min(1.f, Owner()->Rect()->Size().y / highest);
  Owner()->SetLocalScale({scale, scale, 1});
}

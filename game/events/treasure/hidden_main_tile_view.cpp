/*
 * Sizes a field of sand and runs it through its animation clips: Init lets it in, SetOpen starts
 * the brush over it, BombTile plays its end, and AnimationOver switches the object off.
 */
#include "game/events/treasure/hidden_main_tile_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(HiddenMainTileView)
OPERATIONS(HiddenMainTileView, AnimationOver)

void HiddenMainTileView::Init(HiddenField place, float size) {
  field = place;
  Owner()->name = Format("{0}_{1}", place.x, place.y);
  Owner()->Rect()->SetSize({size, size});
  // The brush is scaled, not resized: a field of 150 over a brush 100 wide gives 1.5. Its width
  // must not be zero.
  const float scale = size / sweep->Rect()->Width();
  sweep->SetLocalScale({scale, scale, 1});
  Owner()->Get<Animator>()->Play("HiddenMainPop_in");
}

void HiddenMainTileView::SetOpen() {
  Owner()->SetAsLastSibling();  // the brush is in front of all others
  Owner()->Get<Animator>()->Play("HiddenMainPop_brush");
  sweep->SetActive(true);
  sweep->Get<Animator>()->Play("Loop");
}

void HiddenMainTileView::BombTile() { Owner()->Get<Animator>()->Play("HiddenMainPop_end"); }

void HiddenMainTileView::AnimationOver() { Owner()->SetActive(false); }

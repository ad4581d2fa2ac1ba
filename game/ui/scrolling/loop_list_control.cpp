/*
 * Ties a RecyclingList to MakeEntry of the subclass on the first InitUI, and sets its count anew
 * on each call.
 */
#include "game/ui/scrolling/loop_list_control.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"

REGISTER_TYPE(LoopViewBase)

void LoopViewBase::SetAnchoredPositionY(RectTransform& rect, float y) { rect.anchoredPosition.y = y; }

void LoopViewBase::InitUI() {
  if (!m_Inited) {
    m_Inited = true;
    if (!_mLoopListView) _mLoopListView = Owner()->Get<RecyclingList>();
    _mLoopListView->provider = [this](int index) { return MakeEntry(index); };
  }
  // Through zero, so that the count changes even when the new data is as long as the old.
  _mLoopListView->SetCount(0);
  _mLoopListView->SetCount(Count());
}

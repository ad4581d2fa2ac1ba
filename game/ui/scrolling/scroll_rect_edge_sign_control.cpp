/*
 * Shows a sign at the top or bottom of a list while more than about half an entry is hidden there.
 * A listener on the content turns size changes into one late event, UpdateEdgeValue then works out
 * the two limits, and ShowSigns compares them with each scroll position.
 */
#include "game/ui/scrolling/scroll_rect_edge_sign_control.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"

REGISTER_TYPE(RectTransformListener)
REGISTER_TYPE(ScrollRectEdgeSignControl)

void RectTransformListener::OnLateUpdate() {
  if (!m_NeedUpdate) return;
  // Cleared before the event, so a size change caused by a handler is kept for the next late
  // update.
  m_NeedUpdate = false;
  OnDimensionsChangeAction();
}

void ScrollRectEdgeSignControl::OnCreated() {
  if (!m_ScrollRect || !m_ScrollRect->content) return;
  m_ScrollRect->onScrolled.Add<&ScrollRectEdgeSignControl::ShowSigns>(this);
  m_ScrollRect->content->Owner()
      ->GetOrAdd<RectTransformListener>()
      ->OnDimensionsChangeAction.Add<&ScrollRectEdgeSignControl::UpdateEdgeValue>(this);
  UpdateEdgeValue();
}

void ScrollRectEdgeSignControl::UpdateEdgeValue() {
  const float hidden = m_ScrollRect->HiddenSize().y;
  m_EdgeEnable = hidden > 0;
  if (m_EdgeEnable) {
    const Padding padding = m_ContentLayout ? m_ContentLayout->padding : Padding();
    const float half = static_cast<float>(m_ItemHeight) * 0.5f;
    // Position 1 is the top. With entries of 160, no padding and 800 hidden, the limits are 0.1
    // and 0.9.
    m_ValueBottom = (half + padding.bottom) / hidden;
    m_ValueTop = 1 - (half + padding.top) / hidden;
  } else {
    // ShowSigns returns early when nothing is hidden, so the signs must be switched off here.
    if (m_SignTop) m_SignTop->SetActive(false);
    if (m_SignBottom) m_SignBottom->SetActive(false);
    m_ScrollRect->SetPosition({1, 1});
  }
  ShowSigns(m_ScrollRect->Position());
}

void ScrollRectEdgeSignControl::ShowSigns(Vector2 position) {
  if (!m_EdgeEnable) return;
  if (m_SignTop) m_SignTop->SetActive(position.y < m_ValueTop);
  if (m_SignBottom) m_SignBottom->SetActive(position.y > m_ValueBottom);
}

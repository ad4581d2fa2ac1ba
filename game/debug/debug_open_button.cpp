#include "game/debug/debug_open_button.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "game/debug/debug_layer.h"
#include "game/debug/game_debug_module.h"

REGISTER_TYPE(ScreenButtonDrag)
REGISTER_TYPE(GameSettingTestButton)
REGISTER_TYPE(DebugLayerCanvas)
OPERATIONS(GameSettingTestButton, BtnClick)

void ScreenButtonDrag::OnStart() {
  const Vector2* kept = m_SaveEnable ? savePosDict.Find(m_SaveKey) : nullptr;
  if (kept) Owner()->Rect()->anchoredPosition = *kept;
}

void ScreenButtonDrag::OnBeginDrag(PointerEvent& event) {
  m_IsDrag = true;
  fromFinger_ = Vector2(Owner()->Position()) - event.position;
}

void ScreenButtonDrag::OnDrag(PointerEvent& event) {
  if (!m_IsDrag) return;
  Owner()->SetPosition(event.position + fromFinger_);
  const Vector2 screen = Canvas::AuthoredScreenSize();
  Vector3& place = Owner()->Rect()->anchoredPosition;
  place.x = std::clamp(place.x, 80 - screen.x, -80.0f);
  place.y = std::clamp(place.y, 50 - screen.y, -50.0f);
  if (m_SaveEnable) savePosDict[m_SaveKey] = place;
}

void GameSettingTestButton::BtnClick() {
  if (m_IsDrag) return;
  if (const Ref<DebugLayer> panel = DebugLayer::Create())
    panel->m_EnterCanvasGroup = Owner()->GetInParents<CanvasGroup>();
}

void DebugLayerCanvas::OnStart() { SetVisible(GameDebugModule::DebugRootVisible); }
void DebugLayerCanvas::SetVisible(bool enable) {
  if (CanvasGroup* group = Owner()->Get<CanvasGroup>()) group->alpha = enable ? 1 : 0;
}

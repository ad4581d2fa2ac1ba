/*
 * Enlarges or shrinks a background in proportion until it covers the screen, cutting off what
 * stands over. OnUpdate does this in each frame or just in the first, as updateTime says. A repeat
 * at the same screen size leaves the result as it is.
 */
#include "game/ui/widgets/adaptive_bg.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(AdaptiveBg)

void AdaptiveBg::OnUpdate() {
  TickAdapt(EUpdateTime::EveryFrame);
  if (_updateFirstFrame) TickAdapt(EUpdateTime::FirstFrame);
  _updateFirstFrame = false;
}

void AdaptiveBg::TickAdapt(EUpdateTime time) {
  if (time == updateTime) AdaptBg(*Owner()->Rect());
}

Vector2 AdaptiveBg::GetImageSize(const RectTransform& rect) const {
  // If either side is 0, the size of the nearest canvas stands in.
  if (rect.sizeDelta.x != 0 && rect.sizeDelta.y != 0) return rect.sizeDelta;
  const Canvas* canvas = Canvas::Nearest(rect.Owner());
  return canvas ? canvas->Owner()->Rect()->sizeDelta : Vector2();
}

Vector2 AdaptiveBg::GetScreenSize(const RectTransform&) const {
  const UIInspector* root = GameEntry::GetModule<UIManager>().UIRoot();
  return root && root->_uiCanvas ? root->_uiCanvas->Owner()->Rect()->sizeDelta : Canvas::AuthoredScreenSize();
}

void AdaptiveBg::AdaptBg(RectTransform& rect) {
  const Vector2 image = GetImageSize(rect), screen = GetScreenSize(rect);
  if (image.x <= 0 || image.y <= 0) return;  // a panel's own canvas fills the screen already
  // Compares the proportions without dividing. An image of 1000 by 1000 on a screen of 1080 by
  // 1920 counts as wider, so the height decides and it becomes 1920 by 1920.
  const bool isWider = image.x * screen.y >= screen.x * image.y;
  rect.sizeDelta = image * (isWider ? screen.y / image.y : screen.x / image.x);
}

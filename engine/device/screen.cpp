/*
 * Holds the screen's size and safe area; SetSize drops the safe area, so SetSafeArea has to come
 * after it.
 */
#include "engine/device/screen.h"

static Vector2 size{720, 1560};
static Rect safeArea;

namespace Screen {
Vector2 Size() { return size; }
Rect SafeArea() { return safeArea.width > 0 ? safeArea : Rect{0, 0, size.x, size.y}; }
void SetSize(Vector2 pixels) {
  size = pixels;
  safeArea = {};
}
void SetSafeArea(Rect pixels) { safeArea = pixels; }
}  // namespace Screen

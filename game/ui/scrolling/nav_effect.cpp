/*
 * Animates the items of a page indicator when the page changes. Each Process that does work
 * collects the items below the container, turns the page numbers into indices and starts tweens.
 * ColorFadeEffect touches just the old and the new item, while ScaleEffect goes through all of
 * them and keeps its window of shown items in _visibleLimit from one call to the next. The tweens
 * outlive the call, so their callbacks hold Refs and check them before use.
 */
#include "game/ui/scrolling/nav_effect.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"

REGISTER_TYPE(NavigationButton)
REGISTER_TYPE(PageDot)
namespace _Qz::_Framework::UI::ScrollRectPage::Buttons {
REGISTER_TYPE(NavigationButtonMarker)
}

void PageDot::Progress(float progress) {
  LayoutElement* size = Owner()->GetOrAdd<LayoutElement>();
  // With the default widths, a progress of 0.5 gives 18 + 26 * 0.5 = 31.
  size->preferredWidth = Lerp(width, activeWidth, progress);
}

REGISTER_TYPE(NavEffect)
REGISTER_TYPE(ColorFadeEffect)
REGISTER_TYPE(ScaleEffect)
REGISTER_TYPE(MoveEffect)

static std::vector<NavigationButton*> ItemsOf(const RectTransform& container) {
  return container.Owner()->GetAllInChildren<NavigationButton>();
}

void ColorFadeEffect::Process(RectTransform& container, float from, float to, Direction) {
  const std::vector<NavigationButton*> items = ItemsOf(container);
  if (items.empty()) return;
  const int last = static_cast<int>(items.size()) - 1;
  // A page below 0 counts as item 0: from -1 to 2 turns item 0 off and item 2 on, both in no time.
  const int fromIndex = std::min(RoundToInt(std::max(from, 0.0f)), last);
  const int toIndex = std::clamp(RoundToInt(to), 0, last);
  // Two fades on one item would work against each other, so it is simply shown as active.
  if (fromIndex == toIndex) return Fade(*items[static_cast<std::size_t>(toIndex)], 1, 1, 0);
  const float seconds = from < 0 ? 0 : Time;
  Fade(*items[static_cast<std::size_t>(fromIndex)], 1, 0, seconds);
  Fade(*items[static_cast<std::size_t>(toIndex)], 0, 1, seconds);
}

void ColorFadeEffect::Fade(NavigationButton& item, float from, float to, float seconds) {
  const Image* image = item.Owner()->GetInChildren<Image>();
  if (!image) return;
  // An older fade would go on writing its own colour to the same image.
  Tween::CancelAll(image->Owner());
  if (from == to) return Show(item, to);
  Tween::Value(image->Owner(), from, to, seconds,
               [this, shown = Ref<NavigationButton>(&item), self = Ref<Component>(this)](float value) {
                 if (self && shown) Show(*shown, value);
               })
      .Easing(EaseType);
}

void ColorFadeEffect::Show(NavigationButton& item, float progress) const {
  if (Image* image = item.Owner()->GetInChildren<Image>())
    image->color = Lerp(BackgroundColor, ActiveColor, progress);
  // Clamped, so that an ease which overshoots cannot stretch a dot beyond its widths.
  item.Progress(Clamp01(progress));
}

void ScaleEffect::Process(RectTransform& container, float from, float to, Direction) {
  const std::vector<NavigationButton*> items = ItemsOf(container);
  const int count = static_cast<int>(items.size()), last = count - 1;
  if (count < 3 || count < MaxVisibleCount) return;
  to = std::min(to, static_cast<float>(last));
  if (to < 0 || std::max(from, 0.0f) >= static_cast<float>(count)) return;

  float& start = _visibleLimit.x;
  float& end = _visibleLimit.y;
  const float size = static_cast<float>(MaxVisibleCount - 1);
  // The window moves once the page reaches its edge, and then keeps one more item in view beyond
  // it. With 10 items and 6 shown it starts as 0 to 5; going to page 5 makes it 1 to 6, and going
  // to page 9 makes it 4 to 9.
  if (to <= start) {
    start = std::clamp(to - 1, 0.0f, static_cast<float>(last));
    end = start + size;
  } else if (to >= end) {
    end = std::clamp(to + 1, 0.0f, static_cast<float>(last));
    start = end - size;
  }
  for (int i = 0; i < count; ++i) {
    const float place = static_cast<float>(i);
    // In the window 1 to 6 of 10, items 1 and 6 get ScaleFactor; in 4 to 9, item 9 is the last and
    // stays at full size.
    const bool hidesMore = (place == start && i != 0) || (place == end && i != last);
    const float target = place < start || place > end ? 0 : hidesMore ? ScaleFactor : 1;
    ScaleTo(*items[static_cast<std::size_t>(i)], container, target, from < 0 ? 0 : Time);
  }
}

void ScaleEffect::ScaleTo(NavigationButton& item, RectTransform& container, float target, float seconds) {
  SceneObject* object = item.Owner();
  Tween::CancelAll(object);
  // Starts from the present scale, so a change that interrupts another one goes on without a jump.
  Tween::Value(object, object->LocalScale().x, target, seconds,
               [shown = Ref<SceneObject>(object), around = Ref<RectTransform>(&container)](float scale) {
                 if (!shown) return;
                 shown->SetLocalScale({scale, scale, scale});
                 if (around) Layout::Rebuild(*around->Owner());
               })
      .Easing(EaseType);
}

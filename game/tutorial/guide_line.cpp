/*
 * Draws a row of dots between two points and lets light run along it. Show rebuilds the row from
 * scratch at each call, and OnUpdate then works on whatever dots it left in dots_, so an empty row
 * simply draws nothing.
 */
#include "game/tutorial/guide_line.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

REGISTER_TYPE(GuideLine)

void GuideLine::Show(Vector2 from, Vector2 to, int order) {
  constexpr float apart = 44;
  constexpr int fewest = 3;  // dots: less is no line
  for (const Ref<SceneObject>& old : dots_) old->Destroy();
  dots_.clear();
  Owner()->SetActive(true);
  Canvas& canvas = *Owner()->Get<Canvas>();
  canvas.overrideSorting = true;
  canvas.order = order;
  const Vector2 start = Owner()->ToLocal({from.x, from.y, 0}),
                way = Vector2(Owner()->ToLocal({to.x, to.y, 0})) - start;
  // A gap count, cut to a whole number. A way of 180 gives 4 and so dots at 1/4, 1/2 and 3/4, with
  // both ends left free; 170 gives 3, which isn't more than fewest, and no dot is made.
  const int count = int(std::hypot(way.x, way.y) / apart);
  for (int i = 1; count > fewest && i < count; ++i) {
    const Ref<SceneObject> copy = Instantiate(dot.Get(), Owner());
    const Vector2 place = start + way * (float(i) / float(count));
    copy->Rect()->anchoredPosition = {place.x, place.y, 0};
    copy->SetActive(true);
    dots_.push_back(copy);
  }
}

// In groups that light up one dot after the other, towards the goal.
void GuideLine::OnUpdate() {
  constexpr int group = 8;
  constexpr double seconds = 1.2;
  const double wave = FrameClock::Current().realTime / seconds;
  for (std::size_t i = 0; i < dots_.size(); ++i) {
    // Each dot lags an eighth of a wave behind the one before. At wave 0 dot 0 has light 1 and dot
    // 1 only 0.125; at wave 0.125 dot 1 has 1. floor also keeps negative phases within 0 to 1.
    const double phase = wave - double(i % group) / group;
    const float light = 1 - float(phase - std::floor(phase));
    dots_[i]->Get<Image>()->color.a = 0.35f + 0.65f * light;
    const float size = 0.65f + 0.35f * light;
    dots_[i]->SetLocalScale({size, size, 1});
  }
}

/*
 * Moves a content rectangle behind a view, by finger, wheel, momentum or a call. Places are
 * compared in the view's own space, and a position runs from 0 to 1 across the hidden part, with x
 * = 0 at the left and y = 1 at the top. A drag sets the content's place directly, while
 * OnLateUpdate measures its speed; after the release the same method lets it glide on, pulls it
 * back from beyond an end and updates the bar.
 */
#include "engine/ui/scroll_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(ScrollView)

void ScrollView::OnCreated() {
  if (!viewport) viewport = Owner()->Rect();
}

const RectTransform& ScrollView::View() const { return viewport ? *viewport : *Owner()->Rect(); }
Vector2 ScrollView::ViewSize() const { return View().Size(); }

// A rectangle of the content, or all of it, in the space of the window.
static Rect ContentIn(const RectTransform& view, const RectTransform& content) {
  Vector3 corners[4];
  content.WorldCorners(corners);
  const Matrix4 toView = view.Owner()->WorldMatrix().Inverse();
  const Vector2 low = toView.Point(corners[0]), high = toView.Point(corners[2]);
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector2 ScrollView::HiddenSize() const {
  if (!content) return {};
  const Vector2 size = ContentIn(View(), *content).Size(), view = ViewSize();
  return {std::max(0.0f, size.x - view.x), std::max(0.0f, size.y - view.y)};
}

Vector2 ScrollView::Position() const {
  if (!content) return {0, 1};
  const Rect shown = ContentIn(View(), *content), view = View().LocalRect();
  const Vector2 hidden = HiddenSize();
  // With a view of 400 and a content of 1000, 600 are hidden: a lower edge 600 below the view's
  // gives 1, one 150 below gives 0.25. Beyond an end the result leaves the range from 0 to 1.
  return {hidden.x > 0 ? (view.x - shown.x) / hidden.x : 0, hidden.y > 0 ? (view.y - shown.y) / hidden.y : 1};
}

void ScrollView::SetPosition(Vector2 position) {
  if (!content) return;
  const Rect shown = ContentIn(View(), *content), view = View().LocalRect();
  const Vector2 hidden = HiddenSize();
  Vector2 target{view.x - hidden.x * position.x, view.y - hidden.y * position.y};
  if (hidden.y <= 0) target.y = view.Top() - shown.height;  // a short content hangs from the top
  Vector2 movement = target - Vector2{shown.x, shown.y};
  if (!horizontal) movement.x = 0;
  if (!vertical) movement.y = 0;
  MoveContent(movement);
}

// Only works out the position that would centre the entry, without scrolling. An entry 300 above
// the middle with 600 hidden adds 0.5, and near the ends the result is clamped.
Vector2 ScrollView::PositionOf(const RectTransform& entry) const {
  const Vector2 way = ContentIn(View(), entry).Center() - View().LocalRect().Center(), hidden = HiddenSize();
  Vector2 position = Position();
  if (hidden.x > 0) position.x = Clamp01(position.x + way.x / hidden.x);
  if (hidden.y > 0) position.y = Clamp01(position.y + way.y / hidden.y);
  return position;
}

bool ScrollView::HasInSight(const RectTransform& entry) const {
  constexpr float shadow = 16;  // may be cut off
  const Rect place = ContentIn(View(), entry), view = View().LocalRect();
  // An entry larger than the view counts as seen when it fills the view. One 100 high needs 84 in
  // sight, and only directions that scroll are looked at.
  const Vector2 seen = Intersection(place, view).Size();
  return (!horizontal || seen.x >= std::min(place.width, view.width) - shadow) &&
         (!vertical || seen.y >= std::min(place.height, view.height) - shadow);
}

void ScrollView::MoveContent(Vector2 movement) {
  if (movement == Vector2()) return;
  content->anchoredPosition += Vector3(movement);
  onScrolled(Position());
}

// How far the content has gone too far, signed like the movement that took it there, so
// subtracting it brings the content back. With a content that fits, each shift from the upper left
// is an excess. The content must be set unless the view is endless.
Vector2 ScrollView::Excess() const {
  if (endless) return {};
  const Rect shown = ContentIn(View(), *content), view = View().LocalRect();
  const Vector2 hidden = HiddenSize();
  Vector2 excess;
  if (horizontal)
    excess.x = shown.x > view.x ? shown.x - view.x : std::min(0.0f, shown.x - (view.x - hidden.x));
  if (vertical) {
    const float top = view.Top() - shown.Top();  // above 0: a gap at the top
    excess.y = top > 0 ? -top : std::max(0.0f, shown.Top() - view.Top() - hidden.y);
  }
  return excess;
}

// A touch stops the content. While it still runs, the finger can't have meant what passes below it.
void ScrollView::OnPotentialDrag(PointerEvent& event) {
  constexpr float fast = 150;
  if (Length(velocity) > fast) event.eligibleForClick = false;
  StopMoving();
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  if (!content) return;
  dragging_ = true;
  // OnDrag starts from this grab each time instead of adding up steps, so the resistance depends
  // on the whole way the finger has gone.
  grabbed_ = View().Owner()->ToLocal(event.position);
  contentAtGrab_ = content->anchoredPosition;
}

// Beyond an end the content follows the finger less and less.
static float Stretch(float excess, float view) {
  if (view <= 0) return excess;
  // Grows toward the view's size without reaching it: in a view of 400, an excess of 200 shows as
  // about 86.
  return (1 - 1 / (std::abs(excess) * 0.55f / view + 1)) * view * (excess < 0 ? -1.0f : 1.0f);
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!dragging_ || !content) return;
  Vector2 moved = Vector2(View().Owner()->ToLocal(event.position)) - grabbed_;
  if (!horizontal) moved.x = 0;
  if (!vertical) moved.y = 0;
  const Vector2 before = content->anchoredPosition;
  // First goes where the finger points, so that Excess can measure it, then takes back all that is
  // too much, or, when elastic, what Stretch doesn't allow.
  content->anchoredPosition = contentAtGrab_ + moved;
  const Vector2 excess = Excess(), view = ViewSize();
  Vector2 held = excess;
  if (elastic) held = {excess.x - Stretch(excess.x, view.x), excess.y - Stretch(excess.y, view.y)};
  content->anchoredPosition = content->anchoredPosition - Vector3(held);
  if (Vector2(content->anchoredPosition) != before) onScrolled(Position());
}

void ScrollView::OnEndDrag(PointerEvent&) { dragging_ = false; }

void ScrollView::OnWheel(PointerEvent& event) {
  if (!content) return;
  StopMoving();
  MoveContent(vertical ? Vector2{0, -event.wheel * wheelStep} : Vector2{event.wheel * wheelStep, 0});
  // The wheel stops dead at an end, even when the view is elastic.
  MoveContent(-Excess());
}

void ScrollView::OnDisabled() {
  dragging_ = false;
  StopMoving();
}

void ScrollView::OnLateUpdate() {
  if (!content) return;
  const float delta = FrameClock::Current().realDelta;
  // The speed below is divided by delta.
  if (delta <= 0) return;
  const Vector2 place = content->anchoredPosition;
  if (dragging_) {
    // Blends the newest speed in, by a fifth at a delta of 0.02, so one jerky frame doesn't decide
    // the throw and a finger that rests before letting go loses its momentum.
    if (inertia) velocity = Lerp(velocity, (place - lastPlace_) / delta, std::min(1.0f, delta * 10));
  } else {
    const Vector2 excess = Excess();
    Vector2 next = place;
    // Moves one axis a step and updates its speed. Beyond an end it springs back, or jumps when
    // not elastic; otherwise it coasts. Speeds below 1 become 0, so that the movement and its
    // onScrolled calls come to an end.
    const auto glide = [&](float at, float beyond, float& speed) {
      if (beyond != 0 && elastic) {
        const float target = at - beyond;
        const float moved = SmoothDamp(at, target, speed, elasticity, delta);
        if (std::abs(speed) >= 1) return moved;
        speed = 0;
        return target;
      }
      if (beyond != 0) {
        speed = 0;
        return at - beyond;
      }
      // The power makes slowing the share of speed left after a second, whatever the frame rate:
      // two steps of half a second brake as much as one whole.
      speed = inertia ? speed * std::pow(slowing, delta) : 0;
      if (std::abs(speed) < 1) speed = 0;
      return at + speed * delta;
    };
    if (velocity != Vector2() || excess != Vector2()) {
      next.x = horizontal ? glide(place.x, excess.x, velocity.x) : place.x;
      next.y = vertical ? glide(place.y, excess.y, velocity.y) : place.y;
      MoveContent(next - place);
    }
  }
  // Read from the content again, because a listener of onScrolled may have moved it.
  lastPlace_ = content->anchoredPosition;
  if (bar && bar->Rect()) {
    const Vector2 hidden = HiddenSize(), view = ViewSize(), at = Position();
    RectTransform& rect = *bar->Rect();
    const int axis = vertical ? 1 : 0;
    // A view of 400 with 600 hidden gives a bar of 0.4; at the top it reaches from 0.6 to 1.
    // Clamping the position keeps it on its track while the content is beyond an end.
    const float size = axis ? view.y / (view.y + hidden.y) : view.x / (view.x + hidden.x);
    const float low = Clamp01(axis ? at.y : at.x) * (1 - size);
    (axis ? rect.anchorMin.y : rect.anchorMin.x) = low;
    (axis ? rect.anchorMax.y : rect.anchorMax.x) = low + size;
    bar->SetActive((axis ? hidden.y : hidden.x) > 0);
  }
}

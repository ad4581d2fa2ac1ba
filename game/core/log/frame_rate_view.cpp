/*
 * Measures the frame rate in two ways. EFPS divides the frames of a stretch by the real time it
 * took, while GameHudFPS averages the rates of single frames, which OnUpdate sums up and the
 * routine Measure shows and resets. The window of GameHudFPS is placed through MoveTo, both at the
 * start and when dragged.
 */
#include "game/core/log/frame_rate_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/loop/application.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

REGISTER_TYPE(EFPS)
REGISTER_TYPE(GameHudFPS)

void EFPS::OnStart() {
  if (useLimitFrame) Application::SetTargetFrameRate(LIMIT_FRAME);
  view_ = Instantiate("debug/EFPS", Owner());
}

void EFPS::OnEnabled() {
  // Starts a new stretch, so that time spent disabled does not lower the first figure.
  startTimer_ = FrameClock::Current().realTime;
  frames_ = 0;
  if (view_) view_->SetActive(true);
}
void EFPS::OnDisabled() {
  if (view_) view_->SetActive(false);
}

void EFPS::OnUpdate() {
  constexpr double updateTime = 0.5;
  const double now = FrameClock::Current().realTime;
  ++frames_;
  if (now <= startTimer_ + updateTime || !view_) return;
  // For example, 31 frames in 0.52 seconds show as 59.62.
  view_->GetInChildren<Text>()->SetText(Format("FPS:{0:f2}", frames_ / (now - startTimer_)));
  frames_ = 0;
  startTimer_ = now;
}

void GameHudFPS::OnStart() {
  const Vector2 screen = Canvas::AuthoredScreenSize();
  MoveTo({startPos.x * screen.x, startPos.y * screen.y});
  StartRoutine(Measure());
}

void GameHudFPS::OnUpdate() {
  const FrameClock& clock = FrameClock::Current();
  if (clock.realDelta <= 0) return;
  // At scale 1, frames of 0.01 and 0.03 seconds add 100 and 33.3 and show as 66.7, though two
  // frames in 0.04 seconds are 50 a second.
  accum_ += clock.scale / clock.realDelta;
  ++frames_;
}

Routine GameHudFPS::Measure() {
  // Becomes part of the format, so 1 gives "{0:f1} FPS"; the clamp keeps negative numbers out of
  // it.
  const std::string decimals = std::to_string(std::clamp(nbDecimal, 0, 10));
  for (;;) {
    if (frames_ > 0) {
      const float framesPerSecond = accum_ / static_cast<float>(frames_);
      rate->SetText(Format("{0:f" + decimals + "} FPS", framesPerSecond));
      if (updateColor)
        rate->color = framesPerSecond >= 30  ? Color{0, 1, 0}
                      : framesPerSecond > 15 ? Color{1, 0.92f, 0.02f}
                                             : Color{1, 0, 0};
    }
    accum_ = 0;
    frames_ = 0;
    co_await Seconds(frequency);
  }
}

void GameHudFPS::OnDrag(PointerEvent& event) {
  if (!allowDrag) return;
  const Vector2 corner(Owner()->Rect()->anchoredPosition);
  const float scale = Canvas::ScreenScale();
  // The corner counts downwards from the top, anchoredPosition upwards, hence the signs. A drag of
  // 20 pixels up at scale 2 takes 10 from the corner's y.
  MoveTo({corner.x + event.movement.x / scale, -corner.y - event.movement.y / scale});
}

void GameHudFPS::MoveTo(Vector2 corner) {
  const Vector2 screen = Canvas::AuthoredScreenSize(), size = Owner()->Rect()->Size();
  corner.x = std::clamp(corner.x, 0.0f, screen.x - size.x);
  corner.y = std::clamp(corner.y, 0.0f, screen.y - size.y);
  Owner()->Rect()->anchoredPosition = Vector3(corner.x, -corner.y);
  // Keeps the place after clamping, as fractions of the screen.
  startPos = {corner.x / screen.x, corner.y / screen.y};
}

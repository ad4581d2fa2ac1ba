/*
 * Scales a button while it is pressed and lets a click through only for the button that holds the
 * press. OnPointerDown makes a button the owner_, OnPointerUp gives this up at the end of the
 * frame, and OnPointerClick checks it together with a time lock. The variant for lists passes
 * drags on to its ScrollView and puts off the release until the drag ends.
 */
#include "game/ui/widgets/qz_button.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "engine/ui/scroll_view.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(QzButton)
REGISTER_TYPE(QzButtonScrollRect)
REGISTER_TYPE(QzButtonFrameCount)
OPERATIONS(QzButtonFrameCount, SaveFrameCount)

void QzButton::OnStart() {
  Button::OnStart();
  Owner()->SetLocalScale({1, 1, 1});
}

void QzButton::OnEnabled() {
  Button::OnEnabled();
  if (spends) LetRead();
}

void QzButton::LetRead() {
  constexpr double seconds = 1;
  // Uses the same lock as the pause between clicks, so a button that spends ignores clicks for a
  // second after it is enabled.
  locksUntil_ = FrameClock::Current().time + seconds;
}

void QzButton::OnDisabled() {
  Button::OnDisabled();
  if (owner_ == this) owner_ = nullptr;
}

void QzButton::SetScaleEnable(bool enable) {
  m_ScaleEnable = enable;
  if (enable) return;
  // A tween still running would overwrite the scale set next.
  Tween::Cancel(scaleTween_);
  Owner()->SetLocalScale({1, 1, 1});
}

// Takes as long as the part of the way that is left.
void QzButton::ScaleTo(Vector3 scale) {
  if (!m_ScaleEnable) return;
  Tween::Cancel(scaleTween_);
  const float way = m_PressScale.x - 1;
  // A press scale of 1 leaves no way to go, and the division below would fail.
  if (std::abs(way) < 0.0001f) return;
  // With a press scale of 0.9 and a time of 0.1, the way back from 0.95 to 1 is half the way and
  // takes 0.05 seconds.
  const float seconds = m_PressTime * std::abs((Owner()->LocalScale().x - scale.x) / way);
  scaleTween_ = Tween::Scale(Owner(), scale, seconds).Easing(m_AniCurve);
}

void QzButton::OnPointerDown(PointerEvent& event) {
  const std::int64_t now = FrameClock::Current().frame;
  // Of two buttons pressed in the same frame the first keeps the press. In a later frame the new
  // one takes it over, and the former owner's click is then ignored.
  if (owner_ && owner_ != this && downFrame_ == now) return;
  owner_ = this;
  downFrame_ = now;
  Button::OnPointerDown(event);
  ScaleTo(m_PressScale);
}

// The click of the same release comes after this.
Routine QzButton::GiveUpPress() {
  co_await EndOfFrame();
  // Another button may have taken the press by now, and it must keep it.
  if (owner_ == this) owner_ = nullptr;
}

void QzButton::OnPointerUp(PointerEvent& event) {
  StartRoutine(GiveUpPress());
  Button::OnPointerUp(event);
  ScaleTo({1, 1, 1});
}

void QzButton::OnPointerClick(PointerEvent& event) {
  const double now = FrameClock::Current().time;
  if (owner_ != this || now < locksUntil_) return;
  // With an interval of 0.5 a click at 10.0 locks until 10.5, so one at 10.3 does nothing.
  locksUntil_ = now + m_limitClickIntervel;
  Button::OnPointerClick(event);
  frameCount = FrameClock::Current().frame;
  if (m_SoundEnable) UISound::PlaySfx(GetSoundPath());
}

void QzButtonFrameCount::SaveFrameCount() { QzButton::frameCount = FrameClock::Current().frame; }

// ---- in a list

void QzButtonScrollRect::OnStart() {
  QzButton::OnStart();
  if (!scrollRect) scrollRect = Owner()->GetInParents<ScrollView>();
}

void QzButtonScrollRect::SetDragEnabled(bool enabled) {
  canDrag = enabled;
  if (scrollRect) scrollRect->SetEnabled(enabled);
}

void QzButtonScrollRect::OnPointerUp(PointerEvent& event) {
  // While dragging, the release is held back; OnEndDrag makes up for it.
  if (!event.dragging || !canDrag) QzButton::OnPointerUp(event);
}

void QzButtonScrollRect::OnPotentialDrag(PointerEvent& event) {
  if (canDrag && scrollRect) scrollRect->OnPotentialDrag(event);
}

void QzButtonScrollRect::OnBeginDrag(PointerEvent& event) {
  if (canDrag && scrollRect) scrollRect->OnBeginDrag(event);
}

void QzButtonScrollRect::OnDrag(PointerEvent& event) {
  if (!canDrag) return;
  // Keeps the release after a drag from counting as a click.
  event.eligibleForClick = false;
  if (scrollRect) scrollRect->OnDrag(event);
}

void QzButtonScrollRect::OnEndDrag(PointerEvent& event) {
  if (!canDrag) return;
  if (scrollRect) scrollRect->OnEndDrag(event);
  // Has to be cleared before OnPointerUp, which would otherwise hold the release back again and
  // leave the button pressed.
  event.dragging = false;
  OnPointerUp(event);
}

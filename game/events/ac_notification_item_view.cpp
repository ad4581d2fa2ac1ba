/*
 * Takes one ticket through appearing, resting and leaving, with one routine at a time that Run
 * replaces. Play fills in the texts and starts Stay, which ends in Leave, while Hide starts Leave
 * early. Switching the owner off is the end of it, as OnDisabled then clears isPlaying_.
 */
#include "game/events/ac_notification_item_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/events/ac_notification.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(AcNotificationItemView)

constexpr float slideTime = 0.5f, restTime = 3.5f;  // seconds

void AcNotificationItemView::OnCreated() {
  goBtn->onClick.Add(this, [this] {
    Owner()->SetActive(false);
    OnGoAction();
  });
}

void AcNotificationItemView::Play(const AcNotificationBase& banner) {
  title->SetText(banner.GetTitle());
  desTxt->SetText(banner.GetDes());
  label->SetText(banner.GetButtonText());
  Owner()->SetActive(true);
  LoadIcon(*icon, banner.GetIconConfig());
  isPlaying_ = true;
  isLeaving_ = false;
  Run(Stay());
}

void AcNotificationItemView::Hide() {
  // This may be called in every frame, so the exchange lets only the first call start Leave; the
  // later ones would begin the animation again.
  if (isPlaying_ && !std::exchange(isLeaving_, true)) Run(Leave());
}

void AcNotificationItemView::Run(Routine routine) {
  StopRoutine(running_);
  isMoving_ = true;
  running_ = StartRoutine(std::move(routine));
}

Routine AcNotificationItemView::Stay() {
  Owner()->Get<Animator>()->Play("NotificationAppear");
  co_await Seconds(slideTime);
  isMoving_ = false;
  co_await Seconds(restTime);
  // Leave is awaited here and not started by Run, so both flags are set by hand. From now on Hide
  // does nothing.
  isMoving_ = isLeaving_ = true;
  co_await Leave();
}

Routine AcNotificationItemView::Leave() {
  Owner()->Get<Animator>()->Play("NotificationDisapear");
  co_await Seconds(slideTime);
  Owner()->SetActive(false);
}

void AcNotificationItemView::OnDrag(PointerEvent& event) {
  constexpr float enough = 60;
  // The distance grows with the canvas: at a scale of 2 it takes more than 120.
  if (!isMoving_ && Length(event.position - event.pressPosition) > enough * Canvas::ScreenScale()) Hide();
}

/*
 * Decides in each frame whether the next banner may come. A new notification or a change of the
 * game's state opens an occasion, and following a banner closes it. While it is open, a banner
 * starts once home has been free for a short time. The queue itself lives in ActivityManager; here
 * only the banner taken last is kept.
 */
#include "game/events/ac_notification_main_ui.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/guides.h"
#include "game/common/home_banner.h"
#include "game/common/home_popups.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/events/ac_notification.h"
#include "game/events/ac_notification_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"

REGISTER_TYPE(AcNotificationMainUI)

static ActivityManager& Activity() { return GameEntry::GetModule<ActivityManager>(); }

static bool IsHomeFree() {
  return Home::IsIdle() && !HomePopups::IsRunning() && !Guides::IsRunning() &&
         !MultiplyRewardPop::IsPlaying();
}

void AcNotificationMainUI::OnCreated() {
  banner->Owner()->SetActive(false);
  banner->OnGoAction = [this] {
    isOccasion_ = false;
    // The one shown has already left the queue; this drops the others of its type that still wait.
    Activity().ClearNotificationDataByType(shown_->data.type);
    shown_->JumpGo();
  };
  Activity().OnNotification.Add(this, [this] { isOccasion_ = true; });
  GlobalEvent::AddEvent(GameStateEvent::CHANGE_STATE, this, [this](const Arguments&) { isOccasion_ = true; });
}

void AcNotificationMainUI::OnDestroyed() {
  HomeBanner::isShown = false;
  UIPanel::OnDestroyed();
}

void AcNotificationMainUI::OnUpdate() {
  UIPanel::OnUpdate();
  constexpr float untilNext = 0.4f;  // she sees her home first
  const bool isFree = IsHomeFree();
  if (!isFree) banner->Hide();
  HomeBanner::isShown = banner->IsPlaying();
  // Starts from 0 again after each banner or interruption, so the pause also lies between two
  // banners.
  rested_ = isFree && !HomeBanner::isShown ? rested_ + FrameClock::Current().delta : 0;
  if (isOccasion_ && rested_ >= untilNext && Activity().HasNotification()) ShowNext();
}

// What has nothing to tell any more is passed over.
void AcNotificationMainUI::ShowNext() {
  while (Activity().HasNotification() && !banner->IsPlaying()) {
    Guarded("a banner", [this] {
      // Taken out before it is judged, so the queue gets shorter with each pass and the loop ends
      // even if none can show. It is kept in shown_ because the button's action needs it long
      // after Play.
      shown_ = AcNotificationBase::Make(Activity().TakeNotification());
      if (shown_ && shown_->IsCanShow()) banner->Play(*shown_);
    });
  }
}

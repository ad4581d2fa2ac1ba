/*
 * Runs the card that offers a video for a limited time, at home or in the studio. OpenOffer shows
 * it and waits on end_, which is completed by the answer to the button, by the timer in OnUpdate
 * or by the panel's destruction, whichever comes first. Until then OnUpdate counts down and slides
 * the card away while the place is busy. After a watched video the rewards fly, the panel closes
 * and more of the same is offered.
 */
#include "game/rewarded_video/home/home_rv_panel.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "game/common/home.h"
#include "game/common/studio.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(HomeRvUIPanel)

static constexpr float aside = -360, inSight = 24;

// Location and buttonId are the same for both; reports tell them apart by origin, type and
// reasons.
static const HomeRvPlace home = {.location = RvStrategyUtil::RV_LOCATION_HOME_RV_OFFER,
                                 .origin = "home_screen",
                                 .type = "Home offer",
                                 .buttonId = "home_offer",
                                 .ticketReason = "rv_offer",
                                 .reason = "rv_reward",
                                 .hasExactTime = true},
                         studio = {.location = RvStrategyUtil::RV_LOCATION_HOME_RV_OFFER,
                                   .origin = "decorative_studio",
                                   .type = "decorative_home_offer",
                                   .buttonId = "home_offer",
                                   .ticketReason = "ticket_decorative_home_offer",
                                   .reason = "rv_decorative_home_offer",
                                   .hasExactTime = true};

Task<HomeRvEndType> HomeRvUIPanel::OpenOffer(const HomeRvConfig& config, float seconds) {
  const bool isInStudio = config.RVType == HomeRvType::Decoration;
  const Ref<HomeRvUIPanel> panel = co_await GameEntry::GetModule<UIManager>().OpenUI<HomeRvUIPanel>(
      isInStudio ? "ui/rv_strategy/StudioRvPanel" : "ui/rv_strategy/HomeRvPanel");
  if (!panel) co_return HomeRvEndType::NoAvailableReward;
  // Lives in this coroutine, and the panel only points to it. The button uses it just while end_
  // is open, and this function doesn't return before end_ is done.
  const HomeRvOffer offer(config, isInStudio ? studio : home);
  // Comes before Show, since with an offer in place OnUpdate goes by it to choose which idle state
  // to watch.
  panel->isOfStudio_ = isInStudio;
  panel->Show(offer, seconds);
  const HomeRvEndType end = co_await panel->end_.Task();
  const bool isWatched = end == HomeRvEndType::RvWatched;
  // The flight starts from the cells, so the panel closes only after it.
  if (isWatched)
    co_await offer.FlyHome(
        [panel](const GameReward& reward) { return panel ? panel->reward->Find(reward.ID()) : nullptr; });
  if (panel && !panel->IsDying()) panel->ClosePanel();
  if (isWatched) co_await offer.OfferMore();
  co_return end;
}

void HomeRvUIPanel::OnCreated() {
  button->onClick.Add(this, [this] {
    // Taps after the end do nothing. end_ is copied into the answer, which may come when the panel
    // is gone.
    if (offer_ && !end_.IsDone())
      offer_->Ask(Helper(), [end = end_](HomeRvEndType type) mutable { end.Succeed(type); });
  });
}

void HomeRvUIPanel::OnDestroyed() {
  // OpenOffer waits on this and would otherwise never go on.
  end_.Succeed(HomeRvEndType::Interrupted);  // unless it was answered
  UIPanel::OnDestroyed();
}

RvStrategyUIHelper& HomeRvUIPanel::Helper() const { return *button->Owner()->Get<RvStrategyUIHelper>(); }

void HomeRvUIPanel::Show(const HomeRvOffer& offer, float seconds) {
  offer_ = &offer;
  seconds_ = left_ = seconds;
  offer.ShowRewards(reward.Get());
  Helper().SetEventParameter(offer.EventParameter(seconds));
  timerText->SetCountDown(float(FrameClock::Current().time) + seconds, false);
  // StepAside cancels the motions of m_Root and sets its alpha to 1, so the fade has to be set up
  // after it.
  StepAside(false);
  m_Root->Rect()->anchoredPosition.x = -100;  // it comes into sight where it can already be tapped
  m_Root->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(m_Root.Get(), 1, 0.2f);
}

void HomeRvUIPanel::StepAside(bool isAside) {
  isAside_ = isAside;
  Helper().HideTip();
  // Input stops at once, while the card is still sliding out.
  m_Root->Get<CanvasGroup>()->blocksInput = !isAside;
  // The cancelling below would leave a fade from Show half done, so the card is made fully visible
  // here.
  m_Root->Get<CanvasGroup>()->alpha = 1;
  Tween::CancelAll(m_Root.Get());
  Tween::MoveAnchoredX(m_Root.Get(), isAside ? aside : inSight, isAside ? 0.2f : 0.32f)
      .Easing(isAside ? Ease::CubicIn : Ease::CubicOut);
}

// A video decides by itself how the offer ends. What has less than a second left doesn't come back.
void HomeRvUIPanel::OnUpdate() {
  if (!offer_) return;
  const float passed = FrameClock::Current().delta;
  // Time also runs while the card is aside or a video plays.
  left_ -= passed;
  // 30 of 120 seconds left fill a quarter of the bar.
  timerBar->SetValue(std::max(0.0f, left_ / seconds_));
  if (end_.IsDone() || Helper().IsRvShowing()) return;
  if (left_ <= 0) {
    end_.Succeed(HomeRvEndType::TimerReached);
    return StepAside(true);
  }
  const bool isHere = isOfStudio_ ? Studio::IsIdle() : Home::IsIdle();
  // One busy frame sets this to 0 and sends the card away, but it needs more than half a second of
  // quiet to return.
  idle_ = isHere ? idle_ + passed : 0;
  if (!isAside_ && idle_ == 0) StepAside(true);
  if (isAside_ && idle_ > 0.5f && left_ > 1) StepAside(false);
}

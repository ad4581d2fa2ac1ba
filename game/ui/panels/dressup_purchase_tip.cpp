/*
 * Shows a bubble and ends it after a delay or at a tap, then tells OnTipsShowEnd once the hide
 * clip has run. Show and Hide share one pending call, so each replaces what the other had planned.
 */
#include "game/ui/panels/dressup_purchase_tip.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/core/analytics/tip_analytics.h"

REGISTER_TYPE(DressupPurchaseTip)

void DressupPurchaseTip::OnCreated() {
  if (!animator) animator = Owner()->Get<Animator>();
}

void DressupPurchaseTip::Show(float delayTime) {
  Owner()->SetActive(true);
  animator->Play("show");
  animator->Advance(0);
  isShown_ = true;
  shownInFrame_ = FrameClock::Current().frame;
  // A Show during the hiding cancels its end, and OnTipsShowEnd hears nothing of that round.
  Tween::Cancel(pending_);
  pending_ = Tween::After(Owner(), delayTime, [this] { Hide(); });
  SendTipShown(m_EventKey);
}

void DressupPurchaseTip::Hide() {
  // A tap and the timer may both ask; the second finds it hidden and can't restart the clip.
  if (!isShown_) return;
  isShown_ = false;
  animator->Play("hide");
  Tween::Cancel(pending_);
  pending_ = Tween::After(Owner(), animator->ClipLength("putchaseTip_hide"), [this] {
    if (OnTipsShowEnd) OnTipsShowEnd();
  });
}

void DressupPurchaseTip::OnUpdate() {
  // The tap that brought it must not send it away.
  if (isShown_ && Input::PointerWentDown() && FrameClock::Current().frame > shownInFrame_) Hide();
}

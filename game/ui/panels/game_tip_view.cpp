/*
 * Shows a text bubble, keeps it within the screen's width and hides it after a tap, a call or an
 * optional timer. Show and Hide keep their delayed calls in two handles, and EndHide switches the
 * object off and tells OnHideTips.
 */
#include "game/ui/panels/game_tip_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/core/analytics/tip_analytics.h"

REGISTER_TYPE(GameTipView)

Ref<GameTipView> GameTipView::Create(SceneObject* parent) {
  return Instantiate<GameTipView>("ui/GameTipView", parent);
}

void GameTipView::SetTipData(const GameTipInfoData& infoData) {
  // Must come before the data is stored, because SetText forgets the old data; a plain text thus
  // reports nothing.
  SetText(infoData.info);
  tipInfoData_ = infoData;
}

void GameTipView::SetText(const std::string& tip) {
  textTip->SetText(tip);
  tipInfoData_.reset();
  if (fixHeightEnable) UpdateHeight();
}

void GameTipView::UpdateHeight() {
  const float text = textTip->PreferredHeight(textTip->Owner()->Rect()->Width());
  // With minHeight 100 and addHeight 20, a text of 60 gives 100 and one of 130 gives 150.
  if (backgroundTrans) backgroundTrans->SetHeight(std::max(minHeight, text + addHeight));
}

// Beside a thing at the edge it moves inward, and only its tail stays.
void GameTipView::StayOnScreen() {
  RectTransform* place = Owner()->Rect();
  if (!place || !tail) return;
  const float unit = Canvas::ScreenScale(), edge = 24 * unit;
  const Rect bounds = place->WorldBounds();
  // The earlier shift is taken off first, so repeated calls don't add up. At unit 2 the edge is
  // 48: a left side at 20 gives aside 14, and the next call, finding it at 48, gets 20 and 14
  // again.
  const float usual = bounds.x - aside_ * unit;
  const float aside =
      (std::clamp(usual, edge, std::max(edge, Screen::Size().x - edge - bounds.width)) - usual) / unit;
  place->anchoredPosition.x += aside - aside_;
  tail->anchoredPosition.x -= aside - aside_;
  aside_ = aside;
}

void GameTipView::Show() {
  isShown_ = true;
  shownInFrame_ = FrameClock::Current().frame;
  Owner()->SetActive(true);
  StayOnScreen();
  // Shown again during the hide clip, it would otherwise be switched off by the EndHide still
  // pending.
  Tween::Cancel(std::exchange(hide_, 0));
  if (animator && !showClip.empty()) {
    animator->Play(showClip);
    animator->Advance(0);
  }
  if (autoHideEnable) {
    Tween::Cancel(autoHide_);
    autoHide_ = Tween::After(Owner(), autoHideTime, [this] { Hide(); });
  }
  if (tipInfoData_ && tipInfoData_->eventSendEnable) SendTipShown(tipInfoData_->eventKey);
}

void GameTipView::Hide() {
  if (!isShown_) return;
  isShown_ = false;
  autoHide_ = 0;
  // With no clip to play, it ends within this call.
  if (!animator || hideClip.empty()) return EndHide();
  animator->Play(hideClip);
  hide_ = Tween::After(Owner(), 0.3f, [this] { EndHide(); });
}

void GameTipView::EndHide() {
  hide_ = 0;
  Owner()->SetActive(false);
  // The copy keeps the function alive if it replaces OnHideTips while it runs.
  if (const auto hidden = OnHideTips) hidden();
}

bool GameTipView::OnInputAction() const { return Input::PointerWentDown(); }

void GameTipView::OnUpdate() {
  // The tap that brought it must not send it away.
  if (!isShown_ || !OnInputAction() || FrameClock::Current().frame == shownInFrame_) return;
  Tween::Cancel(autoHide_);
  Hide();
}

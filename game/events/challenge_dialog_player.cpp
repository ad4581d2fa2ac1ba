/*
 * Plays a list of messages on a phone that slides in and out again. Play opens the panel and
 * starts the routine PlayLines, which adds the messages one by one and waits on isAnswered_, the
 * flag that taps set through GoOn. However the panel ends, OnDestroyed settles the task that Play
 * awaits.
 */
#include "game/events/challenge_dialog_player.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge_dialog_item.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeDialogPlayer)

static constexpr float slide = 0.4f;  // seconds, in and out

Task<bool> ChallengeDialogPlayer::Play(std::string panel, std::vector<PhoneMessage> messages, OnLine onLine,
                                       std::string wallpaper) {
  if (messages.empty()) co_return true;
  const Ref<ChallengeDialogPlayer> phone =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengeDialogPlayer>(panel);
  // No messages or no panel counts as read to the end, so the caller goes on as usual.
  if (!phone) co_return true;
  if (phone->wallpaper) phone->wallpaper->Show(wallpaper);
  phone->StartRoutine(phone->PlayLines(std::move(messages), std::move(onLine)));
  co_return co_await phone->end_.Task();
}

void ChallengeDialogPlayer::OnCreated() {
  // The originals only serve for copying and stay hidden; Show activates each copy.
  _clientItemTemp->Owner()->SetActive(false);
  _playerItemTemp->Owner()->SetActive(false);
  if (backButton) backButton->onClick.Add<&ChallengeDialogPlayer::TurnBack>(this);
}

void ChallengeDialogPlayer::OnDestroyed() {
  // The one place that answers Play: true unless TurnBack has set its flag before closing.
  end_.Succeed(!hasTurnedBack_);
  UIPanel::OnDestroyed();
}

Routine ChallengeDialogPlayer::PlayLines(std::vector<PhoneMessage> messages, OnLine onLine) {
  constexpr float toRead = 0.5f;  // a message that isn't answered by a tap
  const float place = _image->Rect()->anchoredPosition.y;
  // The resting place comes from the template. The phone starts fromBelow under it, and later
  // leaves by the same distance.
  _image->Rect()->anchoredPosition.y = place - fromBelow;
  Tween::MoveAnchoredY(_image.Get(), place, slide).Easing(Ease::CubicOut);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
  co_await Seconds(slide);
  for (std::size_t i = 0; i < messages.size(); ++i) {
    const bool isLast = i + 1 == messages.size();
    if (onLine) onLine(messages[i].isHers, isLast);
    // Cleared before the message is added, so that a tap on the one before doesn't answer this
    // one.
    isAnswered_ = false;
    current_ = Add(messages[i]);
    // A tap during the writing reveals the text and already counts as the answer; the wait further
    // down then ends at once, after the pause to read.
    co_await Until([this] { return !current_->IsTyping(); });
    co_await Seconds(toRead);
    // The last message waits for a tap even if it has no invitation, or the phone would go before
    // it is read.
    if (current_->GoesOnAlone() && !isLast) continue;
    current_->InviteTap();
    co_await Until([this] { return isAnswered_; });
    current_->Rest();
  }
  Tween::MoveAnchoredY(_image.Get(), place - fromBelow, slide).Easing(Ease::CubicIn);
  Tween::Fade(Owner(), 0, slide);
  co_await Seconds(slide);
  ClosePanel();
}

// The newest message is always in sight; those before it move up.
Ref<ChallengeDialogItem> ChallengeDialogPlayer::Add(const PhoneMessage& message) {
  const Ref<ChallengeDialogItem> item =
      Instantiate((message.isHers ? _playerItemTemp : _clientItemTemp).Get(),
                  (message.isHers ? _anchorRight : _anchorLeft).Get());
  item->Show(message.text);
  // Messages stack downwards. With a gap of 46 and a first height of 100, the second one stands at
  // -146.
  item->Owner()->Rect()->anchoredPosition.y = -height_;
  height_ += item->Height() + gap;
  const float top = -_anchorLeft->Rect()->anchoredPosition.y;
  // How far the list must rise to show its end: with a top of 20, 700 of messages and a window of
  // 600 it is 120. While all fits it is 0.
  newest_ = std::max(0.0f, top + height_ - _root->Parent()->Rect()->Height());
  Tween::MoveAnchoredY(_root.Get(), newest_, slide).Easing(Ease::CubicOut);
  return item;
}

// A tap while it is being written completes a message and answers it.
void ChallengeDialogPlayer::GoOn() {
  // Ignores taps before the first message and further taps on one that is answered.
  if (!current_ || isAnswered_) return;
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/tap_dialog");
  current_->Reveal();
  isAnswered_ = true;
}

void ChallengeDialogPlayer::TurnBack() {
  hasTurnedBack_ = true;
  ClosePanel();
}

void ChallengeDialogPlayer::OnPointerClick(PointerEvent& event) {
  if (!event.dragging) GoOn();
}

bool ChallengeDialogPlayer::OnBackButtonPress() {
  // Without a back button, back acts like a tap and can't leave early.
  backButton ? TurnBack() : GoOn();
  return true;
}

void ChallengeDialogPlayer::OnDrag(PointerEvent& event) {
  // A slide still running would pull the list away from the finger.
  Tween::CancelAll(_root.Get());
  float& y = _root->Rect()->anchoredPosition.y;
  // Dragging stays between the start of the list at 0 and the newest message at newest_.
  y = std::clamp(y + event.movement.y / Canvas::ScreenScale(), 0.0f, newest_);
}

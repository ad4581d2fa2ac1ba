/*
 * Limits a round by a fixed moment in real time: what is left is worked out anew from it, so slow
 * frames add no error. TopStylistClock hangs the title into the dress-up in OnShowed and sets the
 * moment in OnShowEnded. The title then redraws itself on update and raises onSecond when the
 * shown second changes, which brings Remind to its tips and finally ends the dress-up.
 */
#include "game/events/top_stylist/top_stylist_clock.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/dressup.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(TopStylistDressViewTitle)

static double Now() { return FrameClock::Current().realTime; }

void TopStylistDressViewTitle::Show(int round, int rounds, float seconds) {
  roundNumText->SetText(Format("{0}/{1}", round, rounds));
  // At least 1, because ShowTime divides by it.
  length_ = std::max(seconds, 1.0f);
  ShowTime(seconds);
}

void TopStylistDressViewTitle::CountTo(double end) { end_ = end; }

void TopStylistDressViewTitle::OnUpdate() {
  // Held at 0 once the time is up, so the shown second stays 0 and its event isn't raised again.
  if (end_ > 0) ShowTime(float(std::max(0.0, end_ - Now())));
}

void TopStylistDressViewTitle::ShowTime(float left) {
  constexpr float beat = 0.12f;
  // The ring moves with each update, the text below just once a second. Added time can exceed the
  // length, and then the ring stays full.
  ring->amount = std::min(left / length_, 1.0f);
  // Rounded up: 19.2 seconds read as 20, and 0 appears when nothing is left at all.
  const int seconds = int(std::ceil(left));
  if (std::exchange(shown_, seconds) == seconds) return;
  roundTimer->SetText(Format("{0}:{1:00}", seconds / 60, seconds % 60));
  if (end_ > 0 && left <= lastSeconds) {
    ring->color = lastColor;
    roundTimer->color = lastTextColor;
    roundTitleBg->sprite = lastPlate;
    // Ends the beat before, so the next one starts from the normal size and they don't add up.
    Tween::FinishAll(Owner());
    Tween::Scale(Owner(), 1.08f, beat).BackAndForth(1);
  }
  if (end_ > 0) onSecond(left);
}

TopStylistClock::TopStylistClock(int round, int rounds, float seconds)
    : round_(round), rounds_(rounds), seconds_(seconds) {}

float TopStylistClock::SecondsLeft() const { return end_ > 0 ? float(end_ - Now()) : seconds_; }

void TopStylistClock::AddTime(float seconds) {
  // Zero means that it doesn't run yet; adding to that would make a moment long past.
  if (!title_ || end_ == 0) return;
  end_ += seconds;
  title_->CountTo(end_);
}

std::string TopStylistClock::RefusesToSell(bool isOwned) const {
  constexpr float toPay = 15;
  // At exactly 15 seconds it already refuses, with a text that depends on whether she owns the
  // piece. Before the clock runs the full length of the round counts.
  if (SecondsLeft() > toPay) return {};
  return isOwned ? "txt_TopStylist_Dressup_NoEnoughTime_Tip" : "txt_TopStylist_Dressup_NoEnoughTimeBuy_Tip";
}

void TopStylistClock::OnShowed() {
  const UIPanel* dressing = GameEntry::GetModule<UIManager>().GetUI("ui/DressView");
  // Without the dress-up there is no title, and OnShowEnded then leaves the clock standing.
  if (!dressing) return;
  title_ =
      Instantiate<TopStylistDressViewTitle>("ui/top_stylist/TopStylistDressViewExtra", dressing->Owner());
  if (title_) title_->Show(round_, rounds_, seconds_);
}

static void Tell(const char* key, int number) {
  GameTipInfoData tip;
  tip.info = GameMultilingualModule::GetLocalizationText(key, number);
  tip.eventKey = key;
  NormalTipsControl::Instance().EnqueueMessage(tip);
}

// Her time begins when she has read which round it is.
void TopStylistClock::OnShowEnded() {
  constexpr float toRead = 1.3f;
  Tell("txt_TopStylist_General_Round_WithNum", round_);
  if (!title_) return;  // without a clock she has all the time she wants
  // The pause for reading is added on top: a round of 90 seconds ends 91.3 from now. The title
  // stands at 90 for the first 1.3 and then starts to count.
  end_ = Now() + toRead + seconds_;
  title_->onSecond.Add(title_.Get(), [this](float left) { Remind(left); });
  Tween::After(title_->Owner(), toRead, [this] { title_->CountTo(end_); });
}

void TopStylistClock::Remind(float left) {
  const int seconds = int(std::ceil(left));
  // Fits because onSecond comes once for a shown second; called on each update, the tip would be
  // queued again and again.
  if (seconds == 20 || seconds == 10) Tell("txt_TopStylist_General_TimerRemind", seconds);
  if (seconds <= 0) Dressup::EndNow();
}

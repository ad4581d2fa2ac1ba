/*
 * Shows the sorting table and turns a drag into a move. Take, Carry and Drop follow one finger;
 * Drop lets the event play the whole move at once, and ShowMove then plays its changes on the
 * trays one by one, so for a while the screen lags behind the event. Finish presents the box
 * before ShowTable draws the next table, and a table with no place left leads to AskToRestart. The
 * coroutines test their Ref again after a wait, since the panel may have closed meanwhile.
 * OnUpdate runs the hints.
 */
#include "game/events/sorting/sorting_main_pop.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/sorting/sorting_analytics.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/sorting/sorting_restart_popup.h"
#include "game/events/sorting/sorting_tray.h"
#include "game/events/stage_boxes.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(SortingMainPop)

static SortingModule& Sorting() { return GameEntry::GetModule<SortingModule>(); }

void SortingMainPop::ShowEvent() {
  for (SortingMapGroupView* tray : m_BoardRoot->GetAllInChildren<SortingMapGroupView>()) {
    trays_.push_back(tray);
    // Trays are numbered from 1 in the order in which they are found under the board; Tray() takes
    // the 1 off again.
    tray->SetData(int(trays_.size()));
  }
  ShowTable();
  // She may come back to a table that was left full.
  if (event_->CheckStuck()) AskToRestart().Forget();
}

void SortingMainPop::OnDispose() {
  if (event_) SortingAnalytics::SendExit(shownStage_, stayed_);
  CurrencyBoard::OnDispose();
}

const SceneObject& SortingMainPop::SlotOf(int place) const {
  return *Tray(place / 100).slots[std::size_t(place % 100)];
}

void SortingMainPop::ShowTable() {
  // shownStage_ changes only here, so it stays behind event_->Stage() until the box has been
  // shown.
  const int stage = shownStage_ = event_->Stage();
  sceneLocation = SortingAnalytics::LocationOf(stage);
  for (int tray = 1; tray <= SortingLayout::TRAYS; ++tray) {
    SortingMapGroupView::Codes front{}, behind{};
    for (int i = 0; i < SortingLayout::PLACES; ++i) {
      front[std::size_t(i)] = event_->GetCurCode(tray * 100 + i);
      behind[std::size_t(i)] = event_->GetNextCode(tray * 100 + i);
    }
    Tray(tray).Show(front, behind);
  }
  // After the last table Stage() no longer rises, so one more is passed to set a finished event
  // apart from a last table in play.
  m_GiftItemViews->Show(event_->Config(), event_->IsAllRewarded() ? stage + 1 : stage);
  m_GiftItemViews->ShowBubble(stage);
}

// ---- a thing in the hand

void SortingMainPop::Take(SceneObject& piece, const PointerEvent& event) {
  // The name is the place number that SetData gave it.
  const int place = std::atoi(piece.name.c_str());
  // Refused while another piece is held, or when the guide asks for a different one.
  if (from_ || !event_ || (asked_.from && place != asked_.from)) return;
  from_ = place;
  finger_ = event.finger;
  Image& image = *piece.Get<Image>();
  held->sprite = image.sprite;
  image.color.a = 0;  // it goes on hearing of the finger
  hand->SetActive(true);
  Tween::CancelAll(hand.Get());
  Carry(event);
}

void SortingMainPop::Carry(const PointerEvent& event) {
  if (!from_ || event.finger != finger_) return;
  const Vector3 place = hand->Position();
  hand->SetPosition({event.position.x, event.position.y, place.z});
}

// The 80 units in which it catches are the look's, on every phone.
int SortingMainPop::PlaceUnderHand() const {
  constexpr float catches = 80;
  const Vector3 here = m_BoardRoot->ToLocal(hand->Position());
  for (int tray = 1; tray <= SortingLayout::TRAYS; ++tray)
    for (int i = 0; i < SortingLayout::PLACES; ++i) {
      const int place = tray * 100 + i;
      const Vector3 there = m_BoardRoot->ToLocal(SlotOf(place).Position());
      // The first place in reach wins, in the order of the trays, not the nearest. Off by 30 and
      // 40 makes 50 and catches; 48 and 64 make exactly 80 and don't.
      if (place != from_ && !event_->GetCurCode(place) && (!asked_.to || place == asked_.to) &&
          std::hypot(there.x - here.x, there.y - here.y) < catches)
        return place;
    }
  return 0;
}

void SortingMainPop::Drop(const PointerEvent& event) {
  if (!from_ || event.finger != finger_) return;
  const int from = from_, to = event_ ? PlaceUnderHand() : 0;
  if (!to) return PutBack();
  // Read before the move, which empties the place.
  const int code = event_->GetCurCode(from);
  auto move = event_->MovePiece(from, to);
  // Comes before the test of move, as a refused one must also leave the hand and show the piece in
  // its old place.
  PutBack();
  if (!move) return CurrencyEventWays::GetMore(Sorting(), "gameplay_click");
  SortingAnalytics::SendMove(to, move->cost);
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/se_level_unlock");
  // The event may already have something new on both trays, even the next table, so the two places
  // are drawn as they were just after the move; ShowMove brings the rest.
  Tray(from / 100).ShowFront(from % 100, 0);
  Tray(to / 100).ShowFront(to % 100, code);
  ShowMove(std::move(*move), to).Forget();
}

void SortingMainPop::PutBack() {
  if (!from_) return;
  if (event_) Tray(from_ / 100).ShowFront(from_ % 100, event_->GetCurCode(from_));
  from_ = 0;
  hand->SetActive(false);
}

// While she rests, the move that her guide asks for is shown to her, again and again.
void SortingMainPop::ShowAsked() {
  constexpr float patience = 1.5f, glide = 1.2f, pause = 0.8f;
  // At 2.1 seconds without a touch, 0.6 of the 2 second round is over and part is 0.5; at 3.0 it
  // is 1.25, so the hand is hidden until the next round.
  const float part = std::fmod(idle_ - patience, glide + pause) / glide;
  const bool isShown = asked_.from && idle_ > patience && part < 1;
  hand->SetActive(isShown);
  if (!isShown) return;
  held->sprite = Sprites::Find(SortingLayout::IconOf(event_->GetCurCode(asked_.from)));
  const Vector3 from = SlotOf(asked_.from).Position(), to = SlotOf(asked_.to).Position();
  hand->SetPosition(from + (to - from) * (part * part * (3 - 2 * part)));
}

// ---- what a move brings about

Task<> SortingMainPop::ShowMove(SortingEvent::Move move, int to) {
  const Ref<SortingMainPop> self = this;
  const int things = event_->Things(shownStage_);
  {
    // Holds off touches while the trays lag behind the event; the end of the block lifts it before
    // the box or the restart popup comes.
    const TouchLock lock("Sorting_Boom");
    for (std::size_t i = 0; i < move.changes.size(); ++i) {
      const SortingEvent::Change& change = move.changes[i];
      if (change.isMatch) {
        SortingAnalytics::SendMatch(to, things, change.tidied);
        GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/item_unlocks");
        co_await Seconds(Tray(change.tray).Tidy());
        if (!self) co_return;
        GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
            VibrationPresetType::SoftImpact);
        ShowWord(move.isStageDone && i + 1 == move.changes.size());
      }
      Tray(change.tray).Show(change.front, change.behind, true);
    }
    if (move.isStageDone) co_await Seconds(1.5f);  // the last word
  }
  if (!self || !event_) co_return;
  if (move.isStageDone) co_return co_await Finish(std::move(move.box));
  if (event_->CheckStuck()) co_await AskToRestart();
}

void SortingMainPop::ShowWord(bool isLast) {
  lastWord_ = (lastWord_ + GameRandom().Range(1, 3)) % 3;  // never the same one twice in a row
  m_TextEffectUI->SetText(GameMultilingualModule::GetLocalizationText(
      isLast ? "txt_Sorting_Main_Pop_Txt_Effect_Suc"
             : Format("txt_Sorting_Main_Pop_Txt_Effect_{0}", lastWord_ + 1)));
  m_TextEffect->SetActive(true);
  m_TextEffect->Get<Animator>()->Play(isLast ? "SortingMainPop_TextEffect_win" : "SortingMainPop_TextEffect");
}

Task<> SortingMainPop::Finish(RewardList box) {
  const Ref<SortingMainPop> self = this;
  SortingAnalytics::SendBox(shownStage_, box);
  co_await m_GiftItemViews->Present(shownStage_, std::move(box));
  if (!self || !event_) co_return;
  ShowTable();
  if (!event_->IsAllRewarded()) co_return;
  co_await CollectionFinishPopup::Open("ui/SortingMainFinishPopup", *event_);
  if (self) ClosePanel();
}

Task<> SortingMainPop::AskToRestart() {
  const Ref<SortingMainPop> self = this;
  co_await SortingRestartPopup::Open();
  if (!self || !event_) co_return;
  event_->RestartStage();
  ShowTable();
}

// A finger that was lost, as when a call comes in, lets go of what it held. Whoever rests for a while gets a hint.
void SortingMainPop::OnUpdate() {
  UIPanel::OnUpdate();
  stayed_ += FrameClock::Current().delta;
  framesAlone_ = from_ && !Input::PointerIsHeld() ? framesAlone_ + 1 : 0;
  // One frame of grace, so that a normal release can still reach Drop.
  if (framesAlone_ > 1) PutBack();
  if (!event_) return;
  idle_ = Input::AnyTouch() ? 0 : idle_ + FrameClock::Current().delta;
  // The hand serves both the drag and the guide's hint, so the hint stays out while a piece is
  // held.
  if (!from_) ShowAsked();
  const float patience = float(GeneralDataMgr::GetInt("Sorting_Event_Message_Timer"));
  constexpr float shown = 4;
  // With a timer of 10 the hint shows from 10 to 14 seconds, then the count starts anew.
  if (idle_ > patience + shown) idle_ = 0;
  // IsCanWarning is asked only while the hint is down; once up, it stays until its time is over or
  // she touches the screen.
  const bool isHinting = idle_ > patience && (tipView->IsActiveSelf() || event_->IsCanWarning());
  if (isHinting != tipView->IsActiveSelf()) tipView->SetActive(isHinting);
}

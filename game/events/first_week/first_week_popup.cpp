/*
 * Runs the calendar's window from opening to closing. Show opens the panel and waits for its
 * answer, and OnShow fills it from the module. A tap on a pane comes back through onClaim to
 * Collect, which claims first and then plays what follows. isLocked_ keeps the window from closing
 * during the tour and while a present is on its way. The coroutines can outlast the panel, so they
 * ask IsDying before they go on with it.
 */
#include "game/events/first_week/first_week_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/common/deeds.h"
#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/rewards/reward_presentation_popup.h"
#include "game/core/start/game_entry.h"
#include "game/events/first_week/first_week_day.h"
#include "game/events/first_week/first_week_tour.h"
#include "game/ui/panels/analytics_popup.h"
#include "game/ui/panels/panel_effect.h"
#include "game/ui/panels/shield.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SevenDayPopup)

Task<bool> SevenDayPopup::Show(std::string openType) {
  constexpr const char* path = "ui/SevenDayPopup";
  UIManager& panels = GameEntry::GetModule<UIManager>();
  if (panels.GetUI(path)) co_return false;
  const Ref<SevenDayPopup> popup = co_await panels.OpenUI<SevenDayPopup>(path);
  if (!popup) co_return false;
  popup->popupOpenType = std::move(openType);
  const bool isComplete = co_await popup->answer_.Task();
  // Collect answers true after the last present. The event is held back until the finish popup has
  // closed.
  if (isComplete) {
    co_await HomePopups::UntilClosed("ui/SevenDayFinishPopup");
    GlobalEvent::DispatchEvent(EEventMisType::CompleteFirstWeek);
  }
  co_await MapButtons::Refresh("SevenDay");  // it flies to its place, or leaves with the last day
  co_return true;
}

void SevenDayPopup::OnCreated() {
  m_BtnClose->onClick.Add<&SevenDayPopup::Close>(this);
  for (const Ref<SevenDayItemView>& day : m_ItemViews) day->onClaim = [this, day] { Collect(day).Forget(); };
}

void SevenDayPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  SevenDayModule& week = GameEntry::GetModule<SevenDayModule>();
  // After a claim Day() already names tomorrow, so one is taken off to name the day she sees. With
  // day 3 just taken, Day() is 4 and the name is DayLogin_3, the same as when day 3 was still
  // waiting.
  const bool isTodayDone = week.GetState(week.Day()) == SevenDayState::Unlocking;
  const int shown = week.Day() - (isTodayDone ? 1 : 0);
  popupName = Format("DayLogin_{0}", shown);
  reason_ = Format("daily_login{0}", shown);
  for (std::size_t i = 0; i < m_ItemViews.size(); ++i) {
    const SevenDayConfig* row = week.GetConfig(int(i) + 1);
    m_ItemViews[i]->Owner()->SetActive(row != nullptr);
    if (row) m_ItemViews[i]->SetConfig(*row);
  }
  ShowPieces();
  ShowAmount(float(week.GetCurrentAmount()));
  // Has to be settled before the opening ends, because OnPlayShowEnd starts the tour only when the
  // window is locked.
  SetLocked(week.IsPopGuide() && FirstWeekTour::IsWanted());
}

void SevenDayPopup::OnPlayShowEnd() {
  UIPanel::OnPlayShowEnd();
  if (isLocked_) ShowAround().Forget();
}

// Until she has taken her first present the window stays. Should the tour end early, it lets her go.
Task<> SevenDayPopup::ShowAround() {
  co_await FirstWeekTour::Show(this);
  // An active shield means that Collect is at work. It holds a lock of its own and releases it
  // itself; unlocking here would let the window close in the middle of the present.
  if (!IsDying() && !m_Shield->IsActiveSelf()) SetLocked(false);
}

void SevenDayPopup::SetLocked(bool isLocked) {
  isLocked_ = isLocked;
  m_BtnClose->SetInteractable(!isLocked);
}

void SevenDayPopup::Close() {
  if (isLocked_) return;
  auto* const effect = dynamic_cast<AnimatorPanelEffect*>(PanelEffect());
  // The other closing clip has to be chosen before ClosePanel; with a different kind of effect the
  // panel closes as usual.
  if (effect && MapButtons::IsAwaited("SevenDay")) effect->CLOSE_ANIM = "SevenDayPopup_close2";
  ClosePanel();
}

bool SevenDayPopup::OnBackButtonPress() {
  Close();
  return true;
}

void SevenDayPopup::OnDispose() {
  UIPanel::OnDispose();
  FTUETrigger::Dispatch(EFtueTriggerType::SevenDayPopupClose);
}

Task<> SevenDayPopup::Collect(Ref<SevenDayItemView> day) {
  SevenDayModule& week = GameEntry::GetModule<SevenDayModule>();
  // Read before Claim, which raises claimDay to 2 or more and so makes IsPopGuide false.
  const bool isFirst = week.IsPopGuide();
  // From here on the present is hers and noted; the early returns further down only cut the show
  // short.
  const RewardList rewards = week.Claim(day->Day());
  if (rewards.empty()) co_return;
  {
    // Lives to the end of this block, through all its waits, and is gone after an early return as
    // well.
    const Shield shield(m_Shield);
    SetLocked(true);
    Tell(rewards, {.button = "collect", .reason = reason_});
    // The claim gets a closing report of its own while the window stays open. Then the result goes
    // back, so that the real closing isn't counted as a claim.
    popupResult = "claim";
    AnalyticsPopup::SendPopupClose(*this);
    popupResult = "close";
    if (isFirst) FirstWeekTour::OnFirstPresent();
    GlobalEvent::DispatchEvent(EEventMisType::ClaimFirstWeekReward, popupOpenType == "requiredClick");

    co_await Seconds(day->PlayDone());
    if (IsDying()) co_return;
    // All panes are asked, since one claim changes two of them: this one becomes Finish, and the
    // next goes from Lock to Unlocking.
    for (const Ref<SevenDayItemView>& view : m_ItemViews) view->OnUpdateState();
    co_await FlyIntoUmbrella(rewards);
    if (IsDying()) co_return;
    SetLocked(false);
  }
  // The module counts the new pieces already, so they are taken off for the start: with 5 now and
  // 2 of them new, the number runs from 3 to 5 in one second.
  const float before = float(week.GetCurrentAmount()) - float(rewards.size());
  ShowPieces();
  Tween::Value(Owner(), before, float(week.GetCurrentAmount()), 0.5f * float(rewards.size()),
               [this](float amount) { ShowAmount(amount); });
  co_await Seconds(1);
  // The lock is off by now, so she may have closed the window herself during this second.
  if (IsDying() || InHide()) co_return;
  // After the last present Day() is 8 and IsOpen false: the answer then goes to Show, which takes
  // the way of the complete week.
  if (week.IsOpen())
    Close();
  else
    Answer(true);
}

Task<> SevenDayPopup::FlyIntoUmbrella(RewardList rewards) {
  const Ref<RewardPresentationPopup> popup = co_await RewardPresentationPopup::OpenAsync(rewards);
  if (!popup || !co_await popup->WaitForCollectAsync()) co_return;
  if (IsDying()) co_return popup->ClosePanel();  // the week was closed while it came
  Vector3 middle;                                // of the places where they will lie
  for (const Ref<GameReward>& reward : rewards) {
    const SceneObject* place = pieces->Find(reward->ID());
    // Each place adds its share to the average: two at x 10 and 30 give 20. A piece without a
    // place of its own counts where the target stands now.
    middle += (place ? place : m_RewardFlyTarget.Get())->Position() / float(rewards.size());
  }
  m_RewardFlyTarget->SetPosition(middle);
  if (voucherGraphic) voucherGraphic->Play("open");
  co_await popup->PlayMultiRewardAsync(m_RewardFlyTarget);
  if (!IsDying() && voucherGraphic) voucherGraphic->Play("close");
}

// Those that she has lie in the umbrella. New ones move from where they have landed to their own places.
void SevenDayPopup::ShowPieces() {
  const SevenDayModule& week = GameEntry::GetModule<SevenDayModule>();
  for (int day = 1; day < week.Day(); ++day) {
    const SevenDayConfig* row = week.GetConfig(day);
    for (const RewardConfig& reward : row ? row->Rewards() : std::vector<RewardConfig>()) {
      SceneObject* const piece = pieces->Find(reward.rewardId);
      // Being active marks a piece as shown, so a later call touches only those that are new.
      if (!piece || piece->IsActiveSelf()) continue;
      piece->SetActive(true);
      if (!isShowEnd()) continue;
      // Must be read before the piece is moved to the target, or it would have nowhere to return
      // to.
      const Vector3 place = piece->Position();
      piece->SetPosition(m_RewardFlyTarget->Position());
      Tween::Move(piece, place, 0.25f).Easing(Ease::BackOut);
    }
  }
}

void SevenDayPopup::ShowAmount(float amount) {
  // The amount has fractions while it runs: the text rounds them, the bar follows them. 6 fills
  // half of it.
  m_TxtProgress->SetText(Format("{0:0}/{1}", amount, SevenDayModule::pieces));
  m_TransProgress->amount = amount / SevenDayModule::pieces;
}

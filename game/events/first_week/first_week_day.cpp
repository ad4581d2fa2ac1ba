/*
 * Shows one day of the calendar and turns taps on it into a claim or a tip with the time left.
 * SetConfig comes first: it fixes the day and the number of icons, then asks the module for the
 * state. Later changes come through OnUpdateState, which the popup calls after a claim and the
 * pane itself calls while it waits for midnight; only a new state reaches UpdateState. The pane
 * claims nothing itself but leaves that to its owner through onClaim.
 */
#include "game/events/first_week/first_week_day.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_day.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SevenDayItemView)

void SevenDayItemView::OnCreated() {
  m_BtnClaim->onClick.Add(this, [this] {
    if (onClaim) onClaim();
  });
  m_BtnSelf->onClick.Add(this, [this] {
    if (state_ == SevenDayState::Claim && onClaim)
      onClaim();
    else if (state_ == SevenDayState::Unlocking)
      ShowTip();
  });
}

void SevenDayItemView::SetConfig(const SevenDayConfig& config) {
  day_ = config.day;
  m_TxtDate->SetText(GameMultilingualModule::GetLocalizationText("txt_7Day_UI_Date", day_));
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, config.Rewards());
  icons_ = int(rewards.size());
  // Places without a reward are hidden together with their parent; rewards beyond the last place
  // aren't drawn, though icons_ counts them.
  for (std::size_t i = 0; i < m_ImageIcons.size(); ++i) {
    const bool isUsed = i < rewards.size();
    m_ImageIcons[i]->Owner()->Parent()->SetActive(isUsed);
    if (isUsed) LoadIcon(*m_ImageIcons[i], rewards[i]->propConfig());
  }
  OnUpdateState();
}

void SevenDayItemView::OnUpdateState() {
  const SevenDayState state = GameEntry::GetModule<SevenDayModule>().GetState(day_);
  // state_ starts as None, which GetState doesn't return, so the first call after SetConfig is
  // sure to lay out the pane.
  if (state != state_) UpdateState(state);
}

void SevenDayItemView::UpdateState(SevenDayState state) {
  state_ = state;
  const bool isToday = state == SevenDayState::Claim, isDone = state == SevenDayState::Finish;
  m_BtnClaim->Owner()->SetActive(isToday);
  m_BtnSelf->SetInteractable(isToday || state == SevenDayState::Unlocking);
  for (const Ref<SceneObject>& part : {m_GreyBg, m_DateGreyBg}) part->SetActive(!isToday && !isDone);
  for (const Ref<SceneObject>& part : {m_FinishBg, m_DateFinishBg, m_FinishGo}) part->SetActive(isDone);
  m_NormalBg->SetActive(isToday);
  slots->Get<CanvasGroup>()->alpha = isToday ? 1 : 0.5f;
  FitIcons(isToday && !isButtonBeside);
}

// A single piece is larger, and today's make room for the button.
void SevenDayItemView::FitIcons(bool isAboveButton) {
  constexpr float button = 72, name = 48, edge = 8, alone = 1.44f;
  slots->Rect()->SetOffsets({edge, isAboveButton ? button : edge}, {-edge, -name});
  const SceneObject& icon = *m_ImageIcons.front()->Owner();
  const float height = icon.Rect()->Height() * m_ImageIcons.front()->_defaultScale.y;
  // The offsets must be set before this, since they decide the height that is read here. If 120 is
  // left for an icon of 100, a single one grows by 1.2 instead of 1.44, while several stay at 1;
  // with 80 left both shrink to 0.8.
  const float scale = std::min(icons_ == 1 ? alone : 1, slots->Rect()->Height() / height);
  slots->SetLocalScale({scale, scale, 1});
}

float SevenDayItemView::PlayDone() {
  // Runs ahead of the state: state_ stays Claim while the clip plays, until the popup has waited
  // for the returned seconds and calls OnUpdateState.
  m_BtnClaim->Owner()->SetActive(false);
  m_FinishGo->SetActive(true);
  constexpr const char* done = "SevenDayItem_Done";
  Animator* const animator = Owner()->Get<Animator>();
  animator->Play(done);
  return animator->ClipLength(done);
}

std::string SevenDayItemView::TimeLeft() const {
  const TimeSpan left = GameDay::Next() - GameGlobalUtil::Now();
  return GameMultilingualModule::GetLocalizationText("txt_7Day_UI_Unlock", GameGlobalUtil::toCdLabel(left));
}

void SevenDayItemView::ShowTip() {
  if (!tip_) tip_ = GameTipView::Create(Owner());
  // Another tap while the tip is up changes nothing; OnUpdate keeps its time current.
  if (!tip_ || tip_->InShow()) return;
  tip_->SetText(TimeLeft());
  tip_->Show();
}

// At midnight the next day opens before her eyes.
void SevenDayItemView::OnUpdate() {
  // Waiting is the one state that the clock alone ends here; the others needn't be looked at on
  // each update.
  if (state_ != SevenDayState::Unlocking) return;
  if (tip_ && tip_->InShow()) tip_->SetText(TimeLeft());
  OnUpdateState();
  // Asked again because OnUpdateState may just have changed it; a countdown has no meaning once
  // the present can be taken.
  if (state_ == SevenDayState::Claim && tip_) tip_->Hide();
}

/*
 * Fills the contest page with rows and keeps them up to date. Fill sorts the contests into rows by
 * state, and InitItemView turns a row into a card, or into a notice when it has no contest.
 * Changes in the module only set a flag, which leads to a new Fill at the next Show or late
 * update. A tap on a card opens its result or its info page. Apart from the list, a night overlay
 * darkens with the page's distance from the middle of the screen.
 */
#include "game/events/contest/contest_main_control.h"

#include <algorithm>
#include <cmath>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/features.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_countdown_view.h"
#include "game/events/contest/contest_mission_info_view.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_play.h"
#include "game/events/contest/contest_rank_popup.h"
#include "game/events/contest/contest_vote_popup.h"
#include "game/items/flights/fly_targets.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestMissionItemView)
REGISTER_TYPE(ContestMainControl)

static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }

// ---- a card

void ContestMissionItemView::OnCreated() {
  // The handler is added once and looks up onTap at each tap, so InitItemView can give the view a
  // new target without piling up handlers.
  accetpButton->onClick.Add(this, [this] {
    if (onTap) onTap(*this);
  });
}

void ContestMissionItemView::Show(Ref<ContestMission> contest, bool isFirst) {
  contest_ = std::move(contest);
  const ContestMissionState state = contest_->State();
  place->Show(contest_->Place());
  person->Show(contest_->Guest());
  missionName->SetText(contest_->Name());
  stateView->ShowState(CommonUIStateData::ToCommonUIState(state));
  countdown->Follow(contest_);
  premiumOverlay->SetActive(contest_->Type() == ContestType::Premium);
  accetpButton->Owner()->SetActive(state != ContestMissionState::Over);
  accetpButton->frame->sprite = Sprites::Find(isFirst ? "ui/button_main" : "ui/button_second");
  accetpButton->pressedSprite =
      Sprites::Find(isFirst ? "ui/button_main_pressed" : "ui/button_second_pressed");
  accetpButton->label->color = isFirst ? firstColor : otherColor;
}

// She may look at it while its card is in sight.
void ContestMissionItemView::OnUpdate() {
  if (contest_)
    redTipObj->SetActive(contest_->State() == ContestMissionState::Ready && contest_->Data().isNew);
}

// ---- all of them

void ContestMainControl::OnCreated() {
  ILoopListControl::OnCreated();
  // Only a mark is set here, so several changes within a frame cost one rebuild.
  Contests().onChanged.Add(this, [this] { isChanged_ = true; });
  vote->onClick.Add(this, [this] {
    if (IsRunwayHere(*vote->Owner())) ContestVotePopup::Play().Forget();
  });
}
void ContestMainControl::OnDestroyed() {
  // The handler holds this, so it has to be taken out before the object is gone.
  Contests().onChanged.RemoveAll(this);
  ILoopListControl::OnDestroyed();
}

// Before her level opens the contests, their page says so.
static bool IsLocked() {
  // A feature whose level is `never` doesn't count as locked. Its page is then not open at all,
  // instead of promising a level that won't come.
  return !Contests().IsOpen() && Features::OpenLevel(FeatureID::FashionContest) < Features::never;
}

bool ContestMainControl::IsOpen() const {
  return Contests().IsOpen() ||
         (IsLocked() && NewFTUESaveData::IsOpen(EFtueStageType::Activity_EventsTabDisplay));
}

void ContestMainControl::InitData() {
  Contests().Tick();
  Contests().ReportAvailable();
  Fill();
}

void ContestMainControl::Show(bool) {
  if (isChanged_) Fill();
}

static void SortPremiumFirst(ContestModule::Contests& contests) {
  std::ranges::stable_sort(contests, {}, [](const Ref<ContestMission>& contest) {
    const bool isVoting = contest->State() == ContestMissionState::InVoting;
    // False sorts before true, so premium contests lead, and within each group the earlier
    // deadline comes first. A premium contest that ends on Friday stands before a daily one that
    // ends today. For a contest in voting the deadline is the end of the vote.
    return std::pair(contest->Type() != ContestType::Premium,
                     isVoting ? contest->VoteEnd() : contest->Data().expiredDate);
  });
}

void ContestMainControl::Fill() {
  constexpr float belowTabs = 74;
  // Cleared before the contests are read, so a change raised during the fill leads to another one
  // and isn't lost.
  isChanged_ = false;
  rows_.clear();
  float& top = Owner()->Get<RecyclingList>()->padding.top;
  // The layout's own padding is kept at the first fill, because the next line overwrites it; 0
  // means that it hasn't been kept yet.
  if (openTop_ == 0) openTop_ = top;
  top = IsLocked() ? belowTabs : openTop_;
  for (const Ref<SceneObject>& part : {m_CollectionView, collectionDots, Ref<SceneObject>(vote->Owner())})
    part->SetActive(!IsLocked());
  const auto add = [this](const char* row, Ref<ContestMission> contest) {
    ContestRow& added = rows_.emplace_back();
    added.row = row;
    added.contest = std::move(contest);
  };
  // This order is the order on the page, with the past contests added below. Without a ready
  // contest, but with one complete and two in voting, the rows are the notice, the complete one
  // and the two in voting.
  for (const ContestMissionState state :
       {ContestMissionState::Ready, ContestMissionState::Complete, ContestMissionState::InVoting}) {
    ContestModule::Contests contests = Contests().In(state);
    SortPremiumFirst(contests);
    if (state == ContestMissionState::Ready && contests.empty()) add("ContestEmptyDescView", nullptr);
    for (const Ref<ContestMission>& contest : contests) add("ContestItemView", contest);
  }
  ContestModule::Contests past = Contests().Past();
  // Ascending, so the contest completed longest ago comes first.
  std::ranges::stable_sort(past, {},
                           [](const Ref<ContestMission>& contest) { return contest->Data().completedDate; });
  for (const Ref<ContestMission>& contest : past) add("ContestItemView", contest);
  InitUI();
}

void ContestMainControl::InitItemView(SceneObject& view, const ContestRow& row, int index) {
  view.SetAsLastSibling();  // her head covers the card above
  if (!row.contest) {
    ContestMissionEmptyItem& empty = *view.GetInChildren<ContestMissionEmptyItem>(true);
    return IsLocked() ? empty.ShowLocked(Features::OpenLevel(FeatureID::FashionContest))
                      : empty.Follow(Contests().NextOpening());
  }
  ContestMissionItemView& card = *view.GetInChildren<ContestMissionItemView>(true);
  card.onTap = [this](ContestMissionItemView& tapped) { Open(tapped); };
  // The topmost card gets the main button. It is at index 0, or at index 1 when the notice takes
  // the first row.
  card.Show(row.contest, index == 0 || (index == 1 && !rows_[0].contest));
}

void ContestMainControl::Open(ContestMissionItemView& card) {
  const Ref<ContestMission> contest = card.Contest();
  // A contest with a result waiting goes straight to its ranking, so no info page is made for it.
  if (contest->State() == ContestMissionState::Complete) return ContestRankPopup::Show(contest).Forget();
  if (page_) page_->Owner()->Destroy();  // the last one has faded
  page_ = Instantiate<ContestMissionInfoView>("parts/ContestInfo", infoPopRoot.Get());
  if (!page_) return;
  page_->SetContest(contest);
  page_->GrowFrom(card.Owner());
  Owner()->GetInParents<ActivityMainView>()->OpenCard(page_);
}

// ---- the evening

void ContestMainControl::OnEnabled() {
  night->SetActive(true);
  // Starts clear, or the overlay would show its last darkness until the next late update works it
  // out anew.
  night->Get<CanvasGroup>()->alpha = 0;
}

void ContestMainControl::OnDisabled() {
  if (night) night->SetActive(false);
  // The row is reset only if this page counted as shown, so that one put up by another page isn't
  // cleared.
  if (std::exchange(isShown_, false) && FlyTargets::Current().bars) FlyTargets::Current().bars->ShowRow("");
}

// It falls as the page comes into sight, also under a finger that turns the pages.
void ContestMainControl::OnLateUpdate() {
  if (isChanged_) Fill();
  // The distance is measured in screen widths. At a width of 1000 and an offset of 250 it is 0.25,
  // which gives an alpha of 0.75. The lower bound of 1 keeps a width of zero from being divided
  // by.
  const float away =
      std::abs(Owner()->Position().x - night->Position().x) / std::max(1.0f, float(Screen::Size().x));
  night->Get<CanvasGroup>()->alpha = std::clamp(1 - away, 0.0f, 1.0f);
  const bool isShown = away < 0.5f;
  // The row changes only when the page crosses the half-way mark, not in each frame. While the
  // contests are locked, the empty row is asked for even when the page is in full sight.
  if (std::exchange(isShown_, isShown) != isShown && FlyTargets::Current().bars)
    FlyTargets::Current().bars->ShowRow(isShown && !IsLocked() ? "Contest" : "");
}

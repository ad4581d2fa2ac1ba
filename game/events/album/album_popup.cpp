/*
 * Opens the album and waits for its answer, while the panel itself builds the pages, hands out
 * presents and settles what the answer will be. OnShow takes the current album from the module;
 * pages are then built on demand by Page, and taps on their stamps come back through OnTap.
 * Claimed rewards go through Take into one queue, which ShowPresents empties one by one. The
 * outcome lies in end_, which must be set before Close, since Close answers with it and so wakes
 * the waiting Show.
 */
#include "game/events/album/album_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/rewards/reward_presentation_popup.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/album/album_stamp.h"
#include "game/events/album/album_strip.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_page.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DARRewardView)

static DailyActivityRewardsModule& Stamps() { return GameEntry::GetModule<DailyActivityRewardsModule>(); }

Task<AlbumEnd> DARRewardView::Show(std::string openType, std::string stampId) {
  constexpr const char* path = "ui/DailyActivityReward/DailyActivityRewardPop";
  UIManager& panels = GameEntry::GetModule<UIManager>();
  if (!Stamps().Current() || panels.GetUI(path)) co_return AlbumEnd::NotOpen;
  const Ref<DARRewardView> popup = co_await panels.OpenUI<DARRewardView>(path);
  if (!popup) co_return AlbumEnd::NotOpen;
  popup->popupOpenType = std::move(openType);
  if (!stampId.empty()) popup->TakeLater(std::move(stampId)).Forget();
  const AlbumEnd end = co_await popup->answer_.Task();
  if (end == AlbumEnd::Missions) {
    MissionStart::From("popup_Daily Activity Reward");
    Activities::Open(ActivityType::Mission);
    co_return end;
  }
  // Closed and Complete both reach the refresh below, Complete once the finish popup has gone;
  // Missions has already returned without it.
  if (end == AlbumEnd::Complete) co_await HomePopups::UntilClosed("ui/DailyActivityReward/DARFinishPopup");
  co_await MapButtons::Refresh("DailyActivityReward");
  co_return end;
}

void DARRewardView::OnCreated() {
  closeButton->onClick.Add<&DARRewardView::Close>(this);
  leftArrowButton->onClick.Add(this, [this] { TurnTo(scrollRect->currentPage() - 1, true); });
  rightArrowButton->onClick.Add(this, [this] { TurnTo(scrollRect->currentPage() + 1, true); });
  finalRewardButton->onClick.Add<&DARRewardView::TakeLast>(this);
  pageNavigation->onPage = [this](int page) { TurnTo(page, true); };
  // Pages are built as they slide in: of 5 pages at 0.6, 0.6 * 4 = 2.4, so pages 2 and 3 are both
  // in sight. At the very end the second number lies past the last page, and Page turns it away.
  scrollRect->onScrolled.Add(this, [this](Vector2 position) {
    pageNavigation->ScrollButton(position.x);
    const int before = int(Clamp01(position.x) * float(int(pages_.size()) - 1));
    for (const int page : {before, before + 1}) Page(page);
  });
  // At rest the neighbours are built ahead, so that the next turn finds them there.
  scrollRect->OnMoveEndAction.Add(this, [this](int page) {
    for (const int beside : {page - 1, page + 1}) Page(beside);
  });
  scrollRect->OnDragEndAction.Add(this, [this](int, bool) { ShowArrows(); });
}

void DARRewardView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  album_ = Stamps().Current();
  if (!album_) return ClosePanel();
  const int pages = std::min(album_->Pages(), int(setRoots.size()));
  // Page judges a number by the size of pages_, so this must come before the first call to it
  // below.
  pages_.resize(std::size_t(pages));
  for (std::size_t i = 0; i < setRoots.size(); ++i) setRoots[i]->SetActive(int(i) < pages);
  pageNavigation->SetPages(pages);
  scrollRect->SetPageCount(pages);
  Page(Stamps().CurrentPage());
  TurnToToday().Forget();
  ShowPieces(false);
  finalRewardText->SetText(std::to_string(album_->lastPresent.count));
  finalRewardAvailableParticle->SetActive(Stamps().CanClaimLast());
}

// ---- pages

DARRewardSetView* DARRewardView::Page(int page) {
  if (page < 0 || page >= int(pages_.size())) return nullptr;
  // A reference into pages_, so the assignment below also keeps the new view. If none could be
  // made, the slot stays empty and the next call tries again.
  Ref<DARRewardSetView>& view = pages_[std::size_t(page)];
  if (view) return view.Get();
  view = Instantiate<DARRewardSetView>("ui/DailyActivityReward/RewardSetView",
                                       setRoots[std::size_t(page)].Get());
  // Pictures repeat when there are fewer of them than pages: with 3 pictures, page 4 takes number
  // 4 % 3 = 1.
  if (view)
    view->SetPage(*album_, page, places.empty() ? "" : places[std::size_t(page) % places.size()],
                  [this](DARRewardItemView& stamp) { OnTap(stamp); });
  return view.Get();
}

Task<> DARRewardView::TurnToToday() {
  co_await Frames(1);  // the pages have found their places
  if (!IsDying()) TurnTo(Stamps().CurrentPage(), false);
}

// A number outside the album ends here, so the arrows need no check of their own. The page is
// built before the scroll goes to it, and the arrows come last because they read the page back
// from scrollRect.
void DARRewardView::TurnTo(int page, bool isGliding) {
  if (!Page(page)) return;
  scrollRect->SetPage(page, isGliding);
  ShowArrows();
}

// A single page shows neither arrow, since 0 > 0 and 0 < 0 both fail.
void DARRewardView::ShowArrows() {
  const int page = scrollRect->currentPage();
  leftArrowButton->Owner()->SetActive(page > 0);
  rightArrowButton->Owner()->SetActive(page < int(pages_.size()) - 1);
}

// ---- what she takes

void DARRewardView::OnTap(DARRewardItemView& stamp) {
  // This is the state the stamp's view last showed. A stamp that is already claimed falls through
  // to the default and does nothing.
  switch (stamp.State()) {
    case StampState::Started:
      popupResult = "go";
      end_ = AlbumEnd::Missions;
      return Close();
    case StampState::Unclaimed:
      SendUIInteraction("button", "claim", "click", "popup_dailyActivity");
      return Take(Stamps().Claim(stamp.Stamp()), stamp.icon->Owner());
    case StampState::Locked:
      // Stamps further on stay silent, because the time in the tip is that of the next one.
      if (Stamps().IsNext(stamp.Stamp())) ShowNextStart(*stamp.Owner());
      return;
    default:
      return;
  }
}

void DARRewardView::ShowNextStart(SceneObject& stamp) {
  const TimeSpan left = Stamps().Record().StartTime - GameGlobalUtil::Now();
  ShowTip(Format("{0}: {1}",
                 GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_AvailableIn"),
                 GameGlobalUtil::toCdLabel(left)),
          stamp);
}

void DARRewardView::TakeLast() {
  if (!Stamps().CanClaimLast())
    return ShowTip(
        GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_FinalRewardUnavailable"),
        *finalRewardButton->Owner());
  finalRewardAvailableParticle->SetActive(false);
  // From here on closing answers Complete, even before the present has been shown, unless a tap on
  // a Started stamp puts Missions in its place.
  end_ = AlbumEnd::Complete;
  Take(Stamps().ClaimLast(), finalRewardButton->Owner());
}

// From a banner: she sees where it lies, and then it is hers.
Task<> DARRewardView::TakeLater(std::string stampId) {
  // An unknown id ends it quietly. The iterator is used again after the waits, so album_->stamps
  // must not change while the album is open.
  const auto stamp =
      std::ranges::find(album_->stamps, stampId, [](const AlbumStamp& s) { return s.row->id; });
  if (stamp == album_->stamps.end()) co_return;
  // One frame more than TurnToToday waits, so that this turn comes after that one and isn't undone
  // by it.
  co_await Frames(2);
  if (IsDying()) co_return;
  TurnTo(stamp->page, false);
  co_await Seconds(1.2f);
  // In the meantime she may have closed the album or taken the stamp herself, so everything is
  // asked again.
  if (IsDying() || InHide() || Stamps().GetState(*stamp) != StampState::Unclaimed) co_return;
  // Views left without a stamp are switched off and may hold none, so the active check must stand
  // before Stamp(). Comparing addresses works because SetPage hands out the elements of this same
  // album.
  for (const Ref<DARRewardItemView>& view : Page(stamp->page)->rewardItemViews)
    if (view->Owner()->IsActiveSelf() && &view->Stamp() == &*stamp) OnTap(*view);
}

void DARRewardView::Take(RewardList rewards, SceneObject* from) {
  // ShowPresent reads the first reward, so an empty list must not reach the queue.
  if (rewards.empty()) return;
  pageNavigation->ShowDots();
  waiting_.push_back({std::move(rewards), from});
  // One loop serves them all: after three quick taps the first has started it, and the other two
  // presents wait their turn.
  if (showing_.IsDone()) {
    showing_ = ShowPresents();
    showing_.Forget();
  }
}

Task<> DARRewardView::ShowPresents() {
  while (!waiting_.empty()) {
    // A copy, taken out of the queue before the wait, since Take may add to the queue while this
    // present is shown.
    const Present present = waiting_.front();
    waiting_.pop_front();
    co_await ShowPresent(present).Ended();
    // What still waits is then not shown, but it was claimed before it came to Take.
    if (IsDying() || InHide()) co_return;
  }
  // Another album may have become current during the show, hence the comparison. The next line
  // reads this particle as its answer, so the order matters: the album stays open while the last
  // present or a stamp can still be taken.
  finalRewardAvailableParticle->SetActive(Stamps().Current() == album_ && Stamps().CanClaimLast());
  if (!finalRewardAvailableParticle->IsActiveSelf() && !Stamps().HasUnclaimed()) Close();
}

Task<> DARRewardView::ShowPresent(Present present) {
  // The first reward decides for the whole list. Only clothes go to the letter box and move the
  // bar of pieces.
  if (!IsDressAsset(present.rewards.front()->GetCategory())) {
    const auto source = [from = present.from](const GameReward&) { return from.Get(); };
    co_await MultiplyRewardPop::Show(present.rewards,
                                     {.GetSourcePositionFunc = source, .hidesSource = false});
    co_return;
  }
  const Ref<RewardPresentationPopup> popup = co_await RewardPresentationPopup::OpenAsync(present.rewards);
  if (!popup || !co_await popup->WaitForCollectAsync()) co_return;
  if (IsDying()) co_return popup->ClosePanel();  // the album was closed while it came
  if (voucher) voucher->Play("open");
  co_await popup->PlayMultiRewardAsync(rewardFlyTarget);
  if (IsDying()) co_return;
  if (voucher) voucher->Play("close");
  ShowPieces(true);
  // Longer than the 0.5 seconds the bar takes to grow, so it stands still before the next present
  // or the close.
  co_await Seconds(0.8f);
}

void DARRewardView::ShowPieces(bool isGrowing) {
  const auto [taken, all] = Stamps().CountPieces(*album_);
  rewardCountText->SetText(Format("{0}/{1}", taken, all));
  RectTransform* const bar = rewardProgressBar->Rect();
  // 3 of 12 pieces give 0.25, which becomes the bar's right anchor. An album without pieces gives
  // 0 instead of a division by zero.
  const float share = all > 0 ? float(taken) / float(all) : 0;
  if (!isGrowing) {
    bar->anchorMax.x = share;
    return;
  }
  Tween::Value(rewardProgressBar.Get(), bar->anchorMax.x, share, 0.5f, [bar](float x) {
    bar->anchorMax.x = x;
  }).Easing(Ease::CubicOut);
}

void DARRewardView::ShowTip(const std::string& text, SceneObject& place) {
  // One tip at a time: a new one takes the place of the last.
  if (tip_) tip_->Owner()->Destroy();
  tip_ = GameTipView::Create(&place);
  if (!tip_) return;
  tip_->SetText(text);
  tip_->Show();
}

void DARRewardView::Close() { Answer(end_); }

bool DARRewardView::OnBackButtonPress() {
  Close();
  return true;
}

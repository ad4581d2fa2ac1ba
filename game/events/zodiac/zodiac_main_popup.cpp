/*
 * Shows a sign's track of stars and lets the player collect from it. It opens at the coins she
 * last saw, then MoveExpBar climbs to what she has now and ShowNextPresent scrolls to what she can
 * claim. All drawing goes through ShowCoins, which turns a fill, counted in lines, into line
 * lengths, label, scroll position and star states. Claims and the shop lead back to the same
 * steps. As the popup or event may be gone after a wait, self and event_ are asked again.
 */
#include "game/events/zodiac/zodiac_main_popup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/home.h"
#include "game/common/map_buttons.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ZodiacMainPopup)

static ZodiacModule& Zodiac() { return GameEntry::GetModule<ZodiacModule>(); }

void ZodiacMainPopup::ShowEvent() {
  m_BackButton->onClick.Add(this, [this] { ClosePanel(); });
  signLeft->sprite = Sprites::Find(event_->Config().stars);
  person->Show(event_->Config().gown);
  title->SetText(GameMultilingualModule::GetLocalizationText("txt_" + event_->Row().CollectionId));
  // Views, stars and lines are matched by position, so all three must run from the lowest star up.
  // The heights are taken here, before ShowCoins shortens the lines.
  for (std::size_t i = 0; i < m_RewardViews.size(); ++i) {
    m_RewardViews[i]->Init(*event_, *event_->Stars()[i]);
    m_RewardViews[i]->onClick = [this](ZodiacRewardView& star) { OnClickStar(star); };
    lengths_.push_back(way->Children()[i]->Rect()->Height());
  }
  shown_ = event_->ShowedCurrency();
  ShowCoins(event_->Track().FillOf(shown_));
  Present().Forget();
}

Task<> ZodiacMainPopup::Present() {
  const Ref<ZodiacMainPopup> self = this;
  for (const Ref<ZodiacRewardView>& star : m_RewardViews) star->ShowStartAnimation();
  co_await Seconds(0.5f);
  if (self) co_await MoveExpBar();
  if (self) ShowNextPresent();
}

// The line has left behind what it lit, so the track glides back to the first present that waits.
void ZodiacMainPopup::ShowNextPresent() {
  const auto next = std::ranges::find(m_RewardViews, ZodiacRewardView::Claim, &ZodiacRewardView::State);
  if (next == m_RewardViews.end()) return;
  ScrollRectMoveTool sight(scroll.Get());
  sight.topExtra = 90;      // the upper edge fades
  sight.bottomExtra = 100;  // its button hangs below it
  sight.MoveToViewPort((*next)->Owner()->Rect());
}

Task<> ZodiacMainPopup::MoveExpBar() {
  // Without an event this equals shown_, so the return below also guards the uses of event_.
  const int coins = event_ ? event_->CurrencyCount() : shown_;
  if (coins == shown_) co_return;
  const Ref<ZodiacMainPopup> self = this;
  const TouchLock lock("ZodiacScrollMove");
  const float from = event_->Track().FillOf(shown_), to = event_->Track().FillOf(coins);
  constexpr float perStar = 0.4f, longest = 2;
  // From fill 2 to 5 takes 1.2 seconds; from 5 lines on, it stays at 2.
  const float seconds = std::min(std::abs(to - from) * perStar, longest);
  // Stored before the climb, so a popup closed halfway doesn't show it again next time.
  shown_ = coins;
  event_->SetShowedCurrency(coins);
  Tween::Value(Owner(), from, to, seconds, [this](float fill) { ShowCoins(fill); }).Easing(Ease::SineInOut);
  // Slightly longer than the tween, so the last call settles on the exact end.
  co_await Seconds(seconds + 0.05f);
  if (self) ShowCoins(event_->Track().FillOf(shown_));
}

// The line, its end in the middle of the window, and all stars.
void ZodiacMainPopup::ShowCoins(float fill) {
  if (!event_) return;
  Vector3 end;
  for (std::size_t i = 0; i < lengths_.size(); ++i) {
    // At fill 2.5 the first two lines are whole, the third is half drawn and the rest are hidden.
    const float part = std::clamp(fill - float(i), 0.f, 1.f);
    RectTransform& line = *way->Children()[i]->Rect();
    line.SetHeight(lengths_[i] * part);
    line.Owner()->SetActive(part > 0);
    // The first line sets the end even when empty, so at fill 0 the label has a place.
    if (part <= 0 && i > 0) continue;
    end = line.anchoredPosition + line.Owner()->LocalRotation() * Vector3(0, lengths_[i] * part, 0);
  }
  // At rest the exact count is shown; during the climb it is worked out from the fill.
  const int coins = fill == event_->Track().FillOf(shown_) ? shown_ : event_->Track().CountOf(fill);
  constexpr float aside = 156;  // of the line's end, towards the middle
  m_ExpView->Rect()->anchoredPosition = {end.x + (end.x > 0 ? -aside : aside), end.y};
  m_TextExpView->SetText(std::to_string(coins));
  // With a track of 3000, a window of 1000 and the end at 1200, this gives 1300. Near either edge
  // the clamp keeps the track from scrolling past its content.
  const float below = track->Rect()->Height() - end.y - scroll->ViewSize().y / 2;
  track->Rect()->anchoredPosition.y = std::clamp(below, 0.f, scroll->HiddenSize().y);
  UpdateStars(coins);
}

void ZodiacMainPopup::UpdateStars(int coins) {
  bool hasNext = false, hasClaim = false;
  for (const Ref<ZodiacRewardView>& star : m_RewardViews) {
    const bool isReached = coins >= star->Config().expAmount;
    const bool isClaim = isReached && !event_->IsClaimed(star->Config());
    // The exchanges let only the first star of each sort through. If star 1 is claimed, 2 and 3
    // are reached and 4 and 5 are not, then 4 is marked as next and 2 as the one to claim.
    star->UpdateData(coins, !isReached && !std::exchange(hasNext, hasNext || !isReached),
                     isClaim && !std::exchange(hasClaim, hasClaim || isClaim));
  }
}

void ZodiacMainPopup::OnClickStar(ZodiacRewardView& star) {
  if (!event_) return ClosePanel();
  if (star.State() == ZodiacRewardView::Claim) PlayRewardClaim(&star).Forget();
  if (star.State() == ZodiacRewardView::Lock) OfferCoins().Forget();
}

Task<> ZodiacMainPopup::PlayRewardClaim(Ref<ZodiacRewardView> star) {
  const Ref<ZodiacMainPopup> self = this;
  // Empty if the star has been claimed already, so a second tap ends here.
  const RewardList rewards = event_->DoReward(star->Config());
  if (rewards.empty()) co_return;
  // Coins are unchanged, but the star has to stop looking claimable before the reward popup opens.
  UpdateStars(shown_);
  MapButtons::Refresh("Zodiac").Forget();
  co_await ClothRewardPopup::OpenAsync(rewards, {.source = star->m_RewardIconFinish->Owner()});
  if (self && event_ && event_->IsLastPiece(star->Config().reward.rewardId))
    co_await CollectionFinishPopup::Open("ui/Zodiac/Zodiac_FinishPopup", *event_);
  if (!self || !event_) co_return;
  if (event_->IsAllRewarded()) co_return ClosePanel();
  ShowNextPresent();
}

Task<> ZodiacMainPopup::OfferCoins() {
  const Ref<ZodiacMainPopup> self = this;
  co_await CurrencyEventWays::OpenShop(Zodiac(), "gameplay_click", true);
  if (self) co_await MoveExpBar();
  if (self) ShowNextPresent();
}

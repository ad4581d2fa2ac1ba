/*
 * Runs the climb of the player's row through a ranking and then the claim of her prize. Begin puts
 * her last and starts Climb, which swaps her with one neighbour after another until she is at her
 * place. Collect may come from the end of the climb, the back button or a deriving class; the
 * first call jumps to the final order and starts Claim, and later ones do nothing. end_ is
 * completed when the panel is destroyed, so whoever waits for it goes on however the panel was
 * closed.
 */
#include "game/events/rank_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(RankRowView)
REGISTER_TYPE(RankPopup)

void ShowRosette(Image& badge, int place) {
  constexpr int last = 3;
  badge.Owner()->SetActive(place <= last);
  if (place <= last) badge.sprite = Sprites::Find(Format("ui/rosette_{0}", place));
}

void RankPopup::OnCreated() {
  UIPanel::OnCreated();
  popupResult = "collect";
}

void RankPopup::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool RankPopup::OnBackButtonPress() {
  Collect();
  return true;
}

// What flies now is for her real place: her row is there first.
void RankPopup::Collect() {
  if (std::exchange(isClaimed_, true)) return;
  // The others keep their order and leave a gap at her place: if she is second, they stand at 1,
  // 3, 4 and so on. If this comes before Begin, there are no rows yet and own_ is null.
  for (std::size_t i = 0; i < others_.size(); ++i) {
    const int place = int(i) + 1;
    PlaceRow(*others_[i], place < place_ ? place : place + 1, 0);
  }
  if (own_) PlaceRow(*own_, place_, 0);
  if (own_) BringIntoSight(place_, 0);
  Claim().Forget();
}

void RankPopup::Begin(std::vector<Ref<RankRowView>> others, Ref<RankRowView> own, int place) {
  others_ = std::move(others);
  own_ = std::move(own);
  place_ = place;
  for (std::size_t i = 0; i < others_.size(); ++i) PlaceRow(*others_[i], int(i) + 1, 0);
  const int last = int(others_.size()) + 1;
  own_->Owner()->SetAsLastSibling();
  PlaceRow(*own_, last, 0);
  BringIntoSight(last, 0);
  Climb(place).Forget();
}

void RankPopup::PlaceRow(RankRowView& row, int place, float seconds) {
  row.UpdateRank(place);
  Tween::CancelAll(row.Owner());
  // Places count from one and go downwards: with the default sizes place 3 lies at -20 - 2 * 127 =
  // -274. The tweens were cancelled before, or an older one would go on moving the row away.
  const float y = -firstRow - rowHeight * float(place - 1);
  if (seconds > 0)
    Tween::MoveAnchoredY(row.Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    row.Owner()->Rect()->anchoredPosition.y = y;
}

void RankPopup::BringIntoSight(int place, float seconds) {
  constexpr float above = 2;  // rows that she sees before her
  const float hidden = m_ContentRoot->Height() - m_ContentRoot->Owner()->Parent()->Rect()->Height();
  // Scrolls so that two rows stay above hers: place 10 gives 7 * 127 = 889, while places 1 to 3
  // give 0. The inner max keeps the upper limit from falling below the lower one when the content
  // is shorter than its frame.
  const float y = std::clamp(rowHeight * (float(place - 1) - above), 0.0f, std::max(0.0f, hidden));
  Tween::CancelAll(m_ContentRoot->Owner());
  if (seconds > 0)
    Tween::MoveAnchoredY(m_ContentRoot->Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    m_ContentRoot->anchoredPosition.y = y;
}

Task<> RankPopup::Climb(int place) {
  constexpr float first = 1, each = 0.3f, untilPrize = 1.5f;
  const Ref<RankPopup> popup = this;
  co_await Seconds(first);
  // With four others and place 2 she starts at 5. At 4, 3 and 2 the row that stands there moves
  // one down and she takes its place, so others_[0] stays first. If she is last, the loop doesn't
  // run.
  for (int now = int(others_.size()); now >= place; --now) {
    // The coroutine can resume after the popup is gone, so popup is tested before any member is
    // read. After a claim the rows already stand at their final places and must not be moved
    // again.
    if (!popup || IsDying() || isClaimed_) co_return;
    PlaceRow(*others_[std::size_t(now - 1)], now + 1, each);
    PlaceRow(*own_, now, each);
    BringIntoSight(now, each);
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    co_await Seconds(each);
  }
  if (!popup || IsDying()) co_return;
  UISound::PlaySfx("audio/sfx/leaderboard_position");
  Tween::Scale(own_->Owner(), 1.04f, 0.16f).BackAndForth(1);
  if (!CollectsByItself(place)) co_return;
  co_await Seconds(untilPrize);
  if (popup && !IsDying()) Collect();
}

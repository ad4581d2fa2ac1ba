#include "game/events/contest/contest_rank_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/rewards/gift_box_popup.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/events/challenge_rank_reward_ui.h"
#include "game/events/contest/contest_module.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ContestRankItemView)
REGISTER_TYPE(ContestRankPopup)

static constexpr int firstPlaces = 3;  // that get a title page

// ---- a row

void ContestRankItemView::InitData(const ContestRankItemData& row) {
  m_SelfRoot->SetActive(row.isSelf);
  m_OtherRoot->SetActive(!row.isSelf);
  m_TextName->SetText(row.isSelf ? GameEntry::StorageManager().StorageData().playerData->ShownName()
                                 : row.player);
  m_TextScore->SetText(NumberText(row.score));
}

void ContestRankItemView::UpdateRank(int place) {
  constexpr int withGift = 5;
  m_TextRank->SetText(std::to_string(place));
  m_RankBg->Owner()->SetActive(place <= firstPlaces);
  m_RankBg->sprite = Sprites::Find(Format("ui/rosette_{0}", std::min(place, firstPlaces)));
  m_Gift->Owner()->SetActive(place <= withGift);
  m_Gift->sprite = Sprites::Find(Format("ui/gift_{0}", std::max(1, 6 - place)));
}

// ---- all of them

Task<bool> ContestRankPopup::Show(Ref<ContestMission> contest, bool isAuto) {
  if (contest->State() != ContestMissionState::Complete) co_return false;
  const Ref<ContestRankPopup> popup =
      co_await GameEntry::UIManager().OpenUI<ContestRankPopup>("ui/ContestRankPopup");
  if (!popup) co_return false;
  popup->popupOpenType = isAuto ? "auto" : "requiredClick";
  popup->Fill(contest);
  co_await popup->end_.Task();
  co_return true;
}

void ContestRankPopup::OnCreated() {
  row->Owner()->SetActive(false);
  popupResult = "collect";
}

void ContestRankPopup::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool ContestRankPopup::OnBackButtonPress() {
  Claim().Forget();
  return true;
}

void ContestRankPopup::Fill(Ref<ContestMission> contest) {
  contest_ = std::move(contest);
  m_TextTitle->SetText(contest_->Name());
  winner->Show(contest_->Guest());
  int place = 0;
  for (const ContestRankItemData& data : ContestRanking::Rows(*contest_)) {
    if (data.isSelf) {
      own_ = data;
      m_SelfView->InitData(data);
      continue;
    }
    const Ref<ContestRankItemView> other = Instantiate(row.Get(), m_ContentRoot->Owner());
    other->Owner()->SetActive(true);
    other->InitData(data);
    PlaceRow(*other, ++place, 0);
    others_.push_back(other);
  }
  m_SelfView->Owner()->SetAsLastSibling();
  PlaceRow(*m_SelfView, ContestRanking::places, 0);
  BringIntoSight(ContestRanking::places, 0);
  Climb(contest_->Data().rank).Forget();
}

void ContestRankPopup::PlaceRow(ContestRankItemView& view, int place, float seconds) {
  constexpr float top = 20;
  view.UpdateRank(place);
  const float y = -top - rowHeight * float(place - 1);
  if (seconds > 0)
    Tween::MoveAnchoredY(view.Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    view.Owner()->Rect()->anchoredPosition.y = y;
}

void ContestRankPopup::BringIntoSight(int place, float seconds) {
  constexpr float above = 2;  // rows that she sees before her
  const float hidden = m_ContentRoot->Height() - m_ContentRoot->Owner()->Parent()->Rect()->Height();
  const float y = std::clamp(rowHeight * (float(place - 1) - above), 0.0f, std::max(0.0f, hidden));
  if (seconds > 0)
    Tween::MoveAnchoredY(m_ContentRoot->Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    m_ContentRoot->anchoredPosition.y = y;
}

Task<> ContestRankPopup::Climb(int place) {
  constexpr float first = 1, each = 0.3f, untilPrize = 1.5f;
  const Ref<ContestRankPopup> popup = this;
  co_await Seconds(first);
  for (int now = ContestRanking::places - 1; now >= place; --now) {
    if (!popup || IsDying() || isClaimed_) co_return;
    PlaceRow(*others_[std::size_t(now - 1)], now + 1, each);
    PlaceRow(*m_SelfView, now, each);
    BringIntoSight(now, each);
    GameEntry::VibrationModule().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    co_await Seconds(each);
  }
  if (!popup || IsDying()) co_return;
  UISound::PlaySfx("audio/sfx/leaderboard_position");
  Tween::Scale(m_SelfView->Owner(), 1.04f, 0.16f).BackAndForth(1);
  co_await Seconds(untilPrize);
  if (popup && !IsDying()) co_await Claim();
}

// She has it before it shows.
Task<> ContestRankPopup::Claim() {
  if (std::exchange(isClaimed_, true)) co_return;
  const Ref<ContestRankPopup> popup = this;
  const RewardList rewards = GameEntry::ContestModule().Complete(*contest_, own_);
  co_await GiftBoxPopup::Open("ui/popup_giftbox3", m_SelfView->m_Gift->Owner()->Position());
  if (own_.rank <= firstPlaces)
    co_await ChallengeRankRewardUI::Show(
        {.rewards = rewards, .place = own_.rank, .masthead = contest_->Name()});
  else
    co_await MultiplyRewardPop::Show(rewards);
  if (popup && !IsDying()) ClosePanel();
}

#include "game/events/challenge/challenge_rank_popup.h"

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
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/challenge_rank_reward_ui.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeRankItemView)
REGISTER_TYPE(ChallengeRankPopup)

static constexpr int firstPlaces = 3;  // that have a prize of their own

// ---- a row

void ChallengeRankItemView::InitData(const ChallengeRankItemData& row) {
  m_TextName->SetText(row.isSelf ? GameEntry::StorageManager().StorageData().playerData->ShownName()
                                 : row.player);
  m_TextScore->SetText(std::to_string(row.score));
}

void ChallengeRankItemView::UpdateRank(int place) {
  place_ = place;
  const std::vector<RewardConfig> prize = ChallengeRanking::PrizeOf(place);
  const bool isGift = prize.size() > 1;
  m_TextRank->SetText(std::to_string(place));
  if (m_RankBg2) {
    m_RankBg2->Owner()->SetActive(place <= firstPlaces);
    m_RankBg2->sprite = Sprites::Find(Format("ui/rosette_{0}", std::min(place, firstPlaces)));
  }
  gift->Owner()->SetActive(isGift);
  if (isGift) gift->sprite = Sprites::Find(Format("ui/gift_{0}", std::max(1, 6 - place)));
  coin->SetActive(!isGift);
  count->Owner()->SetActive(!isGift);
  if (!isGift) count->SetText(std::to_string(prize.front().count));
}

// ---- all of them

Task<bool> ChallengeRankPopup::Show() {
  if (!GameEntry::ChallengeManager().HasRanking()) co_return false;
  const Ref<ChallengeRankPopup> popup =
      co_await GameEntry::UIManager().OpenUI<ChallengeRankPopup>("ui/ChallengeRankPopup");
  if (!popup) co_return false;
  popup->Fill();
  co_await popup->end_.Task();
  co_return true;
}

void ChallengeRankPopup::OnCreated() {
  row->Owner()->SetActive(false);
  popupResult = "collect";
  m_BtnClaim->onClick.Add(this, [this] { Claim().Forget(); });
}

void ChallengeRankPopup::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool ChallengeRankPopup::OnBackButtonPress() {
  Claim().Forget();
  return true;
}

void ChallengeRankPopup::Fill() {
  const ChallengeMission& day = *GameEntry::ChallengeManager().Current();
  m_TextTitle->SetText(day.name());
  yesterday->Show(day.GetIconPath());
  guest->Show(day.GetGuestPath());
  int place = 0;
  for (const ChallengeRankItemData& data : ChallengeRanking::Rows(day.Data(), day.Config().index)) {
    if (data.isSelf) {
      self->InitData(data);
      continue;
    }
    const Ref<ChallengeRankItemView> other = Instantiate(row.Get(), m_ContentRoot->Owner());
    other->Owner()->SetActive(true);
    other->InitData(data);
    PlaceRow(*other, ++place, 0);
    others_.push_back(other);
  }
  self->Owner()->SetAsLastSibling();
  PlaceRow(*self, ChallengeRanking::places, 0);
  BringIntoSight(ChallengeRanking::places, 0);
  Climb(day.Data().rank).Forget();
}

void ChallengeRankPopup::PlaceRow(ChallengeRankItemView& view, int place, float seconds) {
  constexpr float top = 16;
  view.UpdateRank(place);
  const float y = -top - rowHeight * float(place - 1);
  if (seconds > 0)
    Tween::MoveAnchoredY(view.Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    view.Owner()->Rect()->anchoredPosition.y = y;
}

void ChallengeRankPopup::BringIntoSight(int place, float seconds) {
  constexpr float above = 2;  // rows that she sees before her
  const float hidden = m_ContentRoot->Height() - m_ContentRoot->Owner()->Parent()->Rect()->Height();
  const float y = std::clamp(rowHeight * (float(place - 1) - above), 0.0f, std::max(0.0f, hidden));
  if (seconds > 0)
    Tween::MoveAnchoredY(m_ContentRoot->Owner(), y, seconds).Easing(Ease::CubicOut);
  else
    m_ContentRoot->anchoredPosition.y = y;
}

Task<> ChallengeRankPopup::Climb(int place) {
  constexpr float first = 1, each = 0.3f, untilPrize = 1.5f;
  const Ref<ChallengeRankPopup> popup = this;
  m_BtnClaim->Owner()->SetActive(place > firstPlaces);
  co_await Seconds(first);
  for (int now = ChallengeRanking::places - 1; now >= place; --now) {
    if (!popup || IsDying() || isClaimed_) co_return;
    PlaceRow(*others_[std::size_t(now - 1)], now + 1, each);
    PlaceRow(*self, now, each);
    BringIntoSight(now, each);
    GameEntry::VibrationModule().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
    co_await Seconds(each);
  }
  if (!popup || IsDying()) co_return;
  UISound::PlaySfx("audio/sfx/leaderboard_position");
  Tween::Scale(self->Owner(), 1.04f, 0.16f).BackAndForth(1);
  if (place > firstPlaces) co_return;
  co_await Seconds(untilPrize);
  if (popup && !IsDying()) co_await Claim();
}

// She has it before it shows.
Task<> ChallengeRankPopup::Claim() {
  if (std::exchange(isClaimed_, true)) co_return;
  const Ref<ChallengeRankPopup> popup = this;
  ChallengeManager& challenge = GameEntry::ChallengeManager();
  const int place = challenge.HasRanking() ? challenge.Current()->Data().rank : 0;
  const RewardList rewards = challenge.Complete();
  m_BtnClaim->Owner()->SetActive(false);
  if (place > 0 && place <= firstPlaces) {
    co_await GiftBoxPopup::Open("ui/popup_giftbox3", self->gift->Owner()->Position());
    co_await ChallengeRankRewardUI::Show({.rewards = rewards, .place = place});
  } else {
    co_await MultiplyRewardPop::Show(rewards, {.GetSourcePositionFunc = [view = self](const GameReward&) {
                                       return view ? view->m_RewardCoinRoot.Get() : nullptr;
                                     }});
  }
  if (popup && !IsDying()) ClosePanel();
}

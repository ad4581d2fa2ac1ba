/*
 * Shows the ranking of a finished day and hands over its prize. Show opens the popup and waits on
 * end_; Fill takes the rows from ChallengeRanking and gives them to RankPopup::Begin, with her own
 * row kept apart from the others. Claim then completes the day through ChallengeManager, presents
 * the rewards and closes the popup.
 */
#include "game/events/challenge/challenge_rank_popup.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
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
  // Rows leaves the name empty for her, so it comes from the saved player data.
  m_TextName->SetText(
      row.isSelf ? GameEntry::GetModule<StorageManager>().StorageData().playerData->ShownName() : row.player);
  m_TextScore->SetText(std::to_string(row.score));
}

// A prize of several rewards is drawn as a gift box, a single one as a coin with its count.
void ChallengeRankItemView::UpdateRank(int place) {
  const std::vector<RewardConfig> prize = ChallengeRanking::PrizeOf(place);
  const bool isGift = prize.size() > 1;
  m_TextRank->SetText(std::to_string(place));
  if (m_RankBg2) ShowRosette(*m_RankBg2, place);
  gift->Owner()->SetActive(isGift);
  // Better places get higher picture numbers: place 1 takes gift_5, place 3 takes gift_3, and from
  // place 5 on it stays at gift_1.
  if (isGift) gift->sprite = Sprites::Find(Format("ui/gift_{0}", std::max(1, 6 - place)));
  coin->SetActive(!isGift);
  count->Owner()->SetActive(!isGift);
  if (!isGift) count->SetText(std::to_string(prize.front().count));
}

// ---- all of them

Task<bool> ChallengeRankPopup::Show() {
  if (!GameEntry::GetModule<ChallengeManager>().HasRanking()) co_return false;
  const Ref<ChallengeRankPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengeRankPopup>("ui/ChallengeRankPopup");
  if (!popup) co_return false;
  popup->Fill();
  co_await popup->end_.Task();
  co_return true;
}

void ChallengeRankPopup::OnCreated() {
  RankPopup::OnCreated();
  // This row is the pattern that Fill copies; it stays hidden, and the copies are switched on one
  // by one.
  row->Owner()->SetActive(false);
  m_BtnClaim->onClick.Add(this, [this] { Collect(); });
}

bool ChallengeRankPopup::CollectsByItself(int place) const { return place <= firstPlaces; }

void ChallengeRankPopup::Fill() {
  const ChallengeMission& day = *GameEntry::GetModule<ChallengeManager>().Current();
  m_TextTitle->SetText(day.name());
  yesterday->Show(day.GetIconPath());
  guest->Show(day.GetGuestPath());
  // Filled in the order of places with her own left out, since her row is passed to Begin
  // separately.
  std::vector<Ref<RankRowView>> others;
  for (const ChallengeRankItemData& data : ChallengeRanking::Rows(day.Data(), day.Config().index)) {
    if (data.isSelf) {
      self->InitData(data);
      continue;
    }
    const Ref<ChallengeRankItemView> other = Instantiate(row.Get(), m_ContentRoot->Owner());
    other->Owner()->SetActive(true);
    other->InitData(data);
    others.push_back(other);
  }
  const int place = day.Data().rank;
  // Where the prize comes by itself there is nothing to press.
  m_BtnClaim->Owner()->SetActive(!CollectsByItself(place));
  Begin(std::move(others), self, place);
}

// She has it before it shows.
Task<> ChallengeRankPopup::Claim() {
  // Lets the code after the waits tell whether the popup still exists before it touches a member.
  const Ref<ChallengeRankPopup> popup = this;
  ChallengeManager& challenge = GameEntry::GetModule<ChallengeManager>();
  // Read before Complete, after which the day's rank can't be counted on. Without a ranking it is
  // 0 and takes the plain branch below.
  const int place = challenge.HasRanking() ? challenge.Current()->Data().rank : 0;
  const RewardList rewards = challenge.Complete();
  // Hidden before the first wait, so a second press can't start another claim.
  m_BtnClaim->Owner()->SetActive(false);
  if (place > 0 && place <= firstPlaces) {
    co_await GiftBoxPopup::Open("ui/popup_giftbox3", self->gift->Owner()->Position());
    co_await ChallengeRankRewardUI::Show({.rewards = rewards, .place = place});
  } else {
    co_await MultiplyRewardPop::Show(
        rewards, {.GetSourcePositionFunc = MultiplyRewardPop::From(self->m_RewardCoinRoot)});
  }
  if (popup && !IsDying()) ClosePanel();
}

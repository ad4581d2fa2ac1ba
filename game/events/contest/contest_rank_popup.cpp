/*
 * Shows the ranking of one finished contest and then gives her the prize. Show opens the panel,
 * Fill turns the rows of ContestRanking into views and starts RankPopup with them, and Claim
 * completes the contest and presents the rewards. Her own row is kept in own_ from Fill to Claim,
 * so the contest is completed with the very score that was on the sheet.
 */
#include "game/events/contest/contest_rank_popup.h"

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
#include "game/core/tables/number_text.h"
#include "game/events/challenge_rank_reward_ui.h"
#include "game/events/contest/contest_module.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ContestRankItemView)
REGISTER_TYPE(ContestRankPopup)

static constexpr int firstPlaces = 3;  // that get a title page

// ---- a row

void ContestRankItemView::InitData(const ContestRankItemData& row) {
  // One part serves for both kinds of row, and just one of its two roots is visible. The place and
  // the gift are left to UpdateRank.
  m_SelfRoot->SetActive(row.isSelf);
  m_OtherRoot->SetActive(!row.isSelf);
  m_TextName->SetText(
      row.isSelf ? GameEntry::GetModule<StorageManager>().StorageData().playerData->ShownName() : row.player);
  m_TextScore->SetText(NumberText(row.score));
}

void ContestRankItemView::UpdateRank(int place) {
  constexpr int withGift = 5;
  m_TextRank->SetText(std::to_string(place));
  ShowRosette(*m_RankBg, place);
  m_Gift->Owner()->SetActive(place <= withGift);
  // The numbers run against the places: place 1 shows gift_5, place 5 gift_1. From place 6 on the
  // gift is hidden, and max keeps the name at gift_1.
  m_Gift->sprite = Sprites::Find(Format("ui/gift_{0}", std::max(1, 6 - place)));
}

// ---- all of them

Task<bool> ContestRankPopup::Show(Ref<ContestMission> contest, bool isAuto) {
  // Any other state gives false before a panel is opened, so a contest can't be claimed here too
  // early.
  if (contest->State() != ContestMissionState::Complete) co_return false;
  const Ref<ContestRankPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ContestRankPopup>("ui/ContestRankPopup");
  if (!popup) co_return false;
  popup->popupOpenType = isAuto ? "auto" : "requiredClick";
  popup->Fill(contest);
  co_await popup->end_.Task();
  co_return true;
}

void ContestRankPopup::OnCreated() {
  RankPopup::OnCreated();
  // It only serves as the original for the copies, which Fill makes visible one by one.
  row->Owner()->SetActive(false);
}

void ContestRankPopup::Fill(Ref<ContestMission> contest) {
  contest_ = std::move(contest);
  m_TextTitle->SetText(contest_->Name());
  winner->Show(contest_->Guest());
  std::vector<Ref<RankRowView>> others;
  for (const ContestRankItemData& data : ContestRanking::Rows(*contest_)) {
    if (data.isSelf) {
      // Must be remembered: Rows draws the scores anew on each call, so asking again in Claim
      // would give another score.
      own_ = data;
      m_SelfView->InitData(data);
      continue;
    }
    const Ref<ContestRankItemView> other = Instantiate(row.Get(), m_ContentRoot->Owner());
    other->Owner()->SetActive(true);
    other->InitData(data);
    others.push_back(other);
  }
  // The rank is read after Rows has run, because Rows draws and saves it if the contest has none
  // yet. Her view goes separately and isn't among the others.
  Begin(std::move(others), m_SelfView, contest_->Data().rank);
}

// She has it before it shows.
Task<> ContestRankPopup::Claim() {
  // Held to notice after the waits whether the panel still exists.
  const Ref<ContestRankPopup> popup = this;
  const RewardList rewards = GameEntry::GetModule<ContestModule>().Complete(*contest_, own_);
  co_await GiftBoxPopup::Open("ui/popup_giftbox3", m_SelfView->m_Gift->Owner()->Position());
  // Places 1 to 3 get the title page with the look she walked in; from 4 on the rewards are shown
  // plainly.
  if (own_.rank <= firstPlaces)
    co_await ChallengeRankRewardUI::Show({.rewards = rewards,
                                          .place = own_.rank,
                                          .look = contest_->Data().look,
                                          .masthead = contest_->Name()});
  else
    co_await MultiplyRewardPop::Show(rewards);
  if (popup && !IsDying()) ClosePanel();
}

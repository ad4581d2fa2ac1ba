/*
 * Completes several finished contests in one go and shows the results on one sheet. Show opens the
 * panel; Fill completes each contest that has a row of her own, merges what they brought into
 * rewards_ and builds hidden rows, which Reveal uncovers one after another. Show then waits on
 * end_, which OnDestroyed settles, and hands the merged rewards to ClothRewardPopup. Completing
 * comes before the waiting, so closing the sheet only leads on to the presentation and decides
 * nothing.
 */
#include "game/events/contest/contest_multi_rank_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/events/rank_popup.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestMultRankItemView)
REGISTER_TYPE(ContestMultiRankPopup)

void ContestMultRankItemView::Show(const ContestMission& contest, const ContestRankItemData& own,
                                   const RewardList& rewards) {
  m_TextRank->SetText(std::to_string(own.rank));
  m_TextName->SetText(contest.Name());
  m_TextScore->SetText(NumberText(own.score));
  m_TextKind->SetText(
      GameMultilingualModule::GetLocalizationText("txt_Contest_Kind_" + std::string(NameOf(contest.Type()))));
  ShowRosette(*m_RankBg, own.rank);
  // The number of cells in the part is the limit: rewards beyond it aren't drawn, and cells
  // without a reward are hidden. m_Icons and m_TxtCounts are read by the same index, so they need
  // an entry for each view.
  for (std::size_t i = 0; i < m_RewardViews.size(); ++i) {
    m_RewardViews[i]->SetActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    m_Icons[i]->LoadSprite(rewards[i]->GetItemIconWhenDisplay());
    m_TxtCounts[i]->SetText(std::to_string(rewards[i]->SourceCount()));
  }
}

Task<bool> ContestMultiRankPopup::Show(ContestModule::Contests contests) {
  const Ref<ContestMultiRankPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ContestMultiRankPopup>("ui/ContestMultiRankPopup");
  if (!popup) co_return false;
  popup->popupOpenType = "auto";
  popup->popupResult = "Claim All";
  popup->Fill(contests);
  // Runs beside the wait below, so she can claim before the last row is in.
  popup->Reveal().Forget();
  // Copied while the panel still exists; when end_ settles, it is being destroyed, and its fields
  // with it.
  const RewardList rewards = popup->rewards_;
  co_await popup->end_.Task();
  const auto text = [](const char* key) { return GameMultilingualModule::GetLocalizationText(key); };
  co_await ClothRewardPopup::OpenAsync(
      rewards,
      {.title = text("txt_Reward_Title_014"), .subTitle = text("txt_Reward_Title_018"), .isForced = true});
  co_return true;
}

void ContestMultiRankPopup::OnCreated() {
  votes->SetText(GameMultilingualModule::GetLocalizationText("txt_Contest_UI_Votes_In"));
  m_ClaimButton->onClick.Add<&ContestMultiRankPopup::ClosePanel>(this);
}

// Button and back key both just close the panel, so the wait in Show is ended here, in one place
// for both.
void ContestMultiRankPopup::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool ContestMultiRankPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

// The same thing from two contests flies as one.
static void Merge(RewardList& all, const RewardList& more) {
  // A reward without a propConfig is left out of the sum, though its contest's row still gets it.
  for (const Ref<GameReward>& reward : more) {
    if (!reward->propConfig()) continue;
    const auto same = std::ranges::find(all, reward->propConfig(), &GameReward::propConfig);
    const int before = same == all.end() ? 0 : (*same)->Count();
    // The sum is a new object, also for the first of its kind, so the rewards that the rows show
    // keep their own counts. 30 and then 20 of one prop become a single entry of 50.
    const Ref<GameReward> sum =
        MakeRef<GameReward>(*reward->propConfig(), before + reward->Count(), PropSource::MissionReward);
    if (same == all.end())
      all.push_back(sum);
    else
      *same = sum;
  }
}

// All of it is hers before she sees it.
void ContestMultiRankPopup::Fill(const ContestModule::Contests& contests) {
  struct Result {
    Ref<ContestMission> contest;
    ContestRankItemData own;
    RewardList rewards;
  };
  std::vector<Result> results;
  for (const Ref<ContestMission>& contest : contests) {
    const std::vector<ContestRankItemData> all = ContestRanking::Rows(*contest);
    const auto own = std::ranges::find(all, true, &ContestRankItemData::isSelf);
    // Without a row of her own there is no place to claim, so that contest is neither completed
    // nor listed.
    if (own == all.end()) continue;
    results.push_back(
        {contest, *own, GameEntry::GetModule<ContestModule>().Complete(*contest, *own, "claim all")});
    Merge(rewards_, results.back().rewards);
  }
  // By rank, then by the contest's index: (2, index 1), (1, index 7), (1, index 3) become (1, 3),
  // (1, 7), (2, 1).
  std::ranges::stable_sort(results, {}, [](const Result& result) {
    return std::pair(result.own.rank, result.contest->Config().index);
  });
  constexpr int atOnce = 3;  // that the sheet shows; it scrolls when there are more
  constexpr float each = 166;
  // Two results make the card 166 lower, one 332, three or more leave it as it is. The size is
  // cast to int so that 3 - 5 is negative and not a huge unsigned number.
  const int fewer = std::max(0, atOnce - int(results.size()));
  card->Rect()->SetHeight(card->Rect()->Height() - each * float(fewer));
  for (const Result& result : results) {
    const Ref<ContestMultRankItemView> row =
        Instantiate<ContestMultRankItemView>("parts/ContestMultiRankItem", rows.Get());
    row->Show(*result.contest, result.own, result.rewards);
    // Compared by address, so a single row gets the mark even when two contests share the best
    // rank.
    row->best->SetActive(&result == &results.front());
    row->Owner()->SetActive(false);
  }
}

Task<> ContestMultiRankPopup::Reveal() {
  constexpr float first = 0.1f, each = 0.2f;
  const Ref<ContestMultiRankPopup> self = this;
  co_await Seconds(first);
  // Goes through a copy of the list, as the loop is suspended between rows. They appear 0.1, 0.3
  // and 0.5 seconds after the start, each growing to full size just as the next one comes.
  for (const Ref<SceneObject>& row : std::vector(rows->Children())) {
    // The panel can be closed during a wait; self is tested first because IsDying needs a living
    // panel.
    if (!self || IsDying()) co_return;
    row->SetActive(true);
    row->SetLocalScale({0.9f, 0.9f, 1});
    Tween::Scale(row.Get(), 1, each).Easing(Ease::BackOut);
    co_await Seconds(each);
  }
}

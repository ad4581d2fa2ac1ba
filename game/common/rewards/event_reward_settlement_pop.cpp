/*
 * Lists rewards that are already granted and flies them off page by page. Open fills the panel and
 * then waits on end_, which OnDestroyed completes, so the wait ends however the panel goes away.
 * Both buttons and the back button lead to Claim, which does its work once and closes the panel.
 */
#include "game/common/rewards/event_reward_settlement_pop.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventRewardSettlementPop2)

Task<> EventRewardSettlementPop2::Open(std::string path, EventRewardSettlementData data) {
  Ref<EventRewardSettlementPop2> popup;
  if (!data.rewards.empty())
    popup = co_await GameEntry::GetModule<UIManager>().OpenUI<EventRewardSettlementPop2>(std::move(path));
  if (popup) {
    popup->ShowUI(std::move(data));
    co_await popup->end_.Task();
  }
  CurrencyMenuTool::SetAutoChange(true);  // the grant has stopped the counters
}

void EventRewardSettlementPop2::OnCreated() {
  // The original stays hidden; ShowUI switches on the copies it makes.
  rewardItemPrefabs->Owner()->SetActive(false);
  claimBtn->onClick.Add(this, [this] { Claim().Forget(); });
  closeBtn->onClick.Add(this, [this] { Claim().Forget(); });
}

void EventRewardSettlementPop2::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool EventRewardSettlementPop2::OnBackButtonPress() {
  Claim().Forget();
  return true;
}

void EventRewardSettlementPop2::ShowUI(EventRewardSettlementData data) {
  data_ = std::move(data);
  if (!data_.title.empty()) titleTxt1->SetText(data_.title);
  if (!data_.title2.empty()) titleTxt2->SetText(data_.title2);
  if (!data_.person.empty()) person->Show(data_.person);
  for (const Ref<GameReward>& reward : data_.rewards) {
    const Ref<GameRewardItemView> cell = Instantiate(rewardItemPrefabs.Get(), items.Get());
    cell->Owner()->SetActive(true);
    cell->InitUI(reward);
  }
}

RewardList EventRewardSettlementPop2::InSight() const {
  // Only x decides, and both edges count: in a window from 0 to 600 a cell at 600 is in sight, one
  // at 601 isn't.
  const Rect window = scrollRect->Owner()->Rect()->WorldBounds();
  RewardList seen;
  for (const GameRewardItemView* cell : items->GetAllInChildren<GameRewardItemView>())
    if (const float x = cell->Owner()->Position().x; x >= window.x && x <= window.x + window.width)
      seen.push_back(cell->Reward());
  return seen;
}

// A page at a time, so that they leave from where she sees them.
Task<> EventRewardSettlementPop2::Claim() {
  // The order matters: a tap before ShowUI has brought the rewards returns without using up the
  // single claim.
  if (data_.rewards.empty() || std::exchange(isClaimed_, true)) co_return;
  claimBtn->Owner()->SetActive(false);
  // Reported as one transaction for the whole list before the first flight, so that a panel closed
  // midway has still told everything.
  AnalyticsTransaction transaction({.button = "claim", .reason = data_.eventExtra + "_auto_reward"});
  for (const Ref<GameReward>& reward : data_.rewards) transaction.Add(reward->ID(), 1);
  transaction.Tell();
  for (RewardList page = InSight(); !page.empty(); page = IsDying() ? RewardList() : InSight()) {
    const auto cellOf = MultiplyRewardPop::FromCells(items);
    // The counters stay held between the pages; Open frees them once at the end.
    co_await MultiplyRewardPop::Show(page, {.GetSourcePositionFunc = cellOf, .freesCounters = false});
    // The panel may have gone during the flight, and its cells with it.
    if (IsDying()) co_return;
    // Hiding the flown cells makes room for the next page, which InSight then finds.
    for (const Ref<GameReward>& reward : page) cellOf(*reward)->SetActive(false);
    co_await Frames(2);  // the next ones move up
  }
  if (!IsDying()) ClosePanel();
}

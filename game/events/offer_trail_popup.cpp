/*
 * Shows a trail as rows of two presents and sells them in their order. Show opens the popup or
 * joins the one that is open, Fill makes empty rows, and AddSteps puts the presents in over time,
 * so a place in steps_ may still be null. A tap leads to Take, which runs the sale, lets Present
 * show the goods, and lights the next present. Progress is read anew from trail_.taken() and is
 * not counted here.
 */
#include "game/events/offer_trail_popup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/offer_step_view.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/analytics/shop_events.h"
#include "game/shop/panel/shop_sale.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/game_time_text.h"

REGISTER_TYPE(OfferTrailPopup)

Task<bool> OfferTrailPopup::Show(std::string panel, OfferTrail trail, std::string source) {
  if (trail.IsComplete()) co_return false;
  const Ref<OfferTrailPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<OfferTrailPopup>(panel);
  if (!popup) co_return false;
  // Whoever opens it a second time waits for the same end.
  if (popup->steps_.empty()) {
    const bool isTap = source != "auto" && source != "click";  // on a button or a piece
    popup->popupOpenType = isTap ? "requiredClick" : source;
    popup->visit_ = {.shop = popup->popupName, .source = source, .video = trail.video};
    if (!trail.report.empty())
      AnalyticsShop::SendShopEnter(popup->popupName, source == "Dress_click" ? "button_click" : source);
    popup->Fill(std::move(trail));
  }
  co_return co_await popup->End();
}

void OfferTrailPopup::OnCreated() {
  EventPanel::OnCreated();
  row->SetActive(false);
  step->Owner()->SetActive(false);
}

// During a sale this does nothing, and Take closes the popup afterwards if the time has run out or
// the trail is complete. The answer is given before the panel closes, which ends the wait in Show.
void OfferTrailPopup::ClosePanel() {
  if (isTaking_) return;
  answer_.Succeed(bool(hasTaken_));
  EventPanel::ClosePanel();
}

void OfferTrailPopup::Fill(OfferTrail trail) {
  trail_ = std::move(trail);
  // Rounded up, so that an odd last present gets its own row: 7 presents make 4 rows.
  const int count = int(trail_.steps.size()), rows = (count + 1) / 2;
  steps_.resize(std::size_t(count));
  // All rows exist from the start, though still empty, so that AddRow finds each by its name and
  // AddSteps can scroll to one by its index.
  for (int i = 0; i < rows; ++i) {
    const Ref<SceneObject> group = Instantiate(row.Get(), m_ScrollRect->content->Owner());
    group->name = Format("group_{0}", i + 1);
    group->SetActive(true);
  }
  if (rest) rest->SetActive(count % 2 == 1);
  if (downTime) {
    downTime->OnTimeEndAction = [this] {
      isOver_ = true;
      ClosePanel();
    };
    downTime->SetCountDown(trail_.end);
  }
  ShowCount();
  // Two presents lie in a row, so this is the row of the next one: with 5 taken, the next has
  // index 5 and lies in row 2.
  AddSteps(trail_.taken() / 2).Forget();
}

// Those that she sees come first, the others one row after the other, the nearest before those far away.
Task<> OfferTrailPopup::AddSteps(int first) {
  constexpr int atOnce = 6;
  const int rows = (int(steps_.size()) + 1) / 2;
  std::vector<int> order;
  for (int i = 0; i < rows; ++i) order.push_back(i);
  // Rows from first on come in front, then those above it, going upwards. With 10 rows and first 3
  // the order is 3 to 9, then 2, 1, 0.
  std::ranges::stable_sort(order, {}, [=](int i) { return i >= first ? i - first : rows + first - i; });
  std::vector<int> seen(order.begin(), order.begin() + std::min(atOnce, rows));
  // Back to top-down order, since the place in this list sets the delay. Near the end of the
  // trail, rows above first are among them: with 10 rows and first 8 these are 4 to 9.
  std::ranges::sort(seen);
  for (std::size_t i = 0; i < seen.size(); ++i) AddRow(seen[i], 0.14f * float(i));
  std::vector<int> hidden(order.begin() + std::min(atOnce, rows), order.end());
  // Sorted by the distance to either edge of the rows shown first. With 10 rows and first 3, rows
  // 3 to 8 are there already, and 9, 2, 1, 0 follow.
  std::ranges::stable_sort(
      hidden, {}, [=](int i) { return std::min(std::abs(i - first), std::abs(i - first - atOnce)); });
  co_await Frames(2);  // the list has its places
  if (IsDying()) co_return;
  ScrollRectMoveTool(m_ScrollRect.Get())
      .SetTop(*m_ScrollRect->content->Owner()->Children()[std::size_t(first)]->Rect());
  for (const int i : hidden) {
    co_await Seconds(0.05f);
    // The popup may have closed during the wait, so this is asked again before each row.
    if (IsDying()) co_return;
    AddRow(i, 0);
  }
}

void OfferTrailPopup::AddRow(int index, float delay) {
  // Counts from 1, as the names given in Fill do; the two must stay alike.
  SceneObject* const group = m_ScrollRect->content->Owner()->Find(Format("group_{0}", index + 1));
  for (int i = 2 * index; i < std::min(2 * index + 2, int(steps_.size())); ++i) {
    const Ref<OfferStepView> view = Instantiate(step.Get(), group);
    view->Owner()->name = Format("step{0}", i + 1);
    view->Owner()->SetActive(true);
    // The road winds: indices 0 and 1 run left to right, 2 and 3 right to left, and 4 starts on
    // the left again.
    const bool isLeft = i % 4 == 0 || i % 4 == 3;
    RectTransform& place = *view->Owner()->Rect();
    if (!isLeft) place.anchoredPosition.x += group->Rect()->Width() - place.Width();
    view->onBuy = [this, shown = view.Get()] { Take(shown).Forget(); };
    view->onLater = [] {
      NormalTipsControl::Instance().EnqueueMessage(
          GameTipInfoData::FromTextKey("txt_ProgressiveOffer_Tip_001"));
    };
    view->Show(*trail_.steps[std::size_t(i)], i, int(steps_.size()));
    // Read at this moment, so a row that comes after a purchase already shows the new state.
    view->SetStep(trail_.taken());
    view->Appear(delay + 0.07f * float(i % 2));
    steps_[std::size_t(i)] = view;
  }
}

void OfferTrailPopup::ShowCount() {
  const int count = int(trail_.steps.size());
  // The number of the next present, held at the last one: with 7 presents, 1 taken gives "2 / 7"
  // and 7 taken give "7 / 7".
  if (chainIndex) chainIndex->SetText(Format("{0} / {1}", std::min(trail_.taken() + 1, count), count));
}

Task<> OfferTrailPopup::Present(Ref<OfferStepView> view, RewardList goods) {
  if (view) view->HideButton();
  const bool isPiece = goods.size() == 1 && goods.front()->propConfig() &&
                       IsDressAsset(goods.front()->propConfig()->GetCategory());
  if (trail_.IsComplete()) {  // all of the trail is lit once more
    for (const Ref<OfferStepView>& step : steps_)
      if (step) step->Shine();
    co_await Seconds(0.8f);
  }
  // A single piece of clothing gets the panel of its own if it was a mystery or the trail is
  // complete; all other goods fly out of the step's cells.
  if (isPiece && (goods.front()->IsMysteryReward() || trail_.IsComplete()))
    co_return co_await StylistXpRewardPanel::Present(std::move(goods), {.isBoxed = true});
  RewardCollectParameter flight;
  flight.GetSourcePositionFunc = MultiplyRewardPop::FromCells(view ? view->items : nullptr);
  co_await MultiplyRewardPop::Show(std::move(goods), flight);
}

static void Tell(const std::string& report, const std::string& source, EPurchaseType price, int step) {
  if (report.empty()) return;
  GameAnalytics::LogEvent(report, {{"location_source", AnalyticsKey::SceneLocation()},
                                   {"button_source", source},
                                   {"offer_cost", price == EPurchaseType::Free ? "Free"
                                                  : price == EPurchaseType::RV ? "RVs"
                                                                               : "IAPs"},
                                   {"offer_sequence", step + 1}});
}

Task<> OfferTrailPopup::Take(Ref<OfferStepView> view) {
  const int before = trail_.taken();
  // Refuses a second tap during a sale, and any step but the next one in line.
  if (isTaking_ || InHide() || before >= int(steps_.size()) || steps_[std::size_t(before)] != view) co_return;
  isTaking_ = true;  // it stays open until all has arrived
  const Task<bool> sale =
      ShopSale::Sell(view->Item(), trail_.visit ? trail_.visit(*view->Item(), visit_) : visit_,
                     [this, view](RewardList goods) { return Present(view, std::move(goods)); });
  co_await sale.Ended();
  // Must be cleared before ClosePanel below, which returns at once while it is set.
  isTaking_ = false;
  if (IsDying()) co_return;
  const int now = trail_.taken();
  // The sale's own result is not read: a higher count is what tells that the step was taken.
  if (now > before) {
    hasTaken_ = true;
    popupResult = "buy";
    Tell(trail_.report, visit_.source, view->Item()->PurchaseType(), before);
    if (view) view->SetStep(now);
  }
  // isOver_ is set here if the countdown ended during the sale, when ClosePanel had no effect.
  if (isOver_ || trail_.IsComplete()) co_return ClosePanel();
  if (now == before) co_return;
  ShowCount();
  if (view) co_await view->LightRoad();
  if (IsDying()) co_return;
  const Ref<OfferStepView> next = steps_[std::size_t(now)];
  if (!next) co_return;  // its row is still to come, and comes lit
  // An even index is the first of its row, so the list moves only when the road enters a new row.
  if (now % 2 == 0) ScrollRectMoveTool(m_ScrollRect.Get()).MoveToTop(*next->Owner()->Parent()->Rect());
  next->LightUp();
}

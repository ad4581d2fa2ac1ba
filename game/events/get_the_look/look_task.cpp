/*
 * Shows the tasks of the look, as rows and as a final one with a progress bar. A row works on the
 * EventTaskView of the same object: that one draws the task, and on the last day the row then
 * changes parts of it into an offer. The final view keeps its task itself. Neither claims nor buys
 * anything; they pass themselves to onClaim and onBuy, which the page has to set before a button
 * is pressed.
 */
#include "game/events/get_the_look/look_task.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/common/analytics/mission_start.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/price.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GTLMisItemView)
REGISTER_TYPE(GTLMisFinalItemView)

static void Tell(const std::string& text) { NormalTipsControl::Instance().EnqueueMessage({.info = text}); }

// The task is held by the EventTaskView, so ask for it after ShowUI has given it one.
EventMission& GTLMisItemView::Task() const { return Owner()->Get<EventTaskView>()->Task(); }

SceneObject* GTLMisItemView::Piece() const { return rightItemBtn->Owner(); }

void GTLMisItemView::OnCreated() {
  EventTaskView& row = *Owner()->Get<EventTaskView>();
  // The lambda looks up onClaim at the press and not now, so the page may set it after the row was
  // created.
  row.onClaim = [this](EventTaskView&) { onClaim(*this); };
  row.goBtn->onClick.Add(this, [] { MissionStart::From("gtl_01_missioncard"); });
  row.lockBtn->onClick.Add(this, [this] { Tell(Task().GetLockDes()); });
  price->onClick.Add(this, [this] { onBuy(*this); });
}

void GTLMisItemView::ShowUI(Ref<EventMission> task, bool isSale, const std::string& collectionName,
                            float factor) {
  EventTaskView& row = *Owner()->Get<EventTaskView>();
  // This has to come before the lines for the sale, which switch off buttons and set parts that it
  // may have shown.
  row.Show(task);
  const PropItemConfig_Dress* piece = FindDress(task->Config().reward.rewardId);
  normal->SetActive(!isSale);
  sale->SetActive(isSale);
  // Open means not won yet. A piece that is won but still unclaimed counts as hers, so it gets no
  // price.
  const bool isOpen =
      task->state() != EEventMisState::Complete && task->state() != EEventMisState::UnclaimedAni;
  // There is a price only on the last day, for an open task whose reward is a dress that has one.
  // In all other cases the button is hidden.
  const auto cost = isSale && isOpen && piece ? PriceOf(*piece) : std::nullopt;
  price->Owner()->SetActive(cost.has_value());
  if (!isSale) return;
  row.goBtn->Owner()->SetActive(false);
  row.lockBtn->Owner()->SetActive(false);
  row.past->SetActive(task->state() == EEventMisState::Complete);
  row.open->SetActive(isOpen);
  category->SetText(piece ? piece->PropItemConfig::GetName() : std::string());
  collection->SetText(collectionName);
  if (!cost) return;
  Text& label = *price->Owner()->Find("label")->Get<Text>();
  label.SetText(std::to_string(cost->count));
  // Too high a price only changes the colour. The button can still be pressed, and onBuy has to
  // deal with it.
  label.color = cost->CanPay() ? color : tooDearColor;
  // The factor is the part of the price that remains: 0.7 leaves 0.3, which is shown as -30%.
  discount->Find("label")->Get<Text>()->SetText(Format("-{0}%", int(100 * (1 - factor) + 0.5f)));
}

void GTLMisFinalItemView::OnCreated() {
  claim->onClick.Add(this, [this] { onClaim(*this); });
  icon->onClick.Add(this, [] {
    Tell(GameMultilingualModule::GetLocalizationText("txt_Activity_Event_GTL_TipInfo_FinalReward"));
  });
}

void GTLMisFinalItemView::ShowUI(Ref<EventMission> task, int done, int others) {
  // The parameter is empty after this move, so everything below reads task_.
  task_ = std::move(task);
  const EEventMisState state = task_->state();
  des->SetText(task_->des());
  // At least 1 in the divisor, so that a look without other tasks gives 0 and no division by zero.
  // 3 of 6 fill half the bar.
  share->SetValue(float(done) / float(std::max(1, others)));
  progress->SetText(Format("{0}/{1}", done, others));
  LoadIcon(*gown, task_->Reward().propConfig());
  claim->Owner()->SetActive(state == EEventMisState::UnclaimedAni);
  complete->SetActive(state == EEventMisState::Complete);
  // This relies on the order of the states: whatever comes before UnclaimedAni is shown as locked.
  lock->SetActive(state < EEventMisState::UnclaimedAni);
}

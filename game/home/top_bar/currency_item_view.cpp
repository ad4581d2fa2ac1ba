/*
 * Shows how much the player owns of one currency, and can hold the old number back until a reward
 * has visibly arrived. While `follows_` is set, each change of the stock shows at once. Expect
 * freezes the number before the reward, PlayCountAnimation counts it up, and SetFollows(true) lets
 * it follow again. During a count, Update does nothing; EndCount catches up.
 */
#include "game/home/top_bar/currency_item_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/common/shop.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CurrencyItemView)

static int Owned(CurrencyBarType type) {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(ToPropID(type));
}

void CurrencyItemView::OnCreated() {
  // The whole item is the button, but it leads to the shop only while the plus shows.
  Owner()->Get<QzButton>()->onClick.Add(this, [this] {
    if (plus->IsActiveSelf()) Shop::Open(shopGroup);
  });
  GlobalEvent::AddEvent(MenuEventType::CurrencyAutoChange, this,
                        [this](const Arguments& arguments) { SetFollows(arguments.Get<bool>(0)); });
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add<&CurrencyItemView::OnPropChanged>(this);
}

void CurrencyItemView::OnEnabled() { EndCount(); }

void CurrencyItemView::OnPropChanged(PropCategory category, const std::string&, int) {
  // Compares categories only, which is enough, since Update reads the amount itself.
  if (category == ToPropCategory(m_CurrencyBarType)) Update();
}

void CurrencyItemView::SetFollows(bool follows) {
  Update();  // it may have to hold a number that it hasn't shown yet
  follows_ = follows;
  // The first Update works if it followed before, this one if it follows from now on.
  Update();
}

void CurrencyItemView::Expect(int amount) {
  if (!follows_ || amount == 0) return;
  follows_ = false;
  // The stock already holds the reward: with 500 owned and 100 expected, 400 shows. A second call
  // changes nothing, as it no longer follows.
  goal_ = Owned(m_CurrencyBarType) - amount;
  this->amount->SetNumber(goal_);
}

void CurrencyItemView::SetPlus(bool isShown) { plus->SetActive(isShown && Shop::Exists(shopGroup)); }

void CurrencyItemView::Update() {
  if (!follows_ || tween_) return;
  goal_ = Owned(m_CurrencyBarType);
  amount->SetNumber(goal_);
}

void CurrencyItemView::PlayCountAnimation(int addValue) {
  // Calls add up: if 430 shows on the way to 500 and 50 more come, it counts from 430 to 550.
  goal_ += addValue;
  Tween::Cancel(tween_);
  tween_ = Tween::Value(Owner(), float(amount->number()), float(goal_), 0.8f,
                        [this](float value) { amount->SetNumber(int(std::lround(value))); })
               .Easing(Ease::SineInOut)
               .OnDone([this] { EndCount(); });
}

// What changed while it counted is told now.
void CurrencyItemView::EndCount() {
  // The handle must be 0 before Update, which otherwise takes the count for still running.
  Tween::Cancel(std::exchange(tween_, 0));
  Update();
}

void CurrencyItemView::PlayParticle() {
  // Ends a pulse that is still running, so that two don't pull at the same scale.
  Tween::CancelAll(icon.Get());
  icon->SetLocalScale({1.12f, 1.12f, 1.12f});
  Tween::Scale(icon.Get(), 1, 0.2f).Easing(Ease::SineOut);
}

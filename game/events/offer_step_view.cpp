/*
 * Shows one step of an offer trail: its rewards, its button and the road to the next step. Show
 * ties the view to an item and a place in the trail and must come first, because the road and the
 * button are chosen from those stored values. SetStep then draws the step as taken, current or
 * waiting. LightRoad, LightUp and Shine animate or adjust that look as the player moves on.
 */
#include "game/events/offer_step_view.h"

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(OfferStepView)

// Rows of two, there and back: 0 1 / 3 2 / 4 5.
OfferStepView::Road OfferStepView::RoadOf(int index, int count) {
  // The last step leads nowhere. Otherwise the pattern repeats every four steps: step 5 of 8 gives
  // 5 % 4 = 1, the way down.
  if (index == count - 1) return Road::None;
  constexpr Road roads[] = {Road::Right, Road::Down, Road::Left, Road::DownLeft};
  return roads[index % 4];
}

Image* OfferStepView::RoadImage() const {
  const Road road = RoadOf(index_, count_);
  return road == Road::Right      ? roadRight.Get()
         : road == Road::Down     ? roadDown.Get()
         : road == Road::Left     ? roadLeft.Get()
         : road == Road::DownLeft ? roadDownLeft.Get()
                                  : nullptr;
}

PurchaseButtonView& OfferStepView::BuyButton() const {
  const EPurchaseType type = item_->PurchaseType();
  // Free and video steps share one button, and paid steps use the other.
  return type == EPurchaseType::Free || type == EPurchaseType::RV ? *free : *price;
}

void OfferStepView::Show(ShopItem& item, int index, int count) {
  // Stored before the rest because RoadImage and BuyButton read these fields.
  item_ = &item;
  index_ = index;
  count_ = count;
  title->SetText(std::to_string(index + 1));
  // Leaves just the road of this step visible; on the last step RoadImage is null and the four are
  // hidden.
  for (const Ref<Image>& road : {roadRight, roadDown, roadLeft, roadDownLeft})
    road->Owner()->SetActive(road.Get() == RoadImage());

  PurchaseButtonView& buy = BuyButton();
  buy.Owner()->name = "buy";
  buy.SetPurchase(item);
  buy.Button().onClick.Add(this, [this] { onBuy(); });
  QzButton& wait = *later->GetOrAdd<QzButton>();
  wait.m_ScaleEnable = false;
  wait.onClick.Add(this, [this] { onLater(); });

  if (index == count - 1 && lastNow) paper->Owner()->Rect()->SetSize(lastSize);

  // The lock copies icon and label from the buy button, so SetPurchase must have filled that in
  // before.
  lockSign->Owner()->SetActive(buy.icon->Owner()->IsActiveSelf());
  lockSign->sprite = buy.icon->sprite;
  if (item.PurchaseType() == EPurchaseType::RV) lockSign->color = lockPrice->color;
  lockPrice->SetText(buy.label->text);
}

void OfferStepView::SetStep(int step) {
  // At step 2, the views with index 0 and 1 are taken, 2 is current, and 3 and up are waiting.
  const bool isNow = step == index_, isTaken = step > index_;
  const bool isLast = index_ == count_ - 1 && lastNow;
  // The last step has papers of its own if lastNow is set; otherwise it looks like the others.
  // Once taken, it uses the common paper in both cases.
  paper->sprite = isTaken ? taken : isNow ? (isLast ? lastNow : now) : (isLast ? lastWaiting : waiting);
  light->SetActive(isNow);
  BuyButton().Owner()->SetActive(isNow);
  later->SetActive(!isNow && !isTaken);
  lockPriceView->SetActive(!isNow && !isTaken);
  doneRoot->SetActive(isTaken);
  const ShopExtraBadge& extra = item_->Config().extraBadge;
  badge->SetActive(extra.showBadge && !isTaken);
  badgeText->SetText(extra.extraBadge.empty() ? extra.DiscountText() : extra.RibbonText());
  ShowRewards(isTaken);
  ShowRoad(isTaken);
}

void OfferStepView::ShowRewards(bool isTaken) {
  constexpr std::size_t most = 3;
  const RewardList rewards = OfferTrail::Contents(*item_, isTaken);
  for (std::size_t i = 0; i < std::min(most, rewards.size()); ++i) {
    // Cells are made when missing and reused at the next call, so repeated SetStep calls don't
    // pile them up. At most three rewards are shown.
    if (items->Children().size() <= i) Instantiate("parts/OfferReward", items.Get());
    GameRewardItemView& cell = *items->Children()[i]->Get<GameRewardItemView>();
    cell.InitUI(rewards[i]);
    if (rewards[i]->IsMysteryReward() && rewards[i]->Count() == 1) cell.footer->SetActive(false);
    items->Children()[i]->GetOrAdd<CanvasGroup>()->alpha = 1;
  }
  items->GetOrAdd<CanvasGroup>()->alpha = isTaken ? 0.5f : 1;
}

void OfferStepView::ShowRoad(bool isLit) {
  Image* const road = RoadImage();
  if (!road) return;
  const Road way = RoadOf(index_, count_);
  // Left and right share one pair of sprites, while the two ways down have their own.
  if (way == Road::Down)
    road->sprite = isLit ? down : downLater;
  else if (way == Road::DownLeft)
    road->sprite = isLit ? downLeft : downLeftLater;
  else
    road->sprite = isLit ? side : sideLater;
}

void OfferStepView::HideButton() { BuyButton().Owner()->SetActive(false); }

void OfferStepView::Appear(float delay) {
  // The starting look is set at once and the tweens wait for the delay, so the step stays
  // invisible until its turn.
  Owner()->GetOrAdd<CanvasGroup>()->alpha = 0;
  Owner()->SetLocalScale({0.9f, 0.9f, 1});
  Tween::Fade(Owner(), 1, 0.15f).Delay(delay);
  Tween::Scale(Owner(), 1, 0.3f).Delay(delay).Easing(Ease::BackOut);
}

// Fades from the dark road to the lit one by laying a dark copy in its place and fading the real
// road in over it.
Task<> OfferStepView::LightRoad() {
  Image* const road = RoadImage();
  if (!road) co_return;
  // Must precede the copy, which would otherwise take over a road that is already lit.
  ShowRoad(false);
  const Ref<SceneObject> dark = Instantiate(road->Owner(), road->Owner()->Parent());
  dark->SetSiblingIndex(road->Owner()->SiblingIndex());
  ShowRoad(true);
  road->color.a = 0;
  Tween::Fade(road->Owner(), 1, 0.4f);
  co_await Seconds(0.4f);
  // After the wait just the copy is touched, and it may have been destroyed along with its parent.
  if (dark) dark->Destroy();
}

void OfferStepView::LightUp() {
  // Makes this the current step first, which activates the light and the button that are then
  // scaled up.
  SetStep(index_);
  light->SetLocalScale({0.4f, 0.4f, 1});
  Tween::Scale(light.Get(), 1, 0.4f).Easing(Ease::QuadOut);
  SceneObject* const button = BuyButton().Owner();
  button->SetLocalScale({0, 0, 1});
  Tween::Scale(button, 1, 0.35f).Easing(Ease::BackOut);
}

void OfferStepView::Shine() {
  // A step equal to count_ lies beyond every index, so this view is drawn as taken; the paper and
  // the light are then set back to the current look.
  SetStep(count_);
  paper->sprite = index_ == count_ - 1 && lastNow ? lastNow : now;
  light->SetActive(true);
}

// A video comes and goes with the network.
void OfferStepView::OnUpdate() {
  looksAgainIn_ -= FrameClock::Current().delta;
  // The countdown runs for every item, but just video steps act on it and restart it, so whether
  // the video can be played is asked about once a second.
  if (!item_ || item_->PurchaseType() != EPurchaseType::RV || looksAgainIn_ > 0) return;
  looksAgainIn_ = 1;
  BuyButton().Button().SetInteractable(item_->CanPay());
}

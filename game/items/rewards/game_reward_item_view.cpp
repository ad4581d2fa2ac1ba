/*
 * Shows one reward in a cell and animates it. InitUI() has to come first, since the other methods
 * read the reward it stores to choose between the two icons and to write the number. SetActive()
 * hides a cell until PlayShow() brings it up, and PlayRvEffect() later counts the number up once
 * an offer is attached. GameRewardItemGroup fills one or two such cells.
 */
#include "game/items/rewards/game_reward_item_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/views/count_text.h"
#include "game/items/views/item_cell.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GameRewardItemView)
REGISTER_TYPE(GameRewardItemGroup)

static constexpr float landing = 0.17f;  // seconds after which a cell that comes up has its size

bool GameRewardItemView::IsCounted() const {
  // A mystery box always counts as an amount, even if a piece that is owned once has been drawn
  // from it.
  return reward_->IsMysteryReward() || IsStackable(reward_->GetCategory());
}
LoadableImage* GameRewardItemView::ShownIcon() const { return IsCounted() ? icon.Get() : itemIcon.Get(); }

SceneObject* GameRewardItemView::CellOf(const SceneObject* parent, const GameReward& reward) {
  if (parent)
    for (const GameRewardItemView* view : parent->GetAllInChildren<GameRewardItemView>())
      if (view->Reward().Get() == &reward) return view->Owner();
  return nullptr;
}

void GameRewardItemView::InitUI(const Ref<GameReward>& reward) {
  // Stored before anything else, as IsCounted() and ShownIcon() read it.
  reward_ = reward;
  icon->Owner()->SetActive(IsCounted());
  itemIcon->Owner()->SetActive(!IsCounted());
  ShownIcon()->LoadSprite(reward->IconName());
  footer->SetActive(IsCounted());
  label->SetText(CountText(reward->GetCategory(), reward->Count()));
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(reward->propConfig());
  // Set for other items as well, so that a cell used again doesn't keep the rarity of an earlier
  // dress.
  ShowRarity(*Owner(), dress ? dress->rarity : DressRarity::None);
}

void GameRewardItemView::SetActive(bool active) {
  if (Animator* animator = Owner()->Get<Animator>()) animator->SetEnabled(active);
  // Made transparent rather than switched off, so the layout still counts the cell.
  Owner()->GetOrAdd<CanvasGroup>()->alpha = active ? 1 : 0;
}

void GameRewardItemView::PlayShow() {
  // SetActive(false) may have disabled the animator, so it is enabled before it plays.
  SetActive(true);
  if (Animator* animator = Owner()->Get<Animator>()) animator->Play("in");
  Tween::After(Owner(), landing, [] { UISound::PlaySfx("audio/sfx/rewards_show"); });
}

void GameRewardItemView::PlayRvEffect() {
  if (!reward_->RvMultiplyInfo()) return;
  Tween::Value(Owner(), float(reward_->BasicCount()), float(reward_->Count()), 0.6f, [this](float count) {
    // Rounded, not cut off: a step at 14.6 reads 15.
    label->SetText(CountText(reward_->GetCategory(), int(std::lround(count))));
  }).Easing(Ease::SineInOut);
  if (Animator* animator = Owner()->Get<Animator>()) animator->Play("rvMult");
}

void GameRewardItemView::StopAnimator() {
  if (Animator* animator = Owner()->Get<Animator>()) animator->SetEnabled(false);
}

void GameRewardItemGroup::SetReward(const Ref<GameReward>& left, const Ref<GameReward>& right) {
  // A null reward leaves its view untouched, so a row with a single view works as long as right is
  // null.
  if (left) _rewardNumberItemViews.at(0)->InitUI(left);
  if (right) _rewardNumberItemViews.at(1)->InitUI(right);
}

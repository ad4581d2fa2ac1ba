/*
 * Draws one pocket with its present and switches its parts and animation with the state. Init
 * comes first, as it sets the picture and decides whether a number is shown; UpdateState then
 * turns parts on and off, and MarkFirst only changes the look of the claim sign. The panel reads
 * State() back to decide what a tap does and where to scroll.
 */
#include "game/events/fashion_week/fashion_week_item_node_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_piece.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_config.h"
#include "game/items/views/count_text.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FashionWeekItemNodeView)

QzButton& FashionWeekItemNodeView::Button() const { return *Owner()->Get<QzButton>(); }

void FashionWeekItemNodeView::Init(const RewardConfig& present, const std::string& weekId) {
  const IPropItemConfig* item = GameEntry::GetModule<GamePropManager>().GetItemConfig(present.rewardId);
  isCounted_ = !dynamic_cast<const PropItemConfig_Dress*>(item) && present.count > 1;
  ShowEventPiece(*icon, *cell, item);
  if (item && (item->GetCategory() == PropCategory::SoftCurrency ||
               item->GetCategory() == PropCategory::HardCurrency))
    icon->Owner()->Rect()->SetSize({112, 104});  // their signs fill their squares
  if (isCounted_) count->SetText(CountText(item->GetCategory(), present.count));
  pocket->sprite = Sprites::Find(weekId + "/pocket");
}

// Only these four changes have a clip of their own. For others, such as the first one from None,
// it returns null and UpdateState plays the loop of the new state.
static const char* ClipOf(InfoRewardState before, InfoRewardState now) {
  using enum InfoRewardState;
  if (before == IAP && now == Claim) return "FW_Item_Unlocked_Claim";
  if (before == IAP && now == Lock) return "FW_Item_Unlocked_IAP";
  if (before == Lock && now == Claim) return "FW_Item_Unlocked_Claim2";
  if (before == Claim && now == Finish) return "FW_Item_Done";
  return nullptr;
}

void FashionWeekItemNodeView::UpdateState(InfoRewardState state) {
  // The panel refreshes its rows often; without this, each refresh would start the animation
  // again.
  if (state == state_) return;
  const InfoRewardState before = std::exchange(state_, state);
  const bool isThere = state != InfoRewardState::Finish, isWaiting = state == InfoRewardState::Claim;
  rewardRoot->SetActive(isThere);
  countRoot->SetActive(isThere && isCounted_);
  finish->SetActive(!isThere);
  light->SetActive(isWaiting);
  claim->SetActive(isWaiting);
  lock->SetActive(state == InfoRewardState::IAP);
  // Locked pockets still take taps, because the panel answers them with the shop or the pass; only
  // an emptied one doesn't.
  Button().SetInteractable(isThere);
  Animator& animator = *Owner()->Get<Animator>();
  if (const char* clip = ClipOf(before, state))
    animator.Play(clip);
  else
    animator.Play(Format("FW_Item_loop_{0}", state));
}

// Both looks are set explicitly, so a pocket that was first and no longer is gets its plain sign
// back.
void FashionWeekItemNodeView::MarkFirst(bool isFirst) {
  claim->Get<Image>()->sprite = Sprites::Find(isFirst ? "ui/button_main_small" : "ui/button_second_small");
  label->color = isFirst ? firstColor : otherColor;
}

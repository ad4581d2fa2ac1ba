/*
 * Shows one star of the track in the state that follows from the coins and from what the event
 * says is claimed. Init has to come first, since UpdateData reads the star and the event stored
 * there. UpdateData can then run as often as needed: it sets the parts each time, but plays
 * animation, sound and vibration only when the state has changed.
 */
#include "game/events/zodiac/zodiac_reward_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_piece.h"
#include "game/events/zodiac/zodiac_event.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZodiacRewardView)

void ZodiacRewardView::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] {
    if (onClick) onClick(*this);
  });
}

void ZodiacRewardView::Init(const ZodiacEvent& event, const ZodiacRewardConfig& star) {
  event_ = const_cast<ZodiacEvent*>(&event);
  star_ = &star;
  const IPropItemConfig* item = GameEntry::GetModule<GamePropManager>().GetItemConfig(star.reward.rewardId);
  // Null for an item of another kind, and also for no item at all. The view then shows the count
  // in place of the jewels.
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(item);
  ShowEventPiece(*m_RewardIcon, *m_BgNormal, item);
  LoadIcon(*m_RewardIconFinish, item);
  jewels->Owner()->SetActive(dress);
  m_TextRewardRoot->SetActive(!dress);
  if (dress) {
    jewels->sprite = Sprites::Find(Format("ui/jewels_{0}", GetLevelNumber(dress->rarity)));
    for (LoadableImage* icon : {m_RewardIcon.Get(), m_RewardIconFinish.Get()})
      icon->Owner()->Rect()->SetSize({128, 128});
  }
  m_TextReward->SetText(std::to_string(star.reward.count));
  m_TextExp->SetText(std::to_string(star.expAmount));
}

void ZodiacRewardView::UpdateData(int coins, bool isNext, bool isLowestClaim) {
  const RewardState before = state_;
  const bool isReached = coins >= star_->expAmount;
  // With an expAmount of 30, 29 coins give Lock; 30 give Claim, or Finish once the event has it as
  // claimed.
  state_ = !isReached ? Lock : event_->IsClaimed(*star_) ? Finish : Claim;
  m_BgExpLock->SetActive(!isReached && !isNext);
  next->SetActive(isNext);
  reached->SetActive(isReached);
  if (isReached) thread->color = lit;
  claimable->SetActive(state_ == Claim);
  claim->SetActive(isLowestClaim);
  m_RewardIcon->Owner()->SetActive(state_ != Finish);
  m_RewardIconFinish->Owner()->SetActive(state_ == Finish);
  m_DoneRoot->SetActive(state_ == Finish);
  // The first call gets past this line, because state_ starts as None and none of the three
  // results equals that.
  if (state_ == before) return;

  Animator& animator = *Owner()->Get<Animator>();
  if (state_ == Lock) animator.Play("zodiac_lock_loop");
  // The opening movement belongs to a star that was locked a moment ago. One that is claimable at
  // the first call goes straight to the loop, and Finish below follows the same idea.
  if (state_ == Claim) animator.Play(before == Lock ? "zodiac_claim" : "zodiac_claim_loop");
  if (state_ == Finish) animator.Play(before == Claim ? "zodiac_done" : "zodiac_done_loop");
  // Only the step from Lock to Claim is heard and felt, so a track that opens with claimable stars
  // stays silent.
  if (before != Lock || state_ != Claim) return;
  UISound::PlaySfx("audio/sfx/se_level_unlock");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
}

void ZodiacRewardView::ShowStartAnimation() { Owner()->Get<Animator>()->Play("ZodiacRewardItem_in"); }

/*
 * Runs one card through its animator states: at rest, ready to be chosen, opening and open. Init
 * sets the position and the starting state, SetClickEnable switches a closed card between resting
 * and choosable, and PlayReward opens it for good. Once isCompleted_ is set, SetClickEnable leaves
 * the card alone, so a refresh of the board can't disturb an opened one.
 */
#include "game/events/festival/festival_card_item_view.h"

#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/festival/festival_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FestivalCardItemView)

void FestivalCardItemView::Init(int position, const FestivalRewardConfig* present) {
  position_ = position;
  isCompleted_ = present;
  closed->SetActive(!present);
  opened->SetActive(present);
  if (present) ShowIcon(*present);
  Rest(present ? "open" : "rest");
  // Cards start untappable, whatever their state; only SetClickEnable(true) on a closed card
  // changes that.
  Owner()->Get<QzButton>()->SetInteractable(false);
}

void FestivalCardItemView::ShowIcon(const FestivalRewardConfig& present) {
  LoadIcon(*icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(present.reward.rewardId));
}

// Each rocks in its own time.
void FestivalCardItemView::Rest(const char* state) {
  constexpr float golden = 0.618f;
  // The fraction of 0.618 times the position is where the animation starts: 0.618 for card 1,
  // 0.236 for card 2, 0.854 for card 3. Neighbours thus never move in step, but position_ must be
  // set first.
  Owner()->Get<Animator>()->Play(state, -1, std::fmod(golden * float(position_), 1.f));
}

void FestivalCardItemView::SetClickEnable(bool canBeChosen) {
  if (isCompleted_) return;
  Owner()->Get<QzButton>()->SetInteractable(canBeChosen);
  Rest(canBeChosen ? "choose" : "rest");
}

Task<> FestivalCardItemView::PlayReward(const FestivalRewardConfig& present) {
  const Ref<FestivalCardItemView> self = this;
  // Has to come before isCompleted_ is set; the other way round it would return early and leave
  // the button tappable.
  SetClickEnable(false);
  isCompleted_ = true;
  ShowIcon(present);
  Animator& animator = *Owner()->Get<Animator>();
  constexpr std::string_view opening = "FestivalCardItemView";
  animator.Play(opening);
  UISound::PlaySfx("audio/sfx/item_unlocks");
  // The wait takes its length from the state just played, so a longer or shorter animation needs
  // no change here.
  co_await Seconds(animator.StateLength(opening));
  if (self) Rest("open");
}

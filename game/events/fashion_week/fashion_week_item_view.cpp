/*
 * Shows one reward level as a row: the buttons it needs, a free and a premium pocket, and whether
 * it has been reached. Init comes first, because UpdateState and Level read through level_.
 * SetReached stores the flag from which UpdateState picks the pocket states, so it has to run
 * before UpdateState for both to agree.
 */
#include "game/events/fashion_week/fashion_week_item_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/fashion_week/fashion_week_event.h"
#include "game/events/fashion_week/fashion_week_item_node_view.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FashionWeekItemView)

void FashionWeekItemView::Init(const FashionWeekEvent& event, const FashionWeekRewardConfig& level) {
  // Only the address is kept, so the config row must outlive this view.
  level_ = &level;
  need->SetText(std::to_string(level.ButtonAmount));
  free->Init(level.FreeReward, event.eventId());
  premium->Init(level.PremiumReward, event.eventId());
  free->Button().onClick.Add(this, [this] { onClick(*this, true); });
  premium->Button().onClick.Add(this, [this] { onClick(*this, false); });
}

// It slips through its hole with a knock.
bool FashionWeekItemView::SetReached(bool isReached, bool isAnimated) {
  // A repeated value ends here, so sound and vibration come once for each change.
  if (isReached == isReached_) return false;
  isReached_ = isReached;
  if (!isAnimated) {
    buttonOff->SetActive(!isReached);
    buttonOn->SetActive(isReached);
    return true;
  }
  button->Get<Animator>()->Play("Circle");
  UISound::PlaySfx("audio/sfx/se_level_unlock");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
  return true;
}

void FashionWeekItemView::PlaceButton(float aside) const { button->Rect()->anchoredPosition.x = aside; }

void FashionWeekItemView::UpdateState(const FashionWeekEvent& event) {
  using enum InfoRewardState;
  const auto stateOf = [&](bool isFree) {
    // Lock wins over everything else: the event is asked about a claim only once the level is
    // reached.
    return !isReached_ ? Lock : event.IsRewarded(*level_, isFree) ? Finish : Claim;
  };
  free->UpdateState(stateOf(true));
  // Without the pass this pocket shows IAP even on a level that isn't reached yet; with it, the
  // same three states apply as on the free side.
  premium->UpdateState(event.HasPass() ? stateOf(false) : IAP);
}

/*
 * Draws one level of the track from its number, the player's total of points and her portrait.
 * Show sets the parts anew from these and from what has been claimed, then leaves the tape and the
 * points to Fill. Fill can later be called alone with a growing total, but it measures against the
 * level that Show stored, so Show must come first. LightUp only animates parts and changes no
 * state.
 */
#include "game/missions/level/level_row.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(LevelRow)

bool LevelRow::showsIds = false;

constexpr Vector2 plainCard{292, 244}, waitingCard{316, 372};

void LevelRow::Show(int level, int total, const std::shared_ptr<const Texture>& portrait) {
  level_ = level;
  const StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
  const RewardConfig* given = StylistLevels::RewardOf(level);
  const int hers = StylistLevels::LevelAt(total);
  const bool isReached = level <= hers, isHers = level == hers,
             isWaiting = isReached && given && !stylist.RewardClaimed(level);
  name->SetText(given && showsIds ? given->rewardId
                                  : GameMultilingualModule::GetLocalizationText("txt_Level_Name", level));
  xp->SetText(NumberText(StylistLevels::XpOf(level)));
  number->SetActive(!isHers);
  button->SetActive(!isReached);
  buttonDone->SetActive(isReached);
  herself->SetActive(isHers);
  head->texture = portrait;
  Fill(total);

  card->SetActive(given != nullptr);
  string->SetActive(given != nullptr);
  // Several reached levels may have an unclaimed reward, and each of them looks waiting. Only the
  // one that WaitingLevel names gets the tall card and the claim button.
  const bool canClaim = isReached && level == stylist.WaitingLevel();
  card->Rect()->sizeDelta = canClaim ? waitingCard : plainCard;
  waiting->SetActive(isWaiting);
  taken->SetActive(isReached && !isWaiting);
  locked->SetActive(!isReached);
  // With the player at level 5, level 6 is next and 7 and above are later. A reached level whose
  // reward is gone, or that never had one, counts as later too.
  later->SetActive(level > hers + 1 || (isReached && !isWaiting));
  next->SetActive(level == hers + 1);
  content->Get<CanvasGroup>()->alpha = isWaiting || next->IsActiveSelf() ? 1 : 0.75f;
  claim->Owner()->SetActive(canClaim);
  // Without a reward the card is already hidden, so its old icon may stay.
  if (!given) return;
  const std::string found = stylist.MysteryRewardOf(level);  // the present has been opened
  LoadIcon(*reward,
           GameEntry::GetModule<GameConfigManager>().GetItemConfig(found.empty() ? given->rewardId : found));
}

// Half of the way between two levels lies in either row.
void LevelRow::Fill(int total) {
  // At level 5 and a quarter of the way to 6, place is 5.25: row 5 fills to 0.75, and row 6 gets
  // -0.25, clamped to 0. Halfway, row 5 is full and row 6 starts.
  const float place = float(StylistLevels::LevelAt(total)) + StylistLevels::Progress(total);
  reached->amount = std::clamp(place - float(level_) + 0.5f, 0.0f, 1.0f);
  points->SetText(NumberText(total) + " " + GameMultilingualModule::GetLocalizationText("txt_Level_Points"));
}

void LevelRow::LightUp() {
  constexpr float seconds = 0.35f;
  for (const Ref<SceneObject>& part : {card, herself}) {
    part->SetLocalScale({0.8f, 0.8f, 1});
    Tween::Scale(part.Get(), 1, seconds).Easing(Ease::BackOut);
  }
}

/*
 * Fills a panel for one piece, one other thing or several rewards, and opens a box around a piece
 * that came in one. Present chooses the panel and leaves the rest to OpenAsync. SetRewards lets
 * its base class sort the rewards first, then sets texts, paper and visible parts over that
 * result, and starts OpenBox where a box is due. SourceOf later relies on the visibility set here.
 */
#include "game/common/rewards/stylist_xp_reward_panel.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/views/count_text.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(StylistXpRewardPanel)

Task<> StylistXpRewardPanel::Present(RewardList rewards, ClothRewardOptions options) {
  // These two fields are overwritten whatever the caller put in them; the other options pass
  // through.
  options.panel = "ui/StylistRewardPanel";
  options.isForced = true;
  co_await OpenAsync(std::move(rewards), std::move(options));
}

void StylistXpRewardPanel::SetRewards(RewardList rewards) {
  const GameReward& first = *rewards.front();
  // Size and texts are read before the list is moved away in the base call. That call in turn must
  // precede IsPiece() and the texts below, since RewardPresentationPopup's SetRewards also writes
  // subTitle.
  const bool isOne = rewards.size() == 1, isMystery = first.IsMysteryReward();
  const std::string description = first.Desc();
  std::string name = first.Name();
  ClothRewardPopup::SetRewards(std::move(rewards));

  const auto* dress = IsPiece() ? dynamic_cast<const PropItemConfig_Dress*>(first.propConfig()) : nullptr;
  if (dress) name = dress->PropItemConfig::GetName();  // the piece itself, since its collection stands below
  subTitle->SetText(GameMultilingualModule::GetLocalizationText(isOne ? "txt_Score_GeneralContent_010"
                                                                      : "txt_Score_GeneralContent_006"));
  rewardName->SetText(isOne ? name : GameMultilingualModule::GetLocalizationText("txt_Reward_Title_012"));
  rewardDesc->SetText(isOne ? description
                            : GameMultilingualModule::GetLocalizationText("txt_Reward_AllYours"));
  // Zero means no dress and gives the plain paper. A dress counts as at least 1, so level number 0
  // still gives ui/reward_1, and 3 gives ui/reward_3 with ui/reward_kind_3.
  const int rarity = dress ? std::max(1, GetLevelNumber(dress->rarity)) : 0;
  paper->sprite = Sprites::Find(rarity ? Format("ui/reward_{0}", rarity) : "ui/popup");
  if (rarity) kind->sprite = Sprites::Find(Format("ui/reward_kind_{0}", rarity));

  const bool isThing = isOne && !IsPiece();
  thing->SetActive(isThing);
  // The rows are for several rewards only; a single thing has its own icon and count, though the
  // base class lays it out with the several.
  multiRewardView->Owner()->SetActive(!isOne);
  if (isThing) {
    LoadIcon(*thingIcon, first.propConfig());
    thingCount->SetText(CountText(first.propConfig()->GetCategory(), first.Count()));
  }
  box->SetActive(IsPiece() && (isMystery || isBoxed));
  if (box->IsActiveSelf()) OpenBox().Forget();
}

Task<> StylistXpRewardPanel::OpenBox() {
  constexpr float waitSeconds = 0.45f, shakeSeconds = 0.36f, riseSeconds = 0.5f;
  const Ref<StylistXpRewardPanel> self = this;
  piece->SetActive(false);
  co_await Seconds(waitSeconds);
  if (!self) co_return;
  Tween::Rotate(box.Get(), {0, 0, 4}, shakeSeconds / 6).BackAndForth(6);
  co_await Seconds(shakeSeconds);
  if (!self) co_return;
  UISound::PlaySfx("audio/sfx/item_unlocks");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayEmphasis(0.9f, 0.9f);
  // The lid's way is measured by the box, to fit any screen: a width of 2 moves it 1.24 along x
  // and 0.4 up.
  const float width = box->Rect()->WorldBounds().width;
  Tween::Move(lid.Get(), lid->Position() + Vector3{width * 0.62f, width * 0.2f, 0}, riseSeconds)
      .Easing(Ease::CubicOut);
  Tween::Rotate(lid.Get(), {0, 0, -24}, riseSeconds).Easing(Ease::CubicOut);

  // Where the piece belongs must be read before it is put into the box, or it would have no place
  // to rise to.
  const Vector3 place = piece->Position();
  piece->SetActive(true);
  piece->SetPosition(box->Position());
  piece->SetLocalScale({0.3f, 0.3f, 1});
  Tween::Move(piece.Get(), place, riseSeconds).Easing(Ease::BackOut);
  Tween::Scale(piece.Get(), 1, riseSeconds).Easing(Ease::BackOut);
}

SceneObject* StylistXpRewardPanel::SourceOf(const GameReward& reward) {
  return thing->IsActiveSelf() ? thingIcon->Owner() : ClothRewardPopup::SourceOf(reward);
}

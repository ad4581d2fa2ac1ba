// StylistXpRewardPanel: what a new level brought, hers or her wardrobe's, and the shop's free gift. A mystery present stands
// there as a closed box first; the lid flies off, and the piece rises out of it.
//
//   co_await StylistXpRewardPanel::Present({reward}, {.title = LevelName(7)});
#pragma once
#include "game/common/rewards/cloth_reward_popup.h"

class Image;
class LoadableImage;

class StylistXpRewardPanel : public ClothRewardPopup {
 public:
  Ref<Image> paper, kind;  // in the colours of the piece's rarity
  Ref<Text> rewardName, rewardDesc;
  Ref<SceneObject> piece, box, lid;  // the box stays behind her piece
  Ref<SceneObject> thing;            // coins, boosters and the like
  Ref<LoadableImage> thingIcon;
  Ref<Text> thingCount;

  static Task<> Present(RewardList rewards, ClothRewardOptions options);
  void SetRewards(RewardList rewards) override;
  COMPONENT(ClothRewardPopup, paper, kind, rewardName, rewardDesc, piece, box, lid, thing, thingIcon,
            thingCount)

 protected:
  SceneObject* SourceOf(const GameReward& reward) override;

 private:
  Task<> OpenBox();
};

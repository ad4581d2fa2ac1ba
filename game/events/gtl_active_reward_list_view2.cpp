/*
 * Builds a strip of presents: they are merged, sorted by rarity and given a copy of the hidden
 * cell each. What has no dress config counts as DressRarity::None, and that one test decides both
 * its place in the row and its look, with a smaller icon and a number.
 */
#include "game/events/gtl_active_reward_list_view2.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_piece.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLActiveRewardListView2)

SceneObject& GTLActiveRewardListView2::Add(const std::string& id) {
  cell->SetActive(false);
  const Ref<SceneObject> one = Instantiate(cell.Get(), Owner());
  one->SetActive(true);
  // The cell is filled the same way for clothes and for other things; ShowUI then changes the cell
  // that is returned.
  ShowEventPiece(*one->GetInChildren<LoadableImage>(), *one->Get<Image>(),
                 GameEntry::GetModule<GamePropManager>().GetItemConfig(id));
  return *one;
}

void GTLActiveRewardListView2::ShowUI(const std::vector<RewardConfig>& presents) {
  std::vector<RewardConfig> sorted = MergeReward(presents);
  const auto rarityOf = [](const RewardConfig& present) {
    const PropItemConfig_Dress* dress =
        GameEntry::GetModule<GamePropManager>().GetDressConfigById(present.rewardId);
    return dress ? dress->rarity : DressRarity::None;
  };
  // Higher values come first. The sort is stable, so presents of equal rarity, such as all those
  // without a dress, keep the order in which they were merged.
  std::ranges::stable_sort(sorted, std::greater(), rarityOf);
  for (const RewardConfig& present : sorted) {
    const SceneObject& one = Add(present.rewardId);
    // Clothes are finished here and show no number. A dress whose own rarity is None would go on
    // and be shown like a counted thing.
    if (rarityOf(present) != DressRarity::None) continue;
    constexpr float small = 0.84f;  // beside clothes
    one.GetInChildren<LoadableImage>()->Owner()->SetLocalScale({small, small, 1});
    one.Find("plate")->SetActive(true);
    one.GetInChildren<Text>(true)->SetText(std::to_string(present.count));
  }
}

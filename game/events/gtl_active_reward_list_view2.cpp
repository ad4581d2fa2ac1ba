#include "game/events/gtl_active_reward_list_view2.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_piece.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_config.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLActiveRewardListView2)

void GTLActiveRewardListView2::ShowUI(const std::vector<std::string>& pieces) {
  cell->SetActive(false);
  for (const std::string& piece : pieces) AddCell(piece);
}

void GTLActiveRewardListView2::ShowUI(const std::vector<RewardConfig>& presents) {
  cell->SetActive(false);
  for (const RewardConfig& present : presents) {
    SceneObject& count = *AddCell(present.rewardId).Find("count");
    count.SetActive(present.count > 1);
    count.GetInChildren<Text>(true)->SetText(std::to_string(present.count));
  }
}

SceneObject& GTLActiveRewardListView2::AddCell(const std::string& id) {
  const Ref<SceneObject> one = Instantiate(cell.Get(), Owner());
  one->SetActive(true);
  ShowEventPiece(*one->GetInChildren<LoadableImage>(), *one->Get<Image>(),
                 GameEntry::PropManager().GetItemConfig(id));
  return *one;
}

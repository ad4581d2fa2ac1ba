/*
 * Builds a grid of reward cells, sized by their number, and reveals them. Init() replaces the
 * cells, SetRewardActive(false) hides them, and PlayShow() or ShowAll() then brings them up. Both
 * advance shown_, the index of the next cell to reveal.
 */
#include "game/items/rewards/game_mission_reward_layout.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "game/items/rewards/game_reward_item_view.h"

REGISTER_TYPE(GameMissionRewardLayout)

void GameMissionRewardLayout::Init(const RewardList& rewards) {
  // The view sits two levels below its place, so this removes the whole cell.
  for (const Ref<GameRewardItemView>& view : views_) view->Owner()->Parent()->Parent()->Destroy();
  views_.clear();
  shown_ = 0;
  const int amount = int(rewards.size());
  // Rounded up: 5 rewards with columns at 4 make 2 rows, and across then becomes 3.
  const int rows = columns ? std::max(1, (amount + columns - 1) / columns) : 0;
  const bool isSmall = amount <= 4 && amount != 3;
  const int across = columns       ? (amount + rows - 1) / rows  // 3 and 2 rather than 4 and 1
                     : isSmall     ? 2
                     : amount <= 6 ? 3
                                   : 4;
  // With free columns, 1 reward gets 1.9, 2 or 4 get 1.43, and 3, 5 or 6 get 1.28.
  const float scale = columns || across == 4 ? 1 : across == 3 ? 1.28f : amount == 1 ? 1.9f : 1.43f;
  for (const Ref<GameReward>& reward : rewards) {
    const Ref<SceneObject> place = Instantiate(slot.Get(), Owner());
    place->SetActive(true);
    GameRewardItemView* view = place->GetInChildren<GameRewardItemView>();
    view->Owner()->Parent()->SetLocalScale({scale, scale, 1});  // its own scale is its animator's
    view->InitUI(reward);
    views_.push_back(view);
  }
  GridLayout& grid = *Owner()->Get<GridLayout>();
  grid.columns = across;
  // The cells grow with their content, or enlarged rewards would overlap.
  grid.cellSize = slot->Rect()->Size() * scale;
}

void GameMissionRewardLayout::SetRewardActive(bool active) {
  for (const Ref<GameRewardItemView>& view : views_) view->SetActive(active);
  // Showing all at once also marks them as revealed, so a later PlayShow() has nothing left to do.
  shown_ = active ? views_.size() : 0;
}

Task<> GameMissionRewardLayout::PlayShow(float interval) {
  // Checked anew after each wait: ShowAll() may have revealed the rest meanwhile, which ends the
  // loop.
  while (shown_ < views_.size() && !IsDying()) {
    views_[shown_++]->PlayShow();
    co_await Seconds(interval);
  }
}

void GameMissionRewardLayout::PlayRvEffect() {
  for (const Ref<GameRewardItemView>& view : views_) view->PlayRvEffect();
}

void GameMissionRewardLayout::ShowAll() {
  while (shown_ < views_.size()) views_[shown_++]->PlayShow();
}

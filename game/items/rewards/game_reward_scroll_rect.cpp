/*
 * Lays rewards out in pairs and reveals them one by one. Init() chooses the centre or the
 * scrolling list as parent and copies a row template for each pair. The rows in _elements are then
 * the source for everything else: ViewsOf() flattens them into cells in reading order, which the
 * methods hide, play or search.
 */
#include "game/items/rewards/game_reward_scroll_rect.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/ui/scrolling/group_list_tool.h"

REGISTER_TYPE(GameRewardScrollRect)

void GameRewardScrollRect::Init(const std::vector<Ref<GameReward>>& rewards) {
  // The templates are hidden, and each copy is switched on by itself below.
  twoElement->Owner()->SetActive(false);
  oneElement->Owner()->SetActive(false);
  const bool scrolls = rewards.size() > 4;
  scrollRect->Owner()->SetActive(scrolls);
  centerRoot->SetActive(!scrolls);
  SceneObject* parent = scrolls ? scrollRect->content->Owner() : centerRoot.Get();
  _elements.clear();
  // Five rewards make rows of 2, 2 and 1; the last uses the template for one.
  for (const std::vector<Ref<GameReward>>& row : GroupListTool::GetGroupList(rewards, 2)) {
    const GameRewardItemGroup* original = row.size() == 2 ? twoElement.Get() : oneElement.Get();
    const Ref<GameRewardItemGroup> element = Instantiate(original, parent);
    element->Owner()->SetActive(true);
    element->SetReward(row.front(), row.size() == 2 ? row.back() : nullptr);
    _elements.push_back(element);
  }
}

static std::vector<Ref<GameRewardItemView>> ViewsOf(const std::vector<Ref<GameRewardItemGroup>>& rows) {
  std::vector<Ref<GameRewardItemView>> views;
  for (const Ref<GameRewardItemGroup>& row : rows)
    for (const Ref<GameRewardItemView>& view : row->_rewardNumberItemViews)
      if (view && view->Reward()) views.push_back(view);
  return views;
}

void GameRewardScrollRect::SetRewardActive(bool active) {
  for (const Ref<GameRewardItemView>& view : ViewsOf(_elements)) view->SetActive(active);
}

void GameRewardScrollRect::PlayShow(std::function<void()> endAction) {
  // Cells that grow reach over the edges for a moment.
  const auto setScrolling = [list = scrollRect, mask = mask](bool enabled) {
    // Either may be unset, and this runs again a second later.
    if (list) list->SetEnabled(enabled);
    if (mask) mask->SetEnabled(enabled);
  };
  setScrolling(false);
  Tween::After(Owner(), 1, [setScrolling] { setScrolling(true); });
  // The action is moved into the coroutine's own parameter, so it outlives this call.
  StartRoutine(ShowEach(std::move(endAction)));
}

Routine GameRewardScrollRect::ShowEach(std::function<void()> endAction) {
  // The loop runs over its own copy of the list, so a change to _elements during a wait doesn't
  // disturb it.
  for (const Ref<GameRewardItemView>& view : ViewsOf(_elements)) {
    // ViewsOf() gave no null views, but one may have gone during the waits.
    if (view) view->PlayShow();
    co_await Seconds(0.3f);
  }
  // Called 0.3 seconds after the last cell has started, or without a wait when there are no cells.
  if (endAction) endAction();
}

SceneObject* GameRewardScrollRect::GetRewardItemView(const Ref<GameReward>& reward) const {
  for (const Ref<GameRewardItemView>& view : ViewsOf(_elements)) {
    if (view->Reward() != reward) continue;
    // Stopped so that the cell's own animation no longer drives what the caller is handed.
    view->StopAnimator();
    return view->Owner();
  }
  return nullptr;
}

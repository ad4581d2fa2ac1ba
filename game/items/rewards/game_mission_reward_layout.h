// GameMissionRewardLayout: the rewards of a panel in rows (parts/RewardGrid): the fewer there are, the larger.
#pragma once
#include <vector>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/items/rewards/reward_module.h"

class GameRewardItemView;

class GameMissionRewardLayout : public Component {
 public:
  Ref<SceneObject> slot;  // the original of a cell's place
  int columns = 0;        // 0: as many as look best

  void Init(const RewardList& rewards);  // in place of those before
  void SetRewardActive(bool active);
  Task<> PlayShow(float interval);  // one after the other
  void PlayRvEffect();              // all numbers grow to what a video has made of them
  void ShowAll();                   // those that are still to come, at once
  COMPONENT(Component, slot, columns)

 private:
  std::vector<Ref<GameRewardItemView>> views_;
  std::size_t shown_ = 0;
};

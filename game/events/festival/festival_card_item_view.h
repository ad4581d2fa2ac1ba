// FestivalCardItemView: one of the twelve cards, a flower or a sweet (parts/LakeCard, parts/SweetCard). What it held stays to be
// seen in it.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class LoadableImage;
struct FestivalRewardConfig;

class FestivalCardItemView : public Component {
 public:
  Ref<SceneObject> closed, opened;
  Ref<LoadableImage> icon;

  void Init(int position, const FestivalRewardConfig* present);  // null: it is closed
  void SetClickEnable(bool canBeChosen);                         // those that can stir
  Task<> PlayReward(const FestivalRewardConfig& present);        // it opens
  int Position() const { return position_; }
  bool IsCompleted() const { return isCompleted_; }
  COMPONENT(Component, closed, opened, icon)

 private:
  void Rest(const char* state);
  void ShowIcon(const FestivalRewardConfig& present);

  int position_ = 0;
  bool isCompleted_ = false;
};

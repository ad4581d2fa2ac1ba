// ContestSelectPoseView: the second step of dressing for a contest: five arches in the place of the clothes, a pose in each, always
// in a new order. She strikes the one that is chosen.
#pragma once
#include <vector>

#include "game/common/dressup_step.h"
#include "game/ui/widgets/qz_button.h"

class LoadablePicture;

class ContestSelectPoseItemView : public Component {
 public:
  Ref<LoadablePicture> m_Icon;
  Ref<SceneObject> m_Select, off, tick;

  void Show(int number);  // of the pose: its picture
  void SetOn(bool isOn);
  COMPONENT(Component, m_Icon, m_Select, off, tick)
};

class ContestSelectPoseView : public DressupStep {
 public:
  Ref<SceneObject> m_MoveRoot;  // slides in, with the question above the poses
  Ref<SceneObject> question;

  void Begin(Ref<Role> her) override;
  void End() override;
  std::string Missing() const override;
  void Remind() override;
  static inline std::string chosen;  // a movement of hers; empty: none
  COMPONENT(DressupStep, m_MoveRoot, question)

 protected:
  void OnCreated() override;

 private:
  void Choose(std::size_t index);
  void Reset();

  std::vector<ContestSelectPoseItemView*> buttons_;
  std::vector<int> order_;  // the pose behind each of them
  Ref<Role> herself_;
};

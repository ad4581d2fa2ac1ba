// ContestStepView: one of the steps of a contest (parts/ContestStep), for a row of them: its number until it is done, then a
// tick, and the line that leads to the next one.
#pragma once
#include "engine/scene/component.h"

class SceneObject;
class Text;

enum class ContestStepState { None, Done, Ing, Lock };  // Ing: she is at it

class ContestStepView : public Component {
 public:
  Ref<SceneObject> m_BgDone, m_BgIng, m_BgLock;
  Ref<SceneObject> m_LineDone, m_LineLock;
  Ref<Text> m_Txt;

  void Init(int step, int current);  // from 1 on
  void UpdateData(int current, bool isDone);
  ContestStepState GetState(int current, bool isDone) const;
  COMPONENT(Component, m_BgDone, m_BgIng, m_BgLock, m_LineDone, m_LineLock, m_Txt)

 private:
  int step_ = 0;
  ContestStepState state_ = ContestStepState::None;
};

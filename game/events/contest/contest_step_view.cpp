/*
 * Draws one step of a contest as locked, current or ticked, and touches its objects only when that
 * state changes.
 */
#include "game/events/contest/contest_step_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

REGISTER_TYPE(ContestStepView)

constexpr int lastStep = 3;  // clothes, pose, runway

// isDone counts for the current step alone. For step 2, current 1 gives Lock, current 2 gives Ing
// or, with isDone, Done, and current 3 gives Done.
ContestStepState ContestStepView::GetState(int current, bool isDone) const {
  if (step_ > current) return ContestStepState::Lock;
  return step_ < current || isDone ? ContestStepState::Done : ContestStepState::Ing;
}

void ContestStepView::Init(int step, int current) {
  step_ = step;
  m_Txt->SetText(std::to_string(step));
  UpdateData(current, false);
}

void ContestStepView::UpdateData(int current, bool isDone) {
  const ContestStepState state = GetState(current, isDone);
  // state_ starts as None, so the first call draws. Later, steps that were ticked before return
  // here, and the tick pops just on the one newly done.
  if (std::exchange(state_, state) == state) return;
  const bool isTicked = state == ContestStepState::Done, hasNext = step_ < lastStep;
  m_BgDone->SetActive(isTicked);
  m_BgIng->SetActive(state == ContestStepState::Ing);
  m_BgLock->SetActive(state == ContestStepState::Lock);
  m_Txt->Owner()->SetActive(!isTicked);
  m_LineDone->SetActive(isTicked && hasNext);
  m_LineLock->SetActive(!isTicked && hasNext);
  if (!isDone) return;
  m_BgDone->SetLocalScale({0.6f, 0.6f, 1});
  Tween::Scale(m_BgDone.Get(), 1, 0.3f).Easing(Ease::BackOut);
}

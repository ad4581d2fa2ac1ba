/*
 * Draws one task as a row in one of three looks: open, collectable or past. Show sets every part
 * from the task's state, so the same view can be given another task at any time; clicks go to the
 * task itself or, for a claim, to the onClaim of the page.
 */
#include "game/events/event_task_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/events/event_piece.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventTaskView)

void EventTaskView::OnCreated() {
  // Show overwrites both once a bar is full, so the template's values are kept here to go back to.
  usualBar_ = fill->sprite;
  usualColor_ = progress->color;
  goBtn->onClick.Add(this, [this] { task_->GoJumpLogic(); });
  claim->onClick.Add(this, [this] { onClaim(*this); });
}

void EventTaskView::Show(Ref<EventMission> task) {
  task_ = std::move(task);
  const EEventMisState state = task_->state();
  const bool canCollect = state == EEventMisState::UnclaimedAni, isDone = state == EEventMisState::Complete,
             isLocked = state == EEventMisState::Locked || !task_->IsUnlockLevel();
  // Collecting outranks a lock: a task in UnclaimedAni whose level is still locked keeps its claim
  // button and isn't past.
  const bool isPast = isDone || (isLocked && !canCollect);
  open->SetActive(!canCollect && !isPast);
  waits->SetActive(canCollect);
  past->SetActive(isPast);
  goBtn->Owner()->SetActive(!canCollect && !isPast);
  claim->Owner()->SetActive(canCollect);
  complete->SetActive(isDone);
  lockBtn->Owner()->SetActive(isLocked && !canCollect && !isDone);
  des->SetText(task_->des());
  // Progress beyond the goal is cut: 7 of 5 reads 5/5 with a share of 1.
  const int needed = task_->Config().requireAmount, done = std::min(task_->progress(), needed);
  share->SetValue(float(done) / float(needed));
  const bool isFull = done >= needed;
  fill->sprite = isFull ? fullBar : usualBar_;
  progress->color = isFull ? fullColor : usualColor_;
  progress->SetText(Format("{0}/{1}", done, needed));
  count->SetActive(task_->Reward().Count() > 1);
  count->GetInChildren<Text>(true)->SetText(std::to_string(task_->Reward().Count()));
  ShowEventPiece(
      *icon, *rarity,
      task_->Reward().sourceConfig() ? task_->Reward().sourceConfig() : task_->Reward().propConfig());
}

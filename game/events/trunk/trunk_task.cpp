/*
 * Fills the view of one mission with its reward, its progress and the button that suits its state.
 * Show keeps the task, writes the widgets from it and leaves the choice between the open and the
 * complete look to ShowFound, which PlayUnlock uses as well before it starts its clip. The click
 * handlers are added in OnCreated and read task_ when a click comes, so one view can be given
 * another task later.
 */
#include "game/events/trunk/trunk_task.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/events/event_piece.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EngagementMissionView)

void EngagementMissionView::OnCreated() {
  for (const Ref<SceneObject>& look : {first, later})
    look->GetInChildren<QzButton>(true)->onClick.Add(this, [this] {
      if (task_ && onGo) onGo(task_);
    });
  m_LockLevelButton->onClick.Add(this, [this] {
    if (!tip_) tip_ = GameTipView::Create(m_LockLevelButton->Owner());
    if (!tip_) return;
    tip_->SetText(task_->GetLockDes());
    tip_->Show();
  });
}

void EngagementMissionView::Show(Ref<EventMission> task, bool isFound, bool isFirst) {
  task_ = std::move(task);
  const GameReward& find = task_->Reward();
  ShowEventPiece(*m_LoadableIcon, *cell, find.propConfig());
  m_RootCount->SetActive(!IsDressAsset(find.GetCategory()));
  m_TextCount->SetText(std::to_string(find.Count()));
  m_TextDes1->SetText(task_->des());
  // At least 1, so that the fill below isn't divided by zero. Progress beyond the need is cut: 7
  // of 5 reads "5/5" and fills the bar to 1.0.
  const int required = std::max(1, task_->Config().requireAmount),
            count = std::min(task_->progress(), required);
  m_ProgressText->SetText(Format("{0}/{1}", count, required));
  fill->Rect()->anchorMax.x = float(count) / float(required);
  // At most one of the three buttons is active: none once count reaches required, the lock alone
  // while the level is missing, and otherwise the one that isFirst chooses.
  const bool isOpen = count < required, isLocked = isOpen && !task_->IsUnlockLevel();
  m_LockLevelButton->Owner()->SetActive(isLocked);
  first->SetActive(isOpen && !isLocked && isFirst);
  later->SetActive(isOpen && !isLocked && !isFirst);
  ShowFound(isFound);
}

void EngagementMissionView::ShowFound(bool isFound) {
  m_RootNormal->SetActive(!isFound);
  m_RootComplete->SetActive(isFound);
  m_FrameGrey->SetActive(!isFound);
  m_FrameGreen->SetActive(isFound);
  constexpr float edge = 10, bar = 52;  // once it is done, its words have the bar's place, too
  RectTransform& words = *m_TextDes1->Owner()->Rect();
  words.SetOffsets({words.OffsetMin().x, isFound ? edge : bar}, words.OffsetMax());
}

float EngagementMissionView::PlayUnlock() {
  ShowFound(true);
  constexpr const char* unlock = "Engagement_MissionItem_unlock";
  Animator* const animator = Owner()->Get<Animator>();
  animator->Play(unlock);
  return animator->ClipLength(unlock);
}

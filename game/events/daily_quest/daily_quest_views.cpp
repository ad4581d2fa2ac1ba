/*
 * Fills the rows of the daily list from a task's state and progress, and the weekly rows from the
 * reward tables. OnCreated hooks up the buttons once and remembers the bar's usual look; each
 * later Show swaps the data that those handlers read. The tip is made at the first tap and then
 * kept.
 */
#include "game/events/daily_quest/daily_quest_views.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DailyQuestMissionView)
REGISTER_TYPE(DailyQuestWeeklyRewardView)

static void ShowTip(Ref<GameTipView>& tip, SceneObject& place, const std::string& text) {
  if (!tip) tip = GameTipView::Create(&place);
  if (!tip || text.empty()) return;
  tip->SetText(text);
  tip->Show();
}

void DailyQuestMissionView::OnCreated() {
  // SetProgressBar replaces both when the bar is full, so the usual look is kept to go back to.
  usualBar_ = progressBar->sprite;
  usualColor_ = progressOverlayText->color;
  for (const Ref<SceneObject>& look : {first, later})
    look->GetInChildren<QzButton>(true)->onClick.Add(this, [this] {
      if (task_ && onGo) onGo(task_);
    });
  lockButton->onClick.Add(this, [this] { ShowTip(tip_, *lockButton->Owner(), task_->GetLockDes()); });
}

void DailyQuestMissionView::Show(Ref<EventMission> task, bool isFirst) {
  task_ = std::move(task);
  // Done goes before locked, so exactly one of the mark, the lock and the two "Go" buttons is on.
  const bool isDone = DailyQuestModule::IsDone(*task_), isLocked = !isDone && !task_->IsUnlockLevel();
  // Progress can run past the goal: 5 of 3 shows as 3/3.
  const int required = task_->Config().requireAmount, count = std::min(task_->progress(), required);
  missionDescriptionText->SetText(task_->des());
  progressOverlayText->SetText(Format("{0}/{1}", isDone ? required : count, required));
  // The 1 keeps a required amount of 0 from dividing by zero.
  SetProgressBar(isDone ? 1 : float(count) / float(std::max(1, required)));
  completedIcon->SetActive(isDone);
  lockButton->Owner()->SetActive(isLocked);
  first->SetActive(!isDone && !isLocked && isFirst);
  later->SetActive(!isDone && !isLocked && !isFirst);
}

void DailyQuestMissionView::SetProgressBar(float share) {
  // The share is the bar's right end within its parent: 0.5 fills half.
  progressBar->Owner()->Rect()->anchorMax.x = std::min(1.0f, share);
  progressBar->sprite = share >= 1 ? fullBar : usualBar_;
  progressOverlayText->color = share >= 1 ? fullColor : usualColor_;
}

void DailyQuestWeeklyRewardView::OnCreated() {
  button->onClick.Add(this, [this] { ShowTip(tip_, *Owner(), name_); });
}

void DailyQuestWeeklyRewardView::Show(const DailyQuestConfig& sunday) {
  const DailyQuestModule& quests = GameEntry::GetModule<DailyQuestModule>();
  const RewardConfig& present = quests.PresentOfWeek(sunday);
  const IPropItemConfig* thing = GameEntry::GetModule<GamePropManager>().GetItemConfig(present.rewardId);
  // An unknown item gets no number, just like a piece to wear.
  const bool isCounted = thing && !IsDressAsset(thing->GetCategory());
  const float size = isCounted ? 0.68f : 1;  // above its number
  rewardView->_defaultScale = {size, size, 1};
  LoadIcon(*rewardView, thing);
  // With an empty name ShowTip stops before it shows anything.
  name_ = thing ? thing->GetName() : "";
  count->SetText(isCounted ? std::to_string(present.count) : "");
  dayText->SetText(GameMultilingualModule::GetLocalizationText("txt_DailyQuest_UI_Day", sunday.Day));
  completedIcon->SetActive(quests.IsTaken(sunday));
}

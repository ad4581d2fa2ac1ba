/*
 * Lets the player choose a pose and has her strike it at once. OnCreated ties each button to a
 * pose through the shuffled order_, and Choose follows that link, stores the movement in the
 * static chosen and calls onChanged. Begin and End both clear the choice, so whoever needs the
 * pose has to copy it before End. Missing and Remind serve the case that nothing is chosen yet.
 */
#include "game/events/contest/contest_select_pose_view.h"

#include <array>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_poses.h"
#include "game/services/vibration_module.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ContestSelectPoseItemView)
REGISTER_TYPE(ContestSelectPoseView)

void ContestSelectPoseItemView::Show(int number) {
  // The number is padded to two digits: 3 gives pictures/contest_pose_03.
  m_Icon->Show(Format("pictures/contest_pose_{0:00}", number));
}

void ContestSelectPoseItemView::SetOn(bool isOn) {
  off->SetActive(!isOn);
  m_Select->SetActive(isOn);
  tick->SetActive(isOn);
}

void ContestSelectPoseView::OnCreated() {
  buttons_ = Owner()->GetAllInChildren<ContestSelectPoseItemView>(true);
  std::vector<int> all;
  for (std::size_t i = 0; i < contestPoses.size(); ++i) all.push_back(int(i));
  // A permutation, so no pose appears twice: if order_ begins with 3, 0, the first button shows
  // contestPoses[3] and the second contestPoses[0]. It is drawn once for the life of the view.
  order_ = ListUtil::RandomSortList(all);
  for (std::size_t i = 0; i < buttons_.size() && i < order_.size(); ++i) {
    buttons_[i]->Show(contestPoses[std::size_t(order_[i])].number);
    buttons_[i]->Owner()->Get<QzButton>()->onClick.Add(this, [this, i] { Choose(i); });
  }
}

void ContestSelectPoseView::Reset() {
  chosen.clear();
  for (ContestSelectPoseItemView* item : buttons_) item->SetOn(false);
}

void ContestSelectPoseView::Begin(Ref<Role> her) {
  constexpr float aside = 1000, seconds = 0.3f;
  herself_ = std::move(her);
  Reset();
  if (herself_) herself_->Play("OOTD_standby", 0.25f);
  RectTransform& root = *m_MoveRoot->Rect();
  root.anchoredPosition.x = aside;
  Tween::MoveAnchoredX(m_MoveRoot.Get(), 0, seconds).Easing(Ease::CubicOut);
}

void ContestSelectPoseView::End() {
  Reset();
  if (herself_) herself_->Play("standby", 0.25f);
}

std::string ContestSelectPoseView::Missing() const {
  return chosen.empty() ? GameMultilingualModule::GetLocalizationText("txt_Contest_UI_DU_ToolTip")
                        : std::string();
}

// The question stands above the poses already.
void ContestSelectPoseView::Remind() {
  constexpr float larger = 1.14f, seconds = 0.5f;
  // An older tween would go on pulling at the scale that is set next.
  Tween::CancelAll(question.Get());
  question->SetLocalScale({larger, larger, 1});
  Tween::Scale(question.Get(), 1, seconds).Easing(Ease::BackOut);
}

void ContestSelectPoseView::Choose(std::size_t index) {
  const char* const pose = contestPoses[std::size_t(order_[index])].movement;
  // A second press on the same pose neither restarts her movement nor vibrates. chosen is set
  // before onChanged, so a listener that asks Missing gets the new answer.
  if (chosen == pose) return;
  chosen = pose;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
  for (std::size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->SetOn(i == index);
  if (herself_) herself_->Play(pose, 0.5f);
  if (onChanged) onChanged();
}

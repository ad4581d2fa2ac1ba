/*
 * Shows one studio as a house with window, name and roof colour, and passes taps on through
 * onVisit and onMoveIn, which must be set before she can tap. Show gives it a studio, or null for
 * one still to come; Refresh then sets locks, marks and height by the studio that is current.
 */
#include "game/decoration/panels/studio_item.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/room/studio_window.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoStudioItem)

void DecoStudioItem::OnCreated() {
  _onClick->onClick.Add<&DecoStudioItem::Tap>(this);
  // Refresh shows this button only at the current studio, so studio_ isn't null once that has run.
  _setMainButton->onClick.Add(this, [this] { onMoveIn(*studio_); });
}

void DecoStudioItem::Show(DecoStudio* studio, const std::string& picture) {
  studio_ = studio;
  picture_ = picture;
  ShowWindow();
  _name->SetText(studio ? studio->GetName()
                        : GameMultilingualModule::GetLocalizationText("txt_RoomDeco_MainView_CommingSoon"));
  Color::Parse(studio ? studio->row->baseColor : "#B9AEB8", roof->color);
}

void DecoStudioItem::ShowWindow() { window->Show(studio_, picture_); }

void DecoStudioItem::Refresh(const DecoStudio* current) {
  // A house without a studio is never the current one, even when current is null too.
  const bool isHere = studio_ && studio_ == current;
  // No studio counts as locked: it gets the padlock, but _lockState is for a real studio only.
  const bool isLocked = !studio_ || studio_->Status() == DecoUnlockStatus::Locked;
  _lockState->SetActive(studio_ && isLocked);
  padlock->SetActive(isLocked);
  _selection->SetActive(studio_ && studio_->IsMain());
  _setMainButton->Owner()->SetActive(isHere && !studio_->IsMain());
  _shadowMask->SetActive(isHere);
  constexpr float rest = 50, raised = 80;
  Tween::CancelAll(_root.Get());
  Tween::MoveAnchoredY(_root.Get(), isHere ? raised : rest, 0.2f).Easing(Ease::SineInOut);
}

void DecoStudioItem::Tap() {
  // An open studio is visited; a locked one and one still to come each answer with a tip of their
  // own.
  if (studio_ && studio_->Status() != DecoUnlockStatus::Locked) return onVisit(*studio_);
  const Ref<GameTipView> tip = GameTipView::Create(_root.Get());
  tip->SetText(GameMultilingualModule::GetLocalizationText(
      studio_ ? "txt_RoomDeco_MainView_Lock_Tips" : "txt_RoomDeco_MainView_CommingSoon_Tips"));
  tip->Show();
}

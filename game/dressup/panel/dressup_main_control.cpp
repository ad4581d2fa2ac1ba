/*
 * Runs a dressing from the order to its result. Dressup::Open waits until no other is under way,
 * opens the panel and awaits the task from Begin, which is fulfilled through end_. Begin stores
 * the order first, because the lists, the wish card and the menu are made from it. A kind chosen
 * in the menu comes back to Open, which fills the list, turns the camera and moves the sheet to
 * the height that the view leaves it. Preview and the step after the clothes use the same sheet
 * and camera, and go back through Open.
 */
#include "game/dressup/panel/dressup_main_control.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/space/camera_driver.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/characters/role/dressup_progress.h"
#include "game/characters/role/shoes_of_light.h"
#include "game/common/dressup_step.h"
#include "game/common/dressup_switches.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/global_event.h"
#include "game/core/device/input_module.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/dressup/panel/wish_card.h"
#include "game/ui/motion/game_ui_anim.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/game_multilingual_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DressupStep)
REGISTER_TYPE(DressupMainControl)

static DressupMainControl* Current() {
  return GameEntry::GetModule<UIManager>().GetUIByType<DressupMainControl>();
}

Task<DressupResult> Dressup::Open(DressupOrder order) {
  co_await Until([] { return !Current(); });  // one at a time: the panel belongs to whoever is dressed in it
  // Asked only after the wait, since she may have gone while somebody else was being dressed.
  if (!order.role) co_return {};
  const Ref<DressupMainControl> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<DressupMainControl>("ui/DressView");
  if (!view) co_return {};
  const DressupResult result = co_await view->Begin(std::move(order));
  co_return result;
}

std::vector<DressTag1> Dressup::BonusTags() {
  return Current() ? Current()->BonusTags() : std::vector<DressTag1>();
}

bool Dressup::SellsLocked() { return Current() && Current()->SellsLocked(); }

void Dressup::EndNow() {
  if (DressupMainControl* view = Current()) view->EndNow().Forget();
}

// The handlers are tied before there is an order. The menu asks hasPieces as soon as it is shown,
// so Begin must have made lists_ by then.
void DressupMainControl::OnCreated() {
  back->onClick.Add<&DressupMainControl::Leave>(this);
  roleView->onClick.Add(this, [this] { SetPreview(!isPreview_); });
  leavePreview->onClick.Add(this, [this] { SetPreview(false); });
  info->onClick.Add(this, [this] { order_.onInfo(); });
  ornament->onClick.Add<&DressupMainControl::SwitchOrnament>(this);
  submit->onClick.Add(this, [this] { Submit().Forget(); });
  menu->onChoose = [this](DressCategory category) { Open(category); };
  menu->hasPieces = [this](DressCategory category) { return lists_->Has(category); };
  list->onTap = [this](const DressupPiece& piece) { Tap(piece).Forget(); };
  list->onAction = [this](const DressupPiece& piece) { Improve(piece).Forget(); };
  list->isWorn = [this](const DressupPiece& piece) { return IsWorn(piece); };
  InputModule::ListenGesture<&DressupMainControl::Turn>(this);
  InputModule::ListenGesture<&DressupMainControl::LetGo>(this);
  // Both are placed again each time the camera has been, or they would stay behind while it moves.
  CameraDriver::OnPlaced().Add(this, [this] {
    if (!order_.role) return;
    if (order_.showsTurning) PlaceBefore(0, *arrows);
    PlaceBefore(glitterHeight_, *glitter);
  });
}

void DressupMainControl::OnDestroyed() {
  // The preview has told others to hide, and they would stay hidden if the panel went away in the
  // middle of it.
  if (isPreview_) GlobalEvent::DispatchEvent(UIAnimEvent::Show);
  InputModule::UnListenGesture<&DressupMainControl::Turn>(this);
  InputModule::UnListenGesture<&DressupMainControl::LetGo>(this);
  // Whoever awaits the result would wait for ever if the panel were destroyed before its end, so
  // they get an empty one. After a regular end the source is done and is left alone.
  if (!end_.IsDone()) end_.Succeed(DressupResult());
  UIPanel::OnDestroyed();
}

Task<DressupResult> DressupMainControl::Begin(DressupOrder order) {
  order_ = std::move(order);
  if (!order_.mode.empty()) sceneLocation += "_" + order_.mode;
  lists_ = std::make_unique<DressupLists>(order_);
  if (!order_.isHerself) own_ = order_.role->Look().Ids();
  // What the order has put on her is to count, so it is taken out of what she came with: a look of
  // a, b and c with b in worn leaves a and c. For who dresses herself own_ stays empty.
  std::erase_if(own_, [this](const std::string& id) { return std::ranges::count(order_.worn, id) > 0; });
  GameStateMgr::Instance().ChangeState(GameStateType::Dressup);
  title->SetText(order_.title);
  info->Owner()->SetActive(!order_.isHerself);
  ownTitle->SetActive(order_.isHerself);
  if (order_.isHerself) LabelSubmit("txt_CollectionUnlockPop_Save");
  kind->SetActive(order_.onInfo != nullptr);
  note->SetActive(!order_.note.empty());
  note->GetInChildren<Text>(true)->SetText(order_.note);
  // The click handler calls onInfo without asking whether there is one, so the button must be dead
  // without it.
  info->SetInteractable(order_.onInfo != nullptr);
  // She stays with her first ones.
  if (order_.hidesBack || !NewFTUESaveData::IsOpen(EFtueStageType::DressUp_BackButtonDisplay)) {
    back->Owner()->SetActive(false);
    info->Owner()->Rect()->anchoredPosition.x = back->Owner()->Rect()->anchoredPosition.x;
  }
  wishCard->onExplain = [this](const std::string& text) { Explain(text); };
  wishCard->Show(order_);
  menu->Show(order_.isHerself);
  order_.role->onChanged.Add<&DressupMainControl::OnChanged>(this);
  DressupProgress::StartListen(order_.role.Get());
  Stage::Current()->Look("dressing");
  arrows->SetActive(order_.showsTurning);
  PointAtInfo();
  // The role reports only changes from now on; the look that she starts with has to be taken in by
  // hand.
  OnChanged();
  if (order_.interactor) {
    roleView->Owner()->SetActive(!order_.interactor->HidesPreview());
    order_.interactor->OnShowed();
    Tween::After(Owner(), Stage::Current()->eye->driver->blendSeconds,
                 [this] { order_.interactor->OnShowEnded(); });
  }
  AddStep();
  // Begin is no coroutine: all of the above has run when the caller gets the task, which then
  // stays open until end_ is fulfilled.
  return end_.Task();
}

void DressupMainControl::LabelSubmit(std::string key) {
  GameMultilingualView& label = *submit->label->Owner()->Get<GameMultilingualView>();
  label.key = std::move(key);
  label.OnLocalize();
}

// ---- the step after the clothes

void DressupMainControl::AddStep() {
  if (!order_.step.empty()) step_ = Instantiate<DressupStep>(order_.step, stepPlace.Get());
  if (!step_) return;
  LabelSubmit("txt_DressUp_Next");
  stepPlace->SetActive(false);
  note->SetActive(true);
  ShowStepNumber();
  step_->onChanged = [this] { OnChanged(); };
  if (order_.beginsWithStep) SetStep(true);
}

void DressupMainControl::ShowStepNumber() {
  // The clothes count as the step before this one: with place 2 of 2 the note says 1/2 over the
  // clothes and 2/2 in the step.
  note->GetInChildren<Text>(true)->SetText(
      Format("{0}/{1}", isInStep_ ? step_->place : step_->place - 1, step_->steps));
}

void DressupMainControl::SetStep(bool isInStep) {
  // Set before all else, because ShowStepNumber and LookAtHer read it.
  isInStep_ = isInStep;
  ShowStepNumber();
  stepPlace->SetActive(isInStep);
  sideButtons->SetActive(!isInStep);
  if (isInStep) {
    wishCard->Owner()->SetActive(false);
    menu->Choose(DressCategory::None);
    step_->Begin(order_.role);
  } else {
    wishCard->Owner()->SetActive(!order_.requirements.empty() || !order_.bonusTags.empty());
    step_->End();
  }
  FaceFront();
  // The menu reports only a new choice, and on the way back nothing is chosen at all, so the sheet
  // and the camera are brought up to date here.
  Open(DressCategory::None);
  OnChanged();
}

// ---- the sheet and the view

void DressupMainControl::FaceFront() {
  if (!order_.role || GameDebugDressup::DisableResetRole) return;
  // Forgotten together with the turn, or the next drag would jump back to the old angle.
  turned_ = 0;
  Tween::Rotate(order_.role->Owner(), {0, 0, 0}, 0.4f).Easing(Ease::SineInOut);
}

// With a list open the camera stays near what she has put on last; without one it shows all of her.
void DressupMainControl::LookAtHer() {
  if (isInStep_) return Stage::Current()->Look(step_->view);
  if (menu->Chosen() == DressCategory::None) looksFor_ = DressCategory::None;
  const std::string& view = DressupMenu::KindOf(looksFor_).view;
  Stage::Current()->Look(menu->Chosen() == DressCategory::None ? "dressing"
                         : view.empty()                        ? "dressingOpen"
                                                               : view);
}

void DressupMainControl::LookFor(DressCategory category) {
  // The exchange stores the new kind and compares the old one: a second piece of the same kind
  // moves neither the camera nor her.
  if (std::exchange(looksFor_, category) == category) return;
  LookAtHer();
  FaceFront();
}

void DressupMainControl::Open(DressCategory category) {
  const bool isOpen = category != DressCategory::None;
  // Who turns from her shoes to another kind sees all of her again.
  if (DressupMenu::KindOf(category).view != DressupMenu::KindOf(looksFor_).view)
    looksFor_ = DressCategory::None;
  list->Owner()->SetActive(isOpen);
  if (order_.role) ShoesOfLight::HideFrom(*order_.role);
  if (isOpen) {
    // The sections only point to pieces that lists_ owns, so lists_ must live as long as the list
    // shows them.
    const DressupLists::Sections sections = lists_->Of(category);
    list->ShowSections(sections);
    if (GameDebugDressup::ScrollToSelected) list->MoveToWorn();
    if (order_.pulsesWishes) wishCard->Pulse(sections);
  }
  ShowOrnamentSwitch();
  // Comes before the sheet moves, because the sheet's new height is read from the view that is
  // chosen here.
  LookAtHer();
  // Whoever changes kinds quickly would otherwise have two tweens setting the height against each
  // other. The new one starts from the height reached so far.
  Tween::CancelAll(sheet->Owner());
  Tween::Value(sheet->Owner(), sheet->Height(), Stage::Current()->eye->View()->Covered(), 0.32f,
               [this](float height) { sheet->SetHeight(height); })
      .Easing(Ease::CubicOut)
      .OnDone([this, isOpen] {  // now all that she can see is there
        if (isOpen && order_.pulsesWishes) list->PulseSigns(order_);
      });
}

void DressupMainControl::SwitchOrnament() {
  const DressCategory kind = menu->Chosen();
  const bool isShown = order_.role && order_.role->ShowsOrnament(kind).value_or(false);
  SendUIInteraction("Button",
                    std::string(kind == DressCategory::Dress ? "fantasy_wing_" : "fantasy_hair_accessory_") +
                        (isShown ? "on" : "off"),
                    "click", AnalyticsKey::SceneLocation());
  if (order_.role) order_.role->ShowOrnament(kind, !isShown);
  ShowOrnamentSwitch();
}

void DressupMainControl::ShowOrnamentSwitch() {
  const DressCategory kind = menu->Chosen();
  const bool isOpen = kind == DressCategory::Dress || kind == DressCategory::HairStyle;
  // There are three answers: none means that there is nothing to switch and hides the button,
  // while true and false both show it and differ in the mark.
  const std::optional<bool> isShown = isOpen && order_.role ? order_.role->ShowsOrnament(kind) : std::nullopt;
  ornament->Owner()->SetActive(isShown.has_value());
  ornamentOn->SetActive(isShown.value_or(false));
}

void DressupMainControl::SetPreview(bool isPreview) {
  // Hide and Show have to stay in pairs for those who listen, so a repeated call must not send
  // either again.
  if (isPreview_ == isPreview) return;
  isPreview_ = isPreview;
  constexpr float seconds = 0.22f;
  GlobalEvent::DispatchEvent(isPreview ? UIAnimEvent::Hide : UIAnimEvent::Show);
  Tween::Fade(controls.Get(), isPreview ? 0 : 1, seconds);
  // Faded controls are still in place and would go on taking taps.
  controls->Get<CanvasGroup>()->blocksInput = !isPreview;
  leavePreview->Owner()->SetActive(isPreview);
  if (isPreview) {
    Stage::Current()->Look("preview");
  } else {
    Open(menu->Chosen());
    FaceFront();
  }
  // Must follow Open, which cancels all tweens of the sheet: the other way round it would not come
  // back up after the preview.
  Tween::MoveAnchoredY(sheet->Owner(), isPreview ? -sheet->Height() : 0, seconds);
  if (order_.role) order_.role->Play("standby");
}

// An offer that she tries on meanwhile has the same stage, and its own fingers.
static bool IsTryingOn() { return Stage::Current()->LooksAt().starts_with("tryOn"); }

void DressupMainControl::Turn(const FGDragGesture& drag) {
  if (IsTryingOn() || drag.Phase != GestureContinuousPhase::Updated || drag.IsUpright()) return;
  if (!order_.role || isSubmitting_) return;
  // A drag over the whole width turns her by 260 degrees, over a quarter by 65, whatever the
  // resolution.
  turned_ += drag.DeltaMove.x / Screen::Size().x * 260;
  arrows->SetActive(false);  // she knows how
  // She may still be turning to the front, and that tween would pull against the finger.
  Tween::CancelAll(order_.role->Owner());
  order_.role->Owner()->SetLocalRotation(Quaternion::Euler({0, turned_, 0}));
}

void DressupMainControl::LetGo(const FGTapGesture&) {
  if (IsTryingOn()) return;
  // The first tap only leaves the preview, and the list that was open before is open again; the
  // next one closes it.
  if (isPreview_) return SetPreview(false);
  if (!isSubmitting_) menu->Choose(DressCategory::None);
}

bool DressupMainControl::OnBackButtonPress() {
  if (isPreview_)
    SetPreview(false);
  else
    Leave();
  return true;
}

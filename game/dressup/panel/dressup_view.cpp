/*
 * Runs the dress-up panel for one order, from opening to result. Dressup::Open() hands the order
 * to Begin(), which sets up the lists, the card, the menu and the stage and returns the task of
 * end_; End() completes it with what she wears. A tap in the list goes through Tap() to the role,
 * and the role's onChanged brings OnChanged(), which refreshes the card, the list and the submit
 * button. Submit(), EndNow(), Leave() and GoForPrize() lead to End(). Waiting coroutines hold a
 * reference to the panel, and isSubmitting_ keeps taps, turns and reminders out while the look is
 * being settled.
 */
#include "game/dressup/panel/dressup_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/draw/model_file.h"
#include "engine/draw/sprites.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/space/camera_driver.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/dressup_progress.h"
#include "game/characters/role/role_colours.h"
#include "game/characters/role/shoes_of_light.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup_switches.h"
#include "game/common/guides.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/stage/stage.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/tip_analytics.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/global_event.h"
#include "game/core/device/input_module.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/multilingual_module.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/panel/bought_piece.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/dressup/panel/wish_card.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/motion/game_ui_anim.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/game_multilingual_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DressupView)

Task<DressupResult> Dressup::Open(DressupOrder order) {
  const Ref<DressupView> view = co_await GameEntry::UIManager().OpenUI<DressupView>("ui/DressView");
  if (!view) co_return {};
  const DressupResult result = co_await view->Begin(std::move(order));
  co_return result;
}

// Does nothing while the panel isn't open. The ending runs on by itself; nobody waits for it here.
void Dressup::EndNow() {
  if (const Ref<DressupView> view = GameEntry::UIManager().GetUIByType<DressupView>())
    view->EndNow().Forget();
}

static MorphyType ShapeOf(std::string_view id) {
  return id == "body_shape_0002" ? MorphyType::Fat : MorphyType::Normal;
}

// The callbacks read order_ and lists_ only when they are called. Both are filled in Begin(), so
// the panel must not be used before that.
void DressupView::OnCreated() {
  back->onClick.Add(this, [this] {
    GameAnalytics::Parameters mission;
    // The uuid is sent only when there is one. OnBackButtonPress() goes straight to Leave() and
    // sends no such event.
    if (const std::string& id = MissionAttempt::Current().uuid; !id.empty()) mission["mission_id"] = id;
    SendUIInteraction("button", "backButton", "click", AnalyticsKey::SceneLocation(), mission);
    Leave();
  });
  roleView->onClick.Add(this, [this] { SetPreview(!isPreview_); });
  leavePreview->onClick.Add(this, [this] { SetPreview(false); });
  info->onClick.Add(this, [this] { order_.onInfo(); });
  ornament->onClick.Add<&DressupView::SwitchOrnament>(this);
  submit->onClick.Add(this, [this] { Submit().Forget(); });
  menu->onChoose = [this](DressCategory category) { Open(category); };
  menu->hasPieces = [this](DressCategory category) { return lists_->Has(category); };
  list->onTap = [this](const DressupPiece& piece) { Tap(piece).Forget(); };
  list->onAction = [this](const DressupPiece& piece) { Improve(piece).Forget(); };
  list->isWorn = [this](const DressupPiece& piece) {
    if (!order_.role) return false;
    return piece.dress->clothesType == DressCategory::BodyShape
               ? order_.role->Shape() == ShapeOf(piece.dress->id)
               : order_.role->Look().Has(piece.dress->id);
  };
  // Both gestures are given back in OnDestroyed(); the panel must not be called by them once it is
  // gone.
  InputModule::ListenGesture<&DressupView::Turn>(this);
  InputModule::ListenGesture<&DressupView::LetGo>(this);
  // The arrows lie on the screen while she stands in the world, so each placing of the camera
  // moves them to her feet again.
  CameraDriver::OnPlaced().Add(this, [this] {
    if (order_.showsTurning && order_.role) PlaceAtHerFeet(*arrows);
  });
}

void DressupView::OnDestroyed() {
  // A panel destroyed during the preview must undo its Hide event, which otherwise only
  // SetPreview(false) does.
  if (isPreview_) GlobalEvent::DispatchEvent(UIAnimEvent::Show);
  InputModule::UnListenGesture<&DressupView::Turn>(this);
  InputModule::UnListenGesture<&DressupView::LetGo>(this);
  // Open() still waits for this task. When the panel goes without End(), a default result sets it
  // free.
  if (!end_.IsDone()) end_.Succeed(DressupResult());
  UIPanel::OnDestroyed();
}

Task<DressupResult> DressupView::Begin(DressupOrder order) {
  order_ = std::move(order);
  // Built after the order has been moved in and before menu->Show(), whose kinds depend on
  // hasPieces and so on these lists.
  lists_ = std::make_unique<DressupLists>(order_);
  // What a client comes with doesn't count as put on. With a look of a and b and order_.worn
  // holding b, own_ ends up as a, and Worn() returns b. For herself own_ isn't filled here.
  if (!order_.isHerself) own_ = order_.role->Look().Ids();
  std::erase_if(own_, [this](const std::string& id) { return std::ranges::count(order_.worn, id) > 0; });
  GameStateMgr::Instance().ChangeState(GameStateType::Dressup);
  title->SetText(order_.title);
  if (order_.isHerself) {
    GameMultilingualView& label = *submit->label->Owner()->Get<GameMultilingualView>();
    label.key = "txt_CollectionUnlockPop_Save";
    label.OnLocalize();
  }
  kind->SetActive(order_.onInfo != nullptr);
  info->SetInteractable(order_.onInfo != nullptr);
  if (!NewFTUESaveData::IsOpen(EFtueStageType::DressUp_BackButtonDisplay)) {  // she stays with her first ones
    back->Owner()->SetActive(false);
    // The info button moves into the gap that the hidden back button leaves.
    info->Owner()->Rect()->anchoredPosition.x = back->Owner()->Rect()->anchoredPosition.x;
  }
  wishCard->onExplain = [this](const std::string& text) { Explain(text); };
  // Must come before OnChanged() below, which asks the card for open wishes.
  wishCard->Show(order_);
  menu->Show(order_.isHerself);
  order_.role->onChanged.Add<&DressupView::OnChanged>(this);
  DressupProgress::StartListen(order_.role.Get());
  Stage::Current()->Look("dressing");
  arrows->SetActive(order_.showsTurning);
  PointAtInfo();
  // Called once by hand: adding the listener changes nothing in her look, yet button, list and
  // card must fit it from the start.
  OnChanged();
  if (order_.interactor) {
    roleView->Owner()->SetActive(!order_.interactor->HidesPreview());
    order_.interactor->OnShowed();
    // OnShowEnded() is put off for as long as the camera blends, so the interactor hears of it
    // about when the camera has arrived.
    Tween::After(Owner(), Stage::Current()->eye->driver->blendSeconds,
                 [this] { order_.interactor->OnShowEnded(); });
  }
  return end_.Task();
}

// ---- what she wears

std::vector<const PropItemConfig_Dress*> DressupView::Worn() const {
  // Wishes, payment and the result are based on this list, so own_ decides what counts in them.
  std::vector<const PropItemConfig_Dress*> worn;
  if (!order_.role) return worn;
  for (const std::string& id : order_.role->Look().Ids())
    if (std::ranges::find(own_, id) == own_.end()) worn.push_back(FindDress(id));
  return worn;
}

// Reads the look and the bag anew on each call. Submit() relies on that when it asks before and
// after the offers.
std::vector<std::string> DressupView::Unpaid() const {
  std::vector<std::string> unpaid;
  if (GameDebugDressup::SortByID) return unpaid;  // testers wear what they like
  for (const PropItemConfig_Dress* worn : Worn())
    if (!GameEntry::PropManager().GetItemBagData(worn->id)->IsGained()) unpaid.push_back(worn->id);
  return unpaid;
}

// Or the one of the shop that is most like her own.
static std::string HairColorOf(const Role& role) {
  const Color hair = RoleColours(role.Person(), role.Look()).Face().hair;
  std::string nearest;
  float least = INFINITY;
  for (const PropBagData* piece : GameEntry::PropManager().GetDressBagData(DressCategory::HairColor)) {
    Color color;
    if (!ParseText(piece->dress->paint, color)) continue;
    // The distance between two colours as points in red, green and blue. For hair of 0.5, 0.3, 0.2
    // a paint of 0.5, 0.3, 0.3 is 0.1 apart and one of 0.8, 0.3, 0.2 is 0.3 apart, so the first
    // wins.
    const float apart = std::hypot(color.r - hair.r, color.g - hair.g, color.b - hair.b);
    // On a tie the earlier piece stays. If no paint can be read, the id returned is empty.
    if (apart >= least) continue;
    least = apart;
    nearest = piece->ConfigId();
  }
  return nearest;
}

void DressupView::OnChanged() {
  wishCard->Follow(Worn());
  list->hairColor = HairColorOf(*order_.role);
  list->Refresh();
  // A new look gets its own reminder, after another 5 idle seconds.
  isReminded_ = false;
  idle_ = 0;
  ShowOrnamentSwitch();
  const bool isReady = Missing().empty();
  // It also answers while it is pale: then it says what is missing.
  submit->frame->sprite = Sprites::Find(isReady ? "ui/button_main" : "ui/button_off");
  submit->label->color = isReady ? readyColor : waitingColor;
}

// Empty means ready to submit; OnChanged(), Submit() and RemindHer() use it that way. Open wishes
// come before uncovered parts, and with lower and shoes both uncovered only the text for lower is
// given.
std::string DressupView::Missing() const {
  if (const std::optional<std::size_t> wish = wishCard->FirstOpen()) return order_.requirements[*wish].Tip();
  const DressedParts covered = order_.role->Covered();
  if (covered.upper && covered.lower && covered.shoes) return {};
  return GameMultilingualModule::GetLocalizationText(!covered.upper && !covered.lower
                                                         ? "txt_NPC_DressUp_ToolTip_002"
                                                     : !covered.upper ? "txt_NPC_DressUp_ToolTip_006"
                                                     : !covered.lower ? "txt_NPC_DressUp_ToolTip_004"
                                                                      : "txt_NPC_DressUp_ToolTip_003");
}

void Dressup::FlashWishes() {
  if (const DressupView* view = GameEntry::UIManager().GetUIByType<DressupView>()) view->wishCard->Flash();
}

void DressupView::ShowMissing() {
  constexpr float seconds = 3;
  const DressedParts covered = order_.role->Covered();
  const bool isBarefoot = wishCard->AreAllMet() && covered.upper && covered.lower;
  // Takes two calls in a row with wishes met and upper and lower covered: the first sets
  // wasBarefoot_, the second points.
  if (std::exchange(wasBarefoot_, isBarefoot) && isBarefoot) PointAtHerFeet();
  submitTipText->SetText(Missing());
  submitTip->Show(seconds);
  if (order_.lightsWishes) wishCard->SetLights(true);
  Tween::After(wishCard->Owner(), seconds, [this] { wishCard->SetLights(false); });
  isReminded_ = true;
  // Without a mission id nothing is logged.
  if (const MissionAttempt& attempt = MissionAttempt::Current(); !attempt.id.empty())
    GameAnalytics::LogEvent("submit_error", {{"submit_error_message", submitTipText->text},
                                             {"location_source", AnalyticsKey::SceneLocation()},
                                             {"mission_uuid", attempt.uuid},
                                             {"mission_id", attempt.id}});
}

void DressupView::Tell(const std::string& textKey) {
  Explain(GameMultilingualModule::GetLocalizationText(textKey));
  SendTipShown(textKey);
}

void DressupView::Explain(const std::string& text) {
  constexpr float seconds = 2;
  purchaseTipText->SetText(text);
  purchaseTip->Show(seconds);
}

// Once in a player's life, when a client comes back after a lost attempt.
void DressupView::PointAtInfo() {
  constexpr float waitSeconds = 0.6f, readSeconds = 4;
  StorageManager& storage = GameEntry::StorageManager();
  if (!order_.hasFailed || Guides::IsRunning() || storage.StorageData().dressupData->hasShowMissionTip)
    return;
  storage.Edit().dressupData->hasShowMissionTip = true;
  Tween::After(infoTip->Owner(), waitSeconds, [this] { infoTip->Show(readSeconds); });
}

void DressupView::PointAtHerFeet() {
  // The order counts: choosing None can call Open(), which hides the shoes of light, so they are
  // shown only afterwards.
  menu->Choose(DressCategory::None);
  if (order_.role) ShoesOfLight::ShowOn(*order_.role);
}

void DressupView::PlaceAtHerFeet(SceneObject& thing) const {
  const Vector3 feet = Camera::Main()->WorldToScreen(order_.role->Owner()->Position());
  thing.SetPosition({feet.x, feet.y, 0});
}

void DressupView::OnUpdate() {
  idle_ = Input::AnyTouch() ? 0 : idle_ + FrameClock::Current().delta;
  RemindHer();
}

// Once after each change, when she doesn't know how to go on.
void DressupView::RemindHer() {
  constexpr float patience = 5;
  if (idle_ < patience || isReminded_ || isPreview_ || isSubmitting_ || end_.IsDone() || !order_.role) return;
  // Once she wears something that counts, a running guide no longer holds the reminder back.
  if (Worn().empty() && Guides::IsRunning()) return;  // it says what to do
  // Neither case sets isReminded_, so the reminder can still come later for the same look.
  if (GameEntry::UIManager().HasPopup() || Missing().empty()) return;
  ShowMissing();
}

// False also when she has chosen something else meanwhile.
Task<bool> DressupView::PutOn(Ref<Role> role, std::string id) {
  const bool isWorn = co_await role->Wear({id});
  const PropItemConfig_Dress* dress = FindDress(id);
  // The tip is only for a model that isn't prepared yet. When she has merely chosen something
  // else, and that model is there, nothing is said.
  if (!isWorn && dress && HasModel(dress->clothesType) && GameAssetLogic::Instance().IsRunning() &&
      !AssetManager::IsAssetPrepared("models/" + id))
    Tell("txt_Addressable_Tooltip_002");
  co_return isWorn;
}

Task<> DressupView::Tap(const DressupPiece& piece) {
  if (isSubmitting_ || !order_.role) co_return;
  // Copies, because piece is a reference and waits follow; of the tapped piece only these are used
  // after the first wait.
  const Ref<Role> role = order_.role;
  const std::string id = piece.dress->id;
  const DressCategory category = piece.dress->clothesType;
  GameEntry::WardrobeModule().RemoveNew(id);
  list->Reveal(piece);
  if (category == DressCategory::BodyShape) {  // a second tap brings back her own
    const MorphyType shape = ShapeOf(id);
    // Her own shape is the saved morphyType. Shapes return here, before any question of owning or
    // paying.
    co_return co_await role->SetShape(role->Shape() == shape ? AvatarDressData::Load().morphyType : shape);
  }
  if (role->Look().Has(id)) {
    co_await role->TakeOff({id});
    co_return;
  }
  if (!piece.giver.empty() && !piece.IsOwned()) co_return co_await GoForPrize(id);
  if (!piece.IsOwned()) {  // she tries on one unpaid thing at a time
    ++MissionAttempt::Current().triedPieces;
    std::vector<std::string> unpaid = Unpaid();
    // The tapped kind is spared, since the new piece takes that place; unpaid pieces of other
    // kinds come off first.
    std::erase_if(unpaid,
                  [category](const std::string& worn) { return FindDress(worn)->clothesType == category; });
    if (!unpaid.empty()) {
      Tell("txt_DressUp_OneAtATime");
      co_await role->TakeOff(unpaid);
    }
  }
  if (!co_await PutOn(role, id) || IsDying() || !role) co_return;
  // Camera and facing move only when the kind changes, so trying several dresses in a row keeps
  // the angle the player has turned her to.
  const DressCategory before = std::exchange(looksFor_, category);
  if (before != category) LookAtHer();
  if (before != category) FaceFront();
  role->Play(DressupMenu::KindOf(category).pose);
}

void DressupView::FaceFront() {
  if (!order_.role || GameDebugDressup::DisableResetRole) return;
  // Turn() adds to this angle; reset together with the tween, it lets the next drag start from the
  // front.
  turned_ = 0;
  Tween::Rotate(order_.role->Owner(), {0, 0, 0}, 0.4f).Easing(Ease::SineInOut);
}

// With a list open the camera stays near what she has put on last; without one it shows all of her.
void DressupView::LookAtHer() {
  // With nothing chosen the last kind is forgotten, so the next piece counts as a new kind in
  // Tap() and moves the camera.
  if (menu->Chosen() == DressCategory::None) looksFor_ = DressCategory::None;
  const std::string& view = DressupMenu::KindOf(looksFor_).view;
  // Without a list the whole of her is shown; with one, a kind that has no view of its own falls
  // back to "dressingOpen".
  Stage::Current()->Look(menu->Chosen() == DressCategory::None ? "dressing"
                         : view.empty()                        ? "dressingOpen"
                                                               : view);
}

// Another client gives it: the player may go there first, and finds this look as it was.
Task<> DressupView::GoForPrize(std::string id) {
  // If onPrize() returns false or the panel has gone meanwhile, nothing ends. Otherwise prize_ is
  // set first, because End() copies it into the result.
  const Ref<DressupView> self = this;
  SendUIInteraction("button", "locked_item", "requiredClick", AnalyticsKey::SceneLocation(),
                    {{"mission_id", MissionAttempt::Current().id}});
  if (!co_await order_.onPrize(id) || !self) co_return;
  prize_ = id;
  End(false);
}

// What she wears is bought when it isn't hers yet, else it gets its next star.
Task<> DressupView::Improve(const DressupPiece& piece) {
  const Ref<DressupView> self = this;
  if (isImproving_ || isSubmitting_) co_return;
  if (const std::string refusal = order_.interactor ? order_.interactor->RefusesToSell() : "";
      !refusal.empty())
    co_return Tell(refusal);
  // Keeps a second tap out until the offer or the star-up is over. It is a member, so it is
  // cleared only after the check of self.
  isImproving_ = true;
  const bool isBought = !piece.IsOwned() && co_await PieceOffer::Ask(piece.dress->id);
  if (!isBought && piece.IsOwned()) co_await StarUp::Open(*piece.bag);
  if (!self) co_return;
  isImproving_ = false;
  list->Refresh();
  if (!isBought) co_return;
  co_await Until([] { return !GameEntry::UIManager().HasPopup(); });  // it lies over the cells
  if (self) co_await FlyIntoCell(Owner(), list->CellOf(piece));
}

// ---- the sheet and the view

void DressupView::Open(DressCategory category) {
  const bool isOpen = category != DressCategory::None;
  list->Owner()->SetActive(isOpen);
  if (order_.role) ShoesOfLight::HideFrom(*order_.role);
  if (isOpen) {
    const DressupLists::Sections sections = lists_->Of(category);
    list->ShowSections(sections);
    if (GameDebugDressup::ScrollToSelected) list->MoveToWorn();
    if (order_.pulsesWishes) wishCard->Pulse(sections);
    if (order_.pulsesWishes) list->PulseSigns(order_);
  }
  ShowOrnamentSwitch();
  LookAtHer();
  // A quick second choice finds the sheet still moving; the old tween must stop, or both would set
  // the height.
  Tween::CancelAll(sheet->Owner());
  // Runs from the present height to what the view covers, which is asked after LookAtHer() has
  // picked that view.
  Tween::Value(sheet->Owner(), sheet->Height(), Stage::Current()->eye->View()->Covered(), 0.32f,
               [this](float height) { sheet->SetHeight(height); })
      .Easing(Ease::CubicOut);
}

void DressupView::SwitchOrnament() {
  const DressCategory kind = menu->Chosen();
  // Read before the switch, so the event names the state until now: tapped while the wings show,
  // it sends "fantasy_wing_on", and then they are hidden.
  const bool isShown = order_.role && order_.role->ShowsOrnament(kind).value_or(false);
  SendUIInteraction("Button",
                    std::string(kind == DressCategory::Dress ? "fantasy_wing_" : "fantasy_hair_accessory_") +
                        (isShown ? "on" : "off"),
                    "click", AnalyticsKey::SceneLocation());
  if (order_.role) order_.role->ShowOrnament(kind, !isShown);
  ShowOrnamentSwitch();
}

void DressupView::ShowOrnamentSwitch() {
  const DressCategory kind = menu->Chosen();
  const bool isOpen = kind == DressCategory::Dress || kind == DressCategory::HairStyle;
  // No value hides the switch, false shows it switched off and true shows it on. Kinds other than
  // Dress and HairStyle give no value.
  const std::optional<bool> isShown = isOpen && order_.role ? order_.role->ShowsOrnament(kind) : std::nullopt;
  ornament->Owner()->SetActive(isShown.has_value());
  ornamentOn->SetActive(isShown.value_or(false));
}

void DressupView::SetPreview(bool isPreview) {
  if (isPreview_ == isPreview) return;
  isPreview_ = isPreview;
  constexpr float seconds = 0.22f;
  GlobalEvent::DispatchEvent(isPreview ? UIAnimEvent::Hide : UIAnimEvent::Show);
  Tween::Fade(controls.Get(), isPreview ? 0 : 1, seconds);
  // Faded to 0, the controls are still active, so their input is switched off as well;
  // leavePreview then leads back.
  controls->Get<CanvasGroup>()->blocksInput = !isPreview;
  leavePreview->Owner()->SetActive(isPreview);
  if (isPreview) {
    Stage::Current()->Look("preview");
  } else {
    // Brings back the sheet's height and the camera for the kind that stayed chosen during the
    // preview.
    Open(menu->Chosen());
    FaceFront();
  }
  Tween::MoveAnchoredY(sheet->Owner(), isPreview ? -sheet->Height() : 0, seconds);
  if (order_.role) order_.role->Play("standby");
}

// An offer that she tries on meanwhile has the same stage, and its own fingers.
static bool IsTryingOn() { return Stage::Current()->LooksAt().starts_with("tryOn"); }

void DressupView::Turn(const FGDragGesture& drag) {
  if (IsTryingOn() || drag.Phase != GestureContinuousPhase::Updated || drag.IsUpright()) return;
  if (!order_.role || isSubmitting_) return;
  // A drag across the whole screen turns her by 260 degrees, across half of it by 130. The sum
  // stays in turned_, so the next drag goes on from there.
  turned_ += drag.DeltaMove.x / Screen::Size().x * 260;
  // Stops a turn to the front that is still running; it would go on changing the rotation set
  // below.
  Tween::CancelAll(order_.role->Owner());
  order_.role->Owner()->SetLocalRotation(Quaternion::Euler({0, turned_, 0}));
}

void DressupView::LetGo(const FGTapGesture&) {
  if (IsTryingOn()) return;
  // One tap does one thing: in the preview it only ends that and leaves the chosen kind alone.
  if (isPreview_) return SetPreview(false);
  if (!isSubmitting_) menu->Choose(DressCategory::None);
}

bool DressupView::OnBackButtonPress() {
  if (isPreview_)
    SetPreview(false);
  else
    Leave();
  return true;
}

// ---- the end

Task<> DressupView::Submit() {
  const Ref<DressupView> self = this;
  if (isSubmitting_ || !order_.role) co_return;
  const bool isComplete = Missing().empty();
  if (order_.onSubmit) order_.onSubmit(isComplete);
  if (!isComplete) co_return ShowMissing();
  // Set only after the checks above, so an incomplete try leaves her free to dress on at once.
  isSubmitting_ = true;
  order_.role->StopDressing();
  const std::vector<std::string> unpaid = Unpaid();
  if (unpaid.size() == 1) co_await PieceOffer::Ask(unpaid.front(), true);
  if (unpaid.size() > 1) co_await PieceOffer::AskAll(unpaid);
  if (!self || !order_.role) co_return;
  // What is still unpaid after the offers was refused. It comes off, and the panel stays open
  // instead of ending.
  const std::vector<std::string> refused = Unpaid();
  co_await order_.role->TakeOff(refused);
  if (refused.empty() && BeforeSubmit::current) co_await std::function(BeforeSubmit::current)();
  if (!self) co_return;
  isSubmitting_ = false;
  if (refused.empty()) End(true);
}

// The time is up, whatever she is doing.
Task<> DressupView::EndNow() {
  if (end_.IsDone() || !order_.role) co_return;
  const Ref<DressupView> self = this;
  // It isn't set back here, so taps can't change her look while the unpaid pieces come off.
  isSubmitting_ = true;
  GameEntry::UIManager().CloseAllUIByLayer("PopupLayer");
  order_.role->StopDressing();
  co_await order_.role->TakeOff(Unpaid());
  if (self) End(true);
}

// An interactor whose OnWillExit() returns true holds off the end; without an interactor it comes
// at once, unsubmitted.
void DressupView::Leave() {
  if (!order_.interactor || !order_.interactor->OnWillExit()) End(false);
}

void DressupView::End(bool isSubmitted) {
  // EndNow() and a Submit() that is still waiting can both arrive here; only the first one gives
  // the result.
  if (end_.IsDone()) return;
  DressupProgress::EndListen();
  DressupResult result{.isSubmitted = isSubmitted, .prize = prize_};
  if (order_.role) {
    // The role may live on after the panel, so the listener must not stay behind.
    order_.role->onChanged.RemoveAll(this);
    Tween::Rotate(order_.role->Owner(), {0, 0, 0}, 0.4f).Easing(Ease::SineInOut);
    for (const PropItemConfig_Dress* worn : Worn()) result.dressIds.push_back(worn->id);
  }
  const bool isComplete = isSubmitted && wishCard->AreAllMet();
  const std::shared_ptr<DressupInteractor> interactor = order_.interactor;
  // Must come before ClosePanel(): OnDestroyed() then finds end_ done and doesn't answer with a
  // default result. The interactor is held in a local because the caller may go on from here.
  end_.Succeed(std::move(result));
  if (isSubmitted && interactor) interactor->OnFinished(isComplete);
  ClosePanel();
}

/*
 * Runs a visit from Begin, which clears the stage, shows the room and puts up a sign for each
 * place, to End, which undoes that and brings her home. In between the visit is either browsing or
 * busy: BeginMove makes it busy, and Browse is the one way back, so whatever calls BeginMove has
 * to reach Browse in the end. End sets isOver_, and the steps test it after their awaits, because
 * she may leave while they are suspended. The studio on show is not stored here but read from the
 * room of HomeStudio.
 */
#include "game/decoration/flows/studio_visit.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/common/festival_furniture.h"
#include "game/common/home.h"
#include "game/common/home_decorations.h"
#include "game/common/home_popups.h"
#include "game/common/stage/stage.h"
#include "game/common/studio.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/room/home_studio.h"
#include "game/decoration/room/placement_icon.h"
#include "game/decoration/room_deco_module.h"
#include "game/decoration/rules/deco_analytics.h"
#include "game/events/activity_manager.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/panels/ui_manager.h"

static Ref<StudioVisit>& TheVisit() {
  static Ref<StudioVisit> visit;
  return visit;
}
StudioVisit* StudioVisit::Current() { return TheVisit().Get(); }

StudioVisit::StudioVisit(SceneObject* signs) : area_(signs), home_(HomeStudio::Current()) {
  TheVisit() = this;
}

bool Studio::IsIdle() {
  const StudioVisit* visit = StudioVisit::Current();
  return visit && visit->IsBrowsing() && GameEntry::GetModule<UIManager>().GetUIByLayer("PopupLayer").empty();
}

// Null until there is a room. After Enter it gives another studio, so don't keep the pointer
// across a switch.
DecoStudio* StudioVisit::Studio() const {
  return home_ && home_->Room() ? &home_->Room()->Studio() : nullptr;
}

Task<> StudioVisit::Begin() {
  for (const AcNotificationType told :
       {AcNotificationType::RoomDeco, AcNotificationType::RoomDecoPassiveIncome})
    GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(told);
  // Given as a function, since the studio changes during the visit. It captures this, and End
  // resets place_ before she enters her home.
  place_.emplace([this] { return Studio() ? Studio()->ConfigId() : AnalyticsKey::Location_Decoration_Room; });
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->ShowShadows(false);
  HomeDecorations::SetShown(false);
  if (home_) home_->MakeWay();
  // Before ShowNews, so that Reveal doesn't make a tour of places that never had a price in keys.
  OpenWhatIsFree();
  if (home_) co_await home_->ShowHome();
  // She may have left while the room was loading. Without a studio no camera is made, so
  // IsBrowsing stays false and taps and moves do nothing.
  if (!Studio() || isOver_) co_return;
  DecoAnalytics::SendWay(nullptr, Studio());
  camera_ = DecoCamera::Create(home_->Owner());
  // Before WelcomeKeys and ShowNews: both work with the signs, and Reveal opens a place without a
  // sign unseen.
  MakeSigns();
  co_await WelcomeKeys();
  const bool isFinished = co_await ShowNews();
  GameEntry::GetModule<RoomDecoModule>().income.HideDot();
  co_await Browse(isFinished);
  if (IsBrowsing()) FestivalSale::Offer();
}

// What takes no keys is hers from the first visit on.
void StudioVisit::OpenWhatIsFree() {
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  for (DecoStudio* studio : studios.elements.NewStudios())
    if (studio->keys == 0) studio->Mark(DecoUnlockStatus::FullyUnlocked);
  for (DecoPlacement* place : studios.elements.NewPlacements())
    if (place->keys == 0) place->Mark(DecoUnlockStatus::FullyUnlocked);
}

void StudioVisit::MakeSigns() {
  // The list is emptied before the old signs are destroyed, so Sign can't find one that is on its
  // way out.
  for (const Ref<DecoScenePlacementIcon>& sign : std::exchange(signs_, {}))
    if (sign) sign->Owner()->Destroy();
  const StudioRoom& room = *home_->Room();
  for (DecoPlacement* place : room.Studio().placements) {
    SceneObject* point = room.PointOf(*place);
    // A place without a point in this room gets no sign, and Tap ignores it.
    if (!point) continue;
    const auto sign = Instantiate<DecoScenePlacementIcon>("ui/room_deco/DecoScenePlacementIcon", area_.Get());
    sign->Init(*place, point, [self = Ref<StudioVisit>(this), place] {
      if (self) self->Tap(*place);
    });
    signs_.push_back(sign);
  }
}

DecoScenePlacementIcon* StudioVisit::Sign(const DecoPlacement& placement) const {
  // Compared by address: it has to be the studio's own placement, not a copy of it.
  for (const Ref<DecoScenePlacementIcon>& sign : signs_)
    if (sign && &sign->Placement() == &placement) return sign.Get();
  return nullptr;
}

bool StudioVisit::HasSignNear(Vector3 place) const {
  // Scaled with the canvas: at a scale of 2 the reach is 260. Hidden signs don't count.
  const float reach = 130 * Canvas::ScreenScale();
  return std::ranges::any_of(signs_, [&](const Ref<DecoScenePlacementIcon>& sign) {
    return sign && sign->IsShown() && Length(sign->root->Position() - place) < reach;
  });
}

void StudioVisit::CallWithSigns(bool isOn) {
  for (const Ref<DecoScenePlacementIcon>& sign : signs_)
    if (sign) sign->Bubble(isOn);
}

void StudioVisit::HideSigns() {
  for (const Ref<DecoScenePlacementIcon>& sign : signs_)
    if (sign) sign->Hide();
}

// They pop up one after the other. The next one that waits for a piece glows.
void StudioVisit::ShowSigns() {
  bool isNext = true;
  float after = 0;
  for (const Ref<DecoScenePlacementIcon>& sign : signs_) {
    // Only the first open place without a piece glows, as the exchange runs only for a waiting
    // one. With a locked place and then two empty ones, the signs get false, true, false, and
    // appear after 0.05, 0.10 and 0.15.
    const bool isWaiting = sign->Placement().IsOpen() && !sign->Placement().Item();
    sign->Show(after += 0.05f);
    sign->Highlight(isWaiting && std::exchange(isNext, false));
  }
}

Task<> StudioVisit::Browse(bool isReset) {
  if (isOver_ || !camera_) co_return;
  co_await camera_->Browse(isReset);
  if (isOver_) co_return;
  ShowSigns();
  // Before onBrowsing, so that its listeners don't find the visit busy any more.
  isBusy_ = false;
  camera_->SetFingers(true);
  onBrowsing(true);
}

// The one before stays when it can't be loaded.
Task<bool> StudioVisit::Enter(DecoStudio& studio) {
  Stage* const stage = Stage::Current();
  // Sent before the switch, while Studio() still gives the one that she leaves.
  DecoAnalytics::SendWay(Studio(), &studio);
  co_await stage->Cover();
  const bool isThere = co_await home_->Enter(studio);
  if (isThere && !isOver_) {
    MakeSigns();
    GameEntry::GetModule<RoomDecoModule>().events.onStudioSwitch();
  }
  stage->Uncover();
  co_return isThere;
}

Task<bool> StudioVisit::GoTo(DecoStudio& studio) {
  if (!IsBrowsing()) co_return false;
  // If it isn't here, nothing moves and only the tip shows. If loading fails after BeginMove,
  // Browse(false) brings the signs of the old room back before the tip. While the visit is busy
  // there is no tip at all.
  bool isThere = RoomDecoModule::IsHere(studio);
  if (isThere) {
    BeginMove();
    isThere = co_await Enter(studio);
    co_await Browse(isThere);
  }
  if (!isThere && area_) {
    const Ref<GameTipView> tip = GameTipView::Create(area_.Get());
    tip->SetText(GameMultilingualModule::GetLocalizationText("txt_Addressable_Tooltip_002"));
    tip->Show();
  }
  co_return isThere;
}

Task<> StudioVisit::ShowKeys() {
  if (!IsBrowsing()) co_return;
  BeginMove();
  co_await HomePopups::UntilClosed("ui/room_deco/DecoKeysPanel");
  const bool isFinished = co_await ShowNews();
  co_await Browse(isFinished);
}

void StudioVisit::BeginMove() {
  // Set first, so that listeners of onBrowsing already find IsBrowsing false.
  isBusy_ = true;
  onBrowsing(false);
  HideSigns();
}

void StudioVisit::Tap(DecoPlacement& placement) {
  DecoScenePlacementIcon* sign = Sign(placement);
  if (!IsBrowsing() || !sign) return;
  if (placement.IsOpen()) {
    if (std::ranges::none_of(placement.categories, &DecoCategory::HasPieces))
      return LogWarning("Studios: nothing can stand at {0}", placement.row->id);
    GameEntry::GetModule<RoomDecoModule>().events.onSignTap();
    return Furnish(placement).Forget();
  }
  const Ref<GameTipView> tip = GameTipView::Create(sign->Owner());
  tip->SetText(
      GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Scene_Placement_LockTip", placement.keys));
  tip->Show();
}

Task<> StudioVisit::Furnish(DecoPlacement& placement) {
  BeginMove();
  // Before the sheet opens, because Focus takes the place from the fitting and does nothing
  // without one.
  fitting_->Begin(*home_->Room(), placement);
  const Ref<UIPanel> sheet =
      co_await GameEntry::GetModule<UIManager>().OpenUI("ui/room_deco/RoomDecoSelectionUI");
  // No sheet means that nobody will close it, and the visit would stay busy.
  if (!sheet) co_await CloseSheet();
}

void StudioVisit::Focus(float covered) {
  const DecoPlacement* place = fitting_->Placement();
  if (place && camera_) camera_->FocusOn(*home_->Room()->PointOf(*place), covered).Forget();
}

Task<> StudioVisit::CloseSheet() {
  co_await fitting_->End();
  const DecoStudio* studio = Studio();
  // One piece anywhere in the studio is enough. IsFirstPast reads this note, so it ends the first
  // guide.
  if (studio && std::ranges::any_of(studio->placements, &DecoPlacement::Item))
    RoomDecoSaveData::SetPlayed(DecoGuideName::FirstPiece);
  // The piece may have filled the last place, which is what Finish looks for.
  const bool isFinished = co_await ShowNews();
  co_await Browse(isFinished);
}

void StudioVisit::PutInPlace(DecoItem& item) {
  // Looked up in the studio on show only: a piece that belongs in another one is not placed.
  DecoPlacement* place = Studio() ? Studio()->Placement(item.row->festivalAutoPlacementID) : nullptr;
  if (!place || !place->IsOpen() || fitting_->Placement()) return;
  place->PutIn(&item, true);
  DecoAnalytics::SendUse(item, *place, "use");
  home_->Room()->Put(*place, &item, true).Forget();
}

Task<> StudioVisit::End() {
  // A second call returns at once, even while the first is still waiting.
  if (std::exchange(isOver_, true)) co_return;
  const Ref<StudioVisit> self = this;
  onBrowsing(false);
  HideSigns();
  // Waits for the fitting without passing its failure on, as the way home below has to be taken in
  // any case.
  co_await fitting_->End().Ended();
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  DecoStudio* const home = studios.elements.Studio(RoomDecoSaveData::Read().MainStudio());
  Stage* const stage = Stage::Current();
  if (home && home_ && Studio() && Studio() != home) {
    DecoAnalytics::SendWay(Studio(), home);
    co_await stage->Cover();
    co_await home_->Enter(*home).Ended();
  }
  if (camera_) camera_->Leave().Forget();
  HomeDecorations::SetShown(true);
  if (home_) home_->MakeWay();
  stage->ShowShadows(true);
  place_.reset();
  co_await Home::Enter(TriggerTiming::DecorationViewClose);
  if (camera_) camera_->Owner()->Destroy();  // the stage's own camera glides back from there
  for (const Ref<DecoScenePlacementIcon>& sign : signs_)
    if (sign) sign->Owner()->Destroy();
  // A new visit may have begun during the awaits and put itself here; that one has to stay.
  if (TheVisit() == self) TheVisit() = nullptr;
}

/*
 * Runs one visit of the cat with its offer, from finding the cat to the answer that tells how the
 * visit ended. OpenOffer, the panel and the callback of the video share one Visit, so the result
 * survives a panel that closes early. Each late update pauses or hides the cat and decides whether
 * the bubble shows; a tap on the bubble or on the cat asks for the video. Once it is watched, the
 * cat owes its thanks and PayOut runs, and OpenOffer waits for both before it closes the panel.
 */
#include "game/rewarded_video/cat/home_cat_control.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/space/camera_driver.h"
#include "engine/ui/canvas.h"
#include "game/common/stage/stage.h"
#include "game/common/stage/tap_target.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/rewarded_video/cat/home_cat_player.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(HomeCatControl)

static const HomeRvPlace place = {.location = RvStrategyUtil::RV_LOCATION_HOME_RV_MOVING_OFFER,
                                  .origin = "home_screen",
                                  .type = "moving_home_offer",
                                  .buttonId = "moving_home_offer",
                                  .ticketReason = "ticket_moving_home_offer",
                                  .reason = "rv_moving_home_offer",
                                  .hasExactTime = false};

Task<HomeRvEndType> HomeCatControl::OpenOffer(const HomeRvConfig& config, float seconds) {
  const auto visit = std::make_shared<Visit>(Visit{.offered = HomeRvOffer(config, place)});
  visit->cat = co_await HomeCatPlayer::Find();
  if (!visit->cat) co_return HomeRvEndType::NoAvailableReward;
  const Ref<HomeCatControl> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<HomeCatControl>("ui/cat_control");
  // Opening the panel takes time, in which the cat may have gone with its scene, so it is looked
  // at again.
  if (!panel || !visit->cat) co_return HomeRvEndType::NoAvailableReward;
  panel->Show(visit, seconds);
  const bool hasLeft = co_await visit->cat->Visit(HomeCatPlayer::NextMoveType(), seconds);
  if (visit->payOut) co_await visit->payOut.Ended();
  if (panel && !panel->IsDying()) panel->ClosePanel();
  // A watched video counts first, even when the cat was hidden before it had left.
  co_return visit->isWatched ? HomeRvEndType::RvWatched
  : hasLeft                  ? HomeRvEndType::TimerReached
                             : HomeRvEndType::Interrupted;
}

void HomeCatControl::OnCreated() {
  offer->Owner()->SetActive(false);
  offer->onClick.Add<&HomeCatControl::Ask>(this);
  CameraDriver::OnPlaced().Add<&HomeCatControl::FollowCat>(this);
}

// The cat is kept for later visits, so the tap handler, which holds this panel, has to be taken
// off it. Hiding the cat ends a visit that still runs, so OpenOffer doesn't wait for a cat without
// a panel; after a finished visit it does nothing.
void HomeCatControl::OnDestroyed() {
  if (visit_ && visit_->cat) {
    visit_->cat->Owner()->Get<TapTarget>()->onTap.RemoveAll(this);
    visit_->cat->Hide();
  }
  UIPanel::OnDestroyed();
}

RvStrategyUIHelper& HomeCatControl::Helper() const { return *offer->Owner()->Get<RvStrategyUIHelper>(); }

void HomeCatControl::Show(std::shared_ptr<Visit> visit, float seconds) {
  visit_ = std::move(visit);
  visit_->offered.ShowRewards(reward.Get());
  Helper().SetEventParameter(visit_->offered.EventParameter(seconds));
  visit_->cat->Owner()->Get<TapTarget>()->onTap.Add(this, [this] {
    // The cat can be tapped during its whole visit, but only counts as the offer while the bubble
    // is out.
    if (isShown_) Ask();
  });
}

// The cat stands still for as long as she is asked or watches.
void HomeCatControl::Ask() {
  if (!visit_ || visit_->isWatched || Helper().IsRvShowing()) return;
  const Ref<HomeCatControl> panel = this;
  // The callback holds the Visit itself and only a reference to the panel, which may be gone when
  // the video ends. isPaying_ is set before PayOut begins, so the bubble is still there for the
  // present to fly out of.
  visit_->offered.Ask(Helper(), [visit = visit_, panel](HomeRvEndType end) {
    if (end != HomeRvEndType::RvWatched) return;
    visit->isWatched = true;
    if (visit->cat) visit->cat->SetRVWatched();
    if (panel) panel->isPaying_ = true;
    visit->payOut = PayOut(visit->offered, panel);
  });
}

// Takes the offer by value, so it doesn't lean on the panel while it waits. Clearing isPaying_
// after the flight lets the next late update shrink the bubble, before more is offered.
Task<> HomeCatControl::PayOut(HomeRvOffer offered, Ref<HomeCatControl> panel) {
  co_await offered.FlyHome(
      [panel](const GameReward& given) { return panel ? panel->reward->Find(given.ID()) : nullptr; });
  if (panel) panel->isPaying_ = false;
  co_await offered.OfferMore(true);
}

void HomeCatControl::ShowOffer(bool isShown) {
  // It is called on each late update, so without this check the tween would start afresh every
  // time.
  if (isShown_ == isShown) return;
  isShown_ = isShown;
  SceneObject* bubble = offer->Owner();
  // A tween that still runs would pull at the scale against the new one, for instance when the
  // bubble is wanted again while it shrinks.
  Tween::CancelAll(bubble);
  bubble->Get<CanvasGroup>()->blocksInput = isShown;
  if (isShown) {
    bubble->SetActive(true);
    bubble->SetLocalScale({0.6f, 0.6f, 1});
    Tween::Scale(bubble, Vector3(1, 1, 1), 0.32f).Easing(Ease::BackOut);
  } else {
    Helper().HideTip();
    Tween::Scale(bubble, Vector3(0, 0, 1), 0.2f).Easing(Ease::CubicIn).OnDone([bubble] {
      bubble->SetActive(false);
    });
  }
}

void HomeCatControl::OnLateUpdate() {
  const Stage* stage = Stage::Current();
  if (!visit_ || !visit_->cat) return;
  const bool isInStudio = GameStateMgr::Instance().CurState == GameStateType::Decoration;
  if (!stage || stage->LooksAt() != "home" || isInStudio)
    return visit_->cat->Hide();  // she has gone elsewhere
  // While a video shows, the cat's clock stands as well, so watching doesn't use up the time it
  // stays.
  visit_->cat->SetPause(Helper().IsRvShowing());
  // After the payment the cat goes on to its thanks, where RVActiveEnable is false; isPaying_
  // keeps the bubble open until the present has flown.
  ShowOffer(visit_->isWatched ? isPaying_ : visit_->cat->RVActiveEnable());
}

// The offer hangs over the ears, between the columns of buttons; its tail points at them.
void HomeCatControl::FollowCat() {
  const Stage* stage = Stage::Current();
  if (!isShown_ || !stage || !visit_ || !visit_->cat) return;
  constexpr float edge = 267, above = 20, tailEnd = 64;
  const Vector3 ears = stage->eye->camera->WorldToScreen(visit_->cat->UIFollowPoint());
  const Vector2 place = Vector2(ears) / Canvas::ScreenScale();
  const float wide = Canvas::AuthoredScreenSize().x;
  // The bubble keeps 267 units from both sides, and the tail makes up for the shift as far as it
  // can. On a canvas 1000 wide with the ears at 220, the bubble stands at 267 and the tail at -47;
  // with the ears at 180 the tail stops at -64. The canvas must be at least 534 wide, or the
  // bounds of the clamp would cross.
  const float x = std::clamp(place.x, edge, wide - edge);
  offer->Owner()->Rect()->anchoredPosition = {x, place.y + above};
  tail->Rect()->anchoredPosition.x = std::clamp(place.x - x, -tailEnd, tailEnd);
}

/*
 * Keeps a sign over one place in the room, with its icon when the place is open and a lock when it
 * isn't. Init has to come first, since Show follows placement_ unchecked. isShown_ says whether
 * the sign is wanted, isSeen_ whether it is grown at present: Follow moves a wanted sign along
 * with the camera and lets it shrink or grow as furniture covers or frees it. Show and Hide change
 * the first, Grow alone the second.
 */
#include "game/decoration/room/placement_icon.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/space/camera_driver.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/room/studio_room.h"
#include "game/sound/sound_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoScenePlacementIcon)

void DecoScenePlacementIcon::OnCreated() {
  root->SetActive(false);
  // Following once the camera has been placed keeps the sign from trailing behind the room.
  CameraDriver::OnPlaced().Add<&DecoScenePlacementIcon::Follow>(this);
}

void DecoScenePlacementIcon::Init(const DecoPlacement& placement, SceneObject* point,
                                  std::function<void()> onTap) {
  placement_ = &placement;
  point_ = point;
  Owner()->name = "placement_" + placement.row->id;
  iconImage->LoadSprite(placement.GetIcon());
  Color ground;
  if (Color::Parse(placement.studio->row->baseColor, ground)) iconBgImage->color = ground;
  button->onClick.Add(this, std::move(onTap));
}

void DecoScenePlacementIcon::Follow() {
  if (!isShown_) return;
  StandOver(placement_->point->iconOffset);
  constexpr double looksEvery = 0.1;  // seconds: all that stands in the room may be before it
  const double now = FrameClock::Current().time;
  // The sign moves each time, but whether it is covered is looked up at most ten times a second.
  if (now < lastLook_ + looksEvery) return;
  lastLook_ = now;
  // Equal means that they disagree with the room: seen though covered, so it shrinks, or unseen
  // though free, so it grows.
  if (isSeen_ == IsCovered()) Grow(!isSeen_);
}

bool DecoScenePlacementIcon::IsCovered() const {
  const Stage* stage = Stage::Current();
  const StudioRoom* room = point_ ? point_->Parent()->Get<StudioRoom>() : nullptr;
  // Without a stage or a room nothing can cover it, and the answer is false.
  return stage && room &&
         room->IsHidden(*placement_, point_->Position() + placement_->point->iconOffset,
                        stage->eye->camera->Owner()->Position());
}

void DecoScenePlacementIcon::Grow(bool isSeen, float after) {
  isSeen_ = isSeen;
  // A shrinking still under way has to stop, or it would work against the growing that starts from
  // 0 here.
  Tween::CancelAll(root.Get());
  if (isSeen) {
    root->SetActive(true);
    root->SetLocalScale({0, 0, 1});
    Tween::Scale(root.Get(), 1, 0.28f).Delay(after).Easing(Ease::BackOut);
    return;
  }
  Tween::Scale(root.Get(), 0, 0.16f).Easing(Ease::CubicIn).OnDone([this] {
    if (!isSeen_) root->SetActive(false);  // it may have been shown again meanwhile
  });
}

void DecoScenePlacementIcon::StandOver(Vector3 offset) {
  const Stage* stage = Stage::Current();
  if (!stage || !point_) return;
  const Vector3 place = point_->Position() + offset;
  // Pixels of the screen become units of the canvas: at a scale of 2, pixel 600 is 300.
  const Vector2 screen = Vector2(stage->eye->camera->WorldToScreen(place)) / Canvas::ScreenScale();
  Owner()->Rect()->anchoredPosition = screen;  // its tip points there
}

void DecoScenePlacementIcon::Show(float after) {
  const bool isOpen = placement_->IsOpen();
  // Icon and lock are set even when the sign is shown already, so calling Show again brings it up
  // to date; what follows the next check happens only once.
  iconGo->SetActive(isOpen);
  lockGo->SetActive(!isOpen);
  if (std::exchange(isShown_, true)) return;
  ShowDebugText();
  StandOver(placement_->point->iconOffset);
  // A covered sign stays small; Follow grows it, without the delay, when its place is free.
  if (!IsCovered()) Grow(true, after);
}

void DecoScenePlacementIcon::ShowDebugText() {
  std::string text;
  if (Preferences::GetInt("DebugKey_RoomDeco_ShowElementId") == 1) text = placement_->row->id;
  if (Preferences::GetInt("DebugKey_RoomDeco_ShowElementName") == 1) text += "\n" + placement_->GetName();
  debugText->Owner()->SetActive(!text.empty());
  debugText->SetText(text);
}

void DecoScenePlacementIcon::Hide() {
  Bubble(false);
  // isShown_ is cleared in either case, but a sign that is covered has already shrunk and needs no
  // second time.
  if (std::exchange(isShown_, false) && isSeen_) Grow(false);
}

void DecoScenePlacementIcon::Unlock() {
  Show();
  // Show has left only one of the two on. Both are needed here, as the lock shrinks away and
  // leaves the icon.
  iconGo->SetActive(true);
  lockGo->SetActive(true);
  // Off and on again, so that the effect starts from its beginning even if it was on.
  effectGo->SetActive(false);
  effectGo->SetActive(true);
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/se_level_unlock");
  Tween::Scale(lockGo.Get(), 0, 0.35f).Easing(Ease::BackIn).OnDone([this] {
    lockGo->SetActive(false);
    // Back to full size while it is off, or the next lock shown here would be invisible.
    lockGo->SetLocalScale({1, 1, 1});
    Bubble(true);
  });
}

void DecoScenePlacementIcon::Bubble(bool calls) {
  constexpr float hops = 0.18f, apart = 1.2f;
  // A second call with the same wish does nothing, so there is never more than one repeating hop.
  if (std::exchange(isBubbling_, calls) == calls) return;
  // The repetition belongs to the owner and the growing to root, so this stops the hops without
  // touching a sign that is growing or shrinking.
  Tween::CancelAll(Owner());
  if (!calls) return;
  Tween::Every(Owner(), 0.3f, apart, [this] {
    // A hop is left out while root is still moving, since both would set its scale.
    if (isSeen_ && !Tween::IsRunning(root.Get()))
      Tween::Scale(root.Get(), 1.18f, hops).Easing(Ease::SineInOut).BackAndForth(2);
  });
}

void DecoScenePlacementIcon::Puff() {
  // Follow leaves a hidden sign where it was, so it is placed here, at half the usual offset: 1
  // above the point instead of 2.
  if (!isShown_) StandOver(placement_->point->iconOffset * 0.5f);  // the middle of what stands there
  puff->SetActive(false);
  puff->SetActive(true);
}

void DecoScenePlacementIcon::Highlight(bool isWaitedFor) { highlightGo->SetActive(isWaitedFor); }

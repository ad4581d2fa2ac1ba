/*
 * Draws one door as a round button and keeps it up to date. Show ties the view to its door and
 * must come before anything that reads the door; until then the update does nothing. After that,
 * the view checks once a second whether the door is still on, and refreshes its dot and video
 * badge. When the door goes off or its countdown ends, the view folds up and destroys itself.
 */
#include "game/home/map/map_button_view.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/tables/map_button_config.h"
#include "game/ui/widgets/game_multilingual_view.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MapButtonView)

// One for each kind of its event, or the same for all.
static std::string_view OfKind(const std::vector<std::string>& all, const HomeDoor& door) {
  // With three entries, kind 2 takes the third, while kind 3 is out of range and takes the first.
  const std::size_t kind = door.kind ? std::size_t(door.kind()) : 0;
  return all.empty() ? std::string_view() : kind < all.size() ? all[kind] : all.front();
}

void MapButtonView::ShowLook(const MapButtonConfig& row) {
  // An empty disc in the table leaves the sprite that the part came with.
  if (!row.disc.empty()) ParseText(row.disc, disc->sprite);
  const std::string picture(OfKind(row.icon, *door_));
  if (!picture.empty() && !ParseText(picture, icon->sprite))  // a piece's, which may be on its way
    icon->Owner()->Get<LoadableImage>()->LoadSprite(picture);
  name->key = OfKind(row.name, *door_);
  name->OnLocalize();
}

void MapButtonView::Tap() {
  if (!door_->isOn()) return;  // it may be tapped while it leaves
  if (!door_->report.empty())
    SendUIInteraction("icon", door_->report, "click",
                      door_->location.empty() ? AnalyticsKey::SceneLocation() : door_->location);
  HomeDoors::Open(door_->name, door_->source.empty() ? "HomeIcon_click" : door_->source).Forget();
}

void MapButtonView::Show(const HomeDoor& door, const MapButtonConfig& row) {
  // Set first, because ShowLook and ShowDot read it. Only the address is kept, so the door must
  // outlive the view.
  door_ = &door;
  ShowLook(row);
  QzButton* const touch = Owner()->Get<QzButton>();
  touch->m_SoundEnable = false;  // its panel has one
  touch->onClick.Add<&MapButtonView::Tap>(this);
  video->onClick.Add(this, [this] { EventVideos::Open(door_->name); });
  // Without an end time the clock is hidden and no countdown starts.
  clock->SetActive(bool(door.endTime));
  if (door.endTime) {
    time->OnTimeEndAction = [this] { Leave(); };
    time->SetCountDown(door.endTime());
  }
  ShowDot();
}

void MapButtonView::ShowDot() { dot->SetActive(door_->hasDot && door_->hasDot()); }

bool MapButtonView::HasDot() const { return dot->IsActiveSelf(); }

void MapButtonView::OnUpdate() {
  // Runs down each frame, so what follows is done about once a second, and at once on the first
  // frame.
  looksAgainIn_ -= FrameClock::Current().delta;
  if (!door_ || looksAgainIn_ > 0) return;
  looksAgainIn_ = 1;
  if (!door_->isOn()) return Leave();
  ShowDot();  // a new day may have begun
  const bool isOffered = EventVideos::IsOffered(door_->name);
  // Goes on only when the offer has changed, or the badge would pop up anew every second.
  if (isOffered == video->Owner()->IsActive()) return;
  SceneObject* const badge = video->Owner();
  badge->SetActive(isOffered);
  if (!isOffered) return;
  badge->SetLocalScale({0, 0, 1});
  Tween::Scale(badge, 1, 0.32f).Easing(Ease::BackOut);
}

void MapButtonView::Leave() {
  // The countdown, the update and the column may each ask for this; only the first call starts the
  // folding.
  if (std::exchange(isLeaving_, true)) return;
  body->SetActive(false);
  Owner()->Get<QzButton>()->SetInteractable(false);
  LayoutElement* const place = Owner()->Get<LayoutElement>();
  // The drawing is gone at once, while the empty place shrinks to nothing in half a second, so the
  // buttons below slide up instead of jumping.
  Tween::Value(Owner(), place->preferredHeight, 0, 0.5f,
               [place](float height) { place->preferredHeight = height; })
      .Easing(Ease::SineInOut)
      .OnDone([this] { Owner()->Destroy(); });
}

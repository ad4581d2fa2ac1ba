#include "game/home/map/map_button_view.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MapButtonView)

void MapButtonView::Show(const MapButton& button) {
  button_ = &button;
  QzButton* const touch = Owner()->Get<QzButton>();
  touch->m_SoundEnable = false;  // its panel has one
  touch->onClick.Add(this, [this] {
    if (!EventVideos::Open(button_->name)) button_->onClick();
  });
  clock->SetActive(button.endTime != nullptr);
  if (button.endTime) {
    time->OnTimeEndAction = [this] { Leave(); };
    time->SetCountDown(button.endTime());
  }
  ShowDot();
}

void MapButtonView::ShowDot() { dot->SetActive(button_->hasDot && button_->hasDot()); }

void MapButtonView::OnUpdate() {
  looksAgainIn_ -= FrameClock::Current().delta;
  if (!button_ || looksAgainIn_ > 0) return;
  looksAgainIn_ = 1;
  ShowDot();  // a new day may have begun
  const bool isOffered = EventVideos::IsOffered(button_->name);
  if (isOffered == video->IsActive()) return;
  video->SetActive(isOffered);
  if (!isOffered) return;
  video->SetLocalScale({0, 0, 1});
  Tween::Scale(video.Get(), 1, 0.32f).Easing(Ease::BackOut);
}

void MapButtonView::Leave() {
  if (std::exchange(isLeaving_, true)) return;
  body->SetActive(false);
  Owner()->Get<QzButton>()->SetInteractable(false);
  LayoutElement* const place = Owner()->Get<LayoutElement>();
  Tween::Value(Owner(), place->preferredHeight, 0, 0.5f,
               [place](float height) { place->preferredHeight = height; })
      .Easing(Ease::SineInOut)
      .OnDone([this] { Owner()->Destroy(); });
}

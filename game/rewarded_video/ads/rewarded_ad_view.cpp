/*
 * Shows an ad that holds the game until its length has passed. Creating it pauses the game and its
 * music; each frame adds to the time played and, once that is enough, swaps the skip button for
 * the close button. Both buttons and the destruction of the view lead to End, which lifts the
 * pauses and reports whether the ad was watched.
 */
#include "game/rewarded_video/ads/rewarded_ad_view.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/analytics/qeb_core.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_back_service.h"

REGISTER_TYPE(RewardedAdView)

Ref<RewardedAdView> RewardedAdView::Open() {
  const Ref<RewardedAdView> ad = Instantiate<RewardedAdView>("native/RewardedAd", nullptr);
  if (ad) ad->Owner()->SurviveSceneChanges();
  return ad;
}

void RewardedAdView::OnCreated() {
  isPlaying_ = true;
  UIBackService::AddDisable<&RewardedAdView::IsPlaying>(this);
  skip->onClick.Add(this, [this] { End(false); });
  close->onClick.Add(this, [this] { End(true); });
  QebCore::PauseGameMusicEvent(true);
  GameEntry::OnApplicationPause(true);
}

void RewardedAdView::OnLateUpdate() {
  played_ += FrameClock::Current().delta;
  const bool isOver = played_ >= length;
  skip->Owner()->SetActive(!isOver);
  close->Owner()->SetActive(isOver);
  ring->amount = std::min(1.0f, played_ / length);
  // Rounded up, so the last second still reads 1: with 17.3 seconds left it shows 18.
  seconds->SetText(isOver ? "" : std::to_string(int(std::ceil(length - played_))));
}

void RewardedAdView::OnDestroyed() { End(false); }

void RewardedAdView::End(bool isWatched) {
  // Lets one call through: after a press on close, the destroyed view calls End(false) again,
  // which must not report a second time.
  if (!std::exchange(isPlaying_, false)) return;
  UIBackService::RemoveDisable<&RewardedAdView::IsPlaying>(this);
  GameEntry::OnApplicationPause(false);
  QebCore::PauseGameMusicEvent(false);
  if (!IsDying()) Owner()->Destroy();
  if (OnEnd) OnEnd(isWatched);
}

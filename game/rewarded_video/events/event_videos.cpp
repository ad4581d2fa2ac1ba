/*
 * Decides when an event's map button may offer a video, and opens the popup for it. Begin,
 * MarkArrived and the end of a popup set times in the shared waits; IsOffered holds these against
 * the frame clock and also wants the event's feature on, a video or ticket ready and a usable row
 * in the home table. Open makes the same test itself, so a tap needs no check beforehand. Until
 * Begin has run, nothing is offered.
 */
#include "game/common/rewarded_video/event_videos.h"

#include <algorithm>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/dict.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/rewarded_video/events/event_rv_popup.h"

// ---- currencies

bool EventCurrencies::IsOpen(std::string_view id) {
  const EventCurrency* currency = Registry<EventCurrency>::Find(id, &EventCurrency::id);
  return currency && currency->isOpen();
}

// ---- videos

struct EventVideoWaits {  // in game time
  std::optional<double> begin;
  Dict<std::string, double> next;  // by the event's map button
  bool isOpen = false;
};
static EventVideoWaits waits;

static double Now() { return FrameClock::Current().time; }

static float Seconds(std::string_view key, float usual) {
  return GeneralDataMgr::HasKey(key) ? GeneralDataMgr::GetFloat(key) : usual;
}

// A short rest never ends a longer one.
static void Rest(std::string_view mapButton, float seconds) {
  double& next = waits.next[std::string(mapButton)];
  // A button resting until 200 that is given 30 seconds at 150 stays at 200; given them at 190, it
  // moves to 220.
  next = std::max(next, Now() + seconds);
}

static const EventVideo* Find(std::string_view mapButton) {
  return Registry<EventVideo>::Find(mapButton, &EventVideo::mapButton);
}

static const HomeRvConfig* RowOf(const EventVideo& video) {
  // IsUnlocked has to come before front(), as it is false for a row without rewards. The first row
  // that matches is taken; levels and weights play no part.
  for (const auto& [id, row] : StaticDataService<HomeRvConfigJson>::Instance().GameData.homeRvConfigs)
    if (row.RVType == HomeRvType::EventRV && row.IsUnlocked() &&
        row.rewards.front().rewardId == video.currency())
      return &row;
  return nullptr;
}

// Replaces the whole struct, so the rests of all buttons go too.
void EventVideos::Begin() { waits = {.begin = Now()}; }

void EventVideos::MarkArrived(std::string_view mapButton) {
  if (Find(mapButton)) Rest(mapButton, Seconds("EventRv_offerTimeEventStart", 30));
}

bool EventVideos::IsOffered(std::string_view mapButton) {
  const EventVideo* video = Find(mapButton);
  if (!video || !waits.begin || Now() < *waits.begin + Seconds("EventRv_offerTimeGameStart", 10))
    return false;
  const double* next = waits.next.Find(mapButton);
  if (next && Now() < *next) return false;
  if (video->feature && !EventsToggle::IsEnableSubFeature(*video->feature, FeatureSubType::EventRv))
    return false;
  return GameEntry::GetModule<RvStrategyModule>().RvIsReady() && RowOf(*video);
}

static Task<> Offer(const EventVideo& video) {
  waits.isOpen = true;
  const bool isWatched = co_await EventRvPopup::Open(video, *RowOf(video));
  waits.isOpen = false;
  // The rest counts from the closing of the popup, not from the tap.
  Rest(video.mapButton,
       isWatched ? Seconds("EventRv_offerTimeAfterWatching", 150) : Seconds("EventRv_offerTimeBetween", 120));
}

bool EventVideos::Open(std::string_view mapButton) {
  // While the popup is up, another tap counts as handled: no second popup and no second click in
  // the reports.
  if (waits.isOpen) return true;
  if (!IsOffered(mapButton)) return false;
  const EventVideo& video = *Find(mapButton);
  SendUIInteraction("icon", std::string(video.reportName) + "_rv_icon", "click");
  Offer(video).Forget();
  return true;
}

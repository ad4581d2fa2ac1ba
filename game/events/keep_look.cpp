/*
 * Asks whether the outfit stays, reports the answer, saves the outfit on a yes, and then dresses
 * her at home again where that is needed.
 */
#include "game/events/keep_look.h"

#include "game/characters/role/avatar_dress_data.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/game_analytics.h"
#include "game/ui/panels/confirm_popup.h"

Task<> AskToKeepLook(Ref<Role> herself, std::string missionUuid) {
  const Ref<ConfirmPopup> popup = co_await ConfirmPopup::OpenAsync();
  // If the popup doesn't open, it counts as a no, and nothing is reported.
  bool keeps = false;
  if (popup) {
    popup->_handleAnalyticsEvent = false;  // they hear it from here
    popup->SetBlackBgActive(false);        // nothing else is there to press, and she stands in the light
    keeps = co_await popup->GetResultAsync() == ConfirmPopupResult::Confirm;
    GameAnalytics::LogEvent("popup", {{"popup_name", "keep_look"},
                                      {"popup_result", keeps ? "keep" : "no"},
                                      {"popup_open_type", "auto"},
                                      {"popup_location", AnalyticsKey::Location_MainScene},
                                      {"mission_uuid", missionUuid}});
  }
  // The figure or the stage may be gone after the wait. Then nothing is saved, even after a yes.
  if (!herself || !Stage::Current()) co_return;
  if (keeps) AvatarDressData::Save(*herself);
  // After a no, the figure at home still wears the outfit of the mode and has to change back. A
  // copy of her can be left alone, as home never showed it.
  if (keeps || herself == Home::Player()) co_await Home::DressPlayer();
}

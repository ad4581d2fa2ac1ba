/*
 * Reports a popup's end as one "popup" event, built from what the panel holds at that moment.
 */
#include "game/ui/panels/analytics_popup.h"

#include "game/core/analytics/game_analytics.h"
#include "game/core/log/log_util.h"
#include "game/ui/panels/ui_panel.h"

void AnalyticsPopup::SendPopupClose(const UIPanel& panel) {
  // Without a name the event is dropped and an error names the object instead.
  if (panel.popupName.empty())
    return LogUtil::LogError(
        Format("SendPopupClose : <color=#DA00FF>{0}</color> popupName is null", panel.Owner()->name));
  GameAnalytics::Parameters parameters = {{"popup_name", panel.popupName},
                                          {"popup_result", panel.popupResult},
                                          {"popup_open_type", panel.popupOpenType},
                                          {"popup_location", panel.popupLocation}};
  // The key is left out, not sent empty, when nothing was lacking.
  if (!panel.lacking.empty()) parameters["not_enough_resources"] = panel.lacking;
  GameAnalytics::LogEvent("popup", std::move(parameters));
}

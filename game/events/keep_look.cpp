#include "game/events/keep_look.h"

#include "game/characters/role/avatar_dress_data.h"
#include "game/characters/role/role.h"
#include "game/core/analytics/game_analytics.h"
#include "game/ui/panels/confirm_popup.h"

Task<bool> AskToKeepLook(Ref<Role> herself, std::string missionUuid) {
  const Ref<ConfirmPopup> popup = co_await ConfirmPopup::OpenAsync();
  if (!popup) co_return false;
  popup->_handleAnalyticsEvent = false;  // they hear it from here
  popup->SetBlackBgActive(false);        // she stands there in it
  const bool keeps = co_await popup->GetResultAsync() == ConfirmPopupResult::Confirm;
  GameAnalytics::LogEvent("popup", {{"popup_name", "keep_look"},
                                    {"popup_result", keeps ? "keep" : "no"},
                                    {"popup_open_type", "auto"},
                                    {"popup_location", "main scene"},
                                    {"mission_uuid", missionUuid}});
  if (keeps && herself) AvatarDressData::Save(*herself);
  co_return keeps&& herself;
}

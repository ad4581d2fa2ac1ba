#include "game/notices/reminders/request_notification_permission.h"

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "game/common/home_popups.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/external_manager.h"
#include "game/services/notifications/notification_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(RequestNotificationPermissionSaveData)
REGISTER_TYPE(RequestNotificationPermissionView)

static const char* const allow = "allow";

void RequestNotificationPermissionView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  allowButton->onClick.Add(this, [this] { Answer(allow); });
  thanksButton->onClick.Add(this, [this] { Answer("thanks"); });
}

void RequestNotificationPermissionView::Answer(const char* result) {
  popupResult = result;
  ClosePanel();
}

// The calendar of the first week says so in its own record: she has taken the present of its first day.
static bool KnowsPresents(const StorageData& document) {
  const std::string json = document.sevenDayData.Json();
  if (json.empty()) return false;
  const JsonValue record = JsonValue::Parse(json);
  const JsonValue* day = record.Find("claimDay");
  return day && day->NumberOr(0) > 1;
}

static void AskPhone() {
  NotificationModule& phone = *ExternalManager::Instance().notification;
  if (phone.AuthorizationStatus() == AuthorizationStatus::Denied)
    phone.OpenNotificationSettings();
  else if (phone.AuthorizationStatus() == AuthorizationStatus::NotDetermined)
    phone.RequestAuthorizationAsync().Forget();
}

static Task<PopupShowResult> AskForPermission() {
  StorageManager& storage = GameEntry::StorageManager();
  const bool isDue =
      KnowsPresents(storage.StorageData()) &&
      storage.StorageData().requestNotificationPermissionSaveData->requestCount == 0 &&
      ExternalManager::Instance().notification->AuthorizationStatus() != AuthorizationStatus::Authorized;
  if (!isDue) co_return PopupShowResult::NotShow;
  const Ref<RequestNotificationPermissionView> view =
      co_await GameEntry::UIManager().OpenUI<RequestNotificationPermissionView>(
          RequestNotificationPermissionView::path);
  if (!view) co_return PopupShowResult::NotShow;
  ++storage.Edit().requestNotificationPermissionSaveData->requestCount;
  const auto isAllowed = std::make_shared<bool>(false);
  view->OnCloseAction.Add([isAllowed](UIPanel* closed) { *isAllowed = closed->popupResult == allow; });
  co_await Until([view] { return !view || view->IsDying(); });
  if (*isAllowed) AskPhone();
  co_return PopupShowResult::Ended;
}
HOME_POPUP("RequestNotificationPermission_InActive", AskForPermission)

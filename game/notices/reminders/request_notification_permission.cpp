/*
 * Asks in the game's own popup first and turns to the phone only after a yes. AskForPermission
 * checks whether the question is due, opens the view, counts the request and waits for the end;
 * Answer stores the result that the close action reads, and AskPhone does what the phone's status
 * allows.
 */
#include "game/notices/reminders/request_notification_permission.h"

#include "engine/base/type_info.h"
#include "game/common/first_week.h"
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

// A phone that has already refused is not asked again but shows its settings, where the player can
// change it. An undecided one is asked, without waiting for the answer. With another status
// nothing happens.
static void AskPhone() {
  NotificationModule& phone = *ExternalManager::Instance().notification;
  if (phone.AuthorizationStatus() == AuthorizationStatus::Denied)
    phone.OpenNotificationSettings();
  else if (phone.AuthorizationStatus() == AuthorizationStatus::NotDetermined)
    phone.RequestAuthorizationAsync().Forget();
}

static Task<PopupShowResult> AskForPermission() {
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  // Due only while she has never been asked and the phone hasn't already granted permission.
  const bool isDue =
      FirstWeek::HasBegun() &&  // she knows what it would tell her
      storage.StorageData().requestNotificationPermissionSaveData->requestCount == 0 &&
      ExternalManager::Instance().notification->AuthorizationStatus() != AuthorizationStatus::Authorized;
  if (!isDue) co_return PopupShowResult::NotShow;
  const Ref<RequestNotificationPermissionView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<RequestNotificationPermissionView>(
          RequestNotificationPermissionView::path);
  if (!view) co_return PopupShowResult::NotShow;
  // Counted as soon as the view is open, so "thanks" or closing it uses up the one request too; a
  // view that didn't open doesn't.
  ++storage.Edit().requestNotificationPermissionSaveData->requestCount;
  const auto isAllowed = std::make_shared<bool>(false);
  // The result is taken while the panel closes, because after the wait the view may no longer
  // exist. The flag is shared so that the callback doesn't depend on this coroutine's locals.
  view->OnCloseAction.Add([isAllowed](UIPanel* closed) { *isAllowed = closed->popupResult == allow; });
  co_await Until([view] { return !view || view->IsDying(); });
  // The phone's own question comes only after the popup is on its way out, so the two don't
  // overlap.
  if (*isAllowed) AskPhone();
  co_return PopupShowResult::Ended;
}
HOME_POPUP("RequestNotificationPermission_InActive", AskForPermission)

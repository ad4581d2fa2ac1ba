/*
 * Tells the player about an update and waits until the popup has gone. ShowUpdateIfNeeded waits
 * for UpdateCheck to end, takes its turn, logs the requirement and opens the popup if one is due.
 * Show picks the mandatory or the optional layout, and the buttons all lead to Choose.
 */
#include "game/notices/force_update_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/ui/canvas.h"
#include "game/common/notices.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/addresses.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ForceUpdatePopup)

static constexpr const char *update = "Update", *later = "Later", *leave = "Exit";

void ForceUpdatePopup::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  updateButton->onClick.Add(this, [this] { Choose(update); });
  // The layouts differ in their buttons, so later and exit may be absent; the update button must
  // exist.
  if (laterButton) laterButton->onClick.Add(this, [this] { Choose(later); });
  if (exitButton) exitButton->onClick.Add(this, [this] { Choose(leave); });
}

// The choices are compared as pointers, not as text: pass only the constants update, later and
// leave. An equal string from elsewhere would match none of them.
void ForceUpdatePopup::Choose(const char* choice) {
  UpdateCheck::Instance().ReportChoice(choice);
  popupResult = choice;
  if (choice == leave) return GameEntry::Quit();
  if (choice == update) AddressSettings::OpenPage(&AddressSettings::storePage);
  // A mandatory popup stays after the store page has been opened, so the player finds it again on
  // returning.
  if (!isMandatory_) ClosePanel();
}

Task<> ForceUpdatePopup::Show(UpdateRequirement requirement) {
  const bool isMandatory = requirement == UpdateRequirement::Mandatory;
  const Ref<ForceUpdatePopup> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<ForceUpdatePopup>(
      isMandatory ? "ui/services/ForceUpdatePopup_Mandatory" : "ui/services/ForceUpdatePopup_Optional");
  if (!popup) co_return;
  popup->isMandatory_ = isMandatory;
  // The canvas needs its own sorting for the order below to count.
  popup->PanelCanvas()->overrideSorting = true;
  popup->PanelCanvas()->order = order;
  co_await Until([popup] { return !popup || popup->IsDying(); });
}

Task<> Notices::ShowUpdateIfNeeded() {
  const Ref<UpdateCheck> check = &UpdateCheck::Instance();
  // The coroutine can outlive the check, so each test of it starts with whether it still exists.
  co_await Until([check] { return !check || check->HasEnded(); });
  if (!check || !check->TakeTurn()) co_return;
  const std::optional<ForceUpdateData>& data = check->Data();
  // Without fetched data the requirement counts as 0; the event's "fetched" value tells that case
  // apart from a real 0.
  const auto requirement = UpdateRequirement(data ? data->updateRequirement : 0);
  // Logged before the exits below, so the event is also sent when no popup follows.
  GameAnalytics::LogEvent("forceUpdatePopupPoint",
                          {{"updateRequirement", NameOf(requirement)}, {"fetched", data ? "1" : "0"}});
  const GameServiceSettings* settings = GameServiceSettings::SettingsInstance();
  if (requirement == UpdateRequirement::None || (settings && settings->fuSkipPopup)) co_return;
  co_await ForceUpdatePopup::Show(requirement);
}

/*
 * Opens the panel, fills it from the event and waits until it has ended; an open popup also closes
 * itself once its event is past its end. "Go" only sets a flag and the result, so `open` runs
 * after End() has returned, and the caller hears Interrupted instead of Ended.
 */
#include "game/events/special_currency_preview_popup.h"

#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/events/gtl_active_reward_list_view2.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SpecialCurrencyPreviewPopop)

Task<PopupShowResult> SpecialCurrencyPreviewPopop::Show(std::string panel, Ref<IEvent> event,
                                                        std::string goResult, std::function<void()> open,
                                                        std::string_view reportName) {
  const Ref<SpecialCurrencyPreviewPopop> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SpecialCurrencyPreviewPopop>(panel);
  if (!popup) co_return PopupShowResult::NotShow;
  popup->event_ = event;
  if (!reportName.empty()) popup->popupName = reportName;
  popup->time->Follow(event);
  if (event) popup->ShowEvent(*event);
  // It lives in the coroutine's frame, so the handler's reference to it holds while Show waits for
  // End().
  bool isGoing = false;
  popup->goBtn->onClick.Add([&isGoing, popup, goResult] {
    isGoing = true;
    popup->popupResult = goResult;
    popup->ClosePanel();
  });
  co_await popup->End();
  if (!isGoing) co_return PopupShowResult::Ended;
  open();
  co_return PopupShowResult::Interrupted;
}

void SpecialCurrencyPreviewPopop::ShowEvent(IEvent& event) {
  ShowScene(event.GetScene(EventMoment::Opens));
  rewardListView->ShowUI(event.GetPresents());
}

void SpecialCurrencyPreviewPopop::OnUpdate() {
  UIPanel::OnUpdate();
  // A popup without an event stays until it is closed by hand; InHide() keeps this from closing it
  // twice.
  if (event_ && event_->IsTimeout() && !InHide()) ClosePanel();
}

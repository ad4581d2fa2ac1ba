/*
 * Offers to end the maze early in favour of an event that waits for it. ShowOffer runs as a popup
 * at home: it checks that the offer holds, lets MazeEarlierPopup ask, and writes the answer into
 * the maze's module. After a yes it refreshes the maze's buttons, announces the waiting event and
 * then brings up that one's button. WaitingEvent only dresses the waiting data as an event, so
 * that the clock and the list of presents can use it.
 */
#include "game/events/maze/maze_earlier_popup.h"

#include "engine/base/type_info.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/events/gtl_active_reward_list_view2.h"
#include "game/events/maze/maze_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MazeEarlierPopup)

struct WaitingEvent : IEvent {  // for its countdown: its own run begins only when she comes
  MazeEarlierData data;
  explicit WaitingEvent(MazeEarlierData waiting) : data(std::move(waiting)) {}
  std::string eventId() const override { return {}; }
  GameEventType eventType() const override { return data.type; }
  DateTime startTime() const override { return DateTime(); }
  DateTime endTime() const override { return data.end; }
  std::vector<std::string> GetPieces() const override { return data.pieces; }
};

void MazeEarlierPopup::OnCreated() {
  EventPanel::OnCreated();
  // Staying just closes the panel; only the other button answers true. Both set popupResult first,
  // so that it is there when the popup ends.
  goBtn->onClick.Add(this, [this] {
    popupResult = "continue";
    ClosePanel();
  });
  finishBtn->onClick.Add(this, [this] {
    popupResult = "finish";
    Answer(true);
  });
}

Task<bool> MazeEarlierPopup::Ask(MazeEarlierData waiting) {
  // This coroutine owns the event and waits for End below, so the event lives as long as the clock
  // in the open popup follows it.
  const auto event = std::make_unique<WaitingEvent>(waiting);
  const Ref<MazeEarlierPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<MazeEarlierPopup>("ui/Maze_EarlierPopup");
  // A popup that doesn't open is treated as if she stayed.
  if (!popup) co_return false;
  popup->time->Follow(event.get());
  popup->ShowScene(waiting.scene);
  popup->rewardListView->ShowUI(event->GetPresents());
  co_return co_await popup->End();
}

static constexpr const char* popup = "Maze_EarlierPopup";

// She is asked once. What waits may have come too close to its end while she thought about it.
static Task<PopupShowResult> ShowOffer() {
  MazeModule& maze = GameEntry::GetModule<MazeModule>();
  if (HomePopups::WasShown(popup) || !maze.CanEndEarly()) co_return PopupShowResult::NotShow;
  const std::optional<MazeEarlierData> waiting = MazeEarlier::CheckCreateOtherEvent();
  if (!waiting) co_return PopupShowResult::NotShow;
  // Marked before the question, so a no, or a popup that fails to open, also uses up the offer.
  HomePopups::SetShown(popup);
  // The second check runs only after a yes. If nothing waits any more by then, she stays in the
  // maze.
  const bool isLeaving = co_await MazeEarlierPopup::Ask(*waiting) && MazeEarlier::CheckCreateOtherEvent();
  maze.SetMazeEarlier(isLeaving);
  if (!isLeaving) co_return PopupShowResult::Ended;
  // The buttons are refreshed after SetMazeEarlier, as they depend on the maze having been left.
  co_await MapButtons::Refresh(std::string(maze.Form().name));  // both leave with the maze
  co_await MapButtons::Refresh(maze.Form().NameOfShopButton());
  // When the announcement was interrupted, the button of the new event is not refreshed here and
  // the caller hears of it.
  if (co_await waiting->announce() == PopupShowResult::Interrupted)
    co_return PopupShowResult::Interrupted;  // its button comes when she is back from its board
  co_await MapButtons::Refresh(waiting->button);
  co_return PopupShowResult::Ended;
}
HOME_POPUP(popup, ShowOffer)

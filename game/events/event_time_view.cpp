/*
 * Counts down to the start, the end or the end of sale of the event it follows, depending on its
 * state. Follow resets what was shown and draws at once; after that OnUpdate runs the same path,
 * changing the look on a new state and the text on a new second.
 */
#include "game/events/event_time_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(EventTimeView)

void EventTimeView::Follow(Ref<IEvent> event) {
  event_ = std::move(event);
  Owner()->SetActive(bool(event_));
  state_ = EventState::None;
  // No real count can equal -1, as the time left is never below zero, so the next update writes
  // the text.
  shown_ = -1;
  OnUpdate();
}

void EventTimeView::OnUpdate() {
  if (!event_) return;
  // A held teaser counts as Teaser whatever its own state says, so it counts to the start.
  const EventState state = event_->IsHeldTeaser() ? EventState::Teaser : event_->state();
  if (state != state_) ShowLook(state);
  const DateTime end = state == EventState::Teaser      ? event_->startTime()
                       : state == EventState::EndOfSale ? event_->saleOfEndTime()
                                                        : event_->endTime();
  const TimeSpan left = std::max(TimeSpan(), end - GameGlobalUtil::Now());
  const std::int64_t seconds = left.ticks / TicksPerSecond;
  // Fractions are dropped, so 59.9 and 59.2 seconds both give 59 and the text is set once for
  // them.
  if (seconds == std::exchange(shown_, seconds)) return;
  const char* text = state == EventState::Teaser      ? "txt_General_TagContent_004"
                     : state == EventState::EndOfSale ? "txt_General_TagContent_005"
                                                      : "txt_General_TagContent_003";
  downTime->SetText(GameMultilingualModule::GetLocalizationText(text, GameGlobalUtil::toCdLabel(left)));
}

void EventTimeView::ShowLook(EventState state) {
  state_ = state;
  // The text key depends on the state too, so the text must be written anew even if the seconds
  // happen to be equal.
  shown_ = -1;
  const bool isLast = state == EventState::EndOfSale;
  Owner()->Get<Image>()->sprite = isLast ? lastPlate : plate;
  clock->color = isLast ? lastColor : clockColor;
  downTime->color = isLast ? lastColor : textColor;
}

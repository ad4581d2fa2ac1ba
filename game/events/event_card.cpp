#include "game/events/event_card.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(EventItemViewBase)

static std::vector<EventCard>& Cards() {
  static std::vector<EventCard> cards;
  return cards;
}

const std::vector<EventCard>& EventCards::All() { return Cards(); }

bool EventCards::Register(const EventCard& card) {
  Cards().push_back(card);
  return true;
}

const EventCard* EventCards::Find(GameEventType type) {
  const auto found = std::ranges::find(Cards(), type, &EventCard::type);
  return found == Cards().end() ? nullptr : &*found;
}

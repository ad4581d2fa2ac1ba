/*
 * Keeps a list of the living handles, which the constructor joins and the destructor leaves, and
 * picks from it the one whose turn it is.
 */
#include "game/events/event_selfie_handle.h"

#include <algorithm>
#include <vector>

static std::vector<IEventSelfieHandle*>& Lent() {                // in the order in which they came
  static auto& handles = *new std::vector<IEventSelfieHandle*>;  // events leave it when the process ends
  return handles;
}
static IEventSelfieHandle* current = nullptr;

IEventSelfieHandle::IEventSelfieHandle(const IEvent& event) : event_(event) { Lent().push_back(this); }

IEventSelfieHandle::~IEventSelfieHandle() {
  std::erase(Lent(), this);
  // Otherwise Current() would call IsOpen() on a destroyed handle the next time it is asked.
  if (current == this) current = nullptr;
}

std::string IEventSelfieHandle::WatermarkText() const { return "txt_" + event_.eventId() + "_post"; }

IEventSelfieHandle* IEventSelfieHandle::Current() {
  if (current && current->IsOpen()) return current;
  // Searched from the back, because the constructor appends: the first match is the newest.
  const auto newest = std::ranges::find_if(Lent().rbegin(), Lent().rend(), [](const auto* handle) {
    return handle->IsOpen() && handle->HasMission();
  });
  return current = newest == Lent().rend() ? nullptr : *newest;
}

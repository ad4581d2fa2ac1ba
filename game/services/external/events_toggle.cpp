/*
 * Answers whether a timed event, or a part of it, is switched on. The list is read from JSON once,
 * at the first question, and kept in a static until the runtime is reset. It can only switch
 * things off: what it doesn't mention is on, and so is everything when it is missing or can't be
 * read. Features find their running schedule through SwitchedEvent entries in a registry.
 */
#include "game/services/external/events_toggle.h"

#include <vector>

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/core/start/singleton.h"
#include "game/core/start/unowned.h"
#include "game/core/tables/settings.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"

struct SubEventData {
  std::string subEvent;
  bool enabled = false;
  RECORD(subEvent, enabled)
};
struct EventData {  // one that doesn't say "enabled" is off
  std::string eventId;
  bool enabled = false;
  std::vector<SubEventData> subEvents;
  RECORD(eventId, enabled, subEvents)
};
struct EventsOverride {
  std::vector<EventData> events;
  RECORD(events)
};
REGISTER_TYPE(SubEventData)
REGISTER_TYPE(EventData)
REGISTER_TYPE(EventsOverride)

namespace {

std::optional<EventsOverride> switches;

// A tester's list goes first while debugging is on; if it is empty, the remote file is used. The
// reset is registered with the first read, and after it the next question reads anew.
const EventsOverride& Switches() {
  if (switches) return *switches;
  RuntimeResetter::Register("EventsToggle", [] { switches.reset(); });
  switches.emplace();
  std::string json;
  if (DebugSettings::Instance().isEnabled) json = Preferences::GetText(EventsToggle::DebugDataKey);
  if (json.empty())
    json = ExternalManager::Instance().remoteConfig->FetchFile("fileConfig_calendar_override");
  // Reading may fail halfway with some events already filled in, so the list is emptied again.
  if (!json.empty() && !Guarded("the switches of events", [&] { ReadJson(json, *switches); }))
    switches.emplace();
  return *switches;
}

const SwitchedEvent* Find(ToggleFeature feature) {
  return Registry<SwitchedEvent>::Find(feature, &SwitchedEvent::feature);
}

}  // namespace

bool EventsToggle::IsEventEnabled(std::string_view scheduleId) {
  for (const EventData& event : Switches().events)
    if (event.eventId == scheduleId && !event.enabled) return false;
  return true;
}

// Looks at the part alone: for an event that is off as a whole but lists no such part, this is
// still true. Callers who care about both must ask IsEventEnabled too.
bool EventsToggle::IsSubEnable(std::string_view scheduleId, FeatureSubType part) {
  for (const EventData& event : Switches().events)
    for (const SubEventData& sub : event.subEvents)
      if (event.eventId == scheduleId && sub.subEvent == NameOf(part) && !sub.enabled) return false;
  return true;
}

bool EventsToggle::IsEnableSubFeature(ToggleFeature feature, FeatureSubType part) {
  // Null when no area has registered the feature, which then counts like an event that isn't
  // running.
  const SwitchedEvent* const event = Find(feature);
  const std::string scheduleId = event ? event->runningSchedule() : "";
  return scheduleId.empty() || IsSubEnable(scheduleId, part);
}

// Collects the features that no SwitchedEvent stands for, whose parts could therefore never be
// switched off through IsEnableSubFeature.
static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  for (const ToggleFeature feature : AllOf<ToggleFeature>())
    if (!Find(feature)) names.emplace_back(NameOf(feature));
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"events with switches", &WithoutOwner});

// The text is parsed into a list of its own first, so a bad one leaves the stored choice as it
// was. Empty text is accepted and removes the choice. The switches already in use don't change.
bool EventsToggle::SetDebugData(const std::string& json) {
  EventsOverride read;
  if (!json.empty() && !Guarded("the switches of events", [&] { ReadJson(json, read); })) return false;
  Preferences::SetText(DebugDataKey, json);
  Preferences::Save();
  return true;
}

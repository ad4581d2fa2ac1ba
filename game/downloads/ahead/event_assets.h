// EventAssetOrganizer: which run of which timed event is fetched ahead next.
#pragma once
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/assets/game/asset_configurations.h"
#include "game/common/event_schedule.h"
#include "game/downloads/ahead/asset_group_set.h"

struct EventEntry {  // one run of an event
  std::string eventId;
  int index = 0;
};

class EventAssetOrganizer {
 public:
  EventAssetOrganizer() = default;
  EventAssetOrganizer(EventAssetConfigurations list, std::vector<ActivityScheduleConfig> schedule);

  // The next by date that has not ended. A row of the schedule gives one run.
  std::optional<EventEntry> NextScheduled();
  std::optional<EventEntry> NextPending();  // of any event, by turns

  std::vector<EventEntry> ThatComeWith(int level) const;  // as the first of their events
  std::vector<std::string> AssetIds(const EventEntry& entry) const;
  bool Knows(const std::string& eventId) const { return list_.GetEvent(eventId); }
  bool IsPending(const EventEntry& entry);  // an unknown one is not
  void Finish(const EventEntry& entry, bool isSuccessful);

 private:
  using Entry = AssetGroupInfo<int>;
  struct EventInfo : AssetGroupInfo<std::string> {
    bool isCircular = false;
    int firstIndex = 0;  // comes with a level
    AssetGroupSet<Entry> entries;
  };
  static const Entry* Of(EventInfo& event, const ActivityScheduleConfig& run);

  EventAssetConfigurations list_;
  std::vector<ActivityScheduleConfig> schedule_;  // by date
  std::set<std::string> passedRows_;
  AssetGroupSet<EventInfo> events_;
};

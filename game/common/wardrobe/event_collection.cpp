/*
 * Derives an event collection's phase from the clock and gathers the collections that the
 * registered sources list. No phase is stored: Status compares the dates anew at each call, and
 * NextChange names the date at which its answer will differ.
 */
#include "game/common/wardrobe/event_collection.h"

#include <algorithm>

#include "game/core/basics/game_global_util.h"

CollectionEventStatus EventCollection::Status() const {
  const DateTime now = GameGlobalUtil::Now();
  // Goes before the dates, so a collection that was bought up has no next change either.
  if (isEnd) return CollectionEventStatus::End;
  if (now < startTime) return CollectionEventStatus::ComingSoon;
  if (now < endTime) return CollectionEventStatus::Active;
  return now < saleTime ? CollectionEventStatus::Sale : CollectionEventStatus::End;
}

DateTime EventCollection::NextChange() const {
  switch (Status()) {
    case CollectionEventStatus::ComingSoon:
      return startTime;
    case CollectionEventStatus::Active:
      return endTime;
    case CollectionEventStatus::Sale:
      return saleTime;
    default:
      return DateTime::Largest();
  }
}

std::vector<EventCollection> EventCollections::Current() {
  std::vector<EventCollection> all;
  // Ordinary sources come first, so that a covering one finds their entries in the list and
  // replaces those with the same collectionId.
  for (const bool isCover : {false, true}) {
    for (const CollectionSource& source : Registry<CollectionSource>::All()) {
      if (source.coversOthers != isCover) continue;
      for (EventCollection& event : source.list()) {
        std::erase_if(all,
                      [&](const EventCollection& old) { return old.collectionId == event.collectionId; });
        if (forTest) forTest(event);
        all.push_back(std::move(event));
      }
    }
  }
  return all;
}

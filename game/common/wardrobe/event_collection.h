// EventCollection: a collection that a timed event shows in the wardrobe. It is announced, then it can be won, then what is
// missing is sold for a while. Events list theirs here:
//
//   static const bool isListed = Registry<CollectionSource>::Add({[] { return std::vector<EventCollection>{...}; }});
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "game/core/start/registry.h"

ENUM(CollectionEventStatus, int, None = 0, ComingSoon = 1, Active = 2, Sale = 3, End = 4)

struct EventCollection {
  std::string eventId, collectionId;
  std::string titleKey;  // of the heading that all events of a kind share
  DateTime startTime, endTime, saleTime;
  float discount = 1;                  // the factor of its prices in the sale
  bool isEnd = false;                  // before its time: all of it was bought
  std::vector<std::string> neverSold;  // pieces that could only be won

  CollectionEventStatus Status() const;  // now
  DateTime NextChange() const;           // of the status; the largest date when there is none
};

struct CollectionSource {
  std::function<std::vector<EventCollection>()> list;
  bool coversOthers = false;  // its collections take the place of those of others
};

struct EventCollections {
  static inline std::function<void(EventCollection&)> forTest;  // other times for all of them
  static std::vector<EventCollection> Current();
};

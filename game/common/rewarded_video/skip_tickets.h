// Skip tickets: each stands in for one video. They are goods like any other; here it is counted how she uses them.
#pragma once
#include <cstdint>

#include "engine/base/record.h"

struct SkipTicketRecordData {
  int useTicketCount = 0, watchRvCount = 0;
  std::int64_t lastOfferShowTicks = 0;  // when a pack of tickets was offered; 0: never
  SAVED_RECORD(useTicketCount, watchRvCount, lastOfferShowTicks)
};

struct SkipTicketSaveData {
  bool featureUnlocked = false;  // tickets have been introduced to her
  SkipTicketRecordData totalData;
  SkipTicketRecordData cycleData;  // since she last got tickets
  SAVED_RECORD(featureUnlocked, totalData, cycleData)
};

struct RvStrategySaveData {
  SkipTicketSaveData skipTicket;
  SAVED_RECORD(skipTicket)
};

struct SkipTickets {
  static inline bool IsDebugUnlocked = false;
  static bool IsUnlocked() { return IsDebugUnlocked || Record().featureUnlocked; }

  static int Count();
  static void Spend();          // one
  static void RecordWatched();  // a video
  static void BeginCycle();     // she has got tickets

  static const SkipTicketSaveData& Record();
  static void MarkIntroduced();
  static void RecordOffer(bool isBought);  // a pack of them
};

// Packs of tickets, each of which stands in for a video. They are introduced to her once, with two of them as a present;
// later there are more, at most once a day, for who uses them and watches videos too.
#pragma once
#include "game/common/home_popups.h"

ENUM(SkipTicketPackPopupType, int, None = 0, OfferForFreeUser = 1, OfferForPaidUser = 2,
     IntroForNonWatcher = 3, IntroForWatcher = 4, IntroForLessWatcher = 5)

struct TicketPacks {
  static SkipTicketPackPopupType DetectPackPopupType();  // what is due now
  static Task<PopupShowResult> ShowWhatIsDue();
};

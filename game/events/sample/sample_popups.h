// The popups that an event's currency brings, as the sample event opens them (by the debug panel).
#pragma once

struct SamplePopups {
  static void Announce();
  static void Sell();
  static void Exchange();  // 7 of a currency that she doesn't have
};

// ToldEvents: what analytics have heard, for the scripts that play the game. The command `told` waits for an event with these values,
// in the order in which they come: docs/driving.md.
#pragma once

struct ToldEvents {
  static void Listen();  // from now on; only where a script plays
};
